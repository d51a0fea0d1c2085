import { beforeEach, expect, test } from 'vitest';
import { SQMAIL_DEL_C, SQMAIL_GET_C } from '../../src/net/requests/social.ts';
import { RedPointMgr } from '../../src/shell/RedPointMgr.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { mails } from '../../src/state/mails.ts';
import type { Player } from '../player.ts';
import { goods } from '../purse.ts';
import { login, refusal, settled, useClient } from '../testing.ts';
import { sendMail } from './mail.ts';

useClient();

let player: Player;
beforeEach(async () => {
  player = await login('1_sunshangxiang');
  player.mails = [];
});

test('gifts can be had once, and letters go when they are read, one by one or all of a kind', async () => {
  const { Gold } = player.info;
  const [[system, systemGift], [own, ownGift]] = [false, true].map(isPersonal =>
    [[], goods('元宝50')].map(gifts => sendMail(player, 38, { gifts, isPersonal }).Id),
  );
  sendMail(player, 38, { gifts: goods('元宝7') });
  for (const [name, send, gold, left, refused] of [
    ['take one', () => SQMAIL_GET_C.SendInfo(systemGift, 0, 2), 50, 5],
    ['… again', () => SQMAIL_GET_C.SendInfo(systemGift, 0, 2), 50, 5, 'notFound'],
    ['throw gifts away', () => SQMAIL_DEL_C.SendInfo(ownGift), 50, 5, 'failed'],
    ['take all', () => SQMAIL_GET_C.SendInfo(0, 2, 2), 57, 5],
    ['delete what is read', () => SQMAIL_GET_C.SendInfo(0, 1, 2), 57, 3],
    ['read', () => SQMAIL_GET_C.SendInfo(system, 3, 2), 57, 3],
    ['… and delete', () => SQMAIL_GET_C.SendInfo(0, 1, 2), 57, 2],
    ['delete one', () => SQMAIL_DEL_C.SendInfo(own), 57, 1],
  ] as [string, () => void, number, number, string?][]) {
    send();
    await settled();
    const state = [Number(player.info.Gold - Gold), player.mails.length, refusal()];
    expect([name, ...state]).toEqual([name, gold, left, refused]);
  }
});

test('a letter reaches a player who is here', async () => {
  await settled();
  RedPointMgr.instance.clear();
  const { Id } = sendMail(player, 44, {});
  await settled();
  expect(mails.MailList.map(mail => mail.Id)).toContain(Id);
  expect(RedPointMgr.instance.isRedPoint(RedType.RED_MAIL)).toBe(true);
});
