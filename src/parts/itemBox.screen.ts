import { create as message } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { BloodEquipDataSchema } from '../../generated/protocol/BloodEquip_pb.ts';
import { RuneInfoSchema } from '../../generated/protocol/Rune_pb.ts';
import { create } from '../platform/ui/component.ts';
import { prepare } from '../screens/testing.ts';
import { BloodEquipService } from '../state/BloodEquipService.ts';
import { EquipService } from '../state/EquipService.ts';
import { RuneService } from '../state/RuneService.ts';
import {
  type ItemBox,
  SetItemBoxComponent,
  setBloodEquipFrame,
  setEquipFrame,
  setRuneFrame,
} from './itemBox.ts';

let box: ItemBox;

prepare({
  tables: {
    UserProperty: [{ id: 1001, name: '元宝', quality: 4 }],
    item: [
      { id: 1001, icon: 1001 },
      { id: 20004, name: '高级招募令', quality: 3, icon: 20004 },
      { id: 100201, name: '关羽碎片', type: 1, quality: 6, race: 2, icon: 100201 },
      { id: 40105, icon: 40105 },
    ],
    equipment: [{ id: 40105, name: '青龙刀', type: 1, quality: 3, star: 2 }],
    card: [{ id: 201, name: '关羽', initStar: 5, camp: 2, type: 2 }],
    rune: [{ id: 4, name: '玉佩', type: 4 }],
    bloodBaseEquip: [{ id: 9, name: '龙血', star: 3, icon: 5212 }],
  },
});

beforeEach(() => {
  RuneService.instance.updateRuneData(message(RuneInfoSchema, { id: 'r1', defId: 4 }));
  const piece = { bloodEquipId: 'b1', itemId: 9, quality: 1 };
  BloodEquipService.instance.updateBloodEquips([message(BloodEquipDataSchema, piece)], 0);
  // one box for all, as the row of a list
  box ??= create('Comp_Frame_Item_Box');
  document.body.append(box.el);
});

/** What a player can see of it: colour, stars or camp, face or picture, name, count. */
function seen(): string {
  const visible = (el: HTMLElement, text: string | null) => (el.offsetParent ? text : '');
  const { cQuality, cIsStar, cCamp, comp_star, lab_name, lab_count, loader_type } = box;
  const face = getComputedStyle(loader_type, '::before').content;
  return [
    `colour ${cQuality.selectedIndex}`,
    cIsStar.selectedIndex === 1 && `camp ${cCamp.selectedIndex}`,
    comp_star.lab_star.offsetParent && `stars ${comp_star.lab_star.textContent}`,
    loader_type.url.replace(/.*\/|[?]v=.*/g, '') || face.replaceAll('"', '').replace('none', ''),
    lab_name.textContent!.replace('\n', '/'),
    visible(lab_count, lab_count.textContent),
  ]
    .filter(Boolean)
    .join(' ');
}

test.each([
  [10000, 1001, 25000, '', 'colour 4 item1001 元宝 2.5万'],
  [60000, 201, 1, '', 'colour 4 camp 2 201.webp 关羽'],
  [30000, 20004, 1, '0', 'colour 2 item20004 高级招/募令 0'],
  // the sixth colour is the last, the stars go on
  [30000, 100201, 30, '30/50', 'colour 5 camp 2 201.webp 关羽/碎片 30/50'],
  [40000, 40105, 2, '', 'colour 2 stars 2 item40105 青龙刀 2'],
  [70000, 'r1', 1, '', 'colour 3 item5104 玉佩'],
  [70000, 4, 1, '', 'colour 3 item5104 玉佩'],
  [90000, 'b1', 1, '', 'colour 3 stars 3 item5212 龙血'],
  [90000, 9, 1, '', 'colour 3 stars 3 item5212 龙血'],
  // nothing is left of the item that the box showed before
  [30000, 404, 9, '9', 'colour 0'],
  [12345, 1001, 9, '', 'colour 0'],
])('an item of type %i and id %s', (itemType, itemId, itemCount, countText, text) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  SetItemBoxComponent(box, { itemType, itemId, itemCount }, countText);
  expect(seen()).toBe(text);
});

test('what a hero wears shows without a count, an empty place says so', () => {
  setEquipFrame(box, EquipService.instance.GetConfig(40105)!);
  expect(seen()).toBe('colour 2 stars 2 item40105 青龙刀');
  setBloodEquipFrame(box, BloodEquipService.instance.getEquipById('b1')!);
  expect(seen()).toBe('colour 3 stars 3 item5212 龙血');
  setBloodEquipFrame(box, {});
  expect(seen()).toBe('colour 0 宝 无');
  setRuneFrame(box, RuneService.instance.GetConfig(4)!);
  expect(seen()).toBe('colour 3 item5104 玉佩');
});
