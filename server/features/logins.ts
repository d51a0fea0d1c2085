/** Gifts for the first eight days, for the time online in a day, and for the first payment. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPFreshEightLoginInfoSchema,
  HPFreshEightLoginRewardSchema,
  HPGetFirstRechargeAwardSchema,
  HPGetFirstRechargeInfoRetSchema,
  HPGetFreshEightLoginRewardSchema,
  HPTotalOnlineTimeInfoSchema,
  HPTotalOnlineTimeRewardSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { midnight, now, today } from '../now.ts';
import type { Player } from '../player.ts';
import { give, needRoom, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { isRunning, roundOf, take } from './activity.ts';

class State {
  /** on how many days he has come, and how many gifts he took for it */
  logins = { days: 1, taken: 0 };
  /** when his time online would have begun without a break today, and the gifts that he took for it */
  online = { since: now(), taken: 0 };
  /** the day on which he had paid enough for a tier of the first payment */
  paidOn: Record<number, number> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const EIGHT_DAYS = 101;
const ONLINE = 103;
const FIRST_PAYMENT = 314;

const tierDay = ({ paidOn }: Player, tier: number) => (paidOn[tier] ? today() - paidOn[tier] + 1 : 0);

const isDue = (player: Player, id: number) => {
  const row = find('activity314', id);
  return !!row && row.day <= tierDay(player, row.type);
};

const paymentInfo = (player: Player, reply: number) =>
  frame(reply, HPGetFirstRechargeInfoRetSchema, {
    rechargeNum: player.money.total,
    awardIds: roundOf(player, FIRST_PAYMENT).taken,
    fristRechargeData: Object.keys(player.paidOn).map(tier => ({
      type: Number(tier),
      day: tierDay(player, Number(tier)),
    })),
  });

/** When he was here last. */
const seen = new WeakMap<Player, number>();

/** The next gift for the time online, if he has been here long enough. */
function onlineGift({ online }: Player) {
  const next = find('activity103', online.taken + 1);
  return next && next.time <= now() - online.since ? next : undefined;
}

const onlineInfo = (player: Player) => ({
  gotAwardId: player.online.taken,
  onlineTime: BigInt(now() - player.online.since),
  canGetReward: !!onlineGift(player),
});

export default {
  state: State,

  demo(player) {
    // his third day here
    player.since = midnight(-2);
    player.logins = { days: 3, taken: 1 };
    player.online = { since: now() - 700, taken: 1 };
    player.paidOn = { 1: today() - 1 };
    take(player, FIRST_PAYMENT, 101, true);
  },

  newDay(player) {
    player.logins.days++;
    player.online = { since: midnight(), taken: 0 };
  },

  news: [
    // tells nothing, but is asked all the while that he is here
    (player, _, isLogin) => {
      const last = Math.max(seen.get(player) ?? now(), midnight());
      if (isLogin) player.online.since += now() - last;
      seen.set(player, now());
      return [];
    },
  ],

  dots: {
    [RedType.RED_ACTIVITY_101]: player =>
      isRunning(player, EIGHT_DAYS) &&
      player.logins.taken < Math.min(player.logins.days, rowsOf('activity101').length),
    [RedType.RED_ACTIVITY_103]: player => isRunning(player, ONLINE) && !!onlineGift(player),
    [RedType.RED_ACTIVITY_313]: player =>
      rowsOf('activity314').some(
        ({ id }) => isDue(player, id) && !roundOf(player, FIRST_PAYMENT).taken.includes(id),
      ),
  },

  requests: [
    rule(code.FRESH_INFO_EIGHT_LOGIN_REWARDS_C, EmptySchema, ({ logins, since }) =>
      frame(code.FRESH_INFO_EIGHT_LOGIN_REWARDS_S, HPFreshEightLoginInfoSchema, {
        firstLoginTime: BigInt(since),
        gotAwardDays: logins.taken,
        canGetReward: logins.taken < logins.days,
        ingDays: logins.days,
      }),
    ),
    rule(code.FRESH_GET_EIGHT_LOGIN_REWARDS_C, HPGetFreshEightLoginRewardSchema, (player, { awardId }) => {
      const { logins } = player;
      if (!isRunning(player, EIGHT_DAYS)) throw new Refusal('activityEnded');
      const gift = find('activity101', awardId);
      if (!gift) throw new Refusal('notFound');
      if (awardId <= logins.taken) throw new Refusal('alreadyTaken');
      if (awardId > logins.days || awardId !== logins.taken + 1) throw new Refusal('notReached');
      needRoom(player, gift.reward);
      logins.taken = awardId;
      // the client shows it
      give(player, gift.reward);
      return frame(code.FRESH_GET_EIGHT_LOGIN_REWARDS_S, HPFreshEightLoginRewardSchema, {
        gotAwardCfgId: awardId,
        activityId: EIGHT_DAYS,
      });
    }),

    rule(code.ACTIVITY103_LOGIN_TIME_INFO_C, EmptySchema, player =>
      frame(code.ACTIVITY103_LOGIN_TIME_INFO_S, HPTotalOnlineTimeInfoSchema, onlineInfo(player)),
    ),
    rule(code.ACTIVITY_103_REWARD_C, EmptySchema, player => {
      if (!isRunning(player, ONLINE)) throw new Refusal('activityEnded');
      const gift = onlineGift(player);
      if (!gift) throw new Refusal('notReached');
      player.online.taken = gift.id;
      give(player, gift.reward);
      return frame(code.ACTIVITY_103_REWARD_S, HPTotalOnlineTimeRewardSchema, {
        gotAwardCfgId: gift.id,
        activityId: ONLINE,
      });
    }),

    rule(code.ACTIVITY_314_INFO_C, EmptySchema, player => paymentInfo(player, code.ACTIVITY_314_INFO_C)),
    rule(code.ACTIVITY_314_GET_AWARD, HPGetFirstRechargeAwardSchema, (player, { awardId }) => {
      const gift = find('activity314', awardId);
      if (!gift) throw new Refusal('notFound');
      needRoom(player, gift.award);
      take(player, FIRST_PAYMENT, awardId, isDue(player, awardId));
      reward(player, gift.award);
      return paymentInfo(player, code.ACTIVITY_314_GET_AWARD);
    }),
  ],
} satisfies Feature;
