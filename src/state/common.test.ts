import { expect, test, vi } from 'vitest';
import { giveTexts } from '../config/testing.ts';
import { resources } from '../platform/resources.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { common } from './common.ts';
import { MainPlayerData } from './MainPlayerData.ts';

test('durations', () => {
  giveTexts();
  const { second2DateString: short, second2DateString2: clock } = common;
  expect([0, 30, 3600, 90061].map(seconds => short(seconds))).toEqual([
    '',
    '1分钟',
    '1小时',
    '1天1小时1分钟',
  ]);
  expect([30, 3600, 3660].map(seconds => short(seconds, true))).toEqual(['', '1小时', '1小时1分钟0秒']);
  expect([5, 360_000].map(clock)).toEqual(['00小时00分钟05秒', '100小时00分钟00秒']);
});

test('of two texts with one key the first counts', () => {
  const values = [
    ['@a', '先'],
    ['@a', '后'],
  ];
  vi.spyOn(resources, 'get').mockReturnValueOnce({ values });
  common.initNexData();
  expect([common.getChineseCNByKey('@a'), common.getChineseCNByKey('@b')]).toEqual(['先', '']);
});

const area = (name: string) => ({ severs: { 1: { id: 1, name, servers: [] } } });

test.each([
  ['the latest servers', Response.json(area('新')), '新'],
  ['a broken answer', new Response('{"severs":'), '旧'],
  ['an answer without servers', Response.json({}), '旧'],
  ['an error page', Response.json(area('新'), { status: 500 }), '旧'],
])('%s', async (_, answer, expected) => {
  Object.assign(GlobalVas, { RESOURCE_URL: 'https://files.example' });
  vi.stubGlobal('fetch', async () => answer);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(resources, 'get').mockReturnValue(area('旧'));
  await common.LoadServerList();
  expect(MainPlayerData.SerVerList[1].name).toBe(expected);
});
