import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { fillCamps } from '../../parts/camps.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { openScreen } from '../../shell/hasScreen.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CardService } from '../../state/CardService.ts';
import { HERO_ROOM } from '../../state/heroRoom.ts';
import { getPlayerMaxCardCount, vipPrice } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { setRed } from '../../state/setRed.ts';

const { MAIN_FB } = GlobalVas.BattleNewType;

function buyRoom(): void {
  const bought = MainPlayerData.PlayerInfo?.buyCardGridNum ?? 0;
  const price = vipPrice(HERO_ROOM.price, bought);
  if (!price || bought >= MainPlayerData.getPrivilege(HERO_ROOM.right) / HERO_ROOM.atOnce)
    return showSingleInfoConfirm(textOf('@BuyCardGridIsMax'));
  const name = ConfigProxy.instance.getUserProperty(price.itemId)?.name;
  const question = replaceStr(textOf('@BuyCardGrid'), name, price.itemCount);
  showDoubleInfoConfirm(question, GlobalVas.Confirm_New_Type1, price.itemCount);
}

function openHero(index: number): void {
  const card = CardService.instance.cardList[index];
  // who is only material has no window
  if (!card?.type) return;
  playSound('button');
  sendNotification(IDs.ID_OpenPanelRoleInfo, { type: GlobalVas.viewType.EDIT, card, index });
}

/** The player's own heroes, of one camp or of all. */
class MyHeroes extends WindowComponent<'Com_Role_Heroes'> {
  constructor(ui: Ui<'Com_Role_Heroes'>) {
    super(ui);
    fillCamps(ui.m_list_camp, camp => {
      CardService.instance.listedCamp = camp;
      this.draw();
      ui.m_list_role.scrollTo(0);
    });
    ui.m_btn_add.onclick = buyRoom;
    ui.m_list_role.onTap = (_, index) => openHero(index);
  }

  draw(): void {
    const service = CardService.instance;
    this.ui.m_lab_count.textContent = `${service.getAllCardsCount()}/${getPlayerMaxCardCount()}`;
    this.ui.m_list_camp.selectedIndex = service.listedCamp;
    const team = new Set(MainPlayerData.LineUpInfo[MAIN_FB]?.Roles.map(({ RoleId }) => RoleId));
    const looks = service.listCards().map(card => {
      const { id, defId, name, camp, type, star, level, resonancelevel } = card;
      const isRed = service.checkRoleRedPointShow(card);
      return { id, defId, name, camp, type, star, level, resonancelevel, inTeam: team.has(id), isRed };
    });
    this.ui.m_list_role.fillChanged(looks, (frame, look) => {
      SetHeroFrameComponentStyle(frame, look, look.inTeam);
      frame.el.toggleAttribute('data-red', look.isRed);
    });
  }
}

/** Puts out the dot that leads here: on the page each hero has his own. */
const seen = () => setRed(RedType.Red_Card_Has_Red, false);

/** The page of the player's heroes, and the ways to all that is done with them. */
export class PanelRoleMainMediator extends TabbedMediator<'Com_Role_Win_Main'> {
  static readonly NAME = 'PanelRoleMainMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Main', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelRoleMain]: () => this.open() };
  whileShown = {
    [IDs.ID_UpdateRedPoint]: seen,
    [IDs.ID_OnLeaderToClickThirdCard]: () => openHero(2),
  };
  drawOn = [
    IDs.ID_HPCardInfoSync,
    IDs.ID_UpdatePlayerLineUpList,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_UpdateItemInfo,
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
    // the collection book is to be the second
    this.tabs = new Tabs(ui.m_tabs, [{ title: '@Role_Tap_Desc_1', page: new MyHeroes(ui.m_heroes) }]);
    ui.m_btn_team.onclick = () => openScreen(IDs.ID_OpenPanelRoleSetFight, { type: 0, lineUp: MAIN_FB });
    ui.m_btn_shrine.onclick = () => openScreen(IDs.ID_OpenPanelRoleShrine);
    ui.m_btn_draw.onclick = () =>
      openScreen(screenNotes.PanelGetNewCardMediator.ID_OPENPANELGETNEWCARDMEDIATOR);
    ui.m_btn_artifact.onclick = () => openScreen(IDs.ID_OpenPanelArtifact);
  }

  OnEnable(): void {
    this.tabs.open(this.tabs.index);
    seen();
  }
}
