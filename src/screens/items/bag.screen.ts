import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { RuneInfoSchema } from '../../../generated/protocol/Rune_pb.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { hold } from '../../state/held.ts';
import { RuneService } from '../../state/RuneService.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelBagMainMediator } from './PanelBagMainMediator.ts';
import { PanelBagUseCountMediator } from './PanelBagUseCountMediator.ts';

const sent = prepare({
  layouts: ['Panel_Bag'],
  tables: {
    item: [
      { id: 20001, name: '重铸石', quality: 4, shortDesc: '0' },
      { id: 21001, name: '铜钱袋', quality: 2, type: 2, containItem: 21001, shortDesc: '铜钱' },
      { id: 21041, name: '自选箱', quality: 4, type: 3, containItem: 21041, shortDesc: '0' },
      { id: 120501, name: '关羽碎片', quality: 5, type: 1, num: 50, sellItem: '10000_1018_8' },
      { id: 190500, name: '五星碎片', quality: 5, type: 1, num: 50, sellItem: '10000_1018_8' },
      { id: 190601, name: '魔魂碎片', quality: 5, type: 1, num: 50, sellItem: '10000_1018_8' },
    ],
    drop: [
      { id: 21001, dropAward: '10000_1002_10000' },
      { id: 21041, dropAward: '30000_20001_5,30000_21001_3,40000_40101_1' },
    ],
    rune: [{ id: 1, name: '青铜爵', type: 1 }],
    equipment: [{ id: 40101, name: '柴刀', type: 1, coinValue: '10000_1002_50' }],
  },
  player: { cardMaxCount: 2 },
  items: { 20001: 5, 21001: 2, 21041: 4 },
});

const fragments = (ItemId: number, Count: number) => hold('itemRoles', { ItemId, Count });
let bag: PanelBagMainMediator;
beforeEach(() => {
  bag = new PanelBagMainMediator();
});

test('the bag lists what there is, keeps the choice, and shows what the server tells', async () => {
  const ui = await tell(bag, IDs.ID_OpenPanelBag);
  const names = () => ui.m_list_item.rows.map(row => row.lab_name.textContent);
  const tabs = () => ui.m_list_tags.rows.map(row => row.title.textContent);
  expect([tabs(), names()]).toEqual([['道具'], ['重铸石', '自选箱', '铜钱袋']]);
  ui.m_list_item.row(1)!.el.click();
  expect(ui.m_comp_item.lab_name.textContent).toBe('自选箱');

  give({ items: { 20001: 0, 40101: 2 } });
  bag.handleNotification({ name: IDs.ID_UpdateItemInfo, body: undefined });
  clock.step();
  expect([tabs(), names()]).toEqual([
    ['道具', '装备'],
    ['自选箱', '铜钱袋'],
  ]);
  expect([ui.m_list_item.selectedIndex, ui.m_comp_item.lab_name.textContent]).toEqual([0, '自选箱']);

  // the last of a kind is used up, or the player is led to where there is nothing
  await tell(bag, IDs.ID_OpenPanelBag, 1);
  give({ items: { 40101: 0 } });
  bag.handleNotification({ name: IDs.ID_HPEquipNewInfoSync, body: undefined });
  clock.step();
  expect([tabs(), names(), ui.m_comp_equip.el.checkVisibility()]).toEqual([['道具', '装备'], [], false]);
});

test('when the chosen thing is used up, the next is chosen, not the best that there is', async () => {
  give({ items: { 20001: 0 } });
  const ui = await tell(bag, IDs.ID_OpenPanelBag);
  const after = (items: Record<number, number>) => {
    give({ items });
    bag.handleNotification({ name: IDs.ID_UpdateItemInfo, body: undefined });
    clock.step();
    return [ui.m_list_item.selectedIndex, ui.m_comp_item.lab_name.textContent];
  };
  // what he has taken out of a box now lies before it
  expect(after({ 21041: 0, 20001: 5 })).toEqual([1, '铜钱袋']);
  expect(after({ 21001: 0 })).toEqual([0, '重铸石']);
});

test('a long bag makes only the rows in view', async () => {
  for (let id = 1; id <= 2000; id++)
    RuneService.instance.updateRuneData(create(RuneInfoSchema, { id: String(id), defId: 1 }));
  const { m_list_item: list } = await tell(bag, IDs.ID_OpenPanelBag, 3);
  expect(list.count).toBe(2000);
  expect(list.rows.length).toBeLessThan(100);
});

test('one is used at once, of more the player is asked how many', async () => {
  const ui = await tell(bag, IDs.ID_OpenPanelBag);
  ui.m_list_item.row(2)!.el.click();
  ui.m_comp_item.m_btn_use.click();
  const itemInfo = { itemType: 30000, itemId: 21001, itemCount: 2 };
  expect(sent).toEqual([['ID_OpenPanelBagUseCount', { type: 0, itemInfo }]]);
  sent.length = 0;
  give({ items: { 21001: 1 } });
  bag.handleNotification({ name: IDs.ID_UpdateItemInfo, body: undefined });
  clock.step();
  ui.m_comp_item.m_btn_use.click();
  expect(sent).toEqual([['ITEM_USE_C', { ItemId: 21001, ItemCount: 1 }]]);
});

