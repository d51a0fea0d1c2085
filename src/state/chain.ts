import { find, type RowOf } from '../config/store.ts';

type Chained = 'cardSteps' | 'cardStar' | 'guildSkill';

/** A row and all that follow it by their `nextId`. */
export function chain<N extends Chained>(table: N, first: number): RowOf<N>[] {
  const rows: RowOf<N>[] = [];
  for (let id = first; id; id = (rows.at(-1) as { nextId: number }).nextId) {
    const row = find(table, id);
    if (!row) break;
    rows.push(row);
  }
  return rows;
}
