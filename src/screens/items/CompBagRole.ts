/*
 * Draws the page of a hero's fragments: how many are held against how many one composition takes,
 * and which of resolving, composing and viewing are open to the player. Resolving and composing go
 * through the shared count dialog, which sends the request; viewing opens the hero's own screen.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { CardService } from '../../state/CardService.ts';
import type { BagEntry } from '../../state/ItemService.ts';
import { BagPage } from './BagPage.ts';
import { COMPOSE, RESOLVE } from './PanelBagUseCountMediator.ts';

/** Pieces of any hero of a grade, not of a certain one. */
const isOfAnyHero = (id: string) => id.startsWith('19') || id.endsWith('00');
/**
 * These two ids have no resolve button, whatever their `sellItem` says.
 */
const KEPT = ['190901', '190601'];

/** The fragments of a hero. */
export class CompBagRole extends BagPage<'Com_Bag_Comp_Role_Page'> {
  onShow(): void {
    const { ui } = this;
    ui.m_btn_resolve.onclick = () => this.askCount(RESOLVE);
    ui.m_btn_compose.onclick = () => this.askCount(COMPOSE);
    ui.m_btn_view.onclick = () => {
      // The card's id is the fragment's less 100,000, so 112345 leads to card 12345. If the book
      // has no such card, the tap does nothing.
      const card = CardService.instance.getCardBookById(Number(this.data!.itemId) - 100_000);
      if (card) sendNotification(NotificationIDs.ID_OpenPanelRoleView, { card });
    };
    super.onShow();
  }

  protected tell({ itemType, itemId, itemCount }: BagEntry): void {
    const { ui } = this;
    const id = String(itemId);
    const item = ConfigProxy.instance.getItemDataByID(itemId);
    if (!item) return;
    const { desc, shortDesc, sellItem, num } = item;
    setFrameItemBoxData(ui.m_comp_item, itemType, itemId, 0, `${getNumberStr(itemCount, 2)}/${num}`);
    Object.assign(ui.m_bar, { max: num, value: itemCount });
    ui.m_lab_desc.textContent = desc;
    ui.m_lab_function.textContent = shortDesc;
    ui.m_btn_view.hidden = isOfAnyHero(id);
    ui.m_btn_resolve.hidden = KEPT.includes(id) || sellItem === '0';
    // With a `num` of 50, a count of 49 leaves the compose button disabled, while 50 enables it
    // and lights its dot.
    const isEnough = itemCount >= num;
    ui.m_btn_compose.disabled = !isEnough;
    showDot(ui.m_btn_compose, isEnough);
  }

  private askCount(type: typeof COMPOSE | typeof RESOLVE): void {
    sendNotification(NotificationIDs.ID_OpenPanelBagUseCount, { type, itemInfo: this.data! });
  }
}
