import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  BoxInfoSchema,
  GuildFightPlayerInfoSchema,
  GuildMemberInfoSchema,
  HPGetGuildFightDataRetSchema,
  HPGetGuildFightFightDataRetSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { code } from '../../net/code.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import { Countdown } from '../../platform/ui/elements.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelGuildBXMediator } from './PanelGuildBXMediator.ts';
import { PanelGuildFightInFoMediator } from './PanelGuildFightInFoMediator.ts';
import { PanelGuildFightMediator } from './PanelGuildFightMediator.ts';
import { PanelGuildMainMediator } from './PanelGuildMainMediator.ts';
import { PanelGuildWFMediator } from './PanelGuildWFMediator.ts';

const ME = 5;
const [OURS, THEIRS] = [7, 8];

const sent = prepare({
  layouts: ['Panel_Guild'],
  tables: {
    guildBase: [
      { id: 34, value: '10000_1042_100,10000_1002_500|10000_1001_1' },
      { id: 35, value: '100_120_150,20' },
    ],
    guildGradingIntegral: [
      { id: 1, minIntegral: 0, maxIntegral: 99, name: '义军' },
      { id: 2, minIntegral: 100, maxIntegral: 999, name: '王师' },
    ],
    guildGradingAward: [
      { id: 2, grading: 2, type: 1, award: '10000_1001_5' },
      { id: 101, grading: 1, type: 2, params: '1', name: '义军' },
      { id: 201, grading: 2, type: 2, params: '2', name: '王师' },
      { id: 202, grading: 2, type: 2, params: '4_10', name: '王师' },
    ],
    formationData: [{ id: 5, posList: '1,3,5,7,9', name: '阵' }],
    card: [{ id: 501, name: '关羽', camp: 2, type: 2 }],
  },
  player: { name: '云长', PlayerId: ME },
});

const holder = (fields: MessageInitShape<typeof GuildFightPlayerInfoSchema>) =>
  create(GuildFightPlayerInfoSchema, { name: `将${fields.playerId}`, star: 3, guildId: OURS, ...fields });
const war = (fightNum = 2) =>
  create(HPGetGuildFightFightDataRetSchema, {
    fightNum,
    oneselfInfo: { guildId: OURS, name: '<b>蜀</b>', star: 9, integral: 2000 },
    objInfo: { guildId: THEIRS, name: '魏', star: 6 },
  });
const last = () => sent.splice(0).at(-1);
const hear = (
  screen: { handleNotification(note: { name: string; body: unknown }): void },
  name: string,
  body?: unknown,
) => {
  screen.handleNotification({ name, body });
  clock.step();
};

beforeEach(() => {
  MainPlayerData.PlayerId = ME;
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, { guildId: OURS });
  // ten seconds before the end
  const [evening, begun] = [new Date('2026-03-04T19:59:50').getTime() / 1000, clock.time];
  const now = () => evening + (clock.time - begun) / 1000;
  vi.spyOn(GamePrecedure.Instance, 'GetServerTime').mockImplementation(now);
  vi.spyOn(Countdown, 'now').mockImplementation(now);
});

test.each([
  [
    { state: 1, integralValue: 50, joinNum: 3, winNum: 1 },
    ['当前赛程:常规赛进行中', '33.3%', '下一段位:王师', '50/100'],
  ],
  [{ state: 0, integralValue: 500 }, ['当前赛程:常规赛未开启', '0%', '', '']],
  [{ state: 2, integralValue: 500 }, ['', '0%', '', '']],
])('the league with %j', async (info, texts) => {
  const screen = new PanelGuildMainMediator();
  const { com_guildLianSai: page } = await tell(screen, IDs.ID_OpenPanelGuildMain, 6);
  expect(last()).toBe('GUILD_FIGHT_DATA_C');
  MainPlayerData.NewGuildGraInfo = create(HPGetGuildFightDataRetSchema, info);
  hear(screen, IDs.ID_GetGuildFightInfoRet);
  const { m_state, m_rate, m_next, m_bar } = page;
  expect([
    m_state.textContent,
    m_rate.textContent!.split(':')[1],
    m_next.textContent,
    m_bar.dataset.title,
  ]).toEqual(texts);
  expect(page.m_hint.textContent).toBe(texts[2] ? '赛季首达获以下奖励' : '军团段位已达最高');
  page.m_btn_war.click();
  if (!info.state) expect(last()).toEqual(['ID_ErrorCode', '军团战没有开启']);
});

