import type { LayoutName, Ui } from '../platform/ui/component.ts';

/** A tab page inside a window. The host makes it when its tab is first chosen and keeps it. */
export abstract class WindowComponent<N extends LayoutName = LayoutName, Data = unknown> {
  ui!: Ui<N>;
  data!: Data;

  /** Pages refresh themselves here, from the player's state and `data`. */
  onVisible(visible: boolean): void {
    if (visible) this.onShow();
    else this.onHide();
  }

  onShow(): void {
    this.addEvent();
  }

  onHide(): void {
    this.removeEvent();
  }

  addEvent(): void {}
  removeEvent(): void {}
}
