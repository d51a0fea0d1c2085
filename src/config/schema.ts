/** How a table of the configuration file becomes records. A column's place in `columns` is its place in a row. */
type Read<T> = (cell: string) => T;
type Columns = Record<string, Read<unknown>>;
export type Row<C extends Columns> = { [K in keyof C]: ReturnType<C[K]> };

export const num: Read<number> = cell => Number(cell) || 0;
export const text: Read<string> = cell => cell;

export interface Table<C extends Columns = Columns> {
  columns: C;
}

export function table<C extends Columns>(columns: C): Table<C> {
  return { columns };
}

/** The file's form: column names and rows of strings. */
export interface RawTable {
  key: string[];
  values: string[][];
}

export function readTable<C extends Columns>({ columns }: Table<C>, raw: RawTable): Row<C>[] {
  const readers = Object.entries(columns);
  return raw.values.map(cells => {
    const row: Record<string, unknown> = {};
    for (let i = 0; i < readers.length; i++) row[readers[i][0]] = readers[i][1](cells[i] ?? '');
    return row as Row<C>;
  });
}
