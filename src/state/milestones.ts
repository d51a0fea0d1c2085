import type { Outcome } from '../shell/underWay.ts';

/** How far a reward for something reached is: a stage, a floor, so many killed. Tasks number theirs in another way. */
export const MILESTONE = { CLAIMABLE: 0, CLAIMED: 1, AHEAD: 2 } as const;

/** What the player has asked for isn't offered to him again, though the server may tell only later that he has it. */
export async function take(reward: { state: number }, claim: () => Promise<Outcome>): Promise<void> {
  reward.state = MILESTONE.CLAIMED;
  if ((await claim()) !== 'answered') reward.state = MILESTONE.CLAIMABLE;
}
