import { getItemArrFromCostOrDrop } from '../src/config/parse.ts';
import { plain } from './rows.ts';

/** Of this many stars: what a hero's piece is worth, he himself, and a troop that only raises others. */
const HEROES: Record<string, [piece: number, hero: number, troop: number]> = {
  3: [5, 150, 0],
  4: [20, 980, 300],
  5: [60, 3880, 1200],
};

/** What a list of things is worth, in 元宝. */
export function worth(): (list: string) => number {
  const each = new Map<string, number>();
  for (const row of plain('UserProperty')) each.set(`10000_${row.id}`, Number(row.worth));
  for (const row of plain('item')) each.set(`30000_${row.id}`, Number(row.worth));
  for (const { id, type, initStar } of plain('card')) {
    const [piece = 0, hero = 0, troop = 0] = HEROES[initStar] ?? [];
    each.set(`30000_${100000 + Number(id)}`, piece);
    each.set(`60000_${id}`, type === '0' ? troop : hero);
  }
  // pieces of any hero of so many stars
  for (const stars of [4, 5]) each.set(`30000_${190_000 + 100 * stars}`, HEROES[stars][0]);
  return list =>
    getItemArrFromCostOrDrop(list).reduce((sum, { itemType, itemId, itemCount }) => {
      const one = each.get(`${itemType}_${itemId}`);
      if (!one) throw new Error(`nobody knows what ${itemType}_${itemId} is worth`);
      return sum + one * itemCount;
    }, 0);
}

/** A price that is easy to read: two digits that count, the rest zeros. */
export const rounded = (price: number): number => Math.max(1, Number(price.toPrecision(2)));
