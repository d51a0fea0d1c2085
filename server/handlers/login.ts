import { kickReason } from '../../generated/protocol/Const_pb.ts';
import { HPLoginRetSchema, HPLoginSchema } from '../../generated/protocol/login_pb.ts';
import {
  HPAssembleFinishSchema,
  HPPlayerInfoSyncSchema,
  HPRoleCreateRetSchema,
  HPRoleCreateSchema,
} from '../../generated/protocol/Player_pb.ts';
import { HPHeartBeatSchema } from '../../generated/protocol/SysProtocol_pb.ts';
import { code } from '../../src/net/code.ts';
import { on, onBare, type Row } from '../handler.ts';
import { isNameTaken, playerOf } from '../player.ts';
import { errorNumber } from '../refusal.ts';
import { type Session, sessions } from '../session.ts';

const now = () => Math.floor(Date.now() / 1000);

/** Everything the client must know of its player, closed by the end of login. */
function pushState(session: Session): void {
  const { id, name, level, gold, coin } = session.player!;
  session.send(code.PLAYER_INFO_SYNC_S, HPPlayerInfoSyncSchema, {
    PlayerInfos: [{ PlayerId: id, name, level, Gold: gold, Coin: coin, json: '{}', jsonExt: '{}' }],
  });
  session.send(code.ASSEMBLE_FINISH_S, HPAssembleFinishSchema, { PlayerId: id });
}

export const login: Row[] = [
  on(code.LOGIN_C, HPLoginSchema, (session, { Puid }) => {
    const player = playerOf(Puid);
    for (const other of sessions) {
      if (other !== session && other.player === player) other.kick(kickReason.DUPLICATE_LOGIN);
    }
    session.player = player;
    session.send(code.LOGIN_S, HPLoginRetSchema, {
      PlayerId: player.id,
      RoleItemId: player.role,
      TimeStamp: now(),
    });
    if (player.role) pushState(session);
  }),
  on(code.ROLE_CREATE_C, HPRoleCreateSchema, (session, { RoleItemId, RoleName }) => {
    const Status = isNameTaken(RoleName) ? errorNumber('nameTaken') : 0;
    if (!Status) Object.assign(session.player!, { role: RoleItemId, name: RoleName });
    session.send(code.ROLE_CREATE_S, HPRoleCreateRetSchema, { Status });
    if (!Status) pushState(session);
  }),
  onBare(code.HEART_BEAT, session => session.send(code.HEART_BEAT, HPHeartBeatSchema, { TimeStamp: now() })),
];
