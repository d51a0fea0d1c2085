import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import type { ItemEntry } from '../src/config/parse.ts';
import { frame } from './frame.ts';

/**
 * A player as this server keeps him, mostly in the records that the client is told. Each feature adds what it
 * keeps of him. Whoever changes him need not care about his client: `news.ts` finds out what it must hear.
 */
export interface Player {
  account: string;
  /** 0 until he has chosen one, and a name */
  role: number;
  /** the day that he has seen last */
  day: number;
  /** what he has spent since his client heard of it last */
  paid: ItemEntry[];
  /** what his client hears next, and only once */
  events: Uint8Array[];
}

/** Tells a player's client of something that happens, if he is here. What he has or is it hears without this. */
export function tell<M extends DescMessage>(
  player: Player,
  opcode: number,
  schema: M,
  values: MessageInitShape<M>,
): void {
  player.events.push(frame(opcode, schema, values));
}
