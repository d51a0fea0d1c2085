import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';

/** Before the one, and from the other on, the steps belong to the opening. */
export const LATER_PARTS = 201;
const FIRST_STEP = 500;

const start = () => ({
  /** a next step waits for its window */
  isLeader: false,
  /** the step that waits */
  nextLeadID: undefined as number | undefined,
  /** a step is on the stage */
  leading: false,
  /** the current step */
  leaderID: 0,
  /** the server has not been asked yet since the start or the last logout */
  isInitGame: true,
  /** a battle that the guide began runs: its result window brings the next step up */
  isFightEnd: false,
});

/** Where the new-player guide stands. Its own screen fills this; windows and other screens read it. */
export const GuidLeaderManager = {
  ...start(),
  /** for tests of other things: the server's steps open nothing */
  isTest: false,

  /** The opening leads the new player from window to window: what opens by itself would lie under its hand. */
  get isOpening(): boolean {
    const { leading, isLeader, leaderID } = this;
    return (leading || isLeader) && (leaderID < LATER_PARTS || leaderID >= FIRST_STEP);
  },

  /** For a logout: the next player is asked about anew. */
  clear(): void {
    Object.assign(this, start());
  },

  getNextLeadID(id: number): void {
    this.isLeader = id !== 0;
    this.nextLeadID = id || undefined;
  },

  openGuidLeader(): void {
    this.isLeader = false;
    sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, this.nextLeadID);
  },
};
