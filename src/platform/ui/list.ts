import type { Component } from './component.ts';
import { remember } from './restore.ts';
import { Scroller } from './scroller.ts';

const CONTROLS = 'button, input, select, textarea, a, label';

/** What an item is known by; one that is made anew each time without it can't be told from others. */
function ownKey(item: unknown): unknown {
  const { id, Id } = (item ?? {}) as { id?: unknown; Id?: unknown };
  return id ?? Id ?? item;
}

const isSame = (a: object, b: object): boolean =>
  Object.keys({ ...a, ...b }).every(
    field => (a as Record<string, unknown>)[field] === (b as Record<string, unknown>)[field],
  );

/** Taps that a list within a row of another list has answered. */
const answered = new WeakSet<Event>();

/**
 * A list of rows of one component: `<ul name="m_list" data-row="Com_Row">`.
 * - `fill(items, (row, item, index) => …)` draws an item a row; `refresh()` draws them anew. `fillChanged` leaves rows
 *   alone that would show the same.
 * - A log or chat (`class="scroll chat"`) is kept by hand, with `add` and `takeFirst`.
 * - Each row comes to `render` as the layout has it, so only what differs from that needs to be set.
 * - For everything that may hold more than some thirty rows: `data-virtual` (longList.ts).
 * - `onTap` hears of a tap on a row. With `onChoose` a tap chooses the row before: of a tab bar, or of things to
 *   pick from. Chosen rows carry `data-selected`; a row's `render` may ask `selection.has(index)`.
 * - The choice follows its item when the list is filled anew, and goes with it. Items are told apart by their `id`
 *   or `Id`, or by what the third argument of `fill` says; those that can't be keep the choice at its place.
 * - A list within a row, a tab bar and a grid of cells are all just this.
 */
export class List<Row extends Component = Component> extends Scroller {
  /** a tap on a row, but not on a button within it */
  onTap?: (row: Row, index: number) => void;
  /** a tap on a row that has changed the choice */
  onChoose?: (row: Row, index: number) => void;
  /** many rows can be chosen at once; a tap on a chosen one takes it back */
  multiple = false;
  readonly selection = new Set<number>();
  /** what tells the items of `fill` apart */
  #keys: unknown[] = [];
  /** the records of `fillChanged` */
  #records?: readonly object[];
  #render?: (row: Row, index: number) => void;
  #count = 0;
  readonly #makeRow: () => Row;
  #rows: Row[] = [];
  /** the index of the first row that exists */
  protected first = 0;
  /** rows to use again */
  readonly #pool: Row[] = [];
  /** rows that don't show their item, also those of the pool */
  readonly #stale = new Set<Row>();

