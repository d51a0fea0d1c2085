/** For `benches.ts`: the configuration file, grown to ten times its size. */
import type { RawTable } from '../../config/schema.ts';
import { loadTables, rowsOf, type TableName } from '../../config/store.ts';
import { tables } from '../../config/tables.ts';

type File = Record<string, RawTable>;

let ours = '';
let grown = '';

export async function grow(): Promise<void> {
  ours = await (await fetch('resource/assets/data/xml/save.json')).text();
  const file: File = JSON.parse(ours);
  for (const table of Object.values(file))
    table.values = Array.from({ length: 10 }, (_, i) =>
      table.values.map(([id, ...cells]) => [`${i}${id}`, ...cells]),
    ).flat();
  grown = JSON.stringify(file);
}

let parsed: File = {};
/** The least that anyone could do with it. */
export function parse(): void {
  parsed = JSON.parse(grown);
}

/** What the client does at its start. */
export function load(): void {
  parse();
  loadTables(parsed);
}

export function readAll(): void {
  load();
  for (const name in tables) rowsOf(name as TableName);
}

/** Gives the client its own tables back. */
export function shrink(): void {
  parsed = {};
  loadTables(JSON.parse(ours));
}
