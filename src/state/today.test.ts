import { expect, test } from 'vitest';
import type { Outcome } from '../shell/underWay.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { newPlayer } from './testing.ts';
import { leftToday, useToday } from './today.ts';

test.for<[says: string, outcome: Outcome, counted: number | undefined, free: number]>([
  ['counts later', 'answered', undefined, 0],
  ['has counted before its reply', 'answered', 1, 0],
  ['tells the count again before it counts', 'answered', 0, 0],
  ['refuses', 'refused', undefined, 1],
  ['has yet to tell of the same', 'repeated', undefined, 1],
  ['has not answered: it may have been done', 'late', undefined, 0],
])('the last free time is used, and nothing else meanwhile, at a server that %s', async row => {
  const [, outcome, counted, free] = row;
  newPlayer();
  MainPlayerData.json = { privilegeData: { 1: 1, 2: 3 } };
  const done: string[] = [];
  let answer = (_: Outcome) => {};
  const act = (what: string) =>
    useToday(5, what, () => {
      done.push(what);
      return new Promise(resolve => {
        answer = resolve;
      });
    });
  const over = act('a stage');
  act('another stage');
  if (counted !== undefined) MainPlayerData.PlayerInfo!.NumData = [{ type: 5, num: counted }] as never;
  answer(outcome);
  await over;
  expect([done, leftToday(5, [1, 2, 3]).free]).toEqual([['a stage'], free]);
});

test('a time that is bought is counted once, also by a server that tells of it before its reply', async () => {
  newPlayer();
  MainPlayerData.json = { privilegeData: { 1: 1, 2: 3 } };
  const tell = (...nums: number[]) => {
    MainPlayerData.PlayerInfo!.NumData = nums.map((num, i) => ({ type: 5 + i, num })) as never;
  };
  tell(1);
  await useToday(5, 'a stage', async () => {
    tell(1, 1);
    return 'answered';
  });
  expect(leftToday(5, [1, 2, 3]).toBuy).toBe(2);
});
