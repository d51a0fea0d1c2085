import { expect, test } from 'vitest';
import * as ask from '../../src/net/requests/events.ts';
import { SQACTIVITY_314_INFO, SQACTIVITY_314_REWARD } from '../../src/net/requests/shop.ts';
import { RedPointMgr } from '../../src/shell/RedPointMgr.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { ActivityService } from '../../src/state/ActivityService.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, MINUTE, skip } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

async function answer(send: () => void) {
  send();
  await settled();
  return refusal();
}

test("a day's gift for each day on which he comes, in their order", async () => {
  const player = await login('1_zhangfei');
  const take = (day: number) => answer(() => ask.SQFRESH_GET_EIGHT_LOGIN_REWARDS_C.SendInfo(day));
  expect([await take(1), await take(1), await take(2)]).toEqual([undefined, 'alreadyTaken', 'notReached']);
  skip(DAY);
  expect([await take(3), await take(2)]).toEqual(['notReached', undefined]);
  expect(player.logins).toEqual({ days: 2, taken: 2 });
});

test('the time online counts while he is here, and begins anew each day', async () => {
  await login('2_zhangfei');
  const take = () => answer(() => ask.SQACTIVITY_103_REWARD_C.SendInfo());
  const info = async () => {
    await answer(() => ask.SQACTIVITY103_LOGIN_TIME_INFO_C.SendInfo());
    return MainPlayerData.online!;
  };
  expect(await take()).toBe('notReached');
  skip(3 * MINUTE);
  await settled();
  expect(RedPointMgr.instance.isRedPoint(RedType.RED_ACTIVITY_103)).toBe(true);
  expect([await take(), await take()]).toEqual([undefined, 'notReached']);
  const { since, taken } = await info();
  expect(taken).toBe(1);
  await login('1_demo');
  // and a half, so that the seconds of an answer under way don't make it less
  skip(3.5 * MINUTE);
  await login('2_zhangfei');
  // three minutes less
  expect(Math.floor(((await info()).since - since) / MINUTE)).toBe(3);
});

test('the first payment brings a gift a day', async () => {
  await login('3_demo');
  const take = (id: number) => answer(() => SQACTIVITY_314_REWARD.SendInfo(id));
  expect([await take(101), await take(102), await take(103), await take(201)]).toEqual([
    'alreadyTaken',
    undefined,
    'notReached',
    'notReached',
  ]);
  skip(DAY);
  expect(await take(103)).toBeUndefined();
  await answer(() => SQACTIVITY_314_INFO.SendInfo());
  expect(MainPlayerData.firstPayment).toMatchObject({ rechargeNum: 45, awardIds: [101, 102, 103] });
});

test('each of seven days brings goals and packs of its own, and both events open the same boxes', async () => {
  const player = await login('3_zhangfei');
  Object.assign(player.info, { level: 60, Gold: 100_000n });
  player.done[33] = 50;
  const TARGET = 1;
  const JOURNEY = 2;
  const pack = (event: number, id: number) =>
    answer(() => ask.SQACTIVITY_SEVEN_GET_AWARD_C.SendInfo(event, id));
  const goal = (event: number, id: number) => answer(() => ask.SQTASK_GET_AWARD_C.SendInfo(5, id, event));
  await settled();
  expect([await pack(TARGET, 10401), await pack(TARGET, 10401), await pack(TARGET, 20401)]).toEqual([
    undefined,
    'alreadyTaken',
    'notFound',
  ]);
  expect([await goal(TARGET, 10101), await goal(TARGET, 10101), await goal(TARGET, 20101)]).toEqual([
    undefined,
    'alreadyTaken',
    'notFound',
  ]);
  expect([await goal(JOURNEY, 10101), await goal(JOURNEY, 10101)]).toEqual([undefined, 'alreadyTaken']);
  expect(MainPlayerData.TaskBaseInfo[5].activeValue).toBe(4);
  const box = (id: number) => answer(() => ask.SQTASK_GET_ACTIVE_AWARD_C.SendInfo(5, id));
  expect([await box(30_001), await box(50_001)]).toEqual(['notReached', 'notFound']);
  skip(DAY);
  expect([await pack(TARGET, 20401), await pack(JOURNEY, 20402)]).toEqual([undefined, undefined]);
  await answer(() => ask.SQACTIVITY_SEVEN_INFO_C.SendInfo(TARGET));
  expect(ActivityService.instance.dataSeven[TARGET]).toMatchObject({ days: 2, gotAwards: [10401, 20401] });
  skip(8 * DAY);
  expect(await pack(TARGET, 30401)).toBe('notFound');
  expect(await pack(JOURNEY, 30401)).toBeUndefined();
});