test('out of some boxes the player takes one thing', async () => {
  const ui = await tell(bag, IDs.ID_OpenPanelBag);
  ui.m_list_item.row(1)!.el.click();
  const { m_btn_use, m_list_reward: rewards } = ui.m_comp_item;
  const take = (index?: number) => {
    sent.length = 0;
    if (index !== undefined) rewards.row(index)!.el.click();
    m_btn_use.click();
    return sent;
  };
  m_btn_use.click();
  expect(take()).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', '请从以下奖励中选择一个']]]);
  expect(take(0)).toEqual([['ITEM_USE_C', { ItemId: 21041, ItemCount: 1 }]]);
  expect(take(2)).toEqual([['ITEM_USE_C', { ItemId: 21041, ItemCount: 1, ChooseIndex: 2 }]]);
});

test.each([
  [120501, 50, { resolve: true, view: true, compose: true }],
  [120501, 49, { resolve: true, view: true, compose: false }],
  [190500, 50, { resolve: true, view: false, compose: true }],
  [190601, 50, { resolve: false, view: false, compose: true }],
])('fragments %i, of which there are %i', async (id, count, can) => {
  fragments(id, count);
  const { m_btn_resolve, m_btn_view, m_btn_compose } = (await tell(bag, IDs.ID_OpenPanelBag, 2)).m_comp_role;
  const [resolve, view] = [m_btn_resolve, m_btn_view].map(button => button.checkVisibility());
  expect({ resolve, view, compose: !m_btn_compose.disabled }).toEqual(can);
});

const WRONG = '数字不合法。';
const TOO_MANY = '超过最大使用数量。';
const NO_ROOM = expect.stringContaining('武将空间数量不足');
const [USE, COMPOSE, RESOLVE, SELL] = [0, 1, 2, 3];
test.each([
  [USE, 21001, 2, '2', ['ITEM_USE_C', { ItemId: 21001, ItemCount: 2 }]],
  [USE, 21001, 2, '3', TOO_MANY],
  [USE, 21001, 2, '', WRONG],
  [USE, 21001, 2, '1.5', WRONG],
  [COMPOSE, 120501, 49, '0', WRONG],
  [COMPOSE, 120501, 150, '2', ['ITEM_USE_C', { ItemId: 120501, ItemCount: 2 }]],
  [COMPOSE, 120501, 150, '3', NO_ROOM],
  [COMPOSE, 120501, 150, '4', TOO_MANY],
  [RESOLVE, 120501, 49, '49', ['ITEM_SELL_C', { ItemId: 120501, Count: 49 }]],
  [SELL, 40101, 6, '6', ['EQUIP_NEW_SELL_C', { defId: 40101, num: 6 }]],
  [SELL, 40101, 6, '7', TOO_MANY],
])('deed %i with %i, of which there are %i: %s', async (type, itemId, itemCount, count, answer) => {
  const itemInfo = { itemType: type === SELL ? 40000 : 30000, itemId, itemCount };
  give({ items: { [itemId]: itemCount } });
  const dialog = new PanelBagUseCountMediator();
  const ui = await tell(dialog, IDs.ID_OpenPanelBagUseCount, { type, itemInfo });
  ui.m_comp_input_count.m_input_count.value = count;
  const { m_btn_use, m_btn_compose, m_btn_resolve, m_btn_sell } = ui;
  [m_btn_use, m_btn_compose, m_btn_resolve, m_btn_sell][type].click();
  const isRefused = !Array.isArray(answer);
  expect(sent).toEqual([
    isRefused ? ['ID_OpenPanelInfoConfirm', expect.arrayContaining(['提示', answer])] : answer,
  ]);
  expect(dialog.isOpen).toBe(isRefused);
});

test('the buttons beside the number keep it between one and all', async () => {
  const itemInfo = { itemType: 30000, itemId: 120501, itemCount: 120 };
  give({ items: { 120501: 120 } });
  const ui = await tell(new PanelBagUseCountMediator(), IDs.ID_OpenPanelBagUseCount, { type: 1, itemInfo });
  const { m_input_count, m_btn_add, m_btn_sub } = ui.m_comp_input_count;
  const after = (...buttons: HTMLElement[]) => {
    for (const button of buttons) button.click();
    return m_input_count.value;
  };
  expect([after(), after(m_btn_add), after(m_btn_sub), after(m_btn_sub)]).toEqual(['2', '2', '1', '1']);
});

test('some have gone while the player thinks how many: his number stays, but is too large', async () => {
  const itemInfo = { itemType: 40000, itemId: 40101, itemCount: 6 };
  give({ items: { 40101: 6 } });
  const dialog = new PanelBagUseCountMediator();
  const ui = await tell(dialog, IDs.ID_OpenPanelBagUseCount, { type: SELL, itemInfo });
  ui.m_comp_input_count.m_input_count.value = '5';
  give({ items: { 40101: 4 } });
  dialog.handleNotification({ name: IDs.ID_HPEquipNewInfoSync, body: undefined });
  clock.step();
  expect([ui.m_com_item.el.textContent, ui.m_comp_input_count.m_input_count.value]).toEqual([
    expect.stringContaining('4'),
    '5',
  ]);
  ui.m_btn_sell.click();
  expect(sent).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', TOO_MANY]]]);
});
