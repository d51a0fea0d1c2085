/*
 * Plays through the shop window, the window for buying an amount and the one for coins, with a
 * fake server whose answers the tests write themselves. Entering a shop takes two steps, a request
 * and then the arrival of goods, and many tests look at what happens between or out of order. The
 * sent messages are shared and get emptied along the way, and the clock is set by hand, so the
 * order of the statements matters.
 */
import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { OPShopInfoRetSchema } from '../../../generated/protocol/Shop_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import { drawn, texts } from '../../platform/testing.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { ShopManager } from '../../state/ShopManager.ts';
import { goodsOf } from '../../state/shops.ts';
import { prepare, tell } from '../testing.ts';
import { PanelItemBuyMediator } from './PanelItemBuyMediator.ts';
import { PanelShopCoinMediator } from './PanelShopCoinMediator.ts';
import { PanelShopMainMediator } from './PanelShopMainMediator.ts';

const { GETINIT, INITRANDOMLIST, GOTOINNERBATTLESHOP, GOTOSPRITESHOP } = screenNotes.PanelShopMainMediator;
/**
 * Refusals reach the player as this note, with the message as the third entry of its body.
 */
const TALK = 'ID_OpenPanelInfoConfirm';

/**
 * The player's level of 10 is below what shops 21 and 31 ask for, and his 100 Gold and four pieces
 * of item 10001 set the limits of what he can pay in the tests below.
 */
const sent = prepare({
  layouts: ['Panel_Shop'],
  player: { level: 10, Gold: 100n },
  items: { 10001: 4 },
  tables: {
    UserProperty: [{ id: 1001, name: '元宝' }],
    item: [{ id: 20004, name: '招募令' }],
    exchangeType: [
      {
        id: 4,
        name: '将魂',
        sort: 1,
        refreshCost: '10000_1001_50',
        refreshTime: '0:00,12:00',
        refreshTimes: 1,
        autoRefresh: 1,
      },
      { id: 2, name: '商城', sort: 2, subType: '21_0_0,22_0_0' },
      { id: 21, name: '军需', limitLv: 20 },
      { id: 22, name: '奇珍' },
      { id: 31, name: '传魂', sort: 3, limitLv: 15 },
      { id: 51, refreshTime: '0:00,12:00', autoRefresh: 1 },
      { id: 61, name: '兑换' },
    ],
    exchange: [
      { id: 41, type: 4, itemId: '30000_20004_1', num: 1, price: '10000_1001_30', limitDay: 3 },
      { id: 42, type: 4, itemId: '30000_20004_5', num: 5, price: '10000_1001_90', limitDay: 1 },
      { id: 43, type: 4, itemId: '30000_20004_9', num: 9, price: '10000_1001_10', limitVip: 2 },
      ...[100, 210, 599, 650].map(order => ({
        id: order,
        type: 31,
        order,
        itemId: '30000_20004_1',
        name: `${order}`,
      })),
      { id: 511, type: 51, name: '俸禄' },
      { id: 512, type: 51, name: '献金', price: '10000_1001_50' },
      { id: 513, type: 51, name: '资助', price: '10000_1001_101' },
      { id: 611, type: 61, itemId: '30000_20004_1', price: '30000_10001_2' },
    ],
  },
});

/**
 * Builds a server answer from a map of goods id to the number left. Object keys are strings, hence
 * the conversion back to numbers. The extra fields are laid over the finished message, so they may
 * replace its fields, even with undefined, or add others.
 */
const list = (ShopId: number, lefts: Record<number, number> = {}, more = {}) => ({
  ...create(OPShopInfoRetSchema, {
    ShopId,
    ShopItems: Object.entries(lefts).map(([Id, LeftTimes]) => ({ Id: Number(Id), LeftTimes })),
  }),
  ...more,
});

/** The player enters a shop, and its goods come. */
async function enter(hub: PanelShopMainMediator, goods: ReturnType<typeof list>) {
  await tell(hub, GETINIT, 1);
  await tell(hub, GOTOSPRITESHOP, goods.ShopId);
  // Drops the requests of entering, so that what is found later was caused by the goods or by the
  // test itself.
  sent.length = 0;
  return tell(hub, INITRANDOMLIST, goods);
}

