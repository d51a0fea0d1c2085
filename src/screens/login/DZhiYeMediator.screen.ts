import { beforeEach, expect, test, vi } from 'vitest';
import { code } from '../../net/code.ts';
import { SocketManager } from '../../net/SocketManager.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { hideWaitPanel } from '../../shell/WaitPanel.ts';
import { prepare } from '../testing.ts';
import { DZhiYeMediator } from './DZhiYeMediator.ts';

let screen: DZhiYeMediator;
let ui: DZhiYeMediator['ui'];

const name = { MtitleCN: '赵', MnameCN: '云', FtitleCN: '貂', FnameCN: '蝉' };
const sent = prepare({
  layouts: ['Info', 'xuanzezhiye'],
  tables: { charName: Array.from({ length: 100 }, (_, i) => ({ ID: i + 1, ...name })) },
});

beforeEach(async () => {
  screen = new DZhiYeMediator();
  await screen.open();
  ui = screen.ui;
});

function type(name: string): void {
  ui.m_n37.value = name;
  ui.m_n37.dispatchEvent(new Event('input'));
}

test('another role brings another name, unless the player has written one himself', () => {
  ui.role2.el.click();
  expect(ui.m_n37.value).toBe('貂蝉');
  ui.role1.el.click();
  expect(ui.m_n37.value).toBe('赵云');
  type('阿斗');
  ui.role2.el.click();
  expect(ui.m_n37.value).toBe('阿斗');
});

test('only a name leaves for the server', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // a filler counts as a letter, but shows nothing
  for (const nothing of [' ', '\u3164\u200b', '…', '\u202e']) {
    type(nothing);
    ui.m_n65.click();
  }
  expect(sent).toEqual([]);
  // the first one shown is drawn by lot
  ui.role1.el.click();
  type('阿斗');
  ui.m_n65.click();
  expect(sent).toEqual([['ROLE_CREATE_C', { RoleItemId: 1, RoleName: '阿斗' }]]);
});

test.each([
  ['refused', 0],
  ['unanswered', 1],
])('a role that is %s leaves him a way on', (_, lines) => {
  const giveUp = vi.spyOn(SocketManager, 'giveUpLine').mockImplementation(() => {});
  ui.m_n65.click();
  // the refusal ends the wait: he may choose another name
  if (!lines) hideWaitPanel();
  clock.step(10_000);
  expect(giveUp).toHaveBeenCalledTimes(lines);
});

test('whose role is refused logs in anew: with one that he has by now he comes in, and keeps his line', () => {
  const login = vi.spyOn(SocketManager, 'ReConnectFunc').mockImplementation(() => {});
  const giveUp = vi.spyOn(SocketManager, 'giveUpLine').mockImplementation(() => {});
  ui.m_n65.click();
  screen.handleNotification({ name: NotificationIDs.ID_Refused, body: code.ROLE_CREATE_C });
  expect(login).toHaveBeenCalledTimes(1);
  screen.handleNotification({ name: NotificationIDs.ID_LoadNexPreResource, body: undefined });
  clock.step(10_000);
  expect([screen.isOpen, giveUp.mock.calls]).toEqual([false, []]);
});
