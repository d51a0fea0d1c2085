/**
 * The kit's own elements, for layouts and for `document.createElement`. Everything else is plain HTML:
 * - a button: `button.onclick`, `.disabled`; a check or radio: `<input type="checkbox">`, or a list with a choice
 * - a text: `.textContent`, line breaks by `white-space: pre-line`, a stroke by `-webkit-text-stroke`; its size
 *   once it is on the stage: `.offsetWidth` and `.offsetHeight` (with `width: max-content` that of the text)
 * - an input: `.value`, `maxlength`, `.onchange` (left or confirmed), `.oninput` (also within an IME: see
 *   `event.isComposing`), `onEnter` (enter.ts); `inputmode="numeric"` takes whole numbers only
 * - a drop-down: `select.replaceChildren(new Option('万', '10000'), …)`, `.value`, `.onchange`
 */
import { clock } from '../clock.ts';
import { resources } from '../resources.ts';
import { parseMarkup } from './markup.ts';
import { stillOf } from './stills.ts';

/** Rules are tested without a page, where there are no elements to extend. */
const Base = globalThis.HTMLElement ?? (class {} as unknown as typeof HTMLElement);
const SVG = 'http://www.w3.org/2000/svg';

/** Images that nothing shows, by their address: to have one look for another file costs more than to put it away. */
const spare = new Map<string, HTMLImageElement>();

/** Pictures whose file has not come: another may stand in for it. */
const missing = new Set<Pic>();

/** Asks for such files again: for those of a window when it opens, for all in view once the line is back. */
export function askForMissing(within: HTMLElement): void {
  for (const pic of missing) if (within.contains(pic)) pic.askAgain();
}

function imageOf(address: string): HTMLImageElement {
  const img = new Image();
  img.src = address;
  img.alt = '';
  img.draggable = false;
  return img;
}

/**
 * `<ui-pic>`: a picture by its address: "ui://Package/item", an image file's ("resource/hero/…"), or the key of one,
 * which is loaded when it is not there yet; '' shows none.
 */
export class Pic extends Base {
  static observedAttributes = ['src'];
  #shown = '';

  get url(): string {
    return this.getAttribute('src') ?? '';
  }
  set url(value: string) {
    if (value !== this.url) this.setAttribute('src', value);
  }

  /** shown without colour */
  set grayed(value: boolean) {
    this.classList.toggle('grayed', value);
  }

  /** What it shows stays until the file comes. */
  askAgain(): void {
    const { url } = this;
    missing.delete(this);
    const img = this.querySelector('img');
    if (img) img.src = url.includes('/') ? url : resources.get<string>(url)!;
    else void this.#load(url);
  }

  attributeChangedCallback(): void {
    // Before the next frame, but not at once: a row that is reset and filled with the same picture keeps it.
    queueMicrotask(() => this.#draw());
  }

  #draw(): void {
    const { url } = this;
    if (url === this.#shown) return;
    this.#shown = url;
    if (missing.delete(this)) this.replaceChildren();
    const still = url.startsWith('ui://') && this.closest('[data-virtual]') && stillOf(url.slice(5));
    if (still) this.#showFile(still);
    else if (url.startsWith('ui://')) this.#showSymbol(url.slice(5));
    else if (url.includes('/')) this.#showFile(url);
    else {
      this.replaceChildren();
      if (url) void this.#load(url);
    }
  }

  // a list scrolls through pictures of one kind: the element stays, and only shows another

  #showSymbol(id: string): void {
    const known = this.querySelector('use');
    const use = known ?? document.createElementNS(SVG, 'use');
    use.setAttribute('href', `#${id}`);
    if (known) return;
    const svg = document.createElementNS(SVG, 'svg');
    svg.append(use);
    this.replaceChildren(svg);
  }

  #showFile(address: string): void {
    const former = this.firstElementChild;
    if (former instanceof HTMLImageElement) spare.set(former.getAttribute('src')!, former);
    const kept = spare.get(address);
    spare.delete(address);
    // its file may have failed while nothing showed it
    const isLost = kept?.complete && !kept.naturalWidth;
    this.replaceChildren(kept && !isLost ? kept : imageOf(address));
  }

  async #load(key: string): Promise<void> {
    const isThere = await resources.load(key);
    if (key !== this.#shown) return;
    if (isThere) this.#showFile(resources.get<string>(key)!);
    else missing.add(this);
  }
}

