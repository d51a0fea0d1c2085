/** Settings of the client itself. */
export const GameConfig = {
  /** Whether the device is shaped like a tablet: the stage then shows the whole design. */
  isOnTable(): boolean {
    const { width, height } = globalThis.screen;
    return navigator.maxTouchPoints > 0 && Math.max(width, height) / Math.min(width, height) < 1.6;
  },
};
