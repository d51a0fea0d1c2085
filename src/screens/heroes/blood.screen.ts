/*
 * Checks the bloodline page for a hero who wears two pieces and for one who wears none. The pieces
 * are put into the service and tied to the hero by their ids; the page is then placed on the
 * stage, given the hero and made visible. The checks read its lists and compare what the clicks
 * have sent.
 */
import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { BloodEquipDataSchema } from '../../../generated/protocol/BloodEquip_pb.ts';
import { CardInfo_BloodEquipInfoSchema } from '../../../generated/protocol/Card_pb.ts';
import { stage } from '../../platform/stage.ts';
import { texts } from '../../platform/testing.ts';
import { create as make } from '../../platform/ui/component.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { held } from '../../state/held.ts';
import { prepare } from '../testing.ts';
import { CompRoleBlood } from './CompRoleBlood.ts';

const sent = prepare({
  layouts: ['Panel_Role'],
  tables: {
    bloodBaseEquip: [
      { id: 11, part: 1, suitId: 7, name: '青龙血戒', attrType: 201, attrValue: '100' },
      { id: 12, part: 2, suitId: 7, name: '青龙血镯', attrType: 201, attrValue: '20' },
    ],
    bloodSuit: [{ id: 7, name: '青龙' }],
  },
  heroes: { guan: { name: '关羽' }, zhao: { name: '赵云' } },
});

function show(hero: string) {
  const page = new CompRoleBlood(make('Com_Role_Blood'));
  stage.el.append(page.ui.el);
  page.data = held.cards[hero];
  page.onVisible(true);
  return page.ui;
}

test("a hero's bloodline pieces add up, plain values before rates; a free place leads to those that he could wear", () => {
  const refined = (attrId: number, valueType: number, val: number) => ({ attrId, valueType, val });
  const pieces = [
    { bloodEquipId: 'a', itemId: 11, attrs: [refined(213, 1, 25), refined(201, 2, 25)] },
    { bloodEquipId: 'b', itemId: 12, attrs: [refined(201, 2, 10)] },
  ].map(({ attrs, ...piece }) =>
    create(BloodEquipDataSchema, { ...piece, quality: 1, refineData: { attrs } }),
  );
  BloodEquipService.instance.updateBloodEquips(pieces, 0);
  // The index serves as the part: 'a' goes to part 1, 'b' to part 2, and part 3 gets the id '0',
  // which the page treats as a free place. The first entry is skipped and only shifts the others
  // by one.
  for (const [part, id] of ['', 'a', 'b', '0'].entries())
    if (id) held.cards.guan.bloodEquips[part] = create(CardInfo_BloodEquipInfoSchema, { part, id });

  const ui = show('guan');
  expect(texts(ui.m_list_suit)).toEqual(['青龙x2']);
  // The plain attack values 100 and 20 make 120. The refined rates 25 and 10 make 35, shown as
  // 3.5% because they count in tenths of a percent, and they follow the values of type 1.
  expect(texts(ui.m_list_attr)).toEqual(['攻击120', '暴击率25%', '攻击3.5%']);
  ui.m_list_equip.row(0)!.el.click();
  // Row 0 is part 1, where a click shows the worn piece. Row 2 is the free part 3, where it opens
  // the choice of a new one instead.
  ui.m_list_equip.row(2)!.el.click();
  const place = { typeC1: 1, typeC2: 2, part: 3, cardId: 'guan', bloodId: null };
  expect(sent).toEqual([
    ['ID_OpenPanelBloodEquipInfo', { id: 'a', cardId: 'guan' }],
    ['ID_OpenPanelEquipChange', place],
  ]);

  const bare = show('zhao');
  expect([texts(bare.m_list_suit), texts(bare.m_list_attr)]).toEqual([[], []]);
});
