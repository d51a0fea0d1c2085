import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { challengesLeft, isInSeason } from './ladder.ts';
import { newPlayer } from './testing.ts';

/** The first days of 2024 are Monday, Tuesday … */
const season = (first: number, last: number) => ({
  startTime: `2024-01-0${first} 00:00:00`,
  endTime: `2024-01-0${last} 22:00:00`,
});
const WEEKEND = season(6, 7);
const WORKDAYS = season(1, 5);
const FROM_SUNDAY = season(7, 2);

test.each([
  [WEEKEND, '01-10T23:59', false],
  [WEEKEND, '01-13T00:00', true],
  [WEEKEND, '01-13T22:00', false],
  [WEEKEND, '01-14T21:59', true],
  [WEEKEND, '01-14T22:00', false],
  [WORKDAYS, '01-12T12:00', true],
  [WORKDAYS, '01-13T12:00', false],
  [WORKDAYS, '01-14T12:00', false],
  [FROM_SUNDAY, '01-14T12:00', true],
  [FROM_SUNDAY, '01-16T12:00', true],
  [FROM_SUNDAY, '01-17T12:00', false],
  [undefined, '01-13T12:00', false],
])('the season %j on %s: %s', (row, time, expected) => {
  expect(isInSeason(new Date(`2024-${time}`).getTime() / 1000, row)).toBe(expected);
});

test.each([
  [undefined, 5, 3],
  [4, 1, 3],
  [5, 0, 3],
  [6, 0, 2],
  [8, 0, 0],
])('after %s challenges %i are free, and %i can be bought', (num, free, buyable) => {
  giveTables({
    crossServerBase: [
      { id: 1, value: '5' },
      { id: 2, value: '3' },
    ],
  });
  newPlayer({ NumData: num ? [{ type: 19, num }] : [] });
  expect(challengesLeft()).toEqual({ free, buyable });
});
