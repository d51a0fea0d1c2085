import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { SQSHOP_INFO_C } from '../../net/requests/shop.ts';
import type { Countdown } from '../../platform/ui/elements.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { refreshesAround, type Shop } from '../../state/shops.ts';

/** When the server has the new goods for certain. */
const NEW_GOODS_MS = 1500;

/**
 * Counts down to a shop's new goods and then asks for them: in the last second before, and once more when that is over,
 * for only then are they there.
 */
export class GoodsClock {
  private shop?: Shop;
  /** the time of the goods that were asked for last */
  private asked = 0;

  constructor(private readonly time: Countdown) {}

  /** `write` words how many seconds are left, of how many. */
  show(shop: Shop, write: (left: number, whole: number) => string): void {
    this.shop = shop;
    const [last, next] = refreshesAround(shop, GamePrecedure.Instance.GetServerTime());
    this.time.show = left => write(left, next - last);
    this.time.onend = () => {
      if (this.asked === next) return;
      this.asked = next;
      this.ask();
      const again = () => {
        // he may have gone to another shop meanwhile
        if (this.shop) this.show(this.shop, write);
        this.ask();
      };
      TimerManager.getInstance().doTimer(NEW_GOODS_MS, 1, again, this);
    };
    this.time.until = next - 1;
  }

  /** For a shop whose goods stay: those of the former would take their place. */
  rest(): void {
    this.shop = undefined;
  }

  private ask(): void {
    if (this.shop?.autoRefresh && this.time.isConnected) SQSHOP_INFO_C.SendInfo(this.shop.id);
  }
}
