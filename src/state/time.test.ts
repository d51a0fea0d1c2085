import { beforeAll, expect, test } from 'vitest';
import { giveTexts } from '../config/testing.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import {
  ageText,
  ConvertSeconds,
  ConvertSeconds2,
  ConvertSecondsCN,
  getCurTime,
  getUTCTime,
} from './time.ts';

beforeAll(giveTexts);

test.each([
  [0, '00:00:00', '', '0小时0分钟'],
  [59, '00:00:59', '59秒', '0小时0分钟'],
  [3600, '01:00:00', '1小时', '1小时0分钟'],
  [86460, '24:01:00', '1天1分钟', '24小时1分钟'],
  [90061, '25:01:01', '1天1小时1分钟1秒', '25小时1分钟'],
  [360000, '100:00:00', '4天4小时', '100小时0分钟'],
])('%i seconds', (seconds, clock, units, hours) => {
  expect([ConvertSeconds(seconds), ConvertSecondsCN(seconds), ConvertSeconds2(seconds)]).toEqual([
    clock,
    units,
    hours,
  ]);
});

test('without its seconds a clock text is cut, not rounded', () => {
  expect(ConvertSeconds(3719, 10)).toBe('01:01');
});

test("dates are the player's own", () => {
  const local = new Date(2024, 2, 5, 7, 8, 9).getTime();
  GamePrecedure.Instance.SetSetverTime(local / 1000);
  expect([getCurTime(), getUTCTime(local, 2)]).toEqual(['2024-03-05 07:08:09', '2024-03-05']);
});

test('an age is told in its largest unit', () => {
  const ages = [59, 60, 3600, 86_400, 604_800, 2_592_000].map(ageText);
  expect(ages).toEqual(['刚刚', '1分钟前', '1小时前', '1天前', '1周前', '1月前']);
});
