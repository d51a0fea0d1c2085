/*
 * Opens the recharge window and the shops, and the dialog for buying one thing. Shop looks start
 * from the city; those that depend on server data end with a wait for it in ShopManager or
 * MainPlayerData.
 */
import { buyCoins } from '../../parts/jumps.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ShopManager } from '../../state/ShopManager.ts';
import { goodsOf, Shops } from '../../state/shops.ts';
import { inTurn, type Looks, open, openCity, send, until } from './how.ts';

const recharge = (tab: number) => open(IDs.ID_OpenPanelRecharge, tab);

/**
 * The id is that of a shop, not the position of a tab.
 */
const shop = (id: number) => inTurn(openCity, open(screenNotes.PanelShopMainMediator.GOTOGROUPSHOP, id));

/** How many of something one buys. */
const buy = (shopId: number, place: number) => async () => {
  // shop only builds the look, so it has to be called as well, and awaited before the goods are
  // read.
  await shop(shopId)();
  await until(() => getWindowEx('PanelShopMainMediator'));
  // The place counts from zero in the list goodsOf returns: buy(22, 3) takes the fourth.
  send(IDs.ID_OpenPanelShopItemBuy, goodsOf(ShopManager.Instance.shops[shopId])[place]);
};

const coins = () => {
  buyCoins();
  // The promise is returned, so the look ends only when the coin shop's data is there.
  return until(() => ShopManager.Instance.shops[Shops.COINS]);
};

export default {
  shop: shop(4),
  shop_market: shop(22),
  shop_camps: shop(31),
  shop_rare: shop(16),
  shop_buy: buy(22, 3),
  shop_buy_piece: buy(5, 0),
  shop_coins: inTurn(openCity, coins),
  recharge: recharge(0),
  recharge_vip: recharge(1),
  recharge_cards: inTurn(recharge(2), () => until(() => MainPlayerData.monthCards[2])),
  recharge_fund: inTurn(recharge(3), () => until(() => MainPlayerData.fund)),
} satisfies Looks;
