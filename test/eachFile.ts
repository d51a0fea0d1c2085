/** For each test file: what is waited for is seen at once, and may take its time, since a busy machine is no fault … */
import { afterAll, vi } from 'vitest';
// as on the page: screens are tested in older browsers, too
import '../src/platform/arrays.ts';

const PATIENCE = { timeout: 20_000, interval: 2 };
const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options) => waitFor(callback, { ...PATIENCE, ...(options as object) });
vi.waitUntil = (callback, options) => waitUntil(callback, { ...PATIENCE, ...(options as object) });

/** … and nothing stays for the next file. */
afterAll(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.resetModules();
});
