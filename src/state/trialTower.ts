import { NumDataType } from '../shell/GlobalVas.ts';
import { vipPrice } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** What the VIP level allows a day, and what more of it costs. */
const [FREE, TO_BUY, PRICE] = [107, 108, 522];

/** Today's sweeps of the trial tower that are left: free ones, and others for a price. */
export function sweepsOf() {
  const bought = MainPlayerData.getNumCount(NumDataType.TRIAL_TOWER_BUY);
  return {
    free: Math.max(
      0,
      MainPlayerData.getPrivilege(FREE) - MainPlayerData.getNumCount(NumDataType.TRIAL_TOWER),
    ),
    toBuy: Math.max(0, MainPlayerData.getPrivilege(TO_BUY) - bought),
    price: vipPrice(PRICE, bought),
  };
}
