/*
 * Drives the one ChatManager object through conversations and reads back its lists. A line goes in
 * the way an arriving message does, with a partner's record, and the texts come out oldest first.
 * The tests cover the size limits, messages without a record, reuse of pooled records and the
 * merging of fetched messages. ChatManager is shared, so what one test leaves is forgotten before
 * the next.
 */
import { beforeEach, expect, test } from 'vitest';
import { GameConfig } from '../shell/GameConfig.ts';
import { ChatManager, newFriendMsg, newMsgBoxUnit } from './ChatManager.ts';

const ME = 1;
const write = (partner: number, message: string, senderId = partner) =>
  newFriendMsg({ senderId, receiveId: senderId === ME ? partner : ME, message });
const say = (partner: number, text: string, name = `${partner}`) =>
  ChatManager.InsertPrivateMsg(partner, newMsgBoxUnit(partner, name, 1), write(partner, text));
const said = (partner: number) =>
  ChatManager.PlayerIdMsgDic[partner].chatMsgList.map(({ message }) => message);

beforeEach(() => {
  ChatManager.forget();
  // The first test lowers both limits; without this the later ones would run with 2 and 3.
  Object.assign(GameConfig, { MsgBoxMaxSize: 50, ChatMsgMaxSize: 100 });
});

test('a new conversation ends the oldest that the player is not in; a message the oldest in its own', () => {
  Object.assign(GameConfig, { MsgBoxMaxSize: 2, ChatMsgMaxSize: 3 });
  for (const partner of [9, 7, 8]) say(partner, '在吗');
  ChatManager.setCurrentChatPerson(9);
  for (const text of ['一', '二', '三']) say(7, text, 'another name');
  expect(ChatManager.PlayerIdList).toEqual([9, 7, 8]);
  expect([ChatManager.PlayerIdMsgDic[7].chatUnity.name, ...said(7)]).toEqual(['7', '一', '二', '三']);
  // Room is made when the count already exceeds the limit, so three conversations stand at a limit
  // of 2. The fourth pushes out 7, since the player is in 9.
  say(6, '初次见面');
  expect([ChatManager.PlayerIdList, ChatManager.GetCurrentChatId()]).toEqual([[9, 8, 6], 9]);
  ChatManager.deletePrivateMsg(9);
  expect(ChatManager.GetCurrentChatId()).toBe(0);
});

test('what comes without a partner joins his conversation, or is dropped', () => {
  say(5, '在');
  ChatManager.InsertPrivateMsg(5, undefined, write(5, '到'));
  ChatManager.InsertPrivateMsg(6, undefined, write(6, '谁'));
  expect([ChatManager.PlayerIdList, said(5)]).toEqual([[5], ['在', '到']]);
  ChatManager.setCurrentChatPerson(6);
  expect(ChatManager.GetCurrentChatId()).toBe(0);
  // a conversation that is over lends its records to the next, which must not repeat it
  ChatManager.ResetChat();
  say(8, '你好');
  expect([ChatManager.PlayerIdList, said(8)]).toEqual([[8], ['你好']]);
});

// each letter is a message, a capital one the player's own
test.each([
  ['he was away from the start', '', 'aBc', '', 'aBc'],
  ['the server tells only what he missed', 'aB', 'cd', 'e', 'aBcde'],
  ['it tells everything', 'aB', 'aBcde', 'e', 'aBcde'],
  ['it tells the latest', 'aBcd', 'cdef', 'fG', 'aBcdefG'],
  ['the same word twice', 'aa', 'aab', '', 'aab'],
])('%s: what it held finds its place', (_, before, held, since, all) => {
  const messages = (letters: string) =>
    [...letters].map(letter => write(5, letter, /[A-Z]/.test(letter) ? ME : 5));
  const talk = (letters: string) => {
    for (const message of messages(letters))
      ChatManager.InsertPrivateMsg(5, newMsgBoxUnit(5, '关平', 3), message);
  };
  talk(before);
  // The marker brings no message; it sets the seam behind what came before. In the fourth row the
  // seam is 4: aBcd and cdef share cd and give aBcdef, which shares f with fG and gives aBcdefG.
  ChatManager.InsertPrivateMsg(5, newMsgBoxUnit(5, '关平', 3), undefined, true);
  talk(since);
  const box = ChatManager.PlayerIdMsgDic[5];
  expect(box.isOffLine).toBe(true);
  ChatManager.addFetched(messages(held), ME);
  expect([said(5).join(''), box.isOffLine]).toEqual([all, false]);
});
