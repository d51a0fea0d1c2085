import { resources } from '../platform/resources.ts';
import { GameLayerManager } from './GameLayerManager.ts';
import { GlobalVas } from './GlobalVas.ts';
import { ignoreDoubleTap } from './haste.ts';
import { TimerManager } from './TimerManager.ts';
import { toast } from './toast.ts';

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
    hideWaitPanel();
  }
}

let panel: WaitPanel | undefined;

/** Shows the panel, or gives the shown one a new text and ten seconds. */
export function showWaitPanel(text = ''): void {
  // the practice server's tests run the client without a page
  if (!globalThis.document) return;
  ignoreDoubleTap();
  panel ??= new WaitPanel();
  panel.resetStr(text);
  GameLayerManager.gameLayer().maskLayer.append(panel.el);
  panel.addRotation();
}

export function hideWaitPanel(): void {
  if (!panel?.el.isConnected) return;
  panel.el.remove();
  panel.removeRotation();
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
