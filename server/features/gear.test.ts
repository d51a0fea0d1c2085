/*
 * Checks that the server composes and refines equipment as the client expects. The first test
 * compares the client's forecast with what the server then takes and gives. The second follows a
 * bloodline piece from refused and paid refining to saving, with the new attributes kept apart
 * until then.
 */
import { expect, test } from 'vitest';
import {
  SQBLOOD_EQUIP_REFINE_C,
  SQBLOOD_EQUIP_REFINE_SAVE_C,
  SQEQUIP_NEW_COMPOUND_C,
} from '../../src/net/requests/items.ts';
import { composePart } from '../../src/screens/items/composing.ts';
import { BloodEquipService } from '../../src/state/BloodEquipService.ts';
import { EquipService } from '../../src/state/EquipService.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

const ALL_OF_A_PART = 2;

test.each([
  ['rich', 10_000_000n],
  ['poor', 30_000n],
])('a %s player gets and pays what he was told before he composed', async (_, coins) => {
  // The coins are part of the account's name, so each case has a player of his own.
  const player = await login(`1_smith${coins}`);
  // Grades 1 to 11 get 28, 26 and so on down to 8 pieces.
  for (let grade = 1; grade < 12; grade++) player.bag[40100 + grade] = 30 - 2 * grade;
  player.info.Coin = coins;
  await settled();
  // The client's forecast must be taken before the request, which changes the bag and the coins it
  // rests on.
  const { made, cost } = composePart(1);
  expect(made.length).toBeGreaterThan(2);
  const counts = () => made.map(({ itemId }) => EquipService.instance.getEquipCountById(itemId));
  const before = counts();
  SQEQUIP_NEW_COMPOUND_C.SendInfo(ALL_OF_A_PART, 0, 1);
  await settled();
  expect(Number(coins - player.info.Coin)).toBe(cost);
  // of the pieces that were there, three go for each that is made
  const left = counts().map((count, i) => count - before[i]);
  // Only the last piece made isn't used up for a better one, so only its gain equals the forecast.
  expect(left.at(-1)).toBe(made.at(-1)!.itemCount);
});

test('refining a bloodline piece spares what is locked, and counts once it is saved', async () => {
  const player = await login('1_demo');
  const { id, refineData } = Object.values(BloodEquipService.instance.equips).find(
    ({ quality }) => quality === 3,
  )!;
  const former = refineData!.attrs;
  const { Gold } = player.info;
  const piece = () => BloodEquipService.instance.getEquipById(id)!.refineData!;

  // With all three locked nothing could change, so it is refused and no gold is taken.
  SQBLOOD_EQUIP_REFINE_C.SendInfo(id, [0, 1, 2]);
  await settled();
  expect([refusal(), player.info.Gold]).toEqual(['failed', Gold]);

  SQBLOOD_EQUIP_REFINE_C.SendInfo(id, [0, 2]);
  await settled();
  const { attrs, unSaveAttrs } = piece();
  // The saved attributes are untouched, and in the unsaved ones the locked places 0 and 2 are the
  // same as before.
  expect([attrs, unSaveAttrs[0], unSaveAttrs[2]]).toEqual([former, former[0], former[2]]);
  expect(new Set(unSaveAttrs.map(({ attrId }) => attrId)).size).toBe(3);
  expect(Number(player.info.Gold)).toBe(Number(Gold) - 200);

  SQBLOOD_EQUIP_REFINE_SAVE_C.SendInfo(id);
  await settled();
  expect([piece().attrs, piece().unSaveAttrs]).toEqual([unSaveAttrs, []]);
});
