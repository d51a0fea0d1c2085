import { code } from '../net/code.ts';
import { decodeMessage } from '../protocol/message.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { events } from './events.ts';
import { guild } from './guild.ts';
import { heroes } from './heroes.ts';
import { ignored } from './ignored.ts';
import { items } from './items.ts';
import { login } from './login.ts';
import { player } from './player.ts';
import { pve } from './pve.ts';
import { pvp } from './pvp.ts';
import { onBare } from './reply.ts';
import { shop } from './shop.ts';
import { social } from './social.ts';

const catalogue = [
  // before the others, so that a reply that gets a row of its own is no longer ignored
  ...ignored.map(opcode => onBare(opcode)),
  ...[login, player, heroes, items, pve, pvp, social, guild, shop, events].flat(),
];

/** Every reply and push that the server sends, by opcode. */
export const replies = new Map(catalogue.map(reply => [reply.opcode, reply]));

export const ReceiveMsg = {
  /** Learns to read all messages, one after the other between other work: else a login would wait for it. */
  async prepare(): Promise<void> {
    for (const { schema } of replies.values()) {
      await new Promise(resolve => setTimeout(resolve));
      if (schema) decodeMessage(schema, new Uint8Array());
    }
  },

  /**
   * Takes one frame. Without a body it says nothing, whatever its opcode. A body that cannot be read is logged and
   * dropped; the next frame works.
   */
  receive(opcode: number, body: Uint8Array): void {
    if (!body.length) return;
    console.log(`协议:${opcode}`);
    const reply = replies.get(opcode);
    if (!reply) return;
    // before the steps, so that the dots are right when screens draw; a heartbeat tells only the time
    if (opcode !== code.HEART_BEAT) RedPointMgr.instance.renew();
    try {
      reply.anyway?.();
      // all of it before the first step: half a message must change nothing
      const message = reply.schema ? [decodeMessage(reply.schema, body)] : [];
      for (const step of reply.steps) step(...(message as [never]));
    } catch (error) {
      console.error(`frame ${opcode} failed`, error);
    }
  },
};
