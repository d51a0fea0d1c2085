/**
 * A page switch of a component. Children marked `data-on="c1:0,2"` show on those pages only, and the
 * component carries the page as an attribute (`c1="2"`), so that CSS can follow it too.
 */
export class Controller {
  onChange?: (index: number) => void;
  private index = -1;
  private readonly first: number;
  private readonly el: HTMLElement;
  private readonly name: string;
  private readonly redraw: () => void;

  constructor(el: HTMLElement, name: string, first: number, redraw: () => void) {
    this.el = el;
    this.name = name;
    this.first = first;
    this.redraw = redraw;
    this.selectedIndex = first;
  }

  get selectedIndex(): number {
    return this.index;
  }
  set selectedIndex(index: number) {
    if (index === this.index) return;
    this.index = index;
    this.el.setAttribute(this.name, String(index));
    this.redraw();
    this.onChange?.(index);
  }

  reset(): void {
    this.onChange = undefined;
    this.index = -1;
    this.selectedIndex = this.first;
  }
}
