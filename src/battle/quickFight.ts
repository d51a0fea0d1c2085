import { SQMAIN_FB_QUICK_C } from '../net/requests/pve.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { vipPrice } from '../state/items.ts';
import { leftToday, RIGHTS, useToday } from '../state/today.ts';

/** from the fourth on they all cost the same */
const LAST_PRICE = 3;

/**
 * What the main line's next fight without a battle costs today, in diamonds: 0 when it is free, none when there is no
 * other.
 */
export function quickFightPrice(): number | undefined {
  const { free, toBuy, bought } = leftToday(NumDataType.MAIN_FB_QUICK, RIGHTS.quick);
  if (free) return 0;
  return toBuy ? vipPrice(RIGHTS.quick[2], Math.min(bought, LAST_PRICE))?.itemCount : undefined;
}

export const quickFight = () => useToday(NumDataType.MAIN_FB_QUICK, 0, SQMAIN_FB_QUICK_C.SendInfo);
