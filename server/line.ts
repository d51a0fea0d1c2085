/** A bad line to try the game on, as on a train: all that is sent arrives late, but in order; in a tunnel, nothing does. */

/** In ms, from the least to the most. */
type Span = [number, number];
const LATE: Span = [300, 2000];
const TUNNEL: Span = [5000, 15_000];
const OPEN: Span = [20_000, 60_000];

const within = ([least, most]: Span): number => least + Math.random() * (most - least);

let late: Span | undefined;
let tunnel = { begin: 0, end: 0 };

/** How long nothing will pass, in ms. */
function closedFor(): number {
  const now = Date.now();
  if (now >= tunnel.end) {
    const begin = now + within(OPEN);
    tunnel = { begin, end: begin + within(TUNNEL) };
  }
  return now < tunnel.begin ? 0 : tunnel.end - now;
}

/** Makes the line bad. With a number everything is just so many ms late, and there are no tunnels. */
export function slow(ms?: number): void {
  late = ms === undefined ? LATE : [ms, ms];
  tunnel = ms === undefined ? { begin: 0, end: 0 } : { begin: Infinity, end: Infinity };
}

/** Makes it good again, for what is sent from now on; `Way.hurry` brings the rest. */
export function quick(): void {
  late = undefined;
}

/** One direction of a connection. */
export class Way {
  private sent: { due: number; arrive: () => void }[] = [];
  private timer?: NodeJS.Timeout;

  send(arrive: () => void): void {
    this.sent.push({ due: Date.now() + (late ? within(late) : 0), arrive });
    if (this.sent.length === 1) this.hurry();
  }

  /** Brings what may arrive by now. */
  hurry(): void {
    clearTimeout(this.timer);
    while (this.sent.length) {
      const wait = late ? Math.max(this.sent[0].due - Date.now(), closedFor()) : 0;
      if (wait > 0) {
        this.timer = setTimeout(() => this.hurry(), wait);
        return;
      }
      this.sent.shift()!.arrive();
    }
  }

  /** Loses what is still under way. */
  lose(): void {
    this.sent = [];
  }
}
