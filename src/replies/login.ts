import * as Login from '../../generated/protocol/login_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as SysProtocol from '../../generated/protocol/SysProtocol_pb.ts';
import { FightDataManager } from '../battle/replay/FightDataManager.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { code } from '../net/code.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { SQRESONANCE_CELL_INFO } from '../net/requests/heroes.ts';
import { SQGUIDE_INFO_C } from '../net/requests/login.ts';
import { SQMAIL_INFO_C } from '../net/requests/social.ts';
import { SocketManager } from '../net/SocketManager.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../shell/GuidLeaderManager.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { cheer, toast } from '../shell/toast.ts';
import { underWay } from '../shell/underWay.ts';
import { hideWaitPanel } from '../shell/WaitPanel.ts';
import { NativeService } from '../state/app/NativeService.ts';
import { submitOVData } from '../state/app/submitOVData.ts';
import { ChatManager } from '../state/ChatManager.ts';
import { clearLoginOut } from '../state/clearLoginOut.ts';
import { isLocked } from '../state/locks.ts';
import { loginState } from '../state/loginState.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { mails } from '../state/mails.ts';
import { beginLogin, endLogin } from '../state/retold.ts';
import { on, type Reply } from './reply.ts';

const GREEN = 2;
const FIGHTS: number[] = [code.MAIN_FB_FIGHT_C, code.DAILY_FB_FIGHT_C, code.TRIAL_TOWER_FIGHT_C, code.ENDLESS_TOWER_FIGHT_C];
const KICKED_OUT = 4;

function doErrcode({ HpCode, ErrCode, ErrFlag }: SysProtocol.HPErrorCode): void {
  if (!ErrCode) return;
  // the city may still be open, behind a connection that was lost
  if (HpCode === code.LOGIN_C) clearLoginOut();
  const isGood = ErrFlag === GREEN;
  // first: who hears of the refusal may begin another wait
  if (!isGood) hideWaitPanel();
  // of a fight it says in green, too, that there is none
  if (!isGood || FIGHTS.includes(HpCode)) underWay.refuse(HpCode);
  const say = isGood ? cheer : toast;
  say(ConfigProxy.instance.getErrorStr(ErrCode));
}

function doKickout({ Reason }: Player.HPPlayerKickout): void {
  // before the notice, or else the end of the connection would put a question in its place
  SocketManager.KickOut();
  const { Confirm_Type101, Confirm_Type207 } = GlobalVas;
  const notice = Reason === KICKED_OUT ? Confirm_Type207 : Confirm_Type101;
  sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, notice);
}

/** the account of the last login and its server, also after the logout */
let lastPlayer = '';

function doLoginInfo(reply: Login.HPLoginRet): void {
  const { PlayerId, RoleItemId, CheckInDay, CheckInStatus, TimeStamp, authorization } = reply;
  GamePrecedure.Instance.SetSetverTime(TimeStamp);
  Object.assign(MainPlayerData, { PlayerId, RoleItemId, CheckInDay, canCheckIn: CheckInStatus });
  GlobalVas.authorization = authorization;
  const player = `${loginState.currentName} on ${loginState.currentSelectID}`;
  if (player !== lastPlayer) {
    // what his guild talks of, the battles he has yet to see and the role that he has just made are not the next one's
    ChatManager.forget();
    FightDataManager.Instance.clear();
    NativeService.instance.isCreateRole = false;
    GlobalVas.isNewPlayer = false;
  }
  lastPlayer = player;
  beginLogin();
  if (RoleItemId) return;
  // nothing more comes before he has chosen a role
  SocketManager.IsReconnect = false;
  hideWaitPanel();
  sendNotification(NotificationIDs.ID_OpenZhiYePanel);
}

function doRoleCreateInfo({ Status }: Player.HPRoleCreateRet): void {
  if (Status) {
    hideWaitPanel();
    return sendNotification(NotificationIDs.ID_OpenCenterTip, ConfigProxy.instance.getErrorStr(Status));
  }
  NativeService.instance.isCreateRole = true;
  GlobalVas.isNewPlayer = true;
  sendNotification(NotificationIDs.ID_CloseZhiYePanel);
  sendNotification(NotificationIDs.ID_UpdatePlayer);
}

/** The server has told everything about the player, after a login or a reconnect. */
function doPlayerFinishInfo({ PlayerId }: Player.HPAssembleFinish): void {
  MainPlayerData.PlayerId = PlayerId;
  SocketManager.isIn = true;
  endLogin();
  sendNotification(NotificationIDs.ID_UpdateHPAssembleFinish);
  // a connection lost before the city was loaded must not leave the player without one
  if (!MainPlayerData.cityLoaded) sendNotification(NotificationIDs.ID_LoadNexPreResource);
  MainPlayerData.cityLoaded = true;
  mails.areOld = true;
  SQMAIL_INFO_C.SendInfo(1);
  // heroes in cells count at another level wherever they show
  if (!isLocked('resonance')) SQRESONANCE_CELL_INFO.SendInfo();
  SocketManager.IsReconnect = false;
  if (GlobalVas.isNewPlayer) submitOVData('createRole');
  submitOVData('enterServer');
  GlobalVas.isNewPlayer = false;
  if (GuidLeaderManager.isInitGame) SQGUIDE_INFO_C.SendInfo();
  GuidLeaderManager.isInitGame = false;
}

export const login: Reply[] = [
  on(code.HEART_BEAT, SysProtocol.HPHeartBeatSchema, ({ TimeStamp }) => {
    // absent it would read as 1970
    if (TimeStamp) GamePrecedure.Instance.SetSetverTime(TimeStamp);
  }),
  on(code.ERROR_CODE, SysProtocol.HPErrorCodeSchema, doErrcode),
  on(code.PLAYER_KICKOUT_S, Player.HPPlayerKickoutSchema, doKickout),
  on(code.LOGIN_S, Login.HPLoginRetSchema, doLoginInfo),
  on(code.ROLE_CREATE_S, Player.HPRoleCreateRetSchema, doRoleCreateInfo),
  on(
    code.ASSEMBLE_FINISH_S,
    Player.HPAssembleFinishSchema,
    doPlayerFinishInfo,
    '------信息组装完成',
    () => NativeService.instance.QuickSendUserInfo(NativeService.instance.isCreateRole),
    hideWaitPanel,
  ),
];
