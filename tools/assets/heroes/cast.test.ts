import { expect, test } from 'vitest';
import { readPlain } from '../../../data/rows.ts';
import { CAST } from './cast.ts';

test('every hero has a figure of his own', () => {
  const heroes = readPlain('data/tables/card.tsv').map(({ name }) => name);
  expect(heroes.filter(name => !CAST[name])).toEqual([]);
});
