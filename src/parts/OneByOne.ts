import { clock } from '../platform/clock.ts';
import { atLogout } from '../shell/ofPlayer.ts';

/** Opens a screen on one thing after the other: what comes while the player reads waits until he has closed it. */
export class OneByOne<Body> {
  private waiting: Body[] = [];

  constructor(private readonly screen: { isOpen: boolean; open(body: Body): void }) {
    atLogout(() => {
      this.waiting = [];
    });
  }

  show(body: Body): void {
    if (this.screen.isOpen) this.waiting.push(body);
    else this.screen.open(body);
  }

  /** For the screen's `OnDisable`. Answers whether more waits. */
  next(): boolean {
    clock.onNextFrame(this.showNext);
    return this.waiting.length > 0;
  }

  private readonly showNext = () => {
    if (this.waiting.length && !this.screen.isOpen) this.screen.open(this.waiting.shift()!);
  };
}
