import type { Outcome } from '../shell/underWay.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { MILESTONE } from './milestones.ts';

/** What the player has asked for isn't offered to him again, though the server may tell only later that he has it. */
export async function takeReward(reward: { state: number }, claim: () => Promise<Outcome>): Promise<void> {
  reward.state = MILESTONE.CLAIMED;
  const outcome = await claim();
  if (outcome === 'answered' || outcome === 'repeated') return;
  // as far as the server has told: the player may have it after all, or have signed out
  MainPlayerData.setMainFBRewardData();
  MainPlayerData.setTrailTowerRewardData();
  MainPlayerData.setEndlessTowerRewardData();
}
