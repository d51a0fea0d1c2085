/*
 * Takes a client's frame, has the handler for its opcode do the work, and sends back the replies.
 * `answer` decides when: the work waits first, then the replies, while news goes to all sessions
 * on a delay of its own. Whatever a handler throws becomes an error frame in `repliesTo`, so the
 * client hears of it.
 */
import { HPErrorCodeSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import { handlers, names } from './features.ts';
import { frame } from './frame.ts';
import { habits, putOff, timeOfWork } from './habits.ts';
import { greetDay } from './news.ts';
import { errorNumber, Refusal } from './refusal.ts';
import { Session, sessions } from './session.ts';

function act(session: Session, opcode: number, body: Uint8Array): Uint8Array[] {
  // The flag is shared by all sessions and used up by the first request that is no heartbeat.
  if (Session.refusing && opcode !== code.HEART_BEAT) {
    Session.refusing = false;
    throw new Refusal('failed');
  }
  if (session.player) greetDay(session.player);
  const handler = handlers.get(opcode);
  if (!handler) console.log(`no answer to ${names[opcode] ?? opcode}: no rule in server/features/ has it`);
  // A handler may return nothing, one frame or a list; `flat` opens lists but leaves a
  // `Uint8Array` whole.
  return [handler?.(session, body) ?? []].flat();
}

/** Does what is asked, and answers with the replies: the refusal is one, too. */
function repliesTo(session: Session, opcode: number, body: Uint8Array): Uint8Array[] {
  try {
    return act(session, opcode, body);
  } catch (error) {
    const isRefusal = error instanceof Refusal;
    if (!isRefusal) console.error(`${names[opcode]} failed`, error);
    const ErrCode = isRefusal ? error.number : errorNumber('failed');
    return [frame(code.ERROR_CODE, HPErrorCodeSchema, { HpCode: opcode, ErrCode })];
  }
}

export function answer(session: Session, data: Uint8Array): void {
  const request = decode(data);
  if (!request) return;
  const { opcode, body } = request;
  const isBeat = opcode === code.HEART_BEAT;
  if (isBeat && habits.gaps > 0) {
    habits.gaps--;
    return;
  }
  // nor does a login wait: it would come after that of the player's next connection
  const isAtOnce = isBeat || !session.player;
  // The work runs only now, so replies show the state after the delay, not that at arrival.
  putOff(isAtOnce ? 0 : timeOfWork(), () => {
    const replies = repliesTo(session, opcode, body);
    putOff(isAtOnce ? 0 : habits.replies, () => {
      for (const reply of replies) session.sendFrame(reply);
    });
    // one player's request may change others
    putOff(habits.news, () => {
      for (const session of sessions) session.tellNews();
    });
  });
}
