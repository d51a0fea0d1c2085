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

/** Whether a feature (a row of the table FunctionLock) is still locked for the player. If named, he is told. */
export function isLocked(feature: number, name?: string): boolean {
  return isBelow(ConfigProxy.instance.getFunctionLockLv(feature), name);
}
