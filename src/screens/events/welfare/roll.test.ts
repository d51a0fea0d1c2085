import { expect, test } from 'vitest';
import { roll } from './roll.ts';

test('the pointer gathers speed, slows down on its last lap and stops on its place', () => {
  for (const [from, place, laps] of [
    [0, 2, 5],
    [315, 0, 6],
  ]) {
    const angles = [from, ...roll(from, place, laps)];
    const target = 360 * laps + 45 * place;
    expect(angles.pop()).toBe(target % 360);
    const steps = angles.slice(1).map((angle, i) => angle - angles[i]);
    expect([steps[0], Math.max(...steps), steps.at(-1)]).toEqual([2, 16, 2]);
    expect(target - angles.at(-1)!).toBeLessThanOrEqual(2);
  }
});
