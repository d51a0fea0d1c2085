/** Where an element stands, as numbers that a tween can move. The pivot is its middle unless CSS says else. */
export class Pose {
  readonly el: HTMLElement;
  #at = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, alpha: 1 };

  constructor(el: HTMLElement) {
    this.el = el;
  }

  get x(): number {
    return this.#at.x;
  }
  set x(value: number) {
    this.#at.x = value;
    this.el.style.translate = `${value}px ${this.#at.y}px`;
  }

  get y(): number {
    return this.#at.y;
  }
  set y(value: number) {
    this.#at.y = value;
    this.el.style.translate = `${this.#at.x}px ${value}px`;
  }

  get scaleX(): number {
    return this.#at.scaleX;
  }
  set scaleX(value: number) {
    this.#at.scaleX = value;
    this.el.style.scale = `${value} ${this.#at.scaleY}`;
  }

  get scaleY(): number {
    return this.#at.scaleY;
  }
  set scaleY(value: number) {
    this.#at.scaleY = value;
    this.el.style.scale = `${this.#at.scaleX} ${value}`;
  }

  /** both axes at once */
  get scale(): number {
    return this.#at.scaleX;
  }
  set scale(value: number) {
    this.#at.scaleX = value;
    this.scaleY = value;
  }

  /** degrees, clockwise */
  get rotation(): number {
    return this.#at.rotation;
  }
  set rotation(value: number) {
    this.#at.rotation = value;
    this.el.style.rotate = `${value}deg`;
  }

  get alpha(): number {
    return this.#at.alpha;
  }
  set alpha(value: number) {
    this.#at.alpha = value;
    this.el.style.opacity = String(value);
  }

  get visible(): boolean {
    return !this.el.hidden;
  }
  set visible(value: boolean) {
    this.el.hidden = !value;
  }

  get onStage(): boolean {
    return this.el.isConnected;
  }

  protected resetPose(): void {
    this.#at = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, alpha: 1 };
  }
}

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
