import type { Handler } from './handler.ts';
import { login } from './handlers/login.ts';

/** Every request that the server answers, by opcode. A new group of requests is a file in `handlers/`. */
export const handlers = new Map<number, Handler>([...login]);
