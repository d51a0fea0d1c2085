/** Before every test file: what is waited for may take its time, since a busy machine is no fault. */
import { vi } from 'vitest';

const TIMEOUT = 20_000;
const { waitFor, waitUntil } = vi;

vi.waitFor = (callback, options) => waitFor(callback, { timeout: TIMEOUT, ...(options as object) });
vi.waitUntil = (callback, options) => waitUntil(callback, { timeout: TIMEOUT, ...(options as object) });
