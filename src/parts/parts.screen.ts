import { expect, test, vi } from 'vitest';
import { stage } from '../platform/stage.ts';
import { drawn, show, tap } from '../platform/testing.ts';
import { create } from '../platform/ui/component.ts';
import { prepare } from '../screens/testing.ts';
import { give } from '../state/testing.ts';
import { GlobalUtils } from './GlobalUtils.ts';

const sent = prepare({
  tables: {
    card: [{ id: 203, name: '关羽', camp: 2, type: 2 }],
    monsters: [{ id: 203, name: '黄巾力士', camp: 4, type: 3 }],
    cardStar: [{ id: 20307, star: 7 }],
    cardLv: [{ id: 60, lv: 60 }],
    item: [{ id: 20004, name: '招募令' }],
    rune: [2, 3, 2].map((type, i) => ({ id: i + 1, type })),
  },
  player: { Coin: 3500000n },
});

const GREEN = 'rgb(102, 255, 102)';
const ORANGE = 'rgb(255, 102, 0)';

test.each([
  ['Comp_Cost', [10000, 1002, 2000000], '200万', GREEN],
  ['Comp_Cost', [10000, 1002, 4000000], '400万', ORANGE],
  ['Comp_Cost_Owned', [10000, 1002, 2000000], '200万/350万', GREEN],
  ['Comp_Cost_Name', [30000, 20004, 10], '招募令10', undefined],
] as const)('%s of %j', async (layout, [itemType, itemId, itemCount], text, color) => {
  const cost = create(layout);
  stage.el.replaceChildren(cost.el);
  // a screen draws itself many times; a tap still opens one window
  for (let i = 0; i < 2; i++) GlobalUtils.setCostItemInfo(cost, { itemType, itemId, itemCount });
  expect(cost.el.textContent).toBe(text);
  expect(cost.lab_count.querySelector('span')?.style.color).toBe(color);
  await drawn();
  await tap(cost.el);
  expect(sent).toEqual([['ID_OpenPanelInfoItem', [itemType, itemId]]]);
});

test('what cannot pay leaves the price that stood there', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const cost = create('Comp_Cost');
  GlobalUtils.setCostItemInfo(cost, { itemType: 10000, itemId: 1002, itemCount: 5 });
  GlobalUtils.setCostItemInfo(cost, { itemType: 40000, itemId: 40101, itemCount: 9 });
  expect(cost.el.textContent).toBe('5');
  expect(log).toHaveBeenCalledOnce();
});

test('each kind of item has its window, bloodline equipment none', () => {
  for (const type of [10000, 30000, 40000, 60000, 70000, 80000, 90000]) GlobalUtils.showItemTips(type, 5);
  expect(sent).toEqual([
    ['ID_OpenPanelInfoItem', [10000, 5]],
    ['ID_OpenPanelInfoItem', [30000, 5]],
    ['ID_OpenPanelInfoEquip', 5],
    ['ID_OpenPanelInfoItem', [60000, 5]],
    ['ID_OpenPanelInfoRune', [0, 5]],
    ['ID_OpenPanelInfoItem', [80000, 5]],
  ]);
});

test.each([
  [201, 15, 1, '攻击15'],
  [213, 15, 1, '暴击率15%'],
  [201, 15, 2, '攻击1.5%'],
])('attribute %i: %i of kind %i', (id, value, kind, text) => {
  const row = create('Comp_Attr');
  GlobalUtils.setAttrItem(row, id, value, 0, kind);
  expect(row.el.textContent).toBe(text);
});

const own = { name: '关云长', camp: 2, type: 3, level: 50, resonancelevel: 0, star: 5 };
const lent = { ...own, resonancelevel: 88 };
const frames = {
  setFrameRoleRect: 'Comp_Hero_Rect',
  setFrameSetFightNew: 'Comp_Hero_Line_Up',
  setFrameHero: 'Comp_Hero_Head',
} as const;

test.each([
  ['setFrameRoleRect', own, '关云长 Lv.50 护卫 5', 'rgb(255, 255, 255)'],
  ['setFrameRoleRect', lent, '关云长 Lv.88 护卫 5', 'rgb(1, 129, 26)'],
  ['setFrameRoleRect', undefined, '关羽 Lv.60 猛将 7', ''],
  ['setFrameSetFightNew', own, '关云长 5 50级', 'rgb(0, 0, 0)'],
  ['setFrameSetFightNew', lent, '关云长 5 88级', 'rgb(0, 153, 255)'],
  // who is not the player's is an enemy there
  ['setFrameSetFightNew', undefined, '黄巾力士 7 60级', ''],
  ['setFrameHero', lent, '关云长 5 Lv.88', ''],
  ['setFrameHero', undefined, '关羽 7 Lv.60', ''],
] as const)('%s: %o', (fill, hero, text, color) => {
  if (hero) give({ heroes: { a1: hero } });
  const frame = create(frames[fill]);
  GlobalUtils[fill](frame as never, { Id: 'a1', DefId: 203, StarDefId: 20307, LvDefId: 60 });
  stage.el.replaceChildren(frame.el);
  const texts = [...frame.el.querySelectorAll('[name]:not(:has([name]))')].map(el => el.textContent);
  expect(texts.filter(Boolean).join(' ')).toBe(text);
  expect(frame.el.querySelector<HTMLElement>('[name="m_lv"], [name="m_lab_level"]')?.style.color).toBe(color);
});

test('the camp to come cannot be chosen', async () => {
  const { camps } = show(
    '<template id="Test_Camps"><div><ul name="camps" data-row="Comp_Camp_Tab"></ul></div></template>',
  );
  camps.fill([1, 2], () => {});
  camps.onChoose = () => {};
  GlobalUtils.setCampTagStyle({ m_n6: camps.row(1) });
  await drawn();
  await tap(camps.row(0).el);
  await tap(camps.row(1).el);
  expect(camps.selectedIndex).toBe(0);
  expect(sent).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', '神秘阵营，敬请期待']]]);
});

test('runes of the highest grade stand first, equal ones as they stood', () => {
  const runes = [1, 2, 3].map(defId => ({ defId }));
  expect(runes.sort(GlobalUtils.runeSort).map(({ defId }) => defId)).toEqual([2, 1, 3]);
});
