import { getItemArrFromCostOrDrop } from '../src/config/parse.ts';
import { plain } from './rows.ts';

/** Of a hero of this many stars: what a piece is worth, and himself. */
const HEROES: Record<string, [piece: number, whole: number]> = {
  3: [5, 150],
  4: [20, 980],
  5: [60, 3880],
};

/** What a list of things is worth, in 元宝. */
export function worth(): (list: string) => number {
  const each = new Map<string, number>();
  for (const row of plain('UserProperty')) each.set(`10000_${row.id}`, Number(row.worth));
  for (const row of plain('item')) each.set(`30000_${row.id}`, Number(row.worth));
  for (const { id, initStar } of plain('card')) {
    const [piece = 0, whole = 0] = HEROES[initStar] ?? [];
    each.set(`30000_${100000 + Number(id)}`, piece);
    each.set(`60000_${id}`, whole);
  }
  return list =>
    getItemArrFromCostOrDrop(list).reduce((sum, { itemType, itemId, itemCount }) => {
      const one = each.get(`${itemType}_${itemId}`);
      if (!one) throw new Error(`nobody knows what ${itemType}_${itemId} is worth`);
      return sum + one * itemCount;
    }, 0);
}

/** A price that is easy to read: two digits that count, the rest zeros. */
export const rounded = (price: number): number => Math.max(1, Number(price.toPrecision(2)));
