import { fillAttrs } from '../../parts/attributes.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { mainAttribute, refined } from '../../state/gear.ts';
import type { BagEntry } from '../../state/ItemService.ts';
import { BagPage } from './BagPage.ts';
import { SHORT } from './lines.ts';
import { fillBloodSuit } from './sets.ts';

const PARTS = ['血戒', '血镯', '血佩', '血冠'];

/** A bloodline piece that nobody wears. */
export class CompBagBloodEquip extends BagPage<'Com_Bag_Comp_BloodEquip_Page'> {
  onShow(): void {
    this.ui.m_btn_recast.onclick = () =>
      sendNotification(NotificationIDs.ID_OpenPanelBloodEquipRecastInfo, String(this.data!.itemId));
    super.onShow();
  }

  protected tell({ itemId }: BagEntry): void {
    const { ui } = this;
    const piece = BloodEquipService.instance.getEquipById(String(itemId));
    if (!piece) return;
    const { refineData } = piece;
    ui.lab_owned.textContent = `部位：${PARTS[piece.part - 1]}`;
    fillAttrs(ui.m_list_property, [mainAttribute(piece)], SHORT);
    ui.m_g_special.hidden = !refineData;
    ui.m_btn_recast.disabled = !refineData;
    fillAttrs(ui.m_list_special, refined(refineData?.attrs), SHORT);
    fillBloodSuit(ui.m_list_suit, piece.suitId);
  }
}
