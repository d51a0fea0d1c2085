import { ConfigProxy } from '../config/ConfigProxy.ts';
import { toast } from '../shell/toast.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** Whether the player has yet to reach a level. If so, and what it opens is named, he is told. */
export function isBelow(level: number, opens?: string): boolean {
  if ((MainPlayerData.PlayerInfo?.level ?? 0) >= level) return false;
  if (opens) toast(`玩家等级达到${level}级开启${opens}`);
  return true;
}

/** Whether the player has yet to reach a VIP level. */
export const isVipBelow = (level: number): boolean => (MainPlayerData.PlayerInfo?.VipLevel ?? 0) < level;

/** Features that a player's level unlocks, by their rows in the table FunctionLock. */
export const FEATURE = {
  ARENA: 6,
  CITIES: 7,
  BOUNTIES: 9,
  DAILY_FB: 10,
  TRIAL_TOWER: 11,
  GUILD: 12,
  CAMP_DRAWS: 13,
  ENDLESS_TOWER: 14,
  PLANES: 15,
  RESONANCE: 16,
  BRAID: 17,
  LADDER: 18,
  ARTIFACTS: 19,
  BLOODLINE: 20,
} as const;

/** Whether a feature (a row of the table FunctionLock) is still locked for the player. If named, he is told. */
export function isLocked(feature: number, name?: string): boolean {
  return isBelow(ConfigProxy.instance.getFunctionLockLv(feature), name);
}
