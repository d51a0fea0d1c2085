import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { OpenActivitySchema } from '../../generated/protocol/Activity_pb.ts';
import { giveTables, giveTexts } from '../config/testing.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { openStage, show } from '../platform/testing.ts';
import { WindowComponent } from '../shell/WindowComponent.ts';
import { LIMITED, RECHARGE } from '../state/activities.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { newPlayer } from '../state/testing.ts';
import { ActivityTabs } from './ActivityTabs.ts';

const NOW = 1_700_000_000;
const record = (id: number, activityId: number, subType = '0') => ({
  id,
  activityId,
  subType,
  levelLimit: 6,
  name: `${id}`,
});

beforeEach(async () => {
  await openStage('Comp_Common');
  giveTexts();
  giveTables({
    activity: [
      record(RECHARGE, 0, '2,3'),
      record(LIMITED, 0, '2,3,4,5'),
      record(2, 301),
      record(3, 0),
      record(4, 302),
      record(5, 303),
    ],
  });
  GamePrecedure.Instance.SetSetverTime(NOW);
});

/** `ends`: the activities that run, by their number, and in how many seconds they end. */
function make(window: number, level: number, ends: Record<number, number>) {
  newPlayer({ level });
  MainPlayerData.activityInfo = Object.fromEntries(
    Object.entries(ends).map(([id, left]) => [id, create(OpenActivitySchema, { LeftTime: NOW + left })]),
  );
  const { bar, banner, ...pages } = show(`<template id="Test_Window"><div>
    <ul name="bar" class="tabs many" data-row="Comp_Activity_Tab"></ul>
    <div name="banner" data-com="Comp_Activity_Banner"></div>
    <p name="p2" data-com="Test_Page"></p><p name="p3" data-com="Test_Page"></p><p name="p4" data-com="Test_Page"></p>
  </div></template><template id="Test_Page"><p></p></template>`);
  class Page extends WindowComponent {}
  const table = Object.fromEntries([2, 3, 4].map(id => [id, { page: new Page(pages[`p${id}`]) }]));
  const tabs = new ActivityTabs(bar, window, table, banner);
  const shown = () => ({
    tabs: bar.rows.map((row: { title: HTMLElement }) => row.title.textContent).join(),
    chosen: bar.rows[bar.selectedIndex]?.title.textContent,
    page: [2, 3, 4].find(id => !pages[`p${id}`].el.hidden),
  });
  return { tabs, shown, time: banner.m_lab_time as HTMLElement };
}

test('places count hidden tabs too, and a tab keeps its page when its activity closes', () => {
  const { tabs, shown } = make(LIMITED, 6, { 302: 9, 303: 9 });
  tabs.openAt();
  expect(shown()).toEqual({ tabs: '3,4', chosen: '3', page: 3 });
  tabs.openAt(2);
  expect(shown()).toEqual({ tabs: '3,4', chosen: '4', page: 4 });
  MainPlayerData.activityInfo = {};
  tabs.draw();
  expect(shown()).toEqual({ tabs: '3', chosen: undefined, page: 4 });
  tabs.close();
  tabs.openAt();
  expect(shown().page).toBe(4);
});

test('only the window where one pays is for every level', () => {
  const low = make(LIMITED, 5, { 301: 9 });
  low.tabs.openAt();
  expect(low.shown()).toEqual({ tabs: '', chosen: undefined, page: undefined });
  // he rises while the window is open
  newPlayer({ level: 6 });
  low.tabs.draw();
  expect(low.shown()).toEqual({ tabs: '3', chosen: '3', page: 3 });
  const paying = make(RECHARGE, 5, { 301: 9 });
  paying.tabs.openAt();
  expect(paying.shown()).toEqual({ tabs: '2,3', chosen: '2', page: 2 });
});

test.each([
  [1, '剩余时间：1秒'],
  [90_061, '剩余时间：1天1小时1分钟1秒'],
  [0, ''],
  [-5, ''],
])('an activity that ends in %i s says "%s"', (left, text) => {
  const { tabs, time } = make(LIMITED, 6, { 301: left });
  tabs.openAt();
  expect(time.hidden ? '' : time.textContent).toBe(text);
});

test('with a new round its time begins anew under the eyes of the player', () => {
  const { tabs, time } = make(LIMITED, 6, { 301: 1 });
  tabs.openAt();
  MainPlayerData.activityInfo[301].LeftTime = NOW + 60;
  tabs.draw();
  expect(time.textContent).toBe('剩余时间：1分钟');
});
