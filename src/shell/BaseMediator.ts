import { Mediator, type Notification } from '../platform/facade.ts';
import type { Component, LayoutName } from '../platform/ui/component.ts';
import { hasPackage } from '../platform/ui/component.ts';
import type { Layouts } from '../platform/ui/layouts.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { GlobalVas } from './GlobalVas.ts';
import { loadPackage } from './loadPackage.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { playSound } from './SoundManager.ts';
import { hideWaitPanel, showWaitPanel } from './WaitPanel.ts';
import { createWindow, type WindowEX } from './WindowEX.ts';
import { WindowEnumType, WindowType } from './WindowType.ts';
import { addWindowEx } from './windows.ts';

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
  /** these replace what `type` gives */
  sortingOrder?: number;
  WinType?: number;
  winOpenType?: number;
  winCloseType?: number;
}

/** What a screen does on a notification, by its id. */
// biome-ignore lint/suspicious/noExplicitAny: each handler names the body of its own notification
export type Handlers = Record<string, (body: any) => void>;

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
 * A screen: a settings record, the layout it shows and a table of handlers. This base loads the package on
 * first use, makes the window once and opens and closes it. `Body` is what the open notification brings.
 */
export abstract class BaseMediator<N extends LayoutName = LayoutName, Body = void> extends Mediator {
  static readonly NAME: string = 'BaseMediator';
  abstract settings: Settings<N>;
  /** handled always */
  on: Handlers = {};
  /** handled only while the window is open */
  whileShown: Handlers = {};

  readonly uiName: string;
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
    return [...Object.keys(this.on), ...Object.keys(this.whileShown)];
  }

  handleNotification({ name, body }: Notification): void {
    this.on[name]?.(body);
    if (this.isOpen && this.ui) this.whileShown[name]?.(body);
  }

  /** Opens the screen; the first time it loads its package before. */
  async open(body: Body): Promise<void> {
    this.body = body;
    this.isOpen = true;
    if (!this.ResIsLoad) {
      if (this.loading) return;
      this.loading = true;
      // a player who leaves the page meanwhile must not find this window on the next one
      if (this.animated) addWindowEx(this.uiName);
      // a request that runs has its own
      const mayWait = !GlobalVas.isWaiting;
      if (mayWait) showWaitPanel();
      const loaded = await loadPackage(this.settings.resGroupName);
      if (mayWait) hideWaitPanel();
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
      this.OnEnable();
      this.AddRed();
    } else {
      if (this.animated) this.ui.doPanelHideAnimation();
      else uiRoot.remove(this.ui);
      this.OnDisable();
    }
  }

  /** Makes the window. Screens prepare here what stays the same for the whole run. */
  InitUI(): void {
    const { type = WindowEnumType.POP, resGroupName, window, hasPanelAnimation, ...own } = this.settings;
    const { place, ...kind } = KINDS[type];
    this.ui = createWindow(window);
    this.ui.name = this.uiName;
    this.ui.el.classList.add(place);
    Object.assign(this.ui, kind, own);
    const frame = this.ui.child<Component>('frame') ?? this.ui.child<Component>('m_frame');
    this.uiBtnClose = frame?.child('btnClose') ?? this.ui.child('m_btnClose');
    if (this.uiBtnClose) this.uiBtnClose.onclick = () => this.UIBtnClose();
    if (!frame) return;
    this.spaceClose = (frame.controller('cClickSpace')?.selectedIndex ?? 0) >= 1;
    this.ui.maskClose = this.spaceClose;
  }

  /** Runs on every open; screens draw here. */
  OnEnable(): void {}

  /** Runs on every close. */
  OnDisable(): void {}

  /** Runs on every open, after `OnEnable`; screens light their red dots here. */
  AddRed(): void {}

  /** What the layout's close button does. */
  UIBtnClose(): void {
    playSound('back');
    this.Show(false);
  }

  UIBtnBackToMainCity(): void {
    playSound('back');
    sendNotification(NotificationIDs.ID_BackToMainCity);
  }
}
