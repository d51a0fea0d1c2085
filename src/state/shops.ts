/** The shops of the market: how they hang together, and what their goods cost and how many there are. */
import type { OPShopInfoRet } from '../../generated/protocol/Shop_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { ItemEntry } from '../config/parse.ts';
import { type RowOf, rowsOf } from '../config/store.ts';
import { textOf } from '../config/texts.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { isBelow } from './locks.ts';

export type Shop = RowOf<'exchangeType'>;

/** One of the shops, as its screen takes it. */
export type OneShop = Pick<
  OPShopInfoRet,
  'RefreshCount' | 'ShopId' | 'ShopItems' | 'Type' | 'RefreshPrice'
> & {
  refreshcost?: number;
};

/** Something on offer, as a player sees it. */
export type Goods = RowOf<'exchange'> & {
  /** how many can still be bought; -1 for as many as he likes */
  lefttimes: number;
  /** the item that pays in the limited exchange */
  refreshcost?: number;
};

/** The shops that the game leads to, or that are unlike the others: their rows in the table `exchangeType`. */
export const Shops = {
  SOULS: 4,
  GUILD: 5,
  ARENA: 6,
  PLANES: 8,
  RARE: 16,
  /** of a merchant whom one meets among the camps */
  WANDERER: 28,
  LADDER: 30,
  /** it lists its goods by camps */
  CAMPS: 31,
  COINS: 51,
  EXCHANGE: 61,
} as const;

export const isShut = ({ limitLv }: Shop): boolean => isBelow(limitLv);

/** The shops of the upper row of tabs. */
export const mainShops = (): Shop[] =>
  rowsOf('exchangeType')
    .filter(({ sort }) => sort)
    .sort((one, other) => one.sort - other.sort);

/** Those behind one of them. */
export const shopsIn = ({ subType }: Shop): Shop[] =>
  subType.flatMap(({ itemType: id }) => ConfigProxy.instance.getExchangeTypeDataByID(id) ?? []);

/** Where a tap on a main shop leads: into it, or into the first one behind it that is open. */
export function entranceOf(shop: Shop): Shop {
  const inner = shopsIn(shop);
  return inner.find(one => !isShut(one)) ?? inner[0] ?? shop;
}

/** The first shop that a player may enter. */
export const firstShop = (): Shop | undefined =>
  mainShops()
    .filter(shop => !isShut(shop))
    .map(entranceOf)
    .find(shop => !isShut(shop));

/** The main shop under whose tab a shop is found. */
export const mainShopOf = (id: number): Shop | undefined =>
  mainShops().find(shop => shop.id === id || shopsIn(shop).some(inner => inner.id === id));

export const canRefreshFree = ({ ShopId, RefreshCount }: OneShop): boolean =>
  RefreshCount < (ConfigProxy.instance.getExchangeTypeDataByID(ShopId)?.refreshTimes ?? 0);

/** The goods that a shop has told of. */
export function goodsOf({ ShopItems, refreshcost }: OneShop): Goods[] {
  return ShopItems.flatMap(({ Id, LeftTimes }) => {
    const row = ConfigProxy.instance.getExchangeDataByID(Id);
    return row ? { ...row, name: nameOf(row), lefttimes: LeftTimes, refreshcost } : [];
  });
}

function nameOf({ itemId: [item], name }: RowOf<'exchange'>): string {
  const { getUserProperty, getItemDataByID } = ConfigProxy.instance;
  if (item?.itemType === GlobalVas.ItemType_1) return getUserProperty(item.itemId)?.name ?? name;
  if (item?.itemType === GlobalVas.ItemType_2) return getItemDataByID(item.itemId)?.name ?? name;
  return name;
}

/** The camp under which a shop lists something, 1 to 5. */
export const campOf = ({ order }: Goods): number => Math.floor(order / 100);

/** What one of it costs; nothing if it is free. */
export const priceOf = ({ label, discount, price }: RowOf<'exchange'>): ItemEntry | undefined =>
  (label ? discount : price)[0];

/** How many were bought, of how many, and whether that was all. */
export function limitOf({ lefttimes: left, ...goods }: Goods): { text: string; isSoldOut: boolean } {
  const { limitVip, limitDay, limitWeek, limitMonth, limitRefresh } = goods;
  const limits: [label: string, count: number][] = limitVip
    ? [[`VIP${limitVip}限购`, 1]]
    : [
        [textOf('@DailyLimite'), limitDay],
        ['每周限购', limitWeek],
        ['每月限购', limitMonth],
        ['限购', limitRefresh],
      ];
  const limit = limits.find(([, count]) => count);
  if (left < 0 || !limit) return { text: '', isSoldOut: false };
  const [label, count] = limit;
  return { text: `${label}${count - left}/${count}`, isSoldOut: left <= 0 };
}

/** The seconds at which a shop's goods changed last and change next, by its hours on the player's clock: "0:00,12:00". */
export function refreshesAround({ refreshTime }: Shop, now: number): [last: number, next: number] {
  const at = (hour: number, days: number) => {
    const date = new Date(now * 1000);
    date.setDate(date.getDate() + days);
    return date.setHours(hour, 0, 0, 0) / 1000;
  };
  const hours = refreshTime.split(',').map(time => Number.parseInt(time, 10));
  const times = [-1, 0, 1].flatMap(days => hours.map(hour => at(hour, days)));
  return [Math.max(...times.filter(time => time <= now)), Math.min(...times.filter(time => time > now))];
}
