import { HPLoginSchema } from '../../../generated/protocol/login_pb.ts';
import { HPPlayerAuthorizationSchema, HPRoleCreateSchema, LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { HPFinishGuideIdSchema } from '../../../generated/protocol/PlayerGuide_pb.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { code } from '../code.ts';
import { playParams } from '../publisher.ts';
import { ask, say, set } from '../sender.ts';

export const SQLogin = ask(
  code.LOGIN_C,
  HPLoginSchema,
  (Puid: string, DeviceId: string, Platform: string, _area: string, _channel: string, ServerID: number) => {
    // without the account: in a browser it is all that a login takes
    console.log('SQLogin Puid');
    const isOnPlatform = GlobalVas.isOrvel || GlobalVas.isBrimwick;
    const account = isOnPlatform && { cid: 2, pid: Number(playParams?.pid ?? 0), pkId: Number(playParams?.channelid ?? 0) };
    return { Puid, DeviceId, Platform, Version: '', Token: GlobalVas.realToken, ServerID, ...account };
  },
);
export const SQCreatePlayer = ask(code.ROLE_CREATE_C, HPRoleCreateSchema, 'RoleItemId', 'RoleName');
export const SQHEART_BEAT = ask(code.HEART_BEAT);
export const SQGUIDE_INFO_C = say(code.GuideInfo_C).answeredBy(code.GUIDE_S);
export const SQFINISH_GUIDE_ID_C = say(code.FINISH_GUIDE_ID_C, HPFinishGuideIdSchema, 'guideId');
export const SQSET_LINE_UP_C = set(
  code.SET_LINE_UP_C,
  LineUpInfoSchema,
  (Index: number, Type: number, Name: string, Roles: { RoleId: string; Pos: number }[]) => ({
    Index,
    Type,
    Name: Name || undefined,
    Roles,
  }),
);
export const SQShiMing = ask(code.ROLE_AUTHORIZATION_C, HPPlayerAuthorizationSchema, 'cardNo', 'realName');
