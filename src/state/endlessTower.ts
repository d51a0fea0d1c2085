import { type RowOf, rowsOf } from '../config/store.ts';
import { MILESTONE } from './milestones.ts';

/** The next reward for a floor of the endless tower; none once all are taken. */
export const nextEndlessReward = (): RowOf<'endlessTowerReachReward'> | undefined =>
  rowsOf('endlessTowerReachReward').find(({ state }) => state !== MILESTONE.CLAIMED);

/** Whether the player has come far enough for it today. */
export const isEndlessRewardDue = (): boolean => nextEndlessReward()?.state === MILESTONE.CLAIMABLE;
