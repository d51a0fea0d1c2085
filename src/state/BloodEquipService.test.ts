/*
 * Checks how told pieces are joined with their table rows, how they are ordered and how a hero's
 * worn pieces are counted by suit. Three table rows are laid down before the service is taken from
 * ServiceManager, and both tests fill it through updateBloodEquips, as a server message would.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { BloodEquipDataSchema, HPBloodEquipRefineRetSchema } from '../../generated/protocol/BloodEquip_pb.ts';
import { giveTables } from '../config/testing.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { BloodEquipService } from './BloodEquipService.ts';
import { CardData } from './CardData.ts';
import { CardService } from './CardService.ts';
import { ServiceManager } from './ServiceManager.ts';

// Keeps the output quiet when a test asks for an id without a row, such as 404.
vi.spyOn(console, 'error').mockImplementation(() => {});

let service: BloodEquipService;
beforeEach(() => {
  giveTables({
    bloodBaseEquip: [
      { id: 1, part: 1, star: 3, suitId: 7, attrValue: '10,20,30' },
      { id: 2, part: 1, star: 4, suitId: 7, attrValue: '11,21,31' },
      { id: 3, part: 2, star: 1, suitId: 8, attrValue: '12,22,32' },
    ],
  });
  ServiceManager.add([BloodEquipService, CardService]);
  service = BloodEquipService.instance;
  forgetPlayer();
});

const piece = (bloodEquipId: string, itemId: number, quality = 1) =>
  create(BloodEquipDataSchema, { bloodEquipId, itemId, quality });
const sorted = () =>
  Object.values(service.equips)
    .sort(service.bloodSort)
    .map(equip => equip.id);

test('pieces are told with their kind; new ones come first until they are told again', () => {
  service.updateBloodEquips([piece('c', 3, 3), piece('a', 1), piece('x', 404), piece('b', 2)], 0);
  service.updateBloodEquips([piece('n', 3)], 1);
  expect(service.getEquipById('c')).toMatchObject({ quality: 3, attrValue: 32, part: 2, cardId: '' });
  // After n, c leads by quality 3; b and a tie on quality, part and suit, so star 4 goes before
  // star 3.
  expect(sorted()).toEqual(['n', 'c', 'b', 'a']);
  service.updateBloodEquips([piece('n', 3)], 0);
  expect(sorted()).toEqual(['c', 'b', 'a', 'n']);

  const refined = { bloodEquipId: 'a', refineData: { refineTime: 2 } };
  service.onBloodEquipRefineRet(create(HPBloodEquipRefineRetSchema, refined));
  expect(service.getEquipById('a')!.refineData!.refineTime).toBe(2);
});

test("a hero's pieces are counted by suit", () => {
  service.updateBloodEquips([piece('a', 1), piece('b', 2), piece('c', 3)], 0);
  const wears = (...ids: string[]) => Object.assign(new CardData(), { bloodEquips: ids.map(id => ({ id })) });
  // GetCardSuitData reads held.cards, so the heroes must land in that same object. The pieces a
  // and b give suit 7 twice and c gives suit 8 once; 'gone' and '0' match no piece and don't
  // count.
  Object.assign(CardService.instance.cards, { 1: wears('a', 'b', 'c', 'gone'), 2: wears('0', '0') });
  expect(['1', '2', '3'].map(id => service.GetCardSuitData(id))).toEqual([{ 7: 2, 8: 1 }, {}, undefined]);
});
