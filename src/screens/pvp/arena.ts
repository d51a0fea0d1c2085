import { FillZero } from '../../config/format.ts';
import type { ItemEntry } from '../../config/parse.ts';
import {
  SQARENA_DEFENDER_LIST_C,
  SQARENA_RANKING_LIST_C,
  SQSEE_ARENA_INFO_C,
} from '../../net/requests/pvp.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GOLD } from '../../state/amounts.ts';
import { getOwnedCount } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const SATURDAY = 6;

/** Asks for all that the arena's windows show. */
export function askForArena(): void {
  SQSEE_ARENA_INFO_C.SendInfo();
  SQARENA_DEFENDER_LIST_C.SendInfo(MainPlayerData.PlayerId);
  SQARENA_RANKING_LIST_C.SendInfo();
}

export const isSaturday = (now: number): boolean => new Date(now * 1000).getDay() === SATURDAY;

/** When the season ends: the next Saturday begins. All in seconds. */
export function seasonEnd(now: number): number {
  const date = new Date(now * 1000);
  const days = (SATURDAY - date.getDay() + 7) % 7 || 7;
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime() / 1000;
}

/** 06天14小时00分钟 */
export function seasonText(seconds: number): string {
  const hours = Math.floor(seconds / 3600);
  const days = Math.floor(hours / 24);
  const minutes = Math.floor((seconds % 3600) / 60);
  return `${days ? `${FillZero(days)}天` : ''}${FillZero(hours % 24)}小时${FillZero(minutes)}分钟`;
}

/** How far the bar of the seven boxes is full, of 120: each two of them take 34, whatever they ask for. */
export function boxProgress(times: number, [second, fourth, sixth]: number[]): number {
  if (times <= second) return Math.floor(1.7 * times);
  if (times <= fourth) return Math.floor((17 * (times - second)) / 15 + 34);
  if (times <= sixth) return Math.floor((17 * (times - fourth)) / 20 + 68);
  return Math.floor((17 * (times - sixth)) / 30 + 102);
}

const TOKEN: ItemEntry = { itemType: GlobalVas.ItemType_2, itemId: 20_011, itemCount: 1 };
const MONEY: ItemEntry = { itemType: GlobalVas.ItemType_1, itemId: GOLD, itemCount: 20 };

export const tokens = (): ItemEntry => ({ ...TOKEN, itemCount: getOwnedCount(TOKEN) ?? 0 });

/** What the next challenge costs; nothing while there are free ones. */
export function feeOf(free: number): ItemEntry | undefined {
  if (free > 0) return undefined;
  return tokens().itemCount ? TOKEN : MONEY;
}
