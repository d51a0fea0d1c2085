import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { HPPushChatSchema } from '../../../generated/protocol/Chat_pb.ts';
import { HPMsgListInfoSchema, HPMsgPushSchema } from '../../../generated/protocol/Friend_pb.ts';
import { GuildMemberInfoSchema } from '../../../generated/protocol/Guild_pb.ts';
import { answer, refuse } from '../../net/testing.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import { drawn } from '../../platform/testing.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { doMessageList, doMessagePush } from '../../replies/social.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { underWay } from '../../shell/underWay.ts';
import { ChatManager, FriendChatMsgType, newMsgBoxUnit } from '../../state/ChatManager.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { newPlayer } from '../../state/testing.ts';
import { prepare, tell } from '../testing.ts';
import { PanelChatMediator } from './PanelChatMediator.ts';

const { ID_OpenChatPanel, ID_OnPushChatRecv, ID_OnHpMsgPushRecv, ID_OnOffLineMsgListRecv } = NotificationIDs;
const sent = prepare({
  layouts: ['Panel_Chat'],
  tables: { GameConfig: [{ id: 1, name: 'ChatLevelLimit_World', value: '3' }] },
  player: { name: '云长', VipLevel: 1 },
});

let refusals: string[];
beforeEach(() => {
  ChatManager.forget();
  MainPlayerData.PlayerId = 1;
  refusals = [];
  vi.spyOn(TipManager.Instance, 'ShowFixTip').mockImplementation(text => void refusals.push(text));
});

const lines = ({ rows }: List<Ui<'Com_line'>>) =>
  rows.map(({ m_n1, m_n6 }) => `${m_n1.textContent}：${m_n6.textContent}`);
/** What the player has asked of the server. */
const asked = () => sent.filter(what => /_C\b/.test(String(what)));
const say = (...words: string[]) =>
  create(HPPushChatSchema, { ChatMsg: words.map(ChatMsg => ({ Name: '关平', ChatMsg })) });
const numbers = (from: number, count: number) => Array.from({ length: count }, (_, i) => `第${from + i}句`);

test('the newest line shows, but who reads further up keeps his place and learns that there is more', async () => {
  const screen = new PanelChatMediator();
  const { m_n15: list, m_n20: input, m_btn_news: news } = await tell(screen, ID_OpenChatPanel);
  await tell(screen, ID_OnPushChatRecv, say(...numbers(0, 40)));
  expect([list.count, lines(list).at(-1)]).toEqual([30, '关平：第39句']);
  list.scrollTop = -400;
  await drawn();
  const row = list.rows[15].el;
  const place = row.getBoundingClientRect().top;
  input.value = '写到一半';
  await tell(screen, ID_OnPushChatRecv, say(...numbers(40, 20)));
  expect(Math.abs(row.getBoundingClientRect().top - place)).toBeLessThan(2);
  expect([news.hidden, input.value]).toEqual([false, '写到一半']);
  news.click();
  clock.step(1000);
  await drawn();
  await tell(screen, ID_OnPushChatRecv, say('到底'));
  expect([news.hidden, list.count, list.el.scrollTop]).toEqual([true, 30, 0]);
});

test('what can’t be sent is refused, and kept where the player may still want it', async () => {
  const { m_n27: tabs, m_n20: input, m_n19: send } = await tell(new PanelChatMediator(), ID_OpenChatPanel);
  const write = (text: string) => {
    input.value = text;
    send.click();
    return [refusals.splice(0)[0], input.value];
  };
  expect(write('你好')).toEqual(['VIP达到3级才能发送世界聊天', '你好']);
  expect(write('')).toEqual(['消息不能为空!', '']);
  // without a guild its tab stays shut
  tabs.row(1)!.el.click();
  expect([refusals.splice(0), tabs.selectedIndex]).toEqual([['请先加入军团!'], 0]);
  tabs.row(2)!.el.click();
  expect([write('你好'), sent.at(-1)]).toEqual([
    [undefined, ''],
    ['ID_ErrorCode', '请先选择一个聊天对象'],
  ]);
  expect(asked()).toEqual([]);

  MainPlayerData.PlayerInfo!.VipLevel = 3;
  MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema, { guildId: 5 });
  for (const tab of [0, 1]) {
    tabs.row(tab)!.el.click();
    expect(write(' ')).toEqual([undefined, '']);
  }
  expect(asked()).toEqual([0, 1].map(ChatType => ['SEND_CHAT_C', { ChatMsg: ' ', ChatType }]));
});

