import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { DrawInfoSchema, HPDrawInfoSyncSchema } from '../../../generated/protocol/Draw_pb.ts';
import { HPDrawRetSchema } from '../../../generated/protocol/DrawOpr_pb.ts';
import { LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { clock } from '../../platform/clock.ts';
import { GameConfig } from '../../shell/GameConfig.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import type { CardData } from '../../state/CardData.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelDrawCardDetailMediator } from './PanelDrawCardDetailMediator.ts';
import { PanelGetNewCardMediator } from './PanelGetNewCardMediator.ts';
import { PanelGetNewCardResultMediaor } from './PanelGetNewCardResultMediaor.ts';
import { PanelSpecialGachaMediator } from './PanelSpecialGachaMediator.ts';

const { ID_OPENPANELGETNEWCARDMEDIATOR, HASDRAW } = screenNotes.PanelGetNewCardMediator;
const { DRAWED, ID_OPENPANELGETNEWCARDRESULTMEDIATOR } = screenNotes.PanelGetNewCardResultMediaor;
const { ID_OPENPANELSPECIALGACHAMEDIATOR, TRANSCARD } = screenNotes.PanelSpecialGachaMediator;

const hero = (id: number, initStar: number, name: string) => {
  const camp = Math.floor(id / 10000);
  return { id, initStar, name, camp, type: 2, starBaseDefId: id * 100 + initStar, lvBaseDefId: 1 };
};
const sent = prepare({
  layouts: ['Panel_Get_New_Card', 'Panel_Get_New_Card_Result', 'Panel_Special_gacha'],
  tables: {
    drawBase: [
      { id: 1, costOrder: '30000_20004_1,10000_1001_20', dailyLimit: 20 },
      { id: 2, costOrder: '30000_20005_1,10000_1001_280', dailyLimit: 100 },
      { id: 3, costOrder: '10000_1019_10', dailyLimit: 100 },
      { id: 4, costOrder: '10000_1024_1000' },
      { id: 5, costOrder: '30000_20009_1', dailyLimit: 50 },
      { id: 6, costOrder: [100, 100, 100, 100, 150].map(n => `10000_1040_${n}`).join(), dailyLimit: 20 },
      { id: 7, costOrder: '30000_20010_100' },
    ],
    draw: [
      { id: 1, type: 2, group: 1, awards: '60000_10401_1', rate: '2' },
      { id: 2, type: 2, group: 2, awards: '60000_20501_1', rate: '0.5' },
      { id: 3, type: 5, group: 2, awards: '60000_20501_1', rate: '100' },
    ],
    card: [
      hero(10401, 4, '夏侯惇'),
      hero(20501, 5, '刘备'),
      hero(30501, 5, '孙策'),
      hero(30301, 3, '孙尚香'),
    ],
    cardStar: [10401, 20501, 30501].flatMap(id => [4, 5].map(star => ({ id: id * 100 + star, star }))),
    cardLv: [{ id: 1, lv: 1 }],
    item: [
      { id: 20004, name: '招募令' },
      { id: 20005, name: '高级招募令' },
      { id: 1001, name: '元宝' },
    ],
  },
  player: { cardMaxCount: 60, level: 20, VipLevel: 5 },
});

const draws = (fields: object = {}, ...drawn: number[]) =>
  create(DrawInfoSchema, { ...fields, dailyDrawNum: drawn.map((num, i) => ({ drawType: i + 1, num })) });
const info = (fields: object) => Object.assign(MainPlayerData.PlayerInfo!, fields);
const request = (drawType: number, isFree: number, isTen: number, more = {}) => [
  'DRAW_C',
  { drawType, isFree, isTen, cardId: '0', ...more },
];
const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];
const question = (text: string, kind: number, parameter?: number) => [
  'ID_OpenPanelInfoConfirm',
  [1, '提示', text, kind, parameter, undefined, undefined],
];
const noRoom = [
  'ID_OpenPanelInfoConfirm',
  expect.arrayContaining([expect.stringContaining('武将背包空间不足'), expect.any(Function)]),
];
const toast = (text: string) => ['ID_ErrorCode', text];

beforeEach(() => {
  GameConfig.DrawCardFreeArr = undefined;
});

