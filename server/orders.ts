import { kickReason } from '../generated/protocol/Const_pb.ts';
import { HPHeartBeatSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { quick, slow } from './line.ts';
import { HOUR, now, skip, untilTomorrow } from './now.ts';
import { Session, sessions } from './session.ts';

const everyone = (act: (session: Session) => void) => () => {
  for (const session of sessions) act(session);
};

/** The clients learn the time from heartbeats. */
const tellTime = everyone(session => {
  session.send(code.HEART_BEAT, HPHeartBeatSchema, { TimeStamp: now() });
  session.tellNews();
});
const pass = (seconds: () => number) => () => {
  skip(seconds());
  tellTime();
};

/** What the server can be told, by a test or by opening `/practice/<order>` in a browser, `/<number>` behind it. */
export const orders: Record<string, (number?: number) => void> = {
  kick: everyone(session => session.kick(kickReason.KICKED_OUT)),
  cut: everyone(session => session.cut()),
  silence: () => {
    Session.silent = true;
  },
  speak: () => {
    Session.silent = false;
  },
  slow,
  quick: () => {
    quick();
    for (const { up, down } of sessions) {
      up.hurry();
      down.hurry();
    }
  },
  refuse: () => {
    Session.refusing = true;
  },
  hour: pass(() => HOUR),
  day: pass(untilTomorrow),
};