test('whoever waits for the league comes in as soon as it opens, and hears of its end', async () => {
  const noon = new Date('2026-03-04T12:00').getTime() / 1000;
  const now = vi.spyOn(Countdown, 'now').mockReturnValue(noon - 1);
  MainPlayerData.NewGuildGraInfo = create(HPGetGuildFightDataRetSchema, { state: 0 });
  const screen = new PanelGuildMainMediator();
  const { m_btn_war } = (await tell(screen, IDs.ID_OpenPanelGuildMain, 6)).com_guildLianSai;
  expect([m_btn_war.textContent, last()]).toEqual(['12:00开启', 'GUILD_FIGHT_DATA_C']);
  // only then is it open for certain: the client's clock may be ahead
  now.mockReturnValue(noon + 2);
  clock.step();
  expect(last()).toBe('GUILD_FIGHT_DATA_C');
  MainPlayerData.NewGuildGraInfo.state = 1;
  hear(screen, IDs.ID_GetGuildFightInfoRet);
  expect(m_btn_war.textContent).toBe('进入战场');
  sent.splice(0);
  now.mockReturnValue(noon + 8 * 3600 + 2);
  clock.step();
  expect(sent).toEqual(['GUILD_FIGHT_DATA_C']);
  // as long as it goes on there, by other hours, nobody asks again
  hear(screen, IDs.ID_GetGuildFightInfoRet);
  clock.step();
  expect([m_btn_war.textContent, ...sent]).toEqual(['进入战场', 'GUILD_FIGHT_DATA_C']);
});

test('the battlefield shows the strongholds of one side in their order, and what has just fallen', async () => {
  const screen = new PanelGuildFightMediator();
  const ui = await tell(screen, IDs.ID_OpenGuildFightPanel);
  expect(sent.splice(0)).toEqual(['GUILD_FIGHT_FIGHT_DATA_C', 'GUILD_FIGHT_PLAYER_INFO_C']);
  MainPlayerData.GuildWar = war(0);
  hear(screen, IDs.ID_GetGuildFightDataRet);
  const own = [
    holder({ playerId: 1, pos: 3 }),
    holder({ playerId: ME, pos: 1 }),
    holder({ playerId: 2, pos: 2 }),
  ];
  MainPlayerData.NewGuildGraPlayerInfo = [...own, holder({ playerId: 9, pos: 1, guildId: THEIRS })];
  hear(screen, IDs.ID_GetGuildFightPlayerInfoRet);
  const rows = () =>
    ui.m_n15.rows.map(row => [row.m_n3.textContent, row.m_c1.selectedIndex, row.m_c2.selectedIndex]);
  expect([rows(), ui.m_n8.textContent, ui.m_n17.m_n1.textContent]).toEqual([
    [['1', 0, 1]],
    '挑战次数:0/2',
    '<b>蜀</b>',
  ]);

  ui.m_n12.click();
  expect(rows().sort()).toEqual([
    ['1', 0, 2],
    ['2', 1, 0],
    ['3', 0, 0],
  ]);
  ui.m_n17.el.click();
  expect(rows()).toHaveLength(3);
  ui.m_n21.click();
  MainPlayerData.NewGuildGraPlayerInfo[3].star = 0;
  hear(screen, IDs.ID_UpdateGuildFightPlayerInfoRet);
  expect(ui.m_n15.row(0)!.el.classList).toContain('fallen');

  expect(ui.m_n7.textContent).toMatch(/^00:00:0[5-9]$/);
  clock.step(10_000);
  expect(ui.m_n7.textContent).toBe('联赛已结束');
});

