import './platform/arrays.ts';
import './theme.css';
import font from '/font/font.ttf?url';
import firstFont from '/font/font0.ttf?url';
import { firstMediators } from './firstMediators.ts';
import { SQLogin } from './net/requests/login.ts';
import { SocketManager } from './net/SocketManager.ts';
import { clock } from './platform/clock.ts';
import { onBack, onLifecycle } from './platform/page.ts';
import { resources } from './platform/resources.ts';
import { stage } from './platform/stage.ts';
import { askForMissing } from './platform/ui/elements.ts';
import { uiRoot } from './platform/ui/root.ts';
import { resManager } from './screens/login/resManager.ts';
import { Fonts } from './shell/Fonts.ts';
import { GameConfig } from './shell/GameConfig.ts';
import { GameLayerManager } from './shell/GameLayerManager.ts';
import { GlobalVas } from './shell/GlobalVas.ts';
import { addLoadedPackage } from './shell/loadPackage.ts';
import { myFacade, sendNotification } from './shell/myFacade.ts';
import { NotificationIDs } from './shell/NotificationIDs.ts';
import { SoundManager } from './shell/SoundManager.ts';
import { findScreen } from './shell/screens.ts';
import { startup, startupWith } from './shell/startup.ts';
import { TipManager } from './shell/TipManager.ts';
import { closeTopWindow } from './shell/windows.ts';
import { parsePlatForm_Orvel } from './state/app/parsePlatForm_Orvel.ts';
import { loginState } from './state/loginState.ts';
import { MainPlayerData } from './state/MainPlayerData.ts';
import { setupWhenGameOpen } from './state/services.ts';

/** From this height/width ratio on, the design fills the width of the screen. */
const TALL = 1.76;

/** There the game keeps the platform's font. */
const usesPlatformFont = /iPhone|iPad|iPod/.test(navigator.userAgent);

/** The client's entry: everything up to the loading screen. */
export class Main {
  initStage(): void {
    GlobalVas.isNewPlayer = false;
    setupWhenGameOpen();
    parsePlatForm_Orvel();
    stage.open(document.body, ratio => (GameConfig.isOnTable() || ratio < TALL ? 'showAll' : 'fixedWidth'));
    myFacade.getInstance().startUp(startupWith(firstMediators));
    const layers = GameLayerManager.gameLayer();
    stage.el.append(layers.el);
    layers.panelLayer.append(uiRoot.el);
    MainPlayerData.clear();
    SocketManager.login = () => {
      // from one network to another, browsers may not tell that they are online again
      askForMissing(stage.el);
      SQLogin.SendInfo(loginState.currentName, '', 'pc', '', '', loginState.currentSelectID);
    };
    onLifecycle({
      pause() {
        clock.pause();
        SoundManager.Instance.stopBG();
      },
      resume() {
        clock.resume();
        // much may have passed, also the connection
        SocketManager.beat();
        const { currBg } = SoundManager.Instance;
        if (currBg) SoundManager.Instance.playBG(currBg);
      },
    });
    onBack(() => {
      const pages = findScreen('PanelMainTogglePageMediator');
      const stays = closeTopWindow() || pages?.backToCity() || false;
      if (!stays) TipManager.Instance.ShowFixTip('再按一次离开游戏');
      return stays;
    });
    clock.run();
  }

  async loadFirstResources(config: string): Promise<void> {
    await resources.loadConfig(config, 'resource/');
    await resources.loadGroup('loadPre');
    if (!addLoadedPackage('Panel_Loading')) throw new Error('the loading screen is missing');
    resManager.getPreResJsonTxt();
    sendNotification(NotificationIDs.ID_OpenPanelLoading);
  }

  /** What nobody needs before the login comes while he waits for it, reads and types. */
  async loadRest(): Promise<void> {
    await resources.loadGroup('preload', { priority: 1 });
    startup.game = import('./game.ts').then(({ joinGame }) => joinGame());
    // the loading screen tells the player if they don't come
    await startup.game.catch(() => {});
    const miss = () => console.error('a game font is missing');
    if (!usesPlatformFont)
      await Fonts.loadFontAsync('FONT', font).then(family => console.log('字体:', family), miss);
    await resources.loadGroup('nextPre');
    // with what it lacks: a font that comes later has the whole page laid out anew
    await document.fonts.load('1em brush, brush2').catch(miss);
  }
}

/** Until the loading screen stands. `config` is the address of "default.res.json". */
export async function start(config: string): Promise<void> {
  if (!usesPlatformFont) Fonts.begin('FONT', firstFont);
  const main = new Main();
  main.initStage();
  await main.loadFirstResources(config);
  void main.loadRest();
}
