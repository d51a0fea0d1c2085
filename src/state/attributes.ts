import type { AttrKindEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';

/** By attribute id: the value, and its kind (`PLAIN` or `RATE`). */
export type Attributes = Record<number, AttrKindEntry>;
/** Values by attribute id. */
export type Sums = Record<number, number>;

export const PLAIN = 1;
export const RATE = 2;

/** The main attributes, which grow with the level, and where the hero's row has them. */
const MAIN = { 201: 'atk', 202: 'hp', 203: 'def', 204: 'speed' } as const;
const OTHERS = {
  211: 'hit',
  212: 'dodge',
  213: 'crit',
  214: 'critDam',
  215: 'ctrlHit',
  216: 'ctrlDodge',
  217: 'dam',
  218: 'res',
  219: 'cure',
  220: 'cured',
  221: 'damP',
  222: 'damM',
  223: 'resP',
  224: 'resM',
  225: 'critRes',
} as const;
const LAST_MAIN = 204;
const CRITICAL_DAMAGE = 214;

const entries = <T extends object>(columns: T) =>
  Object.entries(columns).map(([id, column]) => [Number(id), column] as [number, T[keyof T]]);
const mains = entries(MAIN);
const others = entries(OTHERS);

/** Steps and stars give plain values for these, in this order. */
const PLAIN_ORDER = [202, 201, 203, 204];

export interface Strength {
  hero: RowOf<'card'>;
  step: RowOf<'cardSteps'>;
  star: RowOf<'cardStar'>;
  level: number;
  /** what his skills add: plain values, and tenths of a percent */
  skills: [plain: Sums, rates: Sums];
  /** what his gear and his guild add */
  bonuses: [plain: Sums, rates: Sums][];
}

/** A hero's attributes. Products come before quotients, as a fraction in between could cost a whole point. */
export function attributesOf({ hero, step, star, level, skills, bonuses }: Strength): Attributes {
  const attributes: Attributes = {};
  const set = (attrType: number, attrAbs: number, value: number) => {
    attributes[attrType] = { attrType, attrAbs, attrValue: Math.floor(value) };
  };
  const sum = (kind: 0 | 1, id: number) => bonuses.reduce((all, bonus) => all + (bonus[kind][id] ?? 0), 0);
  const [plain, rates] = skills;

  for (const [id, column] of mains) {
    const place = PLAIN_ORDER.indexOf(id);
    const given = [step, star].reduce(
      (all, { attrAdd }) => all + (attrAdd.length > 1 ? (attrAdd[place] ?? 0) : 0),
      0,
    );
    const growth = (level * hero[`${column}Add`] * step[`${column}Add`] * star[`${column}Add`]) / 1e9;
    const own = ((hero[column] + growth) * (1000 + (rates[id] ?? 0))) / 1000 + (plain[id] ?? 0) + given;
    set(id, PLAIN, ((own + sum(0, id)) * (1000 + sum(1, id))) / 1000);
  }
  for (const [id, column] of others) {
    const learnt = (plain[id] ?? 0) + (rates[id] ?? 0);
    set(id, RATE, (hero[column] + learnt + sum(0, id) + sum(1, id)) / 10);
  }
  return attributes;
}

/** The weights are thousandths; critical damage counts from 150 on. */
export function powerOf(attributes: Attributes, weights: Sums): number {
  let power = 0;
  for (const [id, weight] of entries(weights)) {
    const value = (attributes[id]?.attrValue ?? 0) - (id === CRITICAL_DAMAGE ? 150 : 0);
    power += Math.floor((value * weight * (id > LAST_MAIN ? 10 : 1)) / 1000);
  }
  return power;
}
