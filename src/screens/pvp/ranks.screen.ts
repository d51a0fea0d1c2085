import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPProfRankingListRetSchema } from '../../../generated/protocol/ProfRank_pb.ts';
import { HPWorshipInfoSchema } from '../../../generated/protocol/Worship_pb.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ENDLESS_TOWER, POWER } from '../../state/rankings.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRankPowerDetailMediator } from './PanelRankPowerDetailMediator.ts';

const { ID_OPENPANELRANKPOWERDETAILMEDIATOR, REFRESHBYQIEHUAN, ReciveData } =
  screenNotes.PanelRankPowerDetailMediator;
const sent = prepare({ layouts: ['Panel_Rank'], player: { name: '云长', PlayerId: 9 } });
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
  expect([ui.list.count, sent]).toEqual([1, [['GET_FIRST_RANK_FIRST_DATA_C', { rankType: ENDLESS_TOWER }]]]);
});

test('three likes a day, each for another player', async () => {
  const { screen, ui } = await open(POWER, ranking(0, 1, 2));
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
  expect(await like(0, 2, 3, 4)).toEqual([['ID_ErrorCode', '您今日点赞次数已用完！']]);
});
