import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { OPShopInfoRetSchema, OPShopInfoSchema } from '../../generated/protocol/Shop_pb.ts';
import { type ItemEntry, shownItems } from '../../src/config/parse.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { Shops } from '../../src/state/shops.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw } from '../luck.ts';
import { CALENDAR, now, today } from '../now.ts';
import type { Player } from '../player.ts';
import { canPay, needRoom, pay, reward, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { isRunning } from './activity.ts';
import { exchangeOf } from './exchange.ts';
import { did } from './task.ts';

interface Shelves {
  goods: number[];
  /** the hour at which they were filled, in seconds */
  filled: number;
  /** how often the player has had them filled for nothing, on `day` */
  refreshes: number;
  day: number;
}

class State {
  /** by shop */
  shelves: Record<number, Shelves> = {};
  /** by their id: how many he bought, and in which stretch of time */
  bought: Record<number, { count: number; stretch: number }> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const { TYPE_INIT_INFO, TYPE_BUY_SINGLE, TYPE_REFRESH } = GlobalVas.ShopInfoType;
const GOALS: Record<number, Goal> = {
  [Shops.SOULS]: Goal.JY_SHOP_BUY,
  [Shops.GUILD]: Goal.GUILD_SHOP_BUY,
  [Shops.COINS]: Goal.BUY_GOLD_SHOP,
};

type Goods = RowOf<'exchange'>;
type Shop = RowOf<'exchangeType'>;

/** When a shop was last due to get new goods: at one of its hours, "0:00,12:00". */
function lastFilling({ refreshTime }: Shop): number {
  const hours = refreshTime
    .split(',')
    .map(time => new Date(now() * 1000).setHours(Number.parseInt(time, 10), 0, 0, 0) / 1000);
  return Math.max(...hours.filter(time => time <= now()));
}

/** Goods with a weight take turns in the free places; the others are always there. */
function choose({ id, randomSlot }: Shop): number[] {
  const all = rowsOf('exchange').filter(({ type }) => type === id);
  const lots = all.filter(({ weigth }) => weigth);
  const chosen = all.filter(({ weigth }) => !weigth);
  for (let i = 0; i < randomSlot && lots.length; i++) {
    const goods = draw(lots, ({ weigth }) => weigth);
    lots.splice(lots.indexOf(goods), 1);
    chosen.push(goods);
  }
  return chosen.map(({ id }) => id);
}

function fill(player: Player, shop: Shop): void {
  for (const { id, type, limitRefresh } of rowsOf('exchange'))
    if (type === shop.id && limitRefresh) delete player.bought[id];
  Object.assign(player.shelves[shop.id], { goods: choose(shop), filled: now() });
}

function shelvesOf(player: Player, shop: Shop): Shelves {
  const { shelves } = player;
  shelves[shop.id] ??= { goods: [], filled: 0, refreshes: 0, day: 0 };
  const shelf = shelves[shop.id];
  if (shelf.day !== today()) Object.assign(shelf, { day: today(), refreshes: 0 });
  if (shelf.filled < lastFilling(shop)) fill(player, shop);
  return shelf;
}

/** How many there are for a player in all, and the stretch of time in which; none for as many as he likes. */
function limitOf(goods: Goods): [count: number, stretch: number] | undefined {
  const { limitDay, limitWeek, limitMonth, limitRefresh, limitVip } = goods;
  if (limitVip) return [1, 0];
  if (limitDay) return [limitDay, CALENDAR.day().number];
  if (limitWeek) return [limitWeek, CALENDAR.week().number];
  if (limitMonth) return [limitMonth, CALENDAR.month().number];
  return limitRefresh ? [limitRefresh, 0] : undefined;
}

/** How many he can still buy; -1 for as many as he likes. */
function leftOf({ bought }: Player, goods: Goods): number {
  const limit = limitOf(goods);
  if (!limit) return -1;
  const [count, stretch] = limit;
  const former = bought[goods.id];
  return count - (former?.stretch === stretch ? former.count : 0);
}

const priceOf = ({ label, discount, price }: Goods) => (label ? discount : price);

function onSale(player: Player, shop: Shop): Goods[] {
  const goods = shelvesOf(player, shop).goods.map(id => find('exchange', id)!);
  if (shop.id !== Shops.EXCHANGE) return goods;
  const [currency] = exchangeOf(player).award;
  return goods.filter(({ price }) => price[0]?.itemId === currency.itemId);
}

/** A merchant who comes along brings other goods each time; at no other hour does he have any. */
export function restock(player: Player, id: number): void {
  const shop = find('exchangeType', id)!;
  shelvesOf(player, shop);
  fill(player, shop);
}

function list(player: Player, shop: Shop, Type: number) {
  const shown = ([item]: ItemEntry[]) => item && shownItems([item])[0];
  const ShopItems = onSale(player, shop).map(goods => ({
    Id: goods.id,
    ItemInfo: shown(goods.itemId),
    BuyPrice: shown(goods.price),
    BuyDiscount: shown(goods.discount),
    LeftTimes: leftOf(player, goods),
  }));
  const RefreshPrice = shown(shop.refreshTimes ? shop.refreshCost : times(0, shop.refreshCost));
  const RefreshCount = shelvesOf(player, shop).refreshes;
  return frame(code.SHOP_S, OPShopInfoRetSchema, {
    ShopId: shop.id,
    ShopItems,
    Type,
    RefreshCount,
    RefreshPrice,
  });
}

function buy(player: Player, shop: Shop, id = 0, count = 1): void {
  const goods = onSale(player, shop).find(goods => goods.id === id);
  if (!goods || count < 1) throw new Refusal('notFound');
  if (player.info.VipLevel < goods.limitVip) throw new Refusal('vipTooLow');
  const left = leftOf(player, goods);
  if (!left) throw new Refusal('soldOut');
  if (left > 0 && count > left) throw new Refusal('buyLimit');
  const things = times(count, goods.itemId);
  needRoom(player, things);
  pay(player, times(count, priceOf(goods)));
  const limit = limitOf(goods);
  if (limit) player.bought[id] = { count: limit[0] - left + count, stretch: limit[1] };
  reward(player, things);
  if (GOALS[shop.id]) did(player, GOALS[shop.id], count);
}

/** The first ones are free. */
function refresh(player: Player, shop: Shop): void {
  const shelf = shelvesOf(player, shop);
  if (!shop.refreshTimes) throw new Refusal('failed');
  if (shelf.refreshes >= shop.refreshTimes) pay(player, shop.refreshCost);
  else shelf.refreshes++;
  fill(player, shop);
  if (shop.id === Shops.SOULS) did(player, Goal.JY_SHOP_REFRESH);
}

/** Whether a shop can be refreshed for nothing. */
const isFree = (id: number) => (player: Player) => {
  const shop = find('exchangeType', id)!;
  return player.info.level >= shop.limitLv && shelvesOf(player, shop).refreshes < shop.refreshTimes;
};

/** Whether he can pay for any of the few good things in the limited exchange. */
function canExchange(player: Player): boolean {
  if (!isRunning(player, 203)) return false;
  return onSale(player, find('exchangeType', Shops.EXCHANGE)!).some(
    goods => leftOf(player, goods) > 0 && canPay(player, priceOf(goods)),
  );
}

export default {
  state: State,

  dots: {
    [RedType.RED_ACTIVITY_203]: canExchange,
    [RedType.RED_SHOP_1]: isFree(Shops.SOULS),
    [RedType.RED_SHOP_16]: isFree(Shops.RARE),
    // the first one costs nothing
    [RedType.RED_GOLD_SHOP](player) {
      const shop = find('exchangeType', Shops.COINS)!;
      return player.info.level > shop.limitLv && leftOf(player, onSale(player, shop)[0]) > 0;
    },
  },

  requests: [
    rule(code.SHOP_C, OPShopInfoSchema, (player, { Type, ShopId, ShopItemId, ShopItemNum }) => {
      const shop = find('exchangeType', ShopId);
      if (!shop) throw new Refusal('notFound');
      if (player.info.level < shop.limitLv) throw new Refusal('levelTooLow');
      if (Type === TYPE_BUY_SINGLE) buy(player, shop, ShopItemId, ShopItemNum || undefined);
      else if (Type === TYPE_REFRESH) refresh(player, shop);
      else if (Type !== TYPE_INIT_INFO) throw new Refusal('failed');
      return list(player, shop, Type);
    }),
  ],
} satisfies Feature;
