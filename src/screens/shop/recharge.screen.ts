/*
 * Drives the recharge window through its notifications and clicks, and checks what it shows and
 * what it sends. The tests share one fake player, one set of tables and the array of sent
 * messages. They change the player data directly and then tell the screen a note, upon which it
 * shows the new state. Where earlier messages would disturb a comparison, the array is emptied in
 * place, since the reference to it must stay the same.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPFundSchema, HPMonthCardInfoRetSchema } from '../../../generated/protocol/Activity_pb.ts';
import { ShopItemSchema } from '../../../generated/protocol/Recharge_pb.ts';
import { answer } from '../../net/testing.ts';
import { drawn, texts } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelRechargeMediator } from './PanelRechargeMediator.ts';

const sent = prepare({
  layouts: ['Panel_Recharge'],
  player: { level: 20, VipLevel: 1, vipExp: 50, Gold: 100n, getVipAwardIds: [0] },
  tables: {
    UserProperty: [{ id: 1001, name: '元宝' }],
    GameConfig: [{ id: 3, name: 'RechargeRate', value: '10' }],
    activity: [
      { id: 1, subType: '2,3,4,6,45', levelLimit: 99 },
      { id: 2, name: '充值', activityId: 301 },
      { id: 3, name: '特权' },
      { id: 4, name: '月卡', activityId: 307 },
      { id: 6, name: '基金', activityId: 302 },
      { id: 45, name: '充值特权' },
    ],
    vipPrivilege: [0, 1, 2].map(vipLevel => ({
      vipLevel,
      needRechargeGold: 100 * vipLevel,
      vipRights: '3_1',
    })),
    vipWelfare: [0, 1, 2].map(id => ({
      id,
      vipGift: '10000_1001_5',
      cost: '10000_1001_90',
      discount: '10000_1001_50',
    })),
    activity307: [
      { id: 2, needCharge: 98, reward: '10000_1001_200,30000_20004_1' },
      { id: 1, needCharge: 30, reward: '10000_1001_100' },
    ],
    activity302: [10, 15, 20, 25].map((level, i) => ({ id: i + 1, level, reward: '10000_1001_300' })),
  },
});

beforeEach(() => {
  // These are the activityId values of the tables above. The object is built anew for each test,
  // so one that empties it doesn't spoil the next.
  MainPlayerData.activityInfo = Object.fromEntries([301, 302, 307].map(id => [id, {} as never]));
});

/**
 * The tab number goes along as the note's body: 0 is the page for paying, 1 VIP, 2 the month cards
 * and 3 the fund. Without it the window chooses by itself.
 */
async function open(tab?: number) {
  const screen = new PanelRechargeMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRecharge, tab);
  return { screen, ui };
}

test('the window opens where one pays, also when nothing is sold, and comes back to the last tab', async () => {
  // Without any activity the list keeps a single tab, which isn't the one for paying, and still
  // the page for paying shows.
  MainPlayerData.activityInfo = {};
  const { screen, ui } = await open();
  const page = () => [texts(ui.m_list_nav).join(), ui.m_comp_page_recharge.el.checkVisibility()];
  expect([page(), sent]).toEqual([
    ['特权', true],
    ['ID_ClosePanelActivityBarPanel', 'FETCH_SHOP_LIST_C'],
  ]);
  // This leaves the page for paying. Reopening without a number keeps to the VIP page, while an
  // explicit 0 leads back.
  ui.m_list_nav.row(0)!.el.click();
  screen.Show(false);
  await tell(screen, IDs.ID_OpenPanelRecharge);
  expect(page()).toEqual(['特权', false]);
  await tell(screen, IDs.ID_OpenPanelRecharge, 0);
  expect(page()).toEqual(['特权', true]);
});

test('what is sold for money has its price, its picture and what comes on top', async () => {
  const product = (ProductPrice: number, Ratio = 0, ProductType = 0, Gold = 1) =>
    create(ShopItemSchema, { ProductId: `${ProductPrice}`, ProductPrice, Ratio, ProductType, Gold });
  const more = [1, 2, 3, 4, 5, 7].map(price => product(price));
  // Ten products go in and eight come out: the one of ProductType 1 and the one without Gold are
  // dropped.
  MainPlayerData.rechargeItems = [
    product(6, 2),
    product(8, 1),
    product(9, 2, 1),
    product(10, 2, 0, 0),
    ...more,
  ];
  const { ui } = await open();
  const { rows } = ui.m_comp_page_recharge.m_list;
  const bonus = rows.map(row => [row.m_lab_gift_count, row.m_g_first].map(el => el.checkVisibility()));
  // The first three rows have a Ratio of 2, 1 and 0: gift and mark, gift alone, neither.
  expect(bonus.slice(0, 3)).toEqual([
    [true, true],
    [true, false],
    [false, false],
  ]);
  // The price of 6 times the RechargeRate of 10 gives the 60.
  expect([rows.length, rows[0].m_lab_count.textContent, rows[0].m_btn_buy.textContent]).toEqual([
    8,
    '元宝60',
    '6元',
  ]);
  // The rows at index 5, 6 and 7 would need pictures 6, 7 and 8; the last is held at 7.
  expect(rows.slice(5).map(({ m_loader_item }) => m_loader_item.url.slice(-1))).toEqual(['6', '7', '7']);
  sent.length = 0;
  rows[0].m_btn_buy.click();
  expect(sent).toMatchObject([['ID_OpenPanelInfoConfirm', [0, '提示', '功能尚未开放']]]);
});

