import { TaskType } from '../generated/protocol/Const_pb.ts';
import { find, rowsOf } from '../src/config/store.ts';
import { RedType } from '../src/shell/RedType.ts';
import { CLAIMABLE, tasksOf } from './goals.ts';
import type { Player } from './player.ts';

/** A reward for the way that was gone since the last one. */
const isDue = (goal: number, { highFbId, ingAwardId }: { highFbId: number; ingAwardId: number }) =>
  goal > ingAwardId && goal <= highFbId;

/** The red dots that only the server can light. The client puts them out when it finds nothing left. */
export function dotsOf(player: Player): number[] {
  const { draws, book, mainFb, trialTower, endlessTower, info } = player;
  const today = { ...endlessTower, highFbId: endlessTower.dayHighTowerId };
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
    [RedType.RED_MAIN_FB_AWARD, rowsOf('mainFbReachReward').some(row => isDue(row.reached, mainFb))],
    [
      RedType.RED_TRIAL_TOWER_AWARD,
      rowsOf('trialTowerReachReward').some(row => isDue(row.floor, trialTower)),
    ],
    [RedType.RED_ENDLESS_TOWER_AWARD, rowsOf('endlessTowerReachReward').some(row => isDue(row.floor, today))],
  ];
  return dots.filter(([, isLit]) => isLit).map(([kind]) => kind);
}
