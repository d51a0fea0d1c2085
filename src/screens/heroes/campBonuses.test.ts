/*
 * Checks which bonuses a group of heroes earns and what these add up to, with two heroes in each
 * of five camps.
 */
import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { earnedBonuses, sumOf } from './campBonuses.ts';

beforeEach(() => {
  giveTables({
    card: [1, 2, 3, 4, 5].flatMap(camp => [
      { id: 10 * camp, camp },
      { id: 10 * camp + 1, camp },
    ]),
    formation: [
      { id: 1, camp: 0, num: 5, attrAdd: '201_100' },
      { id: 11, camp: 1, num: 1, attrAdd: '201_10,202_25' },
      { id: 12, camp: 1, num: 2, attrAdd: '202_30' },
      { id: 13, camp: 1, num: 3 },
    ],
  });
});

// The number has to match exactly: two of camp 1 earn row 12 but not row 11, and four earn
// nothing. One of each camp earns rows 1 and 11, whose 100 and 10 make 110.
test.each([
  ['nobody', [], [], ''],
  ['two of a camp', [10, 11], [12], '202_30'],
  ['more than any row asks for', [10, 11, 10, 11], [], ''],
  ['one of each camp', [50, 40, 30, 20, 10], [1, 11], '201_110,202_25'],
])('%s', (_, heroes, ids, sums) => {
  const earned = earnedBonuses(heroes);
  expect(earned.map(({ id }) => id)).toEqual(ids);
  expect(
    sumOf(earned)
      .map(({ attrType, attrValue }) => `${attrType}_${attrValue}`)
      .join(),
  ).toBe(sums);
});
