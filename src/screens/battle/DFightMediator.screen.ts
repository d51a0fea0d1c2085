import { beforeEach, expect, test, vi } from 'vitest';
import { countIdleTime } from '../../battle/idleTime.ts';
import { fightersOf, noteOf } from '../../battle/modes.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { type BattleMode, battleModes } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare } from '../testing.ts';
import { DFightMediator } from './DFightMediator.ts';

const ARENA = 20;
const DAILY = 3;
let screen: DFightMediator;

const open = (mode: number) => screen.handleNotification({ name: NotificationIDs.ID_OpenFight, body: mode });
const tap = (name: string) => screen.ui.child(name)!.click();
/** What the cards show of those who stand: name, level and life. */
const field = () =>
  screen.fightItemArr
    .filter(({ c1, alpha }) => c1.selectedIndex === 0 && alpha)
    .map(card => `${card.m_name.textContent} ${card.m_level.textContent} ${card.m_hp.value}`);
const log = () => screen.ui.m_log.rows.map(row => row.m_text.text);

const person = (type: number, pos: number, name: string, more = {}) => ({
  ...{ type, pos, name, id: 20501, itemId: 20501, level: 80, star: 5, hp: 1000n, curHp: 1000n },
  ...more,
});

/** A mode's battle arrives, shows, and its replay begins. */
function begin(mode: BattleMode, ...character: object[]): void {
  const { slot } = battleModes[mode];
  FightDataManager.Instance[slot] = { mapId: 101, defenderName: '乙', battleData: { character } } as never;
  open(mode);
  screen.handleNotification({ name: noteOf('ID_resetAllCharacter', mode), body: character });
}

const sent = prepare({
  layouts: ['Panel_Zhandou'],
  tables: {
    mainFb: [
      { id: 7, name: '虎牢关', unitId: 1, lvLimit: 30, onHookBaseAwards: '10000_1002_64' },
      { id: 8, name: '洛阳', unitId: 1, onHookBaseAwards: '10000_1002_70' },
    ],
    vipWelfare: [{ id: 3, ratioCoin: 1.5 }],
    mainFbReachReward: [
      { id: 1, reached: 2 },
      { id: 2, reached: 4 },
      { id: 3, reached: 9 },
    ],
    dailyFb: [{ id: 101, name: '董府藏金', unitId: 1 }],
    unit: [{ id: 1, name: '吕布' }],
    buffs: [
      { id: 11, showId: 1, icon: '火', isShow: 1 },
      { id: 12, showId: 1, icon: '火', isShow: 1 },
      { id: 21, showId: 2, icon: '隐' },
      { id: 31, showId: 3, icon: '盾', isShow: 1 },
    ],
    FightLogConfig: [
      { key: '201', template: '{0}出手' },
      { key: '501', template: '{0}受{1}伤，余{2}' },
      { key: 'RoundConfig', template: '第{0}回合' },
    ],
  },
  player: { name: '甲', level: 20 },
});

beforeEach(() => {
  screen?.Show(false);
  hideWaitPanel();
  FightDataManager.Instance.clear();
  MainPlayerData.mainFBInfo = { ingFbId: 7, highFbId: 5, ingAwardId: 0, onHookAwardTime: 59 } as never;
  MainPlayerData.setMainFBRewardData();
  screen ??= new DFightMediator();
});

test('a battle that goes on unseen stands, when it shows again, as it is then', () => {
  begin(
    ARENA,
    person(1, 1, '张飞'),
    person(1, 10, '龙魂鼎'),
    person(2, 5, '曹操', { level: 345 }),
    person(2, 9, '许褚'),
  );
  const { ui, fightItemArr: cards } = screen;
  expect([ui.m_stage.textContent, ui.m_round.textContent, ui.m_enemyName.textContent]).toEqual([
    '竞技场',
    '1/20回合',
    '乙',
  ]);
  expect(ui.m_banner).toMatchObject({ hidden: false, textContent: '竞技场' });

  begin(DAILY, person(1, 2, '赵云'));
  expect([ui.m_stage.textContent, ui.m_enemyName.textContent]).toEqual(['董府藏金', '吕布']);
  const fighters = fightersOf(ARENA);
  Object.assign(fighters[0]!, { curHP: 500, buffArr: [11, 12, 21, 31].map(buffId => ({ buffId })) });
  fighters[9]!.shenqiCount = 2;
  fighters[18]!.curHP = 0;
  screen.handleNotification({ name: noteOf('ID_AddBattleLog', ARENA), body: '张飞怒吼' });
  expect([field(), log(), cards[9].m_artifact.hidden]).toEqual([['赵云 Lv.80 100'], [], true]);

  open(ARENA);
  expect(field()).toEqual(['张飞 Lv.80 50', '曹操 Lv.340 100']);
  expect(cards[14]).toMatchObject({ x: 375, y: 152 });
  expect(
    cards[0].m_buffs.rows.map(({ el }) => getComputedStyle(el).visibility === 'visible' && el.textContent),
  ).toEqual(['火2', false, '盾']);
  expect(cards[9].m_charge.value).toBeCloseTo(66.7, 1);
  expect([log(), ui.m_banner.hidden]).toEqual([['张飞怒吼'], true]);
});

