import { ease, stopTweens, tween } from '../tween.ts';

/** An element that code scrolls: as soon as it is laid out, for a window or a tab page may be filled before it shows. */
export class Scroller {
  readonly el: HTMLElement;
  /** it may stand elsewhere than at its start: to ask it is dear, and most never scroll */
  protected isScrolled = false;
  readonly #sized = new ResizeObserver(() => this.resized());
  /** the scroll to do once it is laid out */
  #later?: () => void;

  constructor(el: HTMLElement) {
    this.el = el;
    el.addEventListener('scroll', () => {
      this.isScrolled = true;
    });
    // the player's own scroll counts more than ours
    for (const touch of ['pointerdown', 'wheel'])
      el.addEventListener(touch, () => stopTweens(this), { passive: true });
    // a mouse's wheel turns up and down only, also over what lies in a line
    const roll = ({ deltaY }: WheelEvent) => {
      if (getComputedStyle(el).overflowX === 'auto') el.scrollLeft += deltaY;
    };
    el.addEventListener('wheel', roll, { passive: true });
  }

  get scrollTop(): number {
    return this.el.scrollTop;
  }
  set scrollTop(top: number) {
    this.isScrolled = true;
    this.el.scrollTop = top;
  }

  scrollTo(top: number, animated = false): void {
    if (top || this.isScrolled || this.#later) this.scroll(() => top, animated);
  }

  scrollToEnd(): void {
    this.scroll(() => this.el.scrollHeight - this.el.clientHeight);
  }

  /** For what it will hold next. */
  protected toStart(): void {
    this.scrollTo(0);
    this.isScrolled = false;
  }

  protected scroll(top: () => number, animated = false): void {
    this.#later = undefined;
    this.isScrolled = true;
    stopTweens(this);
    if (!this.el.clientHeight) return this.awaitSize(() => this.scroll(top));
    if (!animated) this.scrollTop = top();
    else tween<{ scrollTop: number }>(this, { scrollTop: top() }, { ms: 300, ease: ease.quadOut });
  }

  protected awaitSize(later = this.#later): void {
    this.#later = later;
    // observed anew it tells in any case, even when it has been hidden for no longer than a moment
    this.#sized.disconnect();
    this.#sized.observe(this.el);
  }

  /** It has another size, or shows again, or no longer. */
  protected resized(): void {
    const { clientHeight, isConnected } = this.el;
    // its window has closed
    if (!isConnected) this.isScrolled = false;
    if (!clientHeight) return;
    const later = this.#later;
    this.#later = undefined;
    later?.();
  }
}
