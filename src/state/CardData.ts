import type { CardInfo, CardInfo_BloodEquipInfo } from '../../generated/protocol/Card_pb.ts';
import type { RuneInfo } from '../../generated/protocol/Rune_pb.ts';
import type { Attributes } from './attributes.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** Where a hero's equipment stands, by its part from 1 on. */
export const EQUIP_SLOTS = ['weapons', 'shoes', 'clothes', 'head'] as const;
/** Where a hero's treasures stand, and what opens each place. */
export const RUNE_SLOTS = [
  { slot: 'rune1', needs: 'level', least: 100 },
  { slot: 'rune2', needs: 'star', least: 7 },
] as const;

/** A hero as screens show him: one of the player's, or an entry of the collection book. */
export class CardData {
  /** on the server; '' for an entry of the book */
  id = '';
  /** in the book; 0 for one of the player's */
  colId = 0;
  /** what the server told last */
  serverData?: CardInfo;

  name = '';
  defId = 0;
  camp = 0;
  /** profession 2 to 5; 0: only material, which has no steps, gear, attributes or power */
  type = 0;

  level = 0;
  levelMax = 0;
  /** the level that a resonance cell lends him; 0 outside */
  resonancelevel = 0;
  starId = 0;
  star = 0;
  starMax = 0;
  /** in a resonance cell that of the lent level */
  stepId = 0;
  step = 0;
  stepMax = 0;

  attrs?: Attributes;
  power = 0;

  /** ids; 0: nothing worn */
  weapons = 0;
  shoes = 0;
  clothes = 0;
  head = 0;
  rune1?: RuneInfo;
  rune2?: RuneInfo;
  /** bloodline pieces by part from 1 on; the id is "0" for none */
  bloodEquips: (CardInfo_BloodEquipInfo | undefined)[] = [];

  /** stands in a line-up now */
  get isFight(): boolean {
    return Object.values(MainPlayerData.LineUpInfo).some(({ Roles }) =>
      Roles.some(({ RoleId }) => RoleId === this.id),
    );
  }
}

/** Puts on what a hero wears by his record. */
export function UpdateCardEquip({ EquipInfo, RuneInfo, bloodEquipInfos }: CardInfo, card: CardData): void {
  for (const [i, slot] of EQUIP_SLOTS.entries())
    card[slot] = EquipInfo.find(({ part }) => part === i + 1)?.equipId ?? 0;
  card.rune1 = RuneInfo.find(({ part }) => part === 1);
  card.rune2 = RuneInfo.find(({ part }) => part === 2);
  card.bloodEquips = [];
  for (const worn of bloodEquipInfos) card.bloodEquips[worn.part] = worn;
}
