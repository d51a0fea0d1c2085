import { HPLoginRetSchema } from '../../../generated/protocol/login_pb.ts';
import { HPAssembleFinishSchema, HPPlayerInfoSyncSchema } from '../../../generated/protocol/Player_pb.ts';
import {
  type HPErrorCode,
  HPErrorCodeSchema,
  HPHeartBeatSchema,
} from '../../../generated/protocol/SysProtocol_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { GamePrecedure } from '../../shell/GamePrecedure.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { code } from '../code.ts';
import { none, on, type Reply, tell } from '../reply.ts';
import { SocketManager } from '../SocketManager.ts';

/** Refused, these leave the wait panel up unless it is hidden for them. */
const FIGHTS: number[] = [
  code.MAIN_FB_FIGHT_C,
  code.DAILY_FB_FIGHT_C,
  code.TRIAL_TOWER_FIGHT_C,
  code.ENDLESS_TOWER_FIGHT_C,
];
const GREEN = 2;

export function doErrcode({ HpCode, ErrCode, ErrFlag }: HPErrorCode): void {
  if (!ErrCode) return;
  if (FIGHTS.includes(HpCode)) hideWaitPanel();
  const text = ConfigProxy.instance.getErrorStr(ErrCode);
  if (ErrFlag === GREEN) return sendNotification(NotificationIDs.ID_ErrorCodeShowGreen, text);
  hideWaitPanel();
  sendNotification(NotificationIDs.ID_ErrorCode, text);
}

export const loginReplies: Reply[] = [
  on(code.HEART_BEAT, HPHeartBeatSchema, ({ TimeStamp }) => {
    // absent it would read as 1970
    if (TimeStamp) GamePrecedure.Instance.SetSetverTime(TimeStamp);
  }),
  on(code.ERROR_CODE, HPErrorCodeSchema, doErrcode),
  on(code.LOGIN_S, HPLoginRetSchema, ({ PlayerId, TimeStamp, authorization }) => {
    GamePrecedure.Instance.SetSetverTime(TimeStamp);
    MainPlayerData.PlayerId = PlayerId;
    GlobalVas.authorization = authorization;
  }),
  on(
    code.PLAYER_INFO_SYNC_S,
    HPPlayerInfoSyncSchema,
    ({ PlayerInfos }) => {
      MainPlayerData.PlayerInfo = PlayerInfos[0];
    },
    tell(NotificationIDs.ID_UpdateHPPlayerInfoSync),
  ),
  on(
    code.ASSEMBLE_FINISH_S,
    HPAssembleFinishSchema,
    tell(NotificationIDs.ID_UpdateHPAssembleFinish, none),
    () => {
      // a connection lost before the city was loaded must not leave the player without one
      if (!MainPlayerData.cityLoaded) sendNotification(NotificationIDs.ID_LoadNexPreResource);
      MainPlayerData.cityLoaded = true;
      SocketManager.IsReconnect = false;
      hideWaitPanel();
    },
  ),
];
