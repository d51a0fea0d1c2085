import { expect, test } from 'vitest';
import { PlayerPool } from './PlayerPool.ts';

test('what was given back last comes first, as it was left; strangers are refused', () => {
  const make = () => ({ name: 'new' });
  const [one, two] = [PlayerPool.pop('fighter', make), PlayerPool.pop('fighter', make)];
  one.name = 'one';
  two.name = 'two';
  expect(PlayerPool.push(one)).toBe(true);
  expect(PlayerPool.push(two)).toBe(true);
  expect(PlayerPool.pop('fighter', make)).toBe(two);
  expect(PlayerPool.pop('fighter', make).name).toBe('one');
  expect(PlayerPool.pop('fighter', make).name).toBe('new');
  expect(PlayerPool.push({})).toBe(false);
  expect(PlayerPool.push({ PlayerPoolKey: 'never asked for' })).toBe(false);
  expect(PlayerPool.push(undefined)).toBe(false);
});
