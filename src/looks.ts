/**
 * How to bring each screen into view, for `npm run look`, which takes a picture of every one: a row is a name and
 * what shows it. In `signedIn` the player is "demo", who has something of everything. Not part of the built client.
 */
import { showcase } from '../server/battle/showcase.ts';
import { fightersOf, logOf, noteOf } from './battle/modes.ts';
import { battleOf, FightDataManager } from './battle/replay/FightDataManager.ts';
import { ConfigProxy } from './config/ConfigProxy.ts';
import { HelpProxy } from './config/HelpProxy.ts';
import { getItemArrFromCostOrDrop, shownItems } from './config/parse.ts';
import { mediators } from './mediators.ts';
import { SQCHALLENGE_DEFENDER_C } from './net/requests/pvp.ts';
import { clock } from './platform/clock.ts';
import { stage } from './platform/stage.ts';
import { boards } from './sampleBoards.ts';
import { BaseMediator } from './shell/BaseMediator.ts';
import { GlobalVas } from './shell/GlobalVas.ts';
import type { Screen } from './shell/MaskBG.ts';
import { myFacade, sendNotification } from './shell/myFacade.ts';
import { NotificationIDs as IDs } from './shell/NotificationIDs.ts';
import { screenNotes } from './shell/screenNotes.ts';
import { TipManager } from './shell/TipManager.ts';
import { hideWaitPanel, showWaitPanel } from './shell/WaitPanel.ts';
import { CloseAllWindowEx, getWindowEx } from './shell/windows.ts';
import { type BattleMode, IDLE } from './state/battleModes.ts';
import { CardService } from './state/CardService.ts';
import { MainPlayerData } from './state/MainPlayerData.ts';
import { mails } from './state/mails.ts';
import { MILESTONE } from './state/milestones.ts';

type Show = () => unknown;

/** What a look has asked to open. */
const sent = new Set<string>();
const send: typeof sendNotification = (note, ...body) => {
  sent.add(note);
  sendNotification(note, ...body);
};

const open = (note: string, body?: unknown) => () => send(note, body);
const then = (first: Show, second: Show) => async () => {
  await first();
  await second();
};
const overLogin = (note: string, body?: unknown) => then(open(IDs.ID_OpenPanelLogin), open(note, body));
const screen = (name: string) => myFacade.instance.retrieveMediator<Screen>(name)!;

const PRIZES =
  '10000_1001_200 10000_1002_56000 30000_20005_2 60000_20501_1 70000_5_1 40000_40312_1 30000_120501_30 ' +
  '30000_20004_5 10000_1014_120000 30000_21003_1 30000_20031_4 40000_40117_1 30000_130503_10 90000_145_1';
const prizes = (from: number, to: number) =>
  getItemArrFromCostOrDrop(PRIZES.split(' ').slice(from, to).join());

/** Prizes as the server sends them. */
const spoils = (from: number, to: number) => ({ ShowItems: shownItems(prizes(from, to)) });

const result = (mode: BattleMode, ...outcome: unknown[]) =>
  send(noteOf('ID_OpenFightOverPanel', mode), outcome);

const showAll = () => FightDataManager.Instance.accept(2, showcase());

/** A battle, of the main line if no other is asked for, some rounds on. */
const fight =
  (mode: BattleMode = 2, ask = showAll) =>
  async () => {
    if (battleOf(mode)) send(IDs.ID_OpenFightPanelByFast, mode);
    else ask();
    await until(() => battleOf(mode) && logOf(mode).length > 30);
  };

const openCity = then(open(IDs.ID_OpenPanelActivityBarPanel), open(IDs.ID_OpenMainCityPanel));

const openTasks = open(screenNotes.PanelTaskMediator.ID_OPENPANELTASKMEDIATOR);
/** Taps a tab of the window that is open. */
const tapTab = (index: number) => async () => {
  const tabs = () => stage.el.querySelectorAll<HTMLElement>('.tabs > *');
  await until(() => tabs().length > index);
  tabs()[index].click();
};

