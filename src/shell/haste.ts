/** A second tap so soon is the same finger: the player can't have seen yet what the first one has cost him. */
const HASTE_MS = 400;
let paidAt = -Infinity;

// A tap on a button with `data-pays` counts once. What the client taps itself, it means.
globalThis.document?.addEventListener(
  'click',
  event => {
    if (!event.isTrusted || !(event.target as Element).closest('[data-pays]')) return;
    if (event.timeStamp - paidAt < HASTE_MS) event.stopImmediatePropagation();
    else paidAt = event.timeStamp;
  },
  true,
);
