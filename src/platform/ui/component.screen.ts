import { expect, test, vi } from 'vitest';
import { clock } from '../clock.ts';
import { resources } from '../resources.ts';
import { stage } from '../stage.ts';
import { type Any, drawn, make, show } from '../testing.ts';
import { tween } from '../tween.ts';
import { addPackage } from './component.ts';
import { Countdown } from './elements.ts';
import { pose } from './pose.ts';
import { uiRoot } from './root.ts';
import { setTexts } from './texts.ts';

test('children show on their pages; a place sets its component apart', () => {
  const ui = show(`
    <template id="Win" data-controllers="c1 c2:1"><section>
      <b name="both" data-on="c1:0,2 c2:1"></b>
      <div name="inner" data-com="Inner" class="here" data-controllers="c2:3" data-on="c1:1" data-title="Title"></div>
      <div name="other" data-com="Inner"></div>
    </section></template>
    <template id="Inner" data-controllers="c1:1 c2"><div class="own"><b name="title"></b><i name="both"></i></div></template>`);
  const shown = (part: Any) => (part.el ?? part).offsetParent !== null;
  const turned = vi.fn();
  ui.c1.onChange = turned;
  const pages: unknown[] = [];
  for (const page of [0, 1, 2, 2]) {
    ui.c1.selectedIndex = page;
    pages.push([shown(ui.both), shown(ui.inner)]);
  }
  expect(pages).toEqual([
    [true, false],
    [false, true],
    [true, false],
    [true, false],
  ]);
  ui.c2.selectedIndex = 0;
  expect(shown(ui.both)).toBe(false);
  expect(turned.mock.calls).toEqual([[1], [2]]);

  const { inner, other } = ui;
  expect([inner.c1.selectedIndex, inner.c2.selectedIndex, inner.title.textContent]).toEqual([1, 3, 'Title']);
  expect([other.c1.selectedIndex, other.c2.selectedIndex, other.title.textContent]).toEqual([1, 0, '']);
  expect([...inner.el.classList]).toEqual(['own', 'Inner', 'here', 'named-inner']);
});

test('texts by key stand in place, also in what was made before they were known', () => {
  const layout = (id: string) => `
    <template id="${id}"><section>
      <div data-com="${id}Part" data-title="@Guild"></div>
      <input name="input" placeholder="@Guild名" /><ui-text name="rich">@Cost</ui-text>
    </section></template>
    <template id="${id}Part"><p><b name="title"></b></p></template>`;
  const texts: Record<string, string> = { '@Guild': '军团', '@Cost': '[color=#ff0000]10[/color]元宝' };
  const early = make(layout('Early'));
  const written = ({ el, input }: Any) => [el.textContent.trim().replace(/\s+/g, ' '), input.placeholder];
  expect(written(early)).toEqual(['', '']);
  setTexts(key => texts[key]);
  for (const ui of [early, make(layout('Late'))]) {
    expect(written(ui)).toEqual(['军团 10元宝', '军团名']);
    expect(ui.rich.firstElementChild.style.color).toBe('rgb(255, 0, 0)');
    expect(ui.find(`${ui.el.dataset.com}Part`).title.textContent).toBe('军团');
  }
});

test('a countdown keeps to the server, rests off the stage, and ends once', () => {
  const { time, list } = show(`
    <template id="Wait"><section><ui-time name="time"></ui-time><ul name="list" data-row="WaitRow"></ul></section></template>
    <template id="WaitRow"><li><ui-time name="time"></ui-time></li></template>`);
  let now = 1000;
  vi.spyOn(Countdown, 'now').mockImplementation(() => now);
  const pass = (seconds: number) => {
    now += seconds;
    clock.step();
  };
  const ended = vi.fn();
  time.until = 1000 + 3661;
  time.onend = ended;
  expect(time.textContent).toBe('01:01:01');
  pass(60.5);
  expect(time.textContent).toBe('01:00:01');
  const parent = time.parentElement;
  time.remove();
  pass(3600);
  expect([time.textContent, ended.mock.calls.length]).toEqual(['01:00:01', 0]);
  parent.append(time);
  for (let i = 0; i < 3; i++) pass(1);
  expect([time.textContent, ended.mock.calls.length]).toEqual(['00:00:00', 1]);

  list.fill([1], (row: Any) => Object.assign(row.time, { until: now + 5, onend: ended }));
  list.fill([2], () => {});
  pass(10);
  expect([list.row(0).time.textContent, ended.mock.calls.length]).toEqual(['', 1]);
});

test('a countdown whose end begins another that is over, too, lets the game go on', () => {
  const { time } = show(`<template id="Late"><p><ui-time name="time"></ui-time></p></template>`);
  let ends = 0;
  time.onend = () => {
    if (++ends < 100) time.until = 1;
  };
  time.until = 1;
  clock.step();
  expect(ends).toBe(1);
});

