import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { BloodEquipDataSchema } from '../../../generated/protocol/BloodEquip_pb.ts';
import { type RuneInfo, RuneInfoSchema } from '../../../generated/protocol/Rune_pb.ts';
import { clock } from '../../platform/clock.ts';
import { drawn } from '../../platform/testing.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { RuneService } from '../../state/RuneService.ts';
import { give } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelBagMainMediator } from './PanelBagMainMediator.ts';
import { PanelBagSelectItemMediator } from './PanelBagSelectItemMediator.ts';
import { PanelBloodEquipRecastMediator } from './PanelBloodEquipRecastMediator.ts';
import { PanelEquipChangeMediator } from './PanelEquipChangeMediator.ts';
import { PanelRuneRecastMediator } from './PanelRuneRecastMediator.ts';

const sent = prepare({
  layouts: ['Panel_Bag', 'Panel_Equip'],
  tables: {
    UserProperty: [
      { id: 1001, name: '元宝' },
      { id: 1002, name: '铜钱' },
    ],
    equipment: [1, 2, 3].map(grade => ({
      id: 40100 + grade,
      name: '刀',
      type: 1,
      attr: `201_1_${100 * grade}${grade === 2 ? ',213_2_55' : ''}`,
    })),
    rune: [1, 2, 3, 6].map(type => ({
      id: type,
      name: '玉',
      type,
      recastCost: '10000_1001_999,10000_1002_50',
      luckRecastCost: type > 1 ? '10000_1002_500' : '',
    })),
    runeCompound: [2, 3, 4, 5].map(num => ({
      id: num,
      runeId: 1,
      num,
      pro: 20 * num,
      cost: '10000_1002_60',
      compoundId: 2,
    })),
    bloodBaseEquip: [{ id: 7, name: '血戒', part: 1, suitId: 1, resetPrice: '10000_1002_5' }],
    bloodSuit: [{ id: 1, name: '青龙', num: '2,4' }],
  },
  player: { Coin: 100n },
  heroes: { guan: { type: 2, weapons: 40102 } },
});

const rune = (id: string, defId: number, fields: MessageInitShape<typeof RuneInfoSchema> = {}) =>
  RuneService.instance.updateRuneData(create(RuneInfoSchema, { id, defId, ...fields }));
const notice = (text: string) => ['ID_OpenPanelInfoConfirm', [0, '提示', text]];
const answer = (act: () => void) => {
  sent.length = 0;
  act();
  return sent;
};

test('what is worn stands beside what could be, with each gain and loss', async () => {
  give({ items: { 40101: 1, 40102: 3, 40103: 1 } });
  const place = { typeC1: 0, typeC2: 0, part: 1, cardId: 'guan', equipId: 40102 };
  const screen = new PanelEquipChangeMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelEquipChange, place);
  const rows = ui.m_list.rows.map(row => [
    row.m_list_attr.rows.map(({ value, change }) => `${value.textContent} ${change.textContent}`),
    row.m_lab_lost.textContent,
  ]);
  expect(rows).toEqual([
    [['300 +100'], '失去 暴击率5.5%'],
    [['100 -100'], '失去 暴击率5.5%'],
  ]);
  expect(ui.m_worn.m_list_attr.rows.map(({ value }) => value.textContent)).toEqual(['200', '5.5%']);
  expect(answer(() => ui.m_list.row(0)!.m_btn.click())).toEqual([
    ['EQUIP_NEW_OPR_C', { EquipId: 40103, CardId: 'guan', Type: 1 }],
  ]);
  expect(screen.isOpen).toBe(false);
});

