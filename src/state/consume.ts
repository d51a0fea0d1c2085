import type { ConsumeItem, SyncAttrInfo } from '../../generated/protocol/Consume_pb.ts';
import type { PlayerInfo } from '../../generated/protocol/Player_pb.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { ItemService } from './ItemService.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** The fields of the server's report of a spending that go into the player's record. */
const SPENT: [from: keyof SyncAttrInfo, to: keyof PlayerInfo][] = [
  ['Gold', 'Gold'],
  ['Coin', 'Coin'],
  ['VipLevel', 'VipLevel'],
  ['SmeltValue', 'SmeltValue'],
  ['HonorValue', 'HonorValue'],
  ['ReputationValue', 'ReputationValue'],
  ['Level', 'level'],
  ['Exp', 'exp'],
  ['cardExp', 'cardExp'],
  ['voyageValue', 'voyage'],
  ['friendValue', 'friendValue'],
];

export function updateplayerShuXing(attributes: SyncAttrInfo): void {
  const player = MainPlayerData.PlayerInfo as Record<string, unknown> | undefined;
  if (!player) return;
  for (const [from, to] of SPENT) {
    if (!Object.hasOwn(attributes, from)) continue;
    const value = attributes[from] as number | bigint;
    // only the larger numbers tell their 0: the others come by themselves when they have run out
    if (value === 0) continue;
    player[to] = typeof player[to] === 'bigint' ? BigInt(value) : Number(value);
  }
}

/** Applies the items of the server's report of a spending. */
export function updateConsumInfo(entries: ConsumeItem[]): void {
  for (const { Type, ItemId, Count } of entries) {
    if (Type === GlobalVas.CHANGE_EQUIP_VALUE) {
      sendNotification(NotificationIDs.ID_updateEquConsumeInfo);
    } else if (Type === GlobalVas.CHANGE_TOOLS_VALUE) {
      ItemService.instance.UpdateItemData({ ItemId, Count });
      sendNotification(NotificationIDs.ID_updateItemConsumeInfo);
    } else if (Type === GlobalVas.CHANGE_RUNE) {
      sendNotification(NotificationIDs.ID_UpdateRuneConsumeInfo);
    } else if (Type === GlobalVas.CHANGE_CARD_ROLE) {
      console.error('消耗卡牌，不应该出现');
    }
  }
}
