import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { Ui } from '../platform/ui/component.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { held } from './held.ts';
import { known } from './known.ts';

export type ItemBox = Ui<'Comp_Frame_Item_Box'>;

export const RES = 'ui://Res_Common/';
/** worn treasures and bloodline pieces have one picture for all */
export const TREASURE = `${RES}item5101`;

/** the item type of hero fragments */
export const FRAGMENT = 1;

/** An equipment's id has five digits. */
export const isEquipment = (id: number | string) => /^40\d{3}$/.test(String(id));

/** The picture of an item, a currency or an equipment: the item table knows them all. */
export function itemPicture(id: number | string): string {
  const icon = ConfigProxy.instance.getItemDataByID(id)?.icon;
  return icon ? `${RES}item${icon}` : '';
}

/** Frames, badges and their colours go from 0 to 5. */
export const grade = (n: number) => Math.max(0, Math.min(n, 5));

export interface Look {
  name?: string;
  picture?: string;
  /** the frame's colour */
  quality?: number;
  stars?: number;
  /** the star badge's page, where it isn't the number of stars */
  badge?: number;
  /** whether the stars show */
  starred?: boolean;
  camp?: number;
}

/** Writes everything anew: a row of a list is used again, and must not keep what it showed before. */
export function drawItemBox(box: ItemBox, look: Look): void {
  const { name = '', picture = '', quality = 0, stars = 0, badge = stars, starred, camp = 0 } = look;
  box.lab_name.textContent = name;
  box.loader_type.url = picture;
  box.cQuality.selectedIndex = grade(quality);
  box.comp_star.lab_star.textContent = String(stars);
  box.comp_star.c1.selectedIndex = grade(badge);
  box.cCamp.selectedIndex = camp;
  if (starred) box.cIsStar.selectedIndex = 2;
  else box.cIsStar.selectedIndex = camp ? 1 : 0;
}

const { instance: config } = ConfigProxy;

type LookOf = (id: number | string) => Look | undefined;

const currency: LookOf = id => {
  const row = config.getUserProperty(id);
  return row && { name: row.name, quality: row.quality, picture: itemPicture(id) };
};

const equipment: LookOf = id => {
  const row = config.getEquNewDataByID(id);
  return (
    row && {
      name: row.name,
      quality: row.quality - 1,
      stars: row.star,
      starred: true,
      picture: itemPicture(id),
    }
  );
};

const item: LookOf = id => {
  const row = config.getItemDataByID(id);
  if (!row) return undefined;
  const look = { name: row.name, quality: row.quality - 1, picture: itemPicture(id) };
  if (row.type !== FRAGMENT) return look;
  // the best heroes have a star more than there are colours
  return { ...look, stars: row.quality > 5 ? row.quality : row.quality - 1, camp: row.race };
};

/** How an item looks, by its `itemType`. Treasures and bloodline pieces that the player holds are named by their own id. */
const LOOKS: Record<number, LookOf> = {
  [GlobalVas.ItemType_1]: currency,
  [GlobalVas.ItemType_6]: currency,
  [GlobalVas.ItemType_2]: id => (isEquipment(id) ? equipment(id) : item(id)),
  [GlobalVas.ItemType_3]: id => (isEquipment(id) ? equipment(id) : item(id)),
  [GlobalVas.ItemType_4]: id => {
    const row = config.getCardDataByID(id);
    const grade = (row?.initStar ?? 0) - 1;
    const picture = row?.type ? `${RES}zhiye_${row.type}` : '';
    return row && { name: row.name, quality: grade, stars: grade, camp: row.camp, picture };
  },
  [GlobalVas.ItemType_5]: id => {
    const row = config.getRuneDataById(held.runes[id]?.defId ?? id);
    return row && { name: row.name, quality: row.type - 1, picture: TREASURE };
  },
  [GlobalVas.ItemType_7]: id => {
    const equip = held.bloodEquips[id];
    return (
      equip && {
        name: equip.name,
        quality: equip.quality + 3,
        stars: equip.star - 1,
        starred: true,
        picture: TREASURE,
      }
    );
  },
};

export function lookOf({
  itemType,
  itemId,
}: {
  itemType: number;
  itemId: number | string;
}): Look | undefined {
  const look = LOOKS[itemType];
  if (!look) return known(undefined, 'itemType错误', itemType);
  return known(look(itemId), '没有找到对应ID', { itemType, itemId });
}
