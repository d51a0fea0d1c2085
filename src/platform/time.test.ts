/*
 * Drives clocks by hand, with time, timers and frames faked, to check the pace of steps on
 * different displays and the rest between movements. The later tests step the shared `clock`
 * themselves and watch handlers and tweens run on it, so what they leave running would go on in
 * the next one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Clock, clock } from './clock.ts';
import { stopTweens, tween } from './tween.ts';

/** Runs a clock on a display for ten seconds; its frames come up to 2 ms early or late. */
function stepsOn(hertz: number): number {
  const clock = new Clock();
  let now = 0;
  let frame = () => {};
  let steps = 0;
  vi.stubGlobal('performance', { now: () => now });
  vi.stubGlobal('requestAnimationFrame', (next: () => void) => {
    frame = next;
  });
  clock.onFrame(() => steps++);
  clock.run();
  for (let i = 1; i <= hertz * 10; i++) {
    // At 60 Hz frame 1 comes at 16.7 + 1.7 = 18.4 ms: uneven frames must neither lose steps nor
    // add any.
    now = (i * 1000) / hertz + 2 * Math.sin(i);
    frame();
  }
  vi.unstubAllGlobals();
  return steps;
}

test.each([30, 59.94, 60, 90, 120, 144])('a display of %s Hz runs the game at 60 steps a second', hertz => {
  expect(Math.abs(stepsOn(hertz) - 600)).toBeLessThan(4);
});

test('a clock rests while nothing moves: it keeps time without a frame, and what begins then begins at its start', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  const frames: (() => void)[] = [];
  vi.stubGlobal('requestAnimationFrame', (frame: () => void) => frames.push(frame));
  const clock = new Clock();
  let steps = 0;
  clock.onStep(() => steps++);
  clock.run();
  // The only frame asked for so far. A step handler alone asks for no other, so from here on
  // timers carry the clock.
  frames.pop()!();
  vi.advanceTimersByTime(10_020);
  expect([frames.length, Math.round(steps / 10)]).toEqual([0, 60]);

  const begun = clock.time;
  // 10,020 ms are 601.2 steps, yet the time is told exactly, not as of the last step.
  expect(begun).toBe(10_020);
  const seen: number[] = [];
  const stop = clock.onFrame(time => seen.push(time - begun));
  clock.onNextFrame(() => {});
  // Two handlers wait, but they share one frame.
  expect(frames.length).toBe(1);
  vi.advanceTimersByTime(16);
  frames.pop()!();
  expect(seen.filter(ms => ms > 20)).toEqual([]);
  expect(frames.length).toBe(1);
  stop();
  // This frame was asked for before the stop; it still comes, but asks for no further one.
  frames.pop()!();
  expect(frames.length).toBe(0);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

let log: string[] = [];
beforeEach(() => {
  log = [];
});
const say = (text: string) => () => void log.push(text);

test('a handler that is stopped by another runs no more, not even in the same step', () => {
  const stops = [clock.onFrame(() => stops[1]()), clock.onFrame(say('late'))];
  clock.step();
  // The clock is shared: left in place, this handler would run in the next test as well.
  stops[0]();
  expect(log).toEqual([]);
});

test('tweens run side by side, one after the other, and stop each other', () => {
  const [a, b] = [
    { x: 0, y: 0 },
    { x: 0, y: 0 },
  ];
  tween(a, { x: 10 }, { ms: 100 });
  tween(a, { x: 0 }, { ms: 100, delay: 100, done: say('back') });
  tween(
    a,
    { y: 8 },
    {
      ms: 200,
      done: () => {
        // `b` would end in this very step, but its turn comes after this one, so it neither
        // arrives at 10 nor calls its `done`.
        stopTweens(b);
        tween(a, { y: 0 }, { ms: 100, done: say('chained') });
        throw new Error('a done that fails');
      },
    },
  );
  tween(b, { x: 10 }, { ms: 200, done: say('stopped too late') });
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  clock.step(100);
  // The second tween of `x` still waits out its delay and leaves the first alone; `y` is halfway,
  // 8 × 100 / 200 = 4.
  expect(a).toEqual({ x: 10, y: 4 });
  clock.step(50);
  expect(a).toEqual({ x: 5, y: 6 });
  clock.step(50);
  expect([a, log]).toEqual([{ x: 0, y: 8 }, ['back']]);
  clock.step(100);
  // The tween begun inside the failing `done` runs all the same: the error is logged once and
  // stops nothing else.
  expect([a.y, log]).toEqual([0, ['back', 'chained']]);
  expect(b.x).toBeLessThan(10);
  expect(error).toHaveBeenCalledTimes(1);
});
