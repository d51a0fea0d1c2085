import { expect, test, vi } from 'vitest';
import type { Sender } from '../src/net/sender.ts';
import { clearLoginOut } from '../src/state/clearLoginOut.ts';
import { login, settled, useClient } from './testing.ts';

type Module = Record<string, unknown>;
const homes = import.meta.glob<Module>(
  ['../src/state/**/*.ts', '../src/shell/{GameConfig,GlobalVas,RedPointMgr}.ts', '!**/*{.test,testing}.ts'],
  { eager: true },
);
const requests = import.meta.glob<Record<string, Sender<[]>>>(['../src/net/requests/*.ts', '!**/login.ts'], {
  eager: true,
});

useClient();

/** Every value that these modules hold, by its path. */
function everything(): Map<string, unknown> {
  const found = new Map<string, unknown>();
  const seen = new Set<unknown>();
  const walk = (value: unknown, path: string): void => {
    if (!value || !['object', 'function'].includes(typeof value)) return void found.set(path, value);
    if (seen.has(value)) return;
    seen.add(value);
    const parts = value instanceof Map || value instanceof Set ? [...value.entries()] : Object.entries(value);
    for (const [name, part] of parts) walk(part, `${path}.${name?.name ?? name}`);
  };
  for (const module of Object.values(homes))
    for (const [name, value] of Object.entries(module)) walk(value, name);
  return found;
}

/** A battle that he has yet to see and the talk of the others wait for him to come back; the frames are the line's. */
const LASTING =
  /^(MainPlayerData\.Pvp_BattleRankInfo|ChatManager\.(WorldMsgList|GuildMsgList|isHave\w+)|GlobalVas\.codeNum)\b/;

test('whatever the client has come to know of a player, a logout leaves none of it', async () => {
  const before = everything();
  const changed = () => {
    const now = everything();
    const paths = [...new Set([...before.keys(), ...now.keys()])];
    return paths.filter(path => before.get(path) !== now.get(path) && !LASTING.test(path));
  };
  // each message stands in the log
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await login('1_demo');
  for (const senders of Object.values(requests)) {
    for (const { SendInfo } of Object.values(senders)) {
      try {
        SendInfo();
      } catch {
        // it can't do without what it is about
      }
    }
    await settled();
  }
  expect(changed()).toContain('MainPlayerData.PlayerInfo.name');
  clearLoginOut();
  expect(changed()).toEqual([]);
});
