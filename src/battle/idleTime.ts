import { MainPlayerData } from '../state/MainPlayerData.ts';

/** for how many seconds the heroes gather, as the player's VIP level allows */
const LONGEST = 115;
const HALF_A_DAY = 12 * 3600;

/** How long the heroes have gathered rewards on their own, and how long they can. */
export function idleTime(): { seconds: number; most: number; isFull: boolean } {
  const most = MainPlayerData.getPrivilege(LONGEST) || HALF_A_DAY;
  const seconds = Math.min(MainPlayerData.mainFBInfo?.onHookAwardTime ?? 0, most);
  return { seconds, most, isFull: seconds === most };
}
