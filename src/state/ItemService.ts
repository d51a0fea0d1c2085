/*
 * Sorts the counts that arrive into ordinary items and hero fragments, and lists everything in the
 * bag page by page. The holdings live in the shared held object, not in the service, so its
 * getters and the pages read the same data. An item's table row decides where its count goes,
 * whether it can be used and how many fragments a hero takes. The red marks ask those same checks
 * of whatever is held.
 */
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { BaseService } from '../shell/BaseService.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { type Holding, held, hold } from './held.ts';
import { FRAGMENT, isEquipment } from './kinds.ts';
import { known } from './known.ts';
import { asc, by, desc } from './order.ts';
import { ServiceManager } from './ServiceManager.ts';

const { ItemType_2, ItemType_3, ItemType_5, ItemType_7 } = GlobalVas;

type ItemCfg = RowOf<'item'>;

/** An item as the bag and the rewards list it. Treasures and bloodline pieces are named by their own id. */
export interface BagEntry {
  itemType: number;
  /**
   * A number for what is counted by kind, a string for a single treasure or bloodline piece.
   */
  itemId: number | string;
  itemCount: number;
}

/**
 * Item types, as the table's type column gives them, that the player can use from the bag.
 */
const USABLE = [2, 3];

const counted = (itemType: number, holdings: Record<number, Holding>): BagEntry[] =>
  Object.values(holdings).map(({ ItemId, Count }) => ({ itemType, itemId: ItemId, itemCount: Count }));

/** What is on nobody, one by one. */
const unworn = <T extends { id: string }>(
  itemType: number,
  things: Record<string, T>,
  worn: (thing: T) => unknown,
) =>
  Object.values(things)
    .filter(thing => !worn(thing))
    .map(({ id }): BagEntry => ({ itemType, itemId: id, itemCount: 1 }));

/** The bag's pages. One whose pieces are all worn is there, but lists nothing. */
const PAGES: { part: keyof typeof held; list(): BagEntry[] }[] = [
  { part: 'items', list: () => counted(ItemType_2, held.items) },
  { part: 'equips', list: () => counted(ItemType_3, held.equips) },
  { part: 'itemRoles', list: () => counted(ItemType_2, held.itemRoles) },
  { part: 'runes', list: () => unworn(ItemType_5, held.runes, rune => rune.part) },
  { part: 'bloodEquips', list: () => unworn(ItemType_7, held.bloodEquips, equip => equip.cardId) },
];

/** The items in the bag, and how an item of any kind looks. */
export class ItemService extends BaseService {
  static get instance(): ItemService {
    return ServiceManager.get(ItemService)!;
  }

  get items(): Record<number, Holding> {
    return held.items;
  }

  /** hero fragments */
  get itemRoles(): Record<number, Holding> {
    return held.itemRoles;
  }

  GetConfig(id: number): ItemCfg | undefined {
    return ConfigProxy.instance.getItemDataByID(id);
  }

  GetItemIDName(id: number): string | undefined {
    return known(this.GetConfig(id), `没有找到对应道具的名字，id=${id}`)?.name;
  }

  /**
   * The row is needed to choose the store, so a count whose id has no row is reported and dropped.
   */
  UpdateItemData(info: Holding): void {
    const row = known(this.GetConfig(info.ItemId), '没有找到对应的道具', info);
    if (row) hold(row.type === FRAGMENT ? 'itemRoles' : 'items', info);
  }

  /** Of ordinary items only. */
  GetItemAmount(id: number): number {
    // A fragment gives 0 here, however many are held, because its count lies in itemRoles.
    return this.items[id]?.Count ?? 0;
  }

  CheckItemIsEquip(id: number | string): boolean {
    return isEquipment(id);
  }

  /**
   * Looks at the raw holdings, worn pieces included, so a page can be shown while GetBagData lists
   * nothing for it. A page number outside the list gives false without a report.
   */
  CheckBagTagShow(page: number): boolean {
    return page in PAGES && Object.keys(held[PAGES[page].part]).length > 0;
  }

  /**
   * The list is built anew at each call, so a caller may sort it in place without touching the
   * holdings.
   */
  GetBagData(page: number): BagEntry[] | undefined {
    return known(PAGES[page], `没有type=${page}的数据`)?.list();
  }

  /**
   * Higher quality first, then lower id. An item without a row ranks as quality 0.
   */
  ItemBagSort = by<BagEntry>(
    desc(({ itemId }) => this.GetConfig(Number(itemId))?.quality ?? 0),
    asc(({ itemId }) => Number(itemId)),
  );

  /**
   * A missing row counts as type 0, which is not usable.
   */
  CheckItemCanUse(id: number): boolean {
    return USABLE.includes(this.GetConfig(id)?.type ?? 0);
  }

  /**
   * The row's num is the count needed: with num 30, 29 fragments give false and 30 give true.
   */
  CheckItemRoleCanCompose(id: number): boolean {
    const row = this.GetConfig(id);
    return row?.type === FRAGMENT && (this.itemRoles[id]?.Count ?? 0) >= row.num;
  }

  CheckItemRed(): boolean {
    return Object.values(this.items).some(({ ItemId }) => this.CheckItemCanUse(ItemId));
  }

  CheckItemRoleRed(): boolean {
    return Object.values(this.itemRoles).some(({ ItemId }) => this.CheckItemRoleCanCompose(ItemId));
  }
}
