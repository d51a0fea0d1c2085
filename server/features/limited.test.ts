import { expect, test, vi } from 'vitest';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { GOAL_EVENTS } from '../../src/config/lookups/events.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import * as ask from '../../src/net/requests/events.ts';
import { SQMAIN_FB_QUICK_C } from '../../src/net/requests/pve.ts';
import { SQPROF_RANK_LIST_C } from '../../src/net/requests/pvp.ts';
import { eventGoals } from '../../src/state/limited.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { DAY, skip } from '../now.ts';
import { answers, login, settled, useClient } from '../testing.ts';

useClient();

test('an event counts what is done while it runs, and pays each goal once', async () => {
  const player = await login('1_machao');
  player.done[Goal.QUICK_FIGHT] = 4;
  const fight = () => SQMAIN_FB_QUICK_C.SendInfo();
  const [first, second] = eventGoals(208).map(({ row }) => row.id);
  const claim = (id: number) => () => ask.SQACTIVITY_TASK_ACTIVITY_AWARD_C.SendInfo(208, id);
  expect(await answers(claim(first), fight, claim(first), claim(first), claim(second))).toEqual([
    'notReached',
    undefined,
    undefined,
    'alreadyTaken',
    'notReached',
  ]);
  // without being asked, the client knows
  expect(eventGoals(208).map(({ state }) => state)).toEqual([2, 0, 0, 0, 0, 0]);
  skip(8 * DAY);
  await settled();
  expect(eventGoals(208)[0]).toMatchObject({ state: 0, value: 0 });
});

test("every event with goals runs from a player's first day on", async () => {
  await login('1_xuhuang');
  expect(GOAL_EVENTS.filter(event => !eventGoals(event).length)).toEqual([]);
});

test('what the payments of a day have earned is taken on that day', async () => {
  await login('1_demo');
  const claim = (id: number) => () => ask.SQGET_ACC_RECHARGE_AWARD_C.SendInfo(id);
  expect(await answers(claim(1), claim(2), claim(3))).toEqual(['alreadyTaken', undefined, 'notReached']);
  skip(DAY);
  expect(await answers(claim(1))).toEqual(['notReached']);
});

test('the light takes a free draw, then keys, then gold; what can be won once is won once', async () => {
  const player = await login('2_demo');
  const draw = (num: number) => () => ask.SQACTIVITY_403_DRAW.SendInfo(num);
  player.bag[20013] = 1;
  const gold = () => Number(player.info.Gold);
  const purse = async (num: number) => {
    const before = [player.bag[20013], gold()];
    vi.spyOn(Math, 'random').mockReturnValue(0);
    expect(await answers(draw(num))).toEqual([undefined]);
    vi.restoreAllMocks();
    return [player.bag[20013] - before[0], gold() - before[1]];
  };
  expect([await purse(1), await purse(1), await purse(1)]).toEqual([
    [0, 0],
    [-1, 0],
    [0, -200],
  ]);
  const once = rowsOf('activity403').filter(({ limitNum }) => limitNum);
  const { taken } = player.rounds[403];
  for (const { id } of once) expect(taken.filter(won => won === id).length).toBeLessThan(2);
  player.lightDraws = { paid: 95, free: 0 };
  expect(await answers(draw(10), draw(1))).toEqual(['noTimesLeft', undefined]);
  // the free one counts apart
  player.lightDraws = { paid: 100, free: 0 };
  expect(await answers(draw(1), draw(1))).toEqual([undefined, 'noTimesLeft']);
});

test('a wish comes true in the end, and the next one begins anew', async () => {
  const player = await login('3_demo');
  player.info.cardMaxCount = 999;
  expect(await answers(() => ask.SQACTIVITY_404_CHOOSE.SendInfo(9))).toEqual(['notFound']);
  await answers(() => ask.SQACTIVITY_404_CHOOSE.SendInfo(3));
  player.wish.draws = 59;
  // no luck at all
  vi.spyOn(Math, 'random').mockReturnValue(0.999);
  await answers(() => ask.SQACTIVITY_404_DRAW.SendInfo(3, 0), ask.SQACTIVITY_404_INFO.SendInfo);
  vi.restoreAllMocks();
  const newest = Object.values(player.heroes).at(-1)!;
  expect(find('card', newest.DefId)!.name).toBe('周瑜');
  expect(MainPlayerData.wish).toMatchObject({ chooseId: 3, drawNum: 0, freeNum: 0, diamondDrawNum: 4 });
});

test('the currency of an exchange is dropped but on its last day, and lost with the round', async () => {
  const player = await login('4_demo');
  const quick = () => SQMAIN_FB_QUICK_C.SendInfo();
  const before = player.bag[10001];
  await answers(quick);
  expect(player.bag[10001]).toBeGreaterThan(before);
  skip(6 * DAY);
  await settled();
  const last = player.bag[10001];
  await answers(quick);
  expect(player.bag[10001]).toBe(last);
  skip(DAY);
  await settled();
  expect(player.bag[10001]).toBe(0);
});

test('a race ranks what is done while it runs, and pays in the end', async () => {
  const player = await login('5_demo');
  player.done[Goal.QUICK_FIGHT] = (player.done[Goal.QUICK_FIGHT] ?? 0) + 999;
  SQPROF_RANK_LIST_C.SendInfo(54);
  ask.SQACTIVITY_TIME_RANK_FRIST.SendInfo(112);
  await settled();
  const [first] = MainPlayerData.raceLeaders!.RankItemInfo.filter(({ rankType }) => rankType === 54);
  expect(first).toMatchObject({ Name: player.info.name, FightValue: 999n });

  skip(7 * DAY);
  await settled();
  const letter = player.mails.find(({ Title }) => Title === '快速战斗榜奖励')!;
  expect([letter.Params, letter.Item.length]).toEqual([['1'], 2]);
});
