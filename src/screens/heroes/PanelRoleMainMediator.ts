import { editLineUp } from '../../parts/lineUps.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CompRoleBook } from './CompRoleBook.ts';
import { CompRoleHeroes, openHero } from './CompRoleHeroes.ts';

const { MAIN_FB } = GlobalVas.BattleNewType;

/** Puts out the dot that leads here: on the page each hero has his own. */
const seen = () => RedPointMgr.instance.onClearRedPointByRedType(RedType.Red_Card_Has_Red);

/** The page of the player's heroes, and the ways to all that is done with them. */
export class PanelRoleMainMediator extends TabbedMediator<'Com_Role_Win_Main'> {
  static readonly NAME = 'PanelRoleMainMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Main', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelRoleMain]: () => this.open() };
  whileShown = {
    [IDs.ID_UpdateRedPoint]: seen,
    [IDs.ID_OnLeaderToClickThirdCard]: () => {
      this.tabs.open();
      // the best: he is worth the little that a new player has
      openHero(0);
    },
  };
  drawOn = [
    IDs.ID_HPCardInfoSync,
    IDs.ID_UpdatePlayerLineUpList,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_UpdateItemInfo,
    IDs.ID_CardAwardInfo,
  ];
  dots = {
    m_btn_team: [RedType.RED_UNLOCK_ARTIFACT],
    m_btn_draw: [RedType.RED_DRAW],
    m_btn_artifact: [
      RedType.RED_ARTIFACT_UP,
      RedType.RED_ARTIFACT_SKILL_UP,
      RedType.RED_ARTIFACT_UP_REFINE,
      RedType.RED_ARTIFACT_TASK,
    ],
  };

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    const heroes = new CompRoleHeroes(ui.m_heroes);
    this.tabs = new Tabs(ui.m_tabs, [
      { title: '@Role_Tap_Desc_1', dots: [() => heroes.hasRed], page: heroes },
      {
        title: '@Role_Tap_Desc_2',
        dots: [RedType.RED_CARD_FIRST_AWARD],
        page: new CompRoleBook(ui.m_book),
      },
    ]);
    ui.m_btn_team.onclick = () => editLineUp(MAIN_FB);
    ui.m_btn_shrine.onclick = () => sendNotification(IDs.ID_OpenPanelRoleShrine);
    ui.m_btn_draw.onclick = () =>
      sendNotification(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR);
    ui.m_btn_artifact.onclick = () => sendNotification(IDs.ID_OpenPanelArtifact);
  }

  OnEnable(): void {
    this.tabs.open(this.tabs.index);
    seen();
  }
}
