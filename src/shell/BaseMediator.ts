import type { HelpTopic } from '../config/HelpProxy.ts';
import { clock } from '../platform/clock.ts';
import { Mediator, type Notification } from '../platform/facade.ts';
import type { LayoutName, Ui } from '../platform/ui/component.ts';
import { hasPackage } from '../platform/ui/component.ts';
import type { Layouts } from '../platform/ui/layouts.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { askFor } from './askFor.ts';
import type { Handlers } from './brings.ts';
import { type DotTable, drawDots } from './dots.ts';
import { showHelp } from './help.ts';
import { loadPackage } from './loadPackage.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { playSound } from './SoundManager.ts';
import { underWay } from './underWay.ts';
import { cover } from './WaitPanel.ts';
import { createWindow, type WindowEX } from './WindowEX.ts';
import { WindowEnumType, WindowType } from './WindowType.ts';
import { addWindowEx, mayOpenAnywhere } from './windows.ts';

export interface Settings<N extends LayoutName> {
  /** the resource group and the layout package in it, one name for both */
  resGroupName: string;
  /** the window's component */
  window: N;
  /** a pop-up if it isn't given */
  type?: (typeof WindowEnumType)[keyof typeof WindowEnumType];
  /**
   * Windows open and close animated, with their mask, and close when all are closed. Bars, and others with `false`,
   * just stand on the root until their screen takes them off.
   */
  hasPanelAnimation?: boolean;
  /** it closes when the player loses his guild */
  forMembers?: boolean;
  /** these replace what `type` gives */
  sortingOrder?: number;
  WinType?: number;
  winOpenType?: number;
  winCloseType?: number;
}

/** A day or an event has begun, or the player is back in after a lost connection: what was asked before is old. */
const OUTDATED: string[] = [NotificationIDs.ID_Outdated, NotificationIDs.ID_UpdateHPAssembleFinish];
/** What any window may show. */
const NEWS: string[] = [
  ...OUTDATED,
  NotificationIDs.ID_Refused,
  NotificationIDs.ID_UpdateHPOpenActivitySyncS,
];

/** Handlers whose types have done their work. */
type AnyHandlers = Record<string, (body: unknown) => void>;

/** What a kind gives a window, and the style that places it. */
const KINDS = {
  [WindowEnumType.FULL]: {
    place: 'full',
    sortingOrder: WindowType.Sort_Normal,
    WinType: WindowType.FullScreenWindow,
    winOpenType: 0,
    winCloseType: 0,
  },
  [WindowEnumType.POP]: {
    place: 'pop',
    sortingOrder: WindowType.Sort_PopWindow,
    WinType: WindowType.CenterScreenWindow,
    winOpenType: 1,
    winCloseType: 1,
  },
  [WindowEnumType.GUIDE]: {
    place: 'full',
    sortingOrder: WindowType.Sort_GuidLeader,
    WinType: WindowType.FullScreenWindow,
    winOpenType: 0,
    winCloseType: 0,
  },
  [WindowEnumType.BAR]: {
    place: 'bar',
    sortingOrder: WindowType.Sort_BottomMenu,
    WinType: WindowType.notSet,
    winOpenType: 0,
    winCloseType: 0,
  },
};

/**
 * A screen: a settings record, the layout it shows, and what changes it. This base loads the package on first use,
 * makes the window once, opens and closes it, and has it drawn. `Body` is what the open notification brings.
 *
 * What belongs to the player stands in the state, which a logout makes anew: a screen outlives him.
 */
export abstract class BaseMediator<N extends LayoutName = LayoutName, Body = void> extends Mediator {
  static readonly NAME: string = 'BaseMediator';
  abstract settings: Settings<N>;
  /** handled always */
  on: Handlers = {};
  /** handled only while the window is open */
  whileShown: Handlers = {};
  /** the notifications that change what it shows; many at once draw it once */
  drawOn: readonly string[] = [];
  /** requests whose refusal tells that the window shows what is no longer so: it asks the server anew */
  askIfRefused: readonly number[] = [];
  /** the red dots of its controls */
  dots: DotTable = {};

  readonly uiName: string;
  /** it opens with the answer to what it asks for, and asks again only when that is old */
  opensWithAnswer = false;
  /** a tap outside the window closes it */
  spaceClose = false;
  ui!: WindowEX & Layouts[N];
  uiBtnClose?: HTMLElement;
  /** what the latest open notification brought */
  body!: Body;
  /** from the call that opens the screen, also while its package still loads, to the one that closes it */
  isOpen = false;
  private loading = false;

  constructor() {
    super(new.target.NAME);
    this.uiName = new.target.NAME;
  }

  listNotificationInterests(): string[] {
    const { on, whileShown, drawOn } = this;
    const always = [NotificationIDs.ID_UpdateRedPoint, ...NEWS];
    return [...Object.keys(on), ...Object.keys(whileShown), ...drawOn, ...always];
  }

