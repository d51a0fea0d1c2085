import { expect, test, vi } from 'vitest';
import { clock } from '../clock.ts';
import { stage } from '../stage.ts';
import { type Any, drawn, make, mouse, show, tap, texts } from '../testing.ts';
import { tween } from '../tween.ts';
import { create, type LayoutName } from './component.ts';
import { onDrag } from './drag.ts';

const PARTS = `
  <template id="Row" data-controllers="c1:1">
    <li class="row" style="flex-wrap: wrap">
      <ui-pic name="pic"></ui-pic><ui-text name="rich">text</ui-text><span name="plain"></span>
      <ui-bar name="bar" max="10"></ui-bar><input name="input" value="1" /><b name="off" data-on="c1:0">0</b>
      <div name="part" data-com="Part" class="placed" data-controllers="c2:2"></div>
      <ul name="inner" data-row="Cell"></ul>
      <button name="button"><ui-pic name="icon"></ui-pic></button>
    </li>
  </template>
  <template id="Part" data-controllers="c1 c2"><p><i data-play="t0:turn 1000">part</i></p></template>
  <template id="Cell"><li>cell</li></template>`;
const LIST = `<template id="Win"><section><ul name="list" data-row="Row"></ul></section></template>${PARTS}`;

test('a row that is used again shows and does nothing of its last use', async () => {
  const { list } = show(LIST);
  const called = vi.fn();
  list.fill([1, 2], (row: Any) => {
    row.pic.url = 'ui://Test/nothing';
    row.rich.text = '[color=#ff0000]text[/color]';
    row.plain.textContent = 'plain';
    row.plain.after(document.createElement('i'));
    row.bar.value = 5;
    row.bar.titleText = '';
    row.input.value = 'typed';
    row.off.remove();
    row.c1.selectedIndex = 0;
    row.c1.onChange = called;
    row.part.c1.selectedIndex = 3;
    row.part.el.append(row.icon);
    row.part.alpha = 0.5;
    row.part.t0.play({ done: called });
    row.inner.fill([1], () => {});
    row.inner.onTap = called;
    row.button.onclick = called;
    row.button.disabled = true;
    row.x = 20;
    row.grayed = true;
    onDrag(row.el, { begin: called });
    tween<Any>(row, { y: 100 }, { ms: 500 });
    tween<Any>(row.bar, { value: 10 }, { ms: 500, done: called });
  });
  await drawn();
  list.fill([3], () => {});
  await drawn();
  const [row] = list.rows;
  const fresh = create('Row' as LayoutName);
  expect(row.el.outerHTML).toBe(fresh.el.outerHTML);
  expect(row.input.value).toBe('1');
  row.button.click();
  row.c1.selectedIndex = 0;
  row.inner.fill([1], () => {});
  row.inner.rows[0].el.click();
  await tap(row.plain.parentElement);
  clock.step(2000);
  expect(row.y).toBe(0);
  expect(called).not.toHaveBeenCalled();
});

test('rows that stay for their next use, or were drawn from records, come to it clean', async () => {
  const { list } = show(LIST);
  const write = (row: Any) => {
    row.el.prepend('old ');
  };
  list.fill([1], (row: Any) => row.inner.fill([1, 2], write));
  list.fill([1], (row: Any) => {
    row.inner.count = 3;
  });
  await drawn();
  expect(texts(list.row(0).inner)).toEqual(['cell', 'cell', 'cell']);
  list.fillChanged([{ id: 1 }, { id: 2 }], write);
  list.fillChanged([], write);
  list.fill([1, 2], () => {});
  await drawn();
  expect(list.el.textContent).not.toContain('old');
});

test.each(['pic', 'icon'])('a tap on %s is not lost when the list is refreshed meanwhile', async name => {
  const { list } = show(LIST);
  const tapped: string[] = [];
  let picture = 1;
  const render = (row: Any, item: string) => {
    row.pic.url = `ui://Test/${picture}`;
    row.icon.url = `ui://Test/${picture}`;
    row.button.onclick = () => tapped.push(`icon ${item}`);
  };
  list.fill(['a', 'b'], render);
  list.onTap = (row: Any) => tapped.push(`pic ${row.data}`);
  await drawn();
  const target = list.rows[1][name];
  await mouse('Pressed', target);
  picture++;
  list.fill(['a', 'c'], render);
  await drawn();
  await mouse('Released', target);
  expect(tapped).toEqual([`${name} c`]);
});

