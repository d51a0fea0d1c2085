import type { DescMessage, MessageShape } from '@bufbuild/protobuf';
import { decodeMessage } from '../protocol/message.ts';
import { sendNotification } from '../shell/myFacade.ts';

/** One thing that a reply does with its message. */
export type Step<M> = (message: M) => void;
export type Reply = [opcode: number, handle: (body: Uint8Array) => void];

/** What the client does on a reply or push: its steps, in order. */
export function on<M extends DescMessage>(
  opcode: number,
  schema: M,
  ...steps: Step<MessageShape<M>>[]
): Reply {
  return [
    opcode,
    body => {
      const message = decodeMessage(schema, body);
      for (const step of steps) step(message);
    },
  ];
}

/** Sends a notification with the message, or with what `pick` takes from it. */
export function tell<M>(name: string, pick: (message: M) => unknown = message => message): Step<M> {
  return message => sendNotification(name, pick(message));
}

/** For a notification without a body. */
export const none = () => undefined;
