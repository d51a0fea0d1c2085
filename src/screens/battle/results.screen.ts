import { beforeEach, expect, test, vi } from 'vitest';
import { noteOf } from '../../battle/modes.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { clock } from '../../platform/clock.ts';
import type { Any } from '../../platform/testing.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { clearLoginOut } from '../../state/clearLoginOut.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare } from '../testing.ts';
import { resultWindows } from './ResultWindow.ts';
import { results } from './results.ts';

const names = Object.keys(results) as (keyof typeof results)[];
/** whether the battle screen is on the stage, and what it shows */
let watched = true;
let panelType = 1;

const sent = prepare({
  layouts: ['Panel_Zhandou'],
  tables: {
    UserProperty: [{ id: 1002, name: '铜钱' }],
    planesBase: [{ id: 1, nextId: 3009 }, { id: 2 }],
  },
});

beforeEach(() => {
  watched = true;
  panelType = 1;
  const screen = () => ({ isOnShow: watched, panelType }) as never;
  vi.spyOn(myFacade.instance, 'retrieveMediator').mockImplementation(screen);
  hideWaitPanel();
  FightDataManager.Instance.clear();
  GuidLeaderManager.clear();
});

/** The result of a mode, opened as its replay does it. */
function open(mode: BattleMode, ...outcome: unknown[]): Any {
  const name = names.find(name => results[name].mode === mode)!;
  const screen: Any = new resultWindows[name]();
  screen.handleNotification({ name: noteOf('ID_OpenFightOverPanel', mode), body: outcome });
  return screen;
}
const reward = { ShowItems: [{ ItemType: 10000, ItemId: 1002, ItemCount: 5 }] };

const board = [
  ...['ID_OPENPANELBATTLEFIELDINNERBATTLE', ['ID_OpenFight', 1]],
  'PANELBATTLEFIELDINNERBATTLEMEDIATOR_SHOWENDPRICE',
];

test.each<[BattleMode, way: unknown[], whileGuided?: unknown[]]>([
  [3, [['ID_OpenRiChangPanelByFast', 1]], [['ID_OpenFight', 1]]],
  [4, ['ID_OpenTrailTowerPanelByFast'], [['ID_OpenFight', 1]]],
  [5, ['ID_OpenEndlessTowerPanelByFast'], [['ID_OpenFight', 1]]],
  [20, ['ID_OpenPvpPanelByFast'], [['ID_OpenFight', 1]]],
  [21, [['ID_OpenGuildFBPanelByFast', 4]]],
  [22, board],
  [23, [['ID_OpenGuildFBPanelByFast', 6]]],
  [24, ['ID_OpenZhanKengPanelByFast']],
  [25, ['ID_OpenPVPCSPanelByFast']],
  [26, ['ID_OpenBloodPanelByFast'], [['ID_OpenFight', 1]]],
  [27, ['ID_OpenBraidPanelByFast'], [['ID_OpenFight', 1]]],
])('mode %i leads back to its screen, but not away from another one', (mode, way, whileGuided = way) => {
  const leave = (how: (screen: Any) => void) => {
    how(open(mode, 2));
    return sent.splice(0);
  };
  const close = (screen: Any) => screen.ui.m_btnClose.click();
  const back = (screen: Any) => screen.ui.m_back.click();
  const wait = () => clock.step(8000);
  expect([close, back, wait].map(leave)).toEqual([way, way, way]);
  GuidLeaderManager.leading = true;
  expect([close, wait].map(leave)).toEqual([way, whileGuided]);
  watched = false;
  // the idle fight is for the battle screen alone
  const fromAfar = way.filter(note => String(note) !== 'ID_OpenFight,1');
  expect([close, back, wait].map(leave)).toEqual([[], fromAfar, []]);
});

test.each([
  ['m_recruit', [['ID_OpenFight', 1], 'ID_OPENPANELGETNEWCARDMEDIATOR']],
  // whose screen does not open here
  ['m_btnClose', ['ID_OpenTrailTowerPanelByFast', ['ID_OpenFight', 1]]],
])('%s leaves no battlefield behind where nothing moves', (button, notes) => {
  panelType = 4;
  open(4, 2).ui[button].click();
  expect(sent).toEqual(notes);
});

test('the main line goes on where the player is, and so does the guide', () => {
  const result = open(2, 2);
  clock.step(8000);
  expect([sent, result.isOpen]).toEqual([[], false]);
  GuidLeaderManager.isFightEnd = true;
  result.open([2]);
  GuidLeaderManager.getNextLeadID(8);
  result.handleNotification({ name: NotificationIDs.ID_CloseFightOverPanel });
  expect(sent).toEqual(['ID_OpenGuidLeaderPanel', ['ID_OpenGuidLeaderPanel', 8]]);
});

