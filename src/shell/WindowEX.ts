import { ConfigProxy } from '../config/ConfigProxy.ts';
import { ease, stopTweens, tween } from '../platform/tween.ts';
import { Component, cloneLayout, type LayoutName } from '../platform/ui/component.ts';
import type { Layouts } from '../platform/ui/layouts.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { guideState } from './guideState.ts';
import { MaskBG } from './MaskBG.ts';
import { WindowType } from './WindowType.ts';
import { addWindowEx, removeWindowEx } from './windows.ts';

type Place = Partial<Record<'x' | 'y' | 'scale' | 'alpha', number>>;
interface Move {
  from: () => Place;
  to?: () => Place;
  ms: number;
  linear?: boolean;
}

const left = () => ({ x: -uiRoot.width });
const right = () => ({ x: uiRoot.width });
const above = () => ({ y: -uiRoot.height });
const below = () => ({ y: uiRoot.height });

/** By `winOpenType`: where a window comes from. It goes to its own place, full size and opaque. */
const OPEN: (Move | undefined)[] = [
  undefined,
  { from: () => ({ alpha: 0, scale: 0.1 }), ms: 500 },
  { from: () => ({ alpha: 0 }), ms: 500 },
  { from: left, ms: 500 },
  { from: right, ms: 500 },
  { from: above, ms: 500 },
  { from: below, ms: 500 },
  { from: () => ({ scale: 0.1 }), ms: 200, linear: true },
];

/** By `winCloseType`: where it goes. */
const CLOSE: (Move | undefined)[] = [
  undefined,
  { from: () => ({ alpha: 1, scale: 1 }), to: () => ({ alpha: 0, scale: 0.01 }), ms: 500 },
  { from: () => ({ alpha: 1 }), to: () => ({ alpha: 0 }), ms: 500 },
  { from: () => ({ x: 0 }), to: right, ms: 500 },
  { from: () => ({ x: 0 }), to: left, ms: 500 },
  { from: () => ({ y: 0 }), to: below, ms: 500 },
  { from: () => ({ y: 0 }), to: above, ms: 500 },
  { from: () => ({ scale: 1 }), to: () => ({ scale: 0.01 }), ms: 200, linear: true },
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

  doPanelShowAnimation(done?: () => void): void {
    // a close that still runs must not take the window away again
    stopTweens(this);
    const step = ConfigProxy.instance.getGuidLeaderByID(guideState.leaderID);
    if (guideState.isLeader && step?.panel === this.name) guideState.isGuiderToZhuCheng = true;
    if (this.WinType === WindowType.CenterScreenWindow && this.name) {
      MaskBG.getInstance(this.name, this.isFightOverSL);
      MaskBG.setWindowBG(this.name, this.maskAlpha, this.maskClose, this.sortingOrder);
    }
    uiRoot.add(this);
    if (this.name) addWindowEx(this.name, this);
    this.fit();
    this.scale = 1;
    this.alpha = 1;
    const home = { x: this.x, y: this.y, scale: 1, alpha: 1 };
    this.move(OPEN[this.winOpenType], home, () => {
      done?.();
      this.setBgTouch();
      this.doGuide();
    });
  }

  doPanelHideAnimation(done?: () => void): void {
    stopTweens(this);
    if (this.name) removeWindowEx(this.name);
    this.move(CLOSE[this.winCloseType], {}, () => {
      this.alpha = 1;
      this.hideWindowFunc();
      done?.();
      if (this.name) removeWindowEx(this.name);
    });
  }

  setBgTouch(): void {
    if (this.WinType === WindowType.CenterScreenWindow && this.name) MaskBG.setWindowBGTouch(this.name);
  }

  /** Opens the guide's pending step when it belongs to this window. */
  doGuide(): void {
    if (!guideState.isLeader) return;
    const current = ConfigProxy.instance.getGuidLeaderByID(guideState.leaderID);
    const step = current?.nextId ? ConfigProxy.instance.getGuidLeaderByID(current.nextId) : current;
    if (step?.panel === this.name && this.onStage) guideState.openGuidLeader();
  }

  hideWindowFunc(): void {
    uiRoot.remove(this);
  }

  /** Full-screen windows fill the root by their style; others stand in its middle. */
  fit(): void {
    if (this.WinType === WindowType.FullScreenWindow) return;
    this.x = (uiRoot.width - this.el.offsetWidth) / 2;
    this.y = (uiRoot.height - this.el.offsetHeight) / 2;
  }

  private move(move: Move | undefined, home: Place, done: () => void): void {
    if (!move) return done();
    const from = move.from();
    Object.assign(this, from);
    const to =
      move.to?.() ?? Object.fromEntries(Object.keys(from).map(key => [key, home[key as keyof Place]]));
    tween<Place>(this, to, { ms: move.ms, ease: move.linear ? ease.linear : ease.backInOut, done });
  }
}

export function createWindow<N extends LayoutName>(layout: N): WindowEX & Layouts[N] {
  return new WindowEX(cloneLayout(layout)) as WindowEX & Layouts[N];
}
