import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPSigninInfoSchema, HPSuperGiftsSchema } from '../../generated/protocol/Activity_pb.ts';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { newPlayer } from './testing.ts';
import { canTakePack, giftPacks, signDays } from './welfare.ts';

beforeEach(() => {
  giveTables({
    activity202: [31, 29, 31].flatMap((length, month) =>
      Array.from({ length }, (_, day) => ({
        id: (month + 1) * 100 + day + 1,
        month: month + 1,
        day: day + 1,
      })),
    ),
    activity304: [
      { id: 1, price: 0, limit: 1 },
      { id: 2, price: 6, limit: 2 },
    ],
  });
  newPlayer();
});

const seconds = (date: Date) => BigInt(Math.floor(date.getTime() / 1000));
const info = (monthTimes: number, canGetReward: boolean, last?: Date) =>
  create(HPSigninInfoSchema, { monthTimes, canGetReward, lastSigninTime: last ? seconds(last) : 0n });

test.each([
  ['a leap year', new Date(2024, 1, 1), 29],
  ['a year without one', new Date(2025, 1, 1), 28],
  ['a century', new Date(2100, 1, 1), 28],
])('February has as many days as it should: %s', (_, today, length) => {
  expect(signDays(undefined, today)).toHaveLength(length);
});

const NOON = new Date(2025, 2, 31, 12);
test.each([
  ['the next one waits', info(3, true, new Date(2025, 2, 30)), [2, 2, 2, 1, 0]],
  ['today was counted, but not taken', info(3, true, new Date(2025, 2, 31)), [2, 2, 1, 0, 0]],
  ['today is done', info(3, false, new Date(2025, 2, 31)), [2, 2, 2, 0, 0]],
  ['all of the month are signed', info(31, false, NOON), [2, 2, 2, 2, 2]],
])('the calendar: %s', (_, told, states) => {
  const days = signDays(told, NOON);
  expect(days.slice(0, 5).map(({ state }) => state)).toEqual(states);
  expect(days.filter(({ state }) => state === 1)).toHaveLength(Number(told.canGetReward));
});

test('a pack of which nothing was told can be had as often as its limit says', () => {
  const told = (leftIdTimes: string, hasRewardId: number[] = []) => {
    MainPlayerData.giftPacks[2] = create(HPSuperGiftsSchema, { leftIdTimes, hasRewardId });
    return [...giftPacks(2).map(({ left, state }) => [left, state]), canTakePack(2)];
  };
  expect(told('0')).toEqual([[1, 0], [2, 0], true]);
  expect(told('1_0,2_1')).toEqual([[0, 2], [1, 0], false]);
  expect(told('1_0,2_0', [2])).toEqual([[0, 2], [0, 1], true]);
});
