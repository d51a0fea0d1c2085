import { clock } from '../clock.ts';
import { type Ease, stopTweens, tween } from '../tween.ts';
import type { Pose } from './pose.ts';

export interface Place {
  x: number;
  y: number;
  scale: number;
  alpha: number;
}

interface Way {
  from: Place;
  to: Place;
  ms: number;
  ease: Ease;
}

/** The browser goes straight from one to the next: enough of them to look like a curve. */
const SHOTS = 30;

function placeOn({ from, to, ease }: Way, k: number): Place {
  const part = ease(k);
  const at = (key: keyof Place) => from[key] + (to[key] - from[key]) * part;
  return { x: at('x'), y: at('y'), scale: at('scale'), alpha: at('alpha') };
}

/**
 * The movement of something large, such as a window. The browser plays it by itself, so that it goes on smoothly while
 * the page is busy with what the window is to show. Its end is told by the game's clock, as that of a tween.
 */
export class Glide {
  private way?: Way;
  private animation?: Animation;

  constructor(private readonly pose: Pose) {}

  /** where it shows just now */
  get place(): Place {
    const { x, y, scale, alpha } = this.pose;
    const k = this.way ? Number(this.animation?.currentTime ?? this.way.ms) / this.way.ms : 1;
    return k < 1 ? placeOn(this.way!, k) : { x, y, scale, alpha };
  }

  go(way: Way, done: () => void): void {
    this.stop();
    this.way = way;
    const shots = Array.from({ length: SHOTS + 1 }, (_, i) => placeOn(way, i / SHOTS));
    const looks = shots.map(({ x, y, scale, alpha }) => ({
      translate: `${x}px ${y}px`,
      scale: String(scale),
      opacity: String(alpha),
    }));
    this.animation = this.pose.el.animate(looks, way.ms);
    Object.assign(this.pose, way.to);
    this.time = 0;
    tween<Glide>(this, { time: way.ms }, { ms: way.ms, done });
  }

  stop(): void {
    stopTweens(this);
    this.animation?.cancel();
    this.way = undefined;
  }

  get time(): number {
    return 0;
  }
  /** Tests move the game's time by hand. */
  set time(ms: number) {
    if (!clock.byHand || !this.animation) return;
    this.animation.pause();
    this.animation.currentTime = ms;
  }
}
