import { clock } from '../platform/clock.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** for how many seconds the heroes gather, as the player's VIP level allows */
const LONGEST = 115;
const HALF_A_DAY = 12 * 3600;

/** From now on time is added to what the server has told: it may tell of it only when something else changes. */
export function countIdleTime(): void {
  MainPlayerData.idleSince = clock.time;
}

/** The heroes begin anew with an empty chest. */
export function emptyChest(): void {
  if (MainPlayerData.mainFBInfo) MainPlayerData.mainFBInfo.onHookAwardTime = 0;
  countIdleTime();
}

/** How long the heroes have gathered rewards on their own, and how long they can. */
export function idleTime(): { seconds: number; most: number; isFull: boolean } {
  const { mainFBInfo, idleSince = clock.time } = MainPlayerData;
  const allowed = MainPlayerData.getPrivilege(LONGEST);
  const most = allowed > 0 ? allowed : HALF_A_DAY;
  const gathered = (mainFBInfo?.onHookAwardTime ?? 0) + (clock.time - idleSince) / 1000;
  const seconds = Math.min(gathered, most);
  return { seconds, most, isFull: seconds === most };
}