test('a challenge shows both teams and what it brings, and needs an attempt', async () => {
  const cardInfo = [1, 5].map(pos => ({ Id: `${pos}`, DefId: 501, pos }));
  MainPlayerData.NewGuildGraPlayerInfo = [holder({ playerId: ME, lineUpType: 5, cardInfo })];
  const target = holder({ playerId: 9, pos: 2, lineUpType: 5, cardInfo: cardInfo.slice(1) });
  const screen = new PanelGuildFightInFoMediator();
  const ui = await tell(screen, IDs.ID_OpenGuildFightInfoPanel, [target, war(1)]);
  const { m_n71: own, m_n70: theirs } = ui;
  const pages = [own.m_pos1, own.m_pos2, own.m_pos3, own.m_pos5, theirs.m_pos11, theirs.m_pos15];
  expect(pages.map(({ m_c1 }) => m_c1.selectedIndex)).toEqual([2, 0, 1, 2, 0, 2]);
  expect([ui.m_n64, ui.m_n65, ui.m_n66].map(label => label.textContent)).toEqual([
    '+98积分',
    '+117积分',
    '+147积分',
  ]);
  ui.m_n63.click();
  expect(last()).toEqual(['GUILD_FIGHT_FIGHT_C', { objId: 9, difficulty: 3 }]);
  // a second tap must not cost the other attempt
  expect(GlobalVas.isWaiting).toBe(true);
  hideWaitPanel();
  await tell(screen, IDs.ID_OpenGuildFightInfoPanel, [target, war(0)]);
  ui.m_n61.click();
  expect(last()).toEqual(['ID_ErrorCode', '挑战次数不够']);
});

test('a closed box can be opened; what it held is kept, also if the answer comes late', async () => {
  const box = (pos: number) =>
    create(BoxInfoSchema, { pos, playerName: '翼德', itemType: 10_000, itemId: 1001, num: 5 });
  const info = { boxNum: 4, boxInfo: [box(0), box(2)] };
  MainPlayerData.NewGuildGraInfo = create(HPGetGuildFightDataRetSchema, info);
  const screen = new PanelGuildBXMediator();
  const ui = await tell(screen, IDs.ID_OpenGuildGraRewardBX);
  const opened = () => ui.m_n17.rows.map(({ m_c1 }) => m_c1.selectedIndex);
  expect(opened()).toEqual([1, 0, 1, 0]);
  sent.length = 0;
  ui.m_n17.row(2)!.el.click();
  expect(sent).toEqual([]);
  ui.m_n17.row(1)!.el.click();
  expect(last()).toEqual(['GUILD_FIGHT_BOX_AWARD_C', { pos: 1 }]);
  hear(screen, IDs.ID_GetGuildFightBXRet, box(1));
  clock.step(700);
  expect(opened()).toEqual([1, 1, 1, 0]);
  // somebody else was faster
  hear(screen, IDs.ID_Refused, code.GUILD_FIGHT_BOX_AWARD_C);
  expect(last()).toBe('GUILD_FIGHT_DATA_C');
  screen.Show(false);
  hear(screen, IDs.ID_GetGuildFightBXRet, box(3));
  await tell(screen, IDs.ID_OpenGuildGraRewardBX);
  expect(opened()).toEqual([1, 1, 1, 1]);
  MainPlayerData.NewGuildGraInfo.boxNum = 2_000_000_000;
  await tell(screen, IDs.ID_OpenGuildGraRewardBX);
  expect(opened()).toHaveLength(100);
});

test('the rewards for places begin with the highest grade', async () => {
  const ui = await tell(new PanelGuildWFMediator(), IDs.ID_OpenGuildWanFaPanel, war());
  expect(ui.m_n30.textContent).toBe('当前段位:无');
  expect(ui.m_n13.rows.map(({ title }) => title.textContent)).toEqual(['王师', '义军']);
  const places = () => ui.m_n28.rows.map(({ m_n12 }) => m_n12.dataset.rank);
  expect(places()).toEqual(['2', '4-10']);
  ui.m_n13.row(1)!.el.click();
  expect(places()).toEqual(['1']);
});
