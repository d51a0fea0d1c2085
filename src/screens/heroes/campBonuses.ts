import { type RowOf, rowsOf } from '../../config/store.ts';
import { getConfigByDefId } from '../../state/heroRows.ts';

type Bonus = RowOf<'formation'>;

const CAMPS = [1, 2, 3, 4, 5];

/** The bonuses that these heroes earn together: for just so many of one camp, or for one of each. */
export function earnedBonuses(defIds: readonly number[]): Bonus[] {
  const camps = defIds.map(id => getConfigByDefId(id)?.camp);
  const count = (camp: number) => camps.filter(other => other === camp).length;
  return rowsOf('formation').filter(({ camp, num }) => (camp ? count(camp) === num : CAMPS.every(count)));
}

/** What bonuses add up to, by attribute, in tenths of a percent. */
export function sumOf(bonuses: readonly Bonus[]): Bonus['attrAdd'] {
  const sums: Record<number, number> = {};
  for (const { attrType, attrValue } of bonuses.flatMap(({ attrAdd }) => attrAdd))
    sums[attrType] = (sums[attrType] ?? 0) + attrValue;
  return Object.entries(sums).map(([attrType, attrValue]) => ({ attrType: Number(attrType), attrValue }));
}
