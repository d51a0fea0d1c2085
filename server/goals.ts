/** How far a player has come with his tasks. */
import { TaskConditionType as Goal, TaskType } from '../generated/protocol/Const_pb.ts';
import { find, type RowOf, rowsOf } from '../src/config/store.ts';
import type { Player } from './player.ts';

const countHeroes = ({ heroes }: Player, fits: (star: number, level: number) => boolean) =>
  Object.values(heroes).filter(({ StarDefId, LvDefId }) => fits(StarDefId % 100, LvDefId)).length;

/** Whoever has no place yet is last. */
const UNRANKED = 9999;

/** What a player has reached, where his state tells it; all else is counted in `done`. "2_5" is two heroes `of` 5 stars. */
const REACHED: Partial<Record<Goal, (player: Player, of: number) => number>> = {
  [Goal.PLAYER_LV]: ({ info }) => info.level,
  [Goal.COMBAT]: ({ info }) => Number(info.combat),
  [Goal.CARD_LV]: (player, of) => countHeroes(player, (_, level) => level >= of),
  [Goal.GET_CARD]: (player, of) => countHeroes(player, star => star >= of),
  [Goal.GET_5STAR_CARD]: (player, of) => countHeroes(player, star => star >= of),
  [Goal.JOIN_GUILD]: ({ guild }) => Number(guild.guildId > 0),
  [Goal.MAIN_FB_NUM]: ({ mainFb }) => mainFb.highFbId,
  [Goal.TRIAL_TOWER_ID]: ({ trialTower }) => trialTower.highFbId,
  [Goal.ENDLESS_ID]: ({ endlessTower }) => endlessTower.highTowerId,
  [Goal.UN_LOCK_GOD]: ({ artifacts }) => Object.keys(artifacts).length,
  [Goal.GOD_UP]: ({ artifacts }) =>
    Math.max(0, ...Object.values(artifacts).map(({ levelId }) => levelId % 10_000)),
  [Goal.ARENA_RANK]: ({ done }) => done[Goal.ARENA_RANK] ?? UNRANKED,
};

/** Counts what only happens. */
export function did({ done }: Player, goal: Goal, times = 1): void {
  done[goal] = (done[goal] ?? 0) + times;
}

const OPEN = 0;
export const CLAIMABLE = 1;
const CLAIMED = 2;
const KEEP = 1;
const REMOVE = 2;

function taskData(player: Player, { id, type, condition, param, nextId }: RowOf<'task'>) {
  const goal = condition as Goal;
  const [target, of] = param.split('_').map(Number);
  const schedule = REACHED[goal]?.(player, of) ?? player.done[goal] ?? 0;
  const isDone = goal === Goal.ARENA_RANK ? schedule <= target : schedule >= target;
  const isClaimed = player.claimed.tasks.has(id);
  const state = isClaimed ? CLAIMED : isDone ? CLAIMABLE : OPEN;
  // of achievements that follow one another the next takes the place of the one that is claimed
  return { taskId: id, taskType: type, schedule, state, oprState: isClaimed && nextId ? REMOVE : KEEP };
}

const OF_GUILDS: number[] = [TaskType.GUILD_DAILY, TaskType.GUILD_WEEK];

export function tasksOf(player: Player) {
  const all = rowsOf('task');
  const later = new Set(all.filter(({ id }) => !player.claimed.tasks.has(id)).map(({ nextId }) => nextId));
  return all
    .filter(({ id, type }) => !later.has(id) && (player.guild.guildId > 0 || !OF_GUILDS.includes(type)))
    .map(task => taskData(player, task));
}

/** The client takes the first for the daily tasks and the second for the weekly ones. */
const WITH_BOXES = [TaskType.PLAYER_DAILY, TaskType.PLAYER_WEEK, ...OF_GUILDS];

/** The points for claimed tasks, which open boxes. */
export function activityOf({ claimed: { tasks, boxes } }: Player) {
  const claimed = [...tasks].map(id => find('task', id));
  return WITH_BOXES.map(taskType => ({
    taskType,
    activeValue: claimed.reduce((sum, task) => sum + (task?.type === taskType ? task.activeValue : 0), 0),
    awardIds: boxes.filter(box => Math.floor(box / 10_000) === taskType),
  }));
}
