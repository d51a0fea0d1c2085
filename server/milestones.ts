/** What a player gets for the stages that he has reached. */
import type { RewardInfo } from '../generated/protocol/Reward_pb.ts';
import { rowsOf } from '../src/config/store.ts';
import type { Player } from './player.ts';
import { give } from './purse.ts';
import { Refusal } from './refusal.ts';

/** By the record that tells how far he has come, and which reward he took last. */
const MILESTONES = {
  mainFb: () => rowsOf('mainFbReachReward').map(({ reached, award }) => ({ goal: reached, award })),
  trialTower: () => rowsOf('trialTowerReachReward').map(({ floor, award }) => ({ goal: floor, award })),
  endlessTower: () =>
    rowsOf('endlessTowerReachReward').map(({ floor, items }) => ({ goal: floor, award: items })),
};
type Way = keyof typeof MILESTONES;

/** The next reward on a way, if he has reached it. They are taken in their order: the client knows only the latest. */
export function dueOn(player: Player, way: Way) {
  // the endless tower's can be had every day
  const reached = way === 'endlessTower' ? player[way].dayHighTowerId : player[way].highFbId;
  const next = MILESTONES[way]().find(({ goal }) => goal > player[way].ingAwardId);
  return next && next.goal <= reached ? next : undefined;
}

export function claim(player: Player, way: Way, goal: number): RewardInfo {
  if (goal <= player[way].ingAwardId) throw new Refusal('alreadyTaken');
  const due = dueOn(player, way);
  if (due?.goal !== goal) throw new Refusal('notReached');
  player[way].ingAwardId = goal;
  return give(player, due.award);
}
