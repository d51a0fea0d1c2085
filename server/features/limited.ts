/** Events for a limited time that reward goals and the payments of a day, and packs for a new server. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPAccRechargeInfoRetSchema,
  HPGetAccRechargeAwardRetSchema,
  HPGetAccRechargeAwardSchema,
  HPGetActivity111InfoSchema,
  HPGetTaskActivityAwardSchema,
  HPGetTaskActivityInfoRetSchema,
  HPGetTaskActivityInfoSchema,
} from '../../generated/protocol/Activity_pb.ts';
import { GOAL_EVENTS } from '../../src/config/lookups/events.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { eventRed } from '../../src/state/limited.ts';
import { CLAIMABLE } from '../../src/state/tasks.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { today, untilTomorrow } from '../now.ts';
import type { Player } from '../player.ts';
import { needRoom, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { roundOf, take } from './activity.ts';

const PAID_TODAY = 309;

class State {
  /** the gold that his payments of a day have brought. Nobody can pay here, but "demo" has. */
  paidGold = { day: 0, gold: 0 };
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** How far he is with an event, whose goals are tasks like others. */
function goalsOf({ tasks }: Player, event: number) {
  const known = GOAL_EVENTS.find(id => id === event);
  return known ? tasks.filter(({ taskId }) => find(`activity${known}`, taskId)) : [];
}

const goldToday = ({ paidGold }: Player) => (paidGold.day === today() ? paidGold.gold : 0);
const hasPaid = (player: Player, id: number) =>
  goldToday(player) >= (find('activity309', id)?.sum ?? Infinity);

const waits = (event: number) => (player: Player) =>
  goalsOf(player, event).some(({ state }) => state === CLAIMABLE);

export default {
  state: State,

  demo(player) {
    player.paidGold = { day: today(), gold: 350 };
    take(player, PAID_TODAY, 1, true);
    // what he has done before doesn't count, but he has begun well
    for (const event of GOAL_EVENTS) roundOf(player, event).doneBefore = {};
  },

  dots: {
    [RedType.RED_ACTIVITY_309]: player =>
      rowsOf('activity309').some(
        ({ id }) => hasPaid(player, id) && !roundOf(player, PAID_TODAY).taken.includes(id),
      ),
    ...Object.fromEntries(
      GOAL_EVENTS.flatMap(event => (eventRed(event) ? [[eventRed(event), waits(event)]] : [])),
    ),
  },

  requests: [
    rule(code.ACTIVITY_TASK_ACTIVITY_INFO_C, HPGetTaskActivityInfoSchema, (player, { activityId }) => {
      const taskData = goalsOf(player, activityId);
      if (!taskData.length) throw new Refusal('activityEnded');
      return frame(code.ACTIVITY_TASK_ACTIVITY_INFO_S, HPGetTaskActivityInfoRetSchema, { taskData });
    }),
    rule(
      code.ACTIVITY_TASK_ACTIVITY_AWARD_C,
      HPGetTaskActivityAwardSchema,
      (player, { activityId, taskId }) => {
        const goal = goalsOf(player, activityId).find(goal => goal.taskId === taskId);
        if (!goal) throw new Refusal('activityEnded');
        take(player, activityId, taskId, goal.state === CLAIMABLE);
        reward(player, find(`activity${activityId as (typeof GOAL_EVENTS)[number]}`, taskId)!.reward);
        return undefined;
      },
    ),

    rule(code.ACC_RECHARGE_INFO_C, EmptySchema, player =>
      frame(code.ACC_RECHARGE_INFO_S, HPAccRechargeInfoRetSchema, {
        AccRechargeGold: goldToday(player),
        GotAwardCfgId: roundOf(player, PAID_TODAY).taken,
        SurplusTime: untilTomorrow(),
      }),
    ),
    rule(code.GET_ACC_RECHARGE_AWARD_C, HPGetAccRechargeAwardSchema, (player, { AwardCfgId }) => {
      const row = find('activity309', AwardCfgId);
      if (!row) throw new Refusal('notFound');
      needRoom(player, row.awards);
      take(player, PAID_TODAY, AwardCfgId, hasPaid(player, AwardCfgId));
      reward(player, row.awards);
      return frame(code.GET_ACC_RECHARGE_AWARD_S, HPGetAccRechargeAwardRetSchema, {
        GotAwardCfgId: AwardCfgId,
        SurplusTime: untilTomorrow(),
      });
    }),

    // none can be bought here
    rule(code.ACTIVITY_111_INFO, EmptySchema, player =>
      frame(code.ACTIVITY_111_INFO, HPGetActivity111InfoSchema, {
        activity111GiftInfo: roundOf(player, 111).taken.map(giftId => ({ giftId, num: 1 })),
      }),
    ),
  ],
} satisfies Feature;
