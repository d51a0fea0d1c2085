/**
 * How to bring each screen into view, for `npm run look`, which takes a picture of every one. Not part of the
 * built client. A look runs in a signed-in client ("demo", who has something of everything) unless it is
 * marked `early`.
 */
import { showcase } from '../server/battle/showcase.ts';
import { fightersOf, logOf, noteOf } from './battle/modes.ts';
import { battleOf, FightDataManager } from './battle/replay/FightDataManager.ts';
import { ConfigProxy } from './config/ConfigProxy.ts';
import { HelpProxy } from './config/HelpProxy.ts';
import { getItemArrFromCostOrDrop } from './config/parse.ts';
import { SQCHALLENGE_DEFENDER_C } from './net/requests/pvp.ts';
import { clock } from './platform/clock.ts';
import { stage } from './platform/stage.ts';
import { boards } from './sampleBoards.ts';
import { GlobalVas } from './shell/GlobalVas.ts';
import type { Screen } from './shell/MaskBG.ts';
import { myFacade, sendNotification } from './shell/myFacade.ts';
import { NotificationIDs } from './shell/NotificationIDs.ts';
import { screenNotes } from './shell/screenNotes.ts';
import { TipManager } from './shell/TipManager.ts';
import { hideWaitPanel, showWaitPanel } from './shell/WaitPanel.ts';
import { CloseAllWindowEx, getWindowEx } from './shell/windows.ts';
import type { BattleMode } from './state/battleModes.ts';
import { MainPlayerData } from './state/MainPlayerData.ts';

export interface Look {
  name: string;
  /** shown before the login */
  early?: boolean;
  show(): void | Promise<void>;
}

const PRIZES = [
  ...['10000_1001_200', '10000_1002_56000', '30000_20005_2', '60000_20501_1', '70000_5_1', '40000_40312_1'],
  ...[
    '30000_120501_30',
    '30000_20004_5',
    '10000_1014_120000',
    '30000_21003_1',
    '30000_20031_4',
    '40000_40117_1',
  ],
  ...['30000_130503_10', '90000_145_1'],
];
const things = (list: string[]) => getItemArrFromCostOrDrop(list.join());

const screen = (name: string) => myFacade.instance.retrieveMediator<Screen>(name)!;

const result = (mode: BattleMode, ...outcome: unknown[]) =>
  sendNotification(noteOf('ID_OpenFightOverPanel', mode), outcome);

function overLogin(open: string, body?: unknown): void {
  sendNotification(NotificationIDs.ID_OpenPanelLogin);
  sendNotification(open, body);
}

const showAll = () => FightDataManager.Instance.accept(2, showcase());

/** A battle, of the main line if no other is asked for, some rounds on. */
async function fight(mode: BattleMode = 2, ask = showAll): Promise<void> {
  if (battleOf(mode)) sendNotification(NotificationIDs.ID_OpenFightPanelByFast, mode);
  else ask();
  await until(() => battleOf(mode) && logOf(mode).length > 30);
}

function openCity(): void {
  sendNotification(NotificationIDs.ID_OpenPanelActivityBarPanel);
  sendNotification(NotificationIDs.ID_OpenMainCityPanel);
}

