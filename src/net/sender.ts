import type { DescMessage, MessageInitShape } from '@bufbuild/protobuf';
import { ignoreDoubleTap } from '../shell/taps.ts';
import type { Manner, Outcome, Signs } from '../shell/underWay.ts';
import { cover } from '../shell/WaitPanel.ts';
import { SocketManager } from './SocketManager.ts';

export interface Sender<Arguments extends unknown[]> {
  /** Tells how it ends, or that the same was under way already. */
  SendInfo(...values: Arguments): Promise<Outcome>;
}

/** A row of `requests/`. */
interface Row<Arguments extends unknown[]> extends Sender<Arguments> {
  /** For replies whose codes don't tell that they belong to it. */
  answeredBy(...replies: number[]): this;
  /** For a deed that has no reply, or may have none: what it changes. `ask` finds out where the server doesn't tell by itself. */
  changes(what: (...values: Arguments) => unknown, ask?: (...values: Arguments) => Promise<unknown>): void;
  /** For one whose price it changes: what that depends on. Its reply alone doesn't tell what the next one costs. */
  pricedBy(what: (...values: Arguments) => unknown): void;
}

/** Some requests choose theirs by an argument; without one nothing is sent. */
type Opcode<A extends unknown[]> = number | ((...values: A) => number | undefined);

type Init<M extends DescMessage> = Exclude<MessageInitShape<M>, { $typeName: string }>;
type Values<T, F extends readonly (keyof T)[]> = { -readonly [I in keyof F]: Exclude<T[F[I]], undefined> };

/** Makes a request. */
interface Making {
  /** without a body */
  <A extends unknown[] = []>(opcode: Opcode<A>): Row<A>;
  /** whose fields follow from its arguments; what is undefined stays off the wire */
  <M extends DescMessage, A extends unknown[]>(
    opcode: Opcode<A>,
    schema: M,
    fields: (...values: A) => MessageInitShape<M>,
  ): Row<A>;
  /** whose arguments are fields of its message, in this order */
  <M extends DescMessage, const F extends readonly (keyof Init<M>)[]>(
    opcode: number,
    schema: M,
    ...fields: F
  ): Row<Values<Init<M>, F>>;
}

function making(manner: Manner): Making {
  return (opcode: Opcode<unknown[]>, schema?: DescMessage, ...fields: unknown[]): Row<unknown[]> => {
    const [first] = fields;
    const answers: number[] = [];
    let signsOf = (..._: unknown[]): Signs => ({ answers });
    const bodyOf = (values: unknown[]) =>
      typeof first === 'function'
        ? first(...values)
        : Object.fromEntries(fields.map((field, i) => [field, values[i]]));
    return {
      async SendInfo(...values) {
        const chosen = typeof opcode === 'number' ? opcode : opcode(...values);
        if (!chosen) return 'refused';
        if (manner === 'act' || manner === 'set') ignoreDoubleTap();
        return SocketManager.sendMessage(
          chosen,
          schema,
          schema && bodyOf(values),
          manner,
          signsOf(...values),
        );
      },
      answeredBy(...replies) {
        answers.push(...replies);
        return this;
      },
      changes(what, ask) {
        signsOf = (...values) => ({
          answers,
          changes: () => what(...values),
          isSilent: true,
          ask: ask && (() => ask(...values)),
        });
      },
      pricedBy(what) {
        signsOf = (...values) => ({ answers, changes: () => what(...values) });
      },
    };
  };
}

/** A request that only tells something. */
export const say = making('say');
/** One that only asks. */
export const ask = making('ask');
/** One that does something: until the server has answered it, the same isn't done again. */
export const act = making('act');
/** One that does something of which a player soon wants more, such as another level. */
export const raise = making('raise');
/** One that changes something to and fro: a line-up, what a hero wears. */
export const set = making('set');

/** An opcode chosen by the first argument, which is no field. */
export function byKind(
  opcodes: Record<number, number>,
): (kind: number, ...fields: unknown[]) => number | undefined {
  return kind => opcodes[kind];
}

/** The same request behind the wait panel, until its answer: for one that leads elsewhere, to a battle or a window. */
export function waiting<A extends unknown[], R extends Sender<A>>(row: R & Sender<A>): R {
  const { SendInfo } = row;
  return {
    ...row,
    SendInfo(...values) {
      const uncover = cover();
      const over = SendInfo(...values);
      over.then(uncover);
      return over;
    },
  };
}
