import type { LayoutName, Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';

/** A page of a window: `ui` is its part of the window's layout, `data` what it is about. */
export abstract class WindowComponent<N extends LayoutName = LayoutName, Data = unknown> {
  readonly ui: Ui<N>;
  data!: Data;
  /** while its window is open on it */
  isShown = false;
  /** a list that begins at its top whenever the page is shown */
  fromTop?: Pick<List, 'scrollTo'>;

  constructor(ui: Ui<N>) {
    this.ui = ui;
  }

  onVisible(visible: boolean): void {
    this.ui.el.hidden = !visible;
    if (visible) this.onShow();
    else this.onHide();
  }

  /** Also when it is shown already, with other `data`. */
  onShow(): void {
    this.isShown = true;
    this.addEvent();
    this.draw();
    this.fromTop?.scrollTo(0);
  }

  onHide(): void {
    this.isShown = false;
    this.removeEvent();
  }

  /** Asks the server for what the page shows: see `BaseMediator.askServer`. */
  askServer(): void {}

  /** Shows the state, and changes nothing; also whenever its window is drawn. */
  draw(): void {}

  /** For what a page hears besides its own buttons. */
  addEvent(): void {}
  removeEvent(): void {}
}
