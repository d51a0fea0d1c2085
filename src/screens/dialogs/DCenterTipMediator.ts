import { Mediator, type Notification } from '../../platform/facade.ts';
import { tween } from '../../platform/tween.ts';
import type { RichText } from '../../platform/ui/elements.ts';
import { Pose } from '../../platform/ui/pose.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';

const SLOTS = 10;
const GAP = 60;
const START = 520;
const STAND = 470;
const END = 425;

interface Message {
  text: string;
  /** not a refusal: something is done, or won */
  isGood: boolean;
}

const wordsOf = (line: Pose) => line.el.firstElementChild as RichText;

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_ErrorCode]: string;
    [NotificationIDs.ID_ErrorCodeShowGreen]: string;
    [NotificationIDs.ID_OpenCenterTip]: string;
    [NotificationIDs.ID_OpenCenterTipItemEqu]: [text: string, quality: number];
  }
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
    return [
      NotificationIDs.ID_ErrorCode,
      NotificationIDs.ID_ErrorCodeShowGreen,
      NotificationIDs.ID_OpenCenterTip,
      NotificationIDs.ID_OpenCenterTipItemEqu,
    ];
  }

  handleNotification({ name, body }: Notification): void {
    const text = String(Array.isArray(body) ? body[0] : body);
    const isGood = name !== NotificationIDs.ID_ErrorCode;
    // who taps again on what he can't have yet is told once; what he gets counts each time
    if (!isGood && this.isSaid(text)) return;
    this.msgQueue.push({ text, isGood });
    this.play();
  }

  private isSaid(text: string): boolean {
    const shown = this.lines.filter(({ onStage }) => onStage).map(wordsOf);
    return shown.some(words => words.text === text) || this.msgQueue.some(message => message.text === text);
  }

  private play(): void {
    const slot = Array.from({ length: SLOTS }, (_, i) => i).find(i => !this.lines[i]?.onStage);
    if (slot === undefined || !this.msgQueue.length) return;
    this.lines[slot] ??= this.makeLine();
    const line = this.lines[slot];
    const { text, isGood } = this.msgQueue.shift()!;
    wordsOf(line).text = text;
    line.el.classList.toggle('good', isGood);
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
    el.className = 'toast sign';
    el.append(document.createElement('ui-text'));
    return new Pose(el);
  }
}
