import { NumDataType } from '../shell/GlobalVas.ts';
import { vipPrice } from '../state/items.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** a day's fights: the free ones and those that can be bought, as the player's VIP level allows */
const FREE = 109;
const BUYABLE = 110;
/** whose prices stand in the table of VIP rights; the fourth one holds for all that follow */
const PRICES = 528;
const LAST_PRICE = 3;

const countOf = (type: number) => MainPlayerData.getNumCount(type);
const done = () => countOf(NumDataType.MAIN_FB_QUICK) + countOf(NumDataType.MAIN_FB_QUICK_BUY);

/**
 * What the main line's next fight without a battle costs today, in diamonds: 0 when it is free, none when there is no
 * other.
 */
export function quickFightPrice(): number | undefined {
  const free = MainPlayerData.getPrivilege(FREE);
  if (free > countOf(NumDataType.MAIN_FB_QUICK)) return 0;
  if (done() >= free + MainPlayerData.getPrivilege(BUYABLE)) return undefined;
  return vipPrice(PRICES, Math.min(done() - free, LAST_PRICE))?.itemCount;
}