test('a second tap on 发送 finds nothing to send, and says so only when the first is over', async () => {
  const { m_n20: input, m_n19: send } = await tell(new PanelChatMediator(), ID_OpenChatPanel);
  const sayTwice = () => {
    MainPlayerData.PlayerInfo!.VipLevel = 3;
    input.value = '你好';
    send.click();
    send.click();
    return refusals.splice(0);
  };
  expect(sayTwice()).toEqual([]);
  // the next player's first is under way, too
  underWay.forget();
  newPlayer({ name: '翼德' });
  await new Promise(resolve => setTimeout(resolve));
  expect(sayTwice()).toEqual([]);
  await answer('SEND_CHAT_C');
  send.click();
  expect(refusals).toEqual(['消息不能为空!']);
});

test('a conversation of which the server holds more is fetched, and both sides of it show', async () => {
  const screen = new PanelChatMediator();
  const said = (SenderId: number, SenderName: string, Message: string) => ({
    SenderId,
    ReceiveId: SenderId === 1 ? 7 : 1,
    SenderName,
    Message,
    MsgType: FriendChatMsgType.PLAYER_MSG,
  });
  const push = (id: number, name: string, text: string) => {
    const message = create(HPMsgPushSchema, {
      FriendMsg: said(id, name, text),
      MsgBoxUnit: { PlayerId: id, Name: name },
    });
    doMessagePush(message);
    return tell(screen, ID_OnHpMsgPushRecv, message);
  };
  ChatManager.InsertPrivateMsg(7, newMsgBoxUnit(7, '张飞', 9), undefined, true);
  const {
    m_n24: partners,
    m_n25: list,
    m_n23: header,
    m_n20,
    m_n19,
  } = await tell(screen, ID_OpenChatPanel, 3);
  expect(asked()).toEqual([['MESSAGE_LIST_C', { PlayerId: 7 }]]);
  const FriendMsgs = [said(7, '张飞', '!二哥!'), said(1, '云长', '!三弟')];
  doMessageList(create(HPMsgListInfoSchema, { FriendMsgs }));
  await tell(screen, ID_OnOffLineMsgListRecv, create(HPMsgListInfoSchema, { FriendMsgs }));
  expect(lines(list)).toEqual(['张飞：二哥!', '云长：三弟']);
  expect(header.m_n1.textContent).toBe('张飞');

  // another one writes meanwhile
  await push(8, '关平', '父帅');
  await push(7, '张飞', '喝酒');
  expect([list.count, partners.rows.map(({ m_red }) => m_red.hidden)]).toEqual([3, [true, false]]);
  m_n20.value = '走';
  m_n19.click();
  expect([lines(list).at(-1), asked().at(-1)]).toEqual([
    '云长：走',
    ['MESSAGE_SEND_C', { TargetId: 7, Message: '走' }],
  ]);
  // what the server refuses has not been said, and comes back where the player has said it
  partners.row(1)!.el.click();
  await refuse('MESSAGE_SEND_C');
  await tell(screen, screenNotes.PanelChatMediator.UNHEARD);
  expect([lines(list), partners.row(1)!.m_red.hidden, m_n20.value]).toEqual([['关平：父帅'], true, '']);
  partners.row(0)!.el.click();
  expect([lines(list).at(-1), m_n20.value]).toEqual(['张飞：喝酒', '走']);
});

test('a phone’s keyboard hides neither the input nor the newest line', async () => {
  const screen = new PanelChatMediator();
  const { m_n15: list, m_n20: input } = await tell(screen, ID_OpenChatPanel);
  await tell(screen, ID_OnPushChatRecv, say(...numbers(0, 30)));
  const { visualViewport } = window;
  const type = async (height: number) => {
    vi.spyOn(window, 'visualViewport', 'get').mockReturnValue({ offsetTop: 0, height } as VisualViewport);
    visualViewport!.dispatchEvent(new Event('resize'));
    await drawn();
  };
  await type(340);
  for (const el of [input, list.rows.at(-1)!.m_n0]) {
    const { top, bottom } = el.getBoundingClientRect();
    expect([top > 60, bottom < 340]).toEqual([true, true]);
  }
  await type(stage.el.getBoundingClientRect().bottom);
  expect(input.getBoundingClientRect().bottom).toBeGreaterThan(340);
});
