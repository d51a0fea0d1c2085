import { HPArtifactRefineSchema, HPArtifactSkillUpSchema, HPArtifactUpSchema } from '../../../generated/protocol/Artifact_pb.ts';
import { HPBloodEquipDressSchema, HPBloodEquipRefineReqSchema, HPBloodEquipRefineSaveReqSchema } from '../../../generated/protocol/BloodEquip_pb.ts';
import { HPEquipCompoundSchema, HPEquipDressSchema, HPEquipOneKeySchema, HPEquipSellSchema } from '../../../generated/protocol/EquipNewOpr_pb.ts';
import { HPItemSellSchema, HPItemUseSchema } from '../../../generated/protocol/ItemOpr_pb.ts';
import {
  HPRuneCompoundSchema,
  HPRuneEquipSchema,
  HPRuneRecastReplaceSchema,
  HPRuneRecastSchema,
  HPRuneResolveSchema,
} from '../../../generated/protocol/RuneOpr_pb.ts';
import { code } from '../code.ts';
import { act, raise, set, waiting } from '../sender.ts';

export const SQEQUIP_NEW_OPR_C = set(code.EQUIP_NEW_OPR_C, HPEquipDressSchema, 'EquipId', 'CardId', 'Type');
export const SQEQUIP_NEW_COMPOUND_C = act(
  code.EQUIP_NEW_COMPOUND_C,
  HPEquipCompoundSchema,
  (CompoundType: number, EquipId: number = 0, part: number = 0) => ({
    CompoundType,
    EquipId: EquipId > 0 ? EquipId : undefined,
    part: part > 0 ? part : undefined,
  }),
);
export const SQEQUIP_NEW_SELL_C = act(code.EQUIP_NEW_SELL_C, HPEquipSellSchema, 'defId', 'num');
export const SQEQUIP_NEW_ONE_KEY_C = set(code.EQUIP_NEW_ONE_KEY_C, HPEquipOneKeySchema, 'cardId', 'type');
export const SQHPItemUse = waiting(
  act(code.ITEM_USE_C, HPItemUseSchema, (ItemId: number, ItemCount: number = 1, ChooseIndex: number = 0) => ({
    ItemId,
    ItemCount,
    ChooseIndex: ChooseIndex || undefined,
  })),
);
export const SQITEM_SELL_C = act(code.ITEM_SELL_C, HPItemSellSchema, 'ItemId', 'Count');
export const SQRUNE_EQUIP_C = set(code.RUNE_EQUIP_C, HPRuneEquipSchema, 'cardId', 'runeId', 'part', 'opType');
export const SQRUNE_RECAST_C = act(code.RUNE_RECAST_C, HPRuneRecastSchema, 'runeId', 'isLuck', 'chooseSkillId');
export const SQRUNE_RECAST_REPLACE_C = act(code.RUNE_RECAST_REPLACE_C, HPRuneRecastReplaceSchema, 'runeId', 'oprType');
export const SQRUNE_COMPOUND_C = act(code.RUNE_COMPOUND_C, HPRuneCompoundSchema, 'runeIds');
export const SQRUNE_EXCHANGE_C = act(code.RUNE_EXCHANGE_C);
export const SQRUNE_RESOLVE_C = act(code.RUNE_RESOLVE_C, HPRuneResolveSchema, 'runeId');
export const SQBLOOD_EQUIP_DRESS_C = set(code.BLOOD_EQUIP_DRESS_C, HPBloodEquipDressSchema, 'bloodEquipId', 'cardId', 'type');
export const SQBLOOD_EQUIP_REFINE_C = act(code.BLOOD_EQUIP_REFINE_C, HPBloodEquipRefineReqSchema, 'bloodEquipId', 'lockedPoses');
export const SQBLOOD_EQUIP_REFINE_SAVE_C = act(code.BLOOD_EQUIP_REFINE_SAVE_C, HPBloodEquipRefineSaveReqSchema, 'bloodEquipId');
export const SQARTIFACT_UP_C = raise(code.ARTIFACT_UP_C, HPArtifactUpSchema, 'artifactId', 'type');
export const SQARTIFACT_SKILL_UP_C = act(code.ARTIFACT_SKILL_UP_C, HPArtifactSkillUpSchema, 'artifactId');
export const SQARTIFACT_REFINE_UP_C = act(code.ARTIFACT_REFINE_UP_C, HPArtifactRefineSchema, 'artifactId');
