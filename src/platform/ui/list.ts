import { whenIdle } from '../idle.ts';
import { ease, stopTweens, tween } from '../tween.ts';
import type { Component } from './component.ts';
import { remember } from './restore.ts';

/** Lines drawn beyond each end of the view, for the frames until a fast scroll is followed: not before the window stands. */
const OVERSCAN = 2;
const OPENING_MS = 600;
/** So many rows of records are drawn once the player has scrolled and rests: from then on he finds them there. */
const KEPT = 300;
const REST_MS = 200;
const CONTROLS = 'button, input, select, textarea, a, label';

/** How a long list places its rows: the first at x and y, so many in a line. */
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

/** Which rows are to exist, the last one not included; and how a long list places them. */
interface View {
  from: number;
  to: number;
  grid?: Grid;
}

/** What an item is known by; one that is made anew each time without it can't be told from others. */
function ownKey(item: unknown): unknown {
  const { id, Id } = (item ?? {}) as { id?: unknown; Id?: unknown };
  return id ?? Id ?? item;
}

const isSame = (a: object, b: object): boolean =>
  Object.entries(b).every(([field, value]) => (a as Record<string, unknown>)[field] === value);

/** Taps that a list within a row of another list has answered. */
const answered = new WeakSet<Event>();

/**
 * A list of rows of one component: `<ul name="m_list" data-row="Com_Row">`.
 * - `fill(items, (row, item, index) => …)` draws an item a row, or set `render` and `count`; `refresh()` draws
 *   them anew. `fillChanged` leaves rows alone that would show the same.
 * - A log or chat (`class="scroll chat"`) is kept by hand, with `add` and `takeFirst`.
 * - Each row comes to `render` as the layout has it, so only what differs from that needs to be set.
 * - With `data-virtual` on a `ul` that scrolls, only the rows in view exist, and with `fillChanged` some hundred
 *   around them. They must be equally high; a CSS grid may have several in a line. For everything that may hold more
 *   than some thirty rows.
 * - `onTap` hears of a tap on a row. With `onChoose` a tap chooses the row before: of a tab bar, or of things to
 *   pick from. Chosen rows carry `data-selected`; a row's `render` may ask `selection.has(index)`.
 * - The choice follows its item when the list is filled anew, and goes with it. Items are told apart by their `id`
 *   or `Id`, or by what the third argument of `fill` says; those that can't be keep the choice at its place.
 * - A list within a row, a tab bar and a grid of cells are all just this.
 */
export class List<Row extends Component = Component> {
  readonly el: HTMLElement;
  render?: (row: Row, index: number) => void;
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
  /** since they were drawn, the rows have got another place */
  #moved = false;
  /** its rows are still those of the last use */
  #isLeft = false;
  readonly #makeRow: () => Row;
  readonly #virtual: boolean;
  readonly #pool: Row[] = [];
  /** the rows that exist, one after the other from index `#first` on */
  #rows: Row[] = [];
  #first = 0;
  #count = 0;
  #view?: View;
  /** it may stand elsewhere than at its start: to ask it is dear, and most lists never scroll */
  #scrolled = false;
  #rest?: ReturnType<typeof setTimeout>;
  /** Tells when the list is laid out: a window or a tab page may be filled before it shows. */
  readonly #sized = new ResizeObserver(() => this.#resize());
  #grid?: Grid;
  /** what can be seen of it at once */
  #height = 0;
  /** lines that are drawn beyond that, at each end */
  #beyond = 0;
  /** the scroll to do then */
  #later?: () => void;

