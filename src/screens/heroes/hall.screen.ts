import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import type { Component } from '../../platform/ui/component.ts';
import type { ConfirmRequest } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { held } from '../../state/held.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import type { PlanSlot } from './compose.ts';
import { PanelRoleChooseRoleMediator } from './PanelRoleChooseRoleMediator.ts';
import { PanelRoleInfoMediator } from './PanelRoleInfoMediator.ts';
import { PanelRoleShrineMediator } from './PanelRoleShrineMediator.ts';

const guan = { defId: 101, name: '关羽', camp: 2, type: 2, starMax: 13 };
const zhao = { defId: 102, name: '赵云', camp: 2, type: 2, starMax: 13 };
const [four, seven] = [
  { star: 4, starId: 10104 },
  { star: 7, starId: 10107 },
];
const sent = prepare({
  layouts: ['Panel_Role'],
  tables: {
    card: [
      { id: 101, name: '关羽', camp: 2, type: 2, initStar: 4, starBaseDefId: 10104 },
      { id: 102, name: '赵云', camp: 2, type: 2, initStar: 5, starBaseDefId: 10205 },
    ],
    cardStar: [
      { id: 10104, star: 4, nextId: 10105, resolveAward: '10000_1023_10' },
      {
        id: 10105,
        star: 5,
        cardCost: '101_4_1',
        otherCostUnSame: '0_3_2',
        itemCost: '10000_1002_50',
        desc: '等级上限,80,100|技能升至2级',
      },
      { id: 10107, star: 7, exchangenNum: 2, exchangeCost: '10000_1001_200' },
      { id: 10205, star: 5 },
    ],
    UserProperty: [{ id: 1001, name: '元宝' }],
  },
  player: { Coin: 100n, Gold: 100n },
  heroes: {
    a: { ...guan, ...four, level: 30 },
    b: { ...guan, ...four, level: 1 },
    c: { ...zhao, star: 3, level: 1 },
    d: { ...zhao, star: 3, level: 2 },
    e: { ...zhao, star: 3, level: 3 },
    old: { ...guan, ...seven, level: 90 },
    z1: { ...zhao, star: 5, starId: 10205 },
    z2: { ...zhao, star: 5, starId: 10205 },
    z3: { ...zhao, star: 5, starId: 10205 },
  },
});
const lineUp = (...heroes: string[]) => {
  const Roles = heroes.map((RoleId, i) => ({ RoleId, Pos: i + 1 }));
  MainPlayerData.LineUpInfo[1] = create(LineUpInfoSchema, { Index: 1, Roles });
};
/** Taps whoever has that id, in a list of heroes. */
function tap(list: { rows: readonly Component[] }, id: string) {
  list.rows.find(({ data }) => (data as { id: string }).id === id)!.el.click();
}
const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];
const leaves = (hero: string) => [
  'ID_OpenPanelInfoConfirm',
  [1, '提示', '该武将已在阵容中上阵，是否要下阵', GlobalVas.Confirm_New_Type3, hero, undefined, undefined],
];

async function openStars(id: string) {
  const screen = new PanelRoleInfoMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRoleInfo, { type: 0, card: held.cards[id] });
  ui.m_tabs.row(1)!.el.click();
  const page = ui.m_comp_star;
  const counts = () => page.m_list_slot.rows.map(({ bar }) => bar.dataset.title);
  sent.length = 0;
  return { screen, ui, page, counts };
}
const slot = (row: Component) => row.data as PlanSlot;

test("a star takes whom the player chooses, and forgets a choice that is gone or another hero's", async () => {
  const { screen, ui, page, counts } = await openStars('a');
  expect(counts()).toEqual(['1/1', '2/2']);
  page.m_list_slot.row(1)!.el.click();
  const picker = new PanelRoleChooseRoleMediator();
  const chooser = await tell(picker, IDs.ID_OpenPanelRoleChoose, {
    type: 0,
    cardId: 'a',
    compose: slot(page.m_list_slot.row(1)!),
  });
  expect(chooser.m_lab_count.textContent).toBe('已选择：2/2');
  // one more than it takes is not chosen
  tap(chooser.m_list_role, 'e');
  expect(chooser.m_lab_count.textContent).toBe('已选择：2/2');
  tap(chooser.m_list_role, 'c');
  tap(chooser.m_list_role, 'e');
  chooser.m_btn_ok.click();
  await tell(screen, IDs.ID_UpdateStarCardCostData);
  sent.length = 0;
  page.m_btn_up.click();
  const asked = {
    OprCardId: 'a',
    CardCostIds: ['b'],
    OtherCardCostSameIds: [],
    OtherCardCostUnSameIds: ['d', 'e'],
  };
  expect(sent).toEqual([['CARD_STAR_UP_C', asked]]);

  // the news of the heroes may come before the answer
  delete held.cards.e;
  await tell(screen, IDs.ID_HPCardInfoSync);
  expect(counts()).toEqual(['1/1', '2/2']);
  expect(slot(page.m_list_slot.row(1)!).data.ids).toEqual(['c', 'd']);
  // at his last star there is no such page
  Object.assign(held.cards.a, { star: 5, starId: 10105 });
  await tell(screen, IDs.ID_HPCardInfoSync, 'a');
  expect([page.el.hidden, ui.m_comp_level.el.hidden]).toEqual([true, false]);
});

