import type { HPPushRechargeRight_RechargeRightData } from '../../generated/protocol/Player_pb.ts';
import type { OPShopInfoRet } from '../../generated/protocol/Shop_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import type { ItemEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { GUILD_AMOUNTS, PLAYER_AMOUNTS } from './amounts.ts';
import { held } from './held.ts';
import { MainPlayerData } from './MainPlayerData.ts';

export function GetItemCountByItemId(id: number): number {
  return held.items[id]?.Count ?? 0;
}

export function GetResourceCountByItemId(id: number): number {
  const { PlayerInfo, NewGuildPlayerInfo } = MainPlayerData;
  return Number(PlayerInfo?.[PLAYER_AMOUNTS[id]] ?? NewGuildPlayerInfo?.[GUILD_AMOUNTS[id]] ?? 0);
}

/** What can pay: how much of it there is, and its name. */
const PURSES: Record<number, { owned(id: number): number; name(id: number): string | undefined }> = {
  [GlobalVas.ItemType_1]: {
    owned: GetResourceCountByItemId,
    name: id => ConfigProxy.instance.getUserProperty(id)?.name,
  },
  [GlobalVas.ItemType_2]: {
    owned: GetItemCountByItemId,
    name: id => ConfigProxy.instance.getItemDataByID(id)?.name,
  },
};

/** How much the player owns of what a cost names; none for a kind that cannot pay. */
export function getOwnedCount({ itemType, itemId }: ItemEntry): number | undefined {
  return PURSES[itemType]?.owned(itemId);
}

/** Whether the player can pay. With `showTip` he is told what he lacks. */
export function checkEnough(cost: ItemEntry, showTip = false): boolean {
  const enough = (getOwnedCount(cost) ?? -1) >= cost.itemCount;
  if (!enough && showTip) {
    const name = PURSES[cost.itemType]?.name(cost.itemId) ?? '';
    showSingleInfoConfirm(replaceStr(textOf('@NotEnough'), name));
  }
  return enough;
}

/** Whether the player can pay all of it. With `showTip` he is told the first thing that he lacks. */
export function canPay(costs: readonly ItemEntry[], showTip = false): boolean {
  return costs.every(cost => checkEnough(cost, showTip));
}

/**
 * What the player pays for one more of what can be bought several times a day, such as quick fights: a right of the
 * VIP table, and how many he has bought. The last price holds for all that follow.
 */
export function vipPrice(right: number, bought: number): ItemEntry | undefined {
  const { price = [] } = ConfigProxy.instance.getVipRightData(right) ?? {};
  return price[Math.min(bought, price.length - 1)];
}

export function checkCostHasEnough(
  itemType: number,
  itemId: number,
  itemCount: number,
  showTip = false,
): boolean {
  return checkEnough({ itemType, itemId, itemCount }, showTip);
}

export function getPlayerMaxCardCount(): number {
  return MainPlayerData.PlayerInfo?.cardMaxCount ?? 0;
}

export function getRechargeRight(id: number): HPPushRechargeRight_RechargeRightData | undefined {
  return MainPlayerData.rechargeRightData[id];
}

export function checkHasBuyVipGift(id: number): boolean {
  return MainPlayerData.PlayerInfo?.getVipAwardIds.includes(id) ?? false;
}

/** Whether the gift of a VIP level can be bought now. */
export function hasOneRewardCanBuy(level: number): boolean {
  const row = ConfigProxy.instance.getVipWelFareData(level);
  const player = MainPlayerData.PlayerInfo;
  if (!row || !player) return false;
  return (
    player.VipLevel >= row.id &&
    player.Gold >= (row.discount[0]?.itemCount ?? 0) &&
    !checkHasBuyVipGift(row.id)
  );
}

export function hasRewardCanBuy(): boolean {
  const levels = ConfigProxy.instance.getAllvipWelfareLength();
  return Array.from({ length: levels }, (_, level) => level).some(hasOneRewardCanBuy);
}

/** What a limited-time exchange takes: how much of it the player owns, and its id. */
export function getLimitTimeExchangeCurrencyById(id?: number): [owned: number, itemId: number] | undefined {
  if (id === undefined) {
    console.error('限时兑换id不能识别，活动未开启', id);
    return undefined;
  }
  const itemId = ConfigProxy.instance.getActivityLimitedTimeExchangeDataById(id)?.award[0]?.itemId;
  return itemId ? [GetItemCountByItemId(itemId), itemId] : undefined;
}

/** One of the shops, as its screen takes it. */
export type OneShop = Pick<
  OPShopInfoRet,
  'RefreshCount' | 'ShopId' | 'ShopItems' | 'Type' | 'RefreshPrice'
> & {
  refreshcost?: number;
};

/** Shows a limited-time exchange in the shop, with the item that it takes. */
export function getLimitTimeExchangeData(shop: OPShopInfoRet, refreshcost: number): void {
  const { RefreshCount, ShopId, ShopItems, Type, RefreshPrice } = shop;
  const body = { RefreshCount, ShopId, ShopItems, Type, RefreshPrice, refreshcost };
  sendNotification(screenNotes.PanelShopMainMediator.INITRANDOMLIST, body);
}