/** The server's clock, which is the player's too. */
const setTime = (time: string) =>
  GamePrecedure.Instance.SetSetverTime(new Date(`2026-03-05T${time}`).getTime() / 1000);

test('the window stands where the goods are from, and a tab only asks for those of its shop', async () => {
  const hub = new PanelShopMainMediator();
  await tell(hub, GETINIT);
  // Shop 4 comes first because it has the lowest sort.
  expect(sent.splice(0)).toEqual([['SHOP_C', { Type: 1, ShopId: 4 }]]);
  const ui = await tell(hub, INITRANDOMLIST, list(4));
  const tabs = () => [ui.m_list_btn.selectedIndex, ui.m_list_btn_item.selectedIndex];
  // The second tab is shop 2, which has shops under it. The first of them, 21, needs level 20, so
  // the request is for 22.
  ui.m_list_btn.row(1)!.el.click();
  expect(sent.splice(0)).toEqual([['SHOP_C', { Type: 1, ShopId: 22 }]]);
  // The tabs stay as they were until the goods arrive; only then does the window move.
  expect(tabs()).toEqual([0, -1]);
  await tell(hub, INITRANDOMLIST, list(22));
  // late goods of the former shop, and those of one that this client doesn't know
  await tell(hub, INITRANDOMLIST, list(4));
  await tell(hub, INITRANDOMLIST, list(9999));
  expect(tabs()).toEqual([1, 1]);
  // Locked shops answer a click with a message and send no request: 21 under the current tab, then
  // 31 among the main ones.
  ui.m_list_btn_item.row(0)!.el.click();
  ui.m_list_btn.row(2)!.el.click();
  expect(sent).toMatchObject([
    [TALK, [0, '提示', '该功能尚未解锁']],
    [TALK, [0, '提示', '玩家等级达到15级该功能尚未解锁']],
  ]);
  hub.Show(false);
  // Goods that arrive after closing must not open the window again.
  await tell(hub, INITRANDOMLIST, list(22));
  expect(hub.isOpen).toBe(false);
});

test('a refresh costs nothing at first, and then what the server says', async () => {
  const hub = new PanelShopMainMediator();
  // One more than the player's 100 Gold, so that the paid refresh fails by the smallest margin.
  const RefreshPrice = { ItemType: 10000, ItemId: 1001, ItemCount: 101 };
  const ui = await enter(hub, list(4, {}, { RefreshPrice }));
  const controls = () => [ui.m_n19, ui.m_n42.el].map(el => el.checkVisibility());
  // The table grants one free refresh. While none is counted the free button shows, and from a
  // RefreshCount of 1 on the paid one takes its place.
  expect(controls()).toEqual([true, false]);
  ui.m_n19.click();
  await tell(hub, INITRANDOMLIST, list(4, {}, { RefreshPrice, RefreshCount: 1 }));
  expect(controls()).toEqual([false, true]);
  ui.m_n42.el.click();
  // without a price the shop's own holds, which he can pay
  await tell(hub, INITRANDOMLIST, list(4, {}, { RefreshPrice: undefined, RefreshCount: 1 }));
  ui.m_n42.el.click();
  const refresh = ['SHOP_C', { Type: 4, ShopId: 4 }];
  // The free refresh is sent, the one for 101 is refused, and the one at the table's price of 50
  // is sent.
  expect(sent).toMatchObject([refresh, [TALK, [0, '提示', '资源不足']], refresh]);
  // A price of zero hides both buttons.
  await tell(hub, INITRANDOMLIST, list(4, {}, { RefreshPrice: { ...RefreshPrice, ItemCount: 0 } }));
  expect(controls()).toEqual([false, false]);
});

