/*
 * Checks the rankings, the likes and the prizes for being first through the client's requests and
 * the state that it keeps from the replies. `look` fetches one ranking the way the panel does. The
 * tests also reach into the server's player, to compare his purse or to lift him to a goal that
 * nobody has reached.
 */
import { expect, test } from 'vitest';
import {
  SQGET_FIRST_RANK_FIRST_AWARD_C,
  SQGET_FIRST_RANK_FIRST_DATA_C,
  SQPROF_RANK_LIST_C,
  SQPUSH_WORSHIP,
  SQWORSHIP_RANK_AND_GET_AWARD,
} from '../../src/net/requests/pvp.ts';
import { PanelRankPowerDetailMediator } from '../../src/screens/pvp/PanelRankPowerDetailMediator.ts';
import { myFacade } from '../../src/shell/myFacade.ts';
import { screenNotes } from '../../src/shell/screenNotes.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import {
  firstsOf,
  hasTaken,
  holderOf,
  liked,
  MAIN_LINE,
  POWER,
  POWER_LIKES,
  rankedRows,
} from '../../src/state/rankings.ts';
import { DAY, skip } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

async function look(type: number) {
  // The mediator has to be registered before the notification goes out, or it would not hear it.
  myFacade.getInstance().registerMediator(new PanelRankPowerDetailMediator());
  const { REFRESHBYQIEHUAN } = screenNotes.PanelRankPowerDetailMediator;
  myFacade.instance.sendNotification(REFRESHBYQIEHUAN, { rankstate: 0, ranktype: type });
  SQPROF_RANK_LIST_C.SendInfo(type);
  await settled();
  return rankedRows(type);
}

test('the rankings compare everybody, and a like counts for him who gets it, three times a day', async () => {
  const player = await login('demo');
  const rows = await look(POWER);
  expect(rows.length).toBeGreaterThan(100);
  // The values are negated, so an ascending sort gives the strongest first. Only the numbers are
  // compared, so players of equal power may stand in either order.
  expect(rows.map(({ FightValue }) => -Number(FightValue))).toEqual(
    rows.map(r => -Number(r.FightValue)).sort((a, b) => a - b),
  );
  // Ranks count from 1, the rows from 0.
  expect(rows[MainPlayerData.RankLists[POWER].SelfRank - 1].PlayerId).toBe(player.info.PlayerId);

  const coins = player.info.Coin;
  // Four likes are sent where three are allowed, so the last one is refused and its receiver gains
  // nothing.
  for (const { PlayerId } of rows.slice(0, 4)) SQWORSHIP_RANK_AND_GET_AWARD.SendInfo(PlayerId, POWER_LIKES);
  await settled();
  expect(refusal()).toBe('noTimesLeft');
  expect(liked(POWER_LIKES)).toEqual(rows.slice(0, 3).map(({ PlayerId }) => PlayerId));
  expect(player.info.Coin).toBeGreaterThan(coins);
  const likes = (await look(POWER))
    .slice(0, 4)
    .map(({ beWorshipNum }, i) => beWorshipNum - rows[i].beWorshipNum);
  expect(likes).toEqual([1, 1, 1, 0]);
  // Each kind of like has its own list, so those given for power do not show up under 3.
  SQPUSH_WORSHIP.SendInfo(3);
  await settled();
  expect(liked(3)).toEqual([]);
});

test('what somebody is the first to reach pays everyone once, and him twice', async () => {
  const player = await login('demo');
  // The first goal has been reached by somebody already, the last by nobody.
  const [easy] = firstsOf(MAIN_LINE);
  const hard = firstsOf(MAIN_LINE).at(-1)!;
  const ask = () => {
    SQGET_FIRST_RANK_FIRST_DATA_C.SendInfo(MAIN_LINE);
    return settled();
  };
  // Gives the refusal, the gold gained and whether the client now takes the award as collected.
  const take = async ({ id }: typeof easy) => {
    const before = Number(player.info.Gold);
    SQGET_FIRST_RANK_FIRST_AWARD_C.SendInfo(MAIN_LINE, id);
    await settled();
    return [refusal(), Number(player.info.Gold) - before, hasTaken(id)];
  };
  await ask();
  expect([holderOf(easy.id)?.PlayerInfo?.name, holderOf(hard.id)]).toEqual([expect.any(String), undefined]);
  expect(await take(easy)).toEqual([undefined, easy.awards[0].itemCount, true]);
  expect(await take(easy)).toEqual(['alreadyTaken', 0, true]);
  expect(await take(hard)).toEqual(['notReached', 0, false]);
  // Reaching the goal is not enough: he becomes its first when the server counts again, which
  // `ask` brings about.
  player.mainFb.highFbId = hard.params;
  await ask();
  expect(holderOf(hard.id)?.PlayerId).toBe(player.info.PlayerId);
  // Twice the award, since he himself is the first.
  expect(await take(hard)).toEqual([undefined, 2 * hard.awards[0].itemCount, true]);
});

test('from day to day the residents grow stronger, also the first', async () => {
  await login('demo');
  const [first] = await look(POWER);
  skip(DAY);
  // It is the first place that is compared, whoever holds it on either day.
  expect(Number((await look(POWER))[0].FightValue)).toBeGreaterThan(Number(first.FightValue));
  skip(-DAY);
});
