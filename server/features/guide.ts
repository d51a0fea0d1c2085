import {
  HPFinishGuideIdSchema,
  HPGuideInfoSchema,
  HPGuideRetSchema,
} from '../../generated/protocol/PlayerGuide_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { later } from '../told.ts';

class State {
  /** the next step of the opening; 0 after its end */
  guide = 0;
  /** the later parts that he has seen, by their first steps */
  guided: number[] = [];
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** Sends him to recruit his first great hero. */
const FIRST_STEP = 500;

/** Each later part begins at a level of its own. */
const parts = () => rowsOf('GuidLeader').filter(({ level }) => level > 1);

function nextStep({ guide, guided, info }: Player): number {
  const part = parts().find(({ id, level }) => level <= info.level && !guided.includes(id));
  return guide || part?.id || 0;
}

const show = (player: Player) => {
  const step = nextStep(player);
  return step ? [frame(code.GUIDE_S, HPGuideRetSchema, { guideIds: [step] })] : [];
};

export default {
  state: State,

  begin(player) {
    player.guide = FIRST_STEP;
  },

  demo(player) {
    player.guide = 0;
    player.guided = parts().map(({ id }) => id);
  },

  news: [
    // after a login the client asks by itself
    later((player, told) => {
      const { guide, info } = player;
      const isHigher = !told.has(`${info.level}`);
      told.set(`${info.level}`, new Uint8Array());
      return isHigher && !guide ? show(player) : [];
    }),
  ],

  requests: [
    rule(code.GuideInfo_C, HPGuideInfoSchema, show),

    rule(code.FINISH_GUIDE_ID_C, HPFinishGuideIdSchema, (player, { guideId }) => {
      if (!parts().some(({ id }) => id === guideId)) {
        player.guide = find('GuidLeader', guideId)?.nextId ?? player.guide;
        return undefined;
      }
      player.guided.push(guideId);
      // he may have risen by several levels at once
      return show(player);
    }),
  ],
} satisfies Feature;
