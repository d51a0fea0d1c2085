/** What a hero's next levels and his next step cost. */
import type { ItemEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';
import { CardData } from './CardData.ts';
import { chain } from './chain.ts';
import { getLevelConfigByLvId, getStarConfigByStarId } from './heroRows.ts';
import { canPay } from './items.ts';
import { mergeItems } from './mergeItems.ts';

/** levels that one tap buys at most */
const AT_ONCE = 5;

export interface LevelUp {
  times: number;
  costs: ItemEntry[];
}

/** As many levels as one tap buys if the player can pay them all, else one; none at the cap. */
export function getCardLevelUpCosts(row: RowOf<'cardLv'>, cap: number): LevelUp | undefined {
  const times = Math.min(cap - row.lv, AT_ONCE);
  if (times <= 0) return undefined;
  const levels = Array.from({ length: times }, (_, i) => getLevelConfigByLvId(row.id + i)?.cost ?? []);
  const costs = mergeItems(levels.flat());
  return canPay(costs) ? { times, costs } : { times: 1, costs: mergeItems(row.cost) };
}

/** What makes a hero stronger next: a level, a step, first more stars, or nothing any more. */
export const RISE = { LEVEL: 0, STEP: 1, STARS: 2, NONE: 3 } as const;

/** What a hero's next rise is, and the level that he can reach before it. */
export function nextRise({ level, levelMax, star, stepId, starId }: CardData) {
  const [step, next] = chain('cardSteps', stepId);
  const cap = (next ? step.maxLv : getStarConfigByStarId(starId)?.maxLv) ?? 0;
  if (level < cap) return { cap, rise: RISE.LEVEL };
  if (next && star >= next.needStarNum) return { cap, rise: RISE.STEP };
  return { cap, rise: level >= levelMax ? RISE.NONE : RISE.STARS };
}

/** What a hero will be some levels on; or after the step that has to come before them, which brings no level. */
export function grown(hero: CardData, levels: number): CardData {
  const [, next] = chain('cardSteps', hero.stepId);
  const change =
    next && hero.level >= nextRise(hero).cap ? { stepId: next.id } : { level: hero.level + levels };
  return Object.assign(new CardData(), hero, change);
}

export function redPointCardLevelUp({ level, step, star, starId, resonancelevel }: CardData): boolean {
  const [row, next] = chain('cardLv', level);
  // whose level is lent can't rise himself
  if (resonancelevel || !next || next.needStepsNum > step || next.needStarNum > star) return false;
  const plan = getCardLevelUpCosts(row, getStarConfigByStarId(starId)?.maxLv ?? 0);
  return plan !== undefined && canPay(plan.costs);
}

export function redPointCardStepUp({ stepId, level, star, resonancelevel }: CardData): boolean {
  const [row, next] = chain('cardSteps', stepId);
  return (
    !resonancelevel &&
    next !== undefined &&
    level >= row.maxLv &&
    star >= next.needStarNum &&
    canPay(row.cost)
  );
}
