import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { OpenActivitySchema } from '../../../generated/protocol/Activity_pb.ts';
import { MainFbInfoSchema } from '../../../generated/protocol/MainFb_pb.ts';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { TaskDataSchema } from '../../../generated/protocol/Task_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { openResults } from '../../battle/watching.ts';
import { giveTables } from '../../config/testing.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import { drawn, mouse, tap } from '../../platform/testing.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare } from '../testing.ts';
import { PanelLiaoTianMediator } from './PanelLiaoTianMediator.ts';
import { PanelMainActivityMediator } from './PanelMainActivityMediator.ts';
import { PanelMainCityMediator } from './PanelMainCityMediator.ts';
import { PanelMainUserInfoMediator } from './PanelMainUserInfoMediator.ts';

const HOUR = 3600;

const sent = prepare({
  layouts: ['Panel_MainCity'],
  tables: {
    task: [{ id: 7, name: '竞技场', param: '5_1', condition: 8 }],
    activity: [
      { id: 1, sort: 1, levelLimit: 6, name: '充值', activityId: 0 },
      { id: 2, sort: 0, levelLimit: 1, name: '连续充值', activityId: 0 },
      { id: 15, sort: 4, levelLimit: 6, name: '首充礼包', activityId: 314 },
      { id: 16, sort: 5, levelLimit: 6, name: '七日目标', activityId: 102 },
      { id: 17, sort: 6, levelLimit: 20, name: '八日登陆', activityId: 0 },
      { id: 18, sort: 7, levelLimit: 20, name: '在线奖励', activityId: 103 },
    ],
  },
  player: { level: 10 },
});

beforeEach(() => {
  MainPlayerData.activityInfo = { 102: create(OpenActivitySchema, { ActivityId: 102 }) };
  MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { onHookAwardTime: 12 * HOUR });
  Object.assign(GlobalVas, { isJoinGame: true, isCheckHookReward: true });
  GuidLeaderManager.clear();
});

test.each([
  [3, '竞技场(3/5)', 'rgb(255, 255, 255)', true, ['ID_OPENPANELGETNEWCARDMEDIATOR']],
  [
    7,
    '竞技场(5/5)',
    'rgb(0, 255, 0)',
    false,
    [['TASK_GET_AWARD_C', { taskType: 1, taskId: 7 }], 'CHECKDAILYTASKRED'],
  ],
])('the daily task at %i of 5', async (schedule, text, color, noDot, sends) => {
  const city = new PanelMainCityMediator();
  MainPlayerData.TaskDataInfo = { 7: create(TaskDataSchema, { taskId: 7, taskType: 1, schedule }) };
  await city.open();
  const shortcut = city.ui.m_compMain.m_btn_dailyTask;
  expect([shortcut.title.textContent, shortcut.m_red.hidden]).toEqual([text, noDot]);
  expect(getComputedStyle(shortcut.title.querySelector('[style]')!).color).toBe(color);
  sent.length = 0;
  shortcut.el.click();
  expect(sent).toEqual(sends);
  MainPlayerData.TaskDataInfo = {};
  city.handleNotification({ name: screenNotes.PanelMainCityMediator.SHOWTASK, body: -1 });
  clock.step();
  expect(shortcut.visible).toBe(false);
  city.Show(false);
});

test('the city greets once a login: with the pending step of the guide, or else with the full idle reward', async () => {
  const city = new PanelMainCityMediator();
  const show = async () => {
    sent.length = 0;
    await city.open();
    return sent;
  };
  Object.assign(GlobalVas, { isJoinGame: false, isCheckHookReward: false });
  GuidLeaderManager.leaderID = 500;
  expect(await show()).toEqual([['ID_OpenGuidLeaderPanel', 500]]);
  GuidLeaderManager.leaderID = 0;
  expect(await show()).toEqual([['ID_OpenInfoConfirmPanel', 206]]);
  expect(await show()).toEqual([]);
  city.Show(false);
});

test("a building's name leads to it, not to the neighbour whose sky it stands in", async () => {
  const city = new PanelMainCityMediator();
  await city.open();
  await drawn();
  const hit = [...city.ui.el.querySelectorAll('.building > .name')].map(board => {
    const { left, top, width, height } = board.getBoundingClientRect();
    const met = document.elementFromPoint(left + width / 2, top + height / 2);
    return [board.textContent, met?.closest('.building')?.textContent];
  });
  expect(hit).toHaveLength(7);
  for (const [name, building] of hit) expect(building).toBe(name);
  city.Show(false);
});

