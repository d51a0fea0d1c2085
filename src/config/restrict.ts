import { ConfigProxy } from './ConfigProxy.ts';

/** Whether a text holds a banned word. */
export function getRestrict(text: string): boolean {
  return ConfigProxy.instance.RestrictArr.some(word => text.includes(word));
}

/** Signs that show nothing; some of them turn or join what stands around them. */
const UNSEEN = /[\p{Default_Ignorable_Code_Point}\p{Control}]/gu;

/** What the player has typed, as a name: none when no letter of it can be seen. */
export function toName(typed: string): string {
  const name = typed.replace(UNSEEN, '').trim();
  return /[\p{Letter}\p{Number}]/u.test(name) ? name : '';
}
