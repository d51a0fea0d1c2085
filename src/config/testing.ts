import { vi } from 'vitest';
import textTable from '../../data/texts.tsv?raw';
import { resources } from '../platform/resources.ts';
import { pack, type RawTable, type Table } from './schema.ts';
import { loadTables, type TableName, type Tables } from './store.ts';
import { tables } from './tables.ts';
import { texts } from './texts.ts';

type Cells<N extends TableName> = { [K in keyof Tables[N]['columns']]?: string | number };

/** Gives a test just the tables it speaks of, written as the configuration file writes them; all others are empty. */
export function giveTables(given: { [N in TableName]?: Cells<N>[] }): void {
  const file: Record<string, RawTable> = {};
  for (const [name, table] of Object.entries<Table>(tables)) {
    const values = pack(`table ${name}`, table, given[name as TableName] ?? []);
    file[`${name}_json`] = { key: table.names, values };
  }
  loadTables(file);
}

/** Gives a test the game's own texts. */
export function giveTexts(): void {
  const values = textTable.split('\n').map(row => row.replaceAll('\\n', '\n').split('\t'));
  vi.spyOn(resources, 'get').mockReturnValueOnce({ values });
  texts.initNexData();
}
