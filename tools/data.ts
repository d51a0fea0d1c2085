/** Packs the tables and texts of `data/` into the files that the client loads. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { globSync } from 'tinyglobby';
import { type Computed, type Filling, readPlain, type TableName } from '../data/rows.ts';
import { pack, type RawTable, type Table } from '../src/config/schema.ts';
import { tables } from '../src/config/tables.ts';
import type { Step } from './generate.ts';

const SITE = 'generated/site/resource/assets/data';

/** Every table's rows: those written down, then those that follow a rule; and what fills the gaps in their texts. */
async function sources(): Promise<{ contents: (Computed & { source: string })[]; fillings: Filling[] }> {
  // The file name is the table's name: `data/tables/x.tsv` fills table `x`. Sorting keeps the
  // order of the rows the same however the folder is listed.
  const plain = globSync('data/tables/*.tsv')
    .sort()
    .map(source => ({ source, table: basename(source, '.tsv') as TableName, rows: readPlain(source) }));
  const modules = await Promise.all(
    globSync('data/computed/*.ts')
      .sort()
      .map(async source => {
        // a new address each time: a running server keeps the modules that it has read
        const module = await import(`${pathToFileURL(resolve(source))}?${Date.now()}`);
        // Each export of a module counts as one part, and carries its path along for error
        // messages.
        return (Object.values(module) as (Computed & Filling)[]).map(part => ({ ...part, source }));
      }),
  );
  const computed = modules.flat();
  // A part that has both `rows` and `words` goes into both lists; an export with neither is left
  // out.
  return {
    contents: [...plain, ...computed.filter(({ rows }) => rows)],
    fillings: computed.filter(({ words }) => words),
  };
}

export async function packTables(): Promise<Record<string, RawTable>> {
  const file: Record<string, RawTable> = {};
  // Each table gets its entry before a source is read, so one without rows still comes out, with
  // an empty `values`.
  for (const [name, { names }] of Object.entries<Table>(tables))
    file[`${name}_json`] = { key: names, values: [] };
  const { contents, fillings } = await sources();
  for (const { source, table, rows } of contents) {
    // Without this, a misnamed file would fail on the next line with an error that names no
    // source.
    if (!tables[table]) throw new Error(`${source}: no table is called ${table}`);
    file[`${table}_json`].values.push(...pack(`${source}: table ${table}`, tables[table], rows));
  }
  // Gaps are filled once all rows are packed, so a filling reaches rows from any source.
  for (const { table, words } of fillings) {
    const { key, values } = file[`${table}_json`];
    for (const row of values) {
      const own = words[row[key.indexOf('id')]];
      if (own)
        row.forEach((cell, i) => {
          // With `own` as ['5', '9'], "{0} of {1}" becomes "5 of 9". Gaps have one digit, and each
          // needs its word, or `undefined` is written. The row is changed in place, which changes
          // `file` too.
          row[i] = cell.replace(/\{(\d)\}/g, (_, gap) => `${own[gap]}`);
        });
    }
  }
  return file;
}

/** The game's texts, and the words that chat masks. */
function packTexts(): Record<string, RawTable> {
  // The cells stand in the order of `key` below; the id is the line's place, counted from 1.
  const texts = readPlain('data/texts.tsv').map(({ key, value, desc }, i) => [key, value, `${i + 1}`, desc]);
  const words = readFileSync('data/maskedWords.txt', 'utf8').split('\n').filter(Boolean);
  return {
    chineseCN: {
      key: ['key', 'value', 'id', 'desc'],
      values: texts.map(row => row.map(cell => cell.replaceAll('\\n', '\n'))),
    },
    'xml/restrict': { key: ['id', 'word'], values: words.map((word, i) => [`${i + 1}`, word]) },
  };
}

/**
 * The packing code is among the inputs, since a change there alters the output though `data/`
 * stays the same.
 */
export const data: Step = {
  name: 'data',
  inputs: ['data/**', 'src/config/{schema,parse,tables}.ts', 'src/config/tables/*.ts', 'tools/data.ts'],
  async run() {
    mkdirSync(`${SITE}/xml`, { recursive: true });
    for (const [name, content] of Object.entries({ 'xml/save': await packTables(), ...packTexts() }))
      writeFileSync(`${SITE}/${name}.json`, JSON.stringify(content));
  },
};
