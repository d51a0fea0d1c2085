/*
 * Opens chat, mail, friends and player cards. Chat looks need messages that no one has sent, so
 * these are built as protocol messages and handed to the same functions that handle replies, which
 * puts them into the client's state. The other looks use the account's own lists and therefore
 * need friends, blocked players and mails to exist.
 */
import { create } from '@bufbuild/protobuf';
import { HPPushChatSchema } from '../../../generated/protocol/Chat_pb.ts';
import { HPMsgPushSchema } from '../../../generated/protocol/Friend_pb.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { openPlayerCard, openPrivateChat } from '../../parts/users.ts';
import { doChat, doMessagePush } from '../../replies/social.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { FriendChatMsgType } from '../../state/ChatManager.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { mails } from '../../state/mails.ts';
import { inTurn, type Looks, open, openCity, tap, tapTab, until } from './how.ts';

/** Opens a player's card, and waits for what the server tells of him. */
const card = (name: () => string) => async () => {
  // The name is passed as a function because the lists it comes from are not filled yet when this
  // module loads.
  openPlayerCard(name());
  await until(() => document.querySelector('.Com_Friend_Win_SelfInfo .hero'));
};

/** What others say: to the world, with faces, markup, very long words and both directions of writing. */
const TALK = [
  ['关平', 3, '父帅说今晚加练，谁还没睡(:bq07'],
  ['', 0, '[color=#ffd34e]关平[/color]在招贤馆招得五星武将[color=#ff8f62]吕布[/color]！'],
  [
    '我叫[color=#ff0000]{0}<b>名字很长很长很长的人',
    12,
    '<img src=x onerror=alert(1)> [color=#00ff00]绿[/color] {0} "\'`',
  ],
  ['孙尚香', 8, `${'哈'.repeat(46)}(:bq13(:bq13(:bq12`],
  ['张宁', 0, `${'w'.repeat(90)} שלום עולם 你好`],
] as const;
/**
 * Turns the tuples above into chat messages and adds a last line under the player's own name,
 * which is read at call time for the same reason. PlayerId is 1 throughout, also for that line.
 */
const hearWorld = () =>
  doChat(
    create(HPPushChatSchema, {
      ChatMsg: [
        ...TALK,
        [MainPlayerData.PlayerInfo!.name, 10, '都早点歇息，明日一早出征许昌(:bq09'] as const,
      ].map(([Name, VipLevel, ChatMsg]) => ({ Name, VipLevel, ChatMsg, PlayerId: 1 })),
    }),
  );
/**
 * The messages are handed in before the panel opens, so it finds them already there. They are
 * added again each time one of these looks is called.
 */
const chat = (tab: number) => inTurn(hearWorld, inTurn(openCity, open(IDs.ID_OpenChatPanel, tab)));

/**
 * Tabs are tapped by number once the panel has been opened.
 */
const friends = (tab: number) => inTurn(inTurn(openCity, open(IDs.ID_OpenFriendPanel)), tapTab(tab));

export default {
  chat: chat(1),
  chat_emoji: inTurn(chat(1), tap('m_n18')),
  chat_private: inTurn(openCity, () => {
    // The account needs at least three friends, as all three are taken apart below.
    const [one, other, third] = MainPlayerData.FriendList!;
    // These two get a conversation without a message from here, so the list has more than one
    // entry.
    for (const { PlayerId, Name, Level } of [other, third]) openPrivateChat(PlayerId, Name, Level);
    const { PlayerId, Name: SenderName, Level } = one;
    // Both messages come from the first friend, who is the sender as well as the subject of
    // MsgBoxUnit.
    for (const Message of ['主公，官渡的名额还剩一个，来不来？', '我带了两个奶(:bq12'])
      doMessagePush(
        create(HPMsgPushSchema, {
          FriendMsg: { SenderId: PlayerId, SenderName, MsgType: FriendChatMsgType.PLAYER_MSG, Message },
          MsgBoxUnit: { PlayerId, Name: SenderName, Level },
        }),
      );
    // Opened last, after the messages, so the first friend's conversation is the one asked for at
    // the end.
    openPrivateChat(PlayerId, SenderName, Level);
  }),
  chat_system: chat(4),
  mails: inTurn(openCity, open(IDs.ID_OpenPanelMail)),
  mails_code: inTurn(open(IDs.ID_OpenPanelMail), tapTab(2)),
  // The first mail with something attached; one without would leave the attachments unseen.
  mail: () => sendNotification(IDs.ID_OpenPanelMailContent, mails.MailList.find(({ Item }) => Item.length)!),
  friends: friends(0),
  friends_gifts: friends(1),
  friends_applications: friends(2),
  friends_blacklist: friends(3),
  friends_delete: inTurn(friends(0), tap('m_btn_delete')),
  friend_add: inTurn(openCity, async () => {
    GoToFinishTask(3);
    // Waits for a suggested player in the list, not just for the window.
    await until(() => document.querySelector('.Com_Friend_Win_Add_Friend .Com_Friend_Row'));
  }),
  card_friend: inTurn(
    openCity,
    card(() => MainPlayerData.FriendList![0].Name),
  ),
  card_blacklisted: inTurn(
    openCity,
    card(() => MainPlayerData.BlackList![0].Name),
  ),
} satisfies Looks;
