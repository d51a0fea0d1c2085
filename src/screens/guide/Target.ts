import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import type { Box } from './arrange.ts';

/** So long it must have stood still: its window may slide in, its list may still fill. */
const REST_MS = 100;
/** How far it may stir while it stands still, as a chest that beckons. */
const STIR = 16;

/** Keeps an eye on the element that the guide points at. */
export class Target {
  /** the row of a list that it belongs to, which says what it is about */
  row?: Box;
  private latest?: Box;
  private place?: Box;
  private restsSince = 0;

  constructor(private readonly find: () => HTMLElement | undefined) {}

  /** Where it stands, asked at every frame; nothing as long as it isn't there or is on its way. */
  look(): Box | undefined {
    const el = this.find();
    const box = el && !el.closest('[inert], [data-moves]') ? boxOf(el) : undefined;
    if (!el || !box || !isOnStage(box)) {
      this.latest = this.place = undefined;
      return undefined;
    }
    if (!this.latest || distance(box, this.latest) > 1) this.restsSince = clock.time;
    this.latest = box;
    const rests = clock.time - this.restsSince >= REST_MS;
    if (this.place && distance(box, this.place) <= (rests ? 1 : STIR)) return this.place;
    this.place = rests && !scrollTo(el) ? box : undefined;
    const row = el.closest('[data-row] > *');
    this.row = row ? boxOf(row) : undefined;
    return this.place;
  }
}

function boxOf(el: Element): Box {
  const { left, top, width, height } = el.getBoundingClientRect();
  const { scale } = stage;
  return { ...stage.toStage({ clientX: left, clientY: top }), width: width / scale, height: height / scale };
}

/** What is hidden has no size. */
const isOnStage = ({ x, y, width, height }: Box) =>
  width > 0 && x < stage.width && y < stage.height && x + width > 0 && y + height > 0;

const distance = (a: Box, b: Box) =>
  Math.max(...(Object.keys(a) as (keyof Box)[]).map(key => Math.abs(a[key] - b[key])));

/** Brings it into view in the list that it stands in; answers whether that had to move. */
function scrollTo(el: HTMLElement): boolean {
  const view = el.parentElement?.closest<HTMLElement>('.scroll');
  if (!view) return false;
  const [thing, seen] = [boxOf(el), boxOf(view)];
  const { scrollTop, scrollLeft } = view;
  view.scrollTop += overhang(thing.y, thing.height, seen.y, seen.height);
  view.scrollLeft += overhang(thing.x, thing.width, seen.x, seen.width);
  return view.scrollTop !== scrollTop || view.scrollLeft !== scrollLeft;
}

/** How far something stands out of a view, at its beginning (negative) or its end. */
const overhang = (at: number, size: number, from: number, room: number) =>
  Math.min(0, at - from) || Math.max(0, Math.min(at - from, at + size - from - room));
