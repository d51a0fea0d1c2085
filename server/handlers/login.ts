import { HPLoginRetSchema, HPLoginSchema } from '../../generated/protocol/login_pb.ts';
import { HPAssembleFinishSchema, HPPlayerInfoSyncSchema } from '../../generated/protocol/Player_pb.ts';
import { HPHeartBeatSchema } from '../../generated/protocol/SysProtocol_pb.ts';
import { code } from '../../src/net/code.ts';
import { on, onBare, type Row } from '../handler.ts';
import { playerOf } from '../player.ts';
import type { Session } from '../session.ts';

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
    session.player = playerOf(Puid);
    session.send(code.LOGIN_S, HPLoginRetSchema, {
      PlayerId: session.player.id,
      RoleItemId: 1,
      TimeStamp: now(),
    });
    pushState(session);
  }),
  onBare(code.HEART_BEAT, session => session.send(code.HEART_BEAT, HPHeartBeatSchema, { TimeStamp: now() })),
];
