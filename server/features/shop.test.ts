/*
 * Checks the shop through the client's own requests: limits and prices, free and paid refreshes,
 * the hours at which goods return, and the level a shop asks for. Each test gets a fresh login
 * with known means, reads the client's list after every answer and compares it with the player on
 * the server. Time is moved with skip instead of waiting.
 */
import { beforeEach, expect, test } from 'vitest';
import { find } from '../../src/config/store.ts';
import { SQSHOP_C } from '../../src/net/requests/shop.ts';
import { ShopManager } from '../../src/state/ShopManager.ts';
import { goodsOf, refreshesAround } from '../../src/state/shops.ts';
import { DAY, now, skip } from '../now.ts';
import type { Player } from '../player.ts';
import { holds } from '../purse.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

const SOULS = 4;
const MARKET = 22;
const COINS = 51;

let player: Player;
beforeEach(async () => {
  player = await login('1_lusu');
  // Set straight on the server's player: enough level and money that the tests meet the shop's own
  // limits and not an empty purse.
  Object.assign(player.info, { level: 30, Gold: 10_000n, spirit: 1000 });
});

/**
 * In these tests type 1 shows a shop, 2 buys from it and 4 refreshes it.
 */
async function ask(type: number, shop: number, id?: number, count?: number) {
  SQSHOP_C.SendInfo(type, shop, id, count);
  await settled();
  const list = ShopManager.Instance.shops[shop];
  return { list, goods: goodsOf(list) };
}

test('a purchase costs what the shop has said, up to its limit, until a new day begins', async () => {
  const { goods } = await ask(1, MARKET);
  // Needs goods with a discount and a daily limit above 1, so that price, partial limit and sold
  // out can be told apart.
  const { id, lefttimes, discount, itemId } = goods.find(({ label, limitDay }) => label && limitDay > 1)!;
  const [had, Gold] = [holds(player, itemId[0]), Number(player.info.Gold)];
  const left = async (count: number) => {
    const { goods } = await ask(2, MARKET, id, count);
    return [goods.find(one => one.id === id)!.lefttimes, refusal()];
  };
  // Asking for one too many is refused as a whole: nothing is bought, and the number left stays as
  // it was.
  expect(await left(lefttimes + 1)).toEqual([lefttimes, 'buyLimit']);
  expect(await left(lefttimes)).toEqual([0, undefined]);
  expect(await left(1)).toEqual([0, 'soldOut']);
  // The two refused purchases must not show up here: only the successful one has cost anything.
  expect(Gold - Number(player.info.Gold)).toBe(lefttimes * discount[0].itemCount);
  expect(holds(player, itemId[0]) - had).toBe(lefttimes * itemId[0].itemCount);
  skip(DAY);
  expect((await ask(1, MARKET)).goods.find(one => one.id === id)!.lefttimes).toBe(lefttimes);
});

test('a refresh is free at first, then paid, and brings other goods', async () => {
  const ids = ({ goods }: { goods: { id: number }[] }) => goods.map(({ id }) => id).join();
  const first = ids(await ask(1, SOULS));
  const { refreshTimes, refreshCost } = find('exchangeType', SOULS)!;
  const seen = new Set([first]);
  for (let i = 0; i < refreshTimes; i++) seen.add(ids(await ask(4, SOULS)));
  // One differing set is enough, since goods are drawn by chance and a refresh may repeat an
  // earlier choice.
  expect([seen.size > 1, player.info.spirit]).toEqual([true, 1000]);
  await ask(4, SOULS);
  // A paid refresh is not counted, so RefreshCount stays at the number of free ones.
  expect([player.info.spirit, ShopManager.Instance.shops[SOULS].RefreshCount]).toEqual([
    1000 - refreshCost[0].itemCount,
    refreshTimes,
  ]);
});

test('coins can be had for nothing once until the next of their hours', async () => {
  const [free] = (await ask(1, COINS)).goods;
  const { Coin } = player.info;
  await ask(2, COINS, free.id);
  await ask(2, COINS, free.id);
  expect([Number(player.info.Coin) - Number(Coin), refusal()]).toEqual([free.itemId[0].itemCount, 'soldOut']);
  // Goes exactly to the next hour of filling, which already counts as reached.
  skip(refreshesAround(find('exchangeType', COINS)!, now())[1] - now());
  expect((await ask(1, COINS)).goods[0].lefttimes).toBe(1);
});

test('a shop is shut to whom it is above', async () => {
  player.info.level = 1;
  await ask(1, SOULS);
  // Sent without ask, which would go on to read the goods of a shop whose list a refusal does not
  // bring.
  SQSHOP_C.SendInfo(1, 5);
  await settled();
  expect(refusal()).toBe('levelTooLow');
});
