import { expect, test } from 'vitest';
import { stage } from '../stage.ts';
import { type Any, drawn, make, texts } from '../testing.ts';

/** Lists that are used side by side, each in its own way: the same one for the same seed. */
const SEEDS = 45;
const ROUNDS = 20;
const [TOP, HEIGHT, GAP, COLUMNS] = [20, 60, 10, 3];
const widthFor = (cell: number) => COLUMNS * (cell + GAP) - GAP;

const WINDOW = (attributes: string) => `
  <template id="Some"><section class="full page">
    <ul name="list" ${attributes} data-row="Line"
      style="position: relative; --columns: ${COLUMNS}; gap: ${GAP}px;
        max-width: ${widthFor(200)}px; margin: 0; padding: ${TOP}px 0 0"></ul>
  </section></template>
  <template id="Line"><li style="height: ${HEIGHT}px; overflow: hidden">
    <b name="title"></b> <i name="note">none</i> <ul name="parts" data-row="Part"></ul>
  </li></template>
  <template id="Part"><li>part</li></template>`;

interface Item {
  id: number;
  name: string;
  note?: string;
  parts?: string;
}

function randomOf(seed: number): (end: number) => number {
  let state = seed;
  return end => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * end);
  };
}

/** A list, what its rows should say, and what may happen to it in any order. */
function use(attributes: string, any: (end: number) => number) {
  const ui = make(WINDOW(attributes));
  const { list } = ui;
  const { el } = list;
  stage.el.append(ui.el);
  const columns = attributes.includes('grid') ? COLUMNS : 1;
  let items: Item[] = [];
  let chosen: number[] = [];
  let word = 0;
  let ofRecords = false;
  let ids = 0;
  list.multiple = true;
  list.onChoose = () => {};

  const create = (id = ++ids): Item => ({
    id,
    name: `name${any(5)}`,
    ...(any(2) && { note: `note${any(3)}` }),
    ...(any(2) && { parts: 'abc'.slice(any(3)) }),
  });
  const drawParts = (row: Any, parts: string) =>
    row.parts.fill([...parts], (part: Any, letter: string) => {
      part.el.textContent = letter;
    });
  const drawItem = (row: Any, { name, note, parts }: Item) => {
    row.title.textContent = `${word} ${name}`;
    if (note) row.note.textContent = note;
    if (parts) drawParts(row, parts);
  };
  const drawRecord = (row: Any, { name, note = 'none', parts = '' }: Item) => {
    row.title.textContent = name;
    row.note.textContent = note;
    drawParts(row, parts);
  };
  const take = (next: Item[]) => {
    items = next;
    chosen = chosen.filter(id => items.some(item => item.id === id));
  };
  const fill = (next: Item[]) => {
    take(next);
    if (ofRecords) list.fillChanged(items, drawRecord);
    else list.fill(items, drawItem);
  };

  const fillAnew = () => fill(Array.from({ length: any(4) ? any(150) : any(3) }, () => create()));
  fillAnew();

  const steps: Record<string, () => unknown> = {
    'other items': fillAnew,
    'empty and fill': () => {
      list.clear();
      fillAnew();
    },
    'other drawing': () => {
      ofRecords = !ofRecords;
      fill(items);
    },
    changes: () => fill(items.map(item => (any(5) ? { ...item } : create(item.id)))),
    'more items': () => fill(items.toSpliced(any(items.length + 1), 0, create(), create())),
    'fewer items': () => fill(items.toSpliced(any(items.length + 1), any(20))),
    sort: () => fill(items.toSorted((a, b) => a.name.localeCompare(b.name) || a.id - b.id)),
    refresh: () => {
      word++;
      list.refresh();
    },
    'show fewer': () => {
      take(items.slice(0, -any(20) || undefined));
      list.count = items.length;
    },
    clear: () => {
      take([]);
      list.clear();
    },
    choose: () => {
      const row = list.rows[any(list.rows.length)];
      if (!row) return;
      const { id } = row.data;
      chosen = chosen.includes(id) ? chosen.filter(other => other !== id) : [...chosen, id];
      row.el.click();
    },
    'choose by code': () => {
      chosen = items.filter(() => !any(9)).map(({ id }) => id);
      list.selection.clear();
      for (const [index, { id }] of items.entries()) if (chosen.includes(id)) list.selection.add(index);
      list.refresh();
    },
    'scroll to a row': () => list.scrollToRow(any(items.length), any(2) > 0),
    'scroll to the end': () => list.scrollToEnd(),
    'scroll by finger': () => {
      el.scrollTop += any(1000) - 500;
    },
    resize: () => {
      if (!any(3)) el.style.maxWidth = `${widthFor(100 + any(100))}px`;
      el.style.maxHeight = `${any(800)}px`;
    },
    'hide or show': () => {
      ui.visible = any(3) > 0;
    },
    'close or open': () => {
      if (!any(3)) return ui.el.remove();
      stage.el.append(ui.el);
      // as a screen does whenever it opens
      fill(items);
    },
    wait: drawn,
    rest: () => new Promise(resolve => setTimeout(resolve, 250)),
  };

  const placeOf = (index: number) => {
    const width = (el.clientWidth - GAP * (columns - 1)) / columns;
    const line = Math.floor(index / columns);
    return { left: (index % columns) * (width + GAP), top: TOP + line * (HEIGHT + GAP), width };
  };
  const isInView = (index: number) => {
    const { top } = placeOf(index);
    return top + HEIGHT > el.scrollTop && top < el.scrollTop + el.clientHeight;
  };
  /** The rows that there must be and whatever others there are, as they should be. */
  const wanted = () => ({
    chosen: chosen.length,
    height:
      el.clientHeight &&
      Math.max(el.clientHeight, items.length ? placeOf(items.length - 1).top + HEIGHT : TOP),
    rows: [...items.entries()]
      .filter(([index]) => list.row(index) || !attributes.includes('virtual') || isInView(index))
      .map(([index, { id, name, note = 'none', parts = '' }]) => ({
        text: `${ofRecords ? '' : `${word} `}${name} ${note} ${parts}`.trim(),
        isChosen: chosen.includes(id),
        ...(el.clientHeight && placeOf(index)),
      })),
  });
  const seen = () => {
    const said = texts(list);
    const rows = list.rows.map(({ el: row }: Any, i: number) => ({
      text: said[i],
      isChosen: row.hasAttribute('data-selected'),
      ...(el.clientHeight && { left: row.offsetLeft, top: row.offsetTop, width: row.offsetWidth }),
    }));
    return { chosen: list.selection.size, height: el.scrollHeight, rows };
  };
  return { steps, wanted, seen };
}

const KINDS = ['class="list scroll"', 'class="list scroll" data-virtual', 'class="grid scroll" data-virtual'];

test('whatever happens to a list, plain or long, its rows stay true', async () => {
  const play = async (seed: number) => {
    const any = randomOf(seed);
    const { steps, wanted, seen } = use(KINDS[seed % KINDS.length], any);
    const names = Object.keys(steps);
    const done = [`seed ${seed}`];
    for (let round = 0; round < ROUNDS; round++) {
      for (let more = any(3); more >= 0; more--) {
        const name = names[any(names.length)];
        done.push(name);
        await steps[name]();
      }
      await drawn();
      expect(seen(), done.join(', ')).toEqual(wanted());
    }
  };
  await Promise.all(Array.from({ length: SEEDS }, (_, seed) => play(seed)));
});
