/** Runs when the browser has nothing else to do. Not every browser tells. */
export const whenIdle: (run: () => void) => unknown =
  globalThis.requestIdleCallback ?? (run => setTimeout(run, 50));
