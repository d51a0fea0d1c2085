import { ConfigProxy } from './ConfigProxy.ts';

/** Whether a text holds a banned word. */
export function getRestrict(text: string): boolean {
  return ConfigProxy.instance.RestrictArr.some(word => text.includes(word));
}
