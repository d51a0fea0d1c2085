import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { GetFirstRankFirstDataRetSchema } from '../../../generated/protocol/Player_pb.ts';
import { HPProfRankingListRetSchema, RankFirstDataSchema } from '../../../generated/protocol/ProfRank_pb.ts';
import { HPWorshipInfoSchema } from '../../../generated/protocol/Worship_pb.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ENDLESS_TOWER, POWER } from '../../state/rankings.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRankMediator } from './PanelRankMediator.ts';
import { PanelRankPowerDetailMediator } from './PanelRankPowerDetailMediator.ts';
import { PanelRankRewardMediator } from './PanelRankRewardMediator.ts';

const { ID_OPENPANELRANKREWARDMEDIATOR } = screenNotes.PanelRankRewardMediator;
const { GETREWARDDATA, ID_OPENPANELRANKPOWERDETAILMEDIATOR, REFRESHBYQIEHUAN, ReciveData } =
  screenNotes.PanelRankPowerDetailMediator;
const sent = prepare({
  layouts: ['Panel_Rank'],
  tables: {
    UserProperty: [{ id: 1001, name: '元宝' }],
    awardBase: [1, 2, 3, 4].map(n => ({
      id: 90_000 + n,
      type: 9,
      params: 10_001 * n,
      awards: '10000_1001_20',
    })),
    rankListBase: [
      { type: 1, name: '武将榜', sort: 2, subType: '12,13' },
      { type: 2, name: '综合榜', sort: 1, subType: '8,11' },
      { type: 8, name: '总战力榜' },
    ],
  },
  player: { name: '云长', PlayerId: 9, getFirstAwardIds: [90_002] },
});
const ME = 9;

beforeEach(() => {
  MainPlayerData.PlayerId = ME;
});

/** Players by their ids, from the first place on. */
const ranking = (SelfRank: number, ...ids: number[]) =>
  create(HPProfRankingListRetSchema, {
    SelfRank,
    RankInfo: ids.map((PlayerId, i) => ({ PlayerId, Name: `名${PlayerId}`, Rank: i + 1, FightValue: 500n })),
  });

const open = async (ranktype: number, list?: ReturnType<typeof ranking>) => {
  const screen = new PanelRankPowerDetailMediator();
  const ui = await tell(screen, ID_OPENPANELRANKPOWERDETAILMEDIATOR, { rankstate: 0, ranktype });
  if (list) await tell(screen, ReciveData, list);
  return { screen, ui };
};

test.each([
  [POWER, ranking(2, 1, ME), [1, ME], '2'],
  // he is far behind, and stands at the end all the same
  [POWER, ranking(300, 1, 2, ME), [1, 2], ''],
  [ENDLESS_TOWER, ranking(300, 1, 2, ME), [1, 2, ME], '3'],
  [POWER, ranking(0), [], ''],
])('ranking %i shows who has a place, and the player his own', async (type, list, ids, place) => {
  const { ui } = await open(type, list);
  expect(ui.list.rows.map(({ data }) => (data as { PlayerId: number }).PlayerId)).toEqual(ids);
  expect(ui.myRank.place.dataset.rank).toBe(place);
  expect(ui.lab_title.m_c3.selectedIndex).toBe(ids.length ? 0 : 1);
});

test('a list that another screen has asked for is shown at once, but never as another ranking', async () => {
  const screen = new PanelRankPowerDetailMediator();
  await tell(screen, REFRESHBYQIEHUAN, { rankstate: 0, ranktype: ENDLESS_TOWER });
  await tell(screen, ReciveData, ranking(1, 1));
  await tell(screen, REFRESHBYQIEHUAN, { rankstate: 0, ranktype: POWER });
  sent.length = 0;
  const ui = await tell(screen, ID_OPENPANELRANKPOWERDETAILMEDIATOR, { rankstate: 0, ranktype: POWER });
  expect([ui.list.count, sent]).toEqual([
    0,
    expect.arrayContaining([['PROF_RANK_LIST_C', { ProfType: POWER }]]),
  ]);
  screen.Show(false);
  sent.length = 0;
  await tell(screen, ID_OPENPANELRANKPOWERDETAILMEDIATOR, { rankstate: 0, ranktype: ENDLESS_TOWER });
  expect(ui.list.count).toBe(1);
});

