import { clock } from '../clock.ts';

interface Track {
  el: HTMLElement;
  keyframes: string;
  ms: number;
}

interface PlayOptions {
  /** 0 plays it until it is stopped */
  times?: number;
  /** its first frame shows meanwhile */
  delay?: number;
  done?: () => void;
}

/**
 * A named movement of a component: `data-play="t0:shake 400"` on an element within it puts that into `t0`, and
 * `@keyframes shake` of the package gives its shape. Its time is the game's clock, so that it pauses with the game and its
 * end can be relied on. An effect is a component with one, played once and taken away:
 * `layer.append(fx.el); fx.t0.play({ done: () => fx.el.remove() })`.
 */
export class Transition {
  timeScale = 1;
  private readonly tracks: Track[] = [];
  private stopFrames?: () => void;

  add(track: Track): void {
    this.tracks.push(track);
  }

  get playing(): boolean {
    return this.stopFrames !== undefined;
  }

  play({ times = 1, delay = 0, done }: PlayOptions = {}): void {
    this.stop();
    const length = Math.max(...this.tracks.map(track => track.ms));
    let elapsed = -delay;
    let last = clock.time;
    // A paused animation with a negative delay stands at that point. Kept in the style, it is right again
    // after its element was hidden or off the stage, where a running animation would be lost.
    for (const { el, keyframes, ms } of this.tracks)
      el.style.animation = `${keyframes} ${ms}ms linear both paused`;
    const show = () => {
      const at = times === 1 ? elapsed : elapsed % length;
      for (const { el } of this.tracks) el.style.animationDelay = `${-at}ms`;
    };
    show();
    this.stopFrames = clock.onFrame(time => {
      elapsed += (time - last) * this.timeScale;
      last = time;
      if (times === 0 || elapsed < length * times) return show();
      this.stop();
      done?.();
    });
  }

  /** Back to the layout's own look; `done` does not run. */
  stop(): void {
    this.stopFrames?.();
    this.stopFrames = undefined;
    for (const { el } of this.tracks) el.style.animation = '';
  }

  reset(): void {
    this.stop();
    this.timeScale = 1;
  }
}