  handleNotification({ name, body }: Notification): void {
    (this.on as AnyHandlers)[name]?.(body);
    if (!this.isOpen || !this.ui) return;
    (this.whileShown as AnyHandlers)[name]?.(body);
    if ([...this.drawOn, ...NEWS].includes(name)) clock.onNextFrame(this.drawAnew);
    const isRefuted = name === NotificationIDs.ID_Refused && this.askIfRefused.includes(body as number);
    if (OUTDATED.includes(name) || isRefuted) clock.onNextFrame(this.askAnew);
    if (name === NotificationIDs.ID_UpdateRedPoint) clock.onNextFrame(this.drawDots);
  }

  private readonly drawAnew = () => {
    if (!this.isOpen) return;
    this.draw();
    this.AddRed();
  };
  protected readonly askAnew = () => {
    if (this.isOpen) askFor(this.ui.el, () => this.askServer());
  };
  private readonly drawDots = () => {
    if (this.isOpen) this.AddRed();
  };

  /** Opens the screen; the first time it loads its package before. */
  async open(body: Body): Promise<void> {
    // the answer to what he has asked for on a page that he has left
    if (underWay.isLeft && !mayOpenAnywhere(this.uiName)) return;
    this.body = body;
    this.isOpen = true;
    if (!this.ResIsLoad) {
      if (this.loading) return;
      this.loading = true;
      // a player who leaves the page meanwhile must not find this window on the next one
      if (this.animated) addWindowEx(this.uiName);
      const uncover = cover();
      const loaded = await loadPackage(this.settings.resGroupName);
      uncover();
      this.loading = false;
      if (!loaded) this.isOpen = false;
      if (!this.isOpen) return;
    }
    if (!this.ui) this.InitUI();
    this.Show(true);
  }

  get ResIsLoad(): boolean {
    return hasPackage(this.settings.resGroupName);
  }

  private get animated(): boolean {
    const { type, hasPanelAnimation } = this.settings;
    return hasPanelAnimation ?? type !== WindowEnumType.BAR;
  }

  Show(visible: boolean): void {
    const wasOpen = this.isOpen;
    this.isOpen = visible;
    if (!this.ui || (!visible && !wasOpen)) return;
    if (visible) {
      if (this.animated) this.ui.doPanelShowAnimation();
      else uiRoot.add(this.ui);
      this.draw();
      this.OnEnable();
      if (!this.opensWithAnswer) this.askAnew();
      this.AddRed();
    } else {
      if (this.animated) this.ui.doPanelHideAnimation();
      else uiRoot.remove(this.ui);
      this.OnDisable();
    }
  }

  /** Most windows stand in one. */
  protected get frame(): Ui<'Comp_Frame'> {
    return this.ui.find('Comp_Frame')!;
  }

  /** What the frame says, where the layout can't know it. */
  protected set title(title: string) {
    this.frame.lab_title.textContent = title;
  }

  /** Makes the window. Screens prepare here what stays the same for the whole run. */
  InitUI(): void {
    const { type = WindowEnumType.POP, resGroupName, window, hasPanelAnimation, ...own } = this.settings;
    const { place, ...kind } = KINDS[type];
    this.ui = createWindow(window);
    this.ui.name = this.uiName;
    this.ui.el.classList.add(place);
    Object.assign(this.ui, kind, own);
    const frame = this.ui.find('Comp_Frame');
    this.uiBtnClose = frame?.btnClose ?? this.ui.child('m_btnClose');
    if (this.uiBtnClose) this.uiBtnClose.onclick = () => this.UIBtnClose();
    if (!frame) return;
    frame.btnHelp.onclick = () => showHelp(frame.el.dataset.help as HelpTopic);
    this.spaceClose = frame.cClickSpace.selectedIndex >= 1;
    this.ui.maskClose = this.spaceClose;
  }

  /**
   * Shows the state, and changes nothing. Runs on every open and, on the next frame, after what `drawOn` names and
   * after a refusal.
   */
  draw(): void {}

  /**
   * Asks the server for what it shows: on every open, and again whenever that may be old, as after midnight or a lost
   * connection.
   */
  askServer(): void {}

  /** Runs on every open, once it is drawn: for what happens then, such as a sound or a movement. */
  OnEnable(): void {}

  /** Runs on every close. */
  OnDisable(): void {}

  /** Lights the red dots; also when only they have changed. */
  AddRed(): void {
    drawDots(this.ui, this.dots);
  }

  /** What the layout's close button does. Behind a page there is nothing, so that of a page leads to the city. */
  UIBtnClose(): void {
    if (this.settings.type === WindowEnumType.FULL) return this.UIBtnBackToMainCity();
    playSound('back');
    this.Show(false);
  }

  UIBtnBackToMainCity(): void {
    playSound('back');
    sendNotification(NotificationIDs.ID_BackToMainCity);
  }
}
