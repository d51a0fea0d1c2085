import { clock } from '../platform/clock.ts';
import { resources } from '../platform/resources.ts';
import { GameLayerManager } from './GameLayerManager.ts';
import { GlobalVas } from './GlobalVas.ts';
import { TimerManager } from './TimerManager.ts';
import { ignoreDoubleTap, lastTap } from './taps.ts';
import { toast } from './toast.ts';
import { page } from './windows.ts';

const TIME_OUT = 10_000;

/** Covers everything while the client waits for the server or for files, and gives up after ten seconds. */
export class WaitPanel {
  readonly el = document.createElement('div');
  private readonly text = document.createElement('p');

  constructor() {
    const spinner = new Image();
    spinner.src = resources.get('loadingCircle') ?? '';
    this.el.className = 'wait-panel';
    this.el.append(spinner, this.text);
    // who taps on it may still do so when it has gone, and would begin what lies there now
    this.el.onpointerdown = ignoreDoubleTap;
  }

  resetStr(text: string): void {
    this.text.textContent = text || '请稍后...';
  }

  addRotation(): void {
    GlobalVas.isWaiting = true;
    TimerManager.getInstance().doTimer(TIME_OUT, 1, this.clearWaitPanel, this);
  }

  removeRotation(): void {
    GlobalVas.isWaiting = false;
    TimerManager.getInstance().remove(this.clearWaitPanel, this);
  }

  clearWaitPanel(): void {
    toast('通信时间过长，您的网络不稳定！');
    waits.clear();
    hideWaitPanel();
  }
}

let panel: WaitPanel | undefined;
/** What is waited for: the panel goes with the last of it. */
const waits = new Set<unknown>();
/** what the client itself waits for: a login, a new connection */
const OWN = 'client';

function show(wait: unknown, text = ''): void {
  // the practice server's tests run the client without a page
  if (!globalThis.document) return;
  ignoreDoubleTap();
  waits.add(wait);
  panel ??= new WaitPanel();
  panel.resetStr(text);
  GameLayerManager.gameLayer().maskLayer.append(panel.el);
  panel.addRotation();
}

function hide(wait: unknown): void {
  waits.delete(wait);
  if (waits.size || !panel?.el.isConnected) return;
  panel.el.remove();
  panel.removeRotation();
}

/** Shows the panel, or gives the shown one a new text and ten seconds. */
export function showWaitPanel(text = ''): void {
  show(OWN, text);
}

export function hideWaitPanel(): void {
  hide(OWN);
}

/** Shows the panel until the function that it answers with is called, whatever else is waited for. */
export function cover(): () => void {
  const wait = {};
  show(wait);
  return () => hide(wait);
}

/** The moment that a tap takes to ask for something. */
const TAP_MS = 100;

/**
 * Lets something turn where the player has just tapped, if he has, and if the panel doesn't tell him. It ends with his stay on
 * the page, or by the function that this answers with.
 */
export function turnAtTap(): () => void {
  if (GlobalVas.isWaiting || performance.now() - lastTap.at > TAP_MS) return () => {};
  const { x, y } = lastTap.onStage;
  const sign = document.createElement('i');
  sign.className = 'turning';
  Object.assign(sign.style, { left: `${x}px`, top: `${y}px` });
  GameLayerManager.gameLayer().effectLayer.append(sign);
  const begun = page.now;
  const end = () => {
    stop();
    sign.remove();
  };
  const stop = clock.onStep(() => {
    if (page.now !== begun) end();
  });
  return end;
}

let guidMask: HTMLElement | undefined;

/** Takes every touch between two steps of the guide. */
export function showGuidMask(): void {
  if (!guidMask) {
    guidMask = document.createElement('div');
    guidMask.className = 'guid-mask';
  }
  GameLayerManager.gameLayer().maskLayer.append(guidMask);
  GameLayerManager.gameLayer().el.toggleAttribute('data-guided', true);
}

export function hideGuidMask(): void {
  guidMask?.remove();
  GameLayerManager.gameLayer().el.toggleAttribute('data-guided', false);
}