const beforeLogin: Record<string, Show> = {
  loading: () => screen('PanelLoadingMediator').Show(true),
  login: open(IDs.ID_OpenPanelLogin),
  servers: overLogin(IDs.ID_OpenPanelLoginServer),
  agreement: overLogin(IDs.ID_OpenPanelLoginAgree, { type: 1 }),
  age: overLogin(IDs.ID_OpenGameAgreePanel),
  firstNotice: overLogin(IDs.ID_OpenFirstNotice),
  role: open(IDs.ID_OpenZhiYePanel),
  ...boards,
};

const signedIn: Record<string, Show> = {
  city: openCity,
  mails: then(openCity, open(IDs.ID_OpenPanelMail)),
  mail: () => sendNotification(IDs.ID_OpenPanelMailContent, mails.MailList.find(({ Item }) => Item.length)!),
  heroes: open(IDs.ID_OpenPanelRoleFast),
  hero: then(open(IDs.ID_OpenPanelRoleFast), async () => {
    await until(() => CardService.instance.cardList.length);
    const index = 9;
    send(IDs.ID_OpenPanelRoleInfo, { type: 0, card: CardService.instance.cardList[index], index });
  }),
  hero_attributes: () => send(IDs.ID_OpenPanelRoleProperty, CardService.instance.getNormalCards()[0]),
  tasks: then(openCity, openTasks),
  tasks_week: then(openTasks, tapTab(1)),
  tasks_achievements: then(openTasks, tapTab(2)),
  task_box: open(
    screenNotes.PanelTaskRewardMediator.ID_OpenPanelTaskReward,
    ConfigProxy.instance.getAwardBaseDataById(10_004)?.awards,
  ),
  player: then(openCity, open(IDs.ID_OpenPanelUserInfo)),
  confirm: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type101),
  question: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type204),
  question_long: open(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type201),
  toasts() {
    sendNotification(IDs.ID_ErrorCode, '玩家等级达到18级开启军团');
    sendNotification(IDs.ID_ErrorCodeShowGreen, '好友申请已发送');
    sendNotification(IDs.ID_OpenCenterTip, '获得[color=#b3553b]元宝x500[/color]');
    sendNotification(IDs.ID_OpenCenterTipItemEqu, ['获得招募令x3', 4]);
  },
  tip: () => TipManager.Instance.ShowFixTip('您已打通所有关卡'),
  notice: () => TipManager.Instance.ShowViewTip('云长再世求贤若渴，终得五星武将诸葛亮来投！'),
  guide() {
    send(IDs.ID_OpenMainCityPanel);
    GlobalVas.isJoinGame = true;
    send(IDs.ID_OpenGuidLeaderPanel, 108);
  },
  power: open(IDs.ID_OpenPanelInfoPower, [1, 3250, 125_400, 128_650]),
  help: () => send(IDs.ID_OpenHelpPanel, [HelpProxy.instance.HelpPlanes, false]),
  notice_board: () => send(IDs.ID_OpenHelpPanel, [MainPlayerData.NoticeInfoList, true]),
  async gm() {
    send(IDs.ID_OpenGMToolsView);
    await until(() => getWindowEx('PanelGMToolsMediator'));
    const search = stage.el.querySelector<HTMLInputElement>('.GMTools_Win_Main [name="input_item"]')!;
    search.value = '关';
    search.dispatchEvent(new Event('input'));
  },
  result_win: () => result(3, 1, spoils(0, 6)),
  result_loss: () => result(4, 2),
  result_arena() {
    const scores = { attackScore: 1012, addScore: 12, defScore: 988, deScore: 12 };
    MainPlayerData.Pvp_BattleRankInfo = scores as typeof MainPlayerData.Pvp_BattleRankInfo;
    const names = { attackName: '云长再世', defenderName: '洛阳第一剑' };
    FightDataManager.Instance.Pvp_BattleData = names as typeof FightDataManager.Instance.Pvp_BattleData;
    result(20, 1, spoils(0, 2));
    FightDataManager.Instance.Pvp_BattleData = undefined;
  },
  result_run: () => result(5, 1, spoils(0, 8)),
  result_stars: () => result(26, 1, undefined, undefined, { stars: [1, 3] }),
  wait: () => showWaitPanel(),
  rewards: () => send(IDs.ID_OpenPanelGetRewards, prizes(0, 3)),
  rewards_many() {
    const all = prizes(0, 14);
    send(IDs.ID_OpenPanelGetRewards, [...all, ...all, ...all]);
  },
  rewards_preview: () => send(IDs.ID_OpenPanelShowRewards, prizes(2, 11)),
  levelUp: open(IDs.ID_OpenPanelLevelUp, 10),
  milestones() {
    const ahead = ConfigProxy.instance.getMainFBAllReward().filter(({ state }) => state === MILESTONE.AHEAD);
    send(IDs.ID_OpenPanelReachedReward, [1, ahead]);
  },
  odds() {
    const pool = ConfigProxy.instance.getDrawDataArrByType(1);
    const whole = pool.reduce((sum, { pro }) => sum + pro, 0);
    const chances = pool.map(({ awards: [item], pro }) => ({ item, possibility: pro / whole }));
    send(IDs.ID_OpenPanelInfoPossibility, chances);
  },
  info_item: open(IDs.ID_OpenPanelInfoItem, [30000, 20005]),
  info_equip: open(IDs.ID_OpenPanelInfoEquip, 40117),
  info_rune: open(IDs.ID_OpenPanelInfoRune, [0, 5]),
  info_skill: open(IDs.ID_OpenPanelInfoSkill, 30503301),
  info_artifact: open(IDs.ID_OpenPanelInfoArtifact, 1),
  idle: then(open(IDs.ID_OpenFightPanelByFast, IDLE), () => clock.step(1800)),
  battle: fight(),
  battle_arena: fight(20, () => SQCHALLENGE_DEFENDER_C.SendInfo(1, 0)),
  battle_buffs: then(fight(), open(IDs.ID_OpenFightBuffPanel, 2)),
  battle_buffs_of_one: then(fight(), () => {
    const [most] = fightersOf(2)
      .filter(fighter => fighter && fighter.curHP > 0)
      .sort((a, b) => b!.buffArr.length - a!.buffArr.length);
    send(IDs.ID_OpenBuffXiangQingPanel, [2, most!.fightIndex]);
  }),
  battle_report: then(fight(), open(IDs.ID_OpenFightZhanBaoPanel, 2)),
};

