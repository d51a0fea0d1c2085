import { ease, stopTweens, tween } from '../tween.ts';
import type { Component } from './component.ts';

const OVERSCAN = 2;
const INNER_CONTROLS = 'button, input, select, textarea, a';

/**
 * A list of rows of one component. Give it items with `fill`, or a `count` and `render`; or keep it by hand
 * with `add` and `takeFirst`, as a chat does. Rows are reused and come back as the layout has them.
 * With `data-virtual` in the layout only the visible rows exist; they must then be equally high.
 */
export class List<Row extends Component = Component> {
  readonly el: HTMLElement;
  render?: (row: Row, index: number) => void;
  /** a tap on a row, not on a button inside it; the choice has changed by then */
  onTap?: (row: Row, index: number) => void;
  /** many rows can be chosen at once; a tap takes a choice back */
  multiple = false;
  readonly selection = new Set<number>();
  readonly #makeRow: () => Row;
  readonly #rows = new Map<number, Row>();
  readonly #pool: Row[] = [];
  readonly #virtual: boolean;
  #count = 0;

  constructor(el: HTMLElement, makeRow: () => Component) {
    this.el = el;
    this.#makeRow = makeRow as () => Row;
    this.#virtual = el.dataset.virtual !== undefined;
    if (this.#virtual) {
      el.addEventListener('scroll', () => this.#draw(false), { passive: true });
      new ResizeObserver(() => this.#draw(false)).observe(el);
    }
    el.addEventListener('click', event => this.#tap(event));
  }

  get count(): number {
    return this.#count;
  }
  set count(count: number) {
    this.#count = count;
    for (const index of this.selection) if (index >= count) this.selection.delete(index);
    this.#draw(true);
  }

  /** One row an item. */
  fill<T>(items: readonly T[], render: (row: Row, item: T, index: number) => void): void {
    this.render = (row, index) => {
      row.data = items[index];
      render(row, items[index], index);
    };
    this.count = items.length;
  }

  /** Renders the rows that exist anew. */
  refresh(): void {
    this.#draw(true);
  }

  clear(): void {
    this.selection.clear();
    this.count = 0;
    this.el.scrollTop = 0;
  }

  /** Adds a row at the end and answers it, empty. */
  add(): Row {
    const row = this.#take();
    this.#rows.set(this.#count++, row);
    this.el.append(row.el);
    return row;
  }

  /** Takes the oldest row off. */
  takeFirst(): void {
    const rows = this.rows;
    this.#drop(0);
    this.#rows.clear();
    for (const [index, row] of rows.slice(1).entries()) this.#rows.set(index, row);
    this.#count = this.#rows.size;
  }

  /** the rows that exist, in order */
  get rows(): Row[] {
    return [...this.#rows.keys()].sort((a, b) => a - b).map(index => this.#rows.get(index)!);
  }

  row(index: number): Row | undefined {
    return this.#rows.get(index);
  }

  /** the chosen row, -1 for none */
  get selectedIndex(): number {
    return this.selection.values().next().value ?? -1;
  }
  set selectedIndex(index: number) {
    this.selection.clear();
    if (index >= 0) this.selection.add(index);
    this.#showSelection();
  }

  get atEnd(): boolean {
    return this.el.scrollTop + this.el.clientHeight >= this.el.scrollHeight - 2;
  }

  scrollTo(top: number, animated = false): void {
    stopTweens(this.el);
    if (animated) tween(this.el, { scrollTop: top }, { ms: 300, ease: ease.quadOut });
    else this.el.scrollTop = top;
    if (this.#virtual) this.#draw(false);
  }

  scrollToRow(index: number, animated = false): void {
    const row = this.#rows.get(index);
    if (this.#virtual) this.scrollTo(Math.floor(index / this.#columns()) * this.#rowHeight(), animated);
    else if (row) this.scrollTo(row.el.offsetTop - this.el.offsetTop, animated);
  }

  scrollToEnd(animated = false): void {
    this.scrollTo(this.el.scrollHeight - this.el.clientHeight, animated);
  }

  #tap(event: MouseEvent): void {
    const target = event.target as HTMLElement;
    const entry = [...this.#rows].find(([, row]) => row.el.contains(target));
    if (!entry) return;
    const [index, row] = entry;
    const control = target.closest(INNER_CONTROLS);
    if (control && control !== row.el && row.el.contains(control)) return;
    if (!this.onTap && !this.multiple) return;
    // a list inside a row of another list answers for itself
    event.stopPropagation();
    if (this.multiple) {
      if (!this.selection.delete(index)) this.selection.add(index);
      this.#showSelection();
    } else {
      this.selectedIndex = index;
    }
    this.onTap?.(row, index);
  }

  #showSelection(): void {
    for (const [index, row] of this.#rows) row.el.toggleAttribute('data-selected', this.selection.has(index));
  }

  #take(): Row {
    const row = this.#pool.pop();
    row?.reset();
    return row ?? this.#makeRow();
  }

  #drop(index: number): void {
    const row = this.#rows.get(index);
    if (!row) return;
    row.el.remove();
    this.#rows.delete(index);
    this.#pool.push(row);
  }

  /** Draws the rows in view; `anew` also those that were there before. */
  #draw(anew: boolean): void {
    const [from, to] = this.#range();
    for (const index of [...this.#rows.keys()]) if (index < from || index >= to) this.#drop(index);
    for (let index = from; index < to; index++) {
      let row = this.#rows.get(index);
      const known = row !== undefined;
      if (!row) {
        row = this.#take();
        this.#rows.set(index, row);
      } else if (anew) {
        row.reset();
      }
      const place = this.el.children[index - from];
      if (place !== row.el) this.el.insertBefore(row.el, place ?? null);
      if (anew || !known) this.render?.(row, index);
    }
    this.#showSelection();
  }

  #range(): [number, number] {
    if (!this.#virtual || !this.#count) return [0, this.#count];
    const height = this.#rowHeight();
    const columns = this.#columns();
    const lines = Math.ceil(this.#count / columns);
    const first = Math.max(0, Math.min(lines - 1, Math.floor(this.el.scrollTop / height)) - OVERSCAN);
    const last = Math.min(lines, first + Math.ceil(this.el.clientHeight / height) + 2 * OVERSCAN + 1);
    // the rows that do not exist keep their room, so that the list scrolls as if they did
    this.el.style.paddingTop = `${first * height}px`;
    this.el.style.paddingBottom = `${(lines - last) * height}px`;
    return [first * columns, Math.min(this.#count, last * columns)];
  }

  #columns(): number {
    const tracks = getComputedStyle(this.el).gridTemplateColumns;
    return tracks === 'none' ? 1 : tracks.split(' ').length;
  }

  #rowHeight(): number {
    if (!this.#rows.size) {
      const row = this.#take();
      this.#rows.set(0, row);
      this.el.append(row.el);
      this.render?.(row, 0);
    }
    const row = this.#rows.values().next().value!;
    return row.el.offsetHeight + (Number.parseFloat(getComputedStyle(this.el).rowGap) || 0) || 1;
  }
}
