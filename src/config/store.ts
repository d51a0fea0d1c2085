import { type RawTable, type Row, readTable, type Table } from './schema.ts';
import { tables } from './tables.ts';

export type Tables = typeof tables;
export type TableName = keyof Tables;
export type RowOf<N extends TableName> = Row<Tables[N]['columns']>;
type Key = number | string;

/** A table in memory: its records by key, the keys rising. */
const stores = new Map<TableName, Map<Key, unknown>>();

const rising = (a: Key, b: Key) => (typeof a === 'number' && typeof b === 'number' ? a - b : 0);

/** Reads the whole file. A missing table is an empty one; of two rows with the same key the later one counts. */
export function loadTables(file: Record<string, RawTable>): void {
  for (const name of Object.keys(tables) as TableName[]) {
    const raw = file[`${name}_json`];
    if (!raw) console.warn(`no table ${name}`);
    const table: Table = tables[name];
    const records = raw ? readTable(table, raw).map(row => [row[table.key] as Key, row] as const) : [];
    stores.set(name, new Map([...new Map(records)].sort(([a], [b]) => rising(a, b))));
  }
}

export function find<N extends TableName>(name: N, key: Key): RowOf<N> | undefined {
  return stores.get(name)?.get(key) as RowOf<N> | undefined;
}

/** All records, by rising key. */
export function rowsOf<N extends TableName>(name: N): RowOf<N>[] {
  return [...(stores.get(name)?.values() ?? [])] as RowOf<N>[];
}

/** The highest number among the keys; -1 for an empty table. */
export function lastKey(name: TableName): number {
  return Number([...(stores.get(name)?.keys() ?? [])].at(-1) ?? -1);
}
