/*
 * Works out a hero's power with the attribute and power functions of `src/state` rather than a
 * formula of its own. `strength()` brings plain and computed rows into the client's form once;
 * `powerWith` then picks the hero's step and star rows, gathers his passives and hands it all on.
 */
import { rowReader, type Table } from '../src/config/schema.ts';
import type { RowOf } from '../src/config/store.ts';
import { tables } from '../src/config/tables.ts';
import { attributesOf, powerOf, type Sums } from '../src/state/attributes.ts';
import { starRows, steps } from './computed/heroes.ts';
import { skills } from './computed/skills.ts';
import { type Computed, plain, type TableName } from './rows.ts';

/** Rows as the client reads them, by id. */
function read<N extends TableName>(name: N, rows: Computed['rows']): Map<number, RowOf<N>> {
  const { names } = tables[name];
  const readRow = rowReader(tables[name] as Table) as (cells: string[]) => RowOf<N>;
  // The reader gets its cells by position, so they are laid out in the order of `names`; a column
  // that is left out becomes an empty cell.
  return new Map(rows.map(row => [Number(row.id), readRow(names.map(column => String(row[column] ?? '')))]));
}

export interface Grown {
  level: number;
  step: number;
  star: number;
}

/** The heroes by their names, and the power of one without any gear. */
export function strength() {
  const heroes = [...read('card', plain('card')).values()];
  const stepOf = read('cardSteps', steps.rows);
  const starOf = read('cardStar', starRows.rows);
  const skillOf = read('skills', skills.rows);
  const weights: Sums = Object.fromEntries(plain('powerCount').map(({ id, rate }) => [id, Number(rate)]));

  /** `more` raises the main attributes, in tenths of a percent. */
  function powerWith(hero: RowOf<'card'>, { level, ...grown }: Grown, more = 0): number {
    const step = stepOf.get(hero.stepsDefId + grown.step)!;
    // Hero 12 with 3 stars is row 1203. A step or star without a row makes the loop below throw.
    const star = starOf.get(100 * hero.id + grown.star)!;
    const rates: Sums = {};
    for (const skill of star.skills.slice(0, step.skillNum))
      for (const { attrType, attrValue } of skillOf.get(skill)!.attrAdd)
        rates[attrType] = (rates[attrType] ?? 0) + attrValue;
    // Speed, 204, is not raised. A `more` of 50 means 5 percent.
    const raised = { plain: {}, rates: { 201: more, 202: more, 203: more } };
    return powerOf(
      attributesOf({ hero, step, star, level, skills: { plain: {}, rates }, others: [raised] }),
      weights,
    );
  }
  return { heroes: new Map(heroes.map(hero => [hero.name, hero])), powerWith };
}
