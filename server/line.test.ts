import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { quick, slow, Way } from './line.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  quick();
  vi.useRealTimers();
});

test('on a slow line all arrives late and in order, and after a tunnel together', () => {
  slow();
  const way = new Way();
  const arrived: { sent: number; after: number; at: number }[] = [];
  const start = Date.now();
  for (let count = 0; count < 1800; count++) {
    const sent = Date.now();
    way.send(() => arrived.push({ sent, after: Date.now() - sent, at: Date.now() }));
    vi.advanceTimersByTime(100);
  }
  vi.advanceTimersByTime(20_000);
  expect(arrived.map(({ sent }) => sent)).toEqual(Array.from({ length: 1800 }, (_, at) => start + at * 100));
  expect(Math.min(...arrived.map(({ after }) => after))).toBeGreaterThanOrEqual(300);
  const gaps = arrived.slice(1).map(({ at }, index) => at - arrived[index].at);
  const tunnels = gaps.filter(gap => gap > 4000);
  // in three minutes
  expect(tunnels.length).toBeGreaterThanOrEqual(2);
  expect(Math.max(...gaps)).toBeLessThanOrEqual(17_000);
});

test('a test can choose the delay, and end it at any time', () => {
  slow(500);
  const way = new Way();
  const arrived: string[] = [];
  way.send(() => arrived.push('first'));
  vi.advanceTimersByTime(499);
  expect(arrived).toEqual([]);
  vi.advanceTimersByTime(1);
  way.send(() => arrived.push('second'));
  way.send(() => arrived.push('third'));
  quick();
  way.hurry();
  way.send(() => arrived.push('fourth'));
  expect(arrived).toEqual(['first', 'second', 'third', 'fourth']);
});
