/*
 * Looks parameters up in given queries: `xgm` is not `gm`, and an empty value differs from an
 * absent one.
 */
import { expect, test } from 'vitest';
import { getUrlData } from './page.ts';

// The doubly escaped name becomes `%E5%88%98%26` in the first round and `刘&` in the second.
test.each([
  ['?GM=1&ip=a', 'gm', '1'],
  ['?xgm=1', 'gm', undefined],
  ['?name=%25E5%2588%2598%2526', 'name', '刘&'],
  ['?name=', 'name', ''],
  ['?name=%E5%88', 'name', undefined],
  ['', 'name', undefined],
])('%s has %s %s', (query, name, value) => {
  expect(getUrlData(name, query)).toBe(value);
});
