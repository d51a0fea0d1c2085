import { ConfigProxy } from '../config/ConfigProxy.ts';
import { type Ease, ease } from '../platform/tween.ts';
import { Component, cloneLayout, type LayoutName } from '../platform/ui/component.ts';
import { Glide, type Place } from '../platform/ui/glide.ts';
import type { Layouts } from '../platform/ui/layouts.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { GuidLeaderManager } from './GuidLeaderManager.ts';
import { MaskBG } from './MaskBG.ts';
import { ignoreDoubleTap } from './taps.ts';
import { WindowType } from './WindowType.ts';
import { addWindowEx, removeWindowEx } from './windows.ts';

/** Where a window's styles put it. */
const HOME: Place = { x: 0, y: 0, scale: 1, alpha: 1 };

/** A movement between its place and somewhere else. */
interface Move {
  away(): Partial<Place>;
  ms: number;
  ease: Ease;
}

const move = (away: Move['away'], ms = 500, easing = ease.backInOut): Move => ({ away, ms, ease: easing });
const left = move(() => ({ x: -uiRoot.width }));
const right = move(() => ({ x: uiRoot.width }));
const above = move(() => ({ y: -uiRoot.height }));
const below = move(() => ({ y: uiRoot.height }));

/** By `winOpenType`: where a window comes from. */
const OPEN = [
  undefined,
  move(() => ({ scale: 0.1, alpha: 0 })),
  move(() => ({ alpha: 0 })),
  left,
  right,
  above,
  below,
  move(() => ({ scale: 0.1 }), 200, ease.linear),
];

/** By `winCloseType`: where it goes. */
const CLOSE = [
  undefined,
  move(() => ({ scale: 0.01, alpha: 0 })),
  move(() => ({ alpha: 0 })),
  right,
  left,
  below,
  above,
  move(() => ({ scale: 0.01 }), 200, ease.linear),
];

/** A window on the UI root. Its `name` is that of the screen it belongs to. */
export class WindowEX extends Component {
  name = '';
  sortingOrder: number = WindowType.Sort_Normal;
  WinType: number = WindowType.notSet;
  winOpenType = 0;
  winCloseType = 0;
  /** darkness of the mask: 0 makes it invisible */
  maskAlpha = 1;
  /** whether a tap on the mask closes the window */
  maskClose = true;
  /** a battle result: its mask shows the result picture too */
  isFightOverSL = false;
  private readonly glide = new Glide(this);

  doPanelShowAnimation(done?: () => void): void {
    if (!this.onStage) this.turnsOver();
    // a close that still runs must not take the window away again
    this.glide.stop();
    if (this.el.inert) this.hideWindowFunc();
    this.el.inert = false;
    if (this.WinType === WindowType.CenterScreenWindow && this.name) {
      MaskBG.getInstance(this.name, this.isFightOverSL);
      MaskBG.setWindowBG(this.name, this.maskAlpha, this.maskClose, this.sortingOrder);
    }
    uiRoot.add(this);
    if (this.name) addWindowEx(this.name, this);
    const finish = () => {
      delete this.el.dataset.moves;
      done?.();
      this.setBgTouch();
      this.doGuide();
    };
    Object.assign(this, HOME);
    const move = OPEN[this.winOpenType];
    if (!move) return finish();
    // the browser may take a moment to begin: a window that stands still hasn't arrived yet
    this.el.dataset.moves = '';
    this.glide.go({ ...move, from: { ...HOME, ...move.away() }, to: HOME }, finish);
  }

  doPanelHideAnimation(done?: () => void): void {
    this.turnsOver();
    const from = this.glide.place;
    this.glide.stop();
    // a second tap on a button that closes the window must not act twice
    this.el.inert = true;
    if (this.name) removeWindowEx(this.name);
    const finish = () => {
      this.hideWindowFunc();
      done?.();
    };
    const move = CLOSE[this.winCloseType];
    if (!move) return finish();
    this.glide.go({ ...move, from, to: { ...from, ...move.away() } }, finish);
  }

  /** Something else lies under the player's finger: in a window that opens, or behind one that closes. */
  private turnsOver(): void {
    if (this.WinType !== WindowType.notSet) ignoreDoubleTap();
  }

  setBgTouch(): void {
    if (this.WinType === WindowType.CenterScreenWindow && this.name) MaskBG.setWindowBGTouch(this.name);
  }

  /** Opens the guide's pending step when it belongs to this window. */
  doGuide(): void {
    if (!GuidLeaderManager.isLeader) return;
    const current = ConfigProxy.instance.getGuidLeaderByID(GuidLeaderManager.leaderID);
    const step = current?.nextId ? ConfigProxy.instance.getGuidLeaderByID(current.nextId) : current;
    if (step?.panel === this.name && this.onStage) GuidLeaderManager.openGuidLeader();
  }

  /** Away from the page, its lists go back to their top by themselves. */
  hideWindowFunc(): void {
    uiRoot.remove(this);
  }
}

export function createWindow<N extends LayoutName>(layout: N): WindowEX & Layouts[N] {
  return new WindowEX(cloneLayout(layout)) as WindowEX & Layouts[N];
}