export const looks: Look[] = [
  { name: 'loading', early: true, show: () => screen('PanelLoadingMediator').Show(true) },
  { name: 'login', early: true, show: () => sendNotification(NotificationIDs.ID_OpenPanelLogin) },
  ...Object.entries({
    servers: [NotificationIDs.ID_OpenPanelLoginServer],
    agreement: [NotificationIDs.ID_OpenPanelLoginAgree, { type: 1 }],
    age: [NotificationIDs.ID_OpenGameAgreePanel],
    firstNotice: [NotificationIDs.ID_OpenFirstNotice],
  }).map(([name, [open, body]]) => ({ name, early: true, show: () => overLogin(open as string, body) })),
  { name: 'role', early: true, show: () => sendNotification(NotificationIDs.ID_OpenZhiYePanel) },
  ...Object.entries(boards).map(([name, show]) => ({ name, early: true, show })),
  { name: 'city', show: openCity },
  {
    name: 'city_task',
    show() {
      openCity();
      const task = { taskId: 1010101, taskType: 1, schedule: 99, state: 1 };
      sendNotification(screenNotes.PanelMainCityMediator.SHOWTASK, task);
    },
  },
  {
    name: 'player',
    show() {
      openCity();
      sendNotification(NotificationIDs.ID_OpenPanelUserInfo);
    },
  },
  {
    name: 'confirm',
    show: () => sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type101),
  },
  {
    name: 'question',
    show: () => sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type204),
  },
  {
    name: 'question_long',
    show: () => sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type201),
  },
  {
    name: 'toasts',
    show() {
      sendNotification(NotificationIDs.ID_ErrorCode, '玩家等级达到18级开启军团');
      sendNotification(NotificationIDs.ID_ErrorCodeShowGreen, '好友申请已发送');
      const reward = '获得[color=#b3553b]元宝x500[/color]';
      sendNotification(NotificationIDs.ID_OpenCenterTip, reward);
      sendNotification(NotificationIDs.ID_OpenCenterTipItemEqu, ['获得招募令x3', 4]);
    },
  },
  { name: 'tip', show: () => TipManager.Instance.ShowFixTip('您已打通所有关卡') },
  {
    name: 'notice',
    show: () => TipManager.Instance.ShowViewTip('云长再世求贤若渴，终得五星武将诸葛亮来投！'),
  },
  {
    name: 'guide',
    async show() {
      sendNotification(NotificationIDs.ID_OpenMainCityPanel);
      GlobalVas.isJoinGame = true;
      sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, 108);
    },
  },
  {
    name: 'power',
    show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoPower, [1, 3250, 125_400, 128_650]),
  },
  {
    name: 'help',
    show: () => sendNotification(NotificationIDs.ID_OpenHelpPanel, [HelpProxy.instance.HelpPlanes, false]),
  },
  {
    name: 'notice_board',
    show: () => sendNotification(NotificationIDs.ID_OpenHelpPanel, [MainPlayerData.NoticeInfoList, true]),
  },
  {
    name: 'gm',
    async show() {
      sendNotification(NotificationIDs.ID_OpenGMToolsView);
      await until(() => getWindowEx('PanelGMToolsMediator'));
      const search = stage.el.querySelector<HTMLInputElement>('.GMTools_Win_Main [name="input_item"]')!;
      search.value = '关';
      search.dispatchEvent(new Event('input'));
    },
  },
  { name: 'result_win', show: () => result(3, 1, { ShowItems: things(PRIZES.slice(0, 6)) }) },
  { name: 'result_loss', show: () => result(4, 2) },
  {
    name: 'result_arena',
    show() {
      const scores = { attackScore: 1012, addScore: 12, defScore: 988, deScore: 12 };
      MainPlayerData.Pvp_BattleRankInfo = scores as typeof MainPlayerData.Pvp_BattleRankInfo;
      const names = { attackName: '云长再世', defenderName: '洛阳第一剑' };
      FightDataManager.Instance.Pvp_BattleData = names as typeof FightDataManager.Instance.Pvp_BattleData;
      result(20, 1, { ShowItems: things(PRIZES.slice(0, 2)) });
      FightDataManager.Instance.Pvp_BattleData = undefined;
    },
  },
  { name: 'result_run', show: () => result(5, 1, { ShowItems: things(PRIZES.slice(0, 8)) }) },
  { name: 'result_stars', show: () => result(26, 1, undefined, undefined, { stars: [1, 3] }) },
  { name: 'wait', show: () => showWaitPanel() },
  {
    name: 'rewards',
    show: () => sendNotification(NotificationIDs.ID_OpenPanelGetRewards, things(PRIZES.slice(0, 3))),
  },
  {
    name: 'rewards_many',
    show: () =>
      sendNotification(NotificationIDs.ID_OpenPanelGetRewards, things([...PRIZES, ...PRIZES, ...PRIZES])),
  },
  {
    name: 'rewards_preview',
    show: () => sendNotification(NotificationIDs.ID_OpenPanelShowRewards, things(PRIZES.slice(2, 11))),
  },
  { name: 'levelUp', show: () => sendNotification(NotificationIDs.ID_OpenPanelLevelUp, 10) },
  {
    name: 'milestones',
    show: () =>
      sendNotification(NotificationIDs.ID_OpenPanelReachedReward, [
        1,
        ConfigProxy.instance.getMainFBAllReward().filter(({ state }) => state === 2),
      ]),
  },
  {
    name: 'odds',
    show: () => {
      const pool = ConfigProxy.instance.getDrawDataArrByType(1);
      const whole = pool.reduce((sum, { pro }) => sum + pro, 0);
      const chances = pool.map(({ awards: [item], pro }) => ({ item, possibility: pro / whole }));
      sendNotification(NotificationIDs.ID_OpenPanelInfoPossibility, chances);
    },
  },
  { name: 'info_item', show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoItem, [30000, 20005]) },
  { name: 'info_equip', show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoEquip, 40117) },
  { name: 'info_rune', show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoRune, [0, 5]) },
  { name: 'info_skill', show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoSkill, 30503301) },
  { name: 'info_artifact', show: () => sendNotification(NotificationIDs.ID_OpenPanelInfoArtifact, 1) },
  {
    name: 'idle',
    async show() {
      sendNotification(NotificationIDs.ID_OpenFightPanelByFast, 1);
      clock.step(1800);
    },
  },
  { name: 'battle', show: () => fight() },
  { name: 'battle_arena', show: () => fight(20, () => SQCHALLENGE_DEFENDER_C.SendInfo(1, 0)) },
  {
    name: 'battle_buffs',
    async show() {
      await fight();
      sendNotification(NotificationIDs.ID_OpenFightBuffPanel, 2);
    },
  },
  {
    name: 'battle_buffs_of_one',
    async show() {
      await fight();
      const [most] = fightersOf(2)
        .filter(fighter => fighter && fighter.curHP > 0)
        .sort((a, b) => b!.buffArr.length - a!.buffArr.length);
      sendNotification(NotificationIDs.ID_OpenBuffXiangQingPanel, [2, most!.fightIndex]);
    },
  },
  {
    name: 'battle_report',
    async show() {
      await fight();
      sendNotification(NotificationIDs.ID_OpenFightZhanBaoPanel, 2);
    },
  },
];

