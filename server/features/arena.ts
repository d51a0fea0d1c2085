import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPArenaInfoRetSchema,
  HPChallengeDefenderRetSchema,
  HPChallengeDefenderSchema,
} from '../../generated/protocol/Arena_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { lord, lords } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { did } from './task.ts';

class State {
  /** whoever has not fought yet is last */
  arena = { score: 1000, rank: 9999 };
}
declare module '../player.ts' {
  interface Player extends State {}
}

const STAKE = 12;
/** The stronger a lord the more points he has. */
const scoreOf = (unitId: number) => 900 + 10 * (unitId % 100);
const rankOf = ({ arena }: Player) =>
  1 + lords().filter(({ unitId }) => scoreOf(unitId) > arena.score).length;

export default {
  state: State,

  demo(player) {
    player.arena.rank = rankOf(player);
  },

  goals: { [Goal.ARENA_RANK]: ({ arena }) => arena.rank },

  requests: [
    rule(code.CHALLENGE_DEFENDER_C, HPChallengeDefenderSchema, (player, { MonsterId }) => {
      const rival = lord(player, 'arena', MonsterId);
      const { isWon, battleInfo } = challenge(player, 'arena', enemies(rival));
      did(player, Goal.ARENA_FIGHT);
      const stake = isWon ? STAKE : -STAKE;
      player.arena.score += stake;
      player.arena.rank = rankOf(player);
      return frame(code.CHALLENGE_DEFENDER_S, HPChallengeDefenderRetSchema, {
        battleInfo,
        ChallengeResult: Number(isWon),
        attackScore: player.arena.score,
        defScore: scoreOf(rival) - stake,
        addScore: stake,
        deScore: stake,
      });
    }),

    rule(code.SEE_ARENA_INFO_C, EmptySchema, player => {
      const { PlayerId, level: Level, VipLevel, name: Name, combat } = player.info;
      const { score } = player.arena;
      const FightValue = Number(combat);
      const Self = { PlayerId, Level, VipLevel, Name, FightValue, Rank: rankOf(player), score };
      return frame(code.SEE_ARENA_INFO_S, HPArenaInfoRetSchema, { Self });
    }),
  ],
} satisfies Feature;
