import { vi } from 'vitest';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { code } from './code.ts';
import { SocketManager } from './SocketManager.ts';

const named = (names: Record<string, string | number>) =>
  new Map(Object.entries(names).map(([name, value]) => [value, name]));
const notes = named(NotificationIDs);
const opcodes = named(code);

/** Keeps, in order and by name, what a test makes the client send: notifications with their bodies, and requests. */
export function watch(): unknown[] {
  const sent: unknown[] = [];
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  vi.spyOn(myFacade.instance, 'sendNotification').mockImplementation((name, body) => {
    const note = notes.get(name) ?? name;
    sent.push(body === undefined ? note : [note, body]);
  });
  vi.spyOn(SocketManager, 'sendMessage').mockImplementation(opcode => void sent.push(opcodes.get(opcode)));
  return sent;
}
