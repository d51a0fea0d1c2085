import type { CardData } from './CardData.ts';
import { chain } from './chain.ts';

interface Slot {
  star: number;
  count: number;
  /** the heroes chosen for it */
  ids: string[];
}
/** takes heroes of one kind */
export type FixedSlot = Slot & { defId: number };
/** takes heroes of a camp; 0: of any */
export type CampSlot = Slot & { camp: number };

/** A star-up: the hero who rises, and those who are given for it. */
export interface ComposePlan {
  /** '' while the player has none who could rise */
  id: string;
  defId: number;
  /** his star now */
  star: number;
  /** the one who rises and all material */
  needCount: number;
  /** the material that is there */
  nowCount: number;
  fixed: FixedSlot[];
  same: CampSlot[];
  unsame: CampSlot[];
}

/** Heroes of so many stars are given only when the player chooses them himself. */
export const STAR_LIMIT = 5;

type Wanted = Pick<Slot, 'star' | 'count'> & { defId?: number; camp?: number };

/** The first heroes who fit a slot; only those below `starLimit` are taken unasked. */
export function choose(
  heroes: CardData[],
  { defId, camp, star, count }: Wanted,
  taken: string[],
  starLimit = 999,
): string[] {
  const ids: string[] = [];
  if (star >= starLimit) return ids;
  for (const hero of heroes) {
    if (ids.length >= count) break;
    const fits = hero.star === star && (!defId || hero.defId === defId) && (!camp || hero.camp === camp);
    if (fits && !taken.includes(hero.id)) ids.push(hero.id);
  }
  return ids;
}

/** "101_4_1": hero or camp, star, count. Other texts name nothing. */
export const slots = (texts: string[]) =>
  texts.map(text => text.split('_').map(Number)).filter(parts => parts.length > 1);

/** Who can be given so that a hero reaches his next star, if there is one. `heroes` may be given at all. */
export function planStarUp(
  heroes: CardData[],
  { id, defId, starId }: Pick<CardData, 'id' | 'defId' | 'starId'>,
  starLimit?: number,
): ComposePlan | undefined {
  const [now, next] = chain('cardStar', starId);
  if (!next) return undefined;
  const taken = [id];
  const fill = <W extends Wanted>(wanted: W): W & Slot => {
    const ids = choose(heroes, wanted, taken, starLimit);
    taken.push(...ids);
    return { ...wanted, ids };
  };
  const fixed = slots(next.cardCost).map(([defId, star, count]) => fill({ defId, star, count }));
  const ofCamp = (texts: string[]) => slots(texts).map(([camp, star, count]) => fill({ camp, star, count }));
  const same = ofCamp(next.otherCostSame);
  const unsame = ofCamp(next.otherCostUnSame);
  const needCount = [...fixed, ...same, ...unsame].reduce((all, { count }) => all + count, 1);
  return { id, defId, star: now.star, needCount, nowCount: taken.length - 1, fixed, same, unsame };
}
