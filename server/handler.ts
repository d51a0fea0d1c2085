import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import { decodeMessage } from '../src/protocol/message.ts';
import type { Session } from './session.ts';

export type Handler = (session: Session, body: Uint8Array) => void;
export type Row = [opcode: number, handler: Handler];

/** What the server does on a request with a body. */
export function on<M extends DescMessage>(
  opcode: number,
  schema: M,
  act: (session: Session, message: MessageShape<M>) => void,
): Row {
  return [opcode, (session, body) => act(session, decodeMessage(schema, body))];
}

/** … and on one without. */
export function onBare(opcode: number, act: (session: Session) => void): Row {
  return [opcode, act];
}
