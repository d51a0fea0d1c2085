/*
 * Tests the order and choice of listed tasks, how their progress is counted, and which boxes the
 * points open.
 */
import { expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { boxesOf, canClaim, getTaskDataInfoByTypeAndId, nextTask, taskProgress, tasksOf } from './tasks.ts';
import { newPlayer, points, task } from './testing.ts';

test('lists begin with what can be claimed; only those of a week show what the player is too low for', () => {
  // Ids ending in 2 need level 30 and the player has 20, so daily task 12 is hidden though it
  // could be claimed, while weekly 22 is shown.
  giveTables({
    task: [11, 12, 13, 14, 21, 22].map(id => ({ id, limitLv: id % 10 === 2 ? 30 : 1 })),
  });
  newPlayer({ level: 20 });
  for (const [id, state] of [
    [11, 2],
    [12, 1],
    [13, 0],
    [14, 1],
    [21, 0],
    [22, 0],
    [15, 1],
  ])
    task(id, Math.floor(id / 10), state);
  // Task 15 was told of but has no row, so it is left out.
  const listed = (type: number) => tasksOf(type).map(({ taskId }) => taskId);
  expect([listed(1), listed(2)]).toEqual([
    [14, 13, 11],
    [21, 22],
  ]);
  expect(getTaskDataInfoByTypeAndId(2, 11)).toBeUndefined();

  const remindsOf = () => nextTask()?.taskId;
  expect(remindsOf()).toBe(14);
  task(14, 1, 2);
  expect(remindsOf()).toBe(13);
  task(13, 1, 2);
  expect(remindsOf()).toBeUndefined();
});

// '2_5' is read up to the underscore, as 2; 25 of 20 is capped at 20; rank 3 is within 5 and
// counts as 1, rank 8 as 0.
test.each([
  [1, '2_5', 1, 1, 2],
  [1, '20', 25, 20, 20],
  // a place in the arena
  [19, '5', 3, 1, 1],
  [19, '5', 8, 0, 1],
])('a task of condition %i for %s stands at %i', (condition, param, schedule, value, max) => {
  expect(taskProgress({ condition, param }, schedule)).toEqual({ value, max });
});

test('boxes open with points, once, whichever series names them; achievements have none', () => {
  giveTables({
    awardBase: [1, 2, 3].flatMap(type =>
      [1, 2, 3, 4].map(i => ({ id: 10_000 * type + i, type, params: 25 * i })),
    ),
  });
  newPlayer();
  const states = (type: number) => boxesOf(type).map(({ state }) => state);
  expect([states(1), canClaim(1)]).toEqual([[0, 0, 0, 0], false]);
  // 76 points reach the boxes at 25, 50 and 75 but not 100; 20002 stands for box 2 too, so just
  // box 3 can be claimed.
  points(1, 76, [10_001, 20_002]);
  expect([states(1), canClaim(1), states(2), boxesOf(3)]).toEqual([[2, 2, 1, 0], true, [0, 0, 0, 0], []]);
  MainPlayerData.clear();
  expect(canClaim(1)).toBe(false);
});