test('new goods are asked for once before their hour and once after it, whatever is answered', async () => {
  setTime('11:59:57');
  const hub = new PanelShopMainMediator();
  const ui = await enter(hub, list(4));
  // Three seconds before noon the countdown reads 02: it shows one second less than the
  // difference.
  expect([ui.m_n32.textContent, sent]).toEqual(['02', []]);
  setTime('11:59:59');
  // Every round is answered with goods, which could start the timing over. Still the first round,
  // before noon, brings one request and the later ones, after noon, bring one more between them.
  for (let i = 0; i < 5; i++) {
    clock.step(100);
    await tell(hub, INITRANDOMLIST, list(4));
    if (i === 0) expect(sent).toHaveLength(1);
    setTime('12:00:00');
  }
  clock.step(3000);
  expect(sent).toEqual(Array(2).fill(['SHOP_C', { Type: 1, ShopId: 4 }]));
  // The next hour is now midnight, twelve hours off, so the countdown starts over just below
  // 12:00:00.
  expect(ui.m_n32.textContent).toMatch(/^11:59/);
});

test('the hour of a shop that the player has left does not bring him back', async () => {
  setTime('11:59:57');
  const hub = new PanelShopMainMediator();
  await enter(hub, list(4));
  // Shop 22 has no refresh hours, so any request at noon could only come from a timer left over
  // from shop 4.
  await enter(hub, list(22));
  setTime('12:00:00');
  clock.step(3000);
  expect(sent).toEqual([]);
});

test('sold out is sold out, and VIP goods are for VIPs; camps list their own; a battle and the exchange show no other shops', async () => {
  const hub = new PanelShopMainMediator();
  // The three goods stand for three cases: 41 has none left of its 3 a day, 42 can be bought, and
  // 43 asks for VIP level 2.
  const ui = await enter(hub, list(4, { 41: 0, 42: 1, 43: 1 }));
  expect(texts(ui.m_list_normal)[0]).toMatch('每日限购3/3');
  for (const { el } of ui.m_list_normal.rows) el.click();
  expect(sent.splice(0)).toMatchObject([
    [TALK, [0, '提示', '该商品已无法购买更多']],
    ['ID_OpenPanelShopItemBuy', { id: 42, lefttimes: 1, name: '招募令' }],
    [TALK, [0, '提示', 'VIP等级不足']],
  ]);

  await enter(hub, list(31, { 100: 1, 210: 1, 599: 1, 650: 1 }));
  const ids = () => ui.m_list_normal.rows.map(({ data }) => (data as { id: number }).id);
  // Before a camp is chosen the goods with order 100, 210 and 599 are listed, and 650 is left out
  // although the server sent it. The camp in row 2 keeps just 210.
  expect(ids()).toEqual([100, 210, 599]);
  ui.m_list_camp.row(2)!.el.click();
  expect(ids()).toEqual([210]);

  // Here -1 is the number left, and the goods are paid with item 10001, so the currency bar shows
  // the player's four pieces.
  await enter(hub, list(61, { 611: -1 }, { refreshcost: 10001 }));
  const shown = () => [ui.m_list_btn.el, ui.m_n33, ui.m_n19, ui.m_n42.el].some(el => el.checkVisibility());
  expect([ids(), shown(), texts(ui.m_list_currency)]).toEqual([[611], false, ['4']]);

  const tabs = () => ui.m_list_btn.el.checkVisibility();
  hub.Show(false);
  await tell(hub, GOTOINNERBATTLESHOP, 22);
  await tell(hub, INITRANDOMLIST, list(22));
  expect(tabs()).toBe(false);
  // refused there, he comes from the city
  hub.Show(false);
  await tell(hub, GOTOINNERBATTLESHOP, 22);
  // The later entry replaces the battle's, and with it the tabs return.
  await tell(hub, GETINIT);
  await tell(hub, INITRANDOMLIST, list(4));
  expect(tabs()).toBe(true);
});

