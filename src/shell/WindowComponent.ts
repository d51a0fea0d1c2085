import type { LayoutName, Ui } from '../platform/ui/component.ts';

/** A tab page of a window: `ui` is its part of the window's layout, `data` what it is to show. */
export abstract class WindowComponent<N extends LayoutName = LayoutName, Data = unknown> {
  readonly ui: Ui<N>;
  data!: Data;

  constructor(ui: Ui<N>) {
    this.ui = ui;
  }

  onVisible(visible: boolean): void {
    if (visible) this.onShow();
    else this.onHide();
  }

  /** Pages draw themselves here, from the player's state and `data`; also when they are shown already. */
  onShow(): void {
    this.addEvent();
  }

  onHide(): void {
    this.removeEvent();
  }

  /** For what a page hears besides its own buttons. */
  addEvent(): void {}
  removeEvent(): void {}
}

type Page<Data> = Pick<WindowComponent<LayoutName, Data>, 'data' | 'onVisible'>;

/** The pages of a window by the number of their tab. Each is made when it is first shown, and kept. */
export class TabPages<Data = undefined> {
  private readonly make: (() => Page<Data>)[];
  private readonly made = new Map<number, Page<Data>>();

  constructor(...make: (() => Page<Data>)[]) {
    this.make = make;
  }

  show(tab: number, data: Data): void {
    const page = this.made.get(tab) ?? this.make[tab]();
    this.made.set(tab, page);
    page.data = data;
    for (const [number, other] of this.made) other.onVisible(number === tab);
  }

  /** For the closing of the window. */
  hide(): void {
    for (const page of this.made.values()) page.onVisible(false);
  }
}
