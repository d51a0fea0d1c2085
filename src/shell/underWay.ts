/**
 * What the player has asked for and the server has yet to answer. The server answers in order: a heartbeat goes out behind
 * all that one tap asks for, and with the heartbeat's answer all of that is answered too, by a reply, by news or by a
 * refusal.
 */
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { page } from './windows.ts';

declare module './brings.ts' {
  interface Brings {
    /** the request that the server refuses, by its opcode */
    [NotificationIDs.ID_Refused]: number;
  }
}

/** What becomes of a request while the same one is still under way. */
export type Manner =
  /** It only asks or says something, and may do so again. */
  | 'ask'
  /** It does something, which isn't done again. */
  | 'act'
  /** So does this, but more of it is wanted as soon as the former is answered: another level. */
  | 'raise'
  /** It changes something to and fro, so that the latest of its kind counts: line-up A, then B, then A. */
  | 'set';

/** What one tap has asked for, or the answer to another. */
class Round {
  readonly requests: { opcode: number; body: string }[] = [];
  readonly ends = new Set<() => void>();
  /** where the player was when he tapped; known once the heartbeat is on its way */
  page?: number;
  /** the round whose answer has asked for more */
  readonly follows?: Round;

  constructor(follows?: Round) {
    this.follows = follows;
  }
}

/** The oldest first. Only the last one may still lack its heartbeat. */
const rounds: Round[] = [];
/** that of the latest request, also when it had been on its way already */
let latest: Round | undefined;
let isReading = false;
let isLeft = false;

/** The round to which another request belongs. */
function current(): Round {
  const last = rounds.at(-1);
  if (last && last.page === undefined) return last;
  const round = new Round(isReading ? rounds[0] : undefined);
  rounds.push(round);
  return round;
}

function finish(lost: Round[]): void {
  for (const end of lost.flatMap(({ ends }) => [...ends])) end();
}

export const underWay = {
  /** whether the server owes the answer to a heartbeat */
  get any(): boolean {
    return rounds[0]?.page !== undefined;
  },

  /** whether something waits for a heartbeat behind it */
  get needsBeat(): boolean {
    return rounds.length > 0 && rounds.at(-1)!.page === undefined;
  },

  /** Answers whether a request is to be sent. */
  begin(opcode: number, bytes: Uint8Array | null, manner: Manner): boolean {
    const body = String(bytes);
    const alike = rounds
      .flatMap(round => round.requests.map(request => ({ ...request, round })))
      .filter(request => request.opcode === opcode);
    const same = (manner === 'set' ? alike.slice(-1) : alike).find(request => request.body === body);
    const isNew = manner === 'ask' || !same;
    latest = isNew ? current() : same.round;
    if (isNew) latest.requests.push({ opcode, body });
    return isNew;
  },

  /** A heartbeat goes out. */
  beat(): void {
    const round = current();
    round.page = round.follows?.page ?? page.now;
  },

  /** The oldest heartbeat has its answer. Who waits for more than one answer goes on waiting. */
  answered(): void {
    if (!underWay.any) return;
    const round = rounds.shift()!;
    const next = rounds.find(({ follows }) => follows === round);
    for (const end of round.ends) {
      if (next) next.ends.add(end);
      else end();
    }
  },

  /** Calls `end` once the latest request is answered, or lost with the connection. */
  whenAnswered(end: () => void): void {
    if (latest && rounds.includes(latest)) latest.ends.add(end);
    else end();
  },

  /** Handles what has come from the server. An answer may lead the player to another page, such as to a battle. */
  read(handle: () => void): void {
    const asked = underWay.any ? rounds[0] : undefined;
    isReading = true;
    isLeft = !!asked && asked.page !== page.now;
    try {
      handle();
    } finally {
      if (asked && !isLeft) asked.page = page.now;
      isReading = false;
      isLeft = false;
    }
  },

  /** Whether the player had left the page on which he asked for what the server answers just now. */
  get isLeft(): boolean {
    return isLeft;
  },

  /** Nobody waits any longer. */
  forget(): void {
    finish(rounds.splice(0));
  },

  /** With the connection went the answers: whoever counts on one must not go on as if it had been done. */
  lose(): void {
    const lost = rounds.splice(0);
    // first, as the server's refusals come before the answer to the heartbeat behind them
    for (const { opcode } of lost.flatMap(({ requests }) => requests))
      sendNotification(NotificationIDs.ID_Refused, opcode);
    finish(lost);
  },
};
