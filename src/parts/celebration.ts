import { stage } from '../platform/stage.ts';
import type { Component } from '../platform/ui/component.ts';
import { uiRoot } from '../platform/ui/root.ts';
import type { Transition } from '../platform/ui/transition.ts';
import { playSound } from '../shell/SoundManager.ts';
import { WindowType } from '../shell/WindowType.ts';

/** Plays a scene above everything. It takes no touch: the next tap ends it, and does besides what it always does. */
export function playCelebration(scene: Component & { t0: Transition }): void {
  uiRoot.add({ el: scene.el, sortingOrder: WindowType.Sort_FloatText });
  const taps = new AbortController();
  const end = () => {
    taps.abort();
    scene.t0.stop();
    scene.el.remove();
  };
  stage.el.addEventListener('pointerdown', end, { capture: true, signal: taps.signal });
  scene.t0.play({ done: end });
  playSound('success');
}
