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

/** by name */
const known = new Map<string, Keyframe[]>();

/**
 * A movement of that name in the styles, as an animation object takes it. Moved through its style, which is simpler,
 * an element costs the browser three times as much a frame, and a battle moves dozens.
 */
function keyframesOf(name: string): Keyframe[] {
  const found = known.get(name);
  if (found) return found;
  // a package's styles stand in the page; a linked sheet, which an app or an extension may add, need not let us read it
  const sheets = [...document.styleSheets].filter(({ href }) => !href);
  const rules = sheets.flatMap(({ cssRules }) => [...cssRules]);
  const rule = rules.findLast(rule => rule instanceof CSSKeyframesRule && rule.name === name);
  const frames = [...((rule as CSSKeyframesRule | undefined)?.cssRules ?? [])].flatMap(frame => {
    const { keyText, style } = frame as CSSKeyframeRule;
    const declarations = style.cssText.split('; ').map(text => text.replace(/;$/, '').split(/:\s*(.*)/s));
    const look = Object.fromEntries(declarations.map(([key, value]) => [propertyOf(key), value]));
    return keyText.split(',').map(at => ({ ...look, offset: Number.parseFloat(at) / 100 }));
  });
  frames.sort((one, other) => one.offset - other.offset);
  known.set(name, frames);
  return frames;
}

function propertyOf(key: string): string {
  if (key === 'animation-timing-function') return 'easing';
  return key.startsWith('--') ? key : key.replace(/-(\w)/g, (_, letter) => letter.toUpperCase());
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
  private animations: Animation[] = [];
  private stopFrames?: () => void;

  add(track: Track): void {
    this.tracks.push(track);
  }

  get playing(): boolean {
    return this.animations.length > 0;
  }

  play({ times = 1, delay = 0, done }: PlayOptions = {}): void {
    this.stop();
    this.animations = this.tracks.map(({ el, keyframes, ms }) => {
      const animation = el.animate(keyframesOf(keyframes), { duration: ms, fill: 'both' });
      animation.pause();
      return animation;
    });
    const length = Math.max(...this.tracks.map(track => track.ms));
    let elapsed = -delay;
    let last = clock.time;
    const show = () => {
      const at = times === 1 ? elapsed : elapsed % length;
      for (const animation of this.animations) animation.currentTime = at;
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
    for (const animation of this.animations.splice(0)) animation.cancel();
  }

  reset(): void {
    this.stop();
    this.timeScale = 1;
  }
}