test('a tap chooses only where that is asked for; a list within a row answers for itself', () => {
  const { list } = show(LIST);
  const told: unknown[] = [];
  list.fill(['a', 'b', 'c'], (row: Any) => row.inner.fill([1, 2], () => {}));
  const tell = (row: Any, index: number) => told.push([row.data, index, [...list.selection]]);
  list.onTap = tell;
  list.row(1).plain.click();
  expect(told.splice(0)).toEqual([['b', 1, []]]);
  list.onTap = undefined;
  list.onChoose = tell;
  list.row(1).plain.click();
  list.row(2).inner.row(0).el.click();
  list.row(2).inner.onTap = () => told.push('inner');
  list.row(0).inner.onTap = () => told.push('inner');
  list.row(0).inner.row(1).el.click();
  list.row(0).button.click();
  expect(told).toEqual([['b', 1, [1]], ['c', 2, [2]], 'inner']);

  list.multiple = true;
  list.row(0).plain.click();
  list.row(2).plain.click();
  expect(told.slice(3)).toEqual([
    ['a', 0, [2, 0]],
    ['c', 2, [0]],
  ]);
  expect(list.rows.map((row: Any) => row.el.hasAttribute('data-selected'))).toEqual([true, false, false]);
  list.selectedIndex = -1;
  expect(list.rows.some((row: Any) => row.el.hasAttribute('data-selected'))).toBe(false);
});

const HEROES = [1, 2, 3].map(Id => ({ Id }));
const NAMES = ['a', 'b', 'c'];
const PAIRS = [[1], [2], [3]];

test.each([
  ['the one of its id', HEROES, [{ Id: 3 }, { Id: 2 }, { Id: 1 }, { Id: 0 }], [1, 0]],
  ['the same', NAMES, ['c', 'a', 'b'], [2, 0]],
  ['none that is gone', NAMES, ['a', 'c', 'd'], [1]],
  ['the same object', PAIRS, [PAIRS[2], PAIRS[0]], [0]],
  ['the place of those made anew', PAIRS, [[1], [2], [3], [4]], [1, 2]],
])('after a change of the items the choice is %s', (_, items, next, chosen) => {
  const { list } = show(LIST);
  list.multiple = true;
  list.fill(items, () => {});
  for (const index of [1, 2]) list.selection.add(index);
  list.fill(next, () => {});
  expect([...list.selection]).toEqual(chosen);
});

test('a row is drawn anew when its record says something new', () => {
  const { list } = show(LIST);
  const drawn: string[] = [];
  const fill = (...names: string[]) => {
    drawn.length = 0;
    list.fillChanged(
      names.map(name => ({ name })),
      (_: Any, { name }: { name: string }) => drawn.push(name),
    );
    return drawn;
  };
  expect(fill('a', 'b', 'c')).toEqual(['a', 'b', 'c']);
  expect(fill('a', 'd', 'c', 'e')).toEqual(['d', 'e']);
  list.fill([1, 2], () => {});
  expect(fill('a')).toEqual(['a']);
});

const LONG = (look: string) => `
  <template id="Long"><section class="full page">
    <ul name="list" class="scroll ${look}" style="--columns: 4; padding-top: 30px" data-virtual data-row="Line"></ul>
  </section></template>
  <template id="Line"><li style="position: relative; height: 100px"></li></template>`;

/** The items that a player sees at the top and at the bottom of a list. */
function seen({ el }: Any): number[] {
  const { left, top, bottom } = el.getBoundingClientRect();
  const at = (y: number) => Number(document.elementFromPoint(left + 10, y)!.textContent);
  return [at(top + 20), at(bottom - 20)];
}

