/** What a player gets for the stages that he has reached on a way, one after the other. */
import type { RewardInfo } from '../generated/protocol/Reward_pb.ts';
import type { ItemEntry } from '../src/config/parse.ts';
import type { Player } from './player.ts';
import { give } from './purse.ts';
import { Refusal } from './refusal.ts';

export interface Way {
  /** the client knows only which reward he took last */
  record: { ingAwardId: number };
  reached: number;
  rewards: { goal: number; award: ItemEntry[] }[];
}

/** The next reward, if he has reached it. */
export function dueOn({ record, reached, rewards }: Way) {
  const next = rewards.find(({ goal }) => goal > record.ingAwardId);
  return next && next.goal <= reached ? next : undefined;
}

export function claim(player: Player, way: Way, goal: number): RewardInfo {
  if (goal <= way.record.ingAwardId) throw new Refusal('alreadyTaken');
  const due = dueOn(way);
  if (due?.goal !== goal) throw new Refusal('notReached');
  way.record.ingAwardId = goal;
  return give(player, due.award);
}
