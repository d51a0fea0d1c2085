import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { MailInfoSchema } from '../../../generated/protocol/Mail_pb.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedPointMgr } from '../../shell/RedPointMgr.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { closeMails, mails } from '../../state/mails.ts';
import { prepare, tell } from '../testing.ts';
import { PanelMailContentMediator } from './PanelMailContentMediator.ts';
import { PanelMailMainMediator } from './PanelMailMainMediator.ts';

const { NEWS } = screenNotes.PanelMailMainMediator;
const sent = prepare({
  layouts: ['Panel_Mail'],
  tables: { MailIdConfig: [{ id: 45, name: '更新补偿', content: '{0}，辛苦了' }] },
  player: { name: '云长' },
});

const Item = [{ ItemType: 10000, ItemId: 1001, ItemCount: 5 }];
const mail = (Id: number, MailClassify: number, fields = {}) =>
  create(MailInfoSchema, { Id, MailClassify, MailId: 45, Type: 1, ...fields });

beforeEach(() => {
  mails.MailList = [
    mail(1, 1),
    mail(2, 2, { Item }),
    // the arena lists its records itself
    mail(3, 1, { Type: 5 }),
    mail(4, 2, { readed: 1 }),
  ];
});

test('each page lists its mails, the latest first, and asks only for what there is', async () => {
  const { m_tabs, m_letters } = await tell(new PanelMailMainMediator(), NotificationIDs.ID_OpenPanelMail);
  const ids = () => m_letters.m_list.rows.map(row => (row.data as { Id: number }).Id);
  expect(ids()).toEqual([1]);
  sent.length = 0;
  m_letters.m_btn_get_all.click();
  expect(sent).toEqual([['ID_OpenPanelInfoConfirm', [0, '提示', '没有可以领取的邮件了']]]);
  m_tabs.row(1)!.el.click();
  expect(ids()).toEqual([4, 2]);
  sent.length = 0;
  m_letters.m_btn_get_all.click();
  m_letters.m_btn_delete_all.click();
  expect(sent).toEqual([
    ['MAIL_GET_C', { Id: 0, Type: 2, MailClassify: 2 }],
    ['MAIL_GET_C', { Id: 0, Type: 1, MailClassify: 2 }],
  ]);
});

test('the mailbox opens where a letter waits', async () => {
  mails.MailList[0].readed = 1;
  RedPointMgr.instance.setRedPoint(RedType.RED_MAIL);
  const { m_tabs } = await tell(new PanelMailMainMediator(), NotificationIDs.ID_OpenPanelMail);
  expect(m_tabs.selectedIndex).toBe(1);
});

test('a mail shows its gifts until they are taken, then it can be deleted', async () => {
  const screen = new PanelMailContentMediator();
  const [, letter] = mails.MailList;
  const ui = await tell(screen, NotificationIDs.ID_OpenPanelMailContent, letter);
  const buttons = () => [ui.m_getbtn.hidden, ui.m_deletebtn.hidden];
  expect([ui.m_lab_content.textContent, buttons()]).toEqual(['云长，辛苦了', [false, true]]);
  closeMails([2]);
  screen.handleNotification({ name: NEWS, body: undefined });
  clock.step();
  expect(buttons()).toEqual([true, false]);
  ui.m_deletebtn.click();
  expect(mails.MailList.map(({ Id }) => Id)).toEqual([1, 3, 4]);
});
