import { HPLoginSchema } from '../../../generated/protocol/login_pb.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { code } from '../code.ts';
import { bare, build } from '../sender.ts';

export const SQLogin = build(
  code.LOGIN_C,
  HPLoginSchema,
  (Puid: string, DeviceId: string, Platform: string, _area: string, _channel: string, ServerID: number) => {
    // without the account: in a browser it is all that a login takes
    console.log('SQLogin Puid');
    return { Puid, DeviceId, Platform, Version: '', Token: GlobalVas.realToken, ServerID };
  },
);

export const SQHEART_BEAT = bare(code.HEART_BEAT);
