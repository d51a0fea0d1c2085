import { BaseMediator } from '../../shell/BaseMediator.ts';
import { hasScreen } from '../../shell/hasScreen.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { SoundManager } from '../../shell/SoundManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';

const ARTIFACT_DOTS = [
  RedType.RED_UNLOCK_ARTIFACT,
  RedType.RED_ARTIFACT_UP,
  RedType.RED_ARTIFACT_SKILL_UP,
  RedType.RED_ARTIFACT_UP_REFINE,
  RedType.RED_ARTIFACT_TASK,
];

/** Which dots burn on what. */
const DOTS = {
  m_red3: [RedType.Red_Shrine_Compose],
  m_red4: [RedType.RED_DRAW],
  m_red5: ARTIFACT_DOTS,
  m_red6: [RedType.RED_EQUIP_COMPOUND],
  m_red7: [RedType.RED_SHOP_1],
  m_btn_task: [RedType.RED_DAILYTASK, RedType.RED_WEEKLYTASK, RedType.RED_ACHIEVETASK],
  m_btn_friend: [RedType.RED_FRIEND_APPLY, RedType.RED_FRIEND_GET, RedType.RED_FRIEND_GIVE],
  m_btn_mail: [RedType.RED_MAIL],
} as const;

/** What a tap opens. Those without a notification have no screen to open yet. */
const ROUTES = {
  m_building1: NotificationIDs.ID_OpenPanelResonanceCellView,
  m_building2: undefined,
  m_building3: NotificationIDs.ID_OpenPanelRoleShrine,
  m_building4: undefined,
  m_building5: NotificationIDs.ID_OpenPanelArtifact,
  m_building6: NotificationIDs.ID_OpenPanelBagFast,
  m_building7: undefined,
  m_btn_task: undefined,
  m_btn_rank: undefined,
  m_btn_friend: NotificationIDs.ID_OpenFriendPanel,
  m_btn_mail: NotificationIDs.ID_OpenPanelMail,
} as const;

/** The main city: the buildings and buttons that lead to most of the game. */
export class PanelMainCityMediator extends BaseMediator<'Com_main_win'> {
  static readonly NAME = 'PanelMainCityMediator';
  settings = {
    resGroupName: 'Panel_MainCity',
    window: 'Com_main_win',
    type: WindowEnumType.FULL,
    hasPanelAnimation: true,
  } as const;
  on = { [NotificationIDs.ID_OpenMainCityPanel]: () => this.open() };
  whileShown = { [NotificationIDs.ID_UpdateRedPoint]: () => this.AddRed() };

  InitUI(): void {
    super.InitUI();
    this.ui.m_loader_bg.url = 'maincityback';
    for (const [name, route] of Object.entries(ROUTES)) {
      this.ui.m_compMain[name as keyof typeof ROUTES].onclick = () => {
        SoundManager.Instance.playEffectByID(2);
        if (hasScreen(route)) sendNotification(route);
      };
    }
  }

  OnEnable(): void {
    SoundManager.Instance.playBG('mainBG');
  }

  AddRed(): void {
    for (const [name, kinds] of Object.entries(DOTS)) {
      const lit = RedPointMgr.instance.isRedPoints([...kinds]);
      this.ui.m_compMain[name as keyof typeof DOTS].toggleAttribute('data-red', lit);
    }
  }
}
