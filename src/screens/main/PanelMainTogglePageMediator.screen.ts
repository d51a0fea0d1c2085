/*
 * These tests drive one shared bar through notifications, taps and its page setter, then compare
 * the page it ends on and what it sent. Before each test the bar is opened again, which puts it on
 * the city, and the record is emptied. In that record a message without a body is its bare name,
 * and one with a body is a pair of name and body. Windows and battle data are global, so a test
 * that adds some also takes them away.
 */
import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { BattleInfoSchema } from '../../../generated/protocol/Battle_pb.ts';
import { GuildMemberInfoSchema } from '../../../generated/protocol/Guild_pb.ts';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { openResults } from '../../battle/watching.ts';
import { clock } from '../../platform/clock.ts';
import { drawn, tap } from '../../platform/testing.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { addWindowEx, getWindowEx, removeWindowEx } from '../../shell/windows.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare } from '../testing.ts';
import { PanelMainTogglePageMediator } from './PanelMainTogglePageMediator.ts';
import { CITY, FIGHT, GUILD, PVE, PVP } from './pages.ts';

const { OPENCARDPAGE, OPENGUILDPAGE } = screenNotes.PanelMainTogglePageMediator;
/**
 * Unlock levels by feature id. The routes below are tried just under some of them, such as 13
 * against 14.
 */
const LEVELS = { 10: 14, 6: 8, 11: 16, 12: 18, 14: 22, 15: 24, 17: 28, 20: 30 };
const bar = new PanelMainTogglePageMediator();

function player(level: number): void {
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { level });
}

/**
 * Hands the notification straight to the bar, without passing through the facade.
 */
const take = (name: string, body?: unknown) => bar.handleNotification({ name, body });

const sent = prepare({
  tables: { FunctionLock: Object.entries(LEVELS).map(([id, unlockLv]) => ({ id, unlockLv })) },
  player: { level: 60 },
});

beforeEach(async () => {
  // The guild page sends nothing for its screen while the player has no guild record, so an empty
  // one stands in.
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema);
  await bar.open();
  // Emptied in place, because the recorder goes on filling this same array. It drops what the
  // opening itself sent.
  sent.length = 0;
});

test('the back key leads to the city once, and not past what covers the bar', async () => {
  bar.m_index = FIGHT;
  await drawn();
  // An inert bar plays the part of one that is covered: its city tab can't be tapped, so the back
  // key must refuse and leave the page alone.
  bar.ui.el.inert = true;
  expect([bar.backToCity(), bar.m_index]).toEqual([false, FIGHT]);
  bar.ui.el.inert = false;
  expect([bar.backToCity(), bar.m_index]).toEqual([true, CITY]);
  // Already in the city, there is no way left to offer.
  expect(bar.backToCity()).toBe(false);
});

test('the tab of a page whose screen could not be loaded tries again', async () => {
  bar.m_index = FIGHT;
  await drawn();
  // Leaving the city has closed the activity bar, and that message is not part of what is tested.
  sent.length = 0;
  // No window is open, which is how the bar knows that the page's screen is absent; the tap then
  // opens the page again with its default body, 1.
  await tap(bar.ui.m_listBtns.row(FIGHT)!.el);
  expect(sent).toEqual([['ID_OpenFight', 1]]);
});

/**
 * All three are sent in this order, whether or not their windows are open.
 */
const closing = ['ID_ClosePanelRecharge', 'ID_ClosePanelFuLi', 'ID_ClosePanelTimeActivity'];

test('the cross of what lies over a battle leads back to it', () => {
  bar.m_index = FIGHT;
  // Added after the page is set, because a change of page closes the windows. The same order holds
  // in the tests below.
  addWindowEx('PanelRechargeMediator', {} as never);
  sent.length = 0;
  take(NotificationIDs.ID_BackToMainCity);
  removeWindowEx('PanelRechargeMediator');
  expect([bar.m_index, sent]).toEqual([FIGHT, closing]);
});

