/** For each test file: what is waited for may take its time, since a busy machine is no fault … */
import { afterAll, vi } from 'vitest';

const TIMEOUT = 20_000;
const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options) => waitFor(callback, { timeout: TIMEOUT, ...(options as object) });
vi.waitUntil = (callback, options) => waitUntil(callback, { timeout: TIMEOUT, ...(options as object) });

/** … and nothing stays for the next file. */
afterAll(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.resetModules();
});
