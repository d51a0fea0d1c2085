import { code } from './code.ts';

const opcodes: Record<string, number | undefined> = code;
/** Most replies have a code of their own, X_S to X_C. */
const replies = new Map(
  Object.entries(code).map(([name, opcode]) => [opcode, opcodes[name.replace(/_C(?=_VALUE$|$)/, '_S')]]),
);

/** They tell what the player has now: some requests have no other answer. */
export const PLAYER_NEWS = [code.PUSH_PLAYER_ATTR_CHANGE, code.PLAYER_INFO_SYNC_S, code.PLAYER_CONSUME_S];

/** The code of a request's reply. Some come under that of the request. */
export const replyTo = (request: number): number => replies.get(request) ?? request;
