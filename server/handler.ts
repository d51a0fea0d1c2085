import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import { decodeMessage } from '../src/protocol/message.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';
import type { Session } from './session.ts';

/** May answer with a frame, or with several. */
type Answer = Uint8Array | Uint8Array[] | undefined;
export type Handler = (session: Session, body: Uint8Array) => Answer;
export type Row = [opcode: number, handler: Handler];

/** What the server does on a request with a body. */
export function on<M extends DescMessage>(
  opcode: number,
  schema: M,
  act: (session: Session, message: MessageShape<M>) => Answer,
): Row {
  return [opcode, (session, body) => act(session, decodeMessage(schema, body))];
}

/** … and on one without. */
export function onBare(opcode: number, act: (session: Session) => Answer): Row {
  return [opcode, act];
}

/**
 * … on a request of a player who has come in. It changes the player, and that is all: the client is told
 * of every change by itself.
 */
export function rule<M extends DescMessage>(
  opcode: number,
  schema: M,
  act: (player: Player, message: MessageShape<M>) => Answer,
): Row {
  return on(opcode, schema, ({ player }, message) => {
    if (!player?.role) throw new Refusal('failed');
    return act(player, message);
  });
}
