import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  GuildFbInfoSchema,
  GuildInfoSchema,
  GuildMemberInfoSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { answer, refuse } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { NumDataType } from '../../shell/GlobalVas.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelApplyListMediator } from './PanelApplyListMediator.ts';
import { PanelCYOPRMediator } from './PanelCYOPRMediator.ts';
import { PanelGuildMainMediator } from './PanelGuildMainMediator.ts';
import { PanelGuildNewOPRMediator } from './PanelGuildNewOPRMediator.ts';
import { PanelGuildRankMediator } from './PanelGuildRankMediator.ts';
import { PanelGuildRiZhiMediator } from './PanelGuildRiZhiMediator.ts';

const sent = prepare({
  layouts: ['Panel_Guild'],
  tables: {
    guildBase: [
      { id: 1, value: '10000_1002_500' },
      { id: 2, value: '10000_1001_50' },
      { id: 3, value: '10000_1001_200' },
      { id: 7, value: '10000_1001_500' },
      { id: 8, value: '8' },
      { id: 10, value: '3' },
      { id: 11, value: '7' },
      { id: 12, value: '10000_1001_300' },
      { id: 18, value: '0,5000' },
      { id: 22, value: '10000_1001_20' },
    ],
    guildLv: [{ id: 1, nextId: 0, exp: 300, memberMax: 20 }],
    guildFb: [{ id: 1, nextId: 2, hp: 1000, name: '管亥' }],
    vipRight: [{ id: 534, price: '10000_1001_30,10000_1001_50' }],
    item: [
      { id: 1001, name: '元宝' },
      { id: 1002, name: '铜钱' },
    ],
  },
  player: { name: '云长', level: 30, VipLevel: 3, Gold: 100n, Coin: 100n, combat: 1000n },
});

const member = (fields: MessageInitShape<typeof GuildMemberInfoSchema> = {}) =>
  create(GuildMemberInfoSchema, { guildId: 7, ...fields });
const guild = (fields = {}) =>
  create(GuildInfoSchema, { name: '蜀汉', level: 1, memberNum: 2, memberMax: 20, ...fields });
/** What was last asked, or said. */
const last = () => sent.splice(0).at(-1);
const said = (text: string) => ['ID_ErrorCode', text];

beforeEach(() => {
  MainPlayerData.NewGuildPlayerInfo = member();
  MainPlayerData.NewGuildInfo = guild();
});

test('without a guild one applies to another, if it takes him', async () => {
  MainPlayerData.NewGuildPlayerInfo = undefined;
  const screen = new PanelGuildMainMediator();
  const { com_noguild: page } = await tell(screen, IDs.ID_OpenPanelGuildMain, 4);
  expect(last()).toEqual(['GUILD_GET_LIST_C', { index: 0, num: 100 }]);
  const list = [guild({ id: 1 }), guild({ id: 2, memberNum: 20 }), guild({ id: 3, isApply: 1 })];
  MainPlayerData.GuildList = [...list, guild({ id: 4, joinCombat: 1001 })];
  screen.handleNotification({ name: IDs.ID_GetNewGuildList, body: undefined });
  clock.step();
  const buttons = () => page.m_all.m_list.rows.map(({ m_btn_apply: b }) => [b.textContent, b.disabled]);
  expect(buttons()).toEqual([
    ['申请', false],
    ['申请', true],
    ['已申请', true],
    ['申请', true],
  ]);
  page.m_all.m_list.row(0)!.m_btn_apply.click();
  expect(last()).toEqual(['GUILD_APPLY_C', { guildId: 1 }]);
  page.m_all.m_free.click();
  expect(page.m_all.m_list.count).toBe(3);

  // once he is in one, its hall takes the place of the list, and is asked for, also when he rises there
  for (const pos of [0, 2]) {
    MainPlayerData.NewGuildPlayerInfo = member({ pos });
    underWay.forget();
    screen.handleNotification({ name: IDs.ID_InitNewGuildPlayerInfo, body: undefined });
    expect([last(), page.el.hidden, screen.ui.com_guildinfo.el.hidden]).toEqual([
      'GUILD_GET_INFO_C',
      true,
      false,
    ]);
  }
});

