/*
 * Keeps each player's pieces of blood equipment and answers requests to wear them, roll new
 * attributes for them and keep what was rolled. That a piece is worn is written in two places, in
 * its own cardId and in the hero's bloodEquipInfos, and wearBloodEquip changes both. Refining
 * takes two requests: the first pays and leaves its result in unSaveAttrs, the second moves that
 * into attrs.
 */
import { create } from '@bufbuild/protobuf';
import {
  type BloodEquipData,
  HPBloodEquipDressSchema,
  HPBloodEquipInfoSyncSchema,
  HPBloodEquipRefineReqSchema,
  HPBloodEquipRefineRetSchema,
  HPBloodEquipRefineSaveReqSchema,
} from '../../generated/protocol/BloodEquip_pb.ts';
import { type CardInfo, CardInfo_BloodEquipInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { byId } from '../../src/state/byId.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import type { Player } from '../player.ts';
import { pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { heroOf, refine } from '../things.ts';
import { atLogin, each, later, whole } from '../told.ts';

class State {
  bloodEquips = byId<BloodEquipData>();
}
declare module '../player.ts' {
  interface Player extends State {}
}

const ON = 1;
/** what it costs to keep none, one or two attributes as they are */
const LOCKS = ['0', '10000_1001_50', '10000_1001_200'].map(getItemArrFromCostOrDrop);

/** Puts on a piece, or none, in place of the one before. */
export function wearBloodEquip(
  { bloodEquips }: Player,
  hero: CardInfo,
  part: number,
  piece?: BloodEquipData,
): void {
  const former = hero.bloodEquipInfos.find(worn => worn.part === part);
  // The hero's entry holds only the piece's id, so a worn piece must stay in bloodEquips until it
  // has been taken off.
  if (former) bloodEquips[former.id].cardId = '';
  // If nothing was worn at this part, former is undefined and every entry stays.
  hero.bloodEquipInfos = hero.bloodEquipInfos.filter(worn => worn !== former);
  if (!piece) return;
  piece.cardId = hero.Id;
  hero.bloodEquipInfos.push(create(CardInfo_BloodEquipInfoSchema, { part, id: piece.bloodEquipId }));
}

/** One that can be refined. */
function pieceOf({ bloodEquips }: Player, id: string) {
  // The rest is a shallow copy, but refineData is the stored object itself, so what the handlers
  // write to it reaches the player's piece.
  const { refineData, ...piece } = bloodEquips[id] ?? {};
  if (!refineData) throw new Refusal('gearNotFound');
  return { ...piece, refineData };
}

const all = ({ bloodEquips }: Player) => bloodEquips;

export default {
  lock: 'bloodline',
  state: State,

  news: [
    atLogin(
      whole(code.BLOOD_EQUIP_SYNC_S, HPBloodEquipInfoSyncSchema, player => ({
        equips: Object.values(all(player)),
      })),
    ),
    later(
      each(code.BLOOD_EQUIP_LIST_SYNC_S, HPBloodEquipInfoSyncSchema, 'equips', all, {
        added: code.BLOOD_EQUIP_ADD_S,
      }),
    ),
  ],

  requests: [
    rule(code.BLOOD_EQUIP_DRESS_C, HPBloodEquipDressSchema, (player, { bloodEquipId, cardId, type }) => {
      const hero = heroOf(player, cardId);
      const piece = player.bloodEquips[bloodEquipId];
      // A worn piece has to be taken off first, or two heroes would list it.
      if (!piece || (type === ON && piece.cardId)) throw new Refusal('gearNotFound');
      const { part } = find('bloodBaseEquip', piece.itemId)!;
      wearBloodEquip(player, hero, part, type === ON ? piece : undefined);
    }),

    rule(code.BLOOD_EQUIP_REFINE_C, HPBloodEquipRefineReqSchema, (player, { bloodEquipId, lockedPoses }) => {
      const { refineData, itemId, quality } = pieceOf(player, bloodEquipId);
      // A place sent twice counts once, both for the price and for the limit below.
      const locked = [...new Set(lockedPoses)];
      const { attrs } = refineData;
      // At least one attribute must be free to change: with three of them, two locks pass and
      // three don't.
      if (locked.length >= attrs.length || locked.some(place => !attrs[place])) throw new Refusal('failed');
      const price = LOCKS[locked.length];
      // With four attributes three locks get this far, but LOCKS has no price for them.
      if (!price) throw new Refusal('failed');
      pay(player, [...find('bloodBaseEquip', itemId)!.resetPrice, ...price]);
      refineData.refineTime++;
      // A new roll replaces one that wasn't saved; attrs stays as it is until the save request.
      refineData.unSaveAttrs = refine(quality, attrs, locked);
      return frame(code.BLOOD_EQUIP_REFINE_C, HPBloodEquipRefineRetSchema, { bloodEquipId, refineData });
    }),

    rule(code.BLOOD_EQUIP_REFINE_SAVE_C, HPBloodEquipRefineSaveReqSchema, (player, { bloodEquipId }) => {
      const { refineData } = pieceOf(player, bloodEquipId);
      if (!refineData.unSaveAttrs.length) throw new Refusal('notFound');
      refineData.attrs = refineData.unSaveAttrs;
      // This must be a new array: attrs now holds the old one, and emptying that in place would
      // wipe what was just saved.
      refineData.unSaveAttrs = [];
      return frame(code.BLOOD_EQUIP_REFINE_SAVE_C, HPBloodEquipRefineRetSchema, { bloodEquipId, refineData });
    }),
  ],
} satisfies Feature;
