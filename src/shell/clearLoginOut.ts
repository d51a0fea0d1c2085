import { SocketManager } from '../net/SocketManager.ts';
import { ChatManager } from '../state/ChatManager.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { ServiceManager } from '../state/ServiceManager.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { GameConfig } from './GameConfig.ts';
import { GamePrecedure } from './GamePrecedure.ts';
import { GlobalVas } from './GlobalVas.ts';
import { GuidLeaderManager } from './GuidLeaderManager.ts';
import { sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { RedPointMgr } from './RedPointMgr.ts';
import { SoundManager } from './SoundManager.ts';
import { screenNotes } from './screenNotes.ts';
import { hideWaitPanel } from './WaitPanel.ts';
import { CloseAllWindowEx } from './windows.ts';

/** Back to the login screen. Nothing of this player is left for the next one. */
export function clearLoginOut(): void {
  SoundManager.Instance.stopBG();
  SoundManager.Instance.currBg = '';
  SocketManager.CloseSocket();
  CloseAllWindowEx('', []);
  hideWaitPanel();
  GamePrecedure.Instance.dispose();
  GuidLeaderManager.clear();
  RedPointMgr.instance.clear();
  GlobalVas.clear();
  GameConfig.DrawCardFreeArr = undefined;
  MainPlayerData.clear();
  ChatManager.ResetChat();
  ShopManager.Instance.Init();
  ServiceManager.clearData();
  for (const background of [GlobalVas.curBG, GlobalVas.curBG2]) if (background) background.hidden = true;
  for (const id of [
    screenNotes.PanelMailMainMediator.RELINK,
    NotificationIDs.ID_OpenPanelLogin,
    NotificationIDs.ID_CloseGuidLeaderPanel,
    NotificationIDs.ID_ClosePanelMainTogglePage,
    NotificationIDs.ID_ClosePanelMainUserInfo,
    NotificationIDs.ID_ClosePanelLiaoTian,
    NotificationIDs.ID_ClosePanelActivityBarPanel,
  ]) {
    sendNotification(id);
  }
}