export const looks = [beforeLogin, signedIn].flatMap(group =>
  Object.entries(group).map(([name, show]) => ({ name, show, early: group === beforeLogin })),
);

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
  sendNotification(IDs.ID_OpenPanelLogin);
  await ready();
  stage.el.querySelector<HTMLInputElement>('[name="input_box"]')!.value = account;
  const agree = stage.el.querySelector<HTMLInputElement>('.Login_Win_Main [name="btn_agree"]')!;
  if (!agree.checked) agree.click();
  stage.el.querySelector<HTMLElement>('[name="btn_start"]')!.click();
  await until(() => getWindowEx('PanelMainCityMediator'));
}

/** Windows, bars, toasts and whatever else is shown. */
const standing = () => [...stage.el.querySelectorAll(':scope > *, .layer > *, .ui-root > *')];

/** Moves the game's time on. */
export const step = (ms: number) => clock.step(ms);

/** Brings a screen into view, just before its opening movement. Fails if it doesn't come. */
export async function take(name: string): Promise<void> {
  CloseAllWindowEx();
  for (const staying of ['PanelLoadingMediator', 'PanelInfoConfirmMediator', 'PanelInfoLevelUpMediator'])
    screen(staying).Show(false);
  sendNotification(IDs.ID_CloseGuidLeaderPanel);
  hideWaitPanel();
  document.getElementById('board')?.remove();
  clock.step(1000);
  const before = new Set(standing());
  sent.clear();
  await looks.find(look => look.name === name)!.show();
  const screens = (mediators as (typeof BaseMediator)[])
    .map(({ NAME }) => screen(NAME))
    .filter(one => one instanceof BaseMediator);
  // files and answers take the world's time, not the game's
  for (let tries = 0; tries < 1000; tries++) {
    const loading = screens.some(({ isOpen, ui }) => isOpen && !ui?.onStage);
    const waiting = GlobalVas.isWaiting && name !== 'wait';
    const missing = [...sent].filter(note => {
      const hearing = screens.filter(({ on }) => note in on);
      return hearing.length && !hearing.some(({ ui }) => ui?.onStage);
    });
    if (!loading && !waiting && !missing.length && standing().some(el => !before.has(el))) return;
    await new Promise(resolve => setTimeout(resolve, 10));
  }
  throw new Error('it has not opened');
}
