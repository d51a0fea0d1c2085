import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { playParams } from '../../net/publisher.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { native } from '../../platform/native.ts';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
import { loginState } from '../loginState.ts';
import { MainPlayerData } from '../MainPlayerData.ts';
import { setupWhenGameOpen } from '../services.ts';
import { NativeService } from './NativeService.ts';
import { parsePlatForm_Orvel } from './parsePlatForm_Orvel.ts';

const calls: [string, string][] = [];
const log = vi.spyOn(console, 'log').mockImplementation(() => {});

beforeEach(() => {
  globalThis.nativeHost = { call: (name, value) => calls.push([name, value]) };
  setupWhenGameOpen();
  parsePlatForm_Orvel();
});

afterEach(() => {
  globalThis.nativeHost = undefined;
  calls.length = 0;
  log.mockClear();
});

test('the app is asked to log in, and its answer names the player but no secret enters the log', () => {
  expect(calls).toEqual([['sendToNativeLogin', '1']]);
  globalThis.nativeCallback!('sendToLogin', 'secret|1700000000|u9|session|device');
  globalThis.nativeCallback!('sendToJS', 'Zezar.Login.Success|u1/t1/=');
  const { quickUID, quickToken } = NativeService.instance;
  expect([GlobalVas.fnx_uid, quickUID, quickToken]).toEqual(['u9', 'u1', 't1/=']);
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/secret|t1/);
});

test('who changes the account leaves nothing of himself, nor what was still being answered', async () => {
  const settings = GlobalVas as { PHP_URL: string };
  settings.PHP_URL = 'https://platform.test';
  const answers: ((response: Response) => void)[] = [];
  vi.stubGlobal('fetch', () => new Promise(resolve => answers.push(resolve)));
  const login = (uid: string) => globalThis.nativeCallback!('sendToLogin', `token|1|${uid}|session|device`);
  const answer = async (uid: string) => {
    answers.shift()!(Response.json({ code: 0, data: { uid, token: `${uid}'s` } }));
    await new Promise(resolve => setTimeout(resolve));
    return [playParams?.uid, GlobalVas.realToken];
  };
  login('u1');
  login('u2');
  expect(await answer('u1')).toEqual([undefined, '']);
  expect(await answer('u2')).toEqual(['u2', "u2's"]);
  loginState.currentSelectID = 3;
  globalThis.nativeCallback!('sendToChangeAccount', '');
  expect([playParams, GlobalVas.realToken, GlobalVas.fnx_uid, loginState.currentSelectID]).toEqual([
    undefined,
    '',
    '',
    0,
  ]);
  vi.unstubAllGlobals();
});

test.each([
  ['his own', 'sendToLogin', 'new|2|u1|session|device', 'new', true],
  ['nobody', 'sendToLogin', '', 'old', true],
  ['nobody, in other words', 'sendToLogin', '|2||session|device', 'old', true],
  ["another player's", 'sendToLogin', 'new|2|u2|session|device', 'new', false],
  ["another player's as an event", 'sendToJS', 'Zezar.SwitchAccount.Success|u2/new', '', false],
])('an answer of the app during the game: %s', async (_, name, answer, token, stays) => {
  (GlobalVas as { PHP_URL: string }).PHP_URL = 'https://platform.test';
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) =>
    Response.json({ code: 0, data: { token: new URLSearchParams(String(body)).get('token') } }),
  );
  const tell = async (name: string, answer: string) => {
    globalThis.nativeCallback!(name, answer);
    await new Promise(resolve => setTimeout(resolve));
  };
  await tell('sendToLogin', 'old|1|u1|session|device');
  loginState.currentSelectID = 3;
  SocketManager.connected = true;
  await tell(name, answer);
  expect([GlobalVas.realToken, SocketManager.connected, loginState.currentSelectID]).toEqual([
    token,
    stays,
    stays ? 3 : 0,
  ]);
  expect(NativeService.instance.quickUID).toBe(stays ? 'u1' : 'u2');
  SocketManager.connected = false;
  vi.unstubAllGlobals();
});

test('a report that the app refuses ends nothing', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  globalThis.nativeHost = {
    call() {
      throw new Error('refused');
    },
  };
  native.call('sendToNative', '');
  expect(error).toHaveBeenCalledTimes(1);
});

test('a new role is reported once as created, a player without a guild as such', () => {
  MainPlayerData.PlayerInfo = {
    name: '甲',
    PlayerId: 7,
    Gold: 5n,
    guildName: '',
  } as typeof MainPlayerData.PlayerInfo;
  const service = NativeService.instance;
  service.isCreateRole = true;
  service.QuickSendUserInfo(service.isCreateRole);
  service.QuickSendUserInfo(service.isCreateRole);
  const reports = calls.filter(([name]) => name === 'sendToNative').map(([, text]) => JSON.parse(text));
  expect(reports.map(report => report.event)).toEqual([
    'Zezar.SendRoleInfo.Create',
    'Zezar.SendRoleInfo.Update',
  ]);
  expect(reports[0].platform).toBe(String(PlatformType.Zezar));
  expect(JSON.parse(reports[0].params)).toMatchObject({
    GameRoleName: '甲',
    GameBalance: '5',
    PartyName: '无',
  });
});
