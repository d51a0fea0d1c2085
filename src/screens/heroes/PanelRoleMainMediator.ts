import { editLineUp } from '../../parts/lineUps.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CardService } from '../../state/CardService.ts';
import { CompRoleBook } from './CompRoleBook.ts';
import { CompRoleHeroes, openHero, seen } from './CompRoleHeroes.ts';

const { MAIN_FB } = GlobalVas.BattleNewType;

/** The page of the player's heroes, and the ways to all that is done with them. */
export class PanelRoleMainMediator extends TabbedMediator<'Com_Role_Win_Main'> {
  static readonly NAME = 'PanelRoleMainMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Main', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelRoleMain]: () => this.open() };
  whileShown = {
    [IDs.ID_UpdateRedPoint]: () => this.heroes.isShown && seen(),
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

  private heroes!: CompRoleHeroes;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.heroes = new CompRoleHeroes(ui.m_heroes);
    this.tabs = new Tabs(ui.m_tabs, [
      {
        title: '@Role_Tap_Desc_1',
        dots: [() => CardService.instance.whoCanRise().length > 0],
        page: this.heroes,
      },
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
    // the guide's hand points at one of the player's own
    this.tabs.open(GuidLeaderManager.leading ? 0 : this.tabs.index);
  }
}
