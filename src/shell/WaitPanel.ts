import { resources } from '../platform/resources.ts';
import { GameLayerManager } from './GameLayerManager.ts';
import { GlobalVas } from './GlobalVas.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { TimerManager } from './TimerManager.ts';
import { toast } from './toast.ts';

const TIME_OUT = 10_000;
/** the wait for a reconnect; every other kind is an ordinary one */
const RECONNECT = 10;

/** Covers everything while the client waits for the server or for files, and gives up after ten seconds. */
export class WaitPanel {
  readonly el = document.createElement('div');
  private readonly text = document.createElement('p');
  mtype = -1;

  constructor() {
    const spinner = new Image();
    spinner.src = resources.get('loadingCircle') ?? '';
    this.el.className = 'wait-panel';
    this.el.append(spinner, this.text);
  }

  resetStr(text: string, kind = -1): void {
    this.text.textContent = text || '请稍后...';
    this.mtype = kind;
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
    if (this.mtype === RECONNECT) {
      sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, [GlobalVas.Confirm_Type120]);
    } else {
      toast('通信时间过长，您的网络不稳定！');
    }
    hideWaitPanel();
  }
}

let panel: WaitPanel | undefined;

/** Shows the panel, or gives the shown one a new text, kind and ten seconds. */
export function showWaitPanel(text = '', kind = -1): void {
  panel ??= new WaitPanel();
  panel.resetStr(text, kind);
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
}

export function hideGuidMask(): void {
  guidMask?.remove();
}
