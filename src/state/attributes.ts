import type { AttrKindEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';

/** By attribute id; the kind of each value is `PLAIN` or `RATE`. */
export type Attributes = Record<number, AttrKindEntry>;
/** Values by attribute id. */
export type Sums = Record<number, number>;

export const PLAIN = 1;
export const RATE = 2;

/** Attributes by their ids. */
export const Attr = {
  attack: 201,
  life: 202,
  defence: 203,
  speed: 204,
  // all others in percent
  hit: 211,
  dodge: 212,
  crit: 213,
  critDamage: 214,
  control: 215,
  controlResistance: 216,
  damage: 217,
  resistance: 218,
  cure: 219,
  cured: 220,
  /** of physical blows; for magic ones the next id */
  kindDamage: 221,
  kindResistance: 223,
  critResistance: 225,
} as const;

/** The attributes that grow with the level, in the order in which steps and stars add to them. */
const MAIN = [
  [Attr.life, 'hp'],
  [Attr.attack, 'atk'],
  [Attr.defence, 'def'],
  [Attr.speed, 'speed'],
] as const;
/** The others, whose ids follow each other. */
const OTHERS = [
  'hit',
  'dodge',
  'crit',
  'critDam',
  'ctrlHit',
  'ctrlDodge',
  'dam',
  'res',
  'cure',
  'cured',
  'damP',
  'damM',
  'resP',
  'resM',
  'critRes',
] as const;

/** What something adds: plain values, and tenths of a percent. */
interface Bonus {
  plain: Sums;
  rates: Sums;
}

export interface Strength {
  hero: RowOf<'card'>;
  step: RowOf<'cardSteps'>;
  star: RowOf<'cardStar'>;
  level: number;
  /** these count before all others */
  skills: Bonus;
  others: Bonus[];
}

/** A hero's attributes. It multiplies before it divides: a fraction in between could cost a whole point. */
export function attributesOf({ hero, step, star, level, skills, others }: Strength): Attributes {
  const attributes: Attributes = {};
  const sum = (kind: keyof Bonus, id: number) =>
    others.reduce((all, bonus) => all + (bonus[kind][id] ?? 0), 0);

  for (const [place, [id, column]] of MAIN.entries()) {
    const growth = (level * hero[`${column}Add`] * step[`${column}Add`] * star[`${column}Add`]) / 1e9;
    let value = ((hero[column] + growth) * (1000 + (skills.rates[id] ?? 0))) / 1000;
    value += (skills.plain[id] ?? 0) + sum('plain', id);
    // a single number is no list
    for (const { attrAdd } of [step, star]) if (attrAdd.length > 1) value += attrAdd[place] ?? 0;
    value = Math.floor((value * (1000 + sum('rates', id))) / 1000);
    attributes[id] = { attrType: id, attrAbs: PLAIN, attrValue: value };
  }
  for (const [place, column] of OTHERS.entries()) {
    const id = Attr.hit + place;
    const learnt = (skills.plain[id] ?? 0) + (skills.rates[id] ?? 0);
    const value = Math.floor((hero[column] + learnt + sum('plain', id) + sum('rates', id)) / 10);
    attributes[id] = { attrType: id, attrAbs: RATE, attrValue: value };
  }
  return attributes;
}

/** The weights are thousandths; critical damage counts from 150 on. */
export function powerOf(attributes: Attributes, weights: Sums): number {
  let power = 0;
  for (const { attrType: id, attrValue } of Object.values(attributes)) {
    const value = id === Attr.critDamage ? attrValue - 150 : attrValue;
    power += Math.floor((value * (weights[id] ?? 0) * (id > Attr.speed ? 10 : 1)) / 1000);
  }
  return power;
}
