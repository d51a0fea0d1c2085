import { beforeEach, expect, test, vi } from 'vitest';
import { answer } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { underWay } from '../../shell/underWay.ts';
import { prepare } from '../testing.ts';
import { DCenterTipMediator } from './DCenterTipMediator.ts';
import { DHelpMediator } from './DHelpMediator.ts';
import { PanelInfoConfirmMediator } from './PanelInfoConfirmMediator.ts';
import { PanelInfoNewConfirmMediator } from './PanelInfoNewConfirmMediator.ts';
import { PanelInfoPower } from './PanelInfoPowerMediator.ts';

const { ID_OpenInfoConfirmPanel, ID_OpenPanelInfoConfirm, ID_OpenPanelInfoNewConfirm } = NotificationIDs;
const dialog = new PanelInfoConfirmMediator();
const catalogue = (...body: number[]) => dialog.handleNotification({ name: ID_OpenInfoConfirmPanel, body });
const ask = (...body: unknown[]) => dialog.handleNotification({ name: ID_OpenPanelInfoConfirm, body });
const shownText = () => (dialog.isOpen ? dialog.ui.m_lab_desc.text : undefined);
const sent = prepare({
  layouts: ['Panel_Info', 'bangzhu'],
  tables: { item: [{ id: 1001, name: '元宝' }], UserProperty: [{ id: 1001, name: '元宝' }] },
  player: { Gold: 100n },
});
myFacade.instance.registerMediator(dialog);

beforeEach(() => {
  dialog.Show(false);
  clock.step(600);
  sent.length = 0;
});

test('whoever was sent away reads it, whatever else the end of his connection brings, and then logs in anew', () => {
  catalogue(GlobalVas.Confirm_Type101);
  catalogue(GlobalVas.Confirm_Type9);
  ask(0, '提示', '城池奖励已满');
  clock.step(600);
  document.querySelector<HTMLElement>('.mask')!.click();
  expect(shownText()).toBe('该账号已在其他地方登录');
  dialog.uiBtnClose!.click();
  expect(sent).toContain('ID_OpenPanelLogin');
  catalogue(GlobalVas.Confirm_Type9);
  // without a connection any other question would leave him in a dead city
  ask(0, '提示', '城池奖励已满');
  expect(shownText()).toBe('接收服务器数据超时,点击确定重试');
});