test('a treasure that somebody wears is no choice; the second place has a number of its own', async () => {
  rune('worn', 3, { part: 1 });
  rune('low', 1);
  rune('high', 2);
  const place = { typeC1: 1, typeC2: 1, part: 6, cardId: 'guan' };
  const ui = await tell(new PanelEquipChangeMediator(), IDs.ID_OpenPanelEquipChange, place);
  expect(ui.m_list.count).toBe(2);
  expect(answer(() => ui.m_list.row(0)!.m_btn.click())).toEqual([
    ['RUNE_EQUIP_C', { cardId: 'guan', runeId: 'high', part: 2, opType: 1 }],
  ]);
});

test('a treasure is cast for coins; the window shows what the server tells of it', async () => {
  const attribute = (value: number) => ({ id: 201, type: 2, value });
  rune('r', 2, { AttributeData: [attribute(125)] });
  const screen = new PanelRuneRecastMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelRuneRecast, { itemId: 'r' });
  const result = () => ui.m_list_attr_new.rows.map(row => [row.value.textContent, row.trend.selectedIndex]);
  expect([ui.m_list_attr.row(0)!.value.textContent, result()]).toEqual(['12.5%', [['????', 0]]]);
  // the server alone counts 元宝
  const recast = (isLuck: number) => ['RUNE_RECAST_C', { runeId: 'r', isLuck, chooseSkillId: 0 }];
  expect(answer(() => ui.m_btn_recast.click())).toEqual([recast(0)]);
  underWay.forget();
  await drawn();
  ui.m_check_luck.click();
  expect(answer(() => ui.m_btn_recast.click())).toEqual([notice('铜钱不足')]);
  MainPlayerData.PlayerInfo!.Coin = 500n;
  expect(answer(() => ui.m_btn_recast.click())).toEqual([recast(1)]);

  rune('r', 2, { AttributeData: [attribute(125)], TempAttributeData: [attribute(90)] });
  screen.handleNotification({ name: IDs.ID_UpdateRunesData, body: undefined });
  clock.step();
  expect([ui.m_btn_save.checkVisibility(), result()]).toEqual([true, [['9%', 2]]]);

  // the box is remembered, but this one knows no luck
  rune('plain', 1);
  await tell(screen, IDs.ID_OpenPanelRuneRecast, { itemId: 'plain' });
  const [[, fields]] = answer(() => ui.m_btn_recast.click()) as [string, object][];
  expect([ui.m_lucky.hidden, fields]).toEqual([true, { runeId: 'plain', isLuck: 0, chooseSkillId: 0 }]);

  RuneService.instance.deleteRuneData('plain');
  screen.handleNotification({ name: IDs.ID_UpdateRunesData, body: undefined });
  clock.step();
  expect(screen.isOpen).toBe(false);
});

test('one or two attributes of a bloodline piece can be kept, for a price', async () => {
  const attrs = [1, 2, 2].map((valueType, i) => ({ attrId: 201 + i, valueType, val: 30 }));
  const piece = { bloodEquipId: 'b', itemId: 7, quality: 3, cardId: '', refineData: { attrs } };
  BloodEquipService.instance.updateBloodEquips([create(BloodEquipDataSchema, piece)], 0);
  const screen = new PanelBloodEquipRecastMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelBloodEquipRecastInfo, 'b');
  const state = () => [
    ui.m_list_attr_new.rows.map(row => row.title.textContent! + row.value.textContent).join(' '),
    ui.m_list_cost.rows.map(row => row.lab_count.text).join(' '),
  ];
  const lock = (place: number) => ui.m_list_attr.row(place)!.lock.click();
  expect(state()).toEqual(['随机??? 随机??? 随机???', '5/100']);
  lock(2);
  expect(state()).toEqual(['随机??? 随机??? 防御???%', '5/100 50/0']);
  lock(0);
  expect(state()).toEqual(['攻击??? 随机??? 防御???%', '5/100 200/0']);
  expect(answer(() => lock(1))).toEqual([notice('最多只能锁定两条属性。')]);
  expect(answer(() => ui.m_btn_recast.click())).toEqual([
    ['BLOOD_EQUIP_REFINE_C', { bloodEquipId: 'b', lockedPoses: [0, 2] }],
  ]);
  // what is kept now, he has not locked
  attrs[2].val = 31;
  BloodEquipService.instance.updateBloodEquips([create(BloodEquipDataSchema, piece)], 0);
  screen.handleNotification({ name: IDs.ID_HPBloodEquipRefineRet, body: undefined });
  clock.step();
  expect(state()).toEqual(['攻击??? 随机??? 随机???', '5/100 50/0']);
  lock(0);
  expect(state()).toEqual(['随机??? 随机??? 随机???', '5/100']);
});

