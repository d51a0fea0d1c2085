import { stopTweens, tween } from '../platform/tween.ts';
import { create, hasPackage, type LayoutName, type Ui } from '../platform/ui/component.ts';
import { pose } from '../platform/ui/pose.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { WindowType } from './WindowType.ts';

/** Where a notice enters, and how far beyond the left edge it leaves. */
const ENTRY = 578;
const EXIT = -50;

/** So many notices may wait: who comes back after an hour wants to read the latest, not all. */
const WAITING = 3;

/** Above every window. */
function show<N extends LayoutName>(name: N): Ui<N> {
  const tip = create(name);
  uiRoot.add({ el: tip.el, sortingOrder: WindowType.Sort_FloatText });
  return tip;
}

/** Short texts that need no answer. */
export class TipManager {
  static readonly Instance = new TipManager();
  /** the notices that are still to be read; the first is running through */
  readonly tips: string[] = [];
  private tipView?: Ui<'Com_ViewTip'>;
  private fixTip?: Ui<'Com_FixTip'>;

  /** One text above the middle, for two seconds. Another one takes its place, not its time. */
  ShowFixTip(text: string): void {
    // the app's login may fail while the first files still load
    if (!hasPackage('Info')) return console.warn(text);
    this.fixTip ??= this.openFixTip();
    this.fixTip.m_n4.textContent = text;
  }

  private openFixTip(): Ui<'Com_FixTip'> {
    const tip = show('Com_FixTip');
    const done = () => {
      tip.el.remove();
      this.fixTip = undefined;
    };
    tip.m_t0.play({ delay: 2000, done });
    return tip;
  }

  /** A notice for everyone on the server. One runs through after the other. */
  ShowViewTip(text: string): void {
    // who comes in may hear one before its line is loaded
    if (!hasPackage('Info')) return;
    this.tips.push(text);
    if (this.tips.length === 1) this.runThrough();
    if (this.tips.length > 1 + WAITING) this.tips.splice(1, 1);
  }

  /** For a logout: the next player may be on another server. */
  clear(): void {
    if (!this.tipView) return;
    stopTweens(this.tipView.m_n0);
    this.tips.length = 0;
    this.next();
  }

  private runThrough(): void {
    this.tipView ??= show('Com_ViewTip');
    const line = this.tipView.m_n0;
    line.textContent = this.tips[0];
    const place = pose(line);
    place.x = ENTRY;
    const width = Math.max(place.width, 200);
    tween(place, { x: EXIT - width }, { ms: Math.ceil(10 * width), done: () => this.next() });
  }

  private next(): void {
    this.tips.shift();
    if (this.tips.length) return this.runThrough();
    this.tipView?.el.remove();
    this.tipView = undefined;
  }
}
