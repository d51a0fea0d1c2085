/** Signing in, packs of a day, a week, a month and an event, rewards for what was paid, and those for what all have bought. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPActivity212InfoSchema,
  HPGetActivity212AwardSchema,
  HPGetRechargeDayAwardSchema,
  HPGetRechargeDayInfoRetSchema,
  HPGetRechargeValueAwardSchema,
  HPGetRechargeValueInfoRetSchema,
  HPSigninInfoSchema,
  HPSigninRewardSchema,
  HPSuperGiftsRewardSchema,
  HPSuperGiftsSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { everybody } from '../accounts.ts';
import { type Feature, type Request, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { now, today } from '../now.ts';
import type { Player } from '../player.ts';
import { reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { isResident } from '../residents.ts';
import { paidIn, roundOf, take } from './activity.ts';

class State {
  /** when he has signed last, in seconds, and on which day */
  signed = { time: 0, day: 0 };
  /** packs that are paid for and wait to be taken, by activity */
  paidPacks: Record<number, number[]> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const SIGN_IN = 202;
const PAID_DAYS = 311;
const PAID_IN_ALL = 312;
const EVERYONE = 212;
/** the larger gift of a row is taken under this number more */
const LARGER = 1000;

const canSign = ({ signed }: Player) => signed.day !== today();
const signs = (player: Player) => roundOf(player, SIGN_IN).taken.length;

type Packs = 106 | 303 | 304 | 305;

function leftOf(player: Player, activity: Packs, id: number): number {
  const had = [...roundOf(player, activity).taken, ...(player.paidPacks[activity] ?? [])];
  return find(`activity${activity}`, id)!.limit - had.filter(other => other === id).length;
}

const hasPack = (player: Player, activity: Packs) =>
  !!player.paidPacks[activity]?.length ||
  rowsOf(`activity${activity}`).some(({ id, price }) => !price && leftOf(player, activity, id) > 0);

/** What is asked and taken of the packs of a day, a week, a month or an event. */
const packs = (activity: Packs, info: [ask: number, reply: number], award: [ask: number, reply: number]) =>
  [
    rule(info[0], EmptySchema, player =>
      frame(info[1], HPSuperGiftsSchema, {
        isGotRewardId: roundOf(player, activity).taken,
        hasRewardId: player.paidPacks[activity],
        leftIdTimes: rowsOf(`activity${activity}`)
          .map(({ id }) => `${id}_${leftOf(player, activity, id)}`)
          .join(),
      }),
    ),
    rule(award[0], HPSuperGiftsRewardSchema, (player, { id }) => {
      const pack = find(`activity${activity}`, id);
      if (!pack) throw new Refusal('notFound');
      const paid = player.paidPacks[activity]?.indexOf(id) ?? -1;
      if (paid < 0 && pack.price) throw new Refusal('notCharged');
      if (paid < 0 && leftOf(player, activity, id) < 1) throw new Refusal('alreadyTaken');
      if (paid >= 0) player.paidPacks[activity].splice(paid, 1);
      roundOf(player, activity).taken.push(id);
      reward(player, pack.reward);
      return frame(award[1], HPSuperGiftsRewardSchema, { id });
    }),
  ] satisfies Request[];

const hasReached = {
  [PAID_DAYS]: (player: Player, id: number) =>
    paidIn(player, PAID_DAYS).days >= (find('activity311', id)?.param ?? Infinity),
  [PAID_IN_ALL]: (player: Player, id: number) =>
    paidIn(player, PAID_IN_ALL).total >= (find('activity312', id)?.param ?? Infinity),
};
const waits = (player: Player, activity: keyof typeof hasReached) =>
  rowsOf(`activity${activity}`).some(
    ({ id }) => hasReached[activity](player, id) && !roundOf(player, activity).taken.includes(id),
  );

/** The growth funds that were bought on the whole server. */
const fundsSold = () =>
  everybody().filter(player => player.hasFund || (isResident(player) && player.info.VipLevel > 3)).length;

