import { stage } from '../stage.ts';

export interface Point {
  x: number;
  y: number;
}

interface DragHandlers {
  begin?(at: Point): void;
  /** only once the finger has moved so far that it is no tap */
  move?(at: Point): void;
  /** also outside the element; `moved` tells a drag from a tap */
  end?(at: Point, moved: boolean): void;
}

/** What a finger moves on the stage while it only taps. */
const JITTER = 10;

/**
 * A finger (or the mouse) held on an element, in stage coordinates. The element's `onclick` still answers a
 * tap, and only a tap. To raise it above others set `style.zIndex`; moving it in the page would end the touch.
 */
export function onDrag(el: HTMLElement, { begin, move, end }: DragHandlers): void {
  el.style.touchAction = 'none';
  el.onpointerdown = down => {
    if (!down.isPrimary || down.button) return;
    const start = stage.toStage(down);
    let moved = false;
    const held = new AbortController();
    // on the window, so that it ends wherever the finger leaves, and when the element is taken away meanwhile
    const listen = (type: 'pointermove' | 'pointerup' | 'pointercancel', handler: (at: Point) => void) =>
      window.addEventListener(type, event => event.isPrimary && handler(stage.toStage(event)), held);
    const stop = (at: Point) => {
      held.abort();
      if (moved) swallowClick();
      end?.(at, moved);
    };
    listen('pointermove', at => {
      moved ||= Math.hypot(at.x - start.x, at.y - start.y) > JITTER;
      if (moved) move?.(at);
    });
    listen('pointerup', stop);
    listen('pointercancel', stop);
    begin?.(start);
  };
}

/** A mouse that was dragged clicks as well, at once; a finger does not. */
function swallowClick(): void {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  const stop = (event: Event) => {
    if (event.type === 'click' && event.isTrusted) event.stopPropagation();
    listening.abort();
  };
  window.addEventListener('click', stop, options);
  window.addEventListener('pointerdown', stop, options);
}
