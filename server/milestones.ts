import type { RewardInfo } from '../generated/protocol/Reward_pb.ts';
import type { ItemEntry } from '../src/config/parse.ts';
import type { Player } from './player.ts';
import { give } from './purse.ts';
import { Refusal } from './refusal.ts';

interface Milestone {
  goal: number;
  award: ItemEntry[];
}

/** Gives the reward for a part of the way. They are taken in their order: the client knows only the latest. */
export function claim(
  player: Player,
  milestones: Milestone[],
  progress: { ingAwardId: number },
  reached: number,
  goal: number,
): RewardInfo {
  if (goal <= progress.ingAwardId) throw new Refusal('alreadyTaken');
  const next = milestones.find(milestone => milestone.goal > progress.ingAwardId);
  if (next?.goal !== goal || goal > reached) throw new Refusal('notReached');
  progress.ingAwardId = goal;
  return give(player, next.award);
}
