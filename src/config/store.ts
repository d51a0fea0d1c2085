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
const stores = new Map<TableName, Store>();

const rising = ([a]: [Key, unknown], [b]: [Key, unknown]) =>
  typeof a === 'number' && typeof b === 'number' ? a - b : 0;

/** Takes over the whole file. A missing table is an empty one; of two rows with the same key the later one counts. */
export function loadTables(file: Record<string, RawTable>): void {
  for (const name of Object.keys(tables) as TableName[]) {
    const raw = file[`${name}_json`];
    if (!raw) console.warn(`no table ${name}`);
    const table: Table = tables[name];
    const rows = (raw?.values ?? []).map((cells, place): [Key, string[]] => [
      keyOf(table, cells) ?? place,
      cells,
    ]);
    stores.set(name, { rows: new Map(rows.sort(rising)), read: rowReader(table) });
  }
}

export function find<N extends TableName>(name: N, key: Key): RowOf<N> | undefined {
  const store = stores.get(name);
  let row = store?.rows.get(key);
  if (store && Array.isArray(row)) {
    row = store.read(row);
    store.rows.set(key, row);
  }
  return row as RowOf<N> | undefined;
}

/** All records, by rising key. */
export function rowsOf<N extends TableName>(name: N): RowOf<N>[] {
  return [...(stores.get(name)?.rows.keys() ?? [])].map(key => find(name, key)!);
}

/** The highest number among the keys; -1 for an empty table. */
export function lastKey(name: TableName): number {
  return Number([...(stores.get(name)?.rows.keys() ?? [])].at(-1) ?? -1);
}