export default {
  state: State,

  demo(player) {
    roundOf(player, SIGN_IN).taken = Array.from(
      { length: Math.min(new Date(now() * 1000).getDate() - 1, 11) },
      (_, i) => i + 1,
    );
    player.paidPacks = { 106: [1], 303: [2], 304: [2], 305: [] };
    take(player, PAID_IN_ALL, 1, true);
  },

  dots: {
    [RedType.RED_ACTIVITY_202]: canSign,
    [RedType.RED_ACTIVITY_304]: player => hasPack(player, 304),
    [RedType.RED_ACTIVITY_305]: player => hasPack(player, 305),
    [RedType.RED_ACTIVITY_311]: player => waits(player, PAID_DAYS),
    [RedType.RED_ACTIVITY_312]: player => waits(player, PAID_IN_ALL),
  },

  requests: [
    rule(code.ACTIVITY202_SIGNIN_INFO_C, EmptySchema, player =>
      frame(code.ACTIVITY202_SIGNIN_INFO_S, HPSigninInfoSchema, {
        lastSigninTime: BigInt(player.signed.time),
        activityId: SIGN_IN,
        canGetReward: canSign(player),
        monthTimes: signs(player),
      }),
    ),
    rule(code.ACTIVITY_202_REWARD_C, EmptySchema, player => {
      if (!canSign(player)) throw new Refusal('alreadyTaken');
      const month = new Date(now() * 1000).getMonth() + 1;
      const day = signs(player) + 1;
      take(player, SIGN_IN, day, true);
      player.signed = { time: now(), day: today() };
      const gift = find('activity202', month * 100 + day)!.reward;
      reward(player, gift);
      return frame(code.ACTIVITY_202_REWARD_S, HPSigninRewardSchema, {
        reward: gift.map(({ itemType, itemId, itemCount }) => `${itemType}_${itemId}_${itemCount}`).join(),
        activityId: SIGN_IN,
      });
    }),

    ...packs(
      303,
      [code.SUPER_GIFTS_DAY_INFO_C, code.SUPER_GIFTS_DAY_INFO_S],
      [code.SUPER_GIFTS_DAY_REWARD_C, code.SUPER_GIFTS_DAY_REWARD_S],
    ),
    ...packs(
      304,
      [code.SUPER_GIFTS_WEEK_INFO_C, code.SUPER_GIFTS_WEEK_INFO_S],
      [code.SUPER_GIFTS_WEEK_REWARD_C, code.SUPER_GIFTS_WEEK_REWARD_S],
    ),
    ...packs(
      305,
      [code.SUPER_GIFTS_MONTH_INFO_C, code.SUPER_GIFTS_MONTH_INFO_S],
      [code.SUPER_GIFTS_MONTH_REWARD_C, code.SUPER_GIFTS_MONTH_REWARD_S],
    ),
    ...packs(
      106,
      [code.ACTIVITY_TIME_GIFT_NIFO_C, code.ACTIVITY_TIME_GIFT_INFO_S],
      [code.ACTIVITY_TIME_GIFT_AWARD_C, code.ACTIVITY_TIME_GIFT_AWARD_S],
    ),

    rule(code.ACTIVITY_RECHARGE_DAY_INFO_C, EmptySchema, player =>
      frame(code.ACTIVITY_RECHARGE_DAY_INFO_S, HPGetRechargeDayInfoRetSchema, {
        rechargeDay: paidIn(player, PAID_DAYS).days,
        getAwardIds: roundOf(player, PAID_DAYS).taken,
      }),
    ),
    rule(code.ACTIVITY_RECHARGE_DAY_AWARD_C, HPGetRechargeDayAwardSchema, (player, { awardId }) => {
      take(player, PAID_DAYS, awardId, hasReached[PAID_DAYS](player, awardId));
      reward(player, find('activity311', awardId)!.award);
      return frame(code.ACTIVITY_RECHARGE_DAY_AWARD_S, HPGetRechargeDayAwardSchema, { awardId });
    }),
    rule(code.ACTIVITY_RECHARGE_VALUE_INFO_C, EmptySchema, player =>
      frame(code.ACTIVITY_RECHARGE_VALUE_INFO_S, HPGetRechargeValueInfoRetSchema, {
        rechargeValue: paidIn(player, PAID_IN_ALL).total,
        getAwardIds: roundOf(player, PAID_IN_ALL).taken,
      }),
    ),
    rule(code.ACTIVITY_RECHARGE_VALUE_AWARD_C, HPGetRechargeValueAwardSchema, (player, { awardId }) => {
      take(player, PAID_IN_ALL, awardId, hasReached[PAID_IN_ALL](player, awardId));
      reward(player, find('activity312', awardId)!.award);
      return frame(code.ACTIVITY_RECHARGE_VALUE_AWARD_S, HPGetRechargeValueAwardSchema, { awardId });
    }),

    rule(code.ACTIVITY_212_INFO, EmptySchema, player => {
      const { taken } = roundOf(player, EVERYONE);
      return frame(code.ACTIVITY_212_INFO, HPActivity212InfoSchema, {
        freeAwardIds: taken.filter(id => id < LARGER),
        highAwardIds: taken.filter(id => id > LARGER).map(id => id - LARGER),
        buyNum: fundsSold(),
        isBuy: Number(player.hasFund),
      });
    }),
    // brings all of the row that he can have
    rule(code.ACTIVITY_212_AWARD, HPGetActivity212AwardSchema, (player, { awardId }) => {
      const row = find('activity212', awardId);
      if (!row) throw new Refusal('notFound');
      if (fundsSold() < row.param) throw new Refusal('notReached');
      const { taken } = roundOf(player, EVERYONE);
      const gifts = [
        { id: awardId, things: row.reward1 },
        ...(player.hasFund ? [{ id: awardId + LARGER, things: row.reward2 }] : []),
      ].filter(({ id }) => !taken.includes(id));
      if (!gifts.length) throw new Refusal('alreadyTaken');
      taken.push(...gifts.map(({ id }) => id));
      reward(
        player,
        gifts.flatMap(({ things }) => things),
      );
      return frame(code.ACTIVITY_212_AWARD, HPGetActivity212AwardSchema, { awardId });
    }),
  ],
} satisfies Feature;
