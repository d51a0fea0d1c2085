import { whenIdle } from '../idle.ts';
import type { Component } from './component.ts';
import { List } from './list.ts';

/** Lines drawn beyond each end of the view, for the frames until a fast scroll is followed: not before the window stands. */
const OVERSCAN = 2;
const OPENING_MS = 600;
/** So many rows of records are drawn once the player has scrolled and rests: from then on he finds them there. */
const KEPT = 300;
const REST_MS = 200;

/** How the rows are placed: the first at x and y, so many in a line. */
interface Grid {
  /** the list's own width, for which all this holds */
  clientWidth: number;
  x: number;
  y: number;
  columns: number;
  width: number;
  /** from one to the next */
  step: number;
  /** of a line, with the gap below; 0 while the list is not laid out */
  height: number;
  gap: number;
}

/**
 * A `ul` with `data-virtual`, which scrolls: only the rows in view exist, and with `fillChanged` some hundred around them.
 * They must be equally high; a CSS grid may have several in a line.
 */
export class LongList<Row extends Component = Component> extends List<Row> {
  #grid?: Grid;
  /** what can be seen of it at once */
  #height = 0;
  /** lines that are drawn beyond that, at each end */
  #beyond = 0;
  #rest?: ReturnType<typeof setTimeout>;

  constructor(el: HTMLElement, makeRow: () => Component) {
    super(el, makeRow);
    el.addEventListener('scroll', () => {
      this.#beyond = OVERSCAN;
      this.draw();
      this.#awaitRest(REST_MS);
    });
    this.awaitSize();
  }

  override get scrollTop(): number {
    return super.scrollTop;
  }
  override set scrollTop(top: number) {
    super.scrollTop = top;
    // now, not a frame later, when the browser tells of it
    this.draw();
  }

  override refresh(): void {
    // it may have been resized while it was empty, or before it showed
    if (!this.rows.length) this.awaitSize();
    super.refresh();
  }

  protected override topOf(index: number): number {
    if (!this.count) return 0;
    const { columns, height } = this.#measure();
    return Math.floor(index / columns) * height;
  }

  protected override resized(): void {
    const { clientWidth, clientHeight } = this.el;
    if (!clientHeight) {
      this.#beyond = 0;
      // all that it holds would be laid out when its window opens again
      if (this.#grid) this.hold(...this.#findView());
    } else {
      // without an item there is no row to measure, and styles may give the list another place
      if (this.count) {
        this.#height = clientHeight;
        if (this.#grid?.clientWidth !== clientWidth) this.#grid = undefined;
        this.draw();
      }
      this.#awaitRest(OPENING_MS);
    }
    super.resized();
  }

  /**
   * Around the view rows stay as long as they show their items. For each one that comes into view the farthest goes: to
   * use it again takes half the time of a new one.
   */
  protected override draw(): void {
    const view = this.#findView();
    let [from, to] = view;
    const room = Math.min(KEPT, this.rows.length);
    while (to - from < room) {
      const [above, below] = [this.isDrawn(from - 1), this.isDrawn(to)];
      if (!above && !below) break;
      if (above && (!below || view[0] - from <= to - view[1])) from--;
      else to++;
    }
    this.hold(from, to);
  }

  protected override drawRow(row: Row, index: number): void {
    this.#place(row, index);
    super.drawRow(row, index);
  }

  #awaitRest(ms: number): void {
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.#drawAhead(), ms);
  }

  /**
   * What is around the view: the lines for a fast scroll, and all records once the player has scrolled. A little at a
   * time, so that nothing waits for it, until the next scroll.
   */
  #drawAhead(): void {
    const rest = this.#rest;
    whenIdle(() => {
      if (rest !== this.#rest || !this.el.clientHeight || !this.#grid) return;
      const [from, to] = [this.first, this.first + this.rows.length];
      if (this.#beyond < OVERSCAN) {
        this.#beyond++;
        this.draw();
      } else if (this.isScrolled && this.hasRecords && to - from < Math.min(this.count, KEPT)) {
        if (to < this.count) this.hold(from, to + 1);
        else this.hold(from - 1, to);
      } else return;
      this.#drawAhead();
    });
  }

  /** Which rows are in view: from the first up to the one after them. */
  #findView(): [from: number, to: number] {
    const { el, count } = this;
    if (!count) {
      this.#set('--whole', 0);
      return [0, 0];
    }
    const { columns, height, gap, y } = this.#measure();
    if (!height) return [0, 0];
    const lines = Math.ceil(count / columns);
    const whole = lines * height - gap;
    this.#set('--whole', whole);
    // a list that has become shorter has yet to scroll back
    const end = Math.max(0, y + whole - this.#height);
    const scrollTop = this.isScrolled ? Math.min(el.scrollTop, end) : 0;
    const first = Math.min(lines - 1, Math.floor((scrollTop - y) / height));
    const last = Math.max(first + 1, Math.ceil((scrollTop - y + this.#height) / height));
    // its ends fade where it goes on
    const below = end - scrollTop > 8;
    el.dataset.more = `${scrollTop > 0 ? 'above ' : ''}${below ? 'below' : ''}`;
    const from = Math.max(0, first - this.#beyond) * columns;
    return [from, Math.min(count, (last + this.#beyond) * columns)];
  }

  /** Asks the page for the measures, once for each width that the list has. */
  #measure(): Grid {
    if (this.#grid) return this.#grid;
    const { el } = this;
    // first of all, for styles take a list without a row out of its place, where it has another size
    const sample = this.take();
    sample.el.style.position = 'absolute';
    el.append(sample.el);
    const { clientWidth } = el;
    this.#height = el.clientHeight;
    const style = getComputedStyle(el);
    const px = (value: string) => Number.parseFloat(value) || 0;
    const [x, y, gap] = [style.paddingLeft, style.paddingTop, style.rowGap].map(px);
    const columns = style.gridTemplateColumns.split(' ').map(px);
    const width = columns[0] || clientWidth - x - px(style.paddingRight);
    const step = width + px(style.columnGap);
    this.#set('--cell', width);

    sample.el.style.width = `${width}px`;
    super.drawRow(sample, 0);
    // a row that has no height yet takes the one that it needs
    const height = sample.el.offsetHeight && sample.el.offsetHeight + gap;
    this.drop(sample);
    const grid = { clientWidth, x, y, columns: columns.length, width, step, height, gap };
    if (!height) return grid;
    this.#grid = grid;
    for (const [i, row] of this.rows.entries()) this.#place(row, this.first + i);
    return grid;
  }

  /** Rows inherit what their list says: set anew, even to the same, it has all of them styled again. */
  #set(property: string, px: number): void {
    const { style } = this.el;
    if (style.getPropertyValue(property) !== `${px}px`) style.setProperty(property, `${px}px`);
  }

  /** The rows lie on the whole of the list's height, each where it belongs. */
  #place(row: Row, index: number): void {
    const { x, y, columns, width, step, height, gap } = this.#grid!;
    const [left, top] = [x + (index % columns) * step, y + Math.floor(index / columns) * height];
    Object.assign(row.el.style, {
      position: 'absolute',
      left: `${left}px`,
      top: `${top}px`,
      width: `${width}px`,
      height: `${height - gap}px`,
      // what is in it changes nothing around it
      contain: 'layout size style',
    });
  }
}