test('numbers place an element, a tween moves them, and each leaves the others alone', () => {
  const ui = show(
    `<template id="Card"><div style="position: absolute; left: 0; top: 0"><b name="b"></b></div></template>`,
  );
  Object.assign(ui, { width: 100, height: 50, x: 10.5, y: 20, alpha: 0.5, scaleX: 2, rotation: 90 });
  const box = () => {
    const root = stage.el.getBoundingClientRect();
    const { left, top, width, height } = ui.el.getBoundingClientRect();
    return [left - root.left, top - root.top, width, height].map(n => Math.round((n / stage.scale) * 2) / 2);
  };
  expect(box()).toEqual([35.5, -55, 50, 200]);
  tween<Any>(ui, { y: 120, scaleX: 1, alpha: 0, rotation: 0 }, { ms: 100 });
  clock.step(50);
  expect(ui).toMatchObject({ x: 10.5, y: 70, scaleX: 1.5, scaleY: 1, alpha: 0.25, rotation: 45 });
  clock.step(50);
  expect(box()).toEqual([10.5, 120, 100, 50]);
  expect(pose(ui.b)).toBe(pose(ui.b));
  expect(pose(ui.b)).toMatchObject({ x: 0, y: 0, scale: 1, rotation: 0, alpha: 1 });
});

test('a picture appears once its file or package is there; the last one asked for counts', async () => {
  const image = (name: string, width: number) => ({
    name,
    type: 'image' as const,
    url: `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='${width}' height='1'/>`,
  });
  resources.addConfig({ groups: [], resources: [image('one', 1), image('two', 2)] }, '');
  const { pic, symbol } = show(
    '<template id="Pics"><p><ui-pic name="pic" src="one"></ui-pic><ui-pic name="symbol"></ui-pic></p></template>',
  );
  pic.url = 'two';
  await vi.waitFor(() => expect(pic.firstChild?.naturalWidth).toBe(2));
  pic.url = 'one';
  pic.url = '';
  symbol.url = 'ui://Late/box';
  await drawn();
  expect(pic.childNodes).toHaveLength(0);
  const drawing = symbol.querySelector('use');
  expect(drawing.getBBox().width).toBe(0);
  const html = '<svg><symbol id="box" viewBox="0 0 8 8"><path d="M0 0h8v8z"/></symbol></svg>';
  addPackage('Late', html);
  addPackage('Late', html);
  await vi.waitFor(() => expect(drawing.getBBox().width).toBeGreaterThan(0));
  expect(document.querySelectorAll('[id="Late/box"]')).toHaveLength(1);
});

test('a transition keeps to the clock, also through a time off the stage', () => {
  const ui = show(`
    <style>@keyframes fly { to { left: 100px } } @keyframes dim { to { opacity: 0 } }</style>
    <template id="Fx"><p>
      <i name="a" data-play="t0:fly 1000" style="position: relative; left: 0"></i><i name="b" data-play="t0:dim 500"></i>
    </p></template>`);
  const look = () => [getComputedStyle(ui.a).left, getComputedStyle(ui.b).opacity];
  const done = vi.fn();
  ui.t0.play({ delay: 200, done });
  clock.step(200);
  expect(look()).toEqual(['0px', '1']);
  clock.step(250);
  expect(look()).toEqual(['25px', '0.5']);
  ui.el.remove();
  clock.step(250);
  stage.el.append(ui.el);
  expect(look()).toEqual(['50px', '0']);
  ui.t0.timeScale = 2;
  clock.step(200);
  expect(done).not.toHaveBeenCalled();
  clock.step(50);
  expect(done).toHaveBeenCalledTimes(1);
  expect([look(), ui.t0.playing]).toEqual([['0px', '1'], false]);

  ui.t0.timeScale = 1;
  ui.t0.play({ times: 2, done });
  clock.step(1250);
  expect(look()).toEqual(['25px', '0.5']);
  ui.t0.stop();
  clock.step(2000);
  expect(done).toHaveBeenCalledTimes(1);
  ui.t0.play({ times: 0 });
  clock.step(100_750);
  expect(look()).toEqual(['75px', '0']);
});

test('on the root a higher order lies above, the latest above its equals, and scrolled lists stay', () => {
  const window = (id: string, sortingOrder: number) => {
    const ui = make(
      `<template id="${id}"><div class="full" style="overflow: auto"><p style="height: 9999px"></p></div></template>`,
    );
    return Object.assign(ui, { sortingOrder, fit() {} });
  };
  stage.el.replaceChildren(uiRoot.el);
  const [a, b, above] = [window('A', 0), window('B', 0), window('Above', 1)];
  const top = () => document.elementFromPoint(100, 100)!.closest('[data-com]')!.className.slice(-1);
  for (const each of [above, a, b]) uiRoot.add(each);
  expect(top()).toBe('e');
  uiRoot.remove(above);
  expect(top()).toBe('B');
  a.el.scrollTop = 500;
  uiRoot.add(a);
  expect([top(), a.el.scrollTop]).toEqual(['A', 500]);
});