test('an event has an icon when it runs and the player is far enough', async () => {
  const bar = new PanelMainActivityMediator();
  await bar.open();
  expect(bar.ui.m_list_nav.rows.map(row => row.title.textContent)).toEqual(['七日目标', '充值']);
  bar.ui.m_list_nav.row(0)!.el.click();
  expect(sent).toEqual([['ID_OpenPanelSevenPanel', { type: 1 }]]);
  bar.Show(false);
  // the next player
  MainPlayerData.activityInfo = {};
  await bar.open();
  expect(bar.ui.m_list_nav.rows).toEqual([]);
  bar.Show(false);
});

test('a new day has new gifts: the events that run on and that the player can see are asked about', () => {
  const bar = new PanelMainActivityMediator();
  const endsIn = (seconds: number) => {
    const LeftTime = GamePrecedure.Instance.GetServerTime() + seconds;
    const running = [102, 103].map(ActivityId => create(OpenActivitySchema, { ActivityId, LeftTime }));
    MainPlayerData.activityInfo = Object.fromEntries(running.map(event => [event.ActivityId, event]));
    bar.handleNotification({ name: NotificationIDs.ID_Outdated, body: undefined });
    clock.step();
    return sent.splice(0);
  };
  GamePrecedure.Instance._serverTime = 1000;
  expect([endsIn(1), endsIn(0)]).toEqual([['ACTIVITY_102_INFO_C'], []]);
});

test('twenty events can all be reached, the foremost at once', async () => {
  const row = { sort: 1, levelLimit: 1, name: '限时活动', activityId: 0 };
  giveTables({ activity: Array.from({ length: 20 }, (_, id) => ({ id, ...row })) });
  const bar = new PanelMainActivityMediator();
  await bar.open();
  const { el } = bar.ui.m_list_nav;
  const hidden = el.scrollWidth - el.clientWidth;
  expect(hidden).toBeGreaterThan(740);
  expect(el.scrollLeft).toBeCloseTo(hidden, 0);
  bar.Show(false);
});

test.each([
  [9999, '9999'],
  [12345, '1.23万'],
])('a power of %i reads %s', async (combat, text) => {
  const bar = new PanelMainUserInfoMediator();
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { combat: BigInt(combat) });
  await bar.open();
  expect(bar.ui.m_lab_power.textContent).toBe(text);
  bar.Show(false);
});

test('what a battle brings shows in the top bar only once its result has closed', async () => {
  const bar = new PanelMainUserInfoMediator();
  bar.onRegister();
  const coins = () => bar.ui.m_comp_currency_2.m_lab_count.textContent;
  const change = (Coin: bigint) => {
    MainPlayerData.PlayerInfo!.Coin = Coin;
    bar.handleNotification({ name: NotificationIDs.ID_UpdateHPPlayerInfoSync, body: undefined });
    clock.step();
    return coins();
  };
  await bar.open();
  expect(change(5n)).toBe('5');
  const screen = vi.spyOn(myFacade.instance, 'retrieveMediator');
  screen.mockReturnValue({ isOnShow: true, panelType: 3 } as never);
  FightDataManager.Instance.Daily_BattleData = {} as never;
  expect(change(70n)).toBe('5');
  // he pays while he watches
  expect(change(68n)).toBe('3');
  openResults.add(3);
  FightDataManager.Instance.Daily_BattleData = undefined;
  expect(change(71n)).toBe('3');
  openResults.clear();
  EventMgr.instance.dispatchEventWith(EventType.BattleResultClosed);
  clock.step();
  expect(coins()).toBe('71');
  screen.mockRestore();
  bar.Show(false);
});

test('a tap on the chat button opens the chat; a drag moves it, but not off the stage', async () => {
  const chat = new PanelLiaoTianMediator();
  await chat.open();
  await drawn();
  const { el } = chat.ui;
  await mouse('Pressed', el);
  await mouse('Moved', el, -200, 300);
  await mouse('Released', el, -200, 300);
  expect(sent).toEqual([]);
  const button = el.getBoundingClientRect();
  const root = stage.el.getBoundingClientRect();
  expect(button.left).toBeCloseTo(root.left);
  expect(button.bottom).toBeLessThan(root.bottom);
  await tap(el);
  expect(sent).toEqual(['ID_OpenChatPanel']);

  // over a full page it stands beside the title, and comes back to where the player has put it
  const page = { el: document.createElement('section'), sortingOrder: 0 };
  page.el.className = 'full page';
  uiRoot.add(page);
  expect(el.getBoundingClientRect().bottom - root.top).toBeLessThan(210 * stage.scale);
  await mouse('Pressed', el);
  await mouse('Moved', el, 100, 100);
  await mouse('Released', el, 100, 100);
  uiRoot.remove(page);
  expect(el.getBoundingClientRect()).toEqual(button);
});
