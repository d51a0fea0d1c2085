import { ConfigProxy } from '../config/ConfigProxy.ts';
import { SQMAIN_FB_QUICK_C } from '../net/requests/battles.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { TimerManager } from '../shell/TimerManager.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** a day's fights: the free ones and those that can be bought, as the player's VIP level allows */
const FREE = 109;
const BUYABLE = 110;
/** whose prices stand in the table of VIP rights; the fourth one holds for all that follow */
const PRICES = 528;
const LAST_PRICE = 3;
/** milliseconds until an answer that doesn't come is no longer waited for */
const PATIENCE = 3000;

const priceList = () =>
  (ConfigProxy.instance.getVipRightData(PRICES)?.price ?? '')
    .split(',')
    .map(item => Number(item.split('_')[2]));

/** The main line's fight without a battle. */
export const quickFight = {
  /** One has been asked for, but the player's record does not count it yet. The next may cost something else. */
  asked: false,

  /** Diamonds for the next one today: 0 when it is free, none when there is no other. */
  price(): number | undefined {
    const free = MainPlayerData.getPrivilege(FREE);
    const freeUsed = MainPlayerData.getNumCount(NumDataType.MAIN_FB_QUICK);
    const used = freeUsed + MainPlayerData.getNumCount(NumDataType.MAIN_FB_QUICK_BUY);
    if (free > freeUsed) return 0;
    if (used >= free + MainPlayerData.getPrivilege(BUYABLE)) return undefined;
    return priceList()[Math.min(used - free, LAST_PRICE)];
  },

  /** The request names no price: a second tap on the last free one would buy the next. */
  ask(): void {
    if (this.asked) return;
    this.asked = true;
    TimerManager.getInstance().doTimer(PATIENCE, 1, this.answered, this);
    SQMAIN_FB_QUICK_C.SendInfo();
  },

  /** The player's record has come, or a refusal. */
  answered(): void {
    this.asked = false;
    TimerManager.getInstance().remove(this.answered, this);
  },
};
