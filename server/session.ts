import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import type { WebSocket } from 'ws';
import { code } from '../src/net/code.ts';
import { decode, encode } from '../src/net/frame.ts';
import { encodeMessage } from '../src/protocol/message.ts';
import { handlers } from './handlers.ts';
import type { Player } from './player.ts';

const names = Object.fromEntries(Object.entries(code).map(([name, value]) => [value, name]));

/** One connection of a client. */
export class Session {
  /** absent until the login */
  player?: Player;
  private readonly connection: WebSocket;

  constructor(connection: WebSocket) {
    this.connection = connection;
    connection.on('message', data => this.receive(new Uint8Array(data as Buffer)));
  }

  send<M extends DescMessage>(opcode: number, schema: M, values?: MessageInitShape<M>): void {
    this.connection.send(encode(opcode, encodeMessage(schema, values)));
  }

  /** Breaks the connection, as a lost network would. */
  cut(): void {
    this.connection.terminate();
  }

  private receive(data: Uint8Array): void {
    const frame = decode(data);
    if (!frame) return;
    const handler = handlers.get(frame.opcode);
    if (!handler) return console.log(`no answer to ${names[frame.opcode] ?? frame.opcode}`);
    try {
      handler(this, frame.body);
    } catch (error) {
      console.error(`${names[frame.opcode]} failed`, error);
    }
  }
}
