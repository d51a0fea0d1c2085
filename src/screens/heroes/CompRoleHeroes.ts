import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQRESONANCE_CELL_INFO } from '../../net/requests/heroes.ts';
import { fillCamps } from '../../parts/camps.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDoubleInfoConfirm, showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { CardService } from '../../state/CardService.ts';
import { HERO_ROOM } from '../../state/heroRoom.ts';
import { getPlayerMaxCardCount, heroRoomPrice } from '../../state/items.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ResonanceCellService } from '../../state/ResonanceCellService.ts';
import { lookOf } from './heroList.ts';

const { MAIN_FB } = GlobalVas.BattleNewType;

function buyRoom(): void {
  const bought = MainPlayerData.PlayerInfo?.buyCardGridNum ?? 0;
  const price = heroRoomPrice();
  if (!price || bought >= MainPlayerData.getPrivilege(HERO_ROOM.right) / HERO_ROOM.atOnce)
    return showSingleInfoConfirm(textOf('@BuyCardGridIsMax'));
  const name = ConfigProxy.instance.getUserProperty(price.itemId)?.name;
  const question = replaceStr(textOf('@BuyCardGrid'), name, price.itemCount);
  showDoubleInfoConfirm(question, GlobalVas.Confirm_New_Type1, price.itemCount);
}

export function openHero(index: number): void {
  const card = CardService.instance.cardList[index];
  // who is only material has no window
  if (!card?.type) return;
  playSound('button');
  sendNotification(IDs.ID_OpenPanelRoleInfo, { type: GlobalVas.viewType.EDIT, card, index });
}

/** Puts out the dot that leads to them: here each hero has his own. */
export const seen = () => RedPointMgr.instance.onClearRedPointByRedType(RedType.Red_Card_Has_Red);

/** The player's own heroes, of one camp or of all. */
export class CompRoleHeroes extends WindowComponent<'Com_Role_Heroes'> {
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

  onShow(): void {
    super.onShow();
    seen();
  }

  /** Heroes in cells rise with the best, which the server may tell only when asked. */
  askServer(): void {
    if (ResonanceCellService.instance.cardsInCell.length) SQRESONANCE_CELL_INFO.SendInfo();
  }

  draw(): void {
    const service = CardService.instance;
    this.ui.m_lab_count.textContent = `${service.getAllCardsCount()}/${getPlayerMaxCardCount()}`;
    this.ui.m_list_camp.selectedIndex = service.listedCamp;
    const team = new Set(MainPlayerData.LineUpInfo[MAIN_FB]?.Roles.map(({ RoleId }) => RoleId));
    const looks = service
      .listCards()
      .map(card => ({ ...lookOf(card, team.has(card.id)), isRed: service.checkRoleRedPointShow(card) }));
    this.ui.m_list_role.fillChanged(looks, (frame, look) => {
      SetHeroFrameComponentStyle(frame, look, look.inTeam);
      showDot(frame, look.isRed);
    });
  }
}
