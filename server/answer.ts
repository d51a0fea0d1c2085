import { HPErrorCodeSchema } from '../generated/protocol/SysProtocol_pb.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import type { Handler } from './handler.ts';
import { afterLogin } from './handlers/afterLogin.ts';
import { artifacts } from './handlers/artifacts.ts';
import { bag } from './handlers/bag.ts';
import { chat } from './handlers/chat.ts';
import { draws } from './handlers/draws.ts';
import { dungeons } from './handlers/dungeons.ts';
import { endlessTower } from './handlers/endlessTower.ts';
import { expeditions } from './handlers/expeditions.ts';
import { gear } from './handlers/gear.ts';
import { heroes } from './handlers/heroes.ts';
import { login } from './handlers/login.ts';
import { mainLine } from './handlers/mainLine.ts';
import { rivals } from './handlers/rivals.ts';
import { treasures } from './handlers/treasures.ts';
import { errorNumber, Refusal } from './refusal.ts';
import { type Session, sessions } from './session.ts';

/** Every request that the server answers, by opcode. A new group of requests is a file in `handlers/`. */
const handlers = new Map<number, Handler>([
  ...login,
  ...afterLogin,
  ...heroes,
  ...gear,
  ...treasures,
  ...artifacts,
  ...bag,
  ...draws,
  ...mainLine,
  ...dungeons,
  ...endlessTower,
  ...rivals,
  ...expeditions,
  ...chat,
]);

const names = Object.fromEntries(Object.entries(code).map(([name, value]) => [value, name]));

export function answer(session: Session, data: Uint8Array): void {
  const frame = decode(data);
  if (!frame) return;
  const { opcode, body } = frame;
  const handler = handlers.get(opcode);
  if (!handler)
    return console.log(`no answer to ${names[opcode] ?? opcode}: server/handlers/ has no row for it`);
  try {
    for (const reply of [handler(session, body) ?? []].flat()) session.sendFrame(reply);
  } catch (error) {
    const isRefusal = error instanceof Refusal;
    if (!isRefusal) console.error(`${names[opcode]} failed`, error);
    const ErrCode = isRefusal ? error.number : errorNumber('failed');
    session.send(code.ERROR_CODE, HPErrorCodeSchema, { HpCode: opcode, ErrCode });
  }
  // one player's request may change others
  for (const session of sessions) session.tellNews();
}
