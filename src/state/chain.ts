import { find, type RowOf } from '../config/store.ts';

type Chained = 'cardLv' | 'cardSteps' | 'cardStar' | 'guildSkill';

/** A row and, as far as they are asked for, those that follow it by their `nextId`. */
export function* chain<N extends Chained>(table: N, first: number): Generator<RowOf<N>, undefined> {
  for (let row = find(table, first); row; row = find(table, row.nextId)) yield row;
}
