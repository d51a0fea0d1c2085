import { stage } from '../stage.ts';

interface Rooted {
  readonly el: HTMLElement;
  sortingOrder: number;
}

/** A second tap so soon after the first, and so near, is meant for the same thing. */
const DOUBLE_TAP = { ms: 350, px: 30 };

/** What every window stands on: as large as the stage, higher sorting orders above lower ones. */
class UiRoot {
  readonly el = globalThis.document?.createElement('div');
  private count = 0;
  private lastTap?: MouseEvent;

  constructor() {
    if (!this.el) return;
    this.el.className = 'ui-root';
    this.el.addEventListener('click', tap => this.holdOff(tap), { capture: true });
  }

  /** A double tap that closes a window (which makes it inert) must not press what lay below it. */
  private holdOff(tap: MouseEvent): void {
    const last = this.lastTap;
    const isSecond =
      last &&
      // a click by code has none
      tap.detail > 0 &&
      tap.timeStamp - last.timeStamp < DOUBLE_TAP.ms &&
      Math.hypot(tap.clientX - last.clientX, tap.clientY - last.clientY) < DOUBLE_TAP.px;
    if (!isSecond || !(last.target as Element).closest('[inert]')) {
      this.lastTap = tap;
      return;
    }
    tap.stopPropagation();
    tap.preventDefault();
  }

  get width(): number {
    return stage.width;
  }
  get height(): number {
    return stage.height;
  }

  /** Shows it on top of its equals, also when it was there already. */
  add(window: Rooted): void {
    window.el.style.zIndex = String(window.sortingOrder * 1e6 + ++this.count);
    // by its order alone: moved in the page, a window would lose where its lists are scrolled to
    if (window.el.parentElement !== this.el) this.el.append(window.el);
    this.name();
  }

  remove(window: Rooted): void {
    window.el.remove();
    this.name();
  }

  /**
   * What stands here, for styles: `[data-shows~="page"]`. By `:has` on the root, whatever comes or goes anywhere would
   * have everything styled anew: in a battle, in each frame.
   */
  private name(): void {
    const windows = [...this.el.children] as HTMLElement[];
    this.el.dataset.shows = windows.map(window => window.className).join(' ');
    const height = (window: HTMLElement) => Number(window.style.zIndex);
    // what passes by, such as a hero's new power, covers nothing, nor does what is closing
    const top = Math.max(
      ...windows.filter(window => window.matches('.pop:has(.close):not([inert])')).map(height),
    );
    for (const window of windows) window.toggleAttribute('data-covered', height(window) < top);
  }
}

export const uiRoot = new UiRoot();
