/** Heroes, runes and bloodline pieces: each is one of its kind. */
import { create } from '@bufbuild/protobuf';
import {
  BloodEquipDataSchema,
  type BloodEquipRefineAttr,
  BloodEquipRefineAttrSchema,
} from '../generated/protocol/BloodEquip_pb.ts';
import { type CardInfo, CardInfoSchema } from '../generated/protocol/Card_pb.ts';
import { AttributeDataSchema, type RuneInfo, RuneInfoSchema } from '../generated/protocol/Rune_pb.ts';
import type { AttrKindEntry } from '../src/config/parse.ts';
import { find } from '../src/config/store.ts';
import { pick } from './luck.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';

let latest = 100_000;
/** Large, so that no line-up takes a hero for one of the five artifacts. */
const newId = () => String(++latest);

/** Enters a kind of hero in the collection book, once. */
export function enterBook({ book: { cardIds } }: Player, DefId: number): void {
  if (find('cardCollection', DefId) && !cardIds.includes(DefId)) cardIds.push(DefId);
}

export function addHero(player: Player, DefId: number): CardInfo {
  const { lvBaseDefId, starBaseDefId, stepsDefId } = find('card', DefId)!;
  const hero = create(CardInfoSchema, {
    Id: newId(),
    DefId,
    LvDefId: lvBaseDefId,
    StarDefId: starBaseDefId,
    StepsDefId: stepsDefId,
  });
  player.heroes[hero.Id] = hero;
  enterBook(player, DefId);
  return hero;
}

export function heroOf(player: Player, id: string): CardInfo {
  const hero = player.heroes[id];
  if (!hero) throw new Refusal('heroNotFound');
  return hero;
}

/** Some of the attributes, each with a part of what it may reach; luck makes it the better part. */
function roll(pool: AttrKindEntry[], count: number, isLucky = false) {
  const least = isLucky ? 0.75 : 0.4;
  return pick(pool, count).map(({ attrType, attrAbs, attrValue }) => ({
    id: attrType,
    type: attrAbs,
    value: Math.ceil(attrValue * (least + Math.random() * (1 - least))),
  }));
}

/** What a rune may carry when it leaves the fire. */
export function cast(defId: number, isLucky = false) {
  const { attrPool, attrNum, beRecastSkills, skillNum } = find('rune', defId)!;
  return {
    attributes: roll(attrPool, attrNum, isLucky).map(attribute => create(AttributeDataSchema, attribute)),
    skills: pick(beRecastSkills, skillNum),
  };
}

export function addRune(player: Player, defId: number): RuneInfo {
  const { attributes, skills } = cast(defId);
  const id = newId();
  player.runes[id] = create(RuneInfoSchema, { id, defId, AttributeData: attributes, skillIds: skills });
  return player.runes[id];
}

const QUALITIES = 3;

/** What refining gives a bloodline piece, of the kinds that runes have. What stands on a locked place stays. */
export function refine(quality: number, attrs: BloodEquipRefineAttr[] = [], locked: number[] = []) {
  const kept = new Set(locked.map(place => attrs[place].attrId));
  const pool = find('rune', quality)!.attrPool.filter(({ attrType }) => !kept.has(attrType));
  // the better its quality, the more it carries
  return roll(pool, quality).map(({ id, type, value }, place) =>
    locked.includes(place)
      ? attrs[place]
      : create(BloodEquipRefineAttrSchema, { attrId: id, valueType: type, val: value }),
  );
}

export function addBloodEquip(player: Player, itemId: number): void {
  const quality = 1 + Math.floor(Math.random() * QUALITIES);
  const bloodEquipId = newId();
  player.bloodEquips[bloodEquipId] = create(BloodEquipDataSchema, {
    bloodEquipId,
    itemId,
    quality,
    refineData: { attrs: refine(quality) },
    cardId: '',
  });
}
