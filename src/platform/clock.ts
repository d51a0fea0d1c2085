/**
 * The one source of time. Timers, tweens, transitions and battles all hang on its steps, so pausing it pauses
 * the game, and a test moves ten seconds on by `clock.step(10_000)`. Nothing else keeps time: no `setTimeout`,
 * and nothing depends on the end of a CSS animation.
 */
type FrameHandler = (time: number) => void;

const STEP_MS = 1000 / 60;
/** A display's frame that comes this much early still counts: none ticks at exactly 60 Hz. */
const TOLERANCE_MS = 3;
/** Numbers of this kind add up without error, so that what takes 500 ms is over after a test's 500 ms. */
const exact = (ms: number) => Math.round(ms * 64) / 64;

export class Clock {
  /** milliseconds since the client started; goes on while paused, as the world does */
  time = 0;
  paused = false;
  private readonly handlers = new Set<FrameHandler>();
  private once = new Set<() => void>();
  private next = 0;
  private byHand = false;

  /** Calls `handler` at every step, 60 times a second. Answers the way to stop it. */
  onFrame(handler: FrameHandler): () => void {
    this.handlers.add(handler);
    return () => this.handlers.delete(handler);
  }

  /** Calls `handler` once, at the next step, however often it is asked to. */
  onNextFrame(handler: () => void): void {
    this.once.add(handler);
  }

  run(): void {
    const start = performance.now() - this.time;
    const frame = () => {
      requestAnimationFrame(frame);
      if (this.paused || this.byHand) return;
      const now = performance.now() - start;
      // Battles count steps, not milliseconds: a 120 Hz display must not run them twice as fast, nor a phone
      // that saves power, at 30 Hz, half as fast. What a longer stall loses stays lost.
      this.next = Math.max(this.next, now - 2 * STEP_MS);
      while (this.next <= now + TOLERANCE_MS) {
        this.time = this.next;
        this.next += STEP_MS;
        this.tick();
      }
    };
    requestAnimationFrame(frame);
  }

  pause(): void {
    this.paused = true;
  }

  resume(): void {
    this.paused = false;
  }

  /** For tests: from the first call on, time moves only by these steps. */
  step(ms = STEP_MS): void {
    this.byHand = true;
    const end = exact(this.time + ms);
    while (this.time < end) {
      this.time = Math.min(end, exact(this.time + STEP_MS));
      if (!this.paused) this.tick();
    }
  }

  private tick(): void {
    for (const handler of this.handlers) attempt(() => handler(this.time));
    const { once } = this;
    this.once = new Set();
    for (const handler of once) attempt(handler);
  }
}

function attempt(act: () => void): void {
  try {
    act();
  } catch (error) {
    console.error(error);
  }
}

export const clock = new Clock();
