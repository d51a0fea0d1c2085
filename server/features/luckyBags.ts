/** Lucky bags bring tickets. In the first week of a round they are sold, in the second everybody sees which have won. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { HPGetActivity316InfoSchema } from '../../generated/protocol/Activity_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { seeded } from '../luck.ts';
import type { Player } from '../player.ts';
import { reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { residents } from '../residents.ts';
import { dayOf, roundOf, take } from './activity.ts';

class State {
  /** what he has bought in the first round */
  bags = { tickets: [] as number[], goods: [] as number[] };
}
declare module '../player.ts' {
  interface Player extends State {}
}

const ACTIVITY = 316;
const SELLING = 1;
const DRAWN = 2;
const PRIZE = 5;
const WINNERS = 2;
/** so many tickets the others buy a day */
const SOLD = 230;
const DAYS = 7;

function bagsOf(player: Player) {
  const { stage } = roundOf(player, ACTIVITY);
  return {
    stage,
    state: stage % 2 ? SELLING : DRAWN,
    // nobody can buy any: only "demo" has some, from his first week
    ...(stage <= 2 ? player.bags : { tickets: [], goods: [] }),
  };
}

/** One of the player's own tickets, so that a prize can be tried, and those of others. */
function winnersOf(player: Player) {
  const { stage, state, tickets } = bagsOf(player);
  if (state === SELLING) return [];
  const random = seeded(stage);
  const others = residents();
  const count = Number(find('activity316Base', WINNERS)!.value);
  const own = tickets.slice(0, 1).map(lotteryId => ({ lotteryId, playerName: player.info.name }));
  const numbers = new Set<number>();
  while (numbers.size < count - own.length) {
    const number = 1 + Math.floor(random() * SOLD * DAYS);
    if (!tickets.includes(number)) numbers.add(number);
  }
  const strangers = [...numbers].map(lotteryId => ({
    lotteryId,
    playerName: others[lotteryId % others.length]?.info.name ?? '',
  }));
  return [...own, ...strangers].sort((a, b) => a.lotteryId - b.lotteryId);
}

export default {
  state: State,

  demo(player) {
    player.bags = { tickets: [88, 89, 90, 91], goods: [31_601] };
  },

  requests: [
    rule(code.ACTIVITY_316_INFO, EmptySchema, player => {
      const { state, tickets, goods } = bagsOf(player);
      const days = state === SELLING ? dayOf(player, ACTIVITY) : DAYS;
      return frame(code.ACTIVITY_316_INFO, HPGetActivity316InfoSchema, {
        totalLottery: days * SOLD + tickets.length,
        playerLottery: tickets,
        activity316Gift: goods.map(giftId => ({ giftId, num: 1 })),
        inAwardData: winnersOf(player),
        state,
        isGetAward: Number(roundOf(player, ACTIVITY).taken.includes(PRIZE)),
      });
    }),
    rule(code.ACTIVITY_316_GET_AWARD, EmptySchema, player => {
      const { tickets } = bagsOf(player);
      const hasWon = winnersOf(player).some(({ lotteryId }) => tickets.includes(lotteryId));
      if (!hasWon) throw new Refusal('notReached');
      take(player, ACTIVITY, PRIZE, true);
      reward(player, getItemArrFromCostOrDrop(find('activity316Base', PRIZE)!.value));
      return undefined;
    }),
  ],
} satisfies Feature;