  constructor(el: HTMLElement, makeRow: () => Component) {
    this.el = el;
    this.#makeRow = makeRow as () => Row;
    this.#virtual = el.dataset.virtual !== undefined;
    if (this.#virtual) {
      this.#sized.observe(el);
    }
    el.addEventListener('scroll', () => {
      this.#scrolled = true;
      if (!this.#virtual) return;
      this.#beyond = OVERSCAN;
      this.#draw(false);
      this.#awaitRest(REST_MS);
    });
    el.addEventListener('click', event => this.#tap(event));
    // the player's own scroll counts more than ours
    for (const touch of ['pointerdown', 'wheel'])
      el.addEventListener(touch, () => stopTweens(this), { passive: true });
  }

  get count(): number {
    return this.#count;
  }
  set count(count: number) {
    this.#count = count;
    for (const index of this.selection) if (index >= count) this.selection.delete(index);
    this.#draw(true);
  }

  /** One row an item, which is also the row's `data`. */
  fill<T>(
    items: readonly T[],
    render: (row: Row, item: T, index: number) => void,
    keyOf: (item: T) => unknown = ownKey,
  ): void {
    // those of records lie there as they were drawn last
    if (this.#records) for (const row of this.#pool) row.reset();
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
    this.#records = records;
    this.#fill(records, render, ownKey);
  }

  #fill<T>(
    items: readonly T[],
    render: (row: Row, item: T, index: number) => void,
    keyOf: (item: T) => unknown,
  ): void {
    this.render = (row, index) => {
      row.data = items[index];
      render(row, items[index], index);
    };
    this.#follow(items.map(keyOf));
    this.count = items.length;
  }

  /** Renders the rows that exist anew. */
  refresh(): void {
    this.#draw(true);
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
    this.scrollTo(0);
    this.#scrolled = false;
  }

  /** Its rows stay in place until the running code is done: mostly it fills them again. */
  reset(): void {
    this.selection.clear();
    this.scrollTo(0);
    this.#scrolled = false;
    this.#count = 0;
    this.#isLeft = this.#rows.length > 0;
    queueMicrotask(() => {
      if (this.#isLeft) this.count = 0;
    });
    this.render = undefined;
    this.onTap = undefined;
    this.onChoose = undefined;
    this.multiple = false;
  }

  /** Adds a row below. A chat stands at its foot by itself; who has scrolled up to read keeps his place. */
  add(render: (row: Row) => void): void {
    const { el } = this;
    // the browser lays the page out to answer, so only who has scrolled is asked
    const height = this.#scrolled && el.scrollTop < 0 ? el.scrollHeight : 0;
    const row = this.#take();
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
    this.#drop(this.#rows.shift()!);
  }

  /** the rows that exist, in order */
  get rows(): readonly Row[] {
    return this.#rows;
  }

  row(index: number): Row | undefined {
    return this.#rows[index - this.#first];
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

  get scrollTop(): number {
    return this.el.scrollTop;
  }
  set scrollTop(top: number) {
    this.#scrolled = true;
    this.el.scrollTop = top;
    // now, not a frame later, when the browser tells of it
    if (this.#virtual) this.#draw(false);
  }

  scrollTo(top: number, animated = false): void {
    if (top || this.#scrolled || this.#later) this.#scroll(() => top, animated);
  }

  scrollToRow(index: number, animated = false): void {
    if (!index) return this.scrollTo(0, animated);
    const top = () => {
      if (!this.#count) return 0;
      if (!this.#virtual) return (this.row(index)?.el.offsetTop ?? 0) - (this.#rows[0]?.el.offsetTop ?? 0);
      const { columns, height } = this.#measure();
      return Math.floor(index / columns) * height;
    };
    this.#scroll(top, animated);
  }

  /** In a line that is wider than its place. */
  scrollToMiddle(index: number): void {
    // to ask now where it stands would have the browser lay out a window that is still being filled
    this.#awaitSize(() => {
      const { el } = this;
      const row = this.row(index)?.el;
      if (row) el.scrollLeft = row.offsetLeft - el.offsetLeft - (el.clientWidth - row.offsetWidth) / 2;
    });
  }

  scrollToEnd(): void {
    this.#scroll(() => this.el.scrollHeight - this.el.clientHeight, false);
  }

  #scroll(top: () => number, animated: boolean): void {
    this.#later = undefined;
    this.#scrolled = true;
    stopTweens(this);
    if (!this.el.clientHeight) return this.#awaitSize(() => this.#scroll(top, false));
    if (!animated) this.scrollTop = top();
    else tween<{ scrollTop: number }>(this, { scrollTop: top() }, { ms: 300, ease: ease.quadOut });
  }

  #awaitSize(later = this.#later): void {
    this.#later = later;
    // observed anew it tells in any case, even when the list has been hidden for no longer than a moment
    this.#sized.disconnect();
    this.#sized.observe(this.el);
  }

  #resize(): void {
    const { clientWidth, clientHeight, isConnected } = this.el;
    if (!clientHeight) {
      // its window has closed
      if (!isConnected) this.#scrolled = false;
      this.#beyond = 0;
      // all that it holds would be laid out when its window opens again
      if (this.#grid) this.#drawRows(this.#findView(), false);
      return;
    }
    // without an item there is no row to measure, and styles may give the list another place
    if (this.#virtual && this.#count) {
      const former = this.#grid;
      this.#height = clientHeight;
      if (former?.clientWidth !== clientWidth) {
        this.#grid = undefined;
        this.#moved = true;
      }
      this.#draw(former?.width !== this.#measure().width);
    }
    if (this.#virtual) this.#awaitRest(OPENING_MS);
    const later = this.#later;
    this.#later = undefined;
    later?.();
  }

  #awaitRest(ms: number): void {
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.#drawAhead(), ms);
  }

  #tap(event: MouseEvent): void {
    const index = this.#rows.findIndex(row => row.el.contains(event.target as Node));
    if (index < 0 || answered.has(event) || !(this.onTap || this.onChoose)) return;
    const row = this.#rows[index];
    // what has its own tap within the row keeps it
    for (let el = event.target as HTMLElement; el !== row.el; el = el.parentElement!)
      if (el.onclick || el.matches(CONTROLS)) return;
    answered.add(event);
    const tapped = this.#first + index;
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
      row.el.toggleAttribute('data-selected', this.selection.has(this.#first + i));
  }

  #take(): Row {
    const used = this.#pool.pop();
    if (used) return used;
    const row = this.#makeRow();
    remember(row.el);
    return row;
  }

  #drop(row: Row): void {
    row.el.remove();
    if (!this.#records) row.reset();
    this.#pool.push(row);
  }

  /** Draws the rows in view; `anew` also those that were there before. */
  #draw(anew: boolean): void {
    this.#view = this.#findView();
    this.#drawRows(this.#spare(this.#around(this.#view, anew)), anew);
  }

  /** With the rows in view go those around it that can stay as they are. */
  #around(view: View, anew: boolean): View {
    if (!this.#records || !view.grid) return view;
    let { from, to } = view;
    const stays = (index: number) => {
      const row = this.row(index);
      return !!row && (!anew || this.#isTrue(row, index));
    };
    while (to - from < KEPT) {
      const [above, below] = [stays(from - 1), stays(to)];
      if (!above && !below) break;
      if (above) from--;
      if (below) to++;
    }
    return { ...view, from, to };
  }

  /** For each row that comes into view the farthest one goes: to use it again takes half the time of a new one. */
  #spare(around: View): View {
    const view = this.#view!;
    let { from, to } = around;
    for (let index = view.from; index < view.to; index++) {
      const [above, below] = [view.from - from, to - view.to];
      if (this.row(index) || (!above && !below)) continue;
      if (above > below) from++;
      else to--;
    }
    return { ...around, from, to };
  }

  /**
   * What is around the view: the lines for a fast scroll, and all records once the player has scrolled. A little at a
   * time, so that nothing waits for it, until the next scroll.
   */
  #drawAhead(): void {
    const isNear = this.#beyond < OVERSCAN;
    const more = this.#scrolled && this.#records && this.#rows.length < Math.min(this.#count, KEPT);
    if (!isNear && !more) return;
    const rest = this.#rest;
    whenIdle(() => {
      const grid = this.#view?.grid;
      if (rest !== this.#rest || !this.el.clientHeight || !grid) return;
      if (isNear) {
        this.#beyond++;
        this.#draw(false);
      } else {
        let { from, to } = this.#around(this.#view!, false);
        if (to < this.#count) to++;
        else from--;
        this.#drawRows({ from, to, grid }, false);
      }
      this.#drawAhead();
    });
  }

  /** Whether a row shows what its record says. */
  #isTrue(row: Row, index: number): boolean {
    const record = this.#records?.[index];
    return !this.#moved && !!row.data && !!record && isSame(row.data, record);
  }

  #drawRows({ from, to, grid }: View, anew: boolean): void {
    if (!anew && from === this.#first && to === from + this.#rows.length) return;
    const known = new Map(this.#rows.map((row, i) => [this.#first + i, row]));
    const free: Row[] = [];
    for (const [index, row] of known) if (index < from || index >= to) free.push(row);
    const fresh = new Set<Row>();
    this.#first = from;
    this.#rows = [];
    for (let index = from; index < to; index++) {
      let row = known.get(index);
      if (!row || this.#isLeft || (anew && this.render && !this.#isTrue(row, index))) {
        // where a row stands in the page doesn't matter to a long list: one that left the view is used on the spot
        row ??= grid && free.pop();
        if (row && !this.#records) row.reset();
        row ??= this.#place(index);
        fresh.add(row);
      }
      this.#rows.push(row);
    }
    if (anew) this.#moved = false;
    this.#isLeft = false;
    for (const row of free) this.#drop(row);
    if (grid) this.#arrange(grid, fresh);
    for (const [i, row] of this.#rows.entries()) if (fresh.has(row)) this.render?.(row, from + i);
    this.#showSelection();
  }

  /** A row that is not on the page yet, after the one before it. */
  #place(index: number): Row {
    const row = this.#take();
    if (index === this.#first) this.el.prepend(row.el);
    else this.#rows.at(-1)!.el.after(row.el);
    return row;
  }

  #findView(): View {
    if (!this.#virtual || !this.#count) return { from: 0, to: this.#count };
    const grid = this.#measure();
    if (!grid.height) {
      this.#awaitSize();
      return { from: 0, to: 0 };
    }
    const { columns, height, gap, y } = grid;
    const scrollTop = this.#scrolled ? this.el.scrollTop : 0;
    const lines = Math.ceil(this.#count / columns);
    const first = Math.min(lines - 1, Math.floor((scrollTop - y) / height));
    const last = Math.max(first + 1, Math.ceil((scrollTop - y + this.#height) / height));
    // its ends fade where it goes on
    const below = y + lines * height - gap - scrollTop - this.#height > 8;
    this.el.dataset.more = `${scrollTop > 0 ? 'above ' : ''}${below ? 'below' : ''}`;
    const from = Math.max(0, first - this.#beyond) * columns;
    return { from, to: Math.min(this.#count, (last + this.#beyond) * columns), grid };
  }

  /** Asks the page for a long list's measures, once for each width that it has. */
  #measure(): Grid {
    if (this.#grid) return this.#grid;
    const { el } = this;
    // first of all, for styles take a list without a row out of its place, where it has another size
    const sample = this.#take();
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
    // set anew, even to the same, it has all rows styled again
    const cell = `${width}px`;
    if (el.style.getPropertyValue('--cell') !== cell) el.style.setProperty('--cell', cell);

    sample.el.style.width = cell;
    this.render?.(sample, 0);
    // a row that has no height yet takes the one that it needs
    const height = sample.el.offsetHeight && sample.el.offsetHeight + gap;
    this.#drop(sample);
    const grid = { clientWidth, x, y, columns: columns.length, width, step, height, gap };
    if (height) this.#grid = grid;
    return grid;
  }

  /** The rows of a long list lie on the whole of its height, each where it belongs. */
  #arrange({ x, y, columns, width, step, height, gap }: Grid, rows: Set<Row>): void {
    const whole = `${Math.ceil(this.#count / columns) * height - gap}px`;
    // its rows inherit it: set anew, even to the same, it has all of them styled again
    if (this.el.style.getPropertyValue('--whole') !== whole) this.el.style.setProperty('--whole', whole);
    for (const [i, row] of this.#rows.entries()) {
      if (!rows.has(row)) continue;
      const index = this.#first + i;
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
}
