/**
 * The short forms in which the tables write lists: pieces joined by ",", their parts by "_".
 * Imports nothing, so that configuration, state and helpers can all read them.
 */

export interface ItemEntry {
  /** an item kind of `GlobalVas`: 10000 currency, 30000 bag item, 40000 equipment, 60000 hero … */
  itemType: number;
  itemId: number;
  itemCount: number;
  /** only where the text gives one */
  itemRate?: number;
}

export interface AttrEntry {
  attrType: number;
  attrValue: number;
}

export interface AttrKindEntry extends AttrEntry {
  /** 1: a plain value; otherwise a rate in tenths of a percent */
  attrAbs: number;
}

interface BuffEntry {
  id: number;
  probability: number;
}

const EQUIPMENT = 40000;

/** The pieces of a list. An absent text, "" and "0" are the empty list. */
function pieces(list: string | undefined): string[][] {
  return list && list !== '0' ? list.split(',').map(piece => piece.split('_')) : [];
}

/** "10000_1001_200": type, id, count, and a rate where there is a fourth part. */
export function getItemArrFromCostOrDrop(list?: string): ItemEntry[] {
  return pieces(list).map(([type, id, count, rate]) => ({
    itemType: Number(type),
    itemId: Number(id),
    itemCount: Number(count),
    ...(rate && { itemRate: Number(rate) }),
  }));
}

/** Items as the server sends them, in the form that the tables' items have. */
export function itemsOf(
  items: readonly { ItemType: number; ItemId: number; ItemCount: number }[] = [],
): ItemEntry[] {
  return items.map(({ ItemType, ItemId, ItemCount }) => ({
    itemType: ItemType,
    itemId: ItemId,
    itemCount: ItemCount,
  }));
}

/** Items of the tables in the form in which the server sends its own. */
export const shownItems = (items: readonly ItemEntry[]) =>
  items.map(({ itemType, itemId, itemCount }) => ({
    ItemType: itemType,
    ItemId: itemId,
    ItemCount: itemCount,
  }));

/** Materials: "10000_1001_200", or "40101_3" for an equipment and its count. */
export function getExpendArr(list?: string): ItemEntry[] {
  return pieces(list).map(parts => {
    const [type, id, count] = parts.length === 2 ? [EQUIPMENT, ...parts] : parts;
    return { itemType: Number(type), itemId: Number(id), itemCount: Number(count) };
  });
}

/** "201_50": attribute and value. */
export function getAttrArr(list?: string): AttrEntry[] {
  return pieces(list).map(([type, value]) => ({ attrType: Number(type), attrValue: Number(value) }));
}

/** "201_1_50": attribute, kind and value; attribute 0 is none. */
export function getAttrArr2(list?: string): AttrKindEntry[] {
  return pieces(list)
    .map(([type, abs, value]) => ({ attrType: Number(type), attrAbs: Number(abs), attrValue: Number(value) }))
    .filter(({ attrType }) => attrType !== 0);
}

/** "1001_30": buff and probability. */
export function getSkillExtraBuff(list?: string): BuffEntry[] {
  if (list === '0|0') return [];
  return pieces(list).map(([id, probability]) => ({ id: Number(id), probability: Number(probability) }));
}
