import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { attrText } from '../../parts/attributes.ts';
import { showHead } from '../../parts/heads.ts';
import { setEquipFrame } from '../../parts/itemBox.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RATE } from '../../state/attributes.ts';
import { EquipService } from '../../state/EquipService.ts';
import { fillAttributes } from './fillAttributes.ts';
import { InfoPopUp } from './InfoPopUp.ts';

const { getEquNewDataByID, getEquSuitDataByID } = ConfigProxy.instance;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoEquip]: number;
  }
}

/** What an equipment gives, alone and with others of its set. */
export class PanelInfoEquipMediator extends InfoPopUp<'Com_Info_Win_Equip_Info', RowOf<'equipment'>> {
  static readonly NAME = 'PanelInfoEquipMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Equip_Info' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoEquip]: (id: number) => this.openOn(getEquNewDataByID(id), id) };

  draw(): void {
    const { ui, body: equip } = this;
    setEquipFrame(ui.comp_item, equip);
    showHead(ui, equip.name, EquipService.instance.getEquipCountById(equip.id));
    ui.lab_desc.textContent = equip.desc;
    fillAttributes(ui.list_attr, equip.attr);
    ui.c1.selectedIndex = equip.set ? 1 : 0;
    if (equip.set) this.showSuit(getEquSuitDataByID(equip.set));
  }

  private showSuit(suit?: RowOf<'equipSuit'>): void {
    const pieces = suit?.num.split(',') ?? [];
    this.ui.comp_title_n2.textContent = suit?.name ?? '';
    this.ui.list_suit.fill(suit?.attr ?? [], (line, attribute, i) => {
      line.lab_attr.textContent = attrText({ ...attribute, attrAbs: RATE });
      line.lab_desc.textContent = replaceStr(textOf('@equipSuitActivate'), suit?.desc, pieces[i]);
    });
  }
}
