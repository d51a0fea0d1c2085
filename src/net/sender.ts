import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { showWaitPanel } from '../shell/WaitPanel.ts';
import { SocketManager } from './SocketManager.ts';

export interface Sender<Arguments extends unknown[]> {
  SendInfo(...values: Arguments): void;
}

/** Some requests choose theirs by an argument; without one nothing is sent. */
type Opcode<A extends unknown[]> = number | ((...values: A) => number | undefined);

/** A request without a body. */
export function bare<A extends unknown[] = []>(opcode: Opcode<A>): Sender<A> {
  return sender(opcode, () => []);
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

/** A request whose fields follow from its arguments; what is undefined stays off the wire. */
export function build<M extends DescMessage, A extends unknown[]>(
  opcode: Opcode<A>,
  schema: M,
  fields: (...values: A) => MessageInitShape<M>,
): Sender<A> {
  return sender(opcode, (...values) => [schema, fields(...values)]);
}

/** An opcode chosen by the first argument, which is no field. */
export function byKind(
  opcodes: Record<number, number>,
): (kind: number, ...fields: unknown[]) => number | undefined {
  return kind => opcodes[kind];
}

/**
 * The same request behind the wait panel, which its reply hides. So is each that pays and has a reply of its own: a second
 * tap in haste must not pay twice.
 */
export function waiting<A extends unknown[]>({ SendInfo }: Sender<A>): Sender<A> {
  return {
    SendInfo(...values) {
      showWaitPanel();
      SendInfo(...values);
    },
  };
}

function sender<A extends unknown[]>(
  opcode: Opcode<A>,
  body: (...values: A) => [schema?: DescMessage, fields?: MessageInitShape<DescMessage>],
): Sender<A> {
  return {
    SendInfo(...values) {
      const chosen = typeof opcode === 'number' ? opcode : opcode(...values);
      if (chosen) SocketManager.sendMessage(chosen, ...body(...values));
    },
  };
}
