/** Two events of seven days, with goals and packs for each. The goals of the first are tasks like others. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { HPSevenDayAwardSchema, HPSevenDayInfoSchema } from '../../generated/protocol/Activity_pb.ts';
import { TaskType } from '../../generated/protocol/Const_pb.ts';
import { HPTaskDataInfoSyncSchema } from '../../generated/protocol/Task_pb.ts';
import { HPGetTaskAwardSchema } from '../../generated/protocol/TaskOpr_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { CLAIMABLE } from '../../src/state/tasks.ts';
import { type Feature, type Request, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { needRoom, pay, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { each } from '../told.ts';
import { dayOf, reachedRows, roundOf, take } from './activity.ts';
import { progressOf } from './task.ts';

/**
 * Holds a derived list, not a record: settle builds it anew, while the goals already rewarded are
 * remembered in the round of event 210.
 */
class State {
  /** the goals of the second event */
  journey: ReturnType<typeof progressOf> = [];
}
declare module '../player.ts' {
  interface Player extends State {}
}

/**
 * The number picks the rows of the event as well as the player's round.
 */
type Event = 102 | 210;
const DAYS = 7;

/**
 * Rows without a type are packs, those with one are goals. A pack is free if it has no cost or if
 * its first cost has a count of 0.
 */
const hasFreePack = (player: Player, event: Event) =>
  reachedRows(player, event).some(
    ({ id, type, cost }) => !type && !cost[0]?.itemCount && !roundOf(player, event).taken.includes(id),
  );

/**
 * The day shown stops at the last one: on day 9 the client still gets 7. A player without a round
 * in this event has no list of awards to send.
 */
const infoOf = (player: Player, event: Event) => ({
  days: Math.min(dayOf(player, event), DAYS),
  gotAwards: player.rounds[event]?.taken,
});

/** What is asked and bought in an event. */
const packs = (event: Event, info: [ask: number, reply: number], award: [ask: number, reply: number]) =>
  [
    rule(info[0], EmptySchema, player => frame(info[1], HPSevenDayInfoSchema, infoOf(player, event))),
    rule(award[0], HPSevenDayAwardSchema, (player, { awardId }) => {
      // Looks among the packs of reached rows only, so the id of a goal, or of a pack still to
      // come, is answered with 'notFound' and cannot be bought here.
      const pack = reachedRows(player, event).find(({ id, type }) => id === awardId && !type);
      if (!pack) throw new Refusal('notFound');
      if (player.info.level < pack.limitLv) throw new Refusal('levelTooLow');
      if (player.info.VipLevel < pack.limitVip) throw new Refusal('vipTooLow');
      // Asked here although take records the award below, because take runs only after the
      // payment, and a second purchase must be refused before it costs anything.
      if (roundOf(player, event).taken.includes(awardId)) throw new Refusal('alreadyTaken');
      needRoom(player, pack.reward);
      pay(player, pack.cost);
      // The condition is plainly true, as the checks above have settled it. Recording comes
      // between payment and reward, so a failed payment does not mark the pack as taken.
      take(player, event, awardId, true);
      reward(player, pack.reward);
      return frame(award[1], HPSevenDayAwardSchema, { awardId });
    }),
  ] satisfies Request[];

export default {
  state: State,
  // after the tasks, whose progress it counts
  order: 4,

  // Only reached rows with a type become goals, so the list grows as further rows are reached. The
  // callback tells progressOf which goals have had their reward.
  settle(player) {
    const goals = reachedRows(player, 210).filter(({ type }) => type);
    player.journey = progressOf(player, goals, id => roundOf(player, 210).taken.includes(id));
  },

  news: [
    each(code.ACTIVITY210_TASK_INFO_SYNC, HPTaskDataInfoSyncSchema, 'TaskData', ({ journey }) =>
      Object.fromEntries(journey.map(task => [task.taskId, task])),
    ),
  ],

  dots: {
    // The goals of the first event are found among the ordinary tasks by their taskType, whereas
    // those of the second have their own list in journey.
    [RedType.RED_ACTIVITY_102]: player =>
      hasFreePack(player, 102) ||
      player.tasks.some(({ taskType, state }) => taskType === TaskType.SEVEN_DAY && state === CLAIMABLE),
    [RedType.RED_ACTIVITY_210]: player =>
      hasFreePack(player, 210) || player.journey.some(({ state }) => state === CLAIMABLE),
  },

  requests: [
    ...packs(
      102,
      [code.ACTIVITY_102_INFO_C, code.ACTIVITY_102_INFO_S],
      [code.ACTIVITY_102_GET_AWARD_C, code.ACTIVITY_102_GET_AWARD_S],
    ),
    ...packs(
      210,
      [code.ACTIVITY_SEVEN_DAYS_INFO, code.ACTIVITY_SEVEN_DAYS_INFO],
      [code.ACTIVITY_SEVEN_DAYS_AWARD, code.ACTIVITY_SEVEN_DAYS_AWARD],
    ),

    rule(code.TASK_GET_ACTIVITY210_AWARD, HPGetTaskAwardSchema, (player, { taskId }) => {
      const goal = player.journey.find(task => task.taskId === taskId);
      if (!goal) throw new Refusal('notFound');
      // Finding the goal is not enough: its state is passed on as the condition, and only a
      // claimable one qualifies. The goal in journey is not changed here; its new state comes with
      // the next settle.
      take(player, 210, taskId, goal.state === CLAIMABLE);
      reward(player, find('activity210', taskId)!.reward);
      return undefined;
    }),
  ],
} satisfies Feature;
