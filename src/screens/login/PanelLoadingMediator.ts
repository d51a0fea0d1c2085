import { resources } from '../../platform/resources.ts';
import { stopTweens, tween } from '../../platform/tween.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { resManager } from '../../shell/resManager.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { WindowEnumType, WindowType } from '../../shell/WindowType.ts';
import { ShopManager } from '../../state/ShopManager.ts';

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
  };
  waitTime = 0;
  readonly targetWaitTime = 4;
  private afterWait = () => {};

  InitUI(): void {
    super.InitUI();
    this.ui.loader_background.url = 'loading';
  }

  private async loadGame(): Promise<void> {
    await this.open();
    await this.load('preload', 1);
    await resManager.initPreRes();
    resManager.getResJsonTxt();
    ShopManager.Instance.Init();
    this.wait(() => sendNotification(NotificationIDs.ID_OpenPanelLogin, 'isInit'));
  }

  private async loadCity(): Promise<void> {
    this.Show(true);
    await this.load('nextPre', 4);
    resManager.initNexRes();
    sendNotification(NotificationIDs.ID_InitFightPanel);
    this.wait(() => {
      this.showCityBackground();
      sendNotification(NotificationIDs.ID_OpenPanelMainTogglePage);
      sendNotification(NotificationIDs.ID_OpenPanelMainUserInfo);
      sendNotification(NotificationIDs.ID_OpenPanelLiaoTian);
    });
  }

  private async load(group: string, priority: number): Promise<void> {
    stopTweens(this.ui.progressBar);
    this.showProgress(0);
    await resources.loadGroup(group, {
      priority,
      onProgress: (loaded, total) => this.onProgress(loaded, total),
    });
  }

  onProgress(loaded: number, total: number): void {
    const percent = Math.round((loaded / total) * 100);
    const bar = this.ui.progressBar;
    if (percent > bar.value) this.showProgress(percent);
    else tween(bar, { value: percent }, { ms: 500 });
  }

  private showProgress(percent: number): void {
    this.ui.progressBar.value = percent;
    this.ui.progressBar.titleText = `${percent}%`;
  }

  private wait(end: () => void): void {
    this.waitTime = 0;
    this.afterWait = end;
    this.ui.showNotice.selectedIndex = 1;
    TimerManager.getInstance().doTimer(1000, this.targetWaitTime, this.countSecond, this);
  }

  private countSecond(): void {
    if (++this.waitTime < this.targetWaitTime) return;
    this.afterWait();
    this.Show(false);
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