test('a fighter for whom there is no place leaves the others theirs', () => {
  begin(DAILY, person(1, 0, '甲'), person(1, 11, '乙'), person(2, 5, '曹操'));
  expect(field()).toEqual(['曹操 Lv.80 100']);
});

test('each floor of the endless tower is announced', () => {
  begin(5, person(1, 1, '张飞'));
  FightDataManager.Instance.Endless_BattleData!.mapId = 102;
  screen.handleNotification({ name: NotificationIDs.ID_UpdateNextEndlessFightData, body: undefined });
  const { m_stage, m_banner } = screen.ui;
  expect([m_stage.textContent, m_banner.textContent]).toEqual(['官渡之战第102关', '官渡之战第102关']);
});

test('a minute promises what a player of his VIP level gets', () => {
  MainPlayerData.PlayerInfo!.VipLevel = 3;
  open(1);
  expect(screen.ui.m_hookItems.row(0)!.m_count.textContent).toBe('96/分');
});

test('the idle fight goes on until a battle that the player has left leads to the next stage', () => {
  open(1);
  const { ui } = screen;
  const shown = () => [ui.m_stage.textContent, ui.m_hookItems.row(0)!.m_count.textContent];
  ui.m_log.clear();
  open(1);
  expect([shown(), log()]).toEqual([['虎牢关', '64/分'], []]);
  MainPlayerData.mainFBInfo!.ingFbId = 8;
  open(1);
  expect([shown(), log().length]).toEqual([['洛阳', '70/分'], 1]);
  // or until the next login tells of one that was lost with its connection
  MainPlayerData.mainFBInfo!.ingFbId = 7;
  screen.handleNotification({ name: NotificationIDs.ID_UpdateHPAssembleFinish, body: undefined });
  expect(shown()).toEqual(['虎牢关', '64/分']);
});

test('what has gathered on the hook can be had from the first minute on, up to a limit', () => {
  open(1);
  const { ui } = screen;
  expect([ui.m_hookTime.textContent, ui.m_full.hidden]).toEqual(['00:00', true]);
  sent.length = 0;
  tap('m_btn_hook');
  // a server may tell of it only when something else changes
  countIdleTime();
  clock.step(1000);
  expect(ui.m_hookTime.textContent).toBe('00:01');
  tap('m_btn_hook');
  expect(sent).toEqual([['ID_ErrorCode', '满一分钟才能领奖哦！'], 'MAIN_FB_ON_HOOK_C']);
  underWay.forget();
  MainPlayerData.mainFBInfo!.onHookAwardTime = 50_000;
  open(1);
  expect([ui.m_hookTime.textContent, ui.m_hookBar.value, ui.m_full.hidden]).toEqual(['12:00', 100, false]);
  sent.length = 0;
  tap('m_btn_hook');
  expect(sent).toEqual(['MAIN_FB_ON_HOOK_C']);
});

test('rewards for stages are claimed in their order; then those ahead are shown', () => {
  open(1);
  sent.length = 0;
  for (let i = 0; i < 3; i++) {
    tap('m_btn_reach');
    // other news come before that of the reward
    screen.draw();
  }
  const ahead = expect.objectContaining({ reached: 9 });
  expect(sent).toEqual([
    ['MAIN_FB_REACH_AWARD_C', { awardId: 2 }],
    ['MAIN_FB_REACH_AWARD_C', { awardId: 4 }],
    ['ID_OpenPanelReachedReward', [1, [ahead]]],
  ]);
});

test('the boss waits for the level that his stage asks, and a battle that plays already is shown instead', () => {
  open(1);
  sent.length = 0;
  const { m_btn_boss: boss } = screen.ui;
  const look = () => [boss.textContent, boss.classList.contains('grayed')];
  expect(look()).toEqual(['30级可挑战', true]);
  tap('m_btn_boss');
  MainPlayerData.PlayerInfo!.level = 30;
  screen.draw();
  expect(look()).toEqual(['挑战首领', false]);
  tap('m_btn_boss');
  FightDataManager.Instance.BattleDataSequence = {} as never;
  tap('m_btn_boss');
  expect(sent).toEqual([
    ['ID_ErrorCode', '当前挑战BOSS需要玩家达到30级'],
    'MAIN_FB_FIGHT_C',
    ['ID_OpenFightPanelByFast', 2],
  ]);
});

test('the idle fight goes on until another battle or screen takes its place, and then begins anew', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  open(1);
  clock.step(900);
  const blows = () => log().filter(line => line.includes('出手'));
  expect(log().slice(1)).toEqual(['第1回合', ' 玩家1出手\n    玩家10受20伤，余80%']);
  open(1);
  clock.step(1200);
  expect(blows().length).toBeGreaterThan(1);

  begin(DAILY, person(1, 2, '赵云'));
  clock.step(5000);
  expect([field(), log()]).toEqual([['赵云 Lv.80 100'], []]);
  open(1);
  expect([field().length, blows()]).toEqual([6, []]);
  screen.Show(false);
  clock.step(5000);
  expect(blows()).toEqual([]);
});
