/** The stage: an element 750 wide that one transform scales to the page. Everything visible stands on it. */
const DESIGN_WIDTH = 750;
export const DESIGN_HEIGHT = 1334;

/** `showAll` shows the whole design, letter-boxed; `fixedWidth` fills the width, the height follows the screen. */
type ScaleMode = 'showAll' | 'fixedWidth';

class Stage {
  readonly width = DESIGN_WIDTH;
  height = DESIGN_HEIGHT;
  scale = 1;
  el!: HTMLElement;
  private mode: ScaleMode = 'showAll';
  private choose: (ratio: number) => ScaleMode = () => this.mode;
  private pageWidth = 0;
  private pageHeight = 0;

  /** Puts the stage into the page. How it is scaled follows from the page's height divided by its width. */
  open(parent: HTMLElement, choose: (ratio: number) => ScaleMode): void {
    this.choose = choose;
    this.pageWidth = 0;
    this.el = document.createElement('main');
    this.el.id = 'stage';
    parent.append(this.el);
    new ResizeObserver(() => this.fit()).observe(parent);
    this.fit();
    for (const change of ['resize', 'scroll'])
      window.visualViewport?.addEventListener(change, () => this.showUnseen());
  }

  /**
   * How much of the stage a phone's keyboard hides, for styles: `--unseen-below`, and `--unseen-above` where the phone has
   * moved the page to show what is written.
   */
  private showUnseen(): void {
    const { offsetTop, height } = window.visualViewport!;
    const { top, bottom } = this.el.getBoundingClientRect();
    const tell = (name: string, pixels: number) =>
      this.el.style.setProperty(name, `${Math.max(0, Math.round(pixels / this.scale))}px`);
    // some phones leave the page where they have moved it
    if (!document.activeElement?.matches('input, textarea')) window.scrollTo(0, 0);
    tell('--unseen-above', offsetTop - top);
    tell('--unseen-below', bottom - offsetTop - height);
  }

  /** A point of the page, as a touch event gives it, in stage coordinates. */
  toStage(event: { clientX: number; clientY: number }): { x: number; y: number } {
    const box = this.el.getBoundingClientRect();
    return { x: (event.clientX - box.left) / this.scale, y: (event.clientY - box.top) / this.scale };
  }

  private fit(): void {
    const { clientWidth: width, clientHeight: height } = this.el.parentElement!;
    // a keyboard hides a part of the stage, but must not shrink it; another width is a turned device
    const isTurned = width !== this.pageWidth;
    if (!isTurned && height < this.pageHeight && document.activeElement?.matches('input, textarea')) return;
    if (isTurned) this.mode = this.choose(height / width);
    Object.assign(this, { pageWidth: width, pageHeight: height });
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
