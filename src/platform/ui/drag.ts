import { stage } from '../stage.ts';

interface Point {
  x: number;
  y: number;
}

interface DragHandlers {
  begin?(at: Point): void;
  move?(at: Point): void;
  end?(at: Point): void;
}

/** A finger (or the mouse) held on an element, in stage coordinates; ends also outside it. */
export function onDrag(el: HTMLElement, handlers: DragHandlers): void {
  el.style.touchAction = 'none';
  el.onpointerdown = event => {
    el.setPointerCapture(event.pointerId);
    handlers.begin?.(stage.toStage(event));
    el.onpointermove = moved => handlers.move?.(stage.toStage(moved));
    el.onpointerup = el.onpointercancel = ended => {
      el.onpointermove = el.onpointerup = el.onpointercancel = null;
      handlers.end?.(stage.toStage(ended));
    };
  };
}
