import { HPMineFightFightRetSchema, HPMineFightFightSchema } from '../../generated/protocol/MineFight_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { lord } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { Refusal } from '../refusal.ts';

/** The war for the cities. */
export default {
  requests: [
    rule(code.MINE_FIGHT_FIGHT_C, HPMineFightFightSchema, (player, { mineId }) => {
      if (!find('minefight', mineId)) throw new Refusal('notFound');
      const { battleInfo } = challenge(player, 'mineFight', enemies(lord(player, 'mineFight')));
      return frame(code.MINE_FIGHT_FIGHT_S, HPMineFightFightRetSchema, { battleInfo });
    }),
  ],
} satisfies Feature;
