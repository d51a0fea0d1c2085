/**
 * The one source of time. Timers, tweens and battles all hang on its frames, so pausing it pauses the
 * game and a test can step through ten seconds at once.
 */
type FrameHandler = (time: number) => void;

const FRAME_MS = 1000 / 60;
/** A frame that comes this much early still counts: displays do not tick at exactly 60 Hz. */
const TOLERANCE_MS = 3;

class Clock {
  /** milliseconds since the client started; goes on while paused, as the world does */
  time = 0;
  paused = false;
  private handlers: FrameHandler[] = [];
  private start = 0;
  private nextFrame = 0;
  private byHand = false;

  /** Calls `handler` once a frame, at most 60 times a second. Answers the way to stop it. */
  onFrame(handler: FrameHandler): () => void {
    this.handlers.push(handler);
    return () => {
      this.handlers = this.handlers.filter(h => h !== handler);
    };
  }

  run(): void {
    this.start = performance.now() - this.time;
    const frame = () => {
      requestAnimationFrame(frame);
      if (this.paused || this.byHand) return;
      const now = performance.now() - this.start;
      // game steps are counted in frames, so a 120 Hz display must not run the game twice as fast
      if (now < this.nextFrame - TOLERANCE_MS) return;
      this.nextFrame = Math.max(this.nextFrame + FRAME_MS, now);
      this.time = now;
      this.tick();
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
  step(ms = FRAME_MS): void {
    this.byHand = true;
    const end = this.time + ms;
    while (this.time < end - 1e-6) {
      this.time = Math.min(end, this.time + FRAME_MS);
      if (!this.paused) this.tick();
    }
  }

  private tick(): void {
    for (const handler of this.handlers) {
      try {
        handler(this.time);
      } catch (error) {
        console.error(error);
      }
    }
  }
}

export const clock = new Clock();
