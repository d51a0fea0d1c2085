import * as Artifact from '../../generated/protocol/Artifact_pb.ts';
import * as BloodEquip from '../../generated/protocol/BloodEquip_pb.ts';
import * as EquipNew from '../../generated/protocol/EquipNew_pb.ts';
import * as EquipNewOpr from '../../generated/protocol/EquipNewOpr_pb.ts';
import * as Item from '../../generated/protocol/Item_pb.ts';
import * as ItemOpr from '../../generated/protocol/ItemOpr_pb.ts';
import * as Rune from '../../generated/protocol/Rune_pb.ts';
import * as RuneOpr from '../../generated/protocol/RuneOpr_pb.ts';
import { code } from '../net/code.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { sayDone } from '../shell/sayDone.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { toast } from '../shell/toast.ts';
import { ArtifactService } from '../state/ArtifactService.ts';
import { BloodEquipService } from '../state/BloodEquipService.ts';
import { CardService } from '../state/CardService.ts';
import { EquipService } from '../state/EquipService.ts';
import { ItemService } from '../state/ItemService.ts';
import { RuneService } from '../state/RuneService.ts';
import { none, on, type Reply, rewards, tell } from './reply.ts';

/** Whoever shows equipment or items hears of the change once, however many there are. */
function storeItems({ ItemInfos }: Item.HPItemInfoSync): void {
  let equips = 0;
  for (const info of ItemInfos) {
    if (ItemService.instance.CheckItemIsEquip(info.ItemId)) {
      EquipService.instance.UpdateEquipData(info);
      equips++;
    } else ItemService.instance.UpdateItemData(info);
  }
  if (equips) sendNotification(NotificationIDs.ID_HPEquipNewInfoSync);
  if (equips < ItemInfos.length) sendNotification(NotificationIDs.ID_UpdateItemInfo);
}

const bloodEquips =
  (isNew: number) =>
  ({ equips }: BloodEquip.HPBloodEquipInfoSync) => {
    BloodEquipService.instance.updateBloodEquips(equips, isNew);
    CardService.instance.updateCards(equips.map(({ cardId }) => cardId));
    sendNotification(screenNotes.PanelBagMainMediator.BLOODLINE);
  };

function refined(message: BloodEquip.HPBloodEquipRefineRet): void {
  const { instance } = BloodEquipService;
  instance.onBloodEquipRefineRet(message);
  CardService.instance.updateCard(instance.getEquipById(message.bloodEquipId)?.cardId ?? '');
}

export const items: Reply[] = [
  on(code.ITEM_INFO_SYNC_S, Item.HPItemInfoSyncSchema, '道具同步', storeItems),
  on(
    code.EQUIP_NEW_INFO_SYNC_S,
    EquipNew.HPEquipNewInfoSyncSchema,
    '装备更新信息',
    ({ EquipInfos }) => {
      for (const { defId: ItemId, count: Count } of EquipInfos) EquipService.instance.UpdateEquipData({ ItemId, Count });
    },
    tell(NotificationIDs.ID_HPEquipNewInfoSync, none),
  ),
  on(code.EQUIP_NEW_DELETE_INFO_SYNC_S, EquipNewOpr.HPDeleteEquipRetSchema, message => console.error('装备删除 弃用', message)),
  on(code.ITEM_USE_S, ItemOpr.HPItemUseRetSchema, '使用道具返回', tell(NotificationIDs.ID_UpdateItemUseRet, 'RewardInfo'), rewards),

  // Treasures, artifacts and bloodline equipment
  on(
    code.RUNE_SYNC_S,
    Rune.HPRuneInfoSyncSchema,
    '符文数据',
    ({ RuneInfo, isDel }) => {
      for (const record of RuneInfo) {
        if (isDel) RuneService.instance.deleteRuneData(record.id);
        else RuneService.instance.updateRuneData(record);
      }
    },
    tell(NotificationIDs.ID_UpdateRunesData, none),
  ),
  on(code.RUNE_COMPOUND_S, RuneOpr.HPRuneCompoundRetSchema, ({ runeId }) => {
    if (runeId) return void sayDone(`合成${RuneService.instance.GetConfig(runeId)?.name ?? ''}成功`);
    toast('合成失败，材料化为锻炼值');
    sendNotification(NotificationIDs.ID_UpdateRunesData);
  }),
  on(code.ARTIFACT_SYNC_S, Artifact.HPArtifactInfoSyncSchema, '神器同步', m => ArtifactService.instance.UpdateArtifactData(m)),
  on(code.BLOOD_EQUIP_SYNC_S, BloodEquip.HPBloodEquipInfoSyncSchema, '血脉装备数据', bloodEquips(0)),
  on(code.BLOOD_EQUIP_ADD_S, BloodEquip.HPBloodEquipInfoSyncSchema, '血脉装备增加', bloodEquips(1)),
  on(code.BLOOD_EQUIP_LIST_SYNC_S, BloodEquip.HPBloodEquipInfoSyncSchema, '血脉装备同步', bloodEquips(0)),
  on(code.BLOOD_EQUIP_REFINE_C, BloodEquip.HPBloodEquipRefineRetSchema, '血脉装备洗练', refined),
  on(code.BLOOD_EQUIP_REFINE_SAVE_C, BloodEquip.HPBloodEquipRefineRetSchema, '血脉装备洗练保存', refined),
];
