import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import * as Activity from '../../../generated/protocol/Activity_pb.ts';
import { answer } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { texts } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { ActivityService } from '../../state/ActivityService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ServiceManager } from '../../state/ServiceManager.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelFuLiMediator } from './PanelFuLiMediator.ts';
import { PanelFuLiRewardMediator } from './PanelFuLiRewardMediator.ts';

const ACTIVITIES = [202, 201, 303, 304, 311, 212, 316];
const coins = (count: number) => `10000_1002_${count}`;

const sent = prepare({
  layouts: ['Panel_FuLi'],
  player: { level: 20, name: '主公' },
  items: { 20012: 10 },
  tables: {
    UserProperty: [{ id: 1002, name: '铜钱' }],
    item: [
      { id: 20012, name: '白银钥匙' },
      { id: 20013, name: '黄金钥匙' },
    ],
    GameConfig: [{ id: 4, name: 'TurntableRefreshCost', value: '10000_1001_20' }],
    activity: [
      { id: 7, subType: '22,23,24,25,35,41,42', levelLimit: 6 },
      ...[22, 23, 24, 25, 35, 41, 42].map((id, i) => ({ id, name: `${id}`, activityId: ACTIVITIES[i] })),
    ],
    activity201: [1, 2].flatMap(type =>
      [1, 2, 3, 4, 5, 6, 7, 8].map(pos => ({
        id: type * 10 + pos,
        type,
        pos,
        items: coins(pos),
        limitNum: Number(pos === 1),
      })),
    ),
    awardBase: [
      { id: 50001, type: 5, params: 200, awards: coins(1) },
      { id: 50002, type: 5, params: 400, awards: coins(2) },
      { id: 60001, type: 6, params: 200, awards: coins(3) },
    ],
    activity303: [
      { id: 1, price: 0, limit: 1, reward: coins(1), name: '免费' },
      { id: 2, price: 6, goodsId: 30302, limit: 2, reward: coins(1), name: '行囊' },
    ],
    activity311: [1, 3, 7].map(param => ({ id: param, param, award: coins(1), name: `${param}天` })),
    activity212: [50, 100, 200].map((param, i) => ({
      id: i + 1,
      param,
      reward1: coins(1),
      reward2: coins(2),
    })),
    activity316Base: [
      { id: 1, value: '2000' },
      { id: 5, value: coins(9) },
    ],
    activity316Gift: [1, 2].map(id => ({
      id,
      award: coins(1),
      price: 6,
      limit: 2 - id,
      goodsId: 31600 + id,
      ticket: id,
    })),
  },
});

beforeEach(() => {
  MainPlayerData.activityInfo = Object.fromEntries(
    ACTIVITIES.map(id => [id, create(Activity.OpenActivitySchema, { ActivityId: id, StageId: 1 })]),
  );
});

const turntable = (type: number, values: object = {}) => {
  ActivityService.instance.data201[type] = create(Activity.HPGetActivity201InfoRetSchema, {
    items: [1, 2, 3, 4, 5, 6, 7, 8].map(pos => type * 10 + pos),
    activeValue: 250,
    freeRefresh: 1,
    type,
    ...values,
  });
};

async function open(tab: number) {
  const screen = new PanelFuLiMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelFuLi, tab);
  sent.length = 0;
  return { screen, ui };
}

const draw = (...goodsId: number[]) => create(Activity.HPActivity201DrawRetSchema, { goodsId });
const result = (type: number, amount: number, itemCount: number) => [
  'ID_OpenPanelFuLiRewards',
  { type, amount, rewards: [{ itemType: 10000, itemId: 1002, itemCount }] },
];

test('a draw is rolled to and then shown; ten show at once, and so does what is not on the wheel', async () => {
  turntable(1);
  turntable(2);
  const { screen, ui } = await open(1);
  const page = ui.m_comp_turntable;
  // a second tap must not take another key
  page.m_btn_once.el.click();
  page.m_btn_once.el.click();
  expect(sent.splice(0)).toEqual([['ACTIVITY_201_DRAW_C', { type: 1, num: 1 }]]);
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(13) });
  clock.step(1000);
  expect([sent.length, page.m_btn_ten.touchable]).toEqual([0, false]);
  clock.step(9000);
  const info = (type: number) => ['ACTIVITY_201_INFO_C', { type }];
  expect(sent.splice(0)).toEqual([result(1, 1, 3), info(1)]);
  expect([page.m_img_pointer.style.rotate, page.m_btn_ten.touchable]).toEqual(['90deg', true]);

  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(12, 13, 13) });
  expect(sent.splice(0)).toEqual([result(1, 3, 8), info(1)]);
  // the other turntable is looked at while the pointer rolls
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(14) });
  page.m_btn_advanced.click();
  expect(sent.splice(0)).toEqual([result(1, 1, 4), info(1), info(2)]);
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(15) });
  expect(sent.splice(0)).toEqual([result(1, 1, 5), info(1)]);
  page.m_btn_once.el.click();
  expect(sent).toMatchObject([['ID_OpenPanelInfoConfirm', [0, '提示', '黄金钥匙不足']]]);
  // who goes to another page need not wait for the pointer
  page.m_btn_normal.click();
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(14) });
  ui.m_list_nav.row(0)!.el.click();
  clock.step();
  const won = (itemCount: number) => [
    'ID_OpenPanelGetRewards',
    [{ itemType: 10000, itemId: 1002, itemCount }],
  ];
  expect([sent.at(-2), page.el.checkVisibility()]).toEqual([won(4), false]);
  // what he has won shows also when he has left before the answer
  screen.Show(false);
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(15) });
  expect(sent.at(-2)).toEqual(won(5));

  // … but not over the login screen, after a logout
  await tell(screen, IDs.ID_OpenPanelFuLi, 1);
  screen.handleNotification({ name: IDs.ID_HPActivity201DrawRet, body: draw(14) });
  screen.Show(false);
  ServiceManager.clearData();
  sent.length = 0;
  clock.step(9000);
  expect(sent).toEqual([]);
});

