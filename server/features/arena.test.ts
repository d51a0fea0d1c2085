import { expect, test } from 'vitest';
import { FightDataManager } from '../../src/battle/replay/FightDataManager.ts';
import {
  SQARENA_DEFENDER_LIST_C,
  SQARENA_RANKING_LIST_C,
  SQCHALLENGE_DEFENDER_C,
  SQGET_ARENA_NUM_AWARD_C,
  SQREPLACE_DEFENDER_LIST_C,
  SQSEE_ARENA_INFO_C,
} from '../../src/net/requests/pvp.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { mails } from '../../src/state/mails.ts';
import { playerWith } from '../accounts.ts';
import { DAY, skip } from '../now.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

async function challenge(place: number) {
  const { Rank, PlayerId } = MainPlayerData.ArenaDefender[place];
  SQCHALLENGE_DEFENDER_C.SendInfo(Rank, 0, PlayerId);
  await settled();
  const { fightResult } = FightDataManager.Instance.Pvp_BattleData ?? {};
  FightDataManager.Instance.clear();
  return fightResult;
}

test('a victory moves points and places, is written down, and costs something once the free ones are used', async () => {
  const player = await login('demo');
  SQARENA_DEFENDER_LIST_C.SendInfo(player.info.PlayerId);
  SQARENA_RANKING_LIST_C.SendInfo();
  await settled();
  const { ArenaInfo, ArenaDefender } = MainPlayerData;
  expect(ArenaDefender.map(({ IdentityType }) => IdentityType)).toEqual([2, 2, 1, 2, 2]);
  const before = ArenaInfo!.Self!.Rank;
  const rival = playerWith(ArenaDefender[0].PlayerId);
  const theirs = rival.arena.score;
  const records = mails.PvpFightEmailList.length;

  expect(await challenge(0)).toBe(1);
  expect(MainPlayerData.ArenaInfo!.Self).toMatchObject({ SurplusChallengeTimes: 4 });
  expect(MainPlayerData.ArenaInfo!.Self!.Rank).toBeLessThan(before);
  expect(rival.arena.score - theirs).toBe(1500 - player.arena.score);
  expect(mails.PvpFightEmailList[records]).toMatchObject({
    MailId: 35,
    Params: ['', rival.info.name, ''].map(one => one || expect.any(String)),
  });

  // a lord of the tables, in the middle, loses points as players do
  const lordIn = () => MainPlayerData.ArenaDefender[2];
  const { CfgItemId, score } = lordIn();
  SQCHALLENGE_DEFENDER_C.SendInfo(0, CfgItemId, 0);
  await settled();
  expect(lordIn()).toMatchObject({ CfgItemId });
  expect(lordIn().score).toBeLessThan(score);
  FightDataManager.Instance.clear();

  const tokens = player.bag[20_011];
  for (let i = 0; i < 4; i++) await challenge(0);
  expect(player.bag[20_011]).toBe(tokens - 1);
  player.bag[20_011] = 0;
  player.info.Gold = 10n as never;
  await challenge(0);
  expect(refusal()).toBe('goldNotEnough');
});

test('who is attacked by another player finds that among his records', async () => {
  const rival = await login('attacked_demo');
  const { info } = await login('attacking_demo');
  SQCHALLENGE_DEFENDER_C.SendInfo(0, 0, rival.info.PlayerId);
  await settled();
  const { fightResult } = FightDataManager.Instance.Pvp_BattleData!;
  FightDataManager.Instance.clear();
  const [lost, heldOut] = [12, 10];
  expect(rival.mails.at(-1)).toMatchObject({
    MailId: fightResult === 1 ? lost : heldOut,
    Params: [expect.any(String), info.name, expect.any(String)],
  });
});

test('a box opens once for the challenges of a week; the season pays by place and brings all closer', async () => {
  const player = await login('other_demo');
  player.arena.times = 10;
  player.arena.hasFought = true;
  const open = async (id: number) => {
    SQGET_ARENA_NUM_AWARD_C.SendInfo(id);
    await settled();
    return refusal();
  };
  expect([await open(40_001), await open(40_001), await open(40_002)]).toEqual([
    undefined,
    'alreadyTaken',
    'notReached',
  ]);
  SQSEE_ARENA_INFO_C.SendInfo();
  await settled();
  expect(MainPlayerData.ArenaRankInfo).toMatchObject({ times: 10, numAwardIds: [40_001] });

  const { score } = player.arena;
  player.mails = [];
  skip(7 * DAY);
  await settled();
  // others have attacked him, too
  expect(Math.abs(player.arena.score - (1000 + score) / 2)).toBeLessThan(40);
  // other modes pay at the end of a week, too
  expect(player.mails.map(({ MailId }) => MailId)).toEqual(expect.arrayContaining([38, 40]));
  expect(player.arena).toMatchObject({ times: 0, boxes: [] });
  skip(-7 * DAY);
});

test('whoever is offered with a medal has it in the ranking, too, also seasons later', async () => {
  const player = await login('third_demo');
  for (let season = 0; season < 4; season++) {
    skip(7 * DAY);
    await settled();
    SQREPLACE_DEFENDER_LIST_C.SendInfo(player.info.PlayerId);
    SQARENA_RANKING_LIST_C.SendInfo();
    await settled();
    const { ArenaDefender, ArenaRank } = MainPlayerData;
    const medals = ArenaDefender.filter(({ Rank }) => Rank <= 3);
    expect(medals.map(({ Name }) => Name)).toEqual(
      medals.map(({ Rank }) => ArenaRank!.RankInfo[Rank - 1].Name),
    );
  }
  skip(-28 * DAY);
});
