/** Finds out what a client must hear: each record is kept as it was told, and told again when it differs. */
import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { BinaryWriter, WireType } from '@bufbuild/protobuf/wire';
import { encode } from '../src/net/frame.ts';
import { encodeMessage } from '../src/protocol/message.ts';
import { frame } from './frame.ts';
import type { Player } from './player.ts';

/** The bytes of each record, by its id. */
export type Told = Map<string, Uint8Array>;
/** Answers with the frames that are due. */
export type Sync = (player: Player, told: Told, isLogin: boolean) => Uint8Array[];

type Entry<List> = NonNullable<List> extends readonly (infer R)[] ? R : never;

interface Apart<M extends DescMessage> {
  /** new records come under an opcode of their own */
  added?: number;
  /** what marks a message as one of records that are gone; without it they are not told */
  gone?: MessageInitShape<M>;
}

/** A message with those of many records that have changed. `field` is its list. */
export function each<M extends DescMessage, F extends keyof MessageInitShape<M> & string>(
  opcode: number,
  schema: M,
  field: F,
  records: (player: Player) => Record<string, Entry<MessageInitShape<M>[F]>>,
  { added = opcode, gone }: Apart<M> = {},
): Sync {
  const { message, number } = schema.field[field];
  const record = message!;
  return (player, told) => {
    const now: Told = new Map();
    for (const [id, values] of Object.entries(records(player))) {
      now.set(id, encodeMessage(record, values as MessageInitShape<typeof record>));
    }
    const due = [...now].filter(([id, bytes]) => Buffer.compare(told.get(id) ?? new Uint8Array(), bytes));
    const isAdded = ([id]: [string, Uint8Array]) => added !== opcode && !told.has(id);
    const groups = [
      { opcode: added, list: due.filter(isAdded) },
      { opcode, list: due.filter(entry => !isAdded(entry)) },
      { opcode, list: gone ? [...told].filter(([id]) => !now.has(id)) : [], mark: gone },
    ];
    told.clear();
    for (const [id, bytes] of now) told.set(id, bytes);
    return groups
      .filter(({ list }) => list.length)
      .map(({ opcode, list, mark }) => {
        const body = new BinaryWriter().raw(encodeMessage(schema, mark));
        for (const [, bytes] of list) body.tag(number, WireType.LengthDelimited).bytes(bytes);
        return encode(opcode, body.finish());
      });
  };
}

/** One message, when anything in it has changed. */
export function whole<M extends DescMessage>(
  opcode: number,
  schema: M,
  values: (player: Player) => MessageInitShape<M>,
): Sync {
  return (player, told) => {
    const next = frame(opcode, schema, values(player));
    if (!Buffer.compare(told.get('') ?? new Uint8Array(), next)) return [];
    told.set('', next);
    return [next];
  };
}

/** For what is told in this way only at the login. */
export const atLogin =
  (sync: Sync): Sync =>
  (player, told, isLogin) =>
    isLogin ? sync(player, told, isLogin) : [];

/** For what is told in this way only when it changes later. */
export const later =
  (sync: Sync): Sync =>
  (player, told, isLogin) => {
    const frames = sync(player, told, isLogin);
    return isLogin ? [] : frames;
  };
