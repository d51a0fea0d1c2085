import { decodeMessage } from '../protocol/message.ts';
import { loginReplies } from './replies/login.ts';

/** Every reply and push that the client acts on, by opcode. */
export const replies = new Map([...loginReplies].map(reply => [reply.opcode, reply]));

export const ReceiveMsg = {
  /** Takes one frame. A body that cannot be read is logged and dropped; the next frame works. */
  receive(opcode: number, body: Uint8Array): void {
    if (!body.length) return;
    console.log(`协议:${opcode}`);
    const reply = replies.get(opcode);
    if (!reply) return;
    try {
      // all of it before the first step: half a message must change nothing
      const message = decodeMessage(reply.schema, body);
      for (const step of reply.steps) step(message as never);
    } catch (error) {
      console.error(`frame ${opcode} dropped`, error);
    }
  },
};
