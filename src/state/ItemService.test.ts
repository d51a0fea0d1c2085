/*
 * Feeds counts to ItemService as the server would tell them and reads back the bag's pages, their
 * order and the red marks. Four table rows cover a plain item, a usable one, one of higher quality
 * and a fragment that needs 30.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { held } from './held.ts';
import { ItemService } from './ItemService.ts';
import { ServiceManager } from './ServiceManager.ts';

/**
 * An item's id here, unlike the constant of the same name in kinds.ts, which is compared with a
 * row's type.
 */
const FRAGMENT = 130101;
const error = vi.spyOn(console, 'error').mockImplementation(() => {});

let service: ItemService;
beforeEach(() => {
  giveTables({
    item: [
      { id: 7, type: 0, quality: 3 },
      { id: 8, type: 2, quality: 3 },
      { id: 9, type: 0, quality: 5 },
      { id: FRAGMENT, type: 1, quality: 5, num: 30 },
    ],
  });
  ServiceManager.add([ItemService]);
  service = ItemService.instance;
  forgetPlayer();
});

test('counts are kept as told, fragments apart; none left is no longer held', () => {
  for (const [ItemId, Count] of [
    [9, 1],
    [8, 2],
    [7, 3],
    [FRAGMENT, 29],
    [404, 1],
  ]) {
    service.UpdateItemData({ ItemId, Count });
  }
  // Id 404 has no row, so it is reported once and not stored.
  expect(error).toHaveBeenCalledOnce();
  expect([service.GetItemAmount(8), service.GetItemAmount(FRAGMENT)]).toEqual([2, 0]);
  const listed = () =>
    service
      .GetBagData(0)!
      .sort(service.ItemBagSort)
      .map(entry => entry.itemId);
  // Quality 5 puts 9 first; 7 and 8 share quality 3, so the lower id leads.
  expect(listed()).toEqual([9, 7, 8]);
  expect(service.GetBagData(2)).toEqual([{ itemType: 30000, itemId: FRAGMENT, itemCount: 29 }]);

  // Item 8 has a usable type, while 29 fragments are one short of 30. The next two updates turn
  // both answers round.
  expect([service.CheckItemRed(), service.CheckItemRoleRed()]).toEqual([true, false]);
  service.UpdateItemData({ ItemId: 8, Count: 0 });
  service.UpdateItemData({ ItemId: FRAGMENT, Count: 30 });
  expect([service.CheckItemRed(), service.CheckItemRoleRed()]).toEqual([false, true]);
  expect(listed()).toEqual([9, 7]);

  service.UpdateItemData({ ItemId: FRAGMENT, Count: 0 });
  expect([0, 1, 2, 9].map(page => service.CheckBagTagShow(page))).toEqual([true, false, false, false]);
});

test('a page whose pieces are all worn is shown, and empty', () => {
  // A part other than 0 means that the treasure is worn, so it counts for the page but is not
  // listed.
  held.runes = { a: { id: 'a', part: 1 } } as unknown as typeof held.runes;
  expect([service.CheckBagTagShow(3), service.GetBagData(3)]).toEqual([true, []]);
});

test('only five digits beginning with 40 are an equipment', () => {
  expect([40105, 4010, 401050, 41105].map(id => service.CheckItemIsEquip(id))).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
