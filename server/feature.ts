/**
 * A feature of the game, as this server plays it. All of it stands in one file of `features/` (or in a folder
 * there), which is found by itself: what it keeps of a player, how he begins, what his client is told, and the
 * requests it answers. `features/mail.ts` shows most of it in few lines, `artifact.ts` also news of what has changed.
 *
 * What it keeps of a player is a class, whose fields are added to `Player`:
 *
 *     class State {
 *       mails: MailInfo[] = [];
 *     }
 *     declare module '../player.ts' {
 *       interface Player extends State {}
 *     }
 *     export default { state: State, … } satisfies Feature;
 */
import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import type { TaskConditionType as Goal } from '../generated/protocol/Const_pb.ts';
import { decodeMessage } from '../src/protocol/message.ts';
import { levelOf, type Feature as Unlocked } from '../src/state/locks.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';
import type { Session } from './session.ts';
import type { Sync } from './told.ts';

export interface Feature {
  /** what a player's level must have unlocked; until then the server refuses the requests */
  lock?: Unlocked;
  state?: new () => Partial<Player>;
  /** sets a new player on his way, once he has a role and a name */
  begin?(player: Player): void;
  /** makes the account "demo" have something of everything */
  demo?(player: Player): void;
  /** a day has begun since he was here */
  newDay?(player: Player, isNewWeek: boolean): void;
  /** brings up to date what follows from the time, or from other features; before his client is told */
  settle?(player: Player): void;
  /** what his client is told, by itself: all of it at the login, and then whatever has changed */
  news?: Sync[];
  /** red dots by `RedType`: of what the client can't know before it asks */
  dots?: Record<number, (player: Player) => boolean>;
  /** how far he is with what tasks ask for, where his state tells it; "2_5" is two heroes `of` 5 stars */
  goals?: Partial<Record<Goal, (player: Player, of: number) => number>>;
  requests?: Request[];
  /** features with a higher one begin and are told after those that they need; 0 if absent */
  order?: number;
}

/** May answer with a frame, or with several. */
type Answer = Uint8Array | Uint8Array[] | undefined;
export type Handler = (session: Session, body: Uint8Array) => Answer;
/** The message that a request brings, if any: `requests.test.ts` asks for all of them. */
export type Request = [opcode: number, handler: Handler, schema?: DescMessage];

/** What the server does on a request with a body. */
export function on<M extends DescMessage>(
  opcode: number,
  schema: M,
  act: (session: Session, message: MessageShape<M>) => Answer,
): Request {
  return [opcode, (session, body) => act(session, decodeMessage(schema, body)), schema];
}

/** What the server does on a request without a body. */
export function onBare(opcode: number, act: (session: Session) => Answer): Request {
  return [opcode, act];
}

/** Refuses what his level has not unlocked yet. */
export function needUnlocked({ info }: Player, feature: Unlocked): void {
  if (info.level < levelOf(feature)) throw new Refusal('levelTooLow');
}

/**
 * What a player's request does, once he has come in; the schema of one without a body is `EmptySchema`. It changes him,
 * or others (`everybody()`), and that is all: their clients are told of every change by themselves.
 */
export function rule<M extends DescMessage>(
  opcode: number,
  schema: M,
  act: (player: Player, message: MessageShape<M>) => Answer,
): Request {
  return on(opcode, schema, ({ player }, message) => {
    if (!player?.role) throw new Refusal('failed');
    return act(player, message);
  });
}
