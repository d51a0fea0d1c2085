import { readFileSync } from 'node:fs';
import { globSync } from 'tinyglobby';
import { expect, test } from 'vitest';
import { plain } from '../data/rows.ts';
import { mediators } from './mediators.ts';
import { parseControl } from './screens/guide/control.ts';

const names = mediators.map(Screen => new Screen().mediatorName);

test('no screen takes the name of another', () => {
  expect(names).toEqual([...new Set(names)]);
});

test('the guide names screens that there are', () => {
  const named = plain('GuidLeader').flatMap(({ panel, control }) => [panel, parseControl(control).screen]);
  expect(named.filter(name => name && !names.includes(name))).toEqual([]);
});

test('every screen is in the list: another would never open, and nobody would hear why', () => {
  const written = globSync('src/screens/**/!(*.screen|*.test).ts').flatMap(file =>
    [...readFileSync(file, 'utf8').matchAll(/static readonly NAME = '(\w+)'/g)].map(([, name]) => name),
  );
  expect(written.filter(name => !names.includes(name))).toEqual([]);
});
