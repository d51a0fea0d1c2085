/** What heroes wear: equipment by its kind, treasures and bloodline pieces each as one of its kind. */
import { create } from '@bufbuild/protobuf';
import type { BloodEquipData } from '../generated/protocol/BloodEquip_pb.ts';
import {
  CardEquipInfoSchema,
  type CardInfo,
  CardInfo_BloodEquipInfoSchema,
} from '../generated/protocol/Card_pb.ts';
import type { RuneInfo } from '../generated/protocol/Rune_pb.ts';
import type { Player } from './player.ts';

export const PARTS = [1, 2, 3, 4];

/** The piece that he wears on a part; 0 for none. */
export const wornOn = ({ EquipInfo }: CardInfo, part: number): number =>
  EquipInfo.find(worn => worn.part === part)?.equipId ?? 0;

/** Puts on a piece from the bag, or none; the one before goes back. */
export function wear({ bag }: Player, hero: CardInfo, part: number, equipId = 0): void {
  const former = wornOn(hero, part);
  if (former) bag[former] = (bag[former] ?? 0) + 1;
  hero.EquipInfo = hero.EquipInfo.filter(worn => worn.part !== part);
  if (!equipId) return;
  bag[equipId]--;
  hero.EquipInfo.push(create(CardEquipInfoSchema, { part, equipId }));
}

export function wearTreasure(hero: CardInfo, part: number, treasure?: RuneInfo): void {
  const former = hero.RuneInfo.find(worn => worn.part === part);
  if (former) former.part = 0;
  if (treasure) treasure.part = part;
  hero.RuneInfo = [...hero.RuneInfo.filter(worn => worn !== former), ...(treasure ? [treasure] : [])];
}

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

export function undress(player: Player, hero: CardInfo): void {
  for (const part of PARTS) {
    wear(player, hero, part);
    wearTreasure(hero, part);
    wearBloodEquip(player, hero, part);
  }
}