/** `<ui-text>`: a text in which the game's own markup counts. */
export class RichText extends Base {
  /** without its tags */
  get text(): string {
    return this.textContent ?? '';
  }
  set text(value: string) {
    this.replaceChildren(
      ...parseMarkup(value).map(({ text, color, size }) => {
        if (!color && !size) return text;
        const span = document.createElement('span');
        span.textContent = text;
        if (color) span.style.color = color;
        if (size) span.style.fontSize = `${size}px`;
        return span;
      }),
    );
  }
}

/** `<ui-bar>`: a progress bar. A tween can move its `value`; its title is "value/max" unless one is set. */
export class Bar extends Base {
  static observedAttributes = ['value', 'max', 'title-text'];

  get value(): number {
    return Number(this.getAttribute('value') ?? 0);
  }
  set value(value: number) {
    this.setAttribute('value', String(value));
  }
  get max(): number {
    return Number(this.getAttribute('max') ?? 100);
  }
  set max(value: number) {
    this.setAttribute('max', String(value));
  }
  /** '' shows no title */
  set titleText(value: string) {
    this.setAttribute('title-text', value);
  }

  attributeChangedCallback(): void {
    const { value, max } = this;
    const part = max > 0 ? Math.min(1, Math.max(0, value / max)) : 0;
    this.style.setProperty('--part', String(part));
    this.dataset.title = this.getAttribute('title-text') ?? `${Math.round(value)}/${max}`;
  }
}

const twoDigits = (n: number) => String(Math.floor(n)).padStart(2, '0');
const clockTime = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':');

/**
 * `<ui-time>`: the time that is left until `until`, on the server's clock. It goes on by itself while it is on the
 * stage, and stops when a row is used again.
 */
export class Countdown extends Base {
  static observedAttributes = ['until'];
  /** the server's clock, in seconds */
  static now = () => Date.now() / 1000;
  /** how the seconds that are left are written */
  show = clockTime;
  onend?: () => void;
  #stop?: () => void;

  get until(): number {
    return Number(this.getAttribute('until') ?? 0);
  }
  set until(seconds: number) {
    this.setAttribute('until', String(seconds));
  }

  get #left(): number {
    return Math.max(0, Math.ceil(this.until - Countdown.now()));
  }

  connectedCallback(): void {
    this.#run();
  }
  disconnectedCallback(): void {
    this.#stop?.();
  }
  attributeChangedCallback(): void {
    if (this.hasAttribute('until')) return this.#run();
    this.#stop?.();
    Object.assign(this, { show: clockTime, onend: undefined });
  }

  #run(): void {
    this.#stop?.();
    if (!this.isConnected || !this.hasAttribute('until')) return;
    let shown = -1;
    const tell = () => {
      if (this.#left !== shown) this.textContent = this.show(this.#left);
      shown = this.#left;
    };
    tell();
    const begun = clock.time;
    this.#stop = clock.onStep(time => {
      tell();
      // what begins at the end of another ends a step later at the earliest: in this one they could go on for ever
      if (shown || time === begun) return;
      this.#stop?.();
      this.onend?.();
    });
  }
}

declare global {
  interface HTMLElementTagNameMap {
    'ui-pic': Pic;
    'ui-text': RichText;
    'ui-bar': Bar;
    'ui-time': Countdown;
  }
}

/** Phones show a number pad for such an input, but a keyboard and an IME still write anything into it. */
function keepWholeNumber({ target }: Event): void {
  const input = target as HTMLInputElement;
  if (input.inputMode === 'numeric' && /\D/.test(input.value)) input.value = input.value.replace(/\D/g, '');
}

if (globalThis.customElements) {
  // before the input's own handlers
  document.addEventListener('input', keepWholeNumber, true);
  addEventListener('online', () => askForMissing(document.body));
  const noteMissing = ({ target }: Event) => {
    const pic = target instanceof HTMLImageElement && target.parentElement;
    if (pic instanceof Pic) missing.add(pic);
  };
  addEventListener('error', noteMissing, true);
  customElements.define('ui-pic', Pic);
  customElements.define('ui-text', RichText);
  customElements.define('ui-bar', Bar);
  customElements.define('ui-time', Countdown);
}
