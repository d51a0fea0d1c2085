/** The stage: an element 750 wide that one transform scales to the page. Everything visible stands on it. */
export const DESIGN_WIDTH = 750;
export const DESIGN_HEIGHT = 1334;

/** `showAll` shows the whole design, letter-boxed; `fixedWidth` fills the width, the height follows the screen. */
export type ScaleMode = 'showAll' | 'fixedWidth';

class Stage {
  readonly width = DESIGN_WIDTH;
  height = DESIGN_HEIGHT;
  scale = 1;
  el!: HTMLElement;
  private mode: ScaleMode = 'showAll';
  private choose: (ratio: number) => ScaleMode = () => this.mode;
  private pageWidth = 0;

  /** Puts the stage into the page. How it is scaled follows from the page's height divided by its width. */
  open(parent: HTMLElement, choose: (ratio: number) => ScaleMode): void {
    this.choose = choose;
    this.pageWidth = 0;
    this.el = document.createElement('main');
    this.el.id = 'stage';
    parent.append(this.el);
    new ResizeObserver(() => this.fit()).observe(parent);
    this.fit();
  }

  /** A point of the page, as a touch event gives it, in stage coordinates. */
  toStage(event: { clientX: number; clientY: number }): { x: number; y: number } {
    const box = this.el.getBoundingClientRect();
    return { x: (event.clientX - box.left) / this.scale, y: (event.clientY - box.top) / this.scale };
  }

  private fit(): void {
    const { clientWidth: width, clientHeight: height } = this.el.parentElement!;
    // another width is a turned device; a smaller height may be a keyboard, which must not shrink the stage
    if (width !== this.pageWidth) this.mode = this.choose(height / width);
    this.pageWidth = width;
    const byWidth = width / DESIGN_WIDTH;
    this.scale = this.mode === 'showAll' ? Math.min(byWidth, height / DESIGN_HEIGHT) : byWidth;
    this.height = this.mode === 'showAll' ? DESIGN_HEIGHT : Math.round(height / this.scale);
    const left = Math.round((width - DESIGN_WIDTH * this.scale) / 2);
    const top = Math.round((height - this.height * this.scale) / 2);
    this.el.style.height = `${this.height}px`;
    this.el.style.transform = `translate(${left}px, ${top}px) scale(${this.scale})`;
  }
}

export const stage = new Stage();
