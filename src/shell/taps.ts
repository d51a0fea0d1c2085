import { stage } from '../platform/stage.ts';

/** A second tap so soon, and so near in pixels of the page, was begun before the player saw what the first has changed. */
const HASTE_MS = 600;
const NEAR = 20;

/** The player's latest tap: where it was on the page and on the stage. */
export const lastTap = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY, onStage: { x: 0, y: 0 } };
let askedAt = Number.NEGATIVE_INFINITY;

/**
 * For a tap that does something at the server. What lies there may change with the answer: the next friend has moved up under
 * 删除, a free try costs something now.
 */
export function ignoreDoubleTap(): void {
  askedAt = performance.now();
}

globalThis.document?.addEventListener(
  'click',
  event => {
    // what the client taps itself, it means
    if (!event.isTrusted) return;
    const { clientX: x, clientY: y, timeStamp: at } = event;
    const isNear = Math.hypot(x - lastTap.x, y - lastTap.y) < NEAR;
    if (isNear && at - askedAt < HASTE_MS) event.stopImmediatePropagation();
    else Object.assign(lastTap, { x, y, at, onStage: stage.toStage(event) });
  },
  true,
);
