import { clock } from './clock.ts';

export type Ease = (k: number) => number;

const BACK = 1.70158;
const mirrored =
  (half: Ease): Ease =>
  k =>
    k < 0.5 ? half(k * 2) / 2 : 1 - half(2 - k * 2) / 2;

export const ease = {
  linear: (k => k) as Ease,
  quadOut: (k => k * (2 - k)) as Ease,
  circIn: (k => 1 - Math.sqrt(1 - k * k)) as Ease,
  circOut: (k => Math.sqrt(1 - (k - 1) ** 2)) as Ease,
  backOut: (k => 1 + (k - 1) ** 2 * ((BACK + 1) * (k - 1) + BACK)) as Ease,
  backInOut: mirrored(k => k * k * ((BACK * 1.525 + 1) * k - BACK * 1.525)),
};

interface TweenOptions {
  ms: number;
  ease?: Ease;
  delay?: number;
  done?: () => void;
}

interface Move {
  target: Record<string, number>;
  from?: Record<string, number>;
  to: Record<string, number>;
  start: number;
  options: TweenOptions;
}

const moves = new Set<Move>();
/** while there are any */
let stopFrames: (() => void) | undefined;

/**
 * Moves number properties of `target` to the given values on the game's clock, from where they are when it
 * begins. `target` is a component, the `pose` of a plain element, a bar's `value`: anything with numbers.
 */
export function tween<T extends object>(target: T, to: Partial<T>, options: TweenOptions): void {
  moves.add({
    target: target as Record<string, number>,
    to: to as Record<string, number>,
    start: clock.time + (options.delay ?? 0),
    options,
  });
  stopFrames ??= clock.onFrame(step);
}

/** Stops every tween of `target`, or of the pose of this element, where it stands; their `done` never runs. */
export function stopTweens(target: object): void {
  for (const move of moves) {
    if (move.target === target || (move.target as { el?: unknown }).el === target) moves.delete(move);
  }
}

/** Whether anything moves, or will within so many milliseconds. */
export const isMoving = (soon = 0): boolean => [...moves].some(({ start }) => start <= clock.time + soon);

function step(time: number): void {
  for (const move of moves) {
    if (time < move.start) continue;
    const { target, to, options } = move;
    move.from ??= Object.fromEntries(Object.keys(to).map(key => [key, target[key]]));
    const k = options.ms > 0 ? Math.min(1, (time - move.start) / options.ms) : 1;
    const eased = (options.ease ?? ease.linear)(k);
    for (const key in to)
      target[key] = k === 1 ? to[key] : move.from[key] + (to[key] - move.from[key]) * eased;
    if (k < 1) continue;
    moves.delete(move);
    try {
      options.done?.();
    } catch (error) {
      console.error(error);
    }
  }
  if (moves.size) return;
  stopFrames?.();
  stopFrames = undefined;
}
