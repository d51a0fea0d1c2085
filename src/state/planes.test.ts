import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { boonsOf, columnsAhead, fullLife, powerBonus, resetText, rowOf, scaled, stepOf } from './planes.ts';

test.for([
  { ahead: 1, cells: 3, from: [[0], [0], [0]] },
  { ahead: 2, cells: 3, from: [[0], [0, 1], [1]] },
  {
    ahead: 3,
    cells: 2,
    from: [
      [0, 1],
      [1, 2],
    ],
  },
  { ahead: 3, cells: 1, from: [[0, 1, 2]] },
  // with these, a run would stand still until its reset
  {
    ahead: 2,
    cells: 2,
    from: [
      [0, 1],
      [0, 1],
    ],
  },
  {
    ahead: 3,
    cells: 3,
    from: [
      [0, 1],
      [1, 2],
      [1, 2],
    ],
  },
])('from $cells cells to $ahead', ({ ahead, cells, from }) => {
  expect(from.map((_, column) => columnsAhead(ahead, cells, column))).toEqual(from);
});

test('the steps stand from the end of the layer down to the very first', () => {
  const rows = [0, 1, 2, 6, 10, 11, 19];
  expect(rows.map(row => stepOf(row, 2))).toEqual([undefined, undefined, 2009, 2005, 2001, 1009, 1001]);
  expect([rowOf(2005, 2), rowOf(1009, 2), rowOf(1001, 1)]).toEqual([6, 11, 10]);
});

test.for([
  [100_000, '1天3小时后重置'],
  [200_000, '2天7小时后重置'],
  [90_000, '1天后重置'],
  [86_400, '24小时后重置'],
  [7200, '2小时后重置'],
  [3000, '1小时后重置'],
] as const)('%i seconds before its end a run says %s', ([seconds, text]) => {
  expect(resetText(seconds)).toBe(text);
});

test('a higher level of a buff takes the place of a lower one, but not the other way round', () => {
  giveTables({ planesSkill: [11, 12, 21].map(id => ({ id, powAdd: id })) });
  expect([powerBonus([11, 12, 21]), powerBonus([12, 11])]).toEqual([12 + 21, 12 + 11]);
});

test("a hero's life grows by the buffs that are for him, and by the artifact", () => {
  giveTables({
    planesSkill: [
      { id: 11, Attr: '202_2_100,201_2_80' },
      { id: 21, Attr: '202_2_50', camp: 1 },
      { id: 31, Attr: '202_2_500', camp: 2 },
      { id: 41, Attr: '202_2_500', profession: 5 },
    ],
  });
  expect(fullLife(10_000, boonsOf([11, 21, 31, 41, 99]), { camp: 1, type: 2 }, 500)).toBe(12_000);
});

test('only the second list of a reward follows the rate', () => {
  const item = (itemCount: number) => ({ itemType: 1, itemId: 1, itemCount });
  expect(scaled([item(5)], [item(100)], 1200)).toEqual([item(5), item(120)]);
});
