import { beforeEach, expect, test } from 'vitest';
import { find } from '../../src/config/store.ts';
import { SQDRAW_C } from '../../src/net/requests/heroes.ts';
import { GameConfig } from '../../src/shell/GameConfig.ts';
import { drawPrice } from '../../src/state/draws.ts';
import { getOwnedCount } from '../../src/state/items.ts';
import type { Player } from '../player.ts';
import { give, goods } from '../purse.ts';
import { login, refusal, settled, useClient } from '../testing.ts';

useClient();

let player: Player;
let accounts = 0;
beforeEach(async () => {
  player = await login(`1_recruiter${++accounts}`);
  player.info.cardMaxCount = 100;
});

test('ten recruits cost what their button has said', async () => {
  give(player, goods('元宝1000'));
  for (const tokens of [10, 0]) {
    player.bag[20004] = tokens;
    await settled();
    const price = drawPrice(1, 10)!;
    const before = getOwnedCount(price)!;
    SQDRAW_C.SendInfo(1, 0, 1);
    await settled();
    expect([refusal(), before - getOwnedCount(price)!]).toEqual([undefined, price.itemCount]);
  }
});

test("a soul's other body is taken with level and stars, or left; each attempt is paid", async () => {
  player.info.level = 15;
  give(player, goods('赵云1 魂界残念250'));
  const zhao = Object.values(player.heroes).find(({ DefId }) => DefId === 20504)!;
  zhao.LvDefId = 30;
  const ask = async (...request: Parameters<typeof SQDRAW_C.SendInfo>) => {
    SQDRAW_C.SendInfo(...request);
    await settled();
    return refusal();
  };
  const transfer = () => ask(7, 0, 0, 1, zhao.Id);

  expect(await transfer()).toBeUndefined();
  expect(GameConfig.DrawCardFreeArr).toMatchObject({ convertBaseId: zhao.Id, convertId: expect.any(Number) });
  expect(await transfer()).toBe('failed');
  expect(await ask(8, 0, 0, 0, '0')).toBeUndefined();
  expect([zhao.DefId, GameConfig.DrawCardFreeArr!.convertId]).toEqual([20504, 0]);

  await transfer();
  const { convertId } = GameConfig.DrawCardFreeArr!;
  await ask(8, 0, 0, 0, '1');
  expect([zhao.DefId, find('cardStar', zhao.StarDefId)!.star, zhao.LvDefId]).toEqual([convertId, 5, 30]);
  expect([player.bag[20010], await transfer()]).toEqual([50, 'itemNotEnough']);
});