test.each([
  ['list', 1, 112],
  ['grid', 4, 116],
])(
  '5000 items in a %s: only those in view exist, wherever it is scrolled to',
  async (look, columns, pitch) => {
    const ui = make(LONG(look));
    const { list } = ui;
    const items = Array.from({ length: 5000 }, (_, i) => i);
    // before it is on the stage
    list.fill(items, (row: Any, item: number) => {
      row.el.textContent = item;
    });
    list.scrollToRow(3000);
    stage.el.replaceChildren(ui.el);
    await drawn();
    expect(seen(list)[0]).toBe(3000);
    expect(list.rows.length).toBeLessThan(20 * columns);

    list.scrollToEnd();
    expect(seen(list)[1]).toBe(5000 - columns);
    // the last line doesn't fade as if more came
    expect(list.el.dataset.more.trim()).toBe('above');
    // by the finger
    list.el.scrollTop = pitch * 100 + 30;
    await drawn();
    expect(seen(list)[0]).toBe(100 * columns);
    const height = list.el.scrollHeight;
    list.scrollToRow(4000, true);
    clock.step(150);
    expect(seen(list)[0]).toBeGreaterThan(200 * columns);
    clock.step(200);
    expect(list.el.scrollTop).toBe((4000 / columns) * pitch);
    expect(list.el.scrollHeight).toBe(height);

    // at once, though the browser has yet to tell that it has scrolled back
    list.count = 200;
    expect(seen(list)[0]).toBeLessThan(200 - columns);
    list.count = 2;
    expect(list.rows.map((row: Any) => row.data)).toEqual([0, 1]);
    expect(list.el.scrollTop).toBe(0);
  },
);

test('once the player has scrolled and rests, records are drawn ahead; a hidden list holds only those in view', async () => {
  const ui = show(LONG('list'));
  const render = vi.fn();
  ui.list.fillChanged(
    Array.from({ length: 100 }, (_, id) => ({ id })),
    render,
  );
  // he may scroll before the window stands
  ui.list.scrollToRow(50);
  ui.list.scrollToRow(0);
  const { length } = ui.list.rows;
  ui.list.scrollToRow(50);
  await vi.waitFor(() => expect(ui.list.rows.length).toBe(100));
  render.mockClear();
  ui.list.scrollToEnd();
  ui.list.scrollToRow(0);
  await drawn();
  expect(render).not.toHaveBeenCalled();
  ui.visible = false;
  await drawn();
  expect(ui.list.rows.map(({ data }: Any) => data.id)).toEqual([...Array(length).keys()]);
});

test('a chat shows what is new, but keeps the place of who has scrolled up to read', async () => {
  const { list } = show(`
    <template id="Chat"><section class="full page"><ul name="list" class="scroll chat" data-row="Line"></ul></section></template>
    <template id="Line"><li style="height: 100px"></li></template>`);
  const say = async (text: number) => {
    list.add((row: Any) => {
      row.el.textContent = text;
    });
    if (list.count > 20) list.takeFirst();
    await drawn();
    for (const arrival of list.rows.at(-1).el.getAnimations()) arrival.finish();
  };
  for (let i = 0; i < 30; i++) await say(i);
  expect(texts(list)).toEqual(Array.from({ length: 20 }, (_, i) => `${i + 10}`));
  expect(seen(list)[1]).toBe(29);
  list.el.scrollTop = -300;
  await drawn();
  await say(30);
  expect(seen(list)[1]).toBe(26);
  list.el.scrollTop = 0;
  await say(31);
  expect(seen(list)[1]).toBe(31);
});

test('emptied and filled again while its page is hidden, a list begins at its start', async () => {
  const ui = show(LONG('list').replace('data-virtual', ''));
  const { list } = ui;
  const items = Array.from({ length: 50 }, (_, i) => i);
  list.fill(items, () => {});
  list.scrollToEnd();
  await drawn();
  ui.visible = false;
  await drawn();
  list.clear();
  list.fill(items, () => {});
  ui.visible = true;
  await drawn();
  expect(list.el.scrollTop).toBe(0);
});

test('what stands for an empty list gives way to rows, also to those from before it was on the stage', async () => {
  const ui = make(`
    <template id="Some"><section class="pop" style="height: 900px">
      <ul name="list" class="list scroll" data-virtual data-row="Row"></ul><p name="none" class="empty">none</p>
    </section></template>${PARTS}`);
  const seen = async (count: number) => {
    ui.list.count = count;
    stage.el.replaceChildren(ui.el);
    await drawn();
    return [ui.list.rows.length > 3, ui.none.offsetHeight > 500];
  };
  expect(await seen(50)).toEqual([true, false]);
  expect(await seen(0)).toEqual([false, true]);
  // opened again, it is laid out anew
  ui.visible = false;
  await drawn();
  const render = vi.fn();
  ui.list.fill([], render);
  ui.visible = true;
  await drawn();
  expect([await seen(0), render.mock.calls]).toEqual([[false, true], []]);
});