/** Lets the game's time run, without waiting for it, until something is so. */
export async function until(condition: () => unknown): Promise<void> {
  for (let tries = 0; tries < 400; tries++) {
    if (condition()) return;
    clock.step(100);
    await new Promise(resolve => setTimeout(resolve, 5));
  }
  throw new Error(`never: ${condition}`);
}

/** The client is ready once it would let a player in. */
export const ready = () => until(() => getWindowEx('PanelLoginMainMediator'));

export async function signIn(account: string): Promise<void> {
  sendNotification(NotificationIDs.ID_OpenPanelLogin);
  await ready();
  stage.el.querySelector<HTMLInputElement>('[name="input_box"]')!.value = account;
  const agree = stage.el.querySelector<HTMLInputElement>('.Login_Win_Main [name="btn_agree"]')!;
  if (!agree.checked) agree.click();
  stage.el.querySelector<HTMLElement>('[name="btn_start"]')!.click();
  await until(() => getWindowEx('PanelMainCityMediator'));
}

export async function take(name: string): Promise<void> {
  CloseAllWindowEx();
  for (const staying of ['PanelLoadingMediator', 'PanelInfoConfirmMediator', 'PanelInfoLevelUpMediator'])
    screen(staying).Show(false);
  sendNotification(NotificationIDs.ID_CloseGuidLeaderPanel);
  hideWaitPanel();
  document.getElementById('board')?.remove();
  clock.step(1000);
  await looks.find(look => look.name === name)!.show();
  // files that it loads, then its opening movement
  await new Promise(resolve => setTimeout(resolve, 300));
  for (let i = 0; i < 10; i++) clock.step(100);
}
