/*
 * Tests which shop a tab leads to at a given level, how a purchase limit is worded, and between
 * which refreshes a moment falls. The shop table is given anew before each case: shop 3 has 5 and
 * 6 behind it, and shops without a `sort` get no tab of their own.
 */
import { beforeEach, expect, test } from 'vitest';
import { giveTables, giveTexts } from '../config/testing.ts';
import {
  entranceOf,
  firstShop,
  type Goods,
  limitOf,
  mainShopOf,
  mainShops,
  refreshesAround,
} from './shops.ts';
import { newPlayer } from './testing.ts';

beforeEach(() => {
  giveTexts();
  giveTables({
    exchangeType: [
      { id: 3, sort: 2, limitLv: 8, subType: '5_0_0,6_0_0' },
      { id: 4, sort: 3, limitLv: 10 },
      { id: 5, limitLv: 18 },
      { id: 6, limitLv: 9 },
      { id: 31, sort: 1, limitLv: 15 },
      { id: 51, limitLv: 1 },
    ],
  });
});

// At level 8 shop 3 is open, yet 5 and 6 behind it need 18 and 9, so there is nothing to enter; at
// 18 shop 31 comes first by its `sort` of 1.
test.each([
  [7, undefined],
  [8, undefined],
  [9, 6],
  [10, 6],
  [18, 31],
])('at level %i the market opens at the shop %s', (level, id) => {
  newPlayer({ level });
  expect(firstShop()?.id).toBe(id);
});

test('a shop is found under its tab, and those behind another lead first to one that is open', () => {
  newPlayer({ level: 9 });
  expect(mainShops().map(({ id }) => id)).toEqual([31, 3, 4]);
  expect([6, 31, 51].map(id => mainShopOf(id)?.id)).toEqual([3, 31, undefined]);
  expect(entranceOf(mainShopOf(5)!).id).toBe(6);
  newPlayer({ level: 8 });
  expect(entranceOf(mainShopOf(5)!).id).toBe(5);
});

const NONE = { limitVip: 0, limitDay: 0, limitWeek: 0, limitMonth: 0, limitRefresh: 0 };
// With 3 of 5 left, 2 were bought; the daily limit goes before the weekly one, and a VIP limit
// before the daily.
test.each([
  [{ limitDay: 5, lefttimes: 0 }, '每日限购5/5', true],
  [{ limitDay: 5, limitWeek: 9, lefttimes: 3 }, '每日限购2/5', false],
  [{ limitWeek: 9, lefttimes: 9 }, '每周限购0/9', false],
  [{ limitMonth: 2, lefttimes: 1 }, '每月限购1/2', false],
  [{ limitRefresh: 1, lefttimes: 0 }, '限购1/1', true],
  [{ limitVip: 3, limitDay: 5, lefttimes: 1 }, 'VIP3限购0/1', false],
  [{ limitDay: 5, lefttimes: -1 }, '', false],
  [{ lefttimes: 4 }, '', false],
])('of %o the shop says "%s"', (goods, text, isSoldOut) => {
  expect(limitOf({ ...NONE, ...goods } as Goods)).toEqual({ text, isSoldOut });
});

test.each([
  ['10:30:15', '00:00:00', '12:00:00'],
  ['11:59:59', '00:00:00', '12:00:00'],
  ['12:00:00', '12:00:00', '21:00:00'],
  ['22:10:00', '21:00:00', '00:00:00'],
])('at %s goods are from %s and stay until %s', (now, last, next) => {
  // Without a zone the text is read as local time, as the shop's hours are.
  const seconds = new Date(`2026-03-05T${now}`).getTime() / 1000;
  const shown = refreshesAround({ refreshTime: '0:00,12:00,21:00' } as never, seconds);
  expect(shown.map(time => new Date(time * 1000).toTimeString().slice(0, 8))).toEqual([last, next]);
  // The clock time alone would also fit a midnight one day too late; the longest gap between
  // refreshes is 12 hours.
  expect(shown[1] - seconds).toBeLessThanOrEqual(12 * 3600);
});
