import { beforeAll, expect, test } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { composeAll } from './composing.ts';

beforeAll(() => {
  const grades = Array.from({ length: 17 }, (_, i) => i + 1);
  giveTables({
    equipment: grades.map(grade => ({
      id: 40100 + grade,
      type: 1,
      expend: grade > 1 ? `${40099 + grade}_3,10000_1002_${100 * grade}` : '0',
      nextId: grade < 17 ? 40101 + grade : 0,
    })),
  });
});

test.each([
  ['pieces made on the way are used, too', { 1: 9 }, 1e6, { 3: 1 }, 900],
  ['coins for one of two', { 1: 6 }, 250, { 2: 1 }, 200],
  ['coins for none', { 1: 9 }, 199, {}, 0],
  ['held pieces go before those that are made', { 1: 3, 2: 3 }, 1e6, { 2: 1, 3: 1 }, 500],
  ['what begins higher up', { 5: 2, 8: 7 }, 1e6, { 9: 2 }, 1800],
  ['the highest grade', { 17: 9 }, 1e6, {}, 0],
  ['nothing', {}, 1e6, {}, 0],
])('all of a part at once: %s', (_, held, coins, made, cost) => {
  const ids = Object.entries(held).map(([grade, count]) => [40100 + Number(grade), count]);
  const plan = composeAll(Object.fromEntries(ids), coins);
  const counts = plan.made.map(({ itemId, itemCount }) => [itemId - 40100, itemCount]);
  expect([Object.fromEntries(counts), plan.cost]).toEqual([made, cost]);
});