test('who loses his guild sees no more of what only its members may', async () => {
  const hall = new PanelGuildMainMediator();
  const [events, ranking] = [new PanelGuildRiZhiMediator(), new PanelGuildRankMediator()];
  for (const screen of [events, ranking]) myFacade.instance.registerMediator(screen);
  await tell(hall, IDs.ID_OpenPanelGuildMain, undefined);
  await tell(events, IDs.ID_OpenGuildRiZhiPanel);
  await tell(ranking, IDs.ID_OpenGuildNewRankPanel);
  MainPlayerData.NewGuildPlayerInfo = member({ guildId: 0 });
  await tell(hall, IDs.ID_InitNewGuildPlayerInfo);
  expect([hall, events, ranking].map(({ isOpen }) => isOpen)).toEqual([true, false, true]);
});

test('an applicant whom another officer has answered is gone for good', async () => {
  MainPlayerData.NewGuildPlayerInfo = member({ pos: 3 });
  MainPlayerData.GuildApplicants = [member({ id: 1 }), member({ id: 2 })];
  const { m_n2: list } = await tell(new PanelApplyListMediator(), IDs.ID_OpenGuildApplyListPanel);
  list.row(0)!.m_n14.click();
  await refuse('GUILD_APPLY_OPR_C');
  // only the new list knows
  expect([last(), list.count]).toEqual(['GUILD_APPLY_LIST_C', 1]);
  MainPlayerData.GuildApplicants = [member({ id: 2 })];
  await answer('GUILD_APPLY_LIST_C');
  expect(list.count).toBe(1);
});

test('a guild is founded when its name, his rank and his gold allow it', async () => {
  MainPlayerData.NewGuildPlayerInfo = undefined;
  const { com_noguild } = await tell(new PanelGuildMainMediator(), IDs.ID_OpenPanelGuildMain, undefined);
  com_noguild.m_tabs.row(2)!.el.click();
  const form = com_noguild.m_create;
  const create = () => {
    form.m_btn_create.click();
    return last();
  };
  expect(create()).toEqual(said('请输入军团的名字!'));
  form.m_name.value = '蜀汉';
  expect(create()).toEqual(said('VIP8级以上才能创建军团!'));
  MainPlayerData.PlayerInfo!.VipLevel = 8;
  expect(create()).toEqual(said('创建军团需花费500元宝'));
  MainPlayerData.PlayerInfo!.Gold = 500n;
  form.m_n17.focus();
  form.m_n17.value = '350';
  form.m_n17.dispatchEvent(new Event('input', { bubbles: true }));
  form.m_n17.blur();
  form.m_n32.click();
  form.m_n14.click();
  expect([form.m_n17.value, form.m_n18.textContent]).toEqual(['200级', '5000']);
  const notice = form.m_notice.value;
  expect(create()).toEqual([
    'GUILD_CREATE_C',
    { name: '蜀汉', notice, isAutoJoin: 1, joinLv: 200, joinCombat: 5000 },
  ]);
});

test.each([
  ['a member', 0, 6, [false, false], [false, false]],
  ['a member after long', 0, 7, [false, false], [true, false]],
  ['a deputy', 2, 3, [false, true], [true, false]],
  ['the leader', 3, 9, [false, true], [false, false]],
])('%s sees what he can do with others', async (_, pos, days, canManage, canImpeach) => {
  const now = 10 ** 9;
  vi.spyOn(GamePrecedure.Instance, 'GetServerTime').mockReturnValue(now);
  MainPlayerData.NewGuildPlayerInfo!.pos = pos;
  const leader = member({ id: 1, pos: 3, lastOffLineTime: BigInt((now - days * 86_400) * 1000) });
  MainPlayerData.GuildMembers = [leader, member({ id: 2 })];
  const { com_guildinfo: page } = await tell(new PanelGuildMainMediator(), IDs.ID_OpenPanelGuildMain, 7);
  const shown = [...page.m_list.rows].reverse();
  expect(shown.map(({ m_btn_opr }) => !m_btn_opr.hidden)).toEqual(canManage);
  expect(shown.map(({ m_btn_impeach }) => !m_btn_impeach.hidden)).toEqual(canImpeach);
});

