import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { showHead } from '../../parts/heads.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { held } from '../../state/held.ts';
import { GetItemCountByItemId, GetResourceCountByItemId } from '../../state/items.ts';
import { InfoPopUp } from './InfoPopUp.ts';

interface Thing {
  name: string;
  desc: string;
  owned: number;
}

const { getUserProperty, getItemDataByID, getCardDataByID } = ConfigProxy.instance;

function resource(id: number): Thing | undefined {
  const row = getUserProperty(id);
  return row && { ...row, owned: GetResourceCountByItemId(id) };
}

function item(id: number): Thing | undefined {
  const row = getItemDataByID(id);
  return row && { ...row, owned: held.itemRoles[id]?.Count ?? GetItemCountByItemId(id) };
}

function hero(id: number): Thing | undefined {
  const row = getCardDataByID(id);
  if (!row) return undefined;
  const desc = replaceStr(textOf('@CanSummonCard'), row.name);
  return { name: row.name, desc, owned: Object.values(held.cards).filter(card => card.defId === id).length };
}

const THINGS: Record<number, (id: number) => Thing | undefined> = {
  [GlobalVas.ItemType_1]: resource,
  [GlobalVas.ItemType_2]: item,
  [GlobalVas.ItemType_4]: hero,
  [GlobalVas.ItemType_6]: resource,
};

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoItem]: [itemType: number, itemId: number];
  }
}

/** What an item, a currency or a hero is. */
export class PanelInfoItemMediator extends InfoPopUp<
  'Com_Info_Win_Item_Info',
  Thing & { type: number; id: number }
> {
  static readonly NAME = 'PanelInfoItemMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Item_Info' } as const;
  on = {
    [NotificationIDs.ID_OpenPanelInfoItem]: ([type, id]: [type: number, id: number]) => {
      const thing = THINGS[type]?.(id);
      this.openOn(thing && { ...thing, type, id }, [type, id]);
    },
  };

  draw(): void {
    const { type, id, name, desc, owned } = this.body;
    setFrameItemBoxData(this.ui.comp_item, type, id, 1);
    showHead(this.ui, name, owned);
    this.ui.lab_desc.textContent = desc;
  }
}
