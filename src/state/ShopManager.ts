import type { RewardItem } from '../../generated/protocol/Reward_pb.ts';
import type { OPShopInfoRet, ShopItemInfo, ShopList } from '../../generated/protocol/Shop_pb.ts';
import { find } from '../config/store.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { atLogout } from '../shell/ofPlayer.ts';
import { refreshesAround } from './shops.ts';

function changed(): void {
  sendNotification(NotificationIDs.ID_rebuildAllShopItem);
  sendNotification(NotificationIDs.ID_UpdateShopInfo);
}

/** The goods that the server has listed: those of each shop, and apart the last ones, of whichever. */
export class ShopManager {
  static readonly Instance = new ShopManager();
  marketAdventureInfo = {
    coinReward: 0,
    coinCost: 0,
    coinCount: 0,
    coinType: 1,
    /** diamonds, until the server has told what it takes */
    refreshPrice: 50 as number | RewardItem | undefined,
    refreshCount: 0,
  };
  marketAdventureInfo_dropsItems: ShopItemInfo[] = [];
  marketAdventureInfo_dropsOtherItems: ShopItemInfo[] = [];
  /** what each shop told last, by its id */
  shops: Record<number, OPShopInfoRet> = {};
  /** from which second on each of them has other goods */
  newGoodsAt: Record<number, number> = {};

  /** At the start, and when the player leaves. */
  Init(): void {
    Object.assign(this, new ShopManager());
    GlobalVas.SHOP_CURRENT_STATE = 1;
  }

  onReceiveDropsInfo(shop: OPShopInfoRet): void {
    const { ShopItems, RefreshCount, RefreshPrice } = shop;
    this.shops[shop.ShopId] = shop;
    const row = find('exchangeType', shop.ShopId);
    if (row) [, this.newGoodsAt[shop.ShopId]] = refreshesAround(row, GamePrecedure.Instance.GetServerTime());
    this.marketAdventureInfo_dropsItems = ShopItems;
    this.marketAdventureInfo.refreshCount = RefreshCount;
    this.marketAdventureInfo.refreshPrice = RefreshPrice;
    changed();
  }

  onReceiveOtherDropsInfo({ ShopItems }: ShopList): void {
    this.marketAdventureInfo_dropsOtherItems = ShopItems;
    changed();
  }

  getDropCount(itemId: number): number {
    const goods = this.marketAdventureInfo_dropsOtherItems.find(
      ({ ItemInfo }) => ItemInfo?.ItemId === itemId,
    );
    return goods?.ItemInfo?.ItemCount ?? 0;
  }
}

atLogout(() => ShopManager.Instance.Init());
