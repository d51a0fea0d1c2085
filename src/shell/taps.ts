import { stage } from '../platform/stage.ts';

/** A second tap so soon, and so near in pixels of the page, was begun before the player saw what the first has changed. */
const HASTE_MS = 600;
const NEAR = 20;

/** The player's latest tap that counted: when it was heard, late on a busy phone; where it was on the page and on the stage. */
export const lastTap = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY, onStage: { x: 0, y: 0 } };
let tappedAt = Number.NEGATIVE_INFINITY;
let changedAt = Number.NEGATIVE_INFINITY;

/**
 * For what changes under the player's finger. After a tap that does something at the server, the next friend has moved up
 * under 删除, a free try costs something now; where a window opens or closes, something else lies there.
 */
export function ignoreDoubleTap(): void {
  changedAt = performance.now();
}

globalThis.document?.addEventListener(
  'click',
  event => {
    // what the client taps itself, it means
    if (!event.isTrusted) return;
    const { clientX: x, clientY: y, timeStamp: at } = event;
    const isSecond = at - tappedAt < HASTE_MS && Math.hypot(x - lastTap.x, y - lastTap.y) < NEAR;
    tappedAt = at;
    if (isSecond && at - changedAt < HASTE_MS) event.stopImmediatePropagation();
    else Object.assign(lastTap, { x, y, at: performance.now(), onStage: stage.toStage(event) });
  },
  true,
);
