import { TaskConditionType as Goal, TaskType } from '../../generated/protocol/Const_pb.ts';
import { HPTaskBaseInfoSyncSchema, HPTaskDataInfoSyncSchema } from '../../generated/protocol/Task_pb.ts';
import {
  HPGetActiveAwardRetSchema,
  HPGetActiveAwardSchema,
  HPGetTaskAwardRetSchema,
  HPGetTaskAwardSchema,
} from '../../generated/protocol/TaskOpr_pb.ts';
import { GOAL_EVENTS } from '../../src/config/lookups/events.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { CLAIMABLE, CLAIMED, OPEN } from '../../src/state/tasks.ts';
import { type Feature, rule } from '../feature.ts';
import { features } from '../features.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { each, whole } from '../told.ts';
import { isRunning, reachedRows, roundOf } from './activity.ts';

type Counts = Partial<Record<Goal, number>>;

class State {
  /** how far he is with each */
  tasks: ReturnType<typeof tasksOf> = [];
  /** how often he has done what tasks ask for */
  done: Counts = {};
  /** how often he had done it before the day or the week began, by the type of its tasks */
  doneBefore: Record<number, Counts> = {};
  /** the tasks and the boxes for active players whose reward he took */
  claimed = { tasks: new Set<number>(), boxes: [] as number[] };
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** Counts what only happens; what a player has reached his features tell as `goals`. */
export function did({ done }: Player, goal: Goal, times = 1): void {
  done[goal] = (done[goal] ?? 0) + times;
}

const KEEP = 1;
const REMOVE = 2;

/** A row of the tasks, or of an event whose goals are like them. */
type GoalRow = Pick<RowOf<'task'>, 'id' | 'type' | 'condition' | 'param' | 'nextId' | 'limitLv'>;

function taskData(
  player: Player,
  { id, type, condition, param, nextId, limitLv }: GoalRow,
  goals: Feature['goals'],
  isClaimed: boolean,
  before = player.doneBefore[type],
) {
  const { done, info } = player;
  const goal = condition as Goal;
  const [target, of] = param.split('_').map(Number);
  const schedule = goals?.[goal]?.(player, of) ?? (done[goal] ?? 0) - (before?.[goal] ?? 0);
  const isReached = goal === Goal.ARENA_RANK ? schedule <= target : schedule >= target;
  const isDone = isReached && info.level >= limitLv;
  const state = isClaimed ? CLAIMED : isDone ? CLAIMABLE : OPEN;
  // of achievements that follow one another the next takes the place of the one that is claimed
  return { taskId: id, taskType: type, schedule, state, oprState: isClaimed && nextId ? REMOVE : KEEP };
}

/**
 * How far a player is with goals of any table; `isClaimed` knows whose reward he has taken. What he had done `before`
 * doesn't count.
 */
export function progressOf(
  player: Player,
  rows: GoalRow[],
  isClaimed: (id: number) => boolean,
  before?: Counts,
) {
  const goals: Feature['goals'] = Object.assign({}, ...features.map(({ goals }) => goals));
  return rows.map(row => taskData(player, row, goals, isClaimed(row.id), before));
}

const DAILY: number[] = [TaskType.PLAYER_DAILY, TaskType.GUILD_DAILY];
const WEEKLY: number[] = [TaskType.PLAYER_WEEK, TaskType.GUILD_WEEK];
const OF_GUILDS: number[] = [TaskType.GUILD_DAILY, TaskType.GUILD_WEEK];

/** The goals of seven days are tasks, too. */
const rowOf = (id: number) => find('task', id) ?? find('activity102', id);

function tasksOf(player: Player) {
  const all = rowsOf('task');
  const isClaimed = (id: number) => player.claimed.tasks.has(id);
  const later = new Set(all.filter(({ id }) => !isClaimed(id)).map(({ nextId }) => nextId));
  const tasks = all.filter(
    ({ id, type }) => !later.has(id) && (player.guild.guildId > 0 || !OF_GUILDS.includes(type)),
  );
  const sevenDays = reachedRows(player, 102).filter(({ type }) => type);
  return progressOf(player, [...tasks, ...sevenDays], isClaimed);
}

/** The goals of the events that run. What he did before doesn't count. */
const eventGoals = (player: Player) =>
  GOAL_EVENTS.filter(event => isRunning(player, event)).flatMap(event => {
    const { taken, doneBefore } = roundOf(player, event);
    return progressOf(player, rowsOf(`activity${event}`), id => taken.includes(id), doneBefore);
  });

const WITH_BOXES = [TaskType.PLAYER_DAILY, TaskType.PLAYER_WEEK, TaskType.SEVEN_DAY, ...OF_GUILDS];
/** The boxes of seven days have a number of their own. */
const SEVEN_DAY_BOXES = 3;
function typeOfBox(box: number): number {
  const series = Math.floor(box / 10_000);
  if (series === SEVEN_DAY_BOXES) return TaskType.SEVEN_DAY;
  return series === TaskType.SEVEN_DAY ? 0 : series;
}

/** The points for claimed tasks, which open boxes. */
function activityOf({ claimed: { tasks, boxes }, rounds }: Player) {
  // both events of seven days count in one
  const journey = (rounds[210]?.taken ?? []).map(id => find('activity210', id));
  const claimed = [...[...tasks].map(rowOf), ...journey];
  return WITH_BOXES.map(taskType => ({
    taskType,
    activeValue: claimed.reduce((sum, task) => sum + (task?.type === taskType ? task.activeValue : 0), 0),
    awardIds: boxes.filter(box => typeOfBox(box) === taskType),
  }));
}

export default {
  state: State,
  // they count what all others do
  order: 3,

  begin(player) {
    did(player, Goal.LOGIN);
  },

  demo(player) {
    const { done, claimed } = player;
    for (const { condition } of rowsOf('task')) done[condition as Goal] ??= condition % 4 ? 20 : 0;
    for (const { taskId, state } of tasksOf(player)) if (state && taskId % 2) claimed.tasks.add(taskId);
  },

  newDay(player, isNewWeek) {
    const { done, doneBefore, claimed } = player;
    const renewed = isNewWeek ? [...DAILY, ...WEEKLY] : DAILY;
    for (const type of renewed) doneBefore[type] = { ...done };
    for (const id of claimed.tasks) if (renewed.includes(rowOf(id)!.type)) claimed.tasks.delete(id);
    claimed.boxes = claimed.boxes.filter(box => !renewed.includes(typeOfBox(box)));
    did(player, Goal.LOGIN);
  },

  settle(player) {
    player.tasks = [...tasksOf(player), ...eventGoals(player)];
  },

  news: [
    whole(code.TASK_BASE_SYNC_S, HPTaskBaseInfoSyncSchema, player => ({ TaskBaseInfo: activityOf(player) })),
    each(code.TASK_INFO_SYNC_S, HPTaskDataInfoSyncSchema, 'TaskData', ({ tasks }) =>
      Object.fromEntries(tasks.map(task => [task.taskId, task])),
    ),
  ],

  goals: { [Goal.PLAYER_LV]: ({ info }) => info.level },

  requests: [
    rule(code.TASK_GET_AWARD_C, HPGetTaskAwardSchema, (player, { taskId }) => {
      const task = tasksOf(player).find(task => task.taskId === taskId);
      if (!task) throw new Refusal('notFound');
      if (task.state !== CLAIMABLE) throw new Refusal(task.state === CLAIMED ? 'alreadyTaken' : 'notReached');
      player.claimed.tasks.add(taskId);
      const RewardInfo = give(player, rowOf(taskId)!.reward);
      return frame(code.TASK_GET_AWARD_S, HPGetTaskAwardRetSchema, { RewardInfo });
    }),

    rule(code.TASK_GET_ACTIVE_AWARD_C, HPGetActiveAwardSchema, (player, { taskType, awardId }) => {
      const points = activityOf(player).find(points => points.taskType === taskType);
      const box = find('awardBase', awardId);
      if (!points || !box || typeOfBox(awardId) !== taskType) throw new Refusal('notFound');
      if (points.awardIds.includes(awardId)) throw new Refusal('alreadyTaken');
      if (points.activeValue < box.params) throw new Refusal('notReached');
      player.claimed.boxes.push(awardId);
      const RewardInfo = give(player, box.awards);
      return frame(code.TASK_GET_ACTIVE_AWARD_S, HPGetActiveAwardRetSchema, { RewardInfo });
    }),
  ],
} satisfies Feature;
