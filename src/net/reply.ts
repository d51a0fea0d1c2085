import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import { sendNotification } from '../shell/myFacade.ts';

/** One thing that a reply does with its message. */
export type Step<M> = (message: M) => void;

/** What the client does on a reply or push: its steps, in order. */
export interface Reply {
  opcode: number;
  schema: DescMessage;
  steps: Step<never>[];
}

export function on<M extends DescMessage>(
  opcode: number,
  schema: M,
  ...steps: Step<MessageShape<M>>[]
): Reply {
  return { opcode, schema, steps };
}

/** Sends a notification with the message, or with what `pick` takes from it. */
export function tell<M>(name: string, pick: (message: M) => unknown = message => message): Step<M> {
  return message => sendNotification(name, pick(message));
}

/** For a notification without a body. */
export const none = () => undefined;
