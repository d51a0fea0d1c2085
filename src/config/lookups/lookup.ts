import { find, lastKey, type RowOf, rowsOf, type TableName } from '../store.ts';

/** Ids cut out of a text stay texts. */
export type Id = number | string;

/** The ways in which a table is asked. Lists are new ones, by rising key; what isn't there is undefined. */
export const byId =
  <N extends TableName>(table: N) =>
  (id: Id): RowOf<N> | undefined =>
    find(table, Number(id));

export const all =
  <N extends TableName>(table: N) =>
  (): RowOf<N>[] =>
    rowsOf(table);

/** one more than the highest key, for walks over the ids */
export const length = (table: TableName) => (): number => lastKey(table) + 1;

export const where =
  <N extends TableName, C extends keyof RowOf<N>>(table: N, column: C) =>
  (value: RowOf<N>[C]): RowOf<N>[] =>
    rowsOf(table).filter(row => row[column] === value);

export const firstWhere =
  <N extends TableName, C extends keyof RowOf<N>>(table: N, column: C) =>
  (value: RowOf<N>[C]): RowOf<N> | undefined =>
    rowsOf(table).find(row => row[column] === value);
