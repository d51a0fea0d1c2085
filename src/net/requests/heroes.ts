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
import { act, ask, raise, waiting } from '../sender.ts';

export const SQCARD_LV_UP_C = raise(code.CARD_LV_UP_C, HPCardLvUpSchema, 'OprCardId', 'num');
export const SQCARD_STAR_UP_C = waiting(
  act(code.CARD_STAR_UP_C, HPCardStarUpSchema, 'OprCardId', 'CardCostIds', 'OtherCardCostSameIds', 'OtherCardCostUnSameIds'),
);
export const SQCARD_STEPS_UP_C = act(code.CARD_STEPS_UP_C, HPCardStepsUpSchema, 'OprCardId');
export const SQCARD_REBIRTH_C = act(code.CARD_REBIRTH_C, HPCardRebirthSchema, 'OprCardId');
export const SQCARD_RESOLVE_C = act(code.CARD_RESOLVE_C, HPCardResolveSchema, 'cardIds');
export const SQCARD_EXCHANGE_C = waiting(act(code.CARD_EXCHANGE_C, HPCardExchangeSchema, 'oprCardId', 'objCardIds'));
export const SQCARD_GRID_BUY_C = act(code.CARD_GRID_BUY_C);
export const SQCARD_AWARD_GET_C = waiting(act(code.CARD_AWARD_GET_C, HPCardAwardGetSchema, 'cardId').answeredBy(code.CARD_AWARAD_S));
const draw = (drawType: number, isFree: number, isTen: number, campId: number = 0, cardId: string = '0') => ({
  drawType,
  isFree,
  isTen,
  campId: campId > 0 ? campId : undefined,
  cardId,
});
export const SQDRAW_C = waiting(act(code.DRAW_C, HPDrawSchema, draw));
/** A transfer of souls, and what becomes of it: that may come without a reply. */
export const SQDRAW_TRANSFER = waiting(act(code.DRAW_C, HPDrawSchema, draw));
export const SQRESONANCE_CELL_INFO = ask(code.RESONANCE_CELL);
export const SQOPEN_RESONANCE_CELL = act(code.OPEN_RESONANCE_CELL, OpenCellSchema, (CellId: number, payment: number) => ({
  CellId,
  Gold: payment === 1 ? 1 : 0,
  Prop: payment === 1 ? 0 : 1,
}));
export const SQADD_HERO_RESONANCE_CELL = act(code.ADD_HERO_RESONANCE_CELL, AddHeroToCellSchema, 'CellId', 'cardId');
export const SQOUT_RESONANCE_CELL = act(code.OUT_RESONANCE_CELL, OutCellSchema, 'CellId', 'cardId');
export const SQREFRESH_RESONANCE_CELL = act(code.REFRESH_RESONANCE_CELL, RefreshCellSchema, 'CellId');
