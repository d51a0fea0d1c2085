import { expect, test } from 'vitest';
import { markOn, stepsTo } from './chase.ts';

const marksAt = (step: number, stop: number) =>
  Array.from({ length: 18 }, (_, cell) => markOn(cell, step, stop))
    .map(mark => mark || '.')
    .join('');

test.each([
  ['it begins', 0, 4, '1.................'],
  ['it runs', 10, 4, '........321.......'],
  ['it begins its second lap', 18, 4, '1...............32'],
  ['it stops', 22, 4, '..321.............'],
  ['its trail fades', 23, 4, '...31.............'],
  ['all is still', stepsTo(4), 4, '....1.............'],
  ['the first cell after a whole lap', stepsTo(0), 0, '1.................'],
])('the light along the cells: %s', (_, step, stop, marks) => {
  expect(marksAt(step, stop)).toBe(marks);
});
