import { clock } from '../clock.ts';

interface Track {
  el: HTMLElement;
  keyframes: string;
  ms: number;
}

interface PlayOptions {
  /** 0 plays it until it is stopped */
  times?: number;
  delay?: number;
  done?: () => void;
}

/**
 * A named movement of a layout. Its shape is CSS keyframes; its time is the game's clock, so that it pauses
 * with the game and its end can be relied on. `data-play="t0:shake 400"` on an element puts it into `t0`.
 */
export class Transition {
  timeScale = 1;
  private tracks: Track[] = [];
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
    const animations = this.tracks.flatMap(({ el, keyframes, ms }) => {
      el.style.animation = `${keyframes} ${ms}ms linear paused both`;
      return el.getAnimations();
    });
    let elapsed = -delay;
    let last = clock.time;
    const show = () => {
      for (const animation of animations)
        animation.currentTime = Math.max(0, times === 1 ? elapsed : elapsed % length);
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
}
