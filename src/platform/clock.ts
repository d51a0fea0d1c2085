/**
 * The one source of time. Timers, tweens, transitions and battles all hang on its steps, so pausing it pauses
 * the game, and a test moves ten seconds on by `clock.step(10_000)`. Nothing depends on the end of a CSS animation; only
 * double taps, and what waits for an idle moment, go by the world's time.
 */
type FrameHandler = (time: number) => void;

const STEP_MS = 1000 / 60;
/**
 * While nothing moves, no frame is asked for and the steps of so many milliseconds come at once. A browser that draws
 * no frames for us leaves the living pictures to the graphics chip, and the phone stays cool.
 */
const REST_MS = 50;
/** A display's frame that comes this much early still counts: none ticks at exactly 60 Hz. */
const TOLERANCE_MS = 3;
/** Numbers of this kind add up without error, so that what takes 500 ms is over after a test's 500 ms. */
const exact = (ms: number) => Math.round(ms * 64) / 64;

export class Clock {
  paused = false;
  /** moved by a test */
  byHand = false;
  private readonly handlers = new Set<FrameHandler>();
  private once = new Set<() => void>();
  /** those of `handlers` that move something */
  private readonly moving = new Set<FrameHandler>();
  private stepTime = 0;
  private next = 0;
  private start = 0;
  private resting = false;
  /** ends the rest */
  private timer?: ReturnType<typeof setTimeout>;

  /** milliseconds since the client started; goes on while paused, as the world does */
  get time(): number {
    return this.resting && !this.byHand ? performance.now() - this.start : this.stepTime;
  }

  /** Calls `handler` at every step, 60 times a second, for what counts time. Answers the way to stop it. */
  onStep(handler: FrameHandler): () => void {
    this.handlers.add(handler);
    return () => this.handlers.delete(handler);
  }

  /** The same for what moves: as long as it goes on, each step has a frame of its own. */
  onFrame(handler: FrameHandler): () => void {
    this.moving.add(handler);
    this.wake();
    const stop = this.onStep(handler);
    return () => {
      this.moving.delete(handler);
      stop();
    };
  }

  /** Calls `handler` once, at the next step, however often it is asked to. */
  onNextFrame(handler: () => void): void {
    this.once.add(handler);
    this.wake();
  }

  run(): void {
    this.start = performance.now() - this.stepTime;
    requestAnimationFrame(this.frame);
  }

  private readonly frame = (): void => {
    this.timer = undefined;
    const now = performance.now() - this.start;
    const rested = this.resting ? REST_MS : 0;
    this.resting = false;
    if (!this.paused && !this.byHand) {
      // Battles count steps, not milliseconds: a 120 Hz display must not run them twice as fast, nor a phone
      // that saves power, at 30 Hz, half as fast. What a longer stall loses stays lost.
      this.next = Math.max(this.next, now - rested - 2 * STEP_MS);
      while (this.next <= now + TOLERANCE_MS) {
        this.stepTime = this.next;
        this.next += STEP_MS;
        this.tick();
      }
    }
    this.resting = !this.moving.size && !this.once.size;
    if (this.resting) this.timer = setTimeout(this.frame, REST_MS);
    else requestAnimationFrame(this.frame);
  };

  private wake(): void {
    if (!this.timer) return;
    clearTimeout(this.timer);
    this.timer = undefined;
    requestAnimationFrame(this.frame);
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
    const end = exact(this.stepTime + ms);
    while (this.stepTime < end) {
      this.stepTime = Math.min(end, exact(this.stepTime + STEP_MS));
      if (!this.paused) this.tick();
    }
  }

  private tick(): void {
    for (const handler of this.handlers) attempt(() => handler(this.stepTime));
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
