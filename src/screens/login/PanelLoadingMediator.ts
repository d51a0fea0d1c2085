import { submitOVReport } from '../../net/publisher.ts';
import { resources } from '../../platform/resources.ts';
import { stopTweens, tween } from '../../platform/tween.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { isOutdated } from '../../shell/newVersion.ts';
import { startup } from '../../shell/startup.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowEnumType, WindowType } from '../../shell/WindowType.ts';
import { ShopManager } from '../../state/ShopManager.ts';
import { resManager } from './resManager.ts';

const GAME = 1;
const CITY = 2;
/** milliseconds until a player may ask for the game's scripts once more */
const PATIENCE = 10_000;

/** By phase: a picture is asked for again when it is shown, but nobody asks for these any more. */
const NEEDED = {
  [GAME]:
    'save_json restrict data_chineseCN data_serverList Info Panel_Info Panel_Login Res_Common Res_Common_Uncompress Comp_Common',
  [CITY]: 'GuidLeader Panel_Zhandou Fight_Effects',
};

/** Stands between the start and the login (phase 1), and between the login and the main city (phase 2). */
export class PanelLoadingMediator extends BaseMediator<'Loading_Win_Main'> {
  static readonly NAME = 'PanelLoadingMediator';
  settings = {
    resGroupName: 'Panel_Loading',
    window: 'Loading_Win_Main',
    type: WindowEnumType.FULL,
    hasPanelAnimation: false,
    sortingOrder: WindowType.Sort_LoadingPanel,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelLoading]: () => this.loadGame(),
    [NotificationIDs.ID_LoadNexPreResource]: () => this.ui && this.loadCity(),
    [NotificationIDs.ID_OpenPanelLogin]: () => this.isNew === CITY && this.cancel(),
  };
  /** the phase */
  isNew: typeof GAME | typeof CITY = GAME;
  waitTime = 0;
  readonly targetWaitTime = 4;
  private retry = () => {};

  InitUI(): void {
    super.InitUI();
    this.ui.btn_retry.onclick = () => this.retry();
  }

  private async loadGame(): Promise<void> {
    this.isNew = GAME;
    await this.open();
    if (!(await this.load('preload', 1))) return;
    resManager.initPreRes();
    resManager.getResJsonTxt();
    ShopManager.Instance.Init();
    this.wait();
  }

  private async loadCity(): Promise<void> {
    this.isNew = CITY;
    submitOVReport('1');
    this.Show(true);
    const isLoaded = await this.load('nextPre', 4);
    // the player may have logged out meanwhile
    if (!isLoaded || !this.isOpen) return;
    resManager.initNexRes();
    sendNotification(NotificationIDs.ID_InitFightPanel);
    // the browser needs a while to draw it
    this.showCityBackground();
    this.wait();
  }

  /** A logout while the city is being loaded: it must not open over the login screen. */
  private cancel(): void {
    TimerManager.getInstance().remove(this.countSecond, this);
    this.Show(false);
  }

  /** Answers whether the phase can go on. If not, the player is told and can try again. */
  private async load(group: string, priority: number): Promise<boolean> {
    this.retry = () => void (this.isNew === GAME ? this.loadGame() : this.loadCity());
    this.ui.isFailed.selectedIndex = 0;
    stopTweens(this.ui.progressBar);
    this.ui.progressBar.value = 0;
    await resources.loadGroup(group, {
      priority,
      onProgress: (loaded, total) => this.onProgress(loaded, total),
    });
    const isLoaded = NEEDED[this.isNew].split(' ').every(key => resources.has(key));
    this.ui.isFailed.selectedIndex = isLoaded ? 0 : 1;
    // what is gone would never come
    if (!isLoaded && (await isOutdated())) location.reload();
    return isLoaded;
  }

  onProgress(loaded: number, total: number): void {
    const value = Math.round((loaded / total) * 100);
    const bar = this.ui.progressBar;
    stopTweens(bar);
    if (value > bar.value) bar.value = value;
    else tween(bar, { value }, { ms: 500 });
  }

  private wait(): void {
    this.waitTime = 0;
    this.ui.showNotice.selectedIndex = 1;
    TimerManager.getInstance().doTimer(1000, this.targetWaitTime, this.countSecond, this);
  }

  private countSecond(): void {
    if (++this.waitTime < this.targetWaitTime) return;
    if (this.isNew === GAME) return void this.openLogin();
    this.openCity();
    this.Show(false);
  }

  /** Once the game behind it has come, too. On a slow line the player may try again; it goes on loading meanwhile. */
  private async openLogin(): Promise<void> {
    TimerManager.getInstance().doTimer(PATIENCE, 1, this.offerReload, this);
    try {
      await startup.game;
      sendNotification(NotificationIDs.ID_OpenPanelLogin, 'isInit');
      this.Show(false);
    } catch (error) {
      console.error(error);
      this.offerReload();
    }
    TimerManager.getInstance().remove(this.offerReload, this);
  }

  private offerReload(): void {
    this.ui.isFailed.selectedIndex = 1;
    // a page keeps a script that has failed as a failure
    this.retry = () => location.reload();
  }

  private openCity(): void {
    sendNotification(NotificationIDs.ID_OpenPanelMainTogglePage);
    sendNotification(NotificationIDs.ID_OpenPanelMainUserInfo);
    sendNotification(NotificationIDs.ID_OpenPanelLiaoTian);
  }

  /** Behind the windows of the whole game, once the player is in. */
  private showCityBackground(): void {
    if (!GlobalVas.curBG) {
      const picture = document.createElement('ui-pic');
      picture.className = 'scene';
      picture.url = 'maincityback';
      GlobalVas.curBG = GameLayerManager.gameLayer().sceneLayer.appendChild(picture);
    }
    GlobalVas.curBG.hidden = false;
  }
}
