/**
 * What the player has asked for and the server has yet to answer. Each request is known by itself and ends with the frame
 * that answers it, or once what it changes has changed, whatever else the server tells before, between or not at all.
 */
import { clock } from '../platform/clock.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { TimerManager } from './TimerManager.ts';
import { page } from './windows.ts';

declare module './brings.ts' {
  interface Brings {
    /** the request that the server refuses, by its opcode */
    [NotificationIDs.ID_Refused]: number;
  }
}

/** What becomes of a request while the same one is still under way. */
export type Manner =
  /** It only tells something: nothing answers it but a refusal, and nobody waits for that. */
  | 'say'
  /** It only asks, and may do so again. */
  | 'ask'
  /** It does something, which isn't done again. */
  | 'act'
  /** So does this, but more of it is wanted as soon as the former is answered: another level. */
  | 'raise'
  /** It changes something to and fro, so that the latest of its kind counts: line-up A, then B, then A. */
  | 'set';

/** How a request has ended. */
export type Outcome =
  | 'answered'
  | 'refused'
  /** with its connection: what it was to do may have been done or not */
  | 'lost'
  /** The same was under way already. Whoever has asked for that hears how it ends; this tap has done nothing. */
  | 'repeated'
  /** Nobody waits any longer, and it may be made again. An answer that comes after all still counts. */
  | 'late';

/**
 * What comes so soon after a request may have been on its way before. When something else has come later, the line lives,
 * and the answer has as long again: in a tunnel nothing comes, and what was tapped twice must still be paid once.
 */
export const SOON = 5000;
/** between two questions about the same */
const PAUSE = 1000;

const pause = (ms: number) =>
  new Promise<void>(end => TimerManager.getInstance().doTimer(ms, 1, () => end()));

/** How a request's end is known, besides its refusal. */
export interface Signs {
  /** the frames that may answer it */
  answers?: readonly number[];
  /**
   * What a deed changes, or several things, all of which it changes. That may come later than its reply, and until then nobody
   * knows what the next one costs.
   */
  changes?: () => unknown;
  /** It may have no reply: once that has changed, it is done. */
  isSilent?: boolean;
  /** Asks the server how that stands, again each second until the deed is done. */
  ask?: () => Promise<unknown>;
  /** ms before the first question */
  patience?: number;
}

/**
 * The oldest first, with those that are over and may still have a reply. Each change makes a new list: whoever goes through one
 * may end some.
 */
let requests: Request[] = [];
/** those that are answered just now */
let answered: Request[] = [];
let isLeft = false;
let goesOn = false;

class Request {
  readonly opcode: number;
  readonly body: string;
  readonly manner: Manner;
  readonly signs: Signs;
  /** the one whose answer has asked for this */
  readonly follows: Request | undefined = answered[0];
  readonly over: Promise<Outcome>;
  /** It is over, and all that it brings has come: before, the same isn't done again. */
  isSeen = false;
  /** called then */
  onSeen = () => {};
  /** where the player was when he asked */
  page?: number;
  outcome?: Outcome;
  /** Nothing more will answer it. */
  private isFinished = false;
  private readonly begun = clock.time;
  /** when nobody waits any longer for what is still to come */
  private until = Infinity;
  private former: unknown[];
  private end!: (outcome: Outcome) => void;

  constructor(opcode: number, body: string, manner: Manner, signs: Signs) {
    this.opcode = opcode;
    this.body = body;
    this.manner = manner;
    this.signs = signs;
    this.former = this.state;
    this.over = new Promise(resolve => {
      this.end = resolve;
    });
    this.notePage();
  }

  /** Only when a tap has done all that it does is it known where the player is. */
  notePage(asker: Request | undefined = answered[0]): void {
    queueMicrotask(() => {
      this.page = asker?.page ?? page.now;
    });
  }

  /** Whether somebody waits for its answer. */
  get isDue(): boolean {
    return !this.outcome && this.manner !== 'say';
  }

  /** Its answer has asked for more: who waits for it waits for that, too. */
  private get asksMore(): boolean {
    const more = requests.filter(({ follows }) => follows === this);
    return more.some(({ isDue, asksMore }) => isDue || asksMore);
  }

  private get state(): unknown[] {
    return [this.signs.changes?.()].flat();
  }

  private hasChanged(): boolean {
    const { state } = this;
    // to be told for the first time is no change
    this.former = this.former.map((value, i) => value ?? state[i]);
    return state.every((value, i) => value !== this.former[i]);
  }

  /**
   * Once it has been sent: finds out how it stands, until that is known. A server that works on several requests at once may
   * answer before it has done the deed.
   */
  async inquire(): Promise<void> {
    const { ask, patience } = this.signs;
    if (patience) await pause(patience);
    while (ask && !this.isSeen) {
      await ask();
      await pause(PAUSE);
    }
  }

  /** Something else has come. */
  doubt(): void {
    if (this.isSeen || this.until < Infinity || clock.time - this.begun < SOON) return;
    // nobody has refused what was only said
    if (this.manner === 'say') this.finish('answered');
    else this.limit();
  }

  /** Its reply has come, or none will. What it has changed may come later. */
  finish(outcome: Outcome): void {
    if (!this.isFinished && !this.isSeen) this.limit();
    this.isFinished = true;
    this.outcome = outcome;
    this.look();
  }

  private limit(): void {
    this.until = clock.time + SOON;
    TimerManager.getInstance().doTimer(SOON, 1, this.look, this);
  }

