import { withTexts } from '../config/texts.ts';
import type { Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { askFor } from '../shell/askFor.ts';
import { type Dots, isLit, showDot } from '../shell/dots.ts';
import type { WindowComponent } from '../shell/WindowComponent.ts';

type Page = Pick<WindowComponent, 'data' | 'onVisible' | 'onHide' | 'draw'> &
  Partial<Pick<WindowComponent, 'askServer'>>;

export interface Tab {
  /** in which texts may stand by their keys */
  title: string;
  dots?: Dots;
  /** left out of the bar where it isn't so; the others keep their numbers */
  when?: () => boolean;
  page: Page;
}

/**
 * A window's tabs and their pages, in a `<ul class="tabs" data-row="Comp_Tab">`. A tab is named by its number in
 * the table that makes them, whatever others are missing. `TabbedMediator` opens, draws and closes them with their window.
 */
export class Tabs {
  /** the tab that shows */
  index = 0;
  /** what all pages are about, unless `open` says it */
  data?: unknown;
  private shown: number[] = [];
  /** a window draws itself before it opens its tabs, and their pages may not know yet what they are about */
  private isOpen = false;
  /** a bar of fewer is no choice, and doesn't show */
  protected readonly least: number = 2;

  constructor(
    private readonly bar: List<Ui<'Comp_Tab'>>,
    protected readonly tabs: Tab[],
  ) {
    bar.onChoose = (_, place) => {
      if (this.shown[place] === this.index) return;
      this.open(this.shown[place]);
      askFor(bar.el.parentElement!, () => this.askServer());
    };
  }

  /** Shows a page, with what it is about. One that is missing gives way to the first. */
  open(index = 0, data = this.data): void {
    this.isOpen = true;
    this.drawBar();
    this.index = this.choose(index, this.shown);
    const place = this.shown.indexOf(this.index);
    this.bar.selectedIndex = place;
    this.bar.scrollToMiddle(place);
    const page = this.tabs[this.index]?.page;
    // first, for two pages may share their part of the window
    for (const other of this.tabs) if (other.page !== page) other.page.onVisible(false);
    if (!page) return;
    page.data = data;
    page.onVisible(true);
  }

  /** Shows the first page of which a dot says that something waits there, or else the first of all. */
  openWhatWaits(): void {
    const place = this.tabs.findIndex(({ dots }) => dots && isLit(dots));
    this.open(Math.max(0, place));
  }

  /** Its window calls it when it opens, and whenever what it shows may be old. */
  askServer(): void {
    this.tabs[this.index]?.page.askServer?.();
  }

  draw(): void {
    if (!this.isOpen) return;
    this.drawBar();
    if (this.choose(this.index, this.shown) === this.index) this.tabs[this.index]?.page.draw();
    else this.open();
  }

  /** Which one opens when this one is asked for. */
  protected choose(index: number, shown: readonly number[]): number {
    return shown.includes(index) ? index : shown[0];
  }

  protected drawTab(tab: Ui<'Comp_Tab'>, { title }: Tab): void {
    tab.title.textContent = withTexts(title);
  }

  drawDots(): void {
    for (const [place, index] of this.shown.entries()) {
      showDot(this.bar.row(place)!, isLit(this.tabs[index].dots ?? []));
    }
  }

  /** Its window still shows the page while it shrinks. */
  close(): void {
    this.isOpen = false;
    this.tabs[this.index]?.page.onHide();
  }

  private drawBar(): void {
    const shown = [...this.tabs.keys()].filter(index => this.tabs[index].when?.() ?? true);
    if (String(shown) !== String(this.shown)) {
      this.shown = shown;
      this.bar.fill(shown, (tab, index) => this.drawTab(tab, this.tabs[index]));
      this.bar.selectedIndex = shown.indexOf(this.index);
      this.bar.el.hidden = shown.length < this.least;
    }
    this.drawDots();
  }
}
