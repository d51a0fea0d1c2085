import { create } from '@bufbuild/protobuf';
import {
  type BloodEquipData,
  HPBloodEquipDressSchema,
  HPBloodEquipInfoSyncSchema,
} from '../../generated/protocol/BloodEquip_pb.ts';
import { type CardInfo, CardInfo_BloodEquipInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { byId } from '../../src/state/byId.ts';
import { type Feature, rule } from '../feature.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { heroOf } from '../things.ts';
import { atLogin, each, later, whole } from '../told.ts';

class State {
  bloodEquips = byId<BloodEquipData>();
}
declare module '../player.ts' {
  interface Player extends State {}
}

const ON = 1;

/** Puts on a piece, or none, in place of the one before. */
export function wearBloodEquip(
  { bloodEquips }: Player,
  hero: CardInfo,
  part: number,
  piece?: BloodEquipData,
): void {
  const former = hero.bloodEquipInfos.find(worn => worn.part === part);
  if (former) bloodEquips[former.id].cardId = '';
  hero.bloodEquipInfos = hero.bloodEquipInfos.filter(worn => worn !== former);
  if (!piece) return;
  piece.cardId = hero.Id;
  hero.bloodEquipInfos.push(create(CardInfo_BloodEquipInfoSchema, { part, id: piece.bloodEquipId }));
}

const all = ({ bloodEquips }: Player) => bloodEquips;

export default {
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
      if (!piece || (type === ON && piece.cardId)) throw new Refusal('gearNotFound');
      const { part } = find('bloodBaseEquip', piece.itemId)!;
      wearBloodEquip(player, hero, part, type === ON ? piece : undefined);
    }),
  ],
} satisfies Feature;
