import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GlobalVas, PlatformType } from '../../shell/GlobalVas.ts';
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
  expect([GlobalVas.fnx_IsHeFa, GlobalVas.fnx_uid, quickUID, quickToken]).toEqual([true, 'u9', 'u1', 't1/=']);
  expect(JSON.stringify(log.mock.calls)).not.toMatch(/secret|t1/);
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
