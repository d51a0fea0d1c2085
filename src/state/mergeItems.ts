import type { ItemEntry } from '../config/parse.ts';

/** One entry for each item, by rising id. */
export function mergeItems(items: ItemEntry[]): ItemEntry[] {
  const merged: Record<number, ItemEntry> = {};
  for (const { itemType, itemId, itemCount } of items) {
    merged[itemId] ??= { itemType, itemId, itemCount: 0 };
    merged[itemId].itemCount += itemCount;
  }
  return Object.values(merged);
}
