import { fillCamps } from '../../parts/camps.ts';
import { SetHeroFrameComponentStyle } from '../../parts/heroCards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { CardService } from '../../state/CardService.ts';
import { lookOf } from './heroList.ts';

/** The collection book: every hero at his best. Whom the player has never had is pale. */
export class CompRoleBook extends WindowComponent<'Com_Role_Book'> {
  constructor(ui: Ui<'Com_Role_Book'>) {
    super(ui);
    fillCamps(ui.m_list_camp, camp => {
      CardService.instance.listedCamp = camp;
      this.draw();
      ui.m_list_role.scrollTo(0);
    });
    ui.m_list_role.onTap = (_, index) => {
      const card = CardService.instance.cardList[index];
      playSound('button');
      sendNotification(NotificationIDs.ID_OpenPanelRoleView, { card, index });
    };
  }

  draw(): void {
    const service = CardService.instance;
    const { cardAwardData: awards, listedCamp } = service;
    this.ui.m_list_camp.selectedIndex = listedCamp;
    service.cardList = service.getCardBookByCamp(listedCamp).sort(service.cardBookSort);
    const looks = service.cardList.map(card => ({ ...lookOf(card, false), award: awards[card.colId] }));
    this.ui.m_list_role.fillChanged(looks, (frame, look) => {
      SetHeroFrameComponentStyle(frame, look);
      showDot(frame, look.award === true);
      frame.grayed = look.award === undefined;
    });
  }
}
