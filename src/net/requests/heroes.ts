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
import { AddHeroToCellSchema, OpenCellSchema, OutCellSchema, RefreshCellSchema } from '../../../generated/protocol/ResonanceCell_pb.ts';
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
export const SQRESONANCE_CELL_INFO = bare(code.RESONANCE_CELL);
export const SQOPEN_RESONANCE_CELL = build(code.OPEN_RESONANCE_CELL, OpenCellSchema, (CellId: number, payment: number) => ({
  CellId,
  Gold: payment === 1 ? 1 : 0,
  Prop: payment === 1 ? 0 : 1,
}));
export const SQADD_HERO_RESONANCE_CELL = ask(code.ADD_HERO_RESONANCE_CELL, AddHeroToCellSchema, 'CellId', 'cardId');
export const SQOUT_RESONANCE_CELL = ask(code.OUT_RESONANCE_CELL, OutCellSchema, 'CellId', 'cardId');
export const SQREFRESH_RESONANCE_CELL = ask(code.REFRESH_RESONANCE_CELL, RefreshCellSchema, 'CellId');
