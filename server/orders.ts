import { kickReason } from '../generated/protocol/Const_pb.ts';
import { Session, sessions } from './session.ts';

const everyone = (act: (session: Session) => void) => () => {
  for (const session of sessions) act(session);
};

/** What the server can be told, by a test or by opening `/practice/<order>` in a browser. */
export const orders: Record<string, () => void> = {
  kick: everyone(session => session.kick(kickReason.KICKED_OUT)),
  cut: everyone(session => session.cut()),
  silence: () => {
    Session.silent = true;
  },
  speak: () => {
    Session.silent = false;
  },
};
