/*
 * Checks what can be composed from the bag, on a small weapon table and with the coins and pieces
 * that each row gives the player. The quick plan is held against the yes-or-no checks; the listing
 * of pieces by part is tested apart.
 */
import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { EquipService } from './EquipService.ts';
import { give, newPlayer } from './testing.ts';

/** Weapons of grades 3 to 5, 16 and 17; each is made of three of the one before and 500 coins. */
const weapons = [40103, 40104, 40105, 40116, 40117];

type Counts = Record<number, number>;

let service: EquipService;
beforeEach(() => {
  // The coins have to stand second in expend, for the plan reads the price by position. A nextId
  // of 0 ends the chain.
  giveTables({
    equipment: weapons.map((id, i) => ({
      id,
      type: 1,
      nextId: weapons[i + 1] ?? 0,
      expend: `${id - 1}_3,10000_1002_500`,
    })),
  });
  newPlayer();
  service = EquipService.instance;
});

// Lower ids spend first. In the third row 40103 makes one for 500, which leaves 700, so 40104
// makes one of the two that its 6 pieces allow. The equips count pieces used up, not pieces made.
test.each<{ coins: number; held: Counts; equips: Counts; cost: number }>([
  { coins: 1200, held: { 40103: 7 }, equips: { 40103: 6 }, cost: 1000 },
  { coins: 400, held: { 40103: 7 }, equips: {}, cost: 0 },
  { coins: 1200, held: { 40103: 3, 40104: 6 }, equips: { 40103: 3, 40104: 3 }, cost: 1000 },
  { coins: 500, held: { 40103: 3, 40104: 6 }, equips: { 40103: 3 }, cost: 500 },
  // the best cannot be composed, nor what is too few
  { coins: 9000, held: { 40103: 2, 40117: 9 }, equips: {}, cost: 0 },
])('$coins coins compose $equips', ({ coins, held, equips, cost }) => {
  newPlayer({ Coin: BigInt(coins) }, { items: held });
  const plan = service.GetCanQuickComposeByPart(1);
  expect(Object.fromEntries(plan.equips.map(entry => [entry.itemId, entry.itemCount]))).toEqual(equips);
  expect(plan.cost).toBe(cost);
  expect(service.checkHasQuickCompose()).toBe(cost > 0);
  expect(service.CheckHasCompose(40103)).toBe('40103' in equips);
});

test('the pieces for a part come by rising id, without those named', () => {
  give({ items: { 40105: 1, 40103: 1, 40104: 1 } });
  expect(service.getEquipIdByType(1, [40104])).toEqual([40103, 40105]);
  expect(service.getEquipIdByType(2)).toEqual([]);
});
