import type { RewardItem } from '../../generated/protocol/Reward_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { getNumberStr, setTextLineStyle } from '../config/format.ts';
import type { RowOf } from '../config/store.ts';
import type { Ui } from '../platform/ui/component.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import type { BloodEquip } from '../state/BloodEquipService.ts';
import { held } from '../state/held.ts';
import type { BagEntry } from '../state/ItemService.ts';
import { FRAGMENT, isEquipment } from '../state/kinds.ts';
import { known } from '../state/known.ts';
import { portraitOf } from './portrait.ts';

export type ItemBox = Ui<'Comp_Frame_Item_Box'>;

export const RES = 'ui://Res_Common/';

const treasurePicture = ({ type }: RowOf<'rune'>) => `${RES}item${5100 + type}`;
const bloodPicture = ({ icon }: Partial<BloodEquip>) => `${RES}item${icon}`;

/** A piece of a hero has his number after a one. */
const heroOfPiece = (id: number | string) => ConfigProxy.instance.getCardDataByID(Number(id) - 100_000);

/** The picture of an item, a currency or an equipment: the item table knows them all. */
export function itemPicture(id: number | string): string {
  const hero = heroOfPiece(id);
  if (hero) return portraitOf(hero.id);
  const icon = ConfigProxy.instance.getItemDataByID(id)?.icon;
  return icon ? `${RES}item${icon}` : '';
}

/** Frames, badges and their colours go from 0 to 5. */
export const grade = (n: number) => Math.max(0, Math.min(n, 5));

export interface Look {
  name?: string;
  picture?: string;
  /** only a piece of what the picture shows */
  piece?: boolean;
  /** the frame's colour */
  quality?: number;
  stars?: number;
  /** the star badge's page, where it isn't the number of stars */
  badge?: number;
  /** whether the stars show */
  starred?: boolean;
  camp?: number;
  /** of the body; 5 for treasures, from 6 on bloodline pieces. It shows where there is no picture. */
  part?: number;
}

const LONG = 8;

/** Writes everything anew: a row of a list is used again, and must not keep what it showed before. */
export function drawItemBox(box: ItemBox, look: Look, count = ''): void {
  const { stars = 0, badge = stars, camp = 0 } = look;
  box.lab_name.textContent = look.name ?? '';
  box.loader_type.url = look.picture ?? '';
  box.loader_type.toggleAttribute('data-piece', !!look.piece);
  box.cType.selectedIndex = look.part ?? 0;
  box.cQuality.selectedIndex = grade(look.quality ?? 0);
  box.comp_star.lab_star.textContent = String(stars);
  box.comp_star.c1.selectedIndex = grade(badge);
  box.cCamp.selectedIndex = camp;
  if (look.starred) box.cIsStar.selectedIndex = 2;
  else box.cIsStar.selectedIndex = camp ? 1 : 0;
  box.lab_count.textContent = count;
  box.lab_count.toggleAttribute('data-long', count.length >= LONG);
}

const { instance: config } = ConfigProxy;

type LookOf = (id: number | string) => Look | undefined;

/** The same in the bag and on a hero. */
const bloodLook = (piece: Partial<BloodEquip>): Look => {
  const { name, star = 0, quality = 0 } = piece;
  const stars = { stars: star, badge: star - 1, starred: true };
  return { name, quality: quality + 2, picture: bloodPicture(piece), ...stars };
};

const currency: LookOf = id => {
  const row = config.getUserProperty(id);
  return row && { name: row.name, quality: row.quality, picture: itemPicture(id) };
};

const thing: LookOf = id => {
  if (isEquipment(id)) {
    const row = config.getEquNewDataByID(id);
    const picture = itemPicture(id);
    return row && { name: row.name, quality: row.quality - 1, stars: row.star, starred: true, picture };
  }
  const row = config.getItemDataByID(id);
  if (!row) return undefined;
  const look = { name: row.name, quality: row.quality - 1, picture: itemPicture(id) };
  if (row.type !== FRAGMENT) return look;
  // the best heroes have a star more than there are colours
  const stars = row.quality > 5 ? row.quality : row.quality - 1;
  return { ...look, stars, camp: row.race, piece: !!heroOfPiece(id) };
};

/** How an item looks, by its `itemType`. Treasures and bloodline pieces that the player holds are named by their own id. */
const LOOKS: Record<number, LookOf> = {
  [GlobalVas.ItemType_1]: currency,
  [GlobalVas.ItemType_6]: currency,
  [GlobalVas.ItemType_2]: thing,
  [GlobalVas.ItemType_3]: thing,
  [GlobalVas.ItemType_4]: id => {
    const row = config.getCardDataByID(id);
    const grade = (row?.initStar ?? 0) - 1;
    return (
      row && { name: row.name, picture: portraitOf(row.id), quality: grade, stars: grade, camp: row.camp }
    );
  },
  [GlobalVas.ItemType_5]: id => {
    const row = config.getRuneDataById(held.runes[id]?.defId ?? id);
    return row && { name: row.name, quality: row.type - 1, picture: treasurePicture(row) };
  },
  [GlobalVas.ItemType_7]: id => {
    const piece = held.bloodEquips[id];
    // a reward names the kind, of whatever quality
    const row = piece ?? config.getBloodBaseEquipById(id);
    return row && bloodLook({ ...row, quality: piece?.quality ?? 1 });
  },
};

export function lookOf(entry: { itemType: number; itemId: number | string }): Look | undefined {
  const look = LOOKS[entry.itemType];
  if (!look) return known(undefined, 'itemType错误', entry.itemType);
  return known(look(entry.itemId), '没有找到对应ID', entry);
}

/** An item as the tables write it, as the bag lists it or as the server sends it. */
export type AnyItem = Partial<BagEntry & RewardItem>;

/** Shows an item of any kind in the common frame; `countText` stands in place of its count. */
export function SetItemBoxComponent(box: ItemBox, entry: BagEntry, countText = ''): void {
  const look = lookOf(entry);
  if (!look) return drawItemBox(box, {});
  const count = entry.itemCount > 1 ? getNumberStr(entry.itemCount, 2) : '';
  drawItemBox(box, { ...look, name: setTextLineStyle(look.name) }, countText || count);
}

export function setFrameItemBoxData(
  box: ItemBox,
  itemType: number,
  itemId: number | string,
  itemCount: number,
  countText?: string,
): void {
  SetItemBoxComponent(box, { itemType, itemId, itemCount }, countText);
}

/** Shows an item as the tables write it or as the server sends it. */
export function setItemIconUrl(box: ItemBox, item: AnyItem): void {
  setFrameItemBoxData(
    box,
    item.itemType || item.ItemType || 0,
    item.itemId || item.ItemId || 0,
    item.itemCount || item.ItemCount || 0,
  );
}

// What a hero wears, in his equipment's places

export function setEquipFrame(box: ItemBox, { id, name, type, star, quality }: RowOf<'equipment'>): void {
  const stars = { stars: star, badge: star - 1, starred: true };
  const picture = itemPicture(id);
  drawItemBox(box, { name: setTextLineStyle(name), picture, quality: quality - 1, part: type, ...stars });
}

export function setRuneFrame(box: ItemBox, row: RowOf<'rune'>): void {
  drawItemBox(box, { name: row.name, picture: treasurePicture(row), quality: row.type - 1, part: 5 });
}

/** An empty place has no id, but may say which part belongs there. */
export function setBloodEquipFrame(box: ItemBox, piece: Partial<BloodEquip>): void {
  drawItemBox(box, piece.id ? { ...bloodLook(piece), part: 5 } : { name: '无', part: 5 + (piece.part ?? 0) });
}
