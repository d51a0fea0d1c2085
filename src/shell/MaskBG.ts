import { uiRoot } from '../platform/ui/root.ts';
import type { BaseMediator } from './BaseMediator.ts';
import { GuidLeaderManager } from './GuidLeaderManager.ts';
import { myFacade } from './myFacade.ts';
import { WindowType } from './WindowType.ts';

/** The dark layer behind a pop-up, one for each window name. A tap on it closes the window, if it may. */
export class MaskBG {
  private static masks = new Map<string, MaskBG>();
  readonly el = document.createElement('div');
  sortingOrder: number = WindowType.Sort_PopWindow;
  /** only once the window has finished opening */
  isCanClose = false;
  private maskClose = true;

  private constructor(name: string, result: boolean) {
    this.el.className = 'mask';
    if (result) {
      const picture = this.el.appendChild(document.createElement('ui-pic'));
      picture.className = 'scene';
      picture.url = 'fightOverBack';
    }
    let field: HTMLElement | null | undefined;
    // by the time of the click it has lost the focus
    this.el.onpointerdown = () => {
      field = document.activeElement?.closest<HTMLElement>('textarea, input:not([type])');
    };
    this.el.onclick = () => {
      // the first tap beside what the player writes only puts the keyboard away
      if (field) return field.blur();
      // a step that only waits must not shut the player in: many a window has no other way out
      if (!this.isCanClose || !this.maskClose || GuidLeaderManager.leading) return;
      myFacade.instance.retrieveMediator<BaseMediator>(name)?.Show(false);
    };
  }

  static getInstance(name: string, result = false): MaskBG {
    const mask = MaskBG.masks.get(name) ?? new MaskBG(name, result);
    MaskBG.masks.set(name, mask);
    return mask;
  }

  static setWindowBG(name: string, alpha = 1, close = true, order: number = WindowType.Sort_PopWindow): void {
    const mask = MaskBG.getInstance(name);
    mask.el.style.backgroundColor = `rgb(0 0 0 / ${0.6 * alpha})`;
    mask.sortingOrder = order;
    mask.maskClose = close;
    mask.isCanClose = false;
    mask.el.inert = false;
    uiRoot.add(mask);
  }

  static closeWindowBG(name: string): void {
    const mask = MaskBG.masks.get(name);
    if (!mask) return;
    mask.isCanClose = false;
    mask.el.inert = true;
    uiRoot.remove(mask);
  }

  static setWindowBGTouch(name: string): void {
    MaskBG.getInstance(name).isCanClose = true;
  }
}
