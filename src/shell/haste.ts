/** The second tap of a double tap comes this soon. */
const HASTE_MS = 400;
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
    if (event.isTrusted && event.timeStamp - askedAt < HASTE_MS) event.stopImmediatePropagation();
  },
  true,
);