const many = (defId: number, count: number) => {
  for (let i = 0; i < count; i++) rune(`${defId}-${i}`, defId);
};

test('who makes one thing after another goes on, also when the one that he had chosen is used up', async () => {
  many(1, 2);
  give({ items: { 40101: 6, 40102: 1, 40103: 1 } });
  const bag = new PanelBagMainMediator();
  const after = (use: () => void) => {
    use();
    bag.handleNotification({ name: IDs.ID_UpdateRunesData, body: undefined });
    clock.step();
  };
  const { m_comp_equip: pieces, m_list_item } = await tell(bag, IDs.ID_OpenPanelBag, 1);
  pieces.m_btn_quick_compose.click();
  after(() => give({ items: { 40101: 0 } }));
  expect(pieces.m_btn_make_all.checkVisibility()).toBe(true);
  // he wants to see another one
  m_list_item.row(1)!.el.click();
  expect(pieces.m_btn_make_all.checkVisibility()).toBe(false);
  const { m_comp_rune: fire } = await tell(bag, IDs.ID_OpenPanelBag, 3);
  fire.m_btn_compose.click();
  after(() => RuneService.instance.deleteRuneData('1-0'));
  expect(fire.m_btn_make.checkVisibility()).toBe(true);
});

test('up to five treasures of a kind become a better one', async () => {
  many(1, 6);
  many(2, 1);
  const ui = (await tell(new PanelBagMainMediator(), IDs.ID_OpenPanelBag, 3)).m_comp_rune;
  ui.m_btn_compose.click();
  expect(answer(() => ui.m_btn_make.click())).toEqual([notice('珍宝数量不足，至少需要2个珍宝。')]);
  // nothing is made of these
  RuneService.instance.runeComposeIds = ['2-0', '2-0'];
  expect(answer(() => ui.m_btn_make.click())).toEqual([notice('这种珍宝无法继续合成。')]);
  ui.m_btn_auto_add.click();
  expect(ui.m_lab_success.textContent).toBe('成功率：100%');
  const runeIds = [0, 1, 2, 3, 4].map(i => `1-${i}`);
  const tapTwice = () => {
    ui.m_btn_make.click();
    ui.m_btn_make.click();
  };
  expect(answer(tapTwice)).toEqual([['RUNE_COMPOUND_C', { runeIds }]]);
});

test('the player picks them himself, all of one kind', async () => {
  many(1, 6);
  many(2, 1);
  many(6, 1);
  const ui = await tell(new PanelBagSelectItemMediator(), IDs.ID_OpenPanelBagSelectItem);
  const tap = (id: string) =>
    answer(() => ui.m_list_item.rows.find(row => (row.data as RuneInfo).id === id)!.el.click());
  expect(ui.m_list_item.count).toBe(7);
  // some are out of view
  ui.m_list_item.scrollToEnd();
  await drawn();
  expect(tap('1-3')).toEqual([]);
  expect(tap('2-0')).toEqual([notice('必须选择同一种珍宝。')]);
  for (const id of ['1-0', '1-1', '1-2', '1-4']) tap(id);
  expect(tap('1-5')).toEqual([notice('材料已满')]);
  tap('1-3');
  tap('1-5');
  ui.m_btn_ok.click();
  expect(RuneService.instance.runeComposeIds).toEqual(['1-0', '1-1', '1-2', '1-4', '1-5']);
});
