/** What a player may do so many times a day: some for nothing, some more for a price. */
import { vipPrice } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** The rights that a VIP level gives: free times, times to buy, and what these cost, the later the more. */
export const RIGHTS = {
  daily: [105, 106, 516],
  trialSweep: [107, 108, 522],
  quick: [109, 110, 528],
  guildDungeon: [111, 112, 534],
};

/**
 * The times that are left today, and what the next one costs once none is free. `type` is a `NumDataType`, and the one
 * after it counts what is bought.
 */
export function leftToday(type: number, [freeRight, buyRight, priceRight]: number[]) {
  const free = MainPlayerData.getPrivilege(freeRight) - MainPlayerData.getNumCount(type);
  const bought = MainPlayerData.getNumCount(type + 1) - Math.min(0, free);
  return {
    free: Math.max(0, free),
    toBuy: Math.max(0, MainPlayerData.getPrivilege(buyRight) - bought),
    bought,
    price: free > 0 ? undefined : vipPrice(priceRight, bought),
  };
}
