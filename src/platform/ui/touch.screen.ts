import { expect, test, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { stage } from '../stage.ts';
import { type Any, mouse, show, tap } from '../testing.ts';
import { onDrag } from './drag.ts';

test('a drag is told in stage coordinates, also outside its element, and is no tap', async () => {
  const ui = show(`<template id="Board"><section class="full">
    <button name="card" style="position: absolute; left: 100px; top: 200px; width: 100px; height: 100px">card</button>
  </section></template>`);
  const log: unknown[] = [];
  const tell = (what: string) => (at: Any, moved?: boolean) =>
    log.push([what, Math.round(at.x), Math.round(at.y), moved]);
  ui.card.onclick = () => log.push('tap');
  onDrag(ui.card, { begin: tell('begin'), move: tell('move'), end: tell('end') });
  const far = 200 * stage.scale;

  await mouse('Pressed', ui.card);
  await mouse('Moved', ui.card, 2, 1);
  await mouse('Released', ui.card, 2, 1);
  expect(log.splice(0)).toEqual([['begin', 150, 250, undefined], ['end', 154, 252, false], 'tap']);

  await mouse('Pressed', ui.card);
  await mouse('Moved', ui.card, far, far);
  await mouse('Moved', ui.card);
  await mouse('Released', ui.card);
  expect(log.splice(0)).toEqual([
    ['begin', 150, 250, undefined],
    ['move', 350, 450, undefined],
    ['move', 150, 250, undefined],
    ['end', 150, 250, true],
  ]);

  await mouse('Pressed', ui.card);
  ui.card.remove();
  await mouse('Moved', ui.el, far, far);
  await mouse('Released', ui.el, far, far);
  expect(log.splice(0).at(-1)).toEqual(['end', 575, expect.any(Number), true]);
  ui.el.append(ui.card);
  await tap(ui.card);
  expect(log.at(-1)).toBe('tap');
});

test('the wheel moves what lies in a line, and a list upright alone', async () => {
  const { line, list } = show(`<template id="Wide"><section class="full">
    <ul name="line" class="tabs many" data-row="WideRow"></ul>
    <ul name="list" class="scroll" style="height: 200px" data-row="WideRow"></ul>
  </section></template>
  <template id="WideRow"><li style="width: 900px; height: 300px"></li></template>`);
  const roll = async ({ el }: Any) => {
    const { x, y } = el.getBoundingClientRect();
    const turn = { type: 'mouseWheel', x: x + 50, y: y + 50, deltaX: 0, deltaY: 60 };
    await (cdp() as Any).send('Input.dispatchMouseEvent', turn);
    await expect.poll(() => el.scrollLeft + el.scrollTop).toBeGreaterThan(0);
    return [el.scrollLeft > 0, el.scrollTop > 0];
  };
  for (const one of [line, list]) one.count = 2;
  expect([await roll(line), await roll(list)]).toEqual([
    [true, false],
    [false, true],
  ]);
});

test('a number stays a whole number whatever is typed, and its length limited', async () => {
  const { input } = show(
    '<template id="Number"><p><input name="input" inputmode="numeric" maxlength="4" /></p></template>',
  );
  const seen = vi.fn();
  input.oninput = () => seen(input.value);
  await userEvent.type(input, '1a-2.3e45');
  expect(input.value).toBe('1234');
  expect(seen.mock.calls.flat().join('')).not.toMatch(/\D/);
  input.value = '1';
  const session = cdp() as Any;
  await session.send('Input.imeSetComposition', { text: 'liang', selectionStart: 5, selectionEnd: 5 });
  await session.send('Input.insertText', { text: '两2' });
  expect(input.value).toBe('12');
});