test('three likes a day, each for another player; whether one is for oneself the server decides', async () => {
  const { screen, ui } = await open(POWER, ranking(3, 1, 2, ME));
  const like = async (place: number, ...worshipIds: number[]) => {
    const likes = create(HPWorshipInfoSchema, { RankId: 1, worshipIds });
    if (worshipIds.length) MainPlayerData.WorshipData[1] = likes;
    screen.handleNotification({ name: NotificationIDs.ID_GetWorShipInfoRet, body: likes });
    clock.step(20);
    sent.length = 0;
    ui.list.row(place)!.like.click();
    return sent;
  };
  expect(await like(0)).toEqual([]);
  expect(await like(0, 2)).toEqual([['WORSHIP_RANK_AND_GET_AWARD', { beWorshipPlayerId: 1, RankId: 1 }]]);
  expect(await like(1, 2)).toEqual([['ID_ErrorCode', '您今日已点赞过该玩家！']]);
  expect(await like(2, 2)).toEqual([['WORSHIP_RANK_AND_GET_AWARD', { beWorshipPlayerId: ME, RankId: 1 }]]);
  expect(await like(0, 2, 3, 4)).toEqual([['ID_ErrorCode', '您今日点赞次数已用完！']]);
});

/** Awards by their place, and who was first to reach them. */
const firsts = (holders: Record<number, string>) =>
  create(GetFirstRankFirstDataRetSchema, {
    playerData: Object.entries(holders).map(([n, name]) => ({
      awardId: 90_000 + Number(n),
      PlayerId: 7,
      ...(name && { PlayerInfo: { name } }),
    })),
  });

test('the rankings stand under their tabs; prizes open with the answer, and only if it was asked for here', async () => {
  const hub = new PanelRankMediator();
  MainPlayerData.RankFirstData = create(RankFirstDataSchema, {
    RankItemInfo: [{ rankType: 8, Name: '孟德' }],
  });
  const { tabs, page } = await tell(hub, screenNotes.PanelRankMediator.ID_OPENPANELRANKMEDIATOR);
  expect(tabs.rows.map(({ title }) => title.textContent)).toEqual(['综合榜', '武将榜']);
  expect(page.list.rows.map(({ first, award }) => [first.m_c3.selectedIndex, award.hidden])).toEqual([
    [0, false],
    [1, true],
  ]);

  const answer = () => {
    sent.length = 0;
    hub.handleNotification({ name: GETREWARDDATA, body: firsts({}) });
    return sent;
  };
  sent.length = 0;
  page.list.row(0)!.award.click();
  expect(sent).toContainEqual(['GET_FIRST_RANK_FIRST_DATA_C', { rankType: 8 }]);
  expect(answer()).toEqual([[ID_OPENPANELRANKREWARDMEDIATOR, { ranktype: 8 }]]);
  expect(answer()).toEqual([]);
  // refused: the list that is opened next asks for the same
  page.list.row(0)!.award.click();
  page.list.row(0)!.first.el.click();
  expect(answer()).toEqual([]);
});

test('what somebody was first to reach can be taken once, for twice as much by himself', async () => {
  MainPlayerData.RankFirstAwards[POWER] = firsts({ 1: '云长', 2: '孟德', 3: '' });
  const { list } = await tell(new PanelRankRewardMediator(), ID_OPENPANELRANKREWARDMEDIATOR, {
    ranktype: POWER,
  });
  expect(
    list.rows.map(({ title, m_c1, m_c2, prize }) => [
      title.textContent,
      m_c1.selectedIndex,
      m_c2.selectedIndex,
      prize.lab_count.textContent,
    ]),
  ).toEqual([
    ['本服首位总战力达到1.0001万的玩家', 0, 0, '40'],
    ['本服首位总战力达到2.0002万的玩家', 0, 2, '20'],
    ['本服首位总战力达到3.0003万的玩家', 1, 1, '20'],
    ['本服首位总战力达到4.0004万的玩家', 1, 1, '20'],
  ]);
  sent.length = 0;
  for (const { prize, take } of list.rows) {
    prize.el.click();
    take.click();
  }
  const requests = sent.filter(one => String(one).startsWith('GET_FIRST'));
  expect(requests).toEqual([['GET_FIRST_RANK_FIRST_AWARD_C', { rankType: POWER, awardId: 90_001 }]]);
});
