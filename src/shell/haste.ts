/** A second tap so soon is the same finger: the player can't have seen yet what the first one has brought or cost. */
const HASTE_MS = 400;
let last: { button?: Element; at: number } = { at: 0 };

// A double tap on a button with `data-once` counts once. What the client taps itself, it means.
globalThis.document?.addEventListener(
  'click',
  event => {
    const button = event.isTrusted && (event.target as Element).closest('[data-once]');
    if (!button) return;
    if (button === last.button && event.timeStamp - last.at < HASTE_MS) event.stopImmediatePropagation();
    else last = { button, at: event.timeStamp };
  },
  true,
);