  constructor(el: HTMLElement, makeRow: () => Component) {
    super(el);
    this.#makeRow = makeRow as () => Row;
    el.addEventListener('click', event => this.#tap(event));
  }

  get count(): number {
    return this.#count;
  }
  set count(count: number) {
    this.#count = count;
    for (const index of this.selection) if (index >= count) this.selection.delete(index);
    this.refresh();
  }

  /** One row an item, which is also the row's `data`. */
  fill<T>(
    items: readonly T[],
    render: (row: Row, item: T, index: number) => void,
    keyOf: (item: T) => unknown = ownKey,
  ): void {
    // those of records lie there as they were drawn last
    if (this.#records) for (const row of this.#stale) row.reset();
    this.#records = undefined;
    this.#fill(items, render, keyOf);
  }

  /**
   * The same for records made for this list, with all that a row shows and nothing else: a row is drawn when its record
   * says something new. For long lists of which one thing changes at a time. `render` writes all that the record says:
   * a row comes as the last one left it.
   */
  fillChanged<T extends object>(
    records: readonly T[],
    render: (row: Row, record: T, index: number) => void,
  ): void {
    // an item may say the same as a record, and yet look different
    if (!this.#records) for (const row of this.#rows) this.#forget(row);
    this.#records = records;
    this.#fill(records, render, ownKey);
  }

  #fill<T>(
    items: readonly T[],
    render: (row: Row, item: T, index: number) => void,
    keyOf: (item: T) => unknown,
  ): void {
    this.#render = (row, index) => {
      row.data = items[index];
      render(row, items[index], index);
    };
    this.#follow(items.map(keyOf));
    this.count = items.length;
  }

  /** Draws the rows anew. */
  refresh(): void {
    for (const [i, row] of this.#rows.entries()) if (!this.#isTrue(row, this.first + i)) this.#forget(row);
    this.draw();
    this.#showSelection();
  }

  /** Lets the choice go where its items have gone. */
  #follow(keys: unknown[]): void {
    const former = this.#keys;
    this.#keys = keys;
    const chosen = [...this.selection];
    if (!chosen.some(index => index in former)) return;
    // objects of which none is left are made anew for each drawing
    const known = new Set(former);
    if (typeof former[0] === 'object' && !keys.some(key => known.has(key))) return;
    this.selection.clear();
    for (const index of chosen) {
      const place = keys[index] === former[index] ? index : keys.indexOf(former[index]);
      if (place >= 0) this.selection.add(place);
    }
  }

  clear(): void {
    this.selection.clear();
    this.count = 0;
    this.toStart();
  }

  /** Its rows stay in place until the running code is done: mostly it fills them again. */
  reset(): void {
    this.selection.clear();
    this.toStart();
    this.#count = 0;
    for (const row of this.#rows) this.#forget(row);
    if (this.#rows.length) queueMicrotask(() => this.#count || this.draw());
    this.#render = undefined;
    this.onTap = undefined;
    this.onChoose = undefined;
    this.multiple = false;
  }

  /** Adds a row below. A chat stands at its foot by itself; who has scrolled up to read keeps his place. */
  add(render: (row: Row) => void): void {
    const { el } = this;
    // the browser lays the page out to answer, so only who has scrolled is asked
    const height = this.isScrolled && el.scrollTop < 0 ? el.scrollHeight : 0;
    const row = this.take();
    this.#stale.delete(row);
    render(row);
    el.prepend(row.el);
    this.#rows.push(row);
    this.#count++;
    if (height) el.scrollTop -= el.scrollHeight - height;
  }

  /** Takes the oldest row off. */
  takeFirst(): void {
    if (!this.#rows.length) return;
    this.#count--;
    this.drop(this.#rows.shift()!);
  }

  /** the rows that exist, in order */
  get rows(): readonly Row[] {
    return this.#rows;
  }

  row(index: number): Row | undefined {
    return this.#rows[index - this.first];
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

  scrollToRow(index: number, animated = false): void {
    if (index) this.scroll(() => this.topOf(index), animated);
    else this.scrollTo(0, animated);
  }

  /** In a line that is wider than its place. */
  scrollToMiddle(index: number): void {
    // to ask now where it stands would have the browser lay out a window that is still being filled
    this.awaitSize(() => {
      const { el } = this;
      const row = this.row(index)?.el;
      if (row) el.scrollLeft = row.offsetLeft - el.offsetLeft - (el.clientWidth - row.offsetWidth) / 2;
    });
  }

  protected topOf(index: number): number {
    return (this.row(index)?.el.offsetTop ?? 0) - (this.#rows[0]?.el.offsetTop ?? 0);
  }

  #tap(event: MouseEvent): void {
    const index = this.#rows.findIndex(row => row.el.contains(event.target as Node));
    if (index < 0 || answered.has(event) || !(this.onTap || this.onChoose)) return;
    const row = this.#rows[index];
    // what has its own tap within the row keeps it
    for (let el = event.target as HTMLElement; el !== row.el; el = el.parentElement!)
      if (el.onclick || el.matches(CONTROLS)) return;
    answered.add(event);
    const tapped = this.first + index;
    if (this.onChoose) {
      if (!this.multiple) this.selection.clear();
      if (!this.selection.delete(tapped)) this.selection.add(tapped);
      this.#showSelection();
    }
    this.onTap?.(row, tapped);
    this.onChoose?.(row, tapped);
  }

  #showSelection(): void {
    for (const [i, row] of this.#rows.entries())
      row.el.toggleAttribute('data-selected', this.selection.has(this.first + i));
  }

  /** Whether a row may stay as it is when all are drawn anew. */
  #isTrue(row: Row, index: number): boolean {
    if (index >= this.#count) return false;
    // written by hand
    if (!this.#render) return true;
    const record = this.#records?.[index];
    return !!row.data && !!record && isSame(row.data, record);
  }

  /** It is as the layout has it from then on, or as its last record was drawn, until it is drawn anew. */
  #forget(row: Row): void {
    if (this.#stale.has(row)) return;
    if (!this.#records) row.reset();
    this.#stale.add(row);
  }

  protected get hasRecords(): boolean {
    return this.#records !== undefined;
  }

  /** Whether the row of an item exists and shows it. */
  protected isDrawn(index: number): boolean {
    const row = this.row(index);
    return !!row && !this.#stale.has(row);
  }

  /** Lets those rows exist that are to. */
  protected draw(): void {
    this.hold(0, this.#count);
  }

  /** Lets the rows exist from one index up to another, which is not included, and draws the stale ones. */
  protected hold(from: number, to: number): void {
    const [former, first] = [this.#rows, this.first];
    const free = former.filter((_, i) => first + i < from || first + i >= to);
    for (const row of free) this.#forget(row);
    this.first = from;
    this.#rows = Array.from(
      { length: to - from },
      (_, i) => former[from + i - first] ?? free.pop() ?? this.take(),
    );
    for (const row of free) this.drop(row);
    for (const [i, row] of this.#rows.entries()) {
      if (!this.#stale.has(row)) continue;
      if (!row.el.parentNode) this.el.append(row.el);
      this.drawRow(row, from + i);
    }
  }

  protected drawRow(row: Row, index: number): void {
    this.#stale.delete(row);
    this.#render?.(row, index);
    row.el.toggleAttribute('data-selected', this.selection.has(index));
  }

  /** A row that is not on the page yet. */
  protected take(): Row {
    const used = this.#pool.pop();
    if (used) return used;
    const row = this.#makeRow();
    remember(row.el);
    this.#stale.add(row);
    return row;
  }

  protected drop(row: Row): void {
    row.el.remove();
    this.#forget(row);
    this.#pool.push(row);
  }
}
