import { tween } from '../platform/tween.ts';
import { Pose } from '../platform/ui/pose.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { WindowType } from './WindowType.ts';

const RED = 0xa21212;
const WHITE = 0xffffff;

/** A line of text on its band, above every window. */
class Tip extends Pose {
  readonly sortingOrder = WindowType.Sort_FloatText;
}

/** Short texts that need no answer. */
export class TipManager {
  static readonly Instance = new TipManager();
  private tip?: Tip;

  /** One text above the middle, for two seconds. Another one takes its place, not its time. */
  ShowFixTip(text: string, color = WHITE): void {
    this.tip ??= this.open();
    const [, line] = this.tip.el.children;
    line.textContent = text;
    // most callers still ask for a red that can't be read on the dark band
    this.tip.el.style.color = `#${(color === RED ? WHITE : color).toString(16).padStart(6, '0')}`;
  }

  private open(): Tip {
    const el = document.createElement('div');
    el.className = 'toast';
    el.style.top = 'calc(50% - 300px)';
    const band = document.createElement('ui-pic');
    band.url = 'tipsback';
    el.append(band, document.createElement('span'));
    const tip = new Tip(el);
    uiRoot.add(tip);
    const done = () => {
      el.remove();
      this.tip = undefined;
    };
    tween(tip, { alpha: 0 }, { ms: 300, delay: 2000, done });
    return tip;
  }
}
