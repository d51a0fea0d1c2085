import {
  create,
  type DescField,
  type DescMessage,
  type MessageInitShape,
  ScalarType,
} from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { loadTables, rowsOf, type TableName } from '../src/config/store.ts';
import { tables } from '../src/config/tables.ts';
import { code } from '../src/net/code.ts';
import { decode } from '../src/net/frame.ts';
import { encodeMessage } from '../src/protocol/message.ts';
import { replies } from '../src/replies/ReceiveMsg.ts';
import { packTables } from '../tools/data.ts';
import { everybody, playerOf } from './accounts.ts';
import { foundGuilds } from './features/guild/residentGuilds.ts';
import { features, loadFeatures, names } from './features.ts';
import { seeded } from './luck.ts';
import type { Player } from './player.ts';
import { Refusal } from './refusal.ts';
import { inhabit } from './residents.ts';
import { Session } from './session.ts';
import { plain } from './testing.ts';

/** The same on every run, the server's too, so that a failure comes back. */
const luck = seeded(1);
vi.spyOn(Math, 'random').mockImplementation(luck);
const pick = <T>(things: readonly T[]): T => things[Math.floor(luck() * things.length)];

/** What numbers and texts a client may send: such as mean something here, and such as no honest one would. */
function vocabulary({ heroes, runes, bloodEquips, bag, tasks, mails }: Player) {
  const rows = (Object.keys(tables) as TableName[]).map(name => rowsOf(name) as { id?: unknown }[]);
  const ids = rows.map(table => table.map(({ id }) => id).filter(id => typeof id === 'number'));
  const numbers = [
    ...ids,
    [-1, 2 ** 31 - 1, -(2 ** 31)],
    Object.keys(bag).map(Number),
    everybody().map(({ info }) => info.PlayerId),
    tasks.map(({ taskId }) => taskId),
    mails.map(({ Id }) => Id),
  ].filter(({ length }) => length);
  const texts = [heroes, runes, bloodEquips].map(Object.keys);
  return { numbers, texts: [...texts, ['', '0', '1', '__proto__', 'constructor']] };
}

function sample(schema: DescMessage, words: ReturnType<typeof vocabulary>): MessageInitShape<DescMessage> {
  const value = (field: DescField): unknown => {
    if (field.message) return sample(field.message, words);
    if (field.scalar === ScalarType.STRING) return pick(pick(words.texts));
    if (field.scalar === ScalarType.BYTES) return new Uint8Array(2);
    // most kinds and counts are small
    const number = luck() < 0.5 ? Math.floor(luck() * 12) : pick(pick(words.numbers));
    return field.scalar === ScalarType.INT64 ? BigInt(number) : number;
  };
  const fields = schema.fields.map(field => [
    field.localName,
    field.fieldKind === 'list' ? Array.from({ length: luck() * 6 }, () => value(field)) : value(field),
  ]);
  return create(schema, Object.fromEntries(fields));
}

/** What can be bought, used up or won. */
function belongings({ info, bag, heroes, runes, bloodEquips, guild }: Player) {
  // a counter may be set up before it is used
  const NumData = info.NumData.filter(({ num }) => num);
  return plain({
    info: { ...info, NumData },
    bag,
    things: [heroes, runes, bloodEquips].map(Object.keys),
    guild,
  });
}

function attempt(act: () => unknown): unknown {
  try {
    return act();
  } catch (error) {
    return error;
  }
}

const opcodes: Record<string, number | undefined> = code;
/** What the client expects to hear when a request is done, if that has an opcode of its own. */
const replyTo = (request: number) => opcodes[names[request].replace(/_C(?=_VALUE$|$)/, '_S')] ?? 0;

const ENTRANCE: number[] = [code.LOGIN_C, code.ROLE_CREATE_C, code.HEART_BEAT];

test('whatever is asked, nothing breaks: a refusal takes and gives nothing, nobody owes anything, and what is done is answered', async () => {
  loadTables(await packTables());
  await loadFeatures();
  inhabit();
  foundGuilds();
  const session = new Session({ on() {}, send() {}, close() {} } as never);
  const player = playerOf('1_demo');
  session.player = player;
  session.welcome(player);
  const words = vocabulary(player);
  const requests = features.flatMap(({ requests = [] }) => requests);

  const done = new Set<number>();
  const sent = new Set<number>();
  let before = belongings(player);
  for (let i = 0; i < 12; i++) {
    for (const [opcode, handler, schema] of requests) {
      if (ENTRANCE.includes(opcode)) continue;
      const message = schema && sample(schema, words);
      const what = [names[opcode], message];
      const answer = attempt(() =>
        handler(session, schema ? encodeMessage(schema, message) : new Uint8Array()),
      );
      const after = belongings(player);
      if (answer instanceof Error) {
        expect([...what, answer]).toEqual([...what, expect.any(Refusal)]);
        expect([...what, after]).toEqual([...what, before]);
      } else {
        done.add(opcode);
        for (const frame of [answer ?? []].flat()) sent.add(decode(frame as Uint8Array)!.opcode);
      }
      const debts = Object.entries({ ...player.info, ...player.bag }).filter(
        ([, amount]) => Number(amount) < 0,
      );
      expect([...what, ...debts]).toEqual(what);
      before = after;
    }
    session.tellNews();
    before = belongings(player);
  }
  // of a draw nearly all that is tried here proposes a hero, which the news tell
  done.delete(code.DRAW_C);
  const unanswered = [...done].filter(
    request => replies.has(replyTo(request)) && !sent.has(replyTo(request)),
  );
  expect(unanswered.map(request => names[request])).toEqual([]);
});
