/*
 * Changes what heroes wear, and makes and sells gear. The handlers check that hero and piece are
 * there and that the place is open, then leave the change itself to `wear`, `wearTreasure` and
 * `wearBloodEquip`. Making and selling go through the purse, with the payment first. Common gear
 * is a count in the bag for each kind, whereas a bloodline piece is a thing of its own that knows
 * its wearer.
 */
import { HPBloodEquipDressSchema } from '../../generated/protocol/BloodEquip_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  HPEquipCompoundSchema,
  HPEquipDressSchema,
  HPEquipOneKeySchema,
  HPEquipSellSchema,
} from '../../generated/protocol/EquipNewOpr_pb.ts';
import { HPRuneEquipSchema } from '../../generated/protocol/RuneOpr_pb.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { PARTS, wear, wearBloodEquip, wearTreasure, wornOn } from '../gear.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import type { Player } from '../player.ts';
import { give, holds, pay, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { heroOf } from './heroes.ts';
import { freeTreasure } from './treasures.ts';

/**
 * The type that asks for putting on; any other takes off.
 */
const ON = 1;
/** A hero has his first place for treasures from this level on, the second from this star on. */
const FIRST_PLACE = 100;
const SECOND_PLACE = 7;

const pieces = (itemId: number, itemCount: number) => [{ itemType: GlobalVas.ItemType_3, itemId, itemCount }];

function compose(player: Player, { id, expend }: RowOf<'equipment'>, count: number): void {
  // Being able to afford none is no error here: making all of a part simply passes over that
  // grade.
  if (!count) return;
  pay(player, times(count, expend));
  give(player, pieces(id, count));
  did(player, Goal.COMPOUND_EQUIP, count);
}

export const gear: Row[] = [
  rule(code.EQUIP_NEW_OPR_C, HPEquipDressSchema, (player, { EquipId, CardId, Type }) => {
    const hero = heroOf(player, CardId);
    const piece = find('equipment', EquipId);
    // Putting on needs the piece in the bag. For taking off, `EquipId` serves only to tell the
    // part.
    if (!piece || (Type === ON && !player.bag[EquipId])) throw new Refusal('gearNotFound');
    wear(player, hero, piece.type, Type === ON ? EquipId : 0);
  }),

  rule(code.EQUIP_NEW_ONE_KEY_C, HPEquipOneKeySchema, (player, { cardId, type }) => {
    const hero = heroOf(player, cardId);
    for (const part of PARTS) {
      // Relies on rows that rise in grade and id, so that the last one held is the best. With none
      // held it is 0, which replaces nothing.
      const best = rowsOf('equipment').findLast(({ id, type }) => type === part && player.bag[id])?.id ?? 0;
      if (type !== ON) wear(player, hero, part);
      else if (best > wornOn(hero, part)) wear(player, hero, part, best);
    }
  }),

  rule(code.EQUIP_NEW_COMPOUND_C, HPEquipCompoundSchema, (player, { EquipId, part }) => {
    // Pieces without a recipe must be left out: the minimum of no amounts is Infinity, and that
    // would be the count to make.
    const makeable = rowsOf('equipment').filter(({ expend }) => expend.length);
    for (const piece of makeable.filter(({ id }) => id === EquipId)) compose(player, piece, 1);
    // all that can be had of a part, from the lowest grade up
    for (const piece of makeable.filter(({ type }) => type === part)) {
      // Asked anew for each grade, so what was just made can serve as material. If three of one
      // grade make one of the next, 9 become 3 and those 3 become 1. The scarcest material sets
      // the count.
      const affordable = piece.expend.map(cost => Math.floor(holds(player, cost) / cost.itemCount));
      compose(player, piece, Math.min(...affordable));
    }
  }),

  rule(code.EQUIP_NEW_SELL_C, HPEquipSellSchema, (player, { defId, num }) => {
    const piece = find('equipment', defId);
    if (!piece) throw new Refusal('gearNotFound');
    pay(player, pieces(defId, num));
    give(player, times(num, piece.coinValue));
  }),

  rule(code.RUNE_EQUIP_C, HPRuneEquipSchema, (player, { cardId, runeId, part, opType }) => {
    const hero = heroOf(player, cardId);
    // The star is in the last two digits of `StarDefId`: 1207 means star 7, which opens the second
    // place.
    const isOpen = part === 1 ? hero.LvDefId >= FIRST_PLACE : hero.StarDefId % 100 >= SECOND_PLACE;
    if (!isOpen) throw new Refusal('notReached');
    wearTreasure(hero, part, opType === ON ? freeTreasure(player, runeId) : undefined);
  }),

  rule(code.BLOOD_EQUIP_DRESS_C, HPBloodEquipDressSchema, (player, { bloodEquipId, cardId, type }) => {
    const hero = heroOf(player, cardId);
    const piece = player.bloodEquips[bloodEquipId];
    // A bloodline piece that someone wears has to be taken off before it can be put on again.
    if (!piece || (type === ON && piece.cardId)) throw new Refusal('gearNotFound');
    const { part } = find('bloodBaseEquip', piece.itemId)!;
    wearBloodEquip(player, hero, part, type === ON ? piece : undefined);
  }),
];
