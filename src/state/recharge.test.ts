/*
 * Checks the rule for VIP gifts by changing one thing at a time on the same player: first what he
 * has bought, then his gold.
 */
import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { hasRewardCanBuy } from './recharge.ts';
import { newPlayer } from './testing.ts';

test('a VIP gift can be had from its level on, once, for its price', () => {
  giveTables({
    vipWelfare: [
      { id: 0, discount: '10000_1001_60' },
      { id: 1, discount: '10000_1001_100' },
      { id: 2, discount: '10000_1001_10' },
    ],
  });
  newPlayer({ Gold: 100n, VipLevel: 1 });
  const player = MainPlayerData.PlayerInfo!;
  expect(hasRewardCanBuy()).toBe(true);
  player.getVipAwardIds = [0];
  expect(hasRewardCanBuy()).toBe(true);
  player.Gold = 99n;
  // Gift 1 costs 100, one more than he has; gift 2 costs 10 but needs VIP level 2.
  expect(hasRewardCanBuy()).toBe(false);
});