const MONEY = { Gold: 100_000n, friendValue: 1000 };
test.each([
  ['a free one, though there are tokens', 1, 1, () => draws({ ordinaryFree: 1 }), {}, request(1, 1, 0)],
  ['one before the server has told anything', 1, 1, () => undefined, {}, request(1, 0, 0)],
  ['the last of the day', 1, 1, () => draws({}, 19), {}, request(1, 0, 0)],
  ['one too many', 1, 1, () => draws({}, 20), {}, toast('今日剩余招募次数不足')],
  ['ten when nine are left', 1, 10, () => draws({}, 11), {}, toast('今日剩余招募次数不足')],
  ['ten into nine places', 3, 10, draws, { cardMaxCount: 9 }, noRoom],
  ['one without money', 3, 1, draws, { friendValue: 9 }, notice('资源不足')],
  ['ten for friendship', 3, 10, draws, {}, request(3, 0, 1)],
  [
    'ten for three tokens and gold',
    2,
    10,
    draws,
    {},
    question('高级招募令数量不足，需要额外消耗元宝1960', 10, 2),
  ],
  ['ten ordinary ones for gold alone', 1, 10, draws, { Gold: 200n }, request(1, 0, 1)],
  [
    'ten ordinary ones for three tokens and gold, which is not enough alone',
    1,
    10,
    draws,
    { Gold: 199n },
    question('招募令数量不足，需要额外消耗元宝140', 10, 1),
  ],
])('%s', async (_, type, count, state, player, answer) => {
  info({ ...MONEY, ...player });
  give({ items: { 20004: 3, 20005: 3 } });
  GameConfig.DrawCardFreeArr = state();
  const { m_list_pool } = await tell(new PanelGetNewCardMediator(), ID_OPENPANELGETNEWCARDMEDIATOR);
  const hall = m_list_pool.row(type - 1)!;
  sent.length = 0;
  (count === 1 ? hall.m_btn_one : hall.m_btn_ten).el.click();
  expect(sent).toEqual([answer]);
});

test.each([
  [2, 9999, notice('Vip3开启积分召唤')],
  [3, 999, notice('积分不足')],
  [3, 1000, request(4, 0, 0)],
])('VIP %i draws for %i points', async (VipLevel, drawIntegral, answer) => {
  info({ VipLevel, drawIntegral });
  const ui = await tell(new PanelGetNewCardMediator(), ID_OPENPANELGETNEWCARDMEDIATOR);
  sent.length = 0;
  ui.m_btn_points.click();
  expect(sent).toEqual([answer]);
});

test('diamonds that come while the hall is open can be spent at once', async () => {
  info({ Gold: 0n });
  GameConfig.DrawCardFreeArr = draws();
  const screen = new PanelGetNewCardMediator();
  const { el } = (await tell(screen, ID_OPENPANELGETNEWCARDMEDIATOR)).m_list_pool.row(1)!.m_btn_one;
  const lacks = el.hasAttribute('data-lacks');
  info(MONEY);
  screen.handleNotification({ name: IDs.ID_UpdateHPPlayerInfoSync, body: undefined });
  clock.step(16);
  expect([lacks, el.hasAttribute('data-lacks')]).toEqual([true, false]);
});

const brought = (...heroes: number[]) =>
  create(HPDrawRetSchema, {
    RewardInfo: { ShowItems: heroes.map(ItemId => ({ ItemType: 60000, ItemId, ItemCount: 1 })) },
  });

test('rare heroes step forward for five seconds, or until a tap; the guide is not held up', async () => {
  const screen = new PanelGetNewCardResultMediaor();
  screen.handleNotification({ name: DRAWED, body: brought(20501, 30301, 10401) });
  const [[rewards], [note, heroes]] = sent as [[string], [string, { DefId: number }[]]];
  expect([rewards, note, heroes.map(({ DefId }) => DefId)]).toEqual([
    'ID_OpenPanelGetRewards',
    ID_OPENPANELGETNEWCARDRESULTMEDIATOR,
    [20501, 10401],
  ]);

  const show = () => tell(screen, ID_OPENPANELGETNEWCARDRESULTMEDIATOR, heroes as never);
  const ui = await show();
  expect(ui.m_list.rows.map(({ m_hero }) => m_hero.m_name.text)).toEqual(['刘备', '夏侯惇']);
  expect(ui.m_lab_time.textContent).toBe('4秒后关闭');
  clock.step(3900);
  expect(screen.isOpen).toBe(true);
  clock.step(200);
  expect(screen.isOpen).toBe(false);
  (await show()).m_list.row(0)!.el.click();
  expect(screen.isOpen).toBe(false);

  sent.length = 0;
  GuidLeaderManager.leading = true;
  screen.handleNotification({ name: DRAWED, body: brought(20501) });
  GuidLeaderManager.leading = false;
  expect(sent).toHaveLength(1);
});

