import { ConfigProxy } from '../config/ConfigProxy.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../config/parse.ts';
import { find } from '../config/store.ts';
import { mergeItems } from './mergeItems.ts';

/** So often a day a hero begins anew for nothing, then for a price. */
export const FREE_REBIRTHS = 3;

export const rebirthPrice = (): ItemEntry | undefined =>
  getItemArrFromCostOrDrop(ConfigProxy.instance.getValue('CardRebornCost'))[0];

/** What his levels and steps have cost comes back. */
export function rebirthReturns(level: number, stepId: number): ItemEntry[] {
  const spent = [find('cardSteps', stepId), find('cardLv', level)].flatMap(row => row?.rebirthItem ?? []);
  return mergeItems(spent).filter(({ itemCount }) => itemCount > 0);
}
