import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  BloodDungeonDataSchema,
  BloodDungeonDupNodeItemSchema,
  BloodDungeonPlayerInfoSchema,
  HPBloodDungeonFightReqSchema,
  HPBloodDungeonFightResSchema,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { Refusal } from '../refusal.ts';

class State {
  bloodDungeon = create(BloodDungeonPlayerInfoSchema, { remainTimes: 10, maxTimes: 10 });
}
declare module '../player.ts' {
  interface Player extends State {}
}

const FIRST_STAGE = 10_001;

/** The stars by the type of their condition; its number is the limit. */
const STARS: Record<number, (limit: number, fallen: number, rounds: number) => boolean> = {
  1: () => true,
  2: (limit, fallen) => fallen <= limit,
  3: (limit, _, rounds) => rounds <= limit,
};

export default {
  state: State,

  newDay({ bloodDungeon }) {
    bloodDungeon.remainTimes = bloodDungeon.maxTimes;
  },

  requests: [
    rule(code.BLOOD_DUNGEON_DATA_C, EmptySchema, ({ bloodDungeon }) =>
      frame(code.BLOOD_DUNGEON_DATA_C, BloodDungeonDataSchema, { status: 1, playerInfo: bloodDungeon }),
    ),

    // whoever has won a stage may fight there as often as he likes, for the stars that he lacks
    rule(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightReqSchema, (player, { dupCid }) => {
      const { nodes, remainTimes, maxTimes } = player.bloodDungeon;
      const stage = find('bloodDungeon', dupCid);
      const former = nodes.find(node => node.dupCid === dupCid);
      if (!stage) throw new Refusal('notFound');
      if (dupCid > FIRST_STAGE + nodes.length) throw new Refusal('stageLocked');
      if (!former && !remainTimes) throw new Refusal('noTimesLeft');
      const award = former ? [] : stage.passAward;
      const { isWon, battleInfo, fighters } = challenge(player, 'bloodDungeon', enemies(stage.unitId), {
        award,
      });
      const fallen = fighters.filter(({ side, isAlive }) => side === 1 && !isAlive).length;
      const stars = stage.condition.split(',').flatMap(condition => {
        const [star, id] = condition.split('_').map(Number);
        return STARS[find('bloodContidtion', id)!.type](id % 100, fallen, battleInfo.battleRound)
          ? [star]
          : [];
      });
      if (!former) player.bloodDungeon.remainTimes--;
      if (former && isWon) former.stars = [...new Set([...former.stars, ...stars])];
      else if (isWon) nodes.push(create(BloodDungeonDupNodeItemSchema, { dupCid, stars }));
      const nodeItem = isWon ? { dupCid, stars } : undefined;
      const { RewardInfo: rewardInfo } = battleInfo;
      return frame(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightResSchema, {
        ...{ battleInfo, rewardInfo, nodeItem, maxTimes },
        remainTimes: player.bloodDungeon.remainTimes,
      });
    }),
  ],
} satisfies Feature;
