import { beforeEach, expect, test } from 'vitest';
import { GameConfig } from '../shell/GameConfig.ts';
import { ChatManager, newFriendMsg, newMsgBoxUnit } from './ChatManager.ts';

const say = (partner: number, text: string, name = `${partner}`) =>
  ChatManager.InsertPrivateMsg(partner, newMsgBoxUnit(partner, name, 1), newFriendMsg({ message: text }));
const said = (partner: number) =>
  ChatManager.PlayerIdMsgDic[partner].chatMsgList.map(({ message }) => message);

beforeEach(() => {
  ChatManager.forget();
});

test('the oldest conversation makes room, and the oldest message in one', () => {
  Object.assign(GameConfig, { MsgBoxMaxSize: 2, ChatMsgMaxSize: 3 });
  for (const partner of [9, 7, 8]) say(partner, '在吗');
  expect(ChatManager.PlayerIdList).toEqual([9, 7, 8]);
  ChatManager.setCurrentChatPerson(9);
  for (const text of ['一', '二', '三']) say(7, text, 'another name');
  expect([ChatManager.PlayerIdList, ChatManager.GetCurrentChatId()]).toEqual([[7, 8], 0]);
  expect([ChatManager.PlayerIdMsgDic[7].chatUnity.name, ...said(7)]).toEqual(['7', '一', '二', '三']);
});

test('what comes without a partner joins his conversation, or is dropped', () => {
  ChatManager.InsertPrivateMsg(5, newMsgBoxUnit(5, '关平', 3), undefined, true);
  expect(ChatManager.PlayerIdMsgDic[5].isOffLine).toBe(true);
  ChatManager.InsertPrivateMsg(5, undefined, newFriendMsg({ message: '到' }));
  ChatManager.InsertPrivateMsg(6, undefined, newFriendMsg({ message: '谁' }));
  expect([ChatManager.PlayerIdList, said(5), ChatManager.PlayerIdMsgDic[5].isOffLine]).toEqual([
    [5],
    ['到'],
    false,
  ]);
  ChatManager.setCurrentChatPerson(6);
  expect(ChatManager.GetCurrentChatId()).toBe(0);
  // a conversation that is over lends its records to the next, which must not repeat it
  ChatManager.ResetChat();
  say(8, '你好');
  expect([ChatManager.PlayerIdList, said(8)]).toEqual([[8], ['你好']]);
});
