import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import type { WebSocket } from 'ws';
import type { kickReason } from '../generated/protocol/Const_pb.ts';
import { HPAssembleFinishSchema, HPPlayerKickoutSchema } from '../generated/protocol/Player_pb.ts';
import { code } from '../src/net/code.ts';
import { frame } from './frame.ts';
import { Way } from './line.ts';
import { type Known, news, records } from './news.ts';
import type { Player } from './player.ts';

/** Who is connected now. */
export const sessions = new Set<Session>();

/** The browser says so when a page is closed or loaded anew: with it goes what was said in the chat. */
const LEFT_PAGE = 1001;

/** One connection of a client. */
export class Session {
  /** does what it is asked, but nobody hears of it */
  static silent = false;
  /** says no to the next request, whatever it is */
  static refusing = false;
  /** absent until the login */
  player?: Player;
  readonly up = new Way();
  readonly down = new Way();
  private readonly known: Known = new Map();
  private readonly connection: WebSocket;

  constructor(connection: WebSocket) {
    this.connection = connection;
    sessions.add(this);
    connection.on('close', reason => {
      sessions.delete(this);
      this.up.lose();
      this.down.lose();
      if (reason === LEFT_PAGE && this.player) this.player.heardLines = 0;
    });
    // unheard, a broken frame would end the server
    connection.on('error', error => console.error('a connection broke', error));
  }

  send<M extends DescMessage>(opcode: number, schema: M, values?: MessageInitShape<M>): void {
    this.sendFrame(frame(opcode, schema, values));
  }

  sendFrame(frame: Uint8Array): void {
    if (!Session.silent) this.down.send(() => this.connection.send(frame));
  }

  /** Tells the client all of its player, closed by the end of the login. */
  welcome(player: Player): void {
    this.known.clear();
    for (const frame of news(player, this.known)) this.sendFrame(frame);
    this.send(code.ASSEMBLE_FINISH_S, HPAssembleFinishSchema, { PlayerId: player.info.PlayerId });
  }

  /** Tells it whatever has changed since. What changes in silence is told afterwards. */
  tellNews(): void {
    if (!this.player || !this.known.size || Session.silent) return;
    for (const frame of news(this.player, this.known)) this.sendFrame(frame);
  }

  /** Tells it again what it knows, as some servers do at any time. */
  retell(): void {
    for (const frame of this.player ? records(this.player) : []) this.sendFrame(frame);
  }

  /** Sends the player away. */
  kick(Reason: kickReason): void {
    this.send(code.PLAYER_KICKOUT_S, HPPlayerKickoutSchema, { Reason });
    this.down.send(() => this.connection.close());
    // what happens from now on is for his next connection
    this.player = undefined;
  }

  /** Breaks the connection, as a lost network would. */
  cut(): void {
    this.connection.terminate();
  }
}
