import { isOver, isUndecided } from '../../battle/watching.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { RES } from '../../parts/itemBox.ts';
import type { Notification } from '../../platform/facade.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { Handlers } from '../../shell/brings.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { CloseAllWindowEx, canBeTapped, getWindowEx, hasWindow } from '../../shell/windows.ts';
import { isLocked, levelOf, mustWaitFor } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { drawAfterBattles, showExperience } from './ownPlayer.ts';
import { CITY, FIGHT, GUILD, PVP, pages } from './pages.ts';
import { behindHub, type Place, toPage } from './routes.ts';

/** A handler for each notification of a table. */
const handlers = <Row>(table: Record<string, Row>, handle: (row: Row, body: unknown) => void): Handlers =>
  Object.fromEntries(Object.entries(table).map(([id, row]) => [id, (body: unknown) => handle(row, body)]));

/** The windows that lie over any page, and what closes them. */
const EVENTS = [
  ['PanelRechargeMediator', NotificationIDs.ID_ClosePanelRecharge],
  ['PanelFuLiMediator', NotificationIDs.ID_ClosePanelFuLi],
  ['PanelTimeActivityMediator', NotificationIDs.ID_ClosePanelTimeActivity],
] as const;

/** Answers whether there were any. */
function closeEvents(): boolean {
  const isAnyOpen = EVENTS.some(([name]) => getWindowEx(name));
  for (const [, close] of EVENTS) sendNotification(close);
  return isAnyOpen;
}

/** The bottom bar: the seven pages of the game, and the routes by which other screens lead to them. */
export class PanelMainTogglePageMediator extends BaseMediator<'Com_Comp_Toggle_Main_Page'> {
  static readonly NAME = 'PanelMainTogglePageMediator';
  settings = {
    resGroupName: 'Comp_Common',
    window: 'Com_Comp_Toggle_Main_Page',
    type: WindowEnumType.BAR,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelMainTogglePage]: () => {
      GamePrecedure.Instance._beginHeartBeat = true;
      this.open();
    },
    [NotificationIDs.ID_ClosePanelMainTogglePage]: () => this.Show(false),
    ...handlers(toPage, (page, body) => this.goTo(page, body)),
    ...handlers(behindHub, (place, body) => this.goBehindHub(place, body)),
    [NotificationIDs.ID_BackToMainCity]: () => {
      // the cross of such a window leads back to the page under it, maybe a battle
      if (!closeEvents() || this.m_index === CITY) this.goTo(CITY);
    },
  };
  drawOn = [NotificationIDs.ID_UpdatePlayerLevel, NotificationIDs.ID_UpdateHPPlayerInfoSync];
  private index = CITY;

  onRegister(): void {
    drawAfterBattles(this);
  }

  InitUI(): void {
    super.InitUI();
    const { m_listBtns } = this.ui;
    m_listBtns.fill(pages, (tab, { title, icon }) => {
      tab.title.textContent = title;
      tab.icon.url = `${RES}${icon}`;
    });
    m_listBtns.onTap = (_, index) => this.tap(index);
  }

  OnEnable(): void {
    this.m_index = CITY;
    this.openPage(CITY);
  }

  /** The page that shows. Another one closes the windows of the one left behind, and so does the next battle. */
  get m_index(): number {
    return this.index;
  }
  set m_index(index: number) {
    const left = this.index;
    if (index !== left) {
      // the activity bar stands in the city only, so a battle has none to close
      if (left !== FIGHT || index !== CITY) sendNotification(NotificationIDs.ID_ClosePanelActivityBarPanel);
      CloseAllWindowEx();
    } else if (index === FIGHT) CloseAllWindowEx('DFightMediator');
    this.index = index;
    this.ui.m_listBtns.selectedIndex = index;
  }

  /** Routes are taken also while the bar is hidden, but not before it has first been shown. */
  handleNotification(notification: Notification): void {
    if (this.ui || notification.name === NotificationIDs.ID_OpenPanelMainTogglePage)
      super.handleNotification(notification);
  }

  AddRed(): void {
    if (isUndecided()) return;
    pages.forEach(({ dots }, index) => {
      showDot(this.tab(index), isLit(dots));
    });
  }

  private tab(index: number) {
    return this.ui.m_listBtns.row(index)!;
  }

  draw(): void {
    if (isUndecided()) return;
    showExperience(this.ui.m_comp_exp_progress);
    pages.forEach(({ feature }, index) => {
      if (!feature) return;
      this.tab(index).m_c1.selectedIndex = Number(isLocked(feature));
      this.tab(index).m_lab_unlock.textContent = `${levelOf(feature)}级解锁`;
    });
  }

  /** For the back key. Answers whether there is a way that the player could tap himself. */
  backToCity(): boolean {
    if (!this.ui || this.m_index === CITY || !canBeTapped(this.tab(CITY).el)) return false;
    this.tab(CITY).el.click();
    return true;
  }

  private tap(index: number): void {
    // also on the page that is open: its tab closes the events before it
    playSound('tick');
    if (index !== this.m_index || !hasWindow() || (index === FIGHT && isOver())) this.goTo(index);
    else {
      closeEvents();
      if (index === CITY) sendNotification(NotificationIDs.ID_OpenPanelActivityBarPanel);
    }
  }

  /** To a page and its screen. If that can't be, the player is told why. */
  private goTo(index: number, body?: unknown, atAnyLevel = false): boolean {
    if (!atAnyLevel && mustWaitFor(pages[index].feature)) return false;
    this.m_index = index;
    this.openPage(index, body);
    return true;
  }

  private openPage(index: number, body: unknown = pages[index].body): void {
    if (index === CITY) sendNotification(NotificationIDs.ID_OpenPanelActivityBarPanel);
    // the guild's screen can't do without the player's own record in it
    if (index !== GUILD || MainPlayerData.NewGuildPlayerInfo) sendNotification(pages[index].opens, body);
  }

  private goBehindHub({ hub, feature, go }: Place, body: unknown): void {
    // after a fight with other players the way leads back to their hub, whatever else is locked
    if (this.goTo(hub, undefined, hub === PVP) && !mustWaitFor(feature)) go(body);
  }
}