test('nobody is given who fights, sits in another place or is the one who rises', async () => {
  lineUp('b', 'c');
  const { page, counts } = await openStars('a');
  expect(counts()).toEqual(['0/1', '2/2']);
  page.m_btn_up.click();
  expect(sent).toEqual([notice('请选择材料武将')]);
  page.m_list_slot.row(0)!.el.click();
  const picker = new PanelRoleChooseRoleMediator();
  const compose = slot(page.m_list_slot.row(0)!);
  const chooser = await tell(picker, IDs.ID_OpenPanelRoleChoose, { type: 0, cardId: 'a', compose });
  expect(chooser.m_list_role.rows.map(({ data }) => (data as { id: string }).id)).toEqual(['b']);
  sent.length = 0;
  tap(chooser.m_list_role, 'b');
  expect(sent).toEqual([leaves('b')]);
  lineUp('c');
  await tell(picker, IDs.ID_UpdatePlayerLineUpList);
  tap(chooser.m_list_role, 'b');
  // a tap beside the window changes nothing, the cross leaves the place empty
  picker.Show(false);
  expect(compose.data.ids).toEqual([]);
  compose.data.ids = ['b'];
  await tell(picker, IDs.ID_OpenPanelRoleChoose, { type: 0, cardId: 'a', compose });
  picker.UIBtnClose();
  expect(compose.data.ids).toEqual([]);
});

test("a new star is celebrated, in nobody's way", async () => {
  const { screen } = await openStars('a');
  const scene = () => document.querySelector('.Com_Role_New_Star');
  const rise = () => {
    held.cards.a.star++;
    screen.handleNotification({ name: IDs.ID_HPCardInfoSync, body: 'a' });
    expect(scene()?.textContent).toContain(String(held.cards.a.star));
  };
  rise();
  clock.step(2000);
  expect(scene()).toBeNull();
  rise();
  stage.el.dispatchEvent(new Event('pointerdown'));
  expect(scene()).toBeNull();
});

async function openHall(tab: number) {
  const screen = new PanelRoleShrineMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRoleShrine);
  ui.m_tabs.row(tab)!.el.click();
  await tell(screen, IDs.ID_HPCardInfoSync);
  sent.length = 0;
  return { screen, ui };
}

test('the hall raises the best who is free, and asks for nothing while there is none', async () => {
  const { screen, ui } = await openHall(0);
  ui.m_compose.m_btn_ok.click();
  const asked = {
    OprCardId: 'a',
    CardCostIds: ['b'],
    OtherCardCostSameIds: [],
    OtherCardCostUnSameIds: ['c', 'd'],
  };
  expect(sent).toEqual([['CARD_STAR_UP_C', asked]]);
  // the dot before the hall goes by the purse, too
  const isLit = () => ui.m_compose.m_btn_ok.hasAttribute('data-red');
  expect(isLit()).toBe(true);
  MainPlayerData.PlayerInfo!.Coin = 49n;
  await tell(screen, IDs.ID_UpdateHPPlayerInfoSync);
  expect(isLit()).toBe(false);
  lineUp('a', 'b');
  await tell(screen, IDs.ID_UpdatePlayerLineUpList);
  sent.length = 0;
  ui.m_compose.m_btn_ok.click();
  expect(sent).toEqual([notice('请选择材料武将')]);
});

test('a hero becomes another for enough heroes of one kind and the price', async () => {
  const { screen, ui } = await openHall(1);
  const press = () => {
    sent.length = 0;
    ui.m_exchange.m_btn_ok.click();
    return sent;
  };
  expect(press()).toEqual([notice('武将数量不足')]);
  await tell(screen, IDs.ID_UpdateCardExchangeInfo, ['z1', 'z2']);
  expect(ui.m_exchange.m_next.m_name.textContent).toBe('赵云');
  expect(press()).toEqual([notice('元宝不足')]);
  MainPlayerData.PlayerInfo!.Gold = 200n;
  expect(press()).toEqual([['CARD_EXCHANGE_C', { oprCardId: 'old', objCardIds: ['z1', 'z2'] }]]);
  // he fights now
  lineUp('old');
  await tell(screen, IDs.ID_UpdatePlayerLineUpList);
  expect(press()).toEqual([notice('需要选择要转换的武将。')]);
  tap(ui.m_exchange.m_list_role, 'old');
  expect(sent.at(-1)).toEqual(leaves('old'));
});

test('heroes are given up whom nobody needs, with what they bring before the player; rare ones not unasked', async () => {
  lineUp('a');
  const { ui } = await openHall(2);
  const page = ui.m_sacrifice;
  expect(page.m_list_role.rows.length).toBe(2);
  page.m_btn_auto.click();
  expect(page.m_lab_count.textContent).toBe('已选择：1/15');
  expect(page.m_list_reward.rows.map(({ data }) => data)).toEqual([
    { itemType: 10000, itemId: 1023, itemCount: 10 },
  ]);
  tap(page.m_list_role, 'a');
  page.m_btn_ok.click();
  const [, question] = sent[1] as [string, ConfirmRequest];
  expect(sent).toEqual([leaves('a'), ['ID_OpenPanelInfoConfirm', question]]);
  expect(question[2]).toContain('4星关羽');
  question[5]!();
  expect(sent.at(-1)).toEqual(['CARD_RESOLVE_C', { cardIds: ['b'] }]);
});