  /** Says what follows from all that, whenever something has come or the time is over. */
  look(): void {
    if (!this.isSeen) this.settle();
    // a reply that may still come belongs to the page where the player was
    if (this.isSeen && this.isFinished && !this.asksMore) drop(this);
  }

  private settle(): void {
    const { changes, isSilent } = this.signs;
    const isLate = clock.time >= this.until;
    const isKnown = !changes || this.hasChanged();
    if (isSilent && isKnown) this.outcome ??= 'answered';
    if (isLate) this.outcome ??= 'late';
    if (!this.outcome || this.asksMore) return;
    this.end(this.outcome);
    // what is set may have been so before, and of what has failed nothing more is awaited
    this.isSeen = isKnown || isLate || this.manner === 'set' || this.outcome !== 'answered';
    if (this.isSeen) {
      TimerManager.getInstance().remove(this.look, this);
      this.onSeen();
    }
    this.follows?.look();
  }
}

function drop(request?: Request): void {
  requests = requests.filter(other => other !== request);
}

/** Whether what a screen has shown with the tap, and not with the answer, is to be undone. */
export const hasFailed = (outcome: Outcome): boolean => outcome === 'refused' || outcome === 'lost';

/** Asks anew for what a deed has changed, once it is done: a server may work on two requests at once. */
export async function thenAsk(over: Promise<Outcome>, ask: () => void): Promise<void> {
  if ((await over) === 'answered') ask();
}

/** For requests that differ but change the same thing: what this answers with does one at a time to each. */
export function oneAtATime(): (act: () => Promise<Outcome>, thing?: unknown) => Promise<Outcome> {
  const inWork = new Set<unknown>();
  return async (act, thing) => {
    if (inWork.has(thing)) return 'repeated';
    inWork.add(thing);
    const outcome = await act();
    inWork.delete(thing);
    return outcome;
  };
}

/** Does what belongs to these requests: whoever has left the page on which he asked is led nowhere by it. */
function answer(asked: Request[], act: () => void): void {
  answered = asked;
  isLeft = asked.length > 0 && asked[0].page !== page.now;
  try {
    act();
  } finally {
    if (!isLeft) for (const request of asked) request.page = page.now;
    answered = [];
    isLeft = false;
  }
}

/** Of several with one opcode the oldest is answered first; one for which nobody waits only if there is no other. */
function next(opcode: number): Request | undefined {
  const alike = requests.filter(request => request.opcode === opcode);
  return alike.find(({ isDue }) => isDue) ?? alike[0];
}

export const underWay = {
  /** whether the server owes an answer */
  get any(): boolean {
    return requests.some(({ isDue }) => isDue);
  },

  /** How the same request ends, if it is still being done. The player may have come back to ask for it again. */
  same(opcode: number, bytes: Uint8Array | null, manner: Manner): Promise<Outcome> | undefined {
    if (manner === 'ask' || manner === 'say') return undefined;
    const alike = requests.filter(request => !request.isSeen && request.opcode === opcode);
    const same = (manner === 'set' ? alike.slice(-1) : alike).find(({ body }) => body === String(bytes));
    same?.notePage();
    // a line-up that is being saved will be saved, but what is being bought is bought once
    return manner === 'set' ? same?.over : same?.over.then(() => 'repeated');
  },

  begin(opcode: number, bytes: Uint8Array | null, manner: Manner, signs: Signs): Request {
    const request = new Request(opcode, String(bytes), manner, signs);
    // a late answer now counts for this one
    drop(requests.find(former => former.opcode === opcode && former.isSeen));
    requests = [...requests, request];
    return request;
  },

  /** Ends once all is over that `ask` asks for. */
  async during(ask: () => void): Promise<void> {
    const before = new Set(requests);
    ask();
    await Promise.all(
      requests.filter(request => !before.has(request) && request.isDue).map(({ over }) => over),
    );
  },

  /** Handles what has come from the server. An answer may lead the player to another page, such as to a battle. */
  read(opcode: number, handle: () => void): void {
    const asked = requests.filter(request => request.signs.answers?.includes(opcode));
    const oldest = asked.filter(request => next(request.opcode) === request);
    for (const request of requests) if (!oldest.includes(request)) request.doubt();
    goesOn = false;
    try {
      answer(oldest, handle);
    } finally {
      if (!goesOn) for (const request of oldest) request.finish('answered');
      for (const request of requests) request.look();
    }
  },

  /** For an answer that comes in several frames, of which this isn't the last, and for news of others. */
  goOn(): void {
    goesOn = true;
  },

  /** Whether the player had left the page on which he asked for what the server answers just now. */
  get isLeft(): boolean {
    return isLeft;
  },

  refuse(opcode: number): void {
    const request = next(opcode);
    request?.finish('refused');
    answer(request ? [request] : [], () => sendNotification(NotificationIDs.ID_Refused, opcode));
  },

  /** Nobody waits any longer: the player has left, or comes in anew. */
  forget(): void {
    for (const request of requests) request.finish('late');
  },

  /** With the connection went the answers: whoever counts on one must not go on as if it had been done. */
  lose(): void {
    const lost = requests.filter(({ outcome }) => !outcome);
    for (const request of lost) request.finish('lost');
    underWay.forget();
    for (const { opcode } of lost) sendNotification(NotificationIDs.ID_Refused, opcode);
  },
};
