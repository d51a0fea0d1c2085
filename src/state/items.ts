import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import type { ItemEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import { showSingleInfoConfirm } from '../shell/confirms.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { GUILD_AMOUNTS, PLAYER_AMOUNTS } from './amounts.ts';
import { held } from './held.ts';
import { HERO_ROOM } from './heroRoom.ts';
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

/** What room for more heroes costs now. */
export const heroRoomPrice = () => vipPrice(HERO_ROOM.price, MainPlayerData.PlayerInfo?.buyCardGridNum ?? 0);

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
