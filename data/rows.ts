import { readFileSync } from 'node:fs';
import type { tables } from '../src/config/tables.ts';

type Tables = typeof tables;
export type TableName = keyof Tables;
/** A row as it is written down: cells by column; what is left out is empty. */
export type Cells<N extends TableName> = { [K in keyof Tables[N]['columns']]?: string | number };

/** TypeScript itself looks for misspelt columns only in rows written on the spot, not in what a `map` returns. */
type OnlyColumns<R, N extends TableName> = {
  [K in R extends unknown ? Exclude<keyof R, keyof Cells<N>> : never]?: 'no such column';
};

export interface Computed {
  table: TableName;
  rows: Record<string, string | number | undefined>[];
}

/** Rows that follow a rule. Every export of a file in `computed/` made with this joins the table of that name. */
export function rows<N extends TableName, R extends Cells<N>>(
  table: N,
  list: (R & OnlyColumns<R, N>)[],
): Computed {
  return { table, rows: list as Computed['rows'] };
}

/** What the texts of a table say for {0} and {1}, by their rows' ids: numbers that follow from other tables. */
export interface Filling {
  table: TableName;
  words: Record<string, (string | number)[]>;
}
export const filling = (table: TableName, words: Filling['words']): Filling => ({ table, words });

/** A plain table's rows: the first line names the columns, a tab parts the cells. */
export function readPlain(file: string): Record<string, string>[] {
  const [head = '', ...lines] = readFileSync(file, 'utf8').trimEnd().split('\n');
  const columns = head.split('\t');
  return lines
    .filter(line => line.trim())
    .map(line => {
      const cells = line.split('\t');
      if (cells.length > columns.length) throw new Error(`${file}: more cells than columns in "${line}"`);
      return Object.fromEntries(columns.map((column, i) => [column, cells[i] ?? '']));
    });
}

/** The rows of a plain table, for rules that start from it. */
export function plain<N extends TableName>(table: N): Record<keyof Tables[N]['columns'], string>[] {
  return readPlain(`data/tables/${table}.tsv`) as Record<keyof Tables[N]['columns'], string>[];
}

/** Whole numbers from first to last. */
export const range = (first: number, last: number): number[] =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => first + i);
