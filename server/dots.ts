import { TaskType } from '../generated/protocol/Const_pb.ts';
import { find } from '../src/config/store.ts';
import { RedType } from '../src/shell/RedType.ts';
import { CLAIMABLE, tasksOf } from './goals.ts';
import { dueOn } from './milestones.ts';
import type { Player } from './player.ts';

/** The red dots that only the server can light. The client puts them out when it finds nothing left. */
export function dotsOf(player: Player): number[] {
  const { draws, book, info } = player;
  const claimable = tasksOf(player).filter(({ state }) => state === CLAIMABLE);
  const hasTask = (type: TaskType) =>
    claimable.some(
      ({ taskId, taskType }) => taskType === type && find('task', taskId)!.limitLv <= info.level,
    );
  const dots: [kind: number, isLit: boolean][] = [
    [RedType.RED_DRAW, draws.ordinaryFree + draws.advancedFree > 0],
    [RedType.RED_CARD_FIRST_AWARD, book.cardIds.length > book.getAwardIds.length],
    [RedType.RED_DAILYTASK, hasTask(TaskType.PLAYER_DAILY)],
    [RedType.RED_WEEKLYTASK, hasTask(TaskType.PLAYER_WEEK)],
    [RedType.RED_ACHIEVETASK, hasTask(TaskType.ACHIEVEMENT)],
    [RedType.RED_ARTIFACT_TASK, hasTask(TaskType.ARTIFACT)],
    [RedType.RED_MAIN_FB_AWARD, !!dueOn(player, 'mainFb')],
    [RedType.RED_TRIAL_TOWER_AWARD, !!dueOn(player, 'trialTower')],
    [RedType.RED_ENDLESS_TOWER_AWARD, !!dueOn(player, 'endlessTower')],
  ];
  return dots.filter(([, isLit]) => isLit).map(([kind]) => kind);
}
