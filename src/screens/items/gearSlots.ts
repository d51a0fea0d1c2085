import { create } from '@bufbuild/protobuf';
import { CardInfo_BloodEquipInfoSchema } from '../../../generated/protocol/Card_pb.ts';
import type { RuneInfo } from '../../../generated/protocol/Rune_pb.ts';
import type { AttrKindEntry } from '../../config/parse.ts';
import type { RowOf } from '../../config/store.ts';
import { SQBLOOD_EQUIP_DRESS_C, SQEQUIP_NEW_OPR_C, SQRUNE_EQUIP_C } from '../../net/requests/items.ts';
import { type ItemBox, setBloodEquipFrame, setEquipFrame, setRuneFrame } from '../../parts/itemBox.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { type BloodEquip, BloodEquipService } from '../../state/BloodEquipService.ts';
import { type CardData, EQUIP_SLOTS, RUNE_SLOTS } from '../../state/CardData.ts';
import { EquipService } from '../../state/EquipService.ts';
import { bloodAttributes, runeAttributes } from '../../state/gear.ts';
import { RuneService, runeSort } from '../../state/RuneService.ts';
import { bloodSetText, equipSetText } from './sets.ts';

export const PUT_ON = 1;
export const TAKE_OFF = 2;

/**
 * Where a hero could wear something: typeC1 is 1 for an empty place, typeC2 0 for equipment, 1 for treasures, 2 for
 * bloodline pieces. In a place that is not empty stands one of the last three.
 */
export interface Place {
  typeC1: number;
  typeC2: number;
  part: number;
  cardId: string;
  equipId?: number;
  runeId?: string;
  bloodId?: string | null;
}

/** Something that a hero can wear. */
export interface Gear {
  id: number | string;
  attributes: AttrKindEntry[];
  skills?: number[];
  draw(box: ItemBox): void;
  /** what it changes of a hero who puts it on */
  changes(hero: CardData): Partial<CardData>;
  /** of a hero who wears it, how far he is with its set */
  tellSet?(hero: CardData): string;
}

interface Slot {
  title: string;
  /** in the place now, if it isn't empty */
  worn(place: Place): Gear | undefined;
  /** what the bag has for the place, the best first */
  choice(place: Place): Gear[];
  dress(id: number | string, place: Place, what: typeof PUT_ON | typeof TAKE_OFF): void;
}

const equipment = (row: RowOf<'equipment'>): Gear => ({
  id: row.id,
  attributes: row.attr,
  draw: box => setEquipFrame(box, row),
  changes: () => ({ [EQUIP_SLOTS[row.type - 1]]: row.id }),
  tellSet: hero => equipSetText(hero, row),
});

/** On the wire the places for treasures are counted from 1. */
export const runePart = (part: number) => (part === GlobalVas.equipType.RUNS1 ? 1 : 2);

const treasure = (rune: RuneInfo, part: number): Gear => ({
  id: rune.id,
  attributes: runeAttributes(rune.AttributeData),
  skills: rune.skillIds,
  draw(box) {
    const row = RuneService.instance.GetConfig(rune.defId);
    if (row) setRuneFrame(box, row);
  },
  changes: () => ({ [RUNE_SLOTS[runePart(part) - 1].slot]: rune }),
});

const bloodline = (piece: BloodEquip): Gear => ({
  id: piece.id,
  attributes: bloodAttributes(piece),
  draw: box => setBloodEquipFrame(box, piece),
  changes(hero) {
    const bloodEquips = [...hero.bloodEquips];
    bloodEquips[piece.part] = create(CardInfo_BloodEquipInfoSchema, { id: piece.id, part: piece.part });
    return { bloodEquips };
  },
  tellSet: hero => bloodSetText(hero, piece),
});

/** What can be put into a hero's places, by `typeC2`. */
export const SLOTS: Slot[] = [
  {
    title: '更换装备',
    worn({ equipId = 0 }) {
      const row = EquipService.instance.GetConfig(equipId);
      return row && equipment(row);
    },
    choice({ part, equipId = 0 }) {
      const service = EquipService.instance;
      const ids = service.getEquipIdByType(part, [equipId]).reverse();
      return ids.map(id => equipment(service.GetConfig(id)!));
    },
    dress: (id, { cardId }, what) => SQEQUIP_NEW_OPR_C.SendInfo(Number(id), cardId, what),
  },
  {
    title: '更换珍宝',
    worn({ part, runeId = '' }) {
      const rune = RuneService.instance.getRuneById(runeId);
      return rune && treasure(rune, part);
    },
    choice: ({ part }) =>
      RuneService.instance
        .getAllUndressRune()
        .sort(runeSort)
        .map(rune => treasure(rune, part)),
    dress: (id, { cardId, part }, what) => SQRUNE_EQUIP_C.SendInfo(cardId, String(id), runePart(part), what),
  },
  {
    title: '更换血脉装备',
    worn({ bloodId }) {
      const piece = BloodEquipService.instance.getEquipById(bloodId ?? '');
      return piece && bloodline(piece);
    },
    choice({ part }) {
      const service = BloodEquipService.instance;
      return service.getEquipUndressByPart(part).sort(service.bloodSort).map(bloodline);
    },
    dress: (id, { cardId }, what) => SQBLOOD_EQUIP_DRESS_C.SendInfo(String(id), cardId, what),
  },
];