test('the tab of the battlefield leads on from a battle that is over', async () => {
  bar.m_index = FIGHT;
  addWindowEx('DFightMediator', {} as never);
  await drawn();
  const screen = vi.spyOn(myFacade.instance, 'retrieveMediator');
  // Fakes the battle screen in a given state and returns what one tap on the tab sends. The result
  // is a copy, since the next call empties `sent`.
  const tapWhile = async (panelType: number) => {
    screen.mockReturnValue({ isOnShow: true, panelType } as never);
    sent.length = 0;
    await tap(bar.ui.m_listBtns.row(FIGHT)!.el);
    return [...sent];
  };
  // While the battle goes on, the tap only closes what lies over it. In the second state it counts
  // as over, and the same tap opens the next one.
  expect(await tapWhile(1)).toEqual(closing);
  expect(await tapWhile(4)).toEqual([['ID_OpenFight', 1]]);
  screen.mockRestore();
  removeWindowEx('DFightMediator');
});

const IDs = NotificationIDs;
/**
 * Sent on leaving the city, and therefore first in each route that gets away from it.
 */
const left = 'ID_ClosePanelActivityBarPanel';
const pve = [left, 'ID_OpenLiLianPanel'];
const pvp = [left, 'ID_OpenYanWuPanel'];
/**
 * What a refused player is told.
 */
const says = (text: string) => ['ID_ErrorCode', text];
/**
 * Going from the city to the city sends no close, since the page does not change.
 */
const city = ['ID_OpenPanelActivityBarPanel', 'ID_OpenMainCityPanel'];

// Each row holds the route, its body, the player's level, the page reached and the messages sent.
// At level 15 the tower's hub is open from 14 but the tower waits for 16, so the bar reaches the
// hub and then refuses. The way to the arena enters its hub even at level 7, while the plain route
// to that hub stays in the city. A body of 0 must arrive as 0, as only undefined gives way to the
// page's default.
test.each([
  [IDs.ID_OpenFightPanelByFast, 20, 60, FIGHT, [left, ['ID_OpenFight', 20]]],
  [IDs.ID_OpenRiChangPanelByFast, 3, 60, PVE, [...pve, ['ID_OpenDailyFBPanel', 3]]],
  [IDs.ID_OpenRiChangPanelByFast, 3, 13, CITY, [says('玩家等级达到14级开启战役')]],
  [IDs.ID_OpenTrailTowerPanelByFast, undefined, 60, PVE, [...pve, 'ID_OpenTrailTowerPanel']],
  [IDs.ID_OpenTrailTowerPanelByFast, undefined, 15, PVE, [...pve, says('玩家等级达到16级开启平定黄巾')]],
  [IDs.ID_OpenEndlessTowerPanelByFast, undefined, 60, PVE, [...pve, 'ID_OpenEndlessFBPanel']],
  [IDs.ID_OpenBloodPanelByFast, undefined, 60, PVE, [...pve, 'ID_OpenHeveanPanel']],
  [IDs.ID_OpenBraidPanelByFast, undefined, 60, PVE, [...pve, 'BRAID_DATA_C']],
  [IDs.ID_OpenLiLianPanelByFast, undefined, 60, PVE, pve],
  [IDs.ID_OpenPvpPanelByFast, undefined, 60, PVP, [...pvp, 'ID_OpenPvpFightPanel']],
  [IDs.ID_OpenPvpPanelByFast, undefined, 7, PVP, [...pvp, says('玩家等级达到8级开启竞技场')]],
  [IDs.ID_OpenPvpPanelByFast2, undefined, 60, PVP, pvp],
  [IDs.ID_OpenPvpPanelByFast2, undefined, 7, CITY, [says('玩家等级达到8级开启竞技场')]],
  [IDs.ID_OpenZhanKengPanelByFast, undefined, 19, PVP, [...pvp, says('玩家等级达到20级开启荆州争夺')]],
  [IDs.ID_OpenPVPCSPanelByFast, undefined, 60, PVP, [...pvp, 'ZELQA_CS_SKYLADDER_RANKING_LIST_C']],
  [OPENCARDPAGE, undefined, 1, 1, [left, 'ID_OpenPanelRoleMain']],
  [IDs.ID_OpenPanelRoleFast, 0, 1, 1, [left, ['ID_OpenPanelRoleMain', 0]]],
  [IDs.ID_OpenPanelBagFast, 1, 1, 2, [left, ['ID_OpenPanelBag', 1]]],
  [OPENGUILDPAGE, 4, 60, GUILD, [left, ['ID_OpenPanelGuildMain', 4]]],
  [IDs.ID_OpenGuildFBPanelByFast, 4, 17, CITY, [says('玩家等级达到18级开启军团系统')]],
  [IDs.ID_OpenMainCityPanelByFast, undefined, 1, CITY, city],
  [IDs.ID_BackToMainCity, undefined, 1, CITY, [...closing, ...city]],
])('route %s with %s at level %i', (route, body, level, page, sends) => {
  player(level);
  take(route, body);
  expect([bar.m_index, sent]).toEqual([page, sends]);
});

