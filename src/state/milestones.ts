/** How far a reward for something reached is: a stage, a floor, so many killed. Tasks number theirs in another way. */
export const MILESTONE = { CLAIMABLE: 0, CLAIMED: 1, AHEAD: 2 } as const;
