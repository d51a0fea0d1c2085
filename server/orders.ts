import { kickReason } from '../generated/protocol/Const_pb.ts';
import { HPHeartBeatSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { adopt, type habits } from './habits.ts';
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

const habit =
  (name: keyof typeof habits, much = 3000) =>
  (value = much) =>
    adopt({ [name]: value });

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
    adopt();
    for (const { up, down } of sessions) {
      up.hurry();
      down.hurry();
    }
  },
  work: habit('work'),
  replies: habit('replies'),
  news: habit('news'),
  gaps: habit('gaps', Infinity),
  beat: tellTime,
  retell: everyone(session => session.retell()),
  refuse: () => {
    Session.refusing = true;
  },
  hour: pass(() => HOUR),
  day: pass(untilTomorrow),
};
