import {
  CSSkyLadderChallengeDefenderRetSchema,
  CSSkyLadderChallengeDefenderSchema,
} from '../../generated/protocol/CsBattle_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { lord } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';

const PRIZE = 4;

/** The ladder on which the lords of all servers meet. */
export default {
  requests: [
    rule(
      code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
      CSSkyLadderChallengeDefenderSchema,
      (player, { MonsterId }) => {
        const award = getItemArrFromCostOrDrop(find('crossServerBase', PRIZE)!.value);
        const rival = enemies(lord(player, 'csBattle', MonsterId));
        const { battleInfo } = challenge(player, 'csBattle', rival, { award });
        return frame(code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_S, CSSkyLadderChallengeDefenderRetSchema, {
          ChallengeResult: battleInfo,
        });
      },
    ),
  ],
} satisfies Feature;
