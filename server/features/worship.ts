import { HPWorshipAndGetAwardSchema, HPWorshipInfoSchema } from '../../generated/protocol/Worship_pb.ts';
import { code } from '../../src/net/code.ts';
import { LIKES_A_DAY } from '../../src/state/rankings.ts';
import { playerWith } from '../accounts.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { goods, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';

class State {
  /** whom he has liked today, by the ranking */
  likes: Record<number, number[]> = {};
  /** how many have liked him there */
  fans: Record<number, number> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const THANKS = '铜钱5000';

const told = (opcode: number, { likes }: Player, RankId: number) =>
  frame(opcode, HPWorshipInfoSchema, { RankId, worshipIds: likes[RankId] ?? [] });

/** Likes for those who stand in a ranking. */
export default {
  state: State,

  newDay(player) {
    player.likes = {};
  },

  requests: [
    rule(code.PUSH_WORSHIP, HPWorshipInfoSchema, (player, { RankId }) =>
      told(code.PUSH_WORSHIP, player, RankId),
    ),

    rule(
      code.WORSHIP_RANK_AND_GET_AWARD,
      HPWorshipAndGetAwardSchema,
      (player, { beWorshipPlayerId: id, RankId }) => {
        const { fans } = playerWith(id);
        player.likes[RankId] ??= [];
        const likes = player.likes[RankId];
        if (likes.length >= LIKES_A_DAY || likes.includes(id)) throw new Refusal('noTimesLeft');
        likes.push(id);
        fans[RankId] = (fans[RankId] ?? 0) + 1;
        reward(player, goods(THANKS));
        return told(code.WORSHIP_RANK_AND_GET_AWARD, player, RankId);
      },
    ),
  ],
} satisfies Feature;
