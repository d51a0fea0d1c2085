/*
 * Shows an equipment that a hero wears, with its attributes and the bonuses of its set. The body
 * carries only the config id and the hero's id: the piece is read from the config table, and the
 * hero from CardService for the set. The handler in on refuses ids without a config row, and the
 * rest of the class relies on that. Taking the piece off sends a request and closes the window,
 * while changing it passes the place on to the change window.
 */
import type { RowOf } from '../../config/store.ts';
import { SQEQUIP_NEW_OPR_C } from '../../net/requests/items.ts';
import { fillAttrs } from '../../parts/attributes.ts';
import { showHead } from '../../parts/heads.ts';
import { setEquipFrame } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { CardService } from '../../state/CardService.ts';
import { EquipService } from '../../state/EquipService.ts';
import { TAKE_OFF } from './gearSlots.ts';
import { fillSuit, suitBonuses } from './sets.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** what a hero wears */
    [IDs.ID_OpenPanelRoleEquipInfo]: { defId: number; cardId: string };
  }
}

/** An equipment that a hero wears, and what it brings him together with the others. */
export class PanelEquipInfoMediator extends BaseMediator<
  'Com_Equip_Win_Eqiup',
  BodyOf<typeof IDs.ID_OpenPanelRoleEquipInfo>
> {
  static readonly NAME = 'PanelEquipInfoMediator';
  settings = { resGroupName: 'Panel_Equip', window: 'Com_Equip_Win_Eqiup' } as const;
  on = {
    [IDs.ID_OpenPanelRoleEquipInfo]: (body: typeof this.body) => {
      // An unknown defId never opens the window. The equip getter depends on this check, since it
      // asserts that the row exists.
      if (EquipService.instance.GetConfig(body.defId)) this.open(body);
    },
  };
  drawOn = [IDs.ID_HPCardInfoSync, IDs.ID_HPEquipNewInfoSync];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_change.onclick = () => {
      // The config's type is the part of the body that the change window needs in order to find
      // the place.
      const { id: equipId, type: part } = this.equip;
      const { cardId } = this.body;
      const typeC1 = GlobalVas.equipChangeType.CHANGE_EQUIP;
      // The 0 in typeC2 picks the equipment entry of SLOTS.
      sendNotification(IDs.ID_OpenPanelEquipChange, { typeC1, typeC2: 0, part, cardId, equipId });
      this.Show(false);
    };
    this.ui.m_btn_uninstall.onclick = () => {
      SQEQUIP_NEW_OPR_C.SendInfo(this.equip.id, this.body.cardId, TAKE_OFF);
      this.UIBtnClose();
    };
  }

  /**
   * Looks the row up at each access, so the buttons follow the current body even after another
   * piece was opened in the same window.
   */
  private get equip(): RowOf<'equipment'> {
    return EquipService.instance.GetConfig(this.body.defId)!;
  }

  draw(): void {
    const { ui, equip } = this;
    const service = CardService.instance;
    // A piece that belongs to no set gets the second page.
    ui.page.selectedIndex = equip.set ? 0 : 1;
    setEquipFrame(ui.comp_item, equip);
    showHead(ui, equip.name);
    ui.m_lab_desc.textContent = equip.desc;
    fillAttrs(ui.m_list_attr, equip.attr);
    // The bonuses depend on what else the hero wears, which is why a sync of his card info redraws
    // the window.
    fillSuit(ui.m_list_suit, suitBonuses(service.getCardDataById(this.body.cardId), equip.set));
    // Looks for something better for the same part than this piece; the dot on the change button
    // draws the player there.
    const isBeaten = service.checkHasBetterEquipByPart(equip.type, equip.id);
    showDot(ui.m_btn_change, isBeaten);
  }
}
