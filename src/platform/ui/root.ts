import { stage } from '../stage.ts';
import { askForMissing } from './elements.ts';

interface Rooted {
  readonly el: HTMLElement;
  sortingOrder: number;
}

/** What every window stands on: as large as the stage, higher sorting orders above lower ones. */
class UiRoot {
  readonly el = globalThis.document?.createElement('div');
  private count = 0;

  constructor() {
    if (this.el) this.el.className = 'ui-root';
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
    askForMissing(window.el);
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
