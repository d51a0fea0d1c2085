import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import {
  HPArenaDefenderListSyncSSchema,
  HPArenaInfoRetSchema,
  HPArenaRankingListRetSchema,
} from '../../../generated/protocol/Arena_pb.ts';
import { MailInfoSchema } from '../../../generated/protocol/Mail_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { answer, refuse } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { mails } from '../../state/mails.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelPvpFightMediator } from './PanelPvpFightMediator.ts';
import { PanelPvpMainMediator } from './PanelPvpMainMediator.ts';
import { PanelPvpRecordMediator } from './PanelPvpRecordMediator.ts';

const { StartChanllenge } = screenNotes.PanelPvpFightMediator;
const sent = prepare({
  layouts: ['Panel_PVPMain', 'Panel_PVPFight'],
  tables: {
    awardBase: [10, 20, 35].map((params, i) => ({
      id: 40_001 + i,
      type: 4,
      params,
      awards: '10000_1001_20',
    })),
    rankAward: [1, 2, 10, 20].map((minRank, i) => ({
      id: i,
      type: 1,
      minRank,
      awardStr: `10000_1001_${100 - minRank}`,
    })),
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { name: '云长', level: 8, Gold: 20n },
});

const TOKEN = 20_011;
const DEFENDERS = [
  { IdentityType: 2, PlayerId: 7, CfgItemId: 0, Name: '孟德', Rank: 4 },
  { IdentityType: 1, CfgItemId: 90_003, Name: '韩玄', Rank: 5 },
];

/** What the server tells of the arena, with so many free challenges left. */
function know(SurplusChallengeTimes: number): void {
  const Self = { Rank: 12, score: 1500, SurplusChallengeTimes };
  MainPlayerData.ArenaInfo = create(HPArenaDefenderListSyncSSchema, { Self });
  MainPlayerData.ArenaDefender = create(HPArenaDefenderListSyncSSchema, { Defender: DEFENDERS }).Defender;
  MainPlayerData.ArenaRankInfo = create(HPArenaInfoRetSchema, { Self, times: 20, numAwardIds: [40_001] });
  MainPlayerData.ArenaRank = create(HPArenaRankingListRetSchema, {
    Self,
    RankInfo: [{ Name: '孟德' }, { Name: '云长' }],
  });
}
beforeEach(() => know(2));

const openFights = async () => {
  const screen = new PanelPvpFightMediator();
  const ui = await tell(screen, IDs.ID_OpenPvpFightPanel);
  sent.length = 0;
  return { screen, ui };
};

const editor = ['ID_OpenPanelRoleSetFight', { type: 1, lineUp: 5 }];
test.each([
  [
    'the last free one',
    1,
    {},
    20,
    0,
    [editor],
    ['CHALLENGE_DEFENDER_C', { DefendeRank: 4, MonsterId: 0, DefPlayerId: 7 }],
  ],
  [
    'free, against a lord',
    2,
    {},
    0,
    1,
    [editor],
    ['CHALLENGE_DEFENDER_C', { DefendeRank: 5, MonsterId: 90_003 }],
  ],
  [
    'for a token',
    0,
    { [TOKEN]: 1 },
    0,
    1,
    [editor],
    ['CHALLENGE_DEFENDER_C', { DefendeRank: 5, MonsterId: 90_003 }],
  ],
  ['for gold', 0, {}, 20, 1, [editor], ['CHALLENGE_DEFENDER_C', { DefendeRank: 5, MonsterId: 90_003 }]],
  ['which he cannot pay', 0, {}, 19, 1, [['ID_ErrorCode', '元宝不足']], undefined],
])('a challenge, %s', async (_, free, items, gold, place, tapped, request) => {
  know(free);
  give({ items });
  MainPlayerData.PlayerInfo!.Gold = BigInt(gold);
  const { screen, ui } = await openFights();
  const row = ui.m_challenge.m_list_defender.row(place)!;
  (free ? row.m_btn_free : row.m_btn_pay).click();
  expect(sent.filter(one => !String(one).startsWith('ID_OnLeader'))).toEqual(tapped);
  sent.length = 0;
  screen.handleNotification({ name: StartChanllenge, body: undefined });
  expect(sent.filter(one => String(one).startsWith('CHALLENGE'))).toEqual(request ? [request] : []);
});

test.each([
  ['stays lit when the last free challenge is refused', refuse, true],
  ['goes out with it', answer, false],
])('the dot of the arena %s', async (_, decide, isLit) => {
  know(1);
  RedPointMgr.instance.setRedPoint(RedType.RED_RED_PVP);
  const { screen, ui } = await openFights();
  ui.m_challenge.m_list_defender.row(0)!.m_btn_free.click();
  screen.handleNotification({ name: StartChanllenge, body: undefined });
  await decide('CHALLENGE_DEFENDER_C');
  expect(RedPointMgr.instance.isRedPoint(RedType.RED_RED_PVP)).toBe(isLit);
});

test('who can no longer pay when his line-up stands is told so, and nothing is sent', async () => {
  know(0);
  const { screen, ui } = await openFights();
  ui.m_challenge.m_list_defender.row(0)!.m_btn_pay.click();
  MainPlayerData.PlayerInfo!.Gold = 0n;
  sent.length = 0;
  screen.handleNotification({ name: StartChanllenge, body: undefined });
  expect(sent).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', '资源不足']]]);
});

test('a box that the week has earned is taken, and told anew; all others only show what is in them', async () => {
  const { ui } = await openFights();
  const boxes = ui.m_challenge.m_boxes.list.rows;
  expect(boxes.map(({ state }) => state.selectedIndex)).toEqual([2, 1, 0]);
  for (const { btn } of boxes) btn.click();
  expect(sent).toEqual([
    ['ID_OpenPanelShowRewards', expect.anything()],
    ['GET_ARENA_NUM_AWARD_C', { awardId: 40_002 }],
    'SEE_ARENA_INFO_C',
    ['ID_OpenPanelShowRewards', expect.anything()],
  ]);
});

test('other opponents can be asked for every three seconds, or when the arena is told anew', async () => {
  const { screen, ui } = await openFights();
  const { m_btn_refresh: button } = ui.m_challenge;
  const look = () => [button.textContent, button.disabled];
  const seen = [look()];
  button.click();
  for (let second = 0; second < 3; second++) {
    seen.push(look());
    clock.step(1000);
  }
  expect([...seen, look()]).toEqual([
    ['刷 新', false],
    ['0:03', true],
    ['0:02', true],
    ['0:01', true],
    ['刷 新', false],
  ]);
  button.click();
  screen.handleNotification({ name: IDs.ID_UpdateYanWuChangArena, body: undefined });
  clock.step(1000);
  expect(look()).toEqual(['刷 新', false]);
});

test('each tier says its places, and the player sees what his own pays', async () => {
  const { ui } = await openFights();
  ui.m_tabs.row(2)!.el.click();
  const { m_list, m_own } = ui.m_prizes;
  expect(m_list.rows.map(({ m_lab_rank }) => m_lab_rank.dataset.rank)).toEqual(['1', '2', '3-10', '11-20']);
  expect([m_own.m_lab_own.textContent, m_own.m_list_items.row(0)?.lab_count.textContent]).toEqual([
    '我的排名：12',
    '80',
  ]);
});

test('the gate opens once the arena is known, and leads back to a battle that waits', async () => {
  MainPlayerData.ArenaRank = undefined;
  const screen = new PanelPvpMainMediator();
  const ui = await tell(screen, IDs.ID_OpenPvpMainPanel);
  const enter = () => {
    sent.length = 0;
    ui.m_btn_enter.click();
    return sent;
  };
  expect([ui.m_list_top.count, enter()]).toEqual([0, []]);
  know(1);
  await tell(screen, IDs.ID_UpdateYanWuChangRank, MainPlayerData.ArenaRank!);
  expect([ui.m_list_top.count, enter()]).toEqual([2, ['ID_OpenPvpFightPanel']]);
  FightDataManager.Instance.Pvp_BattleData = {} as never;
  expect(enter()).toEqual([['ID_OpenFightPanelByFast', 20]]);
  FightDataManager.Instance.clear();
});

test('the records tell who came to whom, the latest first', async () => {
  const letter = (CreateTime: number, MailId: number, ...Params: string[]) =>
    create(MailInfoSchema, { CreateTime, MailId, Params });
  mails.PvpFightEmailList = [
    letter(100, 12, '第9名', '甲', '15'),
    letter(300, 35, '第8名', '乙', '12'),
    letter(200, 10, '第9名', '丙', '7'),
    letter(50, 99, '别的'),
  ];
  const { m_list } = await tell(new PanelPvpRecordMediator(), IDs.ID_OpenPvpRecordPanel);
  expect(
    m_list.rows.map(row =>
      [row.m_lab_attacker, row.m_lab_defender, row.m_lab_outcome, row.m_lab_points].map(
        one => one.textContent,
      ),
    ),
  ).toEqual([
    ['云长', '乙', '挑战成功', '积分+12'],
    ['丙', '云长', '防守成功', '积分不变'],
    ['甲', '云长', '防守失败', '积分-15'],
    ['', '', '', ''],
  ]);
});
