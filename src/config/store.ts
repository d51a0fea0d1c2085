import { keyOf, type RawTable, type Row, rowReader, type Table } from './schema.ts';
import { tables } from './tables.ts';

export type Tables = typeof tables;
export type TableName = keyof Tables;
export type RowOf<N extends TableName> = Row<Tables[N]['columns']>;
type Key = number | string;

interface Store {
  /** by key, the keys rising; a row stays as the file brought it until somebody asks for it */
  rows: Map<Key, string[] | object>;
  read(cells: string[]): object;
}

let file: Record<string, RawTable> = {};
/** The tables that somebody has asked for: the start waits for none. */
const stores = new Map<TableName, Store>();

/** Takes over the whole file. A missing table is an empty one. */
export function loadTables(loaded: Record<string, RawTable>): void {
  file = loaded;
  stores.clear();
  for (const name in tables) if (!file[`${name}_json`]) console.warn(`no table ${name}`);
}

const rising = ([a]: [Key, unknown], [b]: [Key, unknown]) =>
  typeof a === 'number' && typeof b === 'number' ? a - b : 0;

function open(name: TableName): Store {
  const table: Table = tables[name];
  const { values } = file[`${name}_json`] ?? { values: [] };
  delete file[`${name}_json`];
  const rows = values.map((cells, place): [Key, string[]] => [keyOf(table, cells) ?? place, cells]);
  // of two rows with the same key the later one counts
  const store = { rows: new Map(rows.sort(rising)), read: rowReader(table) };
  stores.set(name, store);
  return store;
}
const storeOf = (name: TableName) => stores.get(name) ?? open(name);

export function find<N extends TableName>(name: N, key: Key): RowOf<N> | undefined {
  const { rows, read } = storeOf(name);
  let row = rows.get(key);
  if (Array.isArray(row)) {
    row = read(row);
    rows.set(key, row);
  }
  return row as RowOf<N> | undefined;
}

/** All records, by rising key. */
export function rowsOf<N extends TableName>(name: N): RowOf<N>[] {
  return [...storeOf(name).rows.keys()].map(key => find(name, key)!);
}

/** The highest number among the keys; -1 for an empty table. */
export function lastKey(name: TableName): number {
  return Number([...storeOf(name).rows.keys()].at(-1) ?? -1);
}
