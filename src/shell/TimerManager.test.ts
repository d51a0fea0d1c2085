import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../platform/clock.ts';
import { PlayerPool } from './PlayerPool.ts';
import { TimerManager } from './TimerManager.ts';

const timers = TimerManager.getInstance();
const owner = {};
let ran: string[] = [];
const a = () => ran.push('a');
const b = () => ran.push('b');

const frames = (count: number) => {
  for (let i = 0; i < count; i++) clock.step();
};

beforeEach(() => {
  clock.step();
  ran = [];
});
afterEach(() => timers.removeAll(owner));

test('a counted timer runs that often on its grid, is told the time since, and gives its record back', () => {
  const idle = () => PlayerPool._content.get('TimerHandler')!.length;
  const times: number[] = [];
  const since: number[] = [];
  const start = clock.time;
  const method = (elapsed: number) => {
    times.push(Math.round((clock.time - start) / 100));
    since.push(Math.round(elapsed / 100));
  };
  timers.doTimer(1000, 8, method, owner);
  const before = idle();
  clock.step(20_000);
  expect(times).toEqual([10, 20, 30, 40, 50, 60, 70, 80]);
  expect(since).toEqual(Array(8).fill(10));
  expect(timers.isExists(method, owner)).toBe(false);
  expect(idle()).toBe(before + 1);
});

test('a frame timer runs first after its delay; registering it again replaces it and moves it to the end', () => {
  timers.doFrame(3, 0, a, owner);
  timers.doFrame(1, 0, b, owner);
  frames(2);
  timers.doFrame(1, 0, a, owner);
  frames(2);
  expect(ran.join('')).toBe('bbbaba');
  timers.doFrame(-1, 0, a, owner);
  timers.doTimer(5, -1, a, owner);
  frames(1);
  expect(ran.join('')).toBe('bbbababa');
});

test('a callback may change any timer while they run', () => {
  const last = () => {
    ran.push('last');
    // its own last run: the new one must outlive the end of this frame
    timers.doFrame(2, 1, last, owner);
  };
  const remover = () => {
    timers.remove(remover, owner);
    timers.remove(a, owner);
    timers.doFrame(0, 1, () => ran.push('at once'), owner);
    timers.doFrame(1, 1, () => ran.push('next'), owner);
  };
  timers.doFrame(1, 1, last, owner);
  timers.doFrame(1, 0, remover, owner);
  timers.doFrame(1, 0, a, owner);
  timers.doFrame(1, 0, b, owner);
  frames(3);
  expect(ran).toEqual(['last', 'b', 'at once', 'b', 'next', 'b', 'last']);
});

test('one that fails keeps no other from running', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  timers.doFrame(
    1,
    2,
    () => {
      throw new Error('broken');
    },
    owner,
  );
  timers.doFrame(1, 0, a, owner);
  frames(3);
  expect(ran).toHaveLength(3);
  expect(log).toHaveBeenCalledTimes(2);
  log.mockRestore();
});

test('after a pause a timer catches up, once a frame', () => {
  timers.doTimer(1000, 0, a, owner);
  clock.pause();
  clock.step(3500);
  expect(ran).toEqual([]);
  clock.resume();
  frames(2);
  expect(ran).toHaveLength(2);
  frames(10);
  expect(ran).toHaveLength(3);
});
