/*
 * Checks the price of a quick fight through the real counting of today's fights: two are free,
 * then five can be bought.
 */
import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { quickFightPrice } from './quickFight.ts';

beforeEach(() => {
  // The fifth price is never reached, because the index stops at 3: after four purchases the next
  // one costs 100, not 999.
  giveTables({ vipRight: [{ id: 528, price: '1_1001_30,1_1001_50,1_1001_80,1_1001_100,1_1001_999' }] });
  MainPlayerData.json = { privilegeData: { 109: 2, 110: 5 } };
});

/** The price after so many free ones and bought ones today. */
function price(free: number, bought: number) {
  const NumData = [
    { type: 13, num: free },
    { type: 14, num: bought },
  ];
  MainPlayerData.PlayerInfo = { NumData } as never;
  return quickFightPrice();
}

test('the first ones are free, the next dearer and dearer, and then there are none', () => {
  expect([price(0, 0), price(1, 0)]).toEqual([0, 0]);
  expect([0, 1, 2, 3, 4, 5].map(bought => price(2, bought))).toEqual([30, 50, 80, 100, 100, undefined]);
});