test('the odds of a recruitment, in all camps or in one', async () => {
  const screen = new PanelDrawCardDetailMediator();
  const { ID_OPENPANELDRAWCARDDETAILMEDIATOR } = screenNotes.PanelDrawCardDetailMediator;
  const ui = await tell(screen, ID_OPENPANELDRAWCARDDETAILMEDIATOR, [2, 0]);
  const shown = () => ui.m_list.rows.map(row => [row.m_hero.m_name.textContent, row.m_lab_rate.textContent]);
  expect(shown()).toEqual([
    ['夏侯惇', '2%'],
    ['刘备', '0.5%'],
  ]);
  ui.m_list_camp.row(2)!.el.click();
  expect(shown()).toEqual([['刘备', '0.5%']]);
  await tell(screen, ID_OPENPANELDRAWCARDDETAILMEDIATOR, [5, 1]);
  expect(shown()).toEqual([]);
});

test('a camp is asked once until the server answers', async () => {
  give({ items: { 20009: 5 } });
  const screen = new PanelSpecialGachaMediator();
  const ui = await tell(screen, ID_OPENPANELSPECIALGACHAMEDIATOR);
  const recruit = (camp: number) => ui.m_camps.m_list.row(camp - 1)!.m_btn_draw.el.click();
  for (let i = 0; i < 2; i++) {
    sent.length = 0;
    recruit(2);
    recruit(2);
    expect([sent, GlobalVas.isWaiting]).toEqual([[request(5, 0, 0, { campId: 2 })], true]);
    await tell(screen, HASDRAW);
  }

  info({ xmValue: 120 });
  ui.m_tabs.row(1)!.el.click();
  sent.length = 0;
  // one of the prices can be paid; whether it is that of this camp the server knows
  recruit(5);
  expect(sent).toEqual([request(6, 0, 0, { campId: 5 })]);
});

const soul = (defId: number, fields: Partial<CardData> = {}): Partial<CardData> => {
  const star = Math.floor(defId / 100) % 10;
  const name = { 10401: '夏侯惇', 20501: '刘备' }[defId];
  return {
    defId,
    star,
    starId: defId * 100 + star,
    camp: Math.floor(defId / 10000),
    type: 2,
    name,
    ...fields,
  };
};

test('a soul is transferred; who is tapped meanwhile is the next, once the first is given up', async () => {
  give({
    items: { 20010: 100 },
    heroes: {
      four: soul(10401),
      five: soul(20501),
      raised: soul(10401, { star: 5 }),
      fights: soul(20501),
      stranger: soul(40501),
    },
  });
  MainPlayerData.LineUpInfo[1] = create(LineUpInfoSchema, { Roles: [{ RoleId: 'fights', Pos: 2 }] });
  const screen = new PanelSpecialGachaMediator();
  const { m_tabs, m_transfer: page } = await tell(screen, ID_OPENPANELSPECIALGACHAMEDIATOR);
  m_tabs.row(2)!.el.click();
  clock.step();
  const names = () =>
    [page.m_chosen, page.m_result].map(({ m_c1, m_hero }) => m_c1.selectedIndex && m_hero.m_name.text);
  const push = async (convertBaseId: string, convertId: number) => {
    GameConfig.DrawCardFreeArr = draws({ convertBaseId, convertId });
    await tell(screen, TRANSCARD, create(HPDrawInfoSyncSchema, { DrawInfo: GameConfig.DrawCardFreeArr }));
  };
  expect(page.m_list.rows.map(({ data }) => (data as { id: string }).id)).toEqual(['five', 'four']);

  sent.length = 0;
  page.m_btn_trans.click();
  page.m_list.row(0)!.el.click();
  // in haste
  for (let i = 0; i < 2; i++) page.m_btn_trans.click();
  expect(sent).toEqual([notice('请选择要移魂的武将'), request(7, 0, 0, { campId: 1, cardId: 'five' })]);
  await push('five', 30501);
  expect(names()).toEqual(['刘备', '孙策']);

  sent.length = 0;
  page.m_list.row(1)!.el.click();
  expect(sent).toEqual([
    question('已有武将在进行移魂了，是否放弃本次移魂结果，选择新武将进行移魂', 11, 10401),
  ]);
  expect(names()).toEqual(['刘备', '孙策']);
  await push('', 0);
  expect(names()).toEqual(['夏侯惇', 0]);

  await push('five', 30501);
  sent.length = 0;
  page.m_btn_save.click();
  expect(sent).toContainEqual(request(8, 0, 0, { cardId: '1' }));
  await push('', 0);
  expect(names()).toEqual([0, 0]);
});
