import { buyCoins } from '../parts/jumps.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { getWindowEx } from '../shell/windows.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { goodsOf } from '../state/shops.ts';
import { inTurn, type Looks, open, openCity, send, until } from './how.ts';

const recharge = (tab: number) => open(IDs.ID_OpenPanelRecharge, tab);

const shop = (id: number) => inTurn(openCity, open(screenNotes.PanelShopMainMediator.GOTOGROUPSHOP, id));

/** How many of something one buys. */
const buy = (shopId: number, place: number) => async () => {
  await shop(shopId)();
  await until(() => getWindowEx('PanelShopMainMediator'));
  send(IDs.ID_OpenPanelShopItemBuy, goodsOf(ShopManager.Instance.shops[shopId])[place]);
};

export default {
  shop: shop(4),
  shop_market: shop(22),
  shop_camps: shop(31),
  shop_rare: shop(16),
  shop_buy: buy(22, 3),
  shop_coins: inTurn(openCity, buyCoins),
  recharge: recharge(0),
  recharge_vip: recharge(1),
  recharge_cards: recharge(2),
  recharge_fund: recharge(3),
} satisfies Looks;
