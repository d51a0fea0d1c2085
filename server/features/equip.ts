/*
 * Moves equipment between a player's bag and his heroes, composes better pieces from lesser ones
 * and sells them for coins. The bag counts spare pieces by id, while a hero holds at most one per
 * part, so putting on and taking off always passes through wear. Composing and selling go through
 * the purse, which takes the cost before anything is given.
 */
import { create } from '@bufbuild/protobuf';
import { CardEquipInfoSchema, type CardInfo } from '../../generated/protocol/Card_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPEquipNewInfoSyncSchema } from '../../generated/protocol/EquipNew_pb.ts';
import {
  HPEquipCompoundSchema,
  HPEquipDressSchema,
  HPEquipOneKeySchema,
  HPEquipSellSchema,
} from '../../generated/protocol/EquipNewOpr_pb.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { type Feature, rule } from '../feature.ts';
import { done } from '../frame.ts';
import type { Player } from '../player.ts';
import { give, holds, pay, show, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { heroOf } from '../things.ts';
import { each } from '../told.ts';
import { inBag } from './bag.ts';
import { did } from './task.ts';

/**
 * The values that the type column of the equipment rows can match when a whole hero is dressed.
 */
export const PARTS = [1, 2, 3, 4];
const ON = 1;
/** three pieces make a better one */
const FIRST = { grade: 1, count: 6 };

/** The piece that he wears on a part; 0 for none. */
const wornOn = ({ EquipInfo }: CardInfo, part: number): number =>
  EquipInfo.find(worn => worn.part === part)?.equipId ?? 0;

/** Puts on a piece from the bag, or none; the one before goes back. */
export function wear({ bag }: Player, hero: CardInfo, part: number, equipId = 0): void {
  // Read before the filter below drops the entry, or the former piece would be lost instead of
  // going back.
  const former = wornOn(hero, part);
  if (former) bag[former] = (bag[former] ?? 0) + 1;
  hero.EquipInfo = hero.EquipInfo.filter(worn => worn.part !== part);
  if (!equipId) return;
  // Lowers the count unchecked: callers must have seen the piece in the bag.
  bag[equipId]--;
  hero.EquipInfo.push(create(CardEquipInfoSchema, { part, equipId }));
}

const pieces = (itemId: number, itemCount: number) => [{ itemType: GlobalVas.ItemType_3, itemId, itemCount }];

/**
 * A count of 0 leaves at once, so that nothing is paid and the goal doesn't move.
 */
function compose(player: Player, { id, expend }: RowOf<'equipment'>, count: number): void {
  if (!count) return;
  pay(player, times(count, expend));
  give(player, pieces(id, count));
  did(player, Goal.COMPOUND_EQUIP, count);
}

export default {
  begin({ bag }) {
    // Only ids that end in 01 match: 40101 % 100 is 1, so six of it lie in the bag, while 40102
    // gives 2 and is passed over.
    for (const { id } of rowsOf('equipment')) if (id % 100 === FIRST.grade) bag[id] = FIRST.count;
  },

  news: [
    each(code.EQUIP_NEW_INFO_SYNC_S, HPEquipNewInfoSyncSchema, 'EquipInfos', player =>
      inBag(player, true, (defId, count) => ({ defId, count })),
    ),
  ],

  requests: [
    rule(code.EQUIP_NEW_OPR_C, HPEquipDressSchema, (player, { EquipId, CardId, Type }) => {
      const hero = heroOf(player, CardId);
      const piece = find('equipment', EquipId);
      // Taking off needs a known piece too, because its row tells which part is meant.
      if (!piece || (Type === ON && !player.bag[EquipId])) throw new Refusal('gearNotFound');
      wear(player, hero, piece.type, Type === ON ? EquipId : 0);
      return done(code.EQUIP_NEW_OPR_S);
    }),

    rule(code.EQUIP_NEW_ONE_KEY_C, HPEquipOneKeySchema, (player, { cardId, type }) => {
      const hero = heroOf(player, cardId);
      for (const part of PARTS) {
        // The last row in table order that the bag holds. With none it is 0, which beats nothing
        // worn. Ids serve as ranks: 40105 replaces 40103, but 40102 doesn't.
        const best = rowsOf('equipment').findLast(({ id, type }) => type === part && player.bag[id])?.id ?? 0;
        // This type is the one of the request; the one in the search above belongs to the row.
        if (type !== ON) wear(player, hero, part);
        else if (best > wornOn(hero, part)) wear(player, hero, part, best);
      }
    }),

    rule(code.EQUIP_NEW_COMPOUND_C, HPEquipCompoundSchema, (player, { EquipId, part }) => {
      // Without a cost, Math.min below would get no numbers and return Infinity.
      const makeable = rowsOf('equipment').filter(({ expend }) => expend.length);
      const made: Record<number, number> = {};
      const make = (piece: RowOf<'equipment'>, count: number) => {
        compose(player, piece, count);
        made[piece.id] = count;
      };
      for (const piece of makeable.filter(({ id }) => id === EquipId)) make(piece, 1);
      // all that can be had of a part, from the lowest grade up
      for (const piece of makeable.filter(({ type }) => type === part)) {
        // The scarcest cost decides: 20 pieces at 3 each allow 6, coins for 4 allow 4, so 4 are
        // made. Holdings are read anew for each row, so pieces just made count as material for the
        // next.
        const affordable = piece.expend.map(cost => Math.floor(holds(player, cost) / cost.itemCount));
        make(piece, Math.min(...affordable));
      }
      // the others went into better ones, after those that he had before
      const gains = makeable
        .flatMap(({ id }) => pieces(id, Math.min(made[id] ?? 0, player.bag[id] ?? 0)))
        .filter(({ itemCount }) => itemCount > 0);
      // If 3 of a grade were made and all went into 1 better piece, min(3, 0) drops the former and
      // only the latter is shown.
      if (gains.length) show(player, gains);
      return done(code.EQUIP_NEW_COMPOUND_S);
    }),

    rule(code.EQUIP_NEW_SELL_C, HPEquipSellSchema, (player, { defId, num }) => {
      const piece = find('equipment', defId);
      if (!piece) throw new Refusal('gearNotFound');
      pay(player, pieces(defId, num));
      give(player, times(num, piece.coinValue));
    }),
  ],
} satisfies Feature;
