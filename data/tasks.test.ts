import { expect, test } from 'vitest';
import { loadTables, rowsOf } from '../src/config/store.ts';
import { packTables } from '../tools/data.ts';

loadTables(await packTables());

const twice = (marks: string[]) => marks.filter((mark, i) => marks.indexOf(mark) < i);

/** The player's tasks lie in one list by id, and the task window finds a task by its text. */
test('no two tasks can be taken for one another', () => {
  const events = [102, 104, 105, 204, 205, 206, 207, 208, 209].flatMap(
    event => rowsOf(`activity${event}` as 'activity104') as { id: number }[],
  );
  expect(twice([...rowsOf('task'), ...events].map(({ id }) => `${id}`))).toEqual([]);
  expect(twice(rowsOf('task').map(({ type, desc }) => `${type} ${desc}`))).toEqual([]);
});
