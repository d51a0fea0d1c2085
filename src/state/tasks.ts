import type { TaskBaseInfo, TaskData } from '../../generated/protocol/Task_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { ItemEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { isBelow } from './locks.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { asc } from './order.ts';

/** A task's `taskType`; other features have more. */
export const DAILY = 1;
export const WEEKLY = 2;
export const ACHIEVEMENT = 3;

/** How far a task is, or another goal, or a chest that opens with points. Milestones number theirs in another way. */
export const OPEN = 0;
export const CLAIMABLE = 1;
export const CLAIMED = 2;
export type State = typeof OPEN | typeof CLAIMABLE | typeof CLAIMED;

/** The first is what lists begin with. */
export const ORDER = [CLAIMABLE, OPEN, CLAIMED];

/** The player's property that counts the points of a type of tasks. */
const POINTS: Record<number, number> = { [DAILY]: 1016, [WEEKLY]: 1017 };

/** a task's `condition`: a place in the arena, the smaller the better */
const ARENA_RANK = 19;

export function getTaskBaseInfoByType(type: number): TaskBaseInfo | undefined {
  return MainPlayerData.TaskBaseInfo[type];
}

export function getTaskDataInfoByType(type: number): TaskData[] {
  return Object.values(MainPlayerData.TaskDataInfo).filter(({ taskType }) => taskType === type);
}

export function getTaskDataInfoByTypeAndId(type: number, id: number): TaskData | undefined {
  const task = getTaskDataInfoById(id);
  return task?.taskType === type ? task : undefined;
}

export function getTaskDataInfoById(id: number): TaskData | undefined {
  return MainPlayerData.TaskDataInfo[id];
}

/** How much is done, of how much; for all tables of tasks and events. */
export function taskProgress(
  { condition, param }: Pick<RowOf<'task'>, 'condition' | 'param'>,
  schedule: number,
) {
  const target = Number.parseInt(param, 10);
  if (condition === ARENA_RANK) return { value: Number(schedule <= target), max: 1 };
  return { value: Math.min(schedule, target), max: target };
}

/** The tasks that the player sees, with their rows. Those of a week also before he has their level. */
export function tasksOf(type: number) {
  return getTaskDataInfoByType(type)
    .flatMap(task => {
      const row = ConfigProxy.instance.getTaskDataById(task.taskId);
      return row && (type === WEEKLY || !isBelow(row.limitLv))
        ? [{ ...task, state: task.state as State, row }]
        : [];
    })
    .sort(asc(({ state }) => ORDER.indexOf(state)));
}

/** The points of activity that a task brings. */
export function pointsOf({ type, activeValue }: RowOf<'task'>): ItemEntry[] {
  if (!POINTS[type]) return [];
  return [{ itemType: GlobalVas.ItemType_1, itemId: POINTS[type], itemCount: activeValue }];
}

/** The boxes of a series in the table `awardBase`, which so many points open. */
export function awardBoxes(series: number, value: number, taken: readonly number[]) {
  // a box may be told by its number in the other series
  const claimed = new Set(taken.map(id => id % 10_000));
  return ConfigProxy.instance.getAwardBaseDataByType(series).map(({ id, params, awards }) => {
    const state: State = claimed.has(id % 10_000) ? CLAIMED : value < params ? OPEN : CLAIMABLE;
    return { id, points: params, awards, state };
  });
}

/** The boxes that the points of a type of tasks open. */
export function boxesOf(type: number) {
  if (!POINTS[type]) return [];
  const { activeValue = 0, awardIds = [] } = getTaskBaseInfoByType(type) ?? {};
  return awardBoxes(type, activeValue, awardIds);
}

export const canClaim = (type: number) =>
  [...tasksOf(type), ...boxesOf(type)].some(({ state }) => state === CLAIMABLE);

/** What the city reminds the player of. */
export const nextTask = () => tasksOf(DAILY).find(({ state }) => state !== CLAIMED);
