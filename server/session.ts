import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import type { WebSocket } from 'ws';
import type { kickReason } from '../generated/protocol/Const_pb.ts';
import { HPPlayerKickoutSchema } from '../generated/protocol/Player_pb.ts';
import { code } from '../src/net/code.ts';
import { encode } from '../src/net/frame.ts';
import { encodeMessage } from '../src/protocol/message.ts';
import type { Player } from './player.ts';

/** Who is connected now. */
export const sessions = new Set<Session>();

/** One connection of a client. */
export class Session {
  /** does what it is asked, but nobody hears of it */
  static silent = false;
  /** absent until the login */
  player?: Player;
  private readonly connection: WebSocket;

  constructor(connection: WebSocket) {
    this.connection = connection;
    sessions.add(this);
    connection.on('close', () => sessions.delete(this));
  }

  send<M extends DescMessage>(opcode: number, schema: M, values?: MessageInitShape<M>): void {
    if (!Session.silent) this.connection.send(encode(opcode, encodeMessage(schema, values)));
  }

  /** Sends the player away. */
  kick(Reason: kickReason): void {
    this.send(code.PLAYER_KICKOUT_S, HPPlayerKickoutSchema, { Reason });
    this.connection.close();
  }

  /** Breaks the connection, as a lost network would. */
  cut(): void {
    this.connection.terminate();
  }
}