test('a task opens the second turntable; luck opens boxes, and the first refresh is free', async () => {
  turntable(1);
  turntable(2, { freeRefresh: 0, itemData: [{ id: 21, num: 1 }] });
  const { screen, ui } = await open(1.5);
  const page = ui.m_comp_turntable;
  expect(page.m_cType.selectedIndex).toBe(1);
  expect(page.m_list_slots.rows.map(({ m_c1 }) => m_c1.selectedIndex)).toEqual([1, 0, 0, 0, 0, 0, 0, 0]);
  expect([page.m_btn_refresh.textContent, page.m_comp_refresh_cost.visible]).toEqual(['免费刷新', false]);
  page.m_btn_refresh.click();
  expect(sent.splice(0)).toEqual([
    ['ACTIVITY_201_REFRESH_C', { type: 2 }],
    ['ACTIVITY_201_INFO_C', { type: 2 }],
  ]);
  page.m_btn_normal.click();
  page.m_btn_refresh.click();
  page.m_comp_boxes.list.row(0)!.btn.click();
  page.m_comp_boxes.list.row(1)!.btn.click();
  expect(sent.splice(0)).toMatchObject([
    ['ACTIVITY_201_INFO_C', { type: 1 }],
    ['ID_OpenPanelInfoConfirm', [0, '提示', expect.stringContaining('不足')]],
    ['ACTIVITY_201_AWARD_C', { type: 1, awardId: 50001 }],
    ['ACTIVITY_201_INFO_C', { type: 1 }],
    ['ID_OpenPanelShowRewards', [{ itemCount: 2 }]],
  ]);
  ui.m_list_nav.row(0)!.el.click();
  const { dataset } = ui.find('Comp_Frame')!.el;
  const { help } = dataset;
  await tell(screen, IDs.ID_OpenPanelFuLi, 4);
  expect([help, dataset.help]).toEqual([undefined, 'HelpActivity311']);
  // only a draw at the first counts for the task that leads there
  await tell(screen, IDs.ID_OpenPanelFuLi, 1.5);
  await tell(screen, IDs.ID_OpenPanelFuLi, 1);
  expect(page.m_cType.selectedIndex).toBe(0);
});

test('the same draw again takes the keys of its own turntable', async () => {
  const screen = new PanelFuLiRewardMediator();
  const rewards = Array.from({ length: 7 }, (_, i) => ({
    itemType: 10000,
    itemId: 1002,
    itemCount: Number(i > 0),
  }));
  const ui = await tell(screen, IDs.ID_OpenPanelFuLiRewards, { type: 1, amount: 10, rewards });
  expect([ui.m_list_rewards.count, ui.m_list_rewards.el.style.height]).toEqual([6, '122px']);
  ui.m_btn_again.click();
  expect([screen.isOpen, sent]).toEqual([true, [['ACTIVITY_201_DRAW_C', { type: 1, num: 10 }]]]);
  // what another draw has brought waits until he has read this
  await tell(screen, IDs.ID_OpenPanelFuLiRewards, { type: 2, amount: 1, rewards: [] });
  expect(ui.m_btn_again.textContent).toBe('探宝十次');
  ui.m_btn_ok.click();
  clock.step();
  expect([ui.m_btn_again.textContent, ui.m_list_rewards.el.style.height]).toEqual(['探宝一次', '112px']);
  ui.m_btn_again.click();
  give({ items: { 20013: 1 } });
  ui.m_btn_again.click();
  expect(sent.slice(1)).toMatchObject([
    ['ID_OpenPanelInfoConfirm', [0, '提示', '黄金钥匙不足']],
    ['ACTIVITY_201_DRAW_C', { type: 2, num: 1 }],
  ]);
  expect(screen.isOpen).toBe(false);
});

