/** Where the new-player guide stands. Windows read it; the guide itself fills it. */
export const guideState = {
  /** a next step waits for its window */
  isLeader: false,
  nextLeadID: undefined as number | undefined,
  leaderID: 0,
  isGuiderToZhuCheng: false,
  openGuidLeader(): void {},
};