test('one buys as many as there are, and as one can pay', async () => {
  const buying = new PanelItemBuyMediator();
  // Opens the window with the first of the goods, built by the same goodsOf that the game's state
  // uses.
  const open = async (shop: number, goods: Record<number, number>, more = {}) =>
    tell(buying, NotificationIDs.ID_OpenPanelShopItemBuy, goodsOf(list(shop, goods, more))[0]);
  const ui = await open(4, { 41: 5 });
  const shown = () => [ui.m_lab_num.textContent, ui.m_lab_totalcost.lab_count.textContent];
  ui.m_btn_add.click();
  expect(shown()).toEqual(['2', '60']);
  // Setting a slider's value from a script fires no input event, so the event is sent by hand.
  Object.assign(ui.m_progress, { value: 5 });
  ui.m_progress.dispatchEvent(new Event('input'));
  expect([...shown(), ui.m_btn_add.disabled]).toEqual(['5', '150', true]);
  // Five at 30 cost 150, more than the 100 Gold. The window stays open after the refusal, and two
  // steps down make it three for 90, which goes through and closes it.
  ui.m_btn_buy.click();
  expect(sent.splice(0)).toMatchObject([[TALK, [0, '提示', '资源不足']]]);
  ui.m_btn_decrease.click();
  ui.m_btn_decrease.click();
  ui.m_btn_buy.click();
  expect(sent.splice(0)).toEqual([['SHOP_C', { Type: 2, ShopId: 4, ShopItemId: 41, ShopItemNum: 3 }]]);
  expect(buying.isOpen).toBe(false);

  // as many as he likes, paid with the exchange's own currency
  await open(61, { 611: -1 }, { refreshcost: 10001 });
  for (let i = 0; i < 2; i++) ui.m_btn_add.click();
  // Without a limit there is no range for a slider, so it is hidden. Three would cost six of the
  // player's four pieces; two cost exactly four.
  expect([...shown(), ui.m_progress.checkVisibility()]).toEqual(['3', '6', false]);
  ui.m_btn_buy.click();
  ui.m_btn_decrease.click();
  ui.m_btn_buy.click();
  await drawn();
  expect(sent).toMatchObject([
    [TALK, [0, '提示', '资源不足']],
    ['SHOP_C', { Type: 2, ShopId: 61, ShopItemId: 611, ShopItemNum: 2 }],
  ]);
});

test('coins are given away once, and then sold', async () => {
  const { ID_OPENPANELSHOPCOIN, REFRESHDATA } = screenNotes.PanelShopCoinMediator;
  setTime('09:00:00');
  ShopManager.Instance.Init();
  const screen = new PanelShopCoinMediator();
  const ui = await tell(screen, ID_OPENPANELSHOPCOIN);
  // Before the first answer the slot is marked as untold.
  expect(ui.m_GetCoin_1.el.dataset.untold).toBe('');
  const answer = async (lefts: Record<number, number>) => {
    // The answer is put into the shared shop state as well as into the note, so that both sources
    // agree.
    ShopManager.Instance.shops[51] = list(51, lefts);
    await tell(screen, REFRESHDATA, list(51, lefts));
  };
  const slots = [ui.m_GetCoin_1, ui.m_GetCoin_2, ui.m_GetCoin_3];
  // The goods without a price take the free look, index 0, and the priced ones index 2. The free
  // one's -1 is shown as one left.
  await answer({ 511: -1, 512: 1, 513: 1 });
  expect(slots.map(({ c1, m_lab_rest }) => [c1.selectedIndex, m_lab_rest.textContent])).toEqual([
    [0, '剩余：1'],
    [2, '剩余：1'],
    [2, '剩余：1'],
  ]);
  // From 9:00 to noon are three hours, shown one second short. The bar counts from midnight and is
  // ahead by that same second.
  expect([ui.m_lab_pro.textContent, ui.m_pro.value]).toEqual(['刷新时间：02:59:59', 9 * 3600 + 1]);
  sent.length = 0;
  ui.m_GetCoin_1.m_btn_get_1.click();
  // The free slot and the priced ones have different buttons. A price of 50 is sent, while 101 is
  // refused with 100 Gold.
  for (const { m_btn_get_3 } of slots.slice(1)) m_btn_get_3.el.click();
  expect(sent).toMatchObject([
    ['SHOP_C', { Type: 2, ShopId: 51, ShopItemId: 511 }],
    ['SHOP_C', { Type: 2, ShopId: 51, ShopItemId: 512 }],
    [TALK, [0, '提示', '元宝不足']],
  ]);
  // With none left the free slot changes to index 1.
  await answer({ 511: 0, 512: 1, 513: 1 });
  expect(ui.m_GetCoin_1.c1.selectedIndex).toBe(1);
});