test('a free pack and one that is paid for are taken, the others cost money', async () => {
  const { screen, ui } = await open(2);
  const told = async (leftIdTimes: string, hasRewardId: number[] = []) => {
    MainPlayerData.giftPacks[1] = create(Activity.HPSuperGiftsSchema, { leftIdTimes, hasRewardId });
    await tell(screen, IDs.ID_HPSuperGifts, MainPlayerData.giftPacks[1]);
    return ui.m_comp_gifts.m_list.rows;
  };
  const [free, other] = await told('2_1');
  expect([free, other].map(({ note, btn_buy }) => [note.text, btn_buy.textContent])).toEqual([
    ['剩余1/1', '0元'],
    ['剩余1/2', '6元'],
  ]);
  free.btn_buy.click();
  other.btn_buy.click();
  const take = (id: number) => ['SUPER_GIFTS_DAY_REWARD_C', { id }];
  expect(sent.splice(0)).toMatchObject([take(1), ['ID_OpenPanelInfoConfirm', [0, '提示', '功能尚未开放']]]);
  const [gone, paid] = await told('1_0,2_1', [2]);
  expect([gone, paid].map(({ state }) => state.selectedIndex)).toEqual([2, 1]);
  paid.btn_get.click();
  paid.btn_get.click();
  await answer('SUPER_GIFTS_DAY_REWARD_C');
  expect(sent).toEqual([take(2), 'SUPER_GIFTS_DAY_INFO_C']);
});

test('rewards for paying: taken once, or the way to where one pays', async () => {
  const { screen, ui } = await open(4);
  MainPlayerData.paidDays = create(Activity.HPGetRechargeDayInfoRetSchema, {
    rechargeDay: 4,
    getAwardIds: [1],
  });
  await tell(screen, IDs.ID_HPGetRechargeDayInfoRet, MainPlayerData.paidDays);
  const { rows } = ui.m_comp_paid.m_list;
  expect(rows.map(({ title, state }) => [title.textContent, state.selectedIndex])).toEqual([
    ['1天(1/1)', 2],
    ['3天(3/3)', 1],
    ['7天(4/7)', 0],
  ]);
  rows[1].btn_get.click();
  rows[2].btn_go.click();
  expect(sent).toEqual([
    ['ACTIVITY_RECHARGE_DAY_AWARD_C', { awardId: 3 }],
    ['ID_OpenPanelRecharge', 0],
  ]);
});

test("everybody's gift waits until he has taken it, the larger one until he has bought", async () => {
  const { screen, ui } = await open(5);
  const states = async (isBuy: number, freeAwardIds: number[], highAwardIds: number[] = []) => {
    MainPlayerData.everyone = create(Activity.HPActivity212InfoSchema, {
      buyNum: 120,
      isBuy,
      freeAwardIds,
      highAwardIds,
    });
    await tell(screen, IDs.ID_ActivityTime212Ret, MainPlayerData.everyone);
    return ui.m_comp_everyone.m_list.rows.map(({ m_btn_get, state }) => [
      state.selectedIndex,
      m_btn_get.disabled,
    ]);
  };
  expect(await states(0, [1])).toEqual([
    [2, true],
    [1, false],
    [0, true],
  ]);
  expect((await states(1, [1, 2], [2])).slice(0, 2)).toEqual([
    [1, false],
    [2, true],
  ]);
  ui.m_comp_everyone.m_list.row(0)!.m_btn_get.click();
  await answer('ACTIVITY_212_AWARD');
  expect(sent).toEqual([['ACTIVITY_212_AWARD', { awardId: 1 }], 'ACTIVITY_212_INFO']);
});

test('lucky bags are sold, then their winners are named', async () => {
  const { screen, ui } = await open(6);
  const page = ui.m_comp_bags;
  const told = async (values: object) => {
    const bags = create(Activity.HPGetActivity316InfoSchema, {
      totalLottery: 234,
      playerLottery: [7, 8],
      ...values,
    });
    MainPlayerData.luckyBags = bags;
    await tell(screen, IDs.ID_ActivityTime316Ret, bags);
    return [page.m_btn_get.disabled, page.m_list_goods.el.checkVisibility(), texts(page.m_list_winners)];
  };
  expect(await told({ state: 1, activity316Gift: [{ giftId: 31601, num: 1 }] })).toEqual([true, true, []]);
  expect([
    page.m_lab_ticket.textContent,
    page.m_list_goods.rows.map(({ state }) => state.selectedIndex),
  ]).toEqual(['全服剩余奖券：1766', [2, 0]]);
  await told({ state: 1, activity316Gift: [{ giftId: 31601, num: 0 }] });
  expect(page.m_list_goods.row(0)!.state.selectedIndex).toBe(0);
  const inAwardData = [{ lotteryId: 8, playerName: '主公' }];
  expect(await told({ state: 2, inAwardData })).toEqual([false, false, ['8主公']]);
  page.m_btn_get.click();
  expect(sent).toEqual(['ACTIVITY_316_GET_AWARD', 'ACTIVITY_316_INFO']);
  await told({ state: 2, inAwardData, isGetAward: 1 });
  expect([page.m_btn_get.disabled, page.m_btn_get.hasAttribute('data-red')]).toEqual([false, false]);
});

test('a new day, which begins while the window is open, asks what there is to take', async () => {
  const { screen } = await open(2);
  await tell(screen, IDs.ID_Outdated);
  expect(sent).toEqual(['SUPER_GIFTS_DAY_INFO_C']);
});
