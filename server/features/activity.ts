/**
 * Which activities run for a player, and what he has taken in each. What they ask and pay is played by a feature for
 * each group of them, such as `recharge.ts`, which finds here whether its activity runs and takes down what is claimed:
 *
 *     rule(code.ACTIVITY_RECHARGE_DAY_AWARD_C, HPGetRechargeDayAwardSchema, (player, { awardId }) => {
 *       const row = find('activity311', awardId);
 *       take(player, 311, awardId, player.money.days >= (row?.param ?? Infinity));
 *       reward(player, row!.award);
 *     }),
 */
import { create } from '@bufbuild/protobuf';
import {
  HPOpenActivitySyncSSchema,
  type OpenActivity,
  OpenActivitySchema,
} from '../../generated/protocol/Activity_pb.ts';
import { rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import type { Feature } from '../feature.ts';
import { CALENDAR, dayAt, midnight, today } from '../now.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { whole } from '../told.ts';

/**
 * How long the rounds of an activity last: as the calendar says, or so many days from the player's first, and how many
 * pass before the next one; without that there is but one. What isn't named here never ends.
 */
const ROUNDS: Record<number, keyof typeof CALENDAR | [days: number, pause?: number]> = {
  101: [14],
  102: [8],
  103: [14],
  104: [14],
  105: [7, 1],
  106: [7, 0],
  109: [7],
  111: [7],
  112: [7, 7],
  202: 'month',
  203: [7, 1],
  204: [7, 1],
  205: [7, 1],
  206: [7, 1],
  207: [7, 1],
  208: [7, 1],
  209: [7, 1],
  210: [14],
  212: [14, 0],
  303: 'day',
  304: 'week',
  305: 'month',
  309: 'day',
  311: [30, 0],
  312: [30, 0],
  // a week to buy, and one to see who has won
  316: [7, 0],
  403: [7, 7],
  404: [7, 7],
};

interface Round {
  /** counts the rounds */
  stage: number;
  /** what he has taken in it, by the ids of the rows */
  taken: number[];
  /** what he had done before it began, by the kind of goal */
  doneBefore: Player['done'];
}

class State {
  activities: OpenActivity[] = [];
  /** by activity; `roundOf` finds the one that runs */
  rounds: Record<number, Round> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** The round that runs, with the second in which it ends, if it does, and which of its days it is. */
function running(
  player: Player,
  activity: number,
): { stage: number; end?: number; day?: number } | undefined {
  const round = ROUNDS[activity];
  if (!round) return { stage: 1 };
  if (typeof round === 'string') {
    const { number, end } = CALENDAR[round]();
    return { stage: number, end };
  }
  const [days, pause] = round;
  const length = pause === undefined ? Infinity : days + pause;
  const passed = today() - dayAt(player.since);
  const day = passed % length;
  if (day >= days) return undefined;
  return {
    stage: 1 + Math.floor(passed / length),
    end: midnight(days - day),
    day: day + 1,
  };
}

export const isRunning = (player: Player, activity: number): boolean => !!running(player, activity);

/** Which day of an activity's round it is, from 1 on; 0 when none runs, and for one that the calendar begins. */
export const dayOf = (player: Player, activity: number): number => running(player, activity)?.day ?? 0;

/** The rows of an event for whose days he has come: an id begins with its day. */
export function reachedRows(player: Player, event: 102 | 210) {
  const today = dayOf(player, event);
  return rowsOf(`activity${event}`).filter(({ id }) => Math.floor(id / 10_000) <= today);
}

/** What he has paid in the round. Only "demo" has, on the days before his first one here. */
export function paidIn(player: Player, activity: number): Player['money'] {
  return roundOf(player, activity).stage === 1 ? player.money : { total: 0, days: 0 };
}

/** What a player has done in an activity's round, which is empty when it begins. Refuses when none runs. */
export function roundOf(player: Player, activity: number): Round {
  const stage = running(player, activity)?.stage;
  if (stage === undefined) throw new Refusal('activityEnded');
  if (player.rounds[activity]?.stage !== stage)
    player.rounds[activity] = { stage, taken: [], doneBefore: { ...player.done } };
  return player.rounds[activity];
}

/** Takes down that a player takes something, which he can once in a round, when he has earned it. */
export function take(player: Player, activity: number, id: number, isEarned: boolean): void {
  const { taken } = roundOf(player, activity);
  if (taken.includes(id)) throw new Refusal('alreadyTaken');
  if (!isEarned) throw new Refusal('notReached');
  taken.push(id);
}

export default {
  state: State,

  settle(player) {
    const ids = new Set(rowsOf('activity').map(({ activityId }) => activityId));
    player.activities = [...ids].flatMap(ActivityId => {
      const round = ActivityId && running(player, ActivityId);
      if (!round) return [];
      roundOf(player, ActivityId);
      return create(OpenActivitySchema, { ActivityId, StageId: round.stage, LeftTime: round.end });
    });
  },

  news: [
    whole(code.OPEN_ACTIVITY_SYNC_S, HPOpenActivitySyncSSchema, ({ activities }) => ({
      Activity: activities,
    })),
  ],
} satisfies Feature;
