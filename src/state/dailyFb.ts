/** What a player may do in the daily dungeons, and what he had better do. */
import type { RowOf } from '../config/store.ts';
import { vipPrice } from './items.ts';
import { CLEARED, MainPlayerData, TO_FIGHT } from './MainPlayerData.ts';

type Stage = RowOf<'dailyFb'>;

/** What the VIP level allows for each dungeon, and what more of it costs. */
const [FREE, TO_BUY, PRICE] = [105, 106, 516];

/** Today's entries of a dungeon that are left: free ones, and others for a price. */
export function entriesOf(type: number) {
  const [used, bought] = [2 * type - 1, 2 * type].map(count => MainPlayerData.getNumCount(count));
  return {
    free: Math.max(0, MainPlayerData.getPrivilege(FREE) - used),
    toBuy: Math.max(0, MainPlayerData.getPrivilege(TO_BUY) - bought),
    price: vipPrice(PRICE, bought),
  };
}

export const hasFreeEntries = (): boolean =>
  MainPlayerData.DailyFbInfo.some(({ dailyFbType }) => entriesOf(dailyFbType).free > 0);

/** The stage that suits the player: the next one if he is strong enough, or else the last that he has cleared. */
export function suggested(stages: Stage[], power: number): Stage | undefined {
  return (
    stages.findLast(stage => stage.state === TO_FIGHT && stage.power <= power) ??
    stages.findLast(({ state }) => state === CLEARED)
  );
}
