import { clock } from '../platform/clock.ts';
import { Countdown } from '../platform/ui/elements.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { atLogout } from './ofPlayer.ts';
import { TimerManager } from './TimerManager.ts';

/**
 * A kind of red dot that follows from what the client knows of the player. `isDue` answers whether something waits, or
 * from which second of the server's clock on. Where the client knows only what it has asked for, `told` is the latest
 * answer: until there is another, what the server says of the dot itself is newer.
 */
export type DotRule = [kind: number, isDue: () => boolean | number | undefined, told?: () => unknown];

/** The red dots that are lit. Every change is announced; screens then ask again for the kinds they show. */
export class RedPointMgr {
  static readonly instance = new RedPointMgr();
  point = new Set<number>();
  rules: DotRule[] = [];
  /** what the rules with `told` have found, by kind: only another finding changes a dot */
  private found = new Map<number, { isLit: boolean; told: unknown }>();
  /** when the next dot becomes due by itself */
  private next = Infinity;

  /** The server's full list, added to what the client has lit itself. */
  getRedPoint({ redType }: { redType: number[] }): void {
    for (const kind of redType) this.point.add(kind);
    this.changed();
  }

  getRedPointPushRedInfo({ redType }: { redType: number }): void {
    this.point.add(redType);
    this.changed();
  }

  setRedPoint(kind: number): void {
    if (this.point.has(kind)) return;
    this.point.add(kind);
    this.changed();
  }

  /** For what the player has seen: it stays out until something else lights it. */
  onClearRedPointByRedType(kind: number): void {
    if (!this.point.delete(kind)) return;
    console.log('清除红点消息', kind);
    this.changed();
  }

  isRedPoint(kind: number): boolean {
    return this.point.has(kind);
  }

  isRedPoints(kinds: number[]): boolean {
    return kinds.some(kind => this.point.has(kind));
  }

  /** For a logout: the next player's dots are his own. */
  clear(): void {
    this.point.clear();
    this.found.clear();
    this.next = Infinity;
  }

  /** The player may have changed: the dots are worked out on the next frame, once for all that comes until then. */
  renew(): void {
    clock.onNextFrame(this.workOut);
  }

  private readonly workOut = (): void => {
    this.next = Infinity;
    const former = [...this.point];
    for (const rule of this.rules) {
      try {
        this.follow(rule);
      } catch (error) {
        // the others must not stand still with it
        console.error(`red dot ${rule[0]}`, error);
      }
    }
    if (former.length !== this.point.size || !former.every(kind => this.point.has(kind))) this.changed();
    // the server's clock may leap, so a timer for that moment would not do
    if (this.next < Infinity) TimerManager.getInstance().doTimer(1000, 0, this.wait, this);
    else TimerManager.getInstance().remove(this.wait, this);
  };

  private follow([kind, isDue, ask]: DotRule): void {
    const due = isDue();
    const isLit = typeof due === 'number' ? due <= Countdown.now() : !!due;
    if (typeof due === 'number' && !isLit) this.next = Math.min(this.next, due);
    if (ask) {
      const told = ask();
      const former = this.found.get(kind) ?? { isLit: false, told };
      this.found.set(kind, { isLit, told });
      if (former.isLit === isLit && former.told === told) return;
    }
    if (isLit) this.point.add(kind);
    else this.point.delete(kind);
  }

  private wait(): void {
    if (Countdown.now() >= this.next) this.workOut();
  }

  private changed(): void {
    sendNotification(NotificationIDs.ID_UpdateRedPoint);
  }
}

atLogout(() => RedPointMgr.instance.clear());
