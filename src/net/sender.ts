import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { encodeMessage } from '../protocol/message.ts';
import { SocketManager } from './SocketManager.ts';

export interface Sender<Arguments extends unknown[]> {
  SendInfo(...values: Arguments): void;
}

/** A request without a body. */
export function bare(opcode: number): Sender<[]> {
  return { SendInfo: () => SocketManager.sendMessage(opcode) };
}

type Init<M extends DescMessage> = Exclude<MessageInitShape<M>, { $typeName: string }>;
type Values<T, F extends readonly (keyof T)[]> = { -readonly [I in keyof F]: Exclude<T[F[I]], undefined> };

/** A request whose arguments are fields of its message, in this order. */
export function ask<M extends DescMessage, const F extends readonly (keyof Init<M>)[]>(
  opcode: number,
  schema: M,
  ...fields: F
): Sender<Values<Init<M>, F>> {
  return build(
    opcode,
    schema,
    (...values) => Object.fromEntries(fields.map((field, i) => [field, values[i]])) as MessageInitShape<M>,
  );
}

/** A request whose fields follow from its arguments. */
export function build<M extends DescMessage, A extends unknown[]>(
  opcode: number,
  schema: M,
  fields: (...values: A) => MessageInitShape<M>,
): Sender<A> {
  return {
    SendInfo: (...values) => SocketManager.sendMessage(opcode, encodeMessage(schema, fields(...values))),
  };
}