test('a member donates what he has, once', async () => {
  const screen = new PanelGuildMainMediator();
  const { com_guildjuanxian: page } = await tell(screen, IDs.ID_OpenPanelGuildMain, 3);
  const buttons = () => page.m_tiers.rows.map(({ m_btn_donate }) => m_btn_donate);
  buttons()[0].click();
  expect(last()).toEqual(said('您的铜钱不足！'));
  buttons()[2].click();
  expect(last()).toEqual(said('您的元宝不足！'));
  buttons()[1].click();
  expect(last()).toEqual(['GUILD_DONATE_C', { type: 2 }]);
  // what the guild has got by it is told only when it is asked for
  await answer('GUILD_DONATE_C');
  expect(last()).toBe('GUILD_GET_INFO_C');
  MainPlayerData.NewGuildPlayerInfo!.donateState = 2;
  screen.handleNotification({ name: IDs.ID_InitNewGuildPlayerInfo, body: undefined });
  clock.step();
  expect(buttons().map(button => [button.textContent, button.disabled])).toEqual([
    ['捐 献', true],
    ['已捐献', true],
    ['捐 献', true],
  ]);
});

test('the dungeon asks for its price once the free challenges are used, and ends', async () => {
  MainPlayerData.json = { privilegeData: { 111: 1, 112: 2 } };
  const screen = new PanelGuildMainMediator();
  const { com_guildfuben: page } = await tell(screen, IDs.ID_OpenPanelGuildMain, 4);
  expect(page.m_whole.hidden).toBe(true);
  const rankData = [{ guildMemberInfo: member({ id: MainPlayerData.PlayerId }), rankId: 1, hurt: 5 }];
  MainPlayerData.GuildFbInfo = create(GuildFbInfoSchema, { fbId: 1, hp: 577n, rankData });
  const strike = (used: number, bought: number) => {
    MainPlayerData.PlayerInfo!.NumData = [
      { type: NumDataType.GUILD_FB, num: used },
      { type: NumDataType.GUILD_FB_BUY, num: bought },
    ] as never;
    underWay.forget();
    screen.handleNotification({ name: IDs.ID_GetNewGuildFbInfo, body: undefined });
    clock.step();
    // in a hurry: once is meant
    page.m_btn_mop.click();
    page.m_btn_mop.click();
    const done = sent.splice(0).filter(what => what !== 'GUILD_GET_FB_INFO_C');
    expect(done.filter(what => what === 'GUILD_FB_MOP').length).toBeLessThan(2);
    return done.at(-1);
  };
  expect([strike(0, 0), page.m_life.dataset.title]).toEqual(['GUILD_FB_MOP', '57.7%']);
  await answer('GUILD_FB_MOP');
  expect([strike(1, 0), page.m_cost_mop.lab_count.text]).toEqual(['GUILD_FB_MOP', '30']);
  MainPlayerData.PlayerInfo!.Gold = 49n;
  expect(strike(1, 1)).toEqual(said('您的元宝不足！'));
  expect(strike(1, 2)).toEqual(said('今日军团副本次数已用完！'));
  // a higher VIP level has brought a free one after others were bought
  MainPlayerData.json = { privilegeData: { 111: 2, 112: 2 } };
  expect(strike(1, 2)).toBe('GUILD_FB_MOP');
});

test.each([
  ['a deputy is demoted', 3, 2, 0, 0],
  ['a member is promoted', 3, 0, 1, 2],
])('%s by the leader', async (_, own, pos, page, opType) => {
  MainPlayerData.NewGuildPlayerInfo!.pos = own;
  const ui = await tell(new PanelCYOPRMediator(), IDs.ID_OpenCYOprPanel, member({ id: 5, pos }));
  expect(ui.m_c1.selectedIndex).toBe(page);
  ui.m_n6.click();
  expect(sent).toEqual([['GUILD_MEMBER_OPR_C', { playerId: 5, opType }], 'GUILD_MEMBER_LIST_C']);
});

test('the settings send only what has changed and is allowed', async () => {
  MainPlayerData.NewGuildInfo = guild({ joinLv: 10, joinCombat: 777 });
  const ui = await tell(new PanelGuildNewOPRMediator(), IDs.ID_OpenGuildNewOprPanel);
  const rename = (name: string) => {
    ui.m_n2.value = name;
    ui.m_n28.click();
    return last();
  };
  expect(rename(' ')).toEqual(said('军团的名字不能为空!'));
  expect(rename('蜀汉')).toEqual(said('请先输入您要修改的军团名字！'));
  expect(rename('季汉')).toEqual(said('修改军团名字需花费300元宝'));
  // a power that is no choice gives way to the first
  ui.m_n33.click();
  ui.m_n30.click();
  expect(last()).toEqual(['GUILD_CHANGE_SET_C', { autoJoin: 0, joinLv: 10, joinCombat: 0 }]);
});
