import { beforeEach, expect, test, vi } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { watch } from '../../net/testing.ts';
import { openStage } from '../../platform/testing.ts';
import { DZhiYeMediator } from './DZhiYeMediator.ts';

let ui: DZhiYeMediator['ui'];

beforeEach(async () => {
  const people = Array.from({ length: 100 }, (_, i) => ({
    ID: i + 1,
    MtitleCN: '赵',
    MnameCN: '云',
    FtitleCN: '貂',
    FnameCN: '蝉',
  }));
  giveTables({ charName: people });
  await openStage('Info', 'xuanzezhiye');
  const screen = new DZhiYeMediator();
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
  const sent = watch();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // a filler counts as a letter, but shows nothing
  for (const nothing of [' ', '\u3164\u200b', '…', '\u202e']) {
    type(nothing);
    ui.m_n65.click();
  }
  expect(sent).toEqual([]);
  type('阿斗');
  ui.m_n65.click();
  expect(sent).toEqual(['ROLE_CREATE_C']);
});
