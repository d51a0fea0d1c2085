import { expect, test, vi } from 'vitest';
import { clock } from '../platform/clock.ts';
import { askUntilNew } from './askUntilNew.ts';
import type { Outcome } from './underWay.ts';

test.each([
  ['after the deed', 'answered', 1, 1],
  ['before it', 'answered', 3, 3],
  ['and refuses it', 'refused', 9, 1],
] as const)('a server answers the question %s', async (_, outcome, doneWith, asked) => {
  let level = 1;
  const ask = vi.fn(async (): Promise<Outcome> => {
    if (ask.mock.calls.length === doneWith) level++;
    return 'answered';
  });
  let ended: Outcome | undefined;
  askUntilNew(Promise.resolve(outcome), ask, () => ({ level })).then(end => {
    ended = end;
  });
  await vi.waitUntil(() => {
    clock.step(1000);
    return ended;
  });
  expect([ended, ask.mock.calls.length]).toEqual([outcome, asked]);
});