test('a battle on the battlefield that waits is shown before another run can begin', () => {
  FightDataManager.Instance.Arena_BattleData = create(BattleInfoSchema);
  take(IDs.ID_OpenArenaPanelByFast);
  // Cleared before the check, so that a failure leaves no waiting battle to the next tests.
  FightDataManager.Instance.Arena_BattleData = undefined;
  expect(sent).toEqual([...pve, ['ID_OpenFightPanelByFast', 22]]);
});

test('the way back from a bloodline fight leads to its stage, once', () => {
  MainPlayerData.fightClipID = 305;
  take(IDs.ID_OpenBloodPanelByFast);
  take(IDs.ID_OpenBloodPanelByFast);
  // The first two messages, leaving the city and opening the hub, are cut off. The first run uses
  // up the stage id, so the second opens the plain panel; it sends no close either, being on the
  // hub's page already.
  expect(sent.slice(2)).toEqual([
    ['ID_OpenHeveanPanelByID', 305],
    'ID_OpenLiLianPanel',
    'ID_OpenHeveanPanel',
  ]);
});

// Each row gives the page before, the page set and the windows that must survive. Setting the
// battle page again spares the battle screen alone, while setting any other page again closes
// nothing.
test.each([
  ['to another page', CITY, PVE, []],
  ['from a battle to the city', FIGHT, CITY, []],
  ['to the next battle, on the same screen', FIGHT, FIGHT, ['DFightMediator']],
  ['to the page that shows', PVE, PVE, ['DFightMediator', 'PanelTrailTowerMediator']],
])('%s closes the windows that were left behind', (_, from, to, staying) => {
  bar.m_index = from;
  const windows = ['DFightMediator', 'PanelTrailTowerMediator'] as const;
  for (const name of windows) addWindowEx(name, {} as never);
  bar.m_index = to;
  expect(windows.filter(getWindowEx)).toEqual(staying);
  // Takes away whatever the case has left open.
  windows.forEach(removeWindowEx);
});

test('locked tabs say when they open, and their dots wait for it', () => {
  player(16);
  RedPointMgr.instance.point = new Set([RedType.RED_GUILD_DONATE, RedType.RED_ENDLESS_TOWER_AWARD]);
  take(IDs.ID_UpdatePlayerLevel);
  clock.step();
  const rows = [PVE, PVP, GUILD].map(page => bar.ui.m_listBtns.row(page)!);
  // At level 16 the first two pages are open, from 14 and 8, and the guild still waits for 18.
  expect(rows.map(row => row.m_c1.selectedIndex)).toEqual([0, 0, 1]);
  expect(rows[2].m_lab_unlock.textContent).toBe('18级解锁');
  // A function, so that the dots are read anew after the level has changed.
  const dark = () => rows.map(row => row.m_red.hidden);
  expect(dark()).toEqual([true, true, true]);
  player(22);
  take(IDs.ID_UpdatePlayerLevel);
  clock.step();
  // At 22 both lit points show. The middle page stays dark because neither of them belongs to it.
  expect(dark()).toEqual([false, true, false]);
});

test('no dot tells how a battle ends before its result has closed', () => {
  // Called by hand to set up the redraw that follows a closed result; this bar was made directly
  // with `new`.
  bar.onRegister();
  const { m_red: dot } = bar.ui.m_listBtns.row(FIGHT)!;
  // With a result still open the battle counts as undecided, and the bar leaves its dots as they
  // are.
  openResults.add(2);
  RedPointMgr.instance.setRedPoint(RedType.RED_MAIN_FB_AWARD);
  take(IDs.ID_UpdateRedPoint);
  clock.step();
  expect(dot.hidden).toBe(true);
  openResults.clear();
  // Emptying the set draws nothing by itself; this event does, and at once, without a step of the
  // clock.
  EventMgr.instance.dispatchEventWith(EventType.BattleResultClosed);
  expect(dot.hidden).toBe(false);
});

test('a route before the first login does nothing', () => {
  // A fresh bar has no `ui` yet, so it drops each notification but the one that opens it.
  new PanelMainTogglePageMediator().handleNotification({
    name: IDs.ID_OpenLiLianPanelByFast,
    body: undefined,
  });
  expect(sent).toEqual([]);
});
