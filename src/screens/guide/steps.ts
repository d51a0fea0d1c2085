import {
  SQDAILY_FB_FIGHT_C,
  SQTASK_VOYAGE_LIST_FINISH_C,
  SQTASK_VOYAGE_LIST_READY_C,
  SQTASK_VOYAGE_LIST_START_C,
} from '../../net/requests/battles.ts';
import {
  SQARENA_DEFENDER_LIST_C,
  SQARENA_RANKING_LIST_C,
  SQSEE_ARENA_INFO_C,
} from '../../net/requests/pvp.ts';
import type { List } from '../../platform/ui/list.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { hasScreen } from '../../shell/hasScreen.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { Sound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** What the hand does in the player's place: the same that the control under it would do. */
export interface Deed {
  /** otherwise a tap does nothing yet */
  when?(): boolean;
  sound?: Sound;
  act(): void;
}

const tell = (note: string, body?: unknown) => () => {
  if (hasScreen(note)) sendNotification(note, body);
};
const lineUp = (number: number): Deed => ({
  sound: 'button',
  act: tell(NotificationIDs.ID_OpenPanelRoleSetFight, { type: 1, lineUp: number }),
});
/** An open window's list has something in it. */
const lists = (name: string, list: string) => () => (getWindowEx(name)?.child<List>(list)?.count ?? 0) > 0;

const deeds: [steps: number[], Deed][] = [
  // the first hero, and the first battles
  [[500, 105], { act: tell(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR) }],
  [[2, 106], { act: tell(NotificationIDs.ID_OnLeaderToGaoJiChouKa) }],
  [
    [3, 107],
    {
      act() {
        sendNotification(NotificationIDs.ID_OnLeaderToCloseRewardsPanel);
        sendNotification(NotificationIDs.ID_ClosePanelNewCardPanel);
      },
    },
  ],
  [[4, 25, 108], { act: tell(NotificationIDs.ID_OpenFightPanelByFast, IDLE) }],
  [[5, 26, 34], lineUp(GlobalVas.BattleNewType.MAIN_FB)],
  [[6, 27, 109], { act: tell(NotificationIDs.ID_OnLeaderToShangZhen) }],
  [[7, 28, 35], { act: tell(NotificationIDs.ID_OnLeaderToRoleFight) }],

  // what the main line gives
  [[10], { act: tell(NotificationIDs.ID_OnLeaderToGetReachedReward) }],
  [[11, 17, 33, 40, 115], { act: () => sendNotification(NotificationIDs.ID_OnLeaderToCloseRewardsPanel) }],
  [[12, 18], { act() {} }],
  [[32], { act: tell(NotificationIDs.ID_OnLeaderToFastFight) }],
  [[39], { act: tell(NotificationIDs.ID_OnLeaderToFightBaoXiang) }],
  [[42, 117], { act: tell(NotificationIDs.ID_OnLeaderToFightBoss) }],

  // bag and heroes
  [[13], { act: tell(NotificationIDs.ID_OpenPanelBagFast, 0) }],
  [[14], { act: tell(NotificationIDs.ID_OnLeaderToClickSuiPian) }],
  [[15], { act: tell(NotificationIDs.ID_OnLeaderToClickFirstItem) }],
  [[16], { act: tell(NotificationIDs.ID_OnLeaderToClickHeChengSP) }],
  [[19, 112], { act: tell(screenNotes.PanelMainTogglePageMediator.OPENCARDPAGE) }],
  [[20], { act: tell(NotificationIDs.ID_OnLeaderToClickThirdCard) }],
  [[21, 22], { act: () => EventMgr.instance.dispatchEventWith(EventType.CardLevelUp) }],
  [[23], { act: tell(NotificationIDs.ID_OnLeaderToThirdCardEquAuto) }],

  // shop and artifacts
  [[100, 242], { sound: 'tick', act: tell(NotificationIDs.ID_OpenMainCityPanelByFast) }],
  [[101], { act: tell(screenNotes.PanelShopMainMediator.GETINIT) }],
  [
    [102],
    { when: lists('PanelShopMainMediator', 'list_normal'), act: tell(NotificationIDs.ID_OnLeaderToShopItem) },
  ],
  [[103], { act: tell(NotificationIDs.ID_OnLeaderToBuyShopItem) }],
  [[113], { sound: 'button', act: tell(NotificationIDs.ID_OpenPanelArtifact) }],
  [[114], { act: tell(NotificationIDs.ID_OnLeaderToSQGetReward) }],
  [[116], { act: tell(NotificationIDs.ID_OnLeaderToSQGoTo) }],

  // arena
  [[222], { sound: 'tick', act: tell(NotificationIDs.ID_OpenPvpPanelByFast2) }],
  [
    [223],
    {
      act() {
        SQSEE_ARENA_INFO_C.SendInfo();
        SQARENA_DEFENDER_LIST_C.SendInfo(MainPlayerData.PlayerId);
        SQARENA_RANKING_LIST_C.SendInfo();
        tell(NotificationIDs.ID_OpenPvpFightPanel)();
      },
    },
  ],
  [
    [224],
    {
      when: () =>
        !!MainPlayerData.ArenaInfo &&
        !!MainPlayerData.ArenaRankInfo &&
        MainPlayerData.ArenaDefender.length > 0,
      act: tell(NotificationIDs.ID_OnLeaderToPvpFight),
    },
  ],

  // events, bounties, dungeons, guild
  [[243], { sound: 'tick', act: tell(NotificationIDs.ID_OpenPanelTimeActivity) }],
  [
    [262],
    {
      sound: 'button',
      act() {
        SQTASK_VOYAGE_LIST_READY_C.SendInfo();
        SQTASK_VOYAGE_LIST_START_C.SendInfo();
        SQTASK_VOYAGE_LIST_FINISH_C.SendInfo();
        tell(screenNotes.PanelExPeditionMediator.ID_OPENPANELEXPEDITIONMEDIATOR)();
      },
    },
  ],
  [
    [263],
    {
      when: lists('PanelExPeditionMediator', 'list_expediton'),
      act: tell(NotificationIDs.ID_OnLeaderToGetExptionTask),
    },
  ],
  [[264], { act: tell(NotificationIDs.ID_OnLeaderToExptionAuto) }],
  [[265], { act: tell(NotificationIDs.ID_OnLeaderToExptionSend) }],
  [[282, 302], { sound: 'tick', act: tell(NotificationIDs.ID_OpenLiLianPanelByFast) }],
  [[283], { sound: 'button', act: tell(NotificationIDs.ID_OpenDailyFBPanel, 1) }],
  [[284], { act: () => SQDAILY_FB_FIGHT_C.SendInfo(1) }],
  [[303], { sound: 'button', act: tell(NotificationIDs.ID_OpenTrailTowerPanel) }],
  [[304], lineUp(GlobalVas.BattleNewType.TRIAL_TOWER)],
  [
    [322],
    {
      when: () => !!MainPlayerData.NewGuildPlayerInfo,
      sound: 'tick',
      act: tell(NotificationIDs.ID_OpenGuildFBPanelByFast),
    },
  ],
];

/** By the step's id. A step without one has no hand, or one that does nothing. */
export const DEEDS = new Map(deeds.flatMap(([steps, deed]) => steps.map(step => [step, deed] as const)));

/** A main-line battle begins: its result window brings the next step up. */
export const FIGHTS = [7, 28, 35, 117];
/** The result window closes, and brings the next step up as it does. */
export const RESULTS = [9, 30, 37, 119];
/** These close a window when they are done. */
export const CLOSES: Record<number, string> = {
  24: NotificationIDs.ID_ClosePanelRoleInfo,
  104: NotificationIDs.ID_ClosePanelShopPanel,
  ...Object.fromEntries(
    // each begins a part of the guide, over the window that told of the new level
    [201, 221, 241, 261, 281, 301, 321].map(step => [step, NotificationIDs.ID_ClosePanelLevelUp]),
  ),
};
/** The last steps of the later parts: only then is the part told to the server. */
export const PART_ENDS = [201, 224, 243, 265, 285, 304, 323];
