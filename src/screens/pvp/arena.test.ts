import { expect, test } from 'vitest';
import { boxProgress, seasonEnd, seasonText } from './arena.ts';

const at = (day: number, ...time: number[]) => new Date(2024, 2, day, ...time).getTime() / 1000;

// the 2nd of March 2024 was a Saturday
test.each([
  [at(2, 10), '06天14小时00分钟'],
  [at(2, 0), '07天00小时00分钟'],
  [at(1, 23, 59, 30), '00小时00分钟'],
  [at(1, 18, 51), '05小时09分钟'],
  [at(3, 0, 0, 30), '05天23小时59分钟'],
])('the season goes on until Saturday', (now, left) => {
  expect(seasonText(seasonEnd(now) - now)).toBe(left);
});

test.each([
  [0, 0],
  [20, 34],
  [35, 51],
  [50, 68],
  [70, 85],
  [90, 102],
  [120, 119],
])('after %i challenges the bar of the boxes stands at %i', (times, value) => {
  expect(boxProgress(times, [20, 50, 90])).toBe(value);
});
