/**
 * Where an element stands and how it looks, as properties that code and tweens can set. Components are poses;
 * `pose(el)` gives one for a plain element of a layout.
 *
 * `x` and `y` count from the place that the layout gives. For coordinates of the parent, the layout places the
 * element with `position: absolute; left: 0; top: 0`. The pivot is the middle; `transform-origin` moves it.
 * To raise one above its siblings set `el.style.zIndex`: moving it in the page would end a touch on it.
 *
 * All of it is kept in the element's own style, so an element put back to its layout's state is back in place.
 */
export class Pose {
  readonly el: HTMLElement;

  constructor(el: HTMLElement) {
    this.el = el;
  }

  get x(): number {
    return numbers(this.el.style.translate)[0] ?? 0;
  }
  set x(value: number) {
    this.el.style.translate = `${value}px ${this.y}px`;
  }

  get y(): number {
    return numbers(this.el.style.translate)[1] ?? 0;
  }
  set y(value: number) {
    this.el.style.translate = `${this.x}px ${value}px`;
  }

  /** as it is laid out; 0 while it is not on the stage */
  get width(): number {
    return this.el.offsetWidth;
  }
  set width(value: number) {
    this.el.style.width = `${value}px`;
  }

  get height(): number {
    return this.el.offsetHeight;
  }
  set height(value: number) {
    this.el.style.height = `${value}px`;
  }

  get scaleX(): number {
    return numbers(this.el.style.scale)[0] ?? 1;
  }
  set scaleX(value: number) {
    this.el.style.scale = `${value} ${this.scaleY}`;
  }

  get scaleY(): number {
    const [x = 1, y = x] = numbers(this.el.style.scale);
    return y;
  }
  set scaleY(value: number) {
    this.el.style.scale = `${this.scaleX} ${value}`;
  }

  /** both axes at once */
  get scale(): number {
    return this.scaleX;
  }
  set scale(value: number) {
    this.el.style.scale = String(value);
  }

  /** degrees, clockwise */
  get rotation(): number {
    return numbers(this.el.style.rotate)[0] ?? 0;
  }
  set rotation(value: number) {
    this.el.style.rotate = `${value}deg`;
  }

  get alpha(): number {
    return numbers(this.el.style.opacity)[0] ?? 1;
  }
  set alpha(value: number) {
    this.el.style.opacity = String(value);
  }

  get visible(): boolean {
    return !this.el.hidden;
  }
  set visible(value: boolean) {
    this.el.hidden = !value;
  }

  /** whether it and what it holds take touches; if not, they go to what lies below */
  get touchable(): boolean {
    return !this.el.inert;
  }
  set touchable(value: boolean) {
    this.el.inert = !value;
  }

  /** shown without colour */
  get grayed(): boolean {
    return this.el.classList.contains('grayed');
  }
  set grayed(value: boolean) {
    this.el.classList.toggle('grayed', value);
  }

  /** if not: without colour and not touchable */
  get enabled(): boolean {
    return this.touchable;
  }
  set enabled(value: boolean) {
    this.touchable = value;
    this.grayed = !value;
  }

  get onStage(): boolean {
    return this.el.isConnected;
  }
}

const numbers = (style: string): number[] => (style ? style.split(' ').map(Number.parseFloat) : []);

const poses = new WeakMap<HTMLElement, Pose>();

/** The pose of a plain element of a layout; always the same one for the same element. */
export function pose(el: HTMLElement): Pose {
  let known = poses.get(el);
  if (!known) {
    known = new Pose(el);
    poses.set(el, known);
  }
  return known;
}
