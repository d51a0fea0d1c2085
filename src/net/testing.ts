import { vi } from 'vitest';
import { encodeMessage } from '../protocol/message.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { underWay } from '../shell/underWay.ts';
import { code } from './code.ts';
import { SocketManager } from './SocketManager.ts';

const named = (names: Record<string, string | number>) =>
  new Map(Object.entries(names).map(([name, value]) => [value, name]));
const notes = named(NotificationIDs);
const opcodes = named(code);

/**
 * Keeps, in order and by name, what a test makes the client send: notifications with what they bring, and requests with
 * the fields that they give. Nobody hears of any, so requests stay under way until `underWay.forget()`.
 */
export function watch(sent: unknown[] = []): unknown[] {
  underWay.forget();
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  vi.spyOn(myFacade.instance, 'sendNotification').mockImplementation((name, body) => {
    const note = notes.get(name) ?? name;
    sent.push(body === undefined ? note : [note, body]);
  });
  vi.spyOn(SocketManager, 'sendMessage').mockImplementation(
    (opcode, schema, fields = {}, manner = 'ask', { ask } = {}) => {
      const body = schema ? encodeMessage(schema, fields) : null;
      const same = underWay.same(opcode, body, manner);
      if (same) return same;
      const name = opcodes.get(opcode);
      const given = Object.entries(fields).filter(([, value]) => value !== undefined);
      sent.push(given.length ? [name, Object.fromEntries(given)] : name);
      const request = underWay.begin(opcode, body, manner, { answers: [opcode], ask });
      request.inquire();
      return request.over;
    },
  );
  return sent;
}

/** Until those who wait for a request have heard. */
const heard = () => new Promise(resolve => setTimeout(resolve));

/** The server has done the oldest such request. */
export function answer(request: keyof typeof code): Promise<unknown> {
  underWay.read(code[request], () => {});
  return heard();
}

/** … or says no to it. */
export function refuse(request: keyof typeof code): Promise<unknown> {
  underWay.refuse(code[request]);
  return heard();
}
