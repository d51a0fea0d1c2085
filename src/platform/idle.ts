import { clock } from './clock.ts';
import { isMoving } from './tween.ts';

/** Milliseconds after which it runs in any case: a busy phone may have something else to do all the time. */
const PATIENCE = 1000;

/** Runs when the browser has nothing else to do. Not every browser tells. */
export function whenIdle(run: () => void): void {
  if ('requestIdleCallback' in globalThis) requestIdleCallback(run, { timeout: PATIENCE });
  else setTimeout(run, 50);
}

/** The same for what would have a movement stutter, such as a window that grows in: it waits until nothing moves. */
export function whenStill(run: () => void): void {
  whenIdle(() => (isMoving() ? clock.onNextFrame(() => whenStill(run)) : run()));
}
