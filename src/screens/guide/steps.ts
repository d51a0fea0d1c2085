import { code } from '../../net/code.ts';
import { SQDAILY_FB_FIGHT_C } from '../../net/requests/pve.ts';
import { gotoBounties } from '../../parts/jumps.ts';
import { fightWith } from '../../parts/lineUps.ts';
import type { List } from '../../platform/ui/list.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import type { ScreenName } from '../../shell/screens.ts';
import type { Sound } from '../../shell/sounds.ts';
import { underWay } from '../../shell/underWay.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

type Act = () => void;
interface Manner {
  sound?: Sound;
  /** a tap does nothing before */
  when?(): boolean;
}

const open = (note: string, body?: unknown) => () => sendNotification(note, body);
/** An open window's list has something in it. */
const lists = (name: ScreenName, list: string) => () =>
  (getWindowEx(name)?.child<List>(list)?.count ?? 0) > 0;

function closeNewHero(): void {
  sendNotification(NotificationIDs.ID_OnLeaderToCloseRewardsPanel);
  sendNotification(NotificationIDs.ID_ClosePanelNewCardPanel);
}

const levelUp = () => EventMgr.instance.dispatchEventWith(EventType.CardLevelUp);

function isArenaKnown(): boolean {
  const { ArenaInfo, ArenaRankInfo, ArenaDefender } = MainPlayerData;
  return !!ArenaInfo && !!ArenaRankInfo && ArenaDefender.length > 0;
}

/** What the hand does in the player's place: the same that the control under it would do. Often a notification does it. */
const deeds: [steps: number[], act: string | Act, manner?: Manner][] = [
  // the first hero, and the first battles
  [[500, 105], screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR],
  [[2, 106], NotificationIDs.ID_OnLeaderToGaoJiChouKa],
  [[3, 107], closeNewHero],
  [[4, 25, 108], open(NotificationIDs.ID_OpenFightPanelByFast, IDLE)],
  [[5, 26, 34], () => fightWith(GlobalVas.BattleNewType.MAIN_FB), { sound: 'button' }],
  [[6, 27, 109], NotificationIDs.ID_OnLeaderToShangZhen],
  [[7, 28, 35], NotificationIDs.ID_OnLeaderToRoleFight],

  // what the main line gives
  [[10], NotificationIDs.ID_OnLeaderToGetReachedReward],
  [[11, 17, 33, 40, 115], NotificationIDs.ID_OnLeaderToCloseRewardsPanel],
  [[12, 18], () => {}],
  [[32], NotificationIDs.ID_OnLeaderToFastFight],
  [[39], NotificationIDs.ID_OnLeaderToFightBaoXiang],
  [[42, 117], NotificationIDs.ID_OnLeaderToFightBoss],

  // bag and heroes
  [[13], open(NotificationIDs.ID_OpenPanelBagFast, 0)],
  [[14], NotificationIDs.ID_OnLeaderToClickSuiPian],
  [[15], NotificationIDs.ID_OnLeaderToClickFirstItem],
  [[16], NotificationIDs.ID_OnLeaderToClickHeChengSP],
  [[19, 112], screenNotes.PanelMainTogglePageMediator.OPENCARDPAGE],
  [[20], NotificationIDs.ID_OnLeaderToClickThirdCard],
  [[21], levelUp],
  // more levels can't be asked for before these have come
  [[22], levelUp, { when: () => !underWay.any }],
  [[23], NotificationIDs.ID_OnLeaderToThirdCardEquAuto],

  // shop and artifacts
  [[100, 242], NotificationIDs.ID_OpenMainCityPanelByFast, { sound: 'tick' }],
  [[101], screenNotes.PanelShopMainMediator.GETINIT],
  [[102], NotificationIDs.ID_OnLeaderToShopItem, { when: lists('PanelShopMainMediator', 'm_list_normal') }],
  [[103], NotificationIDs.ID_OnLeaderToBuyShopItem],
  [[113], NotificationIDs.ID_OpenPanelArtifact, { sound: 'button' }],
  [[114], NotificationIDs.ID_OnLeaderToSQGetReward],
  [[116], NotificationIDs.ID_OnLeaderToSQGoTo],

  // arena
  [[222], NotificationIDs.ID_OpenPvpPanelByFast2, { sound: 'tick' }],
  [[223], NotificationIDs.ID_OpenPvpFightPanel],
  [[224], NotificationIDs.ID_OnLeaderToPvpFight, { when: isArenaKnown }],

  // events, bounties, dungeons, guild
  [[243], NotificationIDs.ID_OpenPanelTimeActivity, { sound: 'tick' }],
  [[262], gotoBounties, { sound: 'button' }],
  [
    [263],
    NotificationIDs.ID_OnLeaderToGetExptionTask,
    { when: lists('PanelExPeditionMediator', 'list_expediton') },
  ],
  [[264], NotificationIDs.ID_OnLeaderToExptionAuto],
  [[265], NotificationIDs.ID_OnLeaderToExptionSend],
  [[282, 302], NotificationIDs.ID_OpenLiLianPanelByFast, { sound: 'tick' }],
  [[283], open(NotificationIDs.ID_OpenDailyFBPanel, 1), { sound: 'button' }],
  [[284], () => SQDAILY_FB_FIGHT_C.SendInfo(1)],
  [[303], NotificationIDs.ID_OpenTrailTowerPanel, { sound: 'button' }],
  [[304], () => fightWith(GlobalVas.BattleNewType.TRIAL_TOWER), { sound: 'button' }],
  [
    [322],
    NotificationIDs.ID_OpenGuildFBPanelByFast,
    { sound: 'tick', when: () => !!MainPlayerData.NewGuildPlayerInfo },
  ],
];

/** By the step's id. A step without one has no hand, or one that does nothing. */
export const DEEDS = new Map(
  deeds.flatMap(([steps, act, manner]) => {
    const deed = { ...manner, act: typeof act === 'string' ? open(act) : act };
    return steps.map(step => [step, deed] as const);
  }),
);

/** What brings the things and the battles of which the next steps speak. */
export const DONE_BY_HAND: number[] = [
  code.DRAW_C,
  code.MAIN_FB_FIGHT_C,
  code.MAIN_FB_REACH_AWARD_C,
  code.MAIN_FB_ON_HOOK_C,
  code.MAIN_FB_QUICK_C,
  code.TASK_GET_AWARD_C,
  code.CHALLENGE_DEFENDER_C,
  code.TASK_VOYAGE_DISPATCH_C,
  code.DAILY_FB_FIGHT_C,
];

/** A main-line battle begins: its result window brings the next step up. */
export const FIGHTS = [7, 28, 35, 117];
/** The result window closes, and brings the next step up as it does. */
export const RESULTS = [9, 30, 37, 119];
/** Each begins a part of the guide at a level, and speaks over the window that tells of it. */
export const PART_BEGINS = [201, 221, 241, 261, 281, 301, 321];
/** These close a window when they are done. */
export const CLOSES: Record<number, string> = {
  24: NotificationIDs.ID_ClosePanelRoleInfo,
  104: NotificationIDs.ID_ClosePanelShopPanel,
  ...Object.fromEntries(PART_BEGINS.map(step => [step, NotificationIDs.ID_ClosePanelLevelUp])),
};
/** The last steps of the later parts: only then is the part told to the server. */
export const PART_ENDS = [201, 224, 243, 265, 285, 304, 323];
