import { decodeMessage } from '../protocol/message.ts';
import { activities } from './replies/activities.ts';
import { battles } from './replies/battles.ts';
import { guild } from './replies/guild.ts';
import { heroes } from './replies/heroes.ts';
import { ignored } from './replies/ignored.ts';
import { login } from './replies/login.ts';
import { player } from './replies/player.ts';
import { pvp } from './replies/pvp.ts';
import { shop } from './replies/shop.ts';
import { social } from './replies/social.ts';
import { onBare } from './reply.ts';

const catalogue = [
  // before the others, so that a reply that gets a row of its own is no longer ignored
  ...ignored.map(opcode => onBare(opcode)),
  ...[login, player, heroes, battles, pvp, social, guild, shop, activities].flat(),
];

/** Every reply and push that the server sends, by opcode. */
export const replies = new Map(catalogue.map(reply => [reply.opcode, reply]));

export const ReceiveMsg = {
  /**
   * Takes one frame. Without a body it says nothing, whatever its opcode. A body that cannot be read is logged and
   * dropped; the next frame works.
   */
  receive(opcode: number, body: Uint8Array): void {
    if (!body.length) return;
    console.log(`协议:${opcode}`);
    const reply = replies.get(opcode);
    if (!reply) return;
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
