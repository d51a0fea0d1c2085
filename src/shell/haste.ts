/** The second tap of a double tap comes this soon, and this near in pixels of the page. */
const HASTE_MS = 400;
const NEAR = 20;
const last = { x: 0, y: 0 };
let askedAt = Number.NEGATIVE_INFINITY;

/**
 * For a tap that asks for something. A fast answer comes between the two taps of a double one and frees the button
 * again: the player can't have seen yet what the first has brought or cost.
 */
export function ignoreDoubleTap(): void {
  askedAt = performance.now();
}

globalThis.document?.addEventListener(
  'click',
  event => {
    // what the client taps itself, it means
    if (!event.isTrusted) return;
    const { clientX: x, clientY: y, timeStamp } = event;
    const isNear = Math.hypot(x - last.x, y - last.y) < NEAR;
    if (isNear && timeStamp - askedAt < HASTE_MS) event.stopImmediatePropagation();
    else Object.assign(last, { x, y });
  },
  true,
);
