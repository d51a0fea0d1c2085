import { kickReason } from '../../generated/protocol/Const_pb.ts';
import { HPLoginRetSchema, HPLoginSchema } from '../../generated/protocol/login_pb.ts';
import { HPRoleCreateRetSchema, HPRoleCreateSchema } from '../../generated/protocol/Player_pb.ts';
import { HPHeartBeatSchema } from '../../generated/protocol/SysProtocol_pb.ts';
import { code } from '../../src/net/code.ts';
import { begin, isNameTaken, playerOf } from '../accounts.ts';
import { type Feature, on, onBare } from '../feature.ts';
import { frame } from '../frame.ts';
import { now } from '../now.ts';
import { errorNumber, Refusal } from '../refusal.ts';
import { sessions } from '../session.ts';

export default {
  requests: [
    on(code.LOGIN_C, HPLoginSchema, (session, { Puid }) => {
      const player = playerOf(Puid);
      for (const other of sessions) {
        if (other !== session && other.player === player) other.kick(kickReason.DUPLICATE_LOGIN);
      }
      session.player = player;
      session.send(code.LOGIN_S, HPLoginRetSchema, {
        PlayerId: player.info.PlayerId,
        RoleItemId: player.role,
        TimeStamp: now(),
      });
      if (player.role) session.welcome(player);
    }),
    on(code.ROLE_CREATE_C, HPRoleCreateSchema, (session, { RoleItemId, RoleName }) => {
      const { player } = session;
      if (!player || player.role) throw new Refusal('failed');
      const Status = isNameTaken(RoleName) ? errorNumber('nameTaken') : 0;
      session.send(code.ROLE_CREATE_S, HPRoleCreateRetSchema, { Status });
      if (Status) return;
      begin(player, RoleItemId, RoleName);
      session.welcome(player);
    }),
    onBare(code.HEART_BEAT, () => frame(code.HEART_BEAT, HPHeartBeatSchema, { TimeStamp: now() })),
  ],
} satisfies Feature;
