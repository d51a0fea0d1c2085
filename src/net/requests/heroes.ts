import { HPArtifactRefineSchema, HPArtifactSkillUpSchema, HPArtifactUpSchema } from '../../../generated/protocol/Artifact_pb.ts';
import { HPBloodEquipDressSchema, HPBloodEquipRefineReqSchema, HPBloodEquipRefineSaveReqSchema } from '../../../generated/protocol/BloodEquip_pb.ts';
import {
  HPCardAwardGetSchema,
  HPCardExchangeSchema,
  HPCardLvUpSchema,
  HPCardRebirthSchema,
  HPCardResolveSchema,
  HPCardStarUpSchema,
  HPCardStepsUpSchema,
} from '../../../generated/protocol/CardOpr_pb.ts';
import { HPDrawSchema } from '../../../generated/protocol/DrawOpr_pb.ts';
import { HPEquipCompoundSchema, HPEquipDressSchema, HPEquipOneKeySchema, HPEquipSellSchema } from '../../../generated/protocol/EquipNewOpr_pb.ts';
import { HPItemSellSchema, HPItemUseSchema } from '../../../generated/protocol/ItemOpr_pb.ts';
import { AddHeroToCellSchema, OpenCellSchema, OutCellSchema, RefreshCellSchema } from '../../../generated/protocol/ResonanceCell_pb.ts';
import {
  HPRuneCompoundSchema,
  HPRuneEquipSchema,
  HPRuneRecastReplaceSchema,
  HPRuneRecastSchema,
  HPRuneResolveSchema,
} from '../../../generated/protocol/RuneOpr_pb.ts';
import { code } from '../code.ts';
import { ask, bare, build, waiting } from '../sender.ts';

export const SQCARD_LV_UP_C = ask(code.CARD_LV_UP_C, HPCardLvUpSchema, 'OprCardId', 'num');
export const SQCARD_STAR_UP_C = waiting(
  ask(code.CARD_STAR_UP_C, HPCardStarUpSchema, 'OprCardId', 'CardCostIds', 'OtherCardCostSameIds', 'OtherCardCostUnSameIds'),
);
export const SQCARD_STEPS_UP_C = ask(code.CARD_STEPS_UP_C, HPCardStepsUpSchema, 'OprCardId');
export const SQCARD_REBIRTH_C = ask(code.CARD_REBIRTH_C, HPCardRebirthSchema, 'OprCardId');
export const SQCARD_RESOLVE_C = ask(code.CARD_RESOLVE_C, HPCardResolveSchema, 'cardIds');
export const SQCARD_EXCHANGE_C = waiting(ask(code.CARD_EXCHANGE_C, HPCardExchangeSchema, 'oprCardId', 'objCardIds'));
export const SQCARD_GRID_BUY_C = bare(code.CARD_GRID_BUY_C);
export const SQCARD_AWARD_GET_C = waiting(ask(code.CARD_AWARD_GET_C, HPCardAwardGetSchema, 'cardId'));
export const SQDRAW_C = build(
  code.DRAW_C,
  HPDrawSchema,
  (drawType: number, isFree: number, isTen: number, campId: number = 0, cardId: string = '0') => ({
    drawType,
    isFree,
    isTen,
    campId: campId > 0 ? campId : undefined,
    cardId,
  }),
);
export const SQEQUIP_NEW_OPR_C = ask(code.EQUIP_NEW_OPR_C, HPEquipDressSchema, 'EquipId', 'CardId', 'Type');
export const SQEQUIP_NEW_COMPOUND_C = build(
  code.EQUIP_NEW_COMPOUND_C,
  HPEquipCompoundSchema,
  (CompoundType: number, EquipId: number = 0, part: number = 0) => ({
    CompoundType,
    EquipId: EquipId > 0 ? EquipId : undefined,
    part: part > 0 ? part : undefined,
  }),
);
export const SQEQUIP_NEW_SELL_C = ask(code.EQUIP_NEW_SELL_C, HPEquipSellSchema, 'defId', 'num');
export const SQEQUIP_NEW_ONE_KEY_C = ask(code.EQUIP_NEW_ONE_KEY_C, HPEquipOneKeySchema, 'cardId', 'type');
export const SQHPItemUse = waiting(
  build(code.ITEM_USE_C, HPItemUseSchema, (ItemId: number, ItemCount: number = 1, ChooseIndex: number = 0) => ({
    ItemId,
    ItemCount,
    ChooseIndex: ChooseIndex || undefined,
  })),
);
export const SQITEM_SELL_C = ask(code.ITEM_SELL_C, HPItemSellSchema, 'ItemId', 'Count');
export const SQRUNE_EQUIP_C = ask(code.RUNE_EQUIP_C, HPRuneEquipSchema, 'cardId', 'runeId', 'part', 'opType');
export const SQRUNE_RECAST_C = ask(code.RUNE_RECAST_C, HPRuneRecastSchema, 'runeId', 'isLuck', 'chooseSkillId');
export const SQRUNE_RECAST_REPLACE_C = ask(code.RUNE_RECAST_REPLACE_C, HPRuneRecastReplaceSchema, 'runeId', 'oprType');
export const SQRUNE_COMPOUND_C = ask(code.RUNE_COMPOUND_C, HPRuneCompoundSchema, 'runeIds');
export const SQRUNE_EXCHANGE_C = bare(code.RUNE_EXCHANGE_C);
export const SQRUNE_RESOLVE_C = ask(code.RUNE_RESOLVE_C, HPRuneResolveSchema, 'runeId');
export const SQBLOOD_EQUIP_DRESS_C = ask(code.BLOOD_EQUIP_DRESS_C, HPBloodEquipDressSchema, 'bloodEquipId', 'cardId', 'type');
export const SQBLOOD_EQUIP_REFINE_C = ask(code.BLOOD_EQUIP_REFINE_C, HPBloodEquipRefineReqSchema, 'bloodEquipId', 'lockedPoses');
export const SQBLOOD_EQUIP_REFINE_SAVE_C = ask(code.BLOOD_EQUIP_REFINE_SAVE_C, HPBloodEquipRefineSaveReqSchema, 'bloodEquipId');
export const SQARTIFACT_UP_C = ask(code.ARTIFACT_UP_C, HPArtifactUpSchema, 'artifactId', 'type');
export const SQARTIFACT_SKILL_UP_C = ask(code.ARTIFACT_SKILL_UP_C, HPArtifactSkillUpSchema, 'artifactId');
export const SQARTIFACT_REFINE_UP_C = ask(code.ARTIFACT_REFINE_UP_C, HPArtifactRefineSchema, 'artifactId');
export const SQRESONANCE_CELL_INFO = bare(code.RESONANCE_CELL);
export const SQOPEN_RESONANCE_CELL = build(code.OPEN_RESONANCE_CELL, OpenCellSchema, (CellId: number, payment: number) => ({
  CellId,
  Gold: payment === 1 ? 1 : 0,
  Prop: payment === 1 ? 0 : 1,
}));
export const SQADD_HERO_RESONANCE_CELL = ask(code.ADD_HERO_RESONANCE_CELL, AddHeroToCellSchema, 'CellId', 'cardId');
export const SQOUT_RESONANCE_CELL = ask(code.OUT_RESONANCE_CELL, OutCellSchema, 'CellId', 'cardId');
export const SQREFRESH_RESONANCE_CELL = ask(code.REFRESH_RESONANCE_CELL, RefreshCellSchema, 'CellId');
