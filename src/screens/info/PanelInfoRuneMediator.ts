import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { RowOf } from '../../config/store.ts';
import { showHead } from '../../parts/heads.ts';
import { setRuneFrame } from '../../parts/itemBox.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RuneService } from '../../state/RuneService.ts';
import { fillAttributes } from './fillAttributes.ts';
import { InfoPopUp } from './InfoPopUp.ts';

const { getRuneDataById } = ConfigProxy.instance;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoRune]: [kind: 0, id: number];
  }
}

/** What a treasure may bring: its attributes and skills are drawn when one is made. */
export class PanelInfoRuneMediator extends InfoPopUp<'Com_Info_Win_Rune_Info', RowOf<'rune'>> {
  static readonly NAME = 'PanelInfoRuneMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Rune_Info' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelInfoRune]: ([, id]: [kind: 0, id: number]) =>
      this.openOn(getRuneDataById(id), id),
  };

  draw(): void {
    const { ui, body: rune } = this;
    setRuneFrame(ui.comp_item, rune);
    showHead(ui, rune.name, RuneService.instance.getRuneByDefId(rune.id).length);
    ui.c1.selectedIndex = 0;
    const skills = rune.skillNum ? `，以及${rune.skillNum}个技能` : '';
    ui.lab_desc.textContent = `随机带有其中${rune.attrNum}条属性${skills}。`;
    fillAttributes(ui.list_attr, rune.attrPool, '：最高');
  }
}
