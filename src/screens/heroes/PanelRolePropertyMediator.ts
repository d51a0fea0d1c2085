import { setAttrItem } from '../../parts/attributes.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { PLAIN } from '../../state/attributes.ts';
import type { CardData } from '../../state/CardData.ts';

/** of an attribute's row: one that stands in a table */
const IN_TABLE = 1;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelRoleProperty]: CardData;
  }
}

/** All attributes of a hero. */
export class PanelRolePropertyMediator extends BaseMediator<'Com_Role_Win_Property', CardData> {
  static readonly NAME = 'PanelRolePropertyMediator';
  settings = { resGroupName: 'Panel_Role', window: 'Com_Role_Win_Property' } as const;
  on = { [NotificationIDs.ID_OpenPanelRoleProperty]: (hero: CardData) => this.open(hero) };

  draw(): void {
    const attributes = Object.values(this.body.attrs ?? {});
    for (const [list, isMain] of [
      [this.ui.m_list_base, true],
      [this.ui.m_list_special, false],
    ] as const) {
      const shown = attributes.filter(({ attrAbs }) => (attrAbs === PLAIN) === isMain);
      list.fill(shown, (row, { attrType, attrValue }) => setAttrItem(row, attrType, attrValue, IN_TABLE));
    }
  }
}
