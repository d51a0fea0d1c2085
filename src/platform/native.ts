/**
 * The app around the web view. It takes named messages and calls back by name. In a plain browser there is
 * none: calls go nowhere, and a test or the development host takes its place.
 */
export interface NativeHost {
  call(name: string, value: string): void;
}

declare global {
  /** set by the app before the client's scripts run */
  var nativeHost: NativeHost | undefined;
  /** what the app calls */
  var nativeCallback: ((name: string, value: string) => void) | undefined;
}

const callbacks = new Map<string, (value: string) => void>();

export const native = {
  /** whether the client runs inside the app */
  get present(): boolean {
    return globalThis.nativeHost !== undefined;
  },

  call(name: string, value = ''): void {
    globalThis.nativeHost?.call(name, value);
  },

  addCallback(name: string, handler: (value: string) => void): void {
    callbacks.set(name, handler);
    globalThis.nativeCallback = (called, value) => callbacks.get(called)?.(value);
  },
};
