import { SQMAIN_FB_QUICK_C } from '../net/requests/pve.ts';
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

/** The player's record when a fight was asked for, and how many it counted. */
let asked: { record: unknown; done: number } | undefined;

/** The main line's fight without a battle. */
export const quickFight = {
  /** One has been asked for, but the player's record does not count it yet. The next may cost something else. */
  get asked(): boolean {
    // a login brings a new record, and forgets what the lost connection was asked
    return asked !== undefined && asked.record === MainPlayerData.PlayerInfo && asked.done === done();
  },

  /** Diamonds for the next one today: 0 when it is free, none when there is no other. */
  price(): number | undefined {
    const free = MainPlayerData.getPrivilege(FREE);
    if (free > countOf(NumDataType.MAIN_FB_QUICK)) return 0;
    if (done() >= free + MainPlayerData.getPrivilege(BUYABLE)) return undefined;
    return vipPrice(PRICES, Math.min(done() - free, LAST_PRICE))?.itemCount;
  },

  /** The request names no price: a second tap on the last free one would buy the next. */
  ask(): void {
    if (this.asked) return;
    asked = { record: MainPlayerData.PlayerInfo, done: done() };
    SQMAIN_FB_QUICK_C.SendInfo();
  },

  refused(): void {
    asked = undefined;
  },
};
