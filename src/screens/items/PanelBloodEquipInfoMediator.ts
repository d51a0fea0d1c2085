/*
 * Shows one worn bloodline piece in a window, drawn from BloodEquipService by the piece id and
 * hero id that come with the open notification. Each draw looks the piece up afresh, so the window
 * keeps no copy that could go stale after a refinement. The buttons read the body when clicked:
 * they ask the server to take the piece off, or hand over to the recast or change window.
 */
import { SQBLOOD_EQUIP_DRESS_C } from '../../net/requests/items.ts';
import { fillAttrs } from '../../parts/attributes.ts';
import { showHead } from '../../parts/heads.ts';
import { setBloodEquipFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { mainAttribute, refined } from '../../state/gear.ts';
import { TAKE_OFF } from './gearSlots.ts';
import { fillBloodSuit } from './sets.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenPanelBloodEquipInfo]: { id: string; cardId: string };
  }
}

/** A bloodline piece that a hero wears, and what it brings him together with the others. */
export class PanelBloodEquipInfoMediator extends BaseMediator<
  'Com_Equip_Win_BloodEqiup',
  BodyOf<typeof IDs.ID_OpenPanelBloodEquipInfo>
> {
  static readonly NAME = 'PanelBloodEquipInfoMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_BloodEqiup' } as const;
  on = { [IDs.ID_OpenPanelBloodEquipInfo]: (body: typeof this.body) => this.open(body) };
  drawOn = [IDs.ID_HPBloodEquipRefineRet, screenNotes.PanelBagMainMediator.BLOODLINE, IDs.ID_HPCardInfoSync];

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    ui.m_btn_recast.onclick = () => {
      sendNotification(IDs.ID_OpenPanelBloodEquipRecastInfo, this.body.id);
      this.Show(false);
    };
    ui.m_btn_uninstall.onclick = () => {
      SQBLOOD_EQUIP_DRESS_C.SendInfo(this.body.id, this.body.cardId, TAKE_OFF);
      this.UIBtnClose();
    };
    ui.m_btn_change.onclick = () => {
      const { id: bloodId, cardId } = this.body;
      // A piece that has gone meanwhile counts as part 0, so the change window still gets a
      // number.
      const part = BloodEquipService.instance.getEquipById(bloodId)?.part ?? 0;
      const typeC1 = GlobalVas.equipChangeType.CHANGE_EQUIP;
      // The 2 picks the bloodline entry of SLOTS in the change window; equipment passes 0 there
      // and treasures 1.
      sendNotification(IDs.ID_OpenPanelEquipChange, { typeC1, typeC2: 2, part, cardId, bloodId });
      this.Show(false);
    };
  }

  draw(): void {
    const { ui, body } = this;
    const service = BloodEquipService.instance;
    const piece = service.getEquipById(body.id);
    // Must come before the destructuring below, which would throw on a piece that the service
    // doesn't know.
    if (!piece) return this.Show(false);
    const { refineData, suitId } = piece;
    setBloodEquipFrame(ui.comp_item, piece);
    showHead(ui, piece.name);
    ui.m_lab_desc.textContent = service.GetConfig(piece.equipmentId)?.text ?? '';
    fillAttrs(ui.m_list_attr, [mainAttribute(piece)]);
    // Without refineData the refined part is hidden, and the recast button is disabled at the end
    // of draw.
    ui.m_refined.hidden = !refineData;
    fillAttrs(ui.m_list_refined, refined(refineData?.attrs));
    // The bonuses depend on the hero as well as on the piece: his suit data is looked up under
    // this piece's suitId, and a hero without such data passes undefined.
    fillBloodSuit(ui.m_list_suit, suitId, service.GetCardSuitData(body.cardId)?.[suitId]);
    ui.m_btn_recast.disabled = !refineData;
  }
}
