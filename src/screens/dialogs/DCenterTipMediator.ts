import { Mediator, type Notification } from '../../platform/facade.ts';
import { tween } from '../../platform/tween.ts';
import type { RichText } from '../../platform/ui/elements.ts';
import { Pose } from '../../platform/ui/pose.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';

const GREEN = '#4be647';
const CYAN = '#66ffff';

/** Which notifications are toasts, and in which colour. */
const COLORS: Record<string, string> = {
  [NotificationIDs.ID_ErrorCode]: CYAN,
  [NotificationIDs.ID_OpenCenterTip]: GREEN,
  [NotificationIDs.ID_ErrorCodeShowGreen]: GREEN,
  [NotificationIDs.ID_OpenCenterTipItemEqu]: GREEN,
};

const SLOTS = 10;
const GAP = 40;
const START = 520;
const STAND = 470;
const END = 425;

interface Message {
  text: string;
  color: string;
}

/** Toasts: up to ten lines at a time, the others wait for a free one. */
export class DCenterTipMediator extends Mediator {
  static readonly NAME = 'DCenterTipMediator';
  readonly msgQueue: Message[] = [];
  private readonly lines: Pose[] = [];

  constructor() {
    super(DCenterTipMediator.NAME);
  }

  listNotificationInterests(): string[] {
    return Object.keys(COLORS);
  }

  handleNotification({ name, body }: Notification): void {
    const text = Array.isArray(body) ? body[0] : body;
    this.msgQueue.push({ text: String(text), color: COLORS[name] });
    this.play();
  }

  private play(): void {
    const slot = Array.from({ length: SLOTS }, (_, i) => i).find(i => !this.lines[i]?.onStage);
    if (slot === undefined || !this.msgQueue.length) return;
    const { text, color } = this.msgQueue.shift()!;
    this.lines[slot] ??= this.makeLine();
    const line = this.lines[slot];
    (line.el.lastElementChild as RichText).text = text;
    line.el.style.color = color;
    line.alpha = 0;
    line.y = START + slot * GAP;
    GameLayerManager.gameLayer().loadLayer.append(line.el);
    tween(line, { alpha: 1, y: STAND + slot * GAP }, { ms: 300 });
    const done = () => {
      line.el.remove();
      this.play();
    };
    tween(line, { alpha: 0.1, y: END + slot * GAP }, { ms: 500, delay: 2300, done });
  }

  private makeLine(): Pose {
    const el = document.createElement('div');
    el.className = 'toast';
    const band = document.createElement('ui-pic');
    band.url = 'tipsback';
    el.append(band, document.createElement('ui-text'));
    return new Pose(el);
  }
}
