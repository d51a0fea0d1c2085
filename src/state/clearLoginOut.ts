import { GamePrecedure } from '../net/GamePrecedure.ts';
import { SocketManager } from '../net/SocketManager.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../shell/GuidLeaderManager.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { forgetPlayer } from '../shell/ofPlayer.ts';
import { SoundManager } from '../shell/SoundManager.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { TipManager } from '../shell/TipManager.ts';
import { hideWaitPanel } from '../shell/WaitPanel.ts';
import { CloseAllWindowEx } from '../shell/windows.ts';

/** Back to the login screen. Nothing of this player is left for the next one. */
export function clearLoginOut(): void {
  SoundManager.Instance.stopBG();
  SoundManager.Instance.currBg = '';
  SocketManager.CloseSocket();
  // first, or what closes would bring up the next step, or a new level
  GuidLeaderManager.clear();
  sendNotification(NotificationIDs.ID_ClosePanelLevelUp);
  CloseAllWindowEx(undefined, []);
  hideWaitPanel();
  TipManager.Instance.clear();
  GamePrecedure.Instance.dispose();
  forgetPlayer();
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