test('a question that another one replaces does nothing any more', () => {
  const [ok, cancel] = [vi.fn(), vi.fn()];
  ask(1, '', '甲', undefined, undefined, ok, cancel);
  catalogue(GlobalVas.Confirm_Type202, 7);
  dialog.ui.m_btn_ok.click();
  expect(sent).toEqual([
    ['GUILD_MEMBER_OPR_C', { playerId: 7, opType: 3 }],
    'GUILD_MEMBER_LIST_C',
    'ID_CloseCYOprPanel',
  ]);
  expect([ok, cancel].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

test.each([
  [99, undefined, ['MAIN_FB_QUICK_C']],
  [101, '您确定花费101元宝来快速战斗吗？', [['ID_ErrorCode', '您的元宝不足！']]],
])('a quick fight for %i of 100 gold', (cost, stays, consequence) => {
  catalogue(GlobalVas.Confirm_Type205, cost);
  dialog.ui.m_btn_ok.click();
  expect(sent).toEqual(consequence);
  expect(shownText()).toBe(stays);
});

test('OK always closes, calls back at once and, where it must, acts when the dialog has gone', async () => {
  const ok = vi.fn();
  ask(1, '', '无事', undefined, undefined, ok);
  dialog.ui.m_btn_ok.click();
  expect([ok.mock.calls.length, shownText()]).toEqual([1, undefined]);
  ask(1, '', '移出黑名单', GlobalVas.Confirm_New_Type4, '12', ok);
  dialog.ui.m_btn_ok.click();
  expect([ok.mock.calls.length, sent]).toEqual([2, []]);
  // even when the next question comes before
  ask(0, '', '资源不足');
  clock.step(600);
  expect(shownText()).toBe('资源不足');
  await answer('FRIEND_BLACK_C');
  expect(sent).toEqual([
    ['FRIEND_BLACK_C', { TargetId: 12, Option: 2 }],
    [screenNotes.PanelFriendAddMediator.ADDFRIENDINBLACKLIST, '12'],
  ]);
});

test('who leaves while somebody is taken off his blacklist asks nobody to be his friend', async () => {
  ask(1, '', '移出黑名单', GlobalVas.Confirm_New_Type4, '12');
  dialog.ui.m_btn_ok.click();
  clock.step(600);
  underWay.forget();
  await new Promise(resolve => setTimeout(resolve));
  expect(sent).toEqual([['FRIEND_BLACK_C', { TargetId: 12, Option: 2 }]]);
});

test('the cross of the dialog with callbacks says no', () => {
  const other = new PanelInfoNewConfirmMediator();
  const owner = { answers: [] as string[] };
  const say = (answer: string) =>
    function (this: typeof owner) {
      this.answers.push(answer);
    };
  const body = {
    type: 2,
    title: '',
    content: '',
    onConfirm: say('yes'),
    onCancel: say('no'),
    thisObj: owner,
  };
  other.handleNotification({ name: ID_OpenPanelInfoNewConfirm, body });
  other.uiBtnClose!.click();
  other.handleNotification({ name: ID_OpenPanelInfoNewConfirm, body });
  other.ui.m_btn_ok.click();
  expect(owner.answers).toEqual(['no', 'yes']);
});

test('ten toasts show at once; the next takes the place of the first that has gone', () => {
  const toasts = new DCenterTipMediator();
  const shown = () => [...document.querySelectorAll('.toast')].map(toast => toast.textContent);
  for (let i = 1; i <= 11; i++)
    toasts.handleNotification({ name: NotificationIDs.ID_ErrorCode, body: `第${i}` });
  clock.step(2700);
  expect(shown()).toHaveLength(10);
  expect(shown()).not.toContain('第11');
  clock.step(200);
  expect(shown()).toEqual(['第11']);
  clock.step(3000);
  expect(shown()).toEqual([]);
  // tapped again and again: a refusal says it once, gifts each count
  for (const name of [NotificationIDs.ID_ErrorCode, NotificationIDs.ID_OpenCenterTip])
    for (let i = 0; i < 3; i++) toasts.handleNotification({ name, body: `${name}!` });
  expect(shown()).toHaveLength(1 + 3);
  // and by their ground one sees which is which
  expect(document.querySelectorAll('.toast.good')).toHaveLength(3);
  clock.step(3000);
});

test('the power counts to its new value and goes; another change begins anew', () => {
  const power = new PanelInfoPower();
  const change = (...body: number[]) =>
    power.handleNotification({ name: NotificationIDs.ID_OpenPanelInfoPower, body });
  change(0, 50, 1200, 1150);
  clock.step(150);
  const counting = Number(power.ui.m_lab_fight_value.textContent);
  expect(counting).toBeGreaterThan(1150);
  expect(counting).toBeLessThan(1200);
  clock.step(1000);
  change(1, 50, 1150, 1200);
  clock.step(1000);
  expect([power.isOpen, power.ui.m_lab_fight_value.textContent]).toEqual([true, '1200']);
  clock.step(1100);
  expect(power.ui.onStage).toBe(false);
});

test('the notice remembers that it is not wanted', () => {
  localStorage.clear();
  const help = new DHelpMediator();
  const open = () =>
    help.handleNotification({ name: NotificationIDs.ID_OpenHelpPanel, body: [['甲', '乙'], true] });
  open();
  expect([help.ui.m_n15.count, help.ui.m_n19.checked]).toEqual([1, false]);
  help.ui.m_n19.click();
  open();
  expect([localStorage.getItem('noticeOpen'), help.ui.m_n19.checked]).toEqual(['2', true]);
  help.ui.m_n19.click();
  expect(localStorage.getItem('noticeOpen')).toBe('1');
});
