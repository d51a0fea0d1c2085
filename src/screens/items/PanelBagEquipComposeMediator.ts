/*
 * Previews the equipment that composing for one part of the body would yield, with its cost, and
 * sends the order when the player agrees. The part arrives as the dialog's body and goes unchanged
 * to both the preview and the request.
 */
import { getNumberStr } from '../../config/format.ts';
import { SQEQUIP_NEW_COMPOUND_C } from '../../net/requests/items.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { composePart } from './composing.ts';

const ALL_OF_A_PART = 2;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the part of the body */
    [IDs.ID_OpenPanelBagEquipCompose]: number;
  }
}

/** What comes of all pieces for a part of the body, before they are composed. */
export class PanelBagEquipComposeMediator extends BaseMediator<'Com_Bag_Win_Equip_Compose', number> {
  static readonly NAME = 'PanelBagEquipComposeMediator';
  settings = { resGroupName: 'Panel_Bag', window: 'Com_Bag_Win_Equip_Compose' } as const;
  on = { [IDs.ID_OpenPanelBagEquipCompose]: (part: number) => this.open(part) };
  drawOn = [IDs.ID_HPEquipNewInfoSync, IDs.ID_UpdateHPPlayerInfoSync];

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_ok.onclick = () => {
      playSound('success');
      // Only the part is sent, not the pieces in the preview, so what the list showed has no
      // bearing on the request.
      sayDone('合成成功', SQEQUIP_NEW_COMPOUND_C.SendInfo(ALL_OF_A_PART, 0, this.body));
      this.Show(false);
    };
  }

  draw(): void {
    // Worked out anew at each drawing, so that changes to the equipment or the player's data show
    // while the dialog is open.
    const { made, cost } = composePart(this.body);
    this.ui.m_lab_desc2.textContent = `${getNumberStr(cost)}合成以下装备`;
    fillRewards(this.ui.m_list_equip, made);
  }
}
