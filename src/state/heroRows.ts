/** What the tables say of heroes. */
import { find, type RowOf } from '../config/store.ts';
import { chain } from './chain.ts';
import { known } from './known.ts';

export const getConfigByDefId = (id: number) => known(find('card', id), 'defId错误', id);
export const getLevelConfigByLvId = (id: number) => known(find('cardLv', id), 'lvId错误', id);
export const getStarConfigByStarId = (id: number) => known(find('cardStar', id), 'starId错误', id);
export const getStepsConfigByStepId = (id: number) => known(find('cardSteps', id), 'stepId错误', id);
export const getCardBookConfigByColId = (id: number) => known(find('cardCollection', id), 'colId错误', id);

/** The level that a hero can reach with all his stars. */
export function getCardMaxLevel(defId: number): number {
  const stars = chain('cardStar', getConfigByDefId(defId)?.starBaseDefId ?? 0);
  return [...stars].at(-1)?.maxLv ?? 0;
}

const stepsOf = (defId: number) => [...chain('cardSteps', getConfigByDefId(defId)?.stepsDefId ?? 0)];

export function getCardMaxStepByDefId(defId: number): number {
  return stepsOf(defId).at(-1)?.steps ?? 0;
}

/** The step that a hero of this level has. */
export function getCardStepIdByLevel(defId: number, level: number): RowOf<'cardSteps'> | undefined {
  const steps = stepsOf(defId);
  return steps.find(({ maxLv }) => maxLv > level) ?? steps.at(-1);
}

/** What a hero has in a resonance cell. */
export interface Lent {
  level: number;
  step?: RowOf<'cardSteps'>;
}

/** The level of the cells, as far as he could come by himself, and the step of that. */
export function lentBy(cellLevel: number, defId: number): Lent {
  const level = Math.min(getCardMaxLevel(defId), cellLevel);
  return { level, step: getCardStepIdByLevel(defId, level) };
}
