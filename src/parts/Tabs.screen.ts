import { beforeAll, expect, test } from 'vitest';
import { drawn, openStage, show } from '../platform/testing.ts';
import type { LayoutName } from '../platform/ui/component.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { WindowComponent } from '../shell/WindowComponent.ts';
import { Tabs } from './Tabs.ts';

const log: string[] = [];

class Page extends WindowComponent<LayoutName, string> {
  draw(): void {
    log.push(`${this.ui.el.textContent} ${this.data ?? ''}`.trim());
  }
}

beforeAll(() => openStage('Comp_Common'));

test('a tab keeps its number when one before it is missing, and gives way when it goes itself', () => {
  const { tabs: bar, ...pages } = show(
    `<template id="Test_Tabs"><div>
      <ul name="tabs" class="tabs" data-row="Comp_Tab"></ul>
      <div name="a" data-com="Test_Page" data-title="甲"></div>
      <div name="b" data-com="Test_Page" data-title="乙"></div>
      <div name="c" data-com="Test_Page" data-title="丙"></div>
    </div></template>
    <template id="Test_Page"><div><b name="title"></b></div></template>`,
  );
  const open = new Set(['a', 'c']);
  const tabs = new Tabs(
    bar,
    ['a', 'b', 'c'].map((name, i) => ({
      title: name,
      dots: [i + 1],
      when: () => open.has(name),
      page: new Page(pages[name]),
    })),
  );
  RedPointMgr.instance.point = new Set([3]);
  tabs.open(2, 'x');
  expect(log).toEqual(['丙 x']);
  expect(bar.rows.map((row: { m_cRed: { selectedIndex: number } }) => row.m_cRed.selectedIndex)).toEqual([
    0, 1,
  ]);
  bar.row(0).el.click();
  expect(log).toEqual(['丙 x', '甲']);
  expect(tabs.index).toBe(0);
  bar.row(1).el.click();
  expect(tabs.index).toBe(2);
  expect([pages.a.el.hidden, pages.c.el.hidden]).toEqual([true, false]);

  open.delete('c');
  open.add('b');
  tabs.draw();
  expect([tabs.index, bar.selectedIndex, pages.a.el.hidden, pages.c.el.hidden]).toEqual([0, 0, false, true]);
  // the window takes a moment to go
  tabs.close();
  expect(pages.a.el.hidden).toBe(false);
});

test('a tab beyond the edge comes into view when it is opened', async () => {
  const { tabs: bar, page } = show(
    `<template id="Test_Many"><div class="pop">
      <ul name="tabs" class="tabs many" data-row="Comp_Tab"></ul><div name="page" data-com="Test_Page"></div>
    </div></template>`,
  );
  const all = Array.from({ length: 12 }, (_, i) => ({ title: `${i}`, page: new Page(page) }));
  new Tabs(bar, all).open(9);
  await drawn();
  const { left, right } = bar.row(9).el.getBoundingClientRect();
  const edge = bar.el.getBoundingClientRect();
  expect([left > edge.left, right < edge.right]).toEqual([true, true]);
});
