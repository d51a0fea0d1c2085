/*
 * Answers requests about the shop list, VIP gifts, two month cards and the fund, and lights the
 * red dots of the cards and the fund. What a player owns lies in the State merged into Player,
 * while fund rewards already taken are kept in the activity's round under FUND. Nothing here sells
 * a card or the fund: they come from the demo state. Each claim is checked and recorded before its
 * reward is handed out, so a refusal leaves nothing half done.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPFundRewardIdSchema,
  HPFundSchema,
  HPMonthCardInfoRetSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { BuyVipAwardSchema } from '../../generated/protocol/Player_pb.ts';
import { HPFetchShopListSchema, HPShopListSyncSchema } from '../../generated/protocol/Recharge_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { type Feature, type Request, rule } from '../feature.ts';
import { done, frame } from '../frame.ts';
import { today } from '../now.ts';
import type { Player } from '../player.ts';
import { needRoom, pay, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { roundOf, take } from './activity.ts';

class State {
  /** what he has paid, in yuan, and on how many days. Nobody can pay here, but "demo" has. */
  money = { total: 0, days: 0 };
  hasFund = false;
  /** by their rows: the day on which a month card ends, and the one on which he took from it last */
  monthCards: Record<number, { end: number; taken: number }> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

/**
 * Serves as the key of the round in which taken fund rewards are recorded; the rewards themselves
 * are rows of 'activity302'.
 */
const FUND = 302;
/** A product type: sold with an event, and not listed. */
const HIDDEN = 1;
/**
 * The place in this list gives the product its id, so new prices in the middle would shift the
 * later ids. The extra price of 1 added below has no entry here, which is what marks it HIDDEN.
 */
const PRICES = [6, 30, 68, 128, 328, 648];

/** Each brings twice as much the first time. */
const products = [...PRICES, 1].map((ProductPrice, i) => ({
  ProductType: PRICES[i] ? 0 : HIDDEN,
  ProductId: String(i + 1),
  ProductName: `${ProductPrice * 10}元宝`,
  ProductPrice,
  Gold: ProductPrice * 10,
  Ratio: 2,
}));

/**
 * A card he never had reads as ended and never taken from. The end day itself no longer counts:
 * with end at today() + 23 there are 23 days left, and on the day of end there are 0.
 */
function cardOf({ monthCards, money }: Player, ActiveCfgId: number) {
  const { end, taken } = monthCards[ActiveCfgId] ?? { end: 0, taken: 0 };
  const LeftDays = Math.max(0, end - today());
  return { ActiveCfgId, IsTodayRewardGot: taken === today(), LeftDays, TotalMoney: money.total };
}

const canTakeCard = (player: Player, id: number) => {
  const { LeftDays, IsTodayRewardGot } = cardOf(player, id);
  return LeftDays > 0 && !IsTodayRewardGot;
};

/** What is asked and taken of a month card; the answers are alike. */
const monthCard = (id: number, info: [ask: number, reply: number], award: [ask: number, reply: number]) => {
  const tell = (player: Player, reply: number) => frame(reply, HPMonthCardInfoRetSchema, cardOf(player, id));
  return [
    rule(info[0], EmptySchema, player => tell(player, info[1])),
    rule(award[0], EmptySchema, player => {
      // Past this check the card must have an entry, since days left can come from nowhere else;
      // the next line relies on that.
      if (!canTakeCard(player, id))
        throw new Refusal(player.monthCards[id] ? 'alreadyTaken' : 'cardInactive');
      // Set before the answer is built, so that cardOf already reports today's reward as taken.
      player.monthCards[id].taken = today();
      reward(player, getItemArrFromCostOrDrop(find('activity307', id)!.reward));
      return tell(player, award[1]);
    }),
  ] satisfies Request[];
};

/**
 * An id without a row needs a level of Infinity and is therefore out of reach for everybody.
 */
const hasReached = (player: Player, id: number) =>
  player.hasFund && player.info.level >= (find('activity302', id)?.level ?? Infinity);

export default {
  state: State,

  demo(player) {
    player.money = { total: 45, days: 2 };
    player.info.getVipAwardIds = [0, 1, 2, 3, 4, 5, 6, 7, 8];
    player.hasFund = true;
    // With taken at 0 the card can still be used on the day of login.
    player.monthCards[1] = { end: today() + 23, taken: 0 };
    take(player, FUND, 1, true);
    take(player, FUND, 2, true);
  },

  dots: {
    [RedType.RED_MONTH_CARD]: player => rowsOf('activity307').some(({ id }) => canTakeCard(player, id)),
    // Uses the same hasReached as the claim itself, so the dot does not promise a reward which
    // that check would refuse.
    [RedType.RED_FUND]: player =>
      rowsOf('activity302').some(
        ({ id }) => hasReached(player, id) && !roundOf(player, FUND).taken.includes(id),
      ),
  },

  requests: [
    rule(code.FETCH_SHOP_LIST_C, HPFetchShopListSchema, () =>
      frame(code.FETCH_SHOP_LIST_S, HPShopListSyncSchema, { ShopItems: products }),
    ),

    rule(code.BUY_VIP_AWARD_C, BuyVipAwardSchema, (player, { vipId }) => {
      const gift = find('vipWelfare', vipId);
      if (!gift) throw new Refusal('notFound');
      if (player.info.VipLevel < vipId) throw new Refusal('vipTooLow');
      // All the checks stand before pay, because nothing here returns a price once it is paid. The
      // level is recorded only after the payment, so a failed one does not use up the gift.
      if (player.info.getVipAwardIds.includes(vipId)) throw new Refusal('alreadyTaken');
      needRoom(player, gift.vipGift);
      pay(player, gift.discount);
      player.info.getVipAwardIds.push(vipId);
      reward(player, gift.vipGift);
      return undefined;
    }),

    ...monthCard(
      1,
      [code.MONTHCARD_INFO_LOW_C, code.MONTHCARD_INFO_LOW_S],
      [code.MONTHCARD_AWARD_LOW_C, code.MONTHCARD_AWARD_LOW_S],
    ),
    ...monthCard(
      2,
      [code.MONTHCARD_INFO_HIGH_C, code.MONTHCARD_INFO_HIGH_S],
      [code.MONTHCARD_AWARD_HIGH_C, code.MONTHCARD_AWARD_HIGH_S],
    ),

    rule(code.GROWN_FUND_INFO_C, EmptySchema, player =>
      frame(code.GROWN_FUND_INFO_S, HPFundSchema, {
        isGotRewardId: roundOf(player, FUND).taken,
        isBuyId: player.hasFund,
      }),
    ),
    rule(code.GROWN_FUND_REWARD_C, HPFundRewardIdSchema, (player, { id }) => {
      // Has to come before the reward: take gets the outcome of hasReached and refuses what is not
      // reached or already taken. An unknown id stops here too, so the row looked up next exists.
      take(player, FUND, id, hasReached(player, id));
      reward(player, find('activity302', id)!.reward);
      return done(code.GROWN_FUND_REWARD_S);
    }),
  ],
} satisfies Feature;
