import {
  getAttrArr,
  getAttrArr2,
  getExpendArr,
  getItemArrFromCostOrDrop,
  getSkillExtraBuff,
} from './parse.ts';

/**
 * How a table of the configuration file becomes records: each column names the reader of its cells, and
 * its place among the columns is its place in a row. The tables stand in `tables/`.
 */
export interface Read<T> {
  (cell: string): T;
  /** the table whose rows the numbers name; 0 names none */
  refersTo?: string;
  /** the client's own field: the file has no column for it */
  own?: true;
}
type Columns = Record<string, Read<unknown>>;
export type Row<C extends Columns> = { [K in keyof C]: ReturnType<C[K]> };

const list = (cell: string) => (cell && cell !== '0' ? cell.split(',') : []);

export const num: Read<number> = cell => Number(cell);
export const text: Read<string> = cell => cell;
/** "1,2,3" */
export const nums: Read<number[]> = cell => list(cell).map(Number);
export const texts: Read<string[]> = cell => list(cell);
/** what something costs, gives or holds: see `parse.ts` for this and the lists below */
export const items: Read<ReturnType<typeof getItemArrFromCostOrDrop>> = cell =>
  getItemArrFromCostOrDrop(cell);
export const expends: Read<ReturnType<typeof getExpendArr>> = cell => getExpendArr(cell);
export const attrs: Read<ReturnType<typeof getAttrArr>> = cell => getAttrArr(cell);
/** attributes that also tell the kind of each value */
export const kindAttrs: Read<ReturnType<typeof getAttrArr2>> = cell => getAttrArr2(cell);
export const buffs: Read<ReturnType<typeof getSkillExtraBuff>> = cell => getSkillExtraBuff(cell);

/** The id of a row of another table. */
export const ref = (table: string): Read<number> =>
  Object.assign((cell: string) => num(cell), { refersTo: table });
/** A list of them; 0 marks an empty place. */
export const refs = (table: string): Read<number[]> =>
  Object.assign((cell: string) => (cell ? cell.split(',').map(Number) : []), { refersTo: table });

/** A field that the client fills itself, with its first value. */
export const own = <T>(first: T): Read<T> => Object.assign(() => first, { own: true as const });

interface Options<C extends Columns> {
  /** the column by which records are found; the first if none is given */
  key?: keyof C & string;
  /** the rows have no key: the client takes them as they stand */
  inOrder?: true;
  /** columns that stand further right than the order says; those after them follow */
  at?: { [K in keyof C]?: number };
}

export interface Table<C extends Columns = Columns> {
  columns: C;
  /** "" where rows stand in order */
  key: string;
  /** the column names by their place in a row; "" where none is read */
  names: string[];
}

export function table<C extends Columns>(columns: C, { key, inOrder, at = {} }: Options<C> = {}): Table<C> {
  const names: string[] = [];
  for (const name of Object.keys(columns)) {
    if (columns[name].own) continue;
    while (names.length < (at[name] ?? 0)) names.push('');
    names.push(name);
  }
  return { columns, key: inOrder ? '' : (key ?? names[0]), names };
}

/** The file's form: column names and rows of strings. */
export interface RawTable {
  key: string[];
  values: string[][];
}

/** Brings rows that name their columns into that form; `what` they belong to is said of a wrong name. */
export function pack(what: string, { names }: Table, rows: object[]): string[][] {
  return rows.map(row => {
    const cells = new Map(Object.entries(row));
    for (const column of cells.keys())
      if (!names.includes(column)) throw new Error(`${what} has no column "${column}"`);
    return names.map(column => String(cells.get(column) ?? ''));
  });
}

/** What a row is found by; none where rows stand in order. */
export function keyOf({ columns, key, names }: Table, cells: string[]): number | string | undefined {
  return key ? (columns[key](cells[names.indexOf(key)] ?? '') as number | string) : undefined;
}

/** Makes a record of a row's cells. */
export function rowReader<C extends Columns>({ columns, names }: Table<C>): (cells: string[]) => Row<C> {
  const readers = Object.entries(columns).map(([name, read]) => [name, names.indexOf(name), read] as const);
  return cells => {
    const row: Record<string, unknown> = {};
    for (const [name, place, read] of readers) row[name] = read(cells[place] ?? '');
    return row as Row<C>;
  };
}
