import { loginReplies } from './replies/login.ts';

/** Every reply and push that the client acts on, by opcode. */
const replies = new Map([...loginReplies]);

export const ReceiveMsg = {
  /** Takes one frame. A body that cannot be read is logged and dropped; the next frame works. */
  receive(opcode: number, body: Uint8Array): void {
    if (!body.length) return;
    console.log(`协议:${opcode}`);
    try {
      replies.get(opcode)?.(body);
    } catch (error) {
      console.error(`frame ${opcode} dropped`, error);
    }
  },
};
