/**
 * A page switch of a component, declared by `data-controllers="c1 cQuality:2"` on its template (the number is
 * the first page). Children marked `data-on="c1:0,2"` show on those pages only. The component carries the page
 * as an attribute (`c1="2"`), so that CSS can follow it too; that attribute is the page, there is no copy.
 */
export class Controller {
  /** not called for the page that is shown already */
  onChange?: (index: number) => void;
  private readonly el: HTMLElement;
  private readonly name: string;
  private readonly redraw: () => void;

  constructor(el: HTMLElement, name: string, first: string, redraw: () => void) {
    this.el = el;
    this.name = name;
    this.redraw = redraw;
    el.setAttribute(name, first);
  }

  get selectedIndex(): number {
    return Number(this.el.getAttribute(this.name));
  }
  set selectedIndex(index: number) {
    if (index === this.selectedIndex) return;
    this.el.setAttribute(this.name, String(index));
    this.redraw();
    this.onChange?.(index);
  }

  reset(): void {
    this.onChange = undefined;
  }
}
