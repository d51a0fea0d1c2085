import { HPErrorCodeSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import { handlers, names } from './features.ts';
import { greetDay } from './news.ts';
import { errorNumber, Refusal } from './refusal.ts';
import { Session, sessions } from './session.ts';

function repliesTo(session: Session, opcode: number, body: Uint8Array): Uint8Array[] {
  if (Session.refusing && opcode !== code.HEART_BEAT) {
    Session.refusing = false;
    throw new Refusal('failed');
  }
  if (session.player) greetDay(session.player);
  const handler = handlers.get(opcode);
  if (!handler) console.log(`no answer to ${names[opcode] ?? opcode}: no rule in server/features/ has it`);
  return [handler?.(session, body) ?? []].flat();
}

export function answer(session: Session, data: Uint8Array): void {
  const frame = decode(data);
  if (!frame) return;
  const { opcode, body } = frame;
  try {
    for (const reply of repliesTo(session, opcode, body)) session.sendFrame(reply);
  } catch (error) {
    const isRefusal = error instanceof Refusal;
    if (!isRefusal) console.error(`${names[opcode]} failed`, error);
    const ErrCode = isRefusal ? error.number : errorNumber('failed');
    session.send(code.ERROR_CODE, HPErrorCodeSchema, { HpCode: opcode, ErrCode });
  }
  // one player's request may change others
  for (const session of sessions) session.tellNews();
}
