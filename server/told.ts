/** Finds out what a client must hear: each record is kept as it was told, and told again when it differs. */
import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { decodeMessage, encodeMessage } from '../src/protocol/message.ts';
import { frame } from './frame.ts';
import type { Player } from './player.ts';

/** The bytes of each record, by its id. */
export type Told = Map<string, Uint8Array>;
/** Answers with the frames that are due. */
export type Sync = (player: Player, told: Told) => Uint8Array[];

interface Apart<M extends DescMessage> {
  /** new records come under an opcode of their own */
  added?: number;
  /** what marks a message as one of records that are gone; without it they are not told */
  gone?: MessageInitShape<M>;
}

/** A message with those of many records that have changed. `field` is its list. */
export function each<R extends DescMessage, M extends DescMessage>(
  record: R,
  records: (player: Player) => Record<string, MessageInitShape<R>>,
  opcode: number,
  schema: M,
  field: keyof MessageInitShape<M>,
  { added = opcode, gone }: Apart<M> = {},
): Sync {
  return (player, told) => {
    const now: Told = new Map();
    for (const [id, values] of Object.entries(records(player))) now.set(id, encodeMessage(record, values));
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
        const values = { ...mark, [field]: list.map(([, bytes]) => decodeMessage(record, bytes)) };
        return frame(opcode, schema, values as MessageInitShape<M>);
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
