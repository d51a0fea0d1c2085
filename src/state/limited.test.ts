import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { getLimitTimeExchangeCurrencyById } from './limited.ts';
import { newPlayer } from './testing.ts';

test('a limited-time exchange takes the first of its items', () => {
  giveTables({
    activity203: [
      { id: 1, award: '30000_20004_1,30000_20005_1' },
      { id: 2, award: '0' },
    ],
  });
  newPlayer({}, { items: { 20004: 3 } });
  expect([1, 2, 3].map(getLimitTimeExchangeCurrencyById)).toEqual([[3, 20004], undefined, undefined]);
});
