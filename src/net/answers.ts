import { code } from './code.ts';

const opcodes: Record<string, number | undefined> = code;
/** Most replies have a code of their own, X_S to X_C. */
const replies = new Map(
  Object.entries(code).map(([name, opcode]) => [opcode, opcodes[name.replace(/_C(?=_VALUE$|$)/, '_S')]]),
);

/** The code of a request's reply. Some come under that of the request. */
export const replyTo = (request: number): number => replies.get(request) ?? request;
