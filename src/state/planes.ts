/**
 * The rules of 火烧赤壁, for the client and for the practice server: three layers of nine steps, each with one to three
 * cells. A step's id is 1000 × layer + step, a buff's id 10 × family + level.
 */
import type { PlanesInfo } from '../../generated/protocol/Planes_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import { find, type RowOf } from '../config/store.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { Attr } from './attributes.ts';
import { DAY, HOUR } from './time.ts';

const STEPS = 9;

/** heals all heroes */
export const STONE: ItemEntry = { itemType: GlobalVas.ItemType_2, itemId: 20_014, itemCount: 1 };

type Boon = RowOf<'planesSkill'>;
type Fighter = Pick<RowOf<'card'>, 'camp' | 'type'>;

export const layerOf = (step: number): number => Math.floor(step / 1000);
export const isLastOfLayer = (step: number): boolean => step % 1000 === STEPS;

/** Where a step stands on the whole way, from 0. */
const placeOf = (step: number): number => STEPS * (layerOf(step) - 1) + (step % 1000) - 1;

/** The board shows its steps from the top down, below so many empty rows. */
const BLANK = 2;
export const rowCount = (layer: number): number => STEPS * layer + BLANK;
export const rowOf = (step: number, layer: number): number => rowCount(layer) - 1 - placeOf(step);
export function stepOf(row: number, layer: number): number | undefined {
  if (row < BLANK) return undefined;
  const place = rowCount(layer) - 1 - row;
  return 1000 * (Math.floor(place / STEPS) + 1) + (place % STEPS) + 1;
}

const FROM_ANY_TO_THREE = [
  [0, 1],
  [1, 2],
];
const FROM_THREE_TO_TWO = [[0], [0, 1], [1]];

/** The cells of the next step that the player can go to, from one of the `cells` of his own step. */
export function columnsAhead(ahead: number, cells: number, column: number): number[] {
  const all = Array.from({ length: Math.max(1, ahead) }, (_, i) => i);
  if (all.length === 1 || cells <= 1) return all;
  const listed = ahead === 3 ? FROM_ANY_TO_THREE : cells === 3 ? FROM_THREE_TO_TWO : [];
  // a run must never stand still until it is reset
  return listed[column] ?? all.filter(other => Math.abs(other - column) <= 1);
}

/** When the run begins anew. */
export function resetText(seconds: number): string {
  const days = seconds > DAY ? Math.floor(seconds / DAY) : 0;
  const rest = seconds - days * DAY;
  const hours = rest > HOUR ? `${Math.floor(rest / HOUR)}小时` : '';
  return `${days ? `${days}天` : ''}${hours || (days ? '' : '1小时')}后重置`;
}

export const boonsOf = (ids: readonly number[]): Boon[] => ids.flatMap(id => find('planesSkill', id) ?? []);
export const levelOf = (boon: number): number => boon % 10;
const familyOf = (boon: number): number => Math.floor(boon / 10);

/** Of each family a higher level replaces a lower one, and the rest adds up; in tenths of a percent. */
export function powerBonus(ids: readonly number[]): number {
  const counted: number[] = [];
  for (const id of ids) {
    const lower = counted.findIndex(
      other => familyOf(other) === familyOf(id) && levelOf(other) < levelOf(id),
    );
    if (lower < 0) counted.push(id);
    else counted[lower] = id;
  }
  return boonsOf(counted).reduce((sum, { powAdd }) => sum + powAdd, 0);
}

/** Some buffs are for one camp or one class only. */
const isFor = ({ camp, profession }: Boon, hero: Fighter): boolean =>
  (!camp || camp === hero.camp) && (!profession || profession === hero.type);

/** What the buffs add to a hero's attributes, in tenths of a percent. */
export const gainsOf = (boons: readonly Boon[], hero: Fighter) =>
  boons
    .filter(boon => isFor(boon, hero))
    .flatMap(({ Attr }) => Attr.map(gain => gain.split('_').map(Number)))
    .map(([attrType, , attrValue]) => ({ attrType, attrValue }));

/** A hero's whole life in this run: his own, what the buffs make of it, and what the line-up's artifact adds. */
export function fullLife(life: number, boons: readonly Boon[], hero: Fighter, artifact = 0): number {
  const gains = gainsOf(boons, hero).filter(({ attrType }) => attrType === Attr.life);
  const rate = gains.reduce((sum, { attrValue }) => sum + attrValue, 0);
  return (life * (1000 + rate)) / 1000 + artifact;
}

/** What a step brings: the first list as it stands, the second as large as the run's rate makes it. */
export const scaled = (first: ItemEntry[], second: ItemEntry[], rate: number): ItemEntry[] => [
  ...first,
  ...second.map(item => ({ ...item, itemCount: (item.itemCount * rate) / 1000 })),
];

/** The last step, before which there are no buffs to choose. */
const LAST = 3009;

/** Whether the player may choose one of three buffs before he goes on. */
export const canChooseBoon = ({ randSkillIds, ingPlanesId }: PlanesInfo): boolean =>
  randSkillIds.length > 0 && find('planesBase', ingPlanesId)?.nextId !== LAST;

/** Nothing lies ahead: only the chest at the end. */
export const isComplete = (step: number): boolean => find('planesBase', step)?.nextId === 0;