test("a VIP level's gift is sold once, from that level on", async () => {
  const { screen, ui } = await open(1);
  const page = ui.m_comp_page_vip;
  const state = () => [page.m_list_btns_vip.selectedIndex, page.m_img_has_sell.checkVisibility()];
  const dots = () => page.m_list_btns_vip.rows.map(({ m_cRed }) => m_cRed.selectedIndex);
  // The gift of level 0 is already bought and level 2 is above the player's, so the dot is on
  // level 1 alone.
  expect([state(), dots()]).toEqual([
    [1, false],
    [0, 1, 0],
  ]);
  sent.length = 0;
  // The same button is clicked for level 1, which the player has, and then for level 2, which he
  // hasn't: one request, one refusal.
  page.m_btn_buy_gift.el.click();
  page.m_list_btns_vip.row(2)!.el.click();
  page.m_btn_buy_gift.el.click();
  expect(sent).toMatchObject([
    ['BUY_VIP_AWARD_C', { vipId: 1 }],
    ['ID_OpenPanelInfoConfirm', [0, '提示', 'VIP等级不足']],
  ]);
  // Stands in for the server's record of the purchase; the note afterwards makes the window read
  // it.
  MainPlayerData.PlayerInfo!.getVipAwardIds.push(1);
  page.m_list_btns_vip.row(1)!.el.click();
  await tell(screen, IDs.ID_VIPGiftBuySuccess);
  expect([state(), dots()]).toEqual([
    [1, true],
    [0, 0, 0],
  ]);

  // The player has 50 vipExp, and level 2 needs 200. Once he is at level 2, the last in the table,
  // there is no next goal to show.
  expect(ui.m_progress_vip.dataset.title).toBe('50/200');
  MainPlayerData.PlayerInfo!.VipLevel = 2;
  await tell(screen, IDs.ID_Outdated);
  expect([ui.m_progress_vip.dataset.title, ui.m_n_next.checkVisibility()]).toEqual(['满级', false]);
});

test('a month card is paid for, pays once a day, and says how far it is', async () => {
  const card = (LeftDays: number, IsTodayRewardGot = false, TotalMoney = 45) =>
    create(HPMonthCardInfoRetSchema, { ActiveCfgId: 1, LeftDays, IsTodayRewardGot, TotalMoney });
  MainPlayerData.monthCards = { 1: card(0), 2: card(0) };
  const { screen, ui } = await open(2);
  const { m_comp_month_card: first, m_comp_year_card: second } = ui.m_comp_page_month_card;
  const state = ({ m_btn_pay, m_comp_progress, m_lab_name }: typeof first) => [
    m_btn_pay.textContent,
    m_btn_pay.disabled,
    m_comp_progress.dataset.title,
    m_lab_name.textContent,
  ];
  // With no days left a card counts as not active, even where the 45 paid exceed the 30 needed.
  expect(state(first)).toEqual(['充值激活', false, '45/30', '30天至尊卡']);
  expect(state(second)).toEqual(['充值激活', false, '45/98', '30天荣耀卡']);
  MainPlayerData.monthCards = { 1: card(9, true), 2: card(3) };
  await tell(screen, IDs.ID_HPYearCardInfoRet, card(3));
  // The first card has paid today, so its button is disabled; the second can still be collected.
  expect(state(first)).toEqual(['已领取', true, '已激活', '剩余9天']);
  expect(state(second)).toEqual(['领取', false, '已激活', '剩余3天']);
  sent.length = 0;
  second.m_btn_pay.click();
  expect(sent.splice(0)).toEqual(['MONTHCARD_AWARD_HIGH_C']);
  // Without any card data the button leads to the page for paying, which asks for the products
  // again.
  MainPlayerData.monthCards = {};
  await tell(screen, IDs.ID_HPYearCardInfoRet, card(0));
  first.m_btn_pay.click();
  expect([ui.m_comp_page_recharge.el.checkVisibility(), sent.at(-1)]).toEqual([true, 'FETCH_SHOP_LIST_C']);
});

test('the fund pays who has bought it; what was taken moves down', async () => {
  const { screen, ui } = await open(3);
  const page = ui.m_comp_page_fund;
  // Stores the fund, tells the screen and waits for the drawing before it empties the messages, so
  // that later checks see just what the clicks cause.
  const fund = async (isBuyId: boolean, isGotRewardId: number[] = []) => {
    MainPlayerData.fund = create(HPFundSchema, { isBuyId, isGotRewardId });
    await tell(screen, IDs.ID_HPFundRet, MainPlayerData.fund);
    await drawn();
    sent.length = 0;
  };
  const get = () => page.m_list.row(0)!.btn_get.click();
  await fund(false);
  get();
  get();
  // A refusal locks nothing: the second click is answered like the first.
  expect(sent).toEqual(Array(2).fill(['ID_ErrorCode', '您还未购买成长基金,不能领取！']));
  await fund(true, [1, 2]);
  // some are out of view
  page.m_list.scrollToEnd();
  await drawn();
  // The player is at level 20. State 1 can be collected, 0 is not reached yet and 2 is taken; the
  // taken ones stand last, each group in order of level.
  expect(page.m_list.rows.map(({ title, state }) => [title.textContent, state.selectedIndex])).toEqual([
    ['玩家等级达到20级', 1],
    ['玩家等级达到25级', 0],
    ['玩家等级达到10级', 2],
    ['玩家等级达到15级', 2],
  ]);
  // Two clicks before the answer make one request. The answer then leads to a fresh query of the
  // fund.
  get();
  get();
  await answer('GROWN_FUND_REWARD_C');
  expect(sent).toEqual([['GROWN_FUND_REWARD_C', { id: 3 }], 'GROWN_FUND_INFO_C']);
});
