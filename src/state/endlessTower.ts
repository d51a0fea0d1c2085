import { type RowOf, rowsOf } from '../config/store.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** The reward for the next floor of the endless tower that has one; none once all are taken. */
export function nextEndlessReward(): RowOf<'endlessTowerReachReward'> | undefined {
  const taken = MainPlayerData.endLessTowerInfo?.ingAwardId ?? 0;
  return rowsOf('endlessTowerReachReward').find(({ floor }) => floor > taken);
}

/** Whether the player has come far enough for it, on whatever day. */
export function isEndlessRewardDue(): boolean {
  const next = nextEndlessReward();
  return !!next && next.floor <= (MainPlayerData.endLessTowerInfo?.highTowerId ?? 0);
}
