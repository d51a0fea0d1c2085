import { expect, test } from 'vitest';
import * as ask from '../../src/net/requests/events.ts';
import { ActivityService } from '../../src/state/ActivityService.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, skip } from '../now.ts';
import { answers, login, settled, useClient } from '../testing.ts';

useClient();

test('one signs once a day, and takes the free packs once in their time', async () => {
  await login('1_zhangfei');
  const sign = () => ask.SQACTIVITY_202_REWARD_C.SendInfo();
  const pack = (kind: number, id: number) => () => ask.SQSUPER_GIFTS_REWARD_C.SendInfo(kind, id);
  expect(await answers(sign, sign, pack(1, 1), pack(1, 1), pack(1, 2), pack(2, 9))).toEqual([
    undefined,
    'alreadyTaken',
    undefined,
    'alreadyTaken',
    'notCharged',
    'notFound',
  ]);
  skip(DAY);
  expect(await answers(sign, pack(1, 1))).toEqual([undefined, undefined]);
  ask.SQSUPER_GIFTS_INFO_C.SendInfo(1);
  await settled();
  expect(MainPlayerData.giftPacks[1].leftIdTimes).toMatch(/^1_0,2_2/);
});

test('a pack that is paid for is taken once, and so is what money and the whole server have earned', async () => {
  await login('1_demo');
  const pack = () => ask.SQSUPER_GIFTS_REWARD_C.SendInfo(1, 2);
  const days = (id: number) => () => ask.SQACTIVITY_RECHARGE_DAY_AWARD_C.SendInfo(id);
  const paid = (id: number) => () => ask.SQACTIVITY_RECHARGE_VALUE_AWARD_C.SendInfo(id);
  const all = (id: number) => () => ask.SQACTIVITY_212_AWARD.SendInfo(id);
  expect(
    await answers(pack, pack, days(1), days(1), days(2), paid(2), paid(3), all(1), all(1), all(5)),
  ).toEqual([
    undefined,
    'notCharged',
    undefined,
    'alreadyTaken',
    'notReached',
    undefined,
    'notReached',
    undefined,
    'alreadyTaken',
    'notReached',
  ]);
});

test('a turntable takes keys and brings luck, which begins anew with the last box', async () => {
  const player = await login('2_demo');
  const keys = () => player.bag[20012];
  const before = keys();
  const draw = (num: number) => () => ask.SQACTIVITY_201_DRAW_C.SendInfo(1, num);
  expect(await answers(draw(10), draw(3))).toEqual([undefined, 'failed']);
  expect([before - keys(), player.turntables[1].luck]).toEqual([10, 530]);
  const box = (place: number) => () => ask.SQACTIVITY_201_AWARD_C.SendInfo(1, 50_000 + place);
  expect(await answers(box(1), box(2), box(3))).toEqual(['alreadyTaken', undefined, 'notReached']);
  player.turntables[1].luck = 1000;
  await answers(box(3), box(4), box(5));
  expect(player.turntables[1]).toMatchObject({ luck: 0, opened: [] });

  const gold = () => Number(player.info.Gold);
  const rich = gold();
  const former = player.turntables[1].places;
  const refresh = () => ask.SQACTIVITY_201_REFRESH_C.SendInfo(1);
  await answers(refresh, refresh);
  expect(rich - gold()).toBe(20);
  // by chance they may hold the same
  expect(player.turntables[1].places).not.toBe(former);
  ask.SQACTIVITY_201_INFO_C.SendInfo(1);
  await settled();
  expect(ActivityService.instance.data201[1]).toMatchObject({ freeRefresh: 1, activeValue: 0 });
});

test('the tickets of a week win in the next', async () => {
  await login('3_demo');
  const claim = () => ask.SQACTIVITY_316_GET_AWARD.SendInfo();
  expect(await answers(claim)).toEqual(['notReached']);
  skip(7 * DAY);
  expect(await answers(claim, claim)).toEqual([undefined, 'alreadyTaken']);
  ask.SQACTIVITY_316_INFO.SendInfo();
  await settled();
  expect(MainPlayerData.luckyBags).toMatchObject({ state: 2, isGetAward: 1 });
  expect(MainPlayerData.luckyBags!.inAwardData).toHaveLength(10);
});