test('a logout closes a result, but does not let the guide go on', () => {
  const result = open(2, 1);
  vi.mocked(myFacade.instance.retrieveMediator).mockReturnValue(result);
  GuidLeaderManager.getNextLeadID(8);
  clearLoginOut();
  expect(result.isOpen).toBe(false);
  expect(sent).not.toContainEqual(['ID_OpenGuidLeaderPanel', 8]);
});

test('the way through the battlefield run leads to a choice of buffs, but not before its last step', () => {
  const end = (ingPlanesId: number, ...randSkillIds: number[]) => {
    MainPlayerData.planesInfo = { ingPlanesId, randSkillIds } as Any;
    open(22, 1).ui.m_btnClose.click();
    return sent.splice(0);
  };
  expect(end(2, 7)).toEqual(['ID_OPENPANELBATTLEFIELDCHOSEREMAINS', ['ID_OpenFight', 1]]);
  expect([end(1, 7), end(2)]).toEqual([board, board]);
});

const scores = { attackScore: 1012, addScore: 12, defScore: 988, deScore: 12 };
test.each<[string, BattleMode, unknown[], string[]]>([
  ['a victory', 3, [1, reward], ['大捷', '当前战斗：日常副本', '战利品', '铜钱']],
  ['nothing gained', 3, [1, { ShowItems: [] }], ['大捷', '当前战斗：日常副本']],
  ['a defeat', 25, [2], ['惜败', '当前战斗：跨服·斗魂竞技', '提升实力，再战一场']],
  ['scores', 20, [1], ['大捷', '当前战斗：竞技场', '甲 当前积分:1012 积分+12', '乙 当前积分:988 积分-12']],
  ['a lost arena battle', 20, [2], ['惜败', '当前战斗：竞技场', '提升实力，再战一场']],
  [
    'stars',
    26,
    [1, undefined, undefined, { stars: [1, 3] }],
    ['大捷', '当前战斗：血脉副本', '战斗胜利，星级数:1,3'],
  ],
  ['no more stars', 26, [1], ['大捷', '当前战斗：血脉副本', '战斗胜利，星级数不变']],
  ['a reward for stars', 26, [1, reward], ['大捷', '当前战斗：血脉副本', '战利品', '铜钱']],
  ['a whole run', 5, [1, reward], ['大捷', '通关', '当前战斗：官渡之战', '战利品', '铜钱']],
  ['a floor without a reward', 27, [1], ['大捷', '当前战斗：夷陵连营']],
  ["a battle's own award", 27, [1, { coin: 5, exp: 0 }], ['大捷', '当前战斗：夷陵连营', '战利品', '铜钱']],
])('%s', (_, mode, outcome, texts) => {
  MainPlayerData.Pvp_BattleRankInfo = scores as Any;
  FightDataManager.Instance.Pvp_BattleData = { attackName: '甲', defenderName: '乙' } as Any;
  const screen = open(mode, ...outcome);
  const parts: HTMLElement[] = [
    ...screen.ui.el.querySelectorAll('h1, h2, .sign, .stamp, .scores p, [name="lab_name"]'),
  ];
  expect(parts.filter(part => part.checkVisibility()).map(part => part.textContent)).toEqual(texts);
  screen.Show(false);
});

test('of two quick battles at once, each result has its own scores', () => {
  const fights = FightDataManager.Instance;
  fights.onReceivePvpRankInfo(scores as Any);
  const result = open(20, 1);
  fights.onReceivePvpRankInfo({ ...scores, addScore: 9 } as Any);
  result.handleNotification({ name: noteOf('ID_OpenFightOverPanel', 20), body: [1] });
  expect(result.ui.m_attacker.textContent).toContain('积分+9');
  result.Show(false);
});

test('of the results of two modes the latest shows and counts down, then the other goes on', () => {
  const first = open(3, 1);
  clock.step(3000);
  const second = open(4, 2);
  MainPlayerData.fightLogArr_Daily.push('…');
  MainPlayerData.fightLogArr_Trail.push('…');
  const shown = () =>
    [first, second].map(
      ({ ui }) => ui.el.checkVisibility({ visibilityProperty: true }) && ui.m_time.textContent,
    );
  clock.step(2000);
  expect(shown()).toEqual([false, '6秒后关闭']);
  // another battle of the mode has ended
  first.handleNotification({ name: noteOf('ID_OpenFightOverPanel', 3), body: [2] });
  expect(shown()).toEqual(['8秒后关闭', false]);
  first.ui.m_btnClose.click();
  clock.step(1000);
  expect([shown(), sent]).toEqual([[false, '5秒后关闭'], []]);
  expect([MainPlayerData.fightLogArr_Daily, MainPlayerData.fightLogArr_Trail]).toEqual([[], ['…']]);
  second.ui.m_artifact.click();
  expect([sent, second.isOpen]).toEqual([['ID_OpenPanelArtifact'], false]);
});
