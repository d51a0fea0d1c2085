import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { encode } from '../src/net/frame.ts';
import { encodeMessage } from '../src/protocol/message.ts';

/** The client passes over a frame without a body: a reply that has to be heard needs a field that is sent. */
export function frame<M extends DescMessage>(
  opcode: number,
  schema: M,
  values?: MessageInitShape<M>,
): Uint8Array {
  return encode(opcode, encodeMessage(schema, values));
}

/** A reply that tells nothing but that it is done. */
export const done = (opcode: number): Uint8Array => encode(opcode, null);
