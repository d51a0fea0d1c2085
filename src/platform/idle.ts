import { clock } from './clock.ts';
import { isMoving } from './tween.ts';

/** Runs when the browser has nothing else to do. Not every browser tells. */
export const whenIdle: (run: () => void) => unknown =
  globalThis.requestIdleCallback ?? (run => setTimeout(run, 50));

/** The same for what would have a movement stutter, such as a window that grows in: it waits until nothing moves. */
export function whenStill(run: () => void): void {
  whenIdle(() => (isMoving() ? clock.onNextFrame(() => whenStill(run)) : run()));
}
