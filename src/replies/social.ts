import * as Cdk from '../../generated/protocol/Cdk_pb.ts';
import * as Chat from '../../generated/protocol/Chat_pb.ts';
import * as Friend from '../../generated/protocol/Friend_pb.ts';
import * as FriendRecommend from '../../generated/protocol/FriendRecommend_pb.ts';
import * as Mail from '../../generated/protocol/Mail_pb.ts';
import * as Notification from '../../generated/protocol/Notification_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { plain, replaceStrByArray } from '../config/format.ts';
import { itemsOf } from '../config/parse.ts';
import { code } from '../net/code.ts';
import { SQFRIEND_APPLY_LIST_C_VALUE, SQFRIEND_BLACK_LIST_C_VALUE, SQFRIEND_LIST_C, SQMAIL_INFO_C } from '../net/requests/social.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { TipManager } from '../shell/TipManager.ts';
import { underWay } from '../shell/underWay.ts';
import { ChatManager, FriendChatMsgType, readFriendMsg, readMsgBoxUnit } from '../state/ChatManager.ts';
import { markGiftsSent, setFriends, takeGifts } from '../state/friends.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { closeMails, dropMails, forgetMails, mails } from '../state/mails.ts';
import { none, on, type Reply, request, store, tell, tellBy } from './reply.ts';

const { PanelFriendAddMediator, PanelFriendMainMediator, PanelMailContentMediator, PanelMailMainMediator } = screenNotes;
const { CHAT_WORLD, CHAT_ALLIANCE, CHAT_BROADCAST } = GlobalVas.chatType;

export function doChat(message: Chat.HPPushChat): void {
  for (const line of message.ChatMsg) {
    if (line.Type === CHAT_WORLD) ChatManager.AddWorldMsg(line);
    if (line.Type === CHAT_ALLIANCE) ChatManager.AddGuildMsg(line);
    if (line.Type !== CHAT_BROADCAST) continue;
    if (MainPlayerData.NewGuildPlayerInfo?.guildId) ChatManager.isHaveAllianceMsg = true;
    ChatManager.AddGuildMsg(line);
    sendNotification(NotificationIDs.ID_UpdateLiaotIanRed);
  }
  // the answer to a line of the player's own is the line itself
  if (!message.ChatMsg.some(({ PlayerId }) => PlayerId === MainPlayerData.PlayerId)) underWay.goOn();
  sendNotification(NotificationIDs.ID_OnPushChatRecv, message);
}

/** What the server has kept, or says itself, it marks by a "!". */
const unmarked = (message: Friend.FriendMsg) => ({ ...message, Message: message.Message.replace('!', '') });

export function doMessagePush(push: Friend.HPMsgPush): void {
  const { FriendMsg, MsgBoxUnit } = push;
  if (!FriendMsg || !MsgBoxUnit) return;
  // the chat window takes it back if it shows the conversation
  ChatManager.isHaveNewPersonMsg = true;
  const isSaid = FriendMsg.MsgType === FriendChatMsgType.PLAYER_MSG;
  const message = readFriendMsg(isSaid ? FriendMsg : unmarked(FriendMsg));
  ChatManager.InsertPrivateMsg(MsgBoxUnit.PlayerId, readMsgBoxUnit(MsgBoxUnit), message);
  ChatManager.PlayerIdMsgDic[MsgBoxUnit.PlayerId].isNew = true;
  sendNotification(NotificationIDs.ID_OnHpMsgPushRecv, push);
}

/** Others have written while the player was away. The chat window fetches what. */
function doMessageBoxInfo(message: Friend.HPMsgBoxInfo): void {
  ChatManager.isHaveNewPersonMsg = true;
  for (const unit of message.MsgBoxUnits) {
    ChatManager.InsertPrivateMsg(unit.PlayerId, readMsgBoxUnit(unit), undefined, true);
    ChatManager.PlayerIdMsgDic[unit.PlayerId].isNew = true;
  }
  sendNotification(NotificationIDs.ID_HPMsgBoxInfo, message);
}

/** What was written while the player was away, by him and by the partner whom he has just asked about. */
export function doMessageList({ FriendMsgs }: Friend.HPMsgListInfo): void {
  const { currentChatUnit } = ChatManager;
  const messages = FriendMsgs.map(message => readFriendMsg(unmarked(message)));
  if (messages.length) ChatManager.addFetched(messages, MainPlayerData.PlayerId);
  else if (currentChatUnit) currentChatUnit.isOffLine = false;
}

function doPaoMa({ notificationId, params }: Notification.HPPushNotification): void {
  const template = ConfigProxy.instance.getPaoMaDataByID(notificationId);
  if (template) TipManager.Instance.ShowViewTip(replaceStrByArray(template.text, params.map(plain)));
}

/** The server tells the whole list again after each change, or only what is new. */
function initMailInfo({ Mails }: Mail.OPMailInfoRet): void {
  if (mails.areOld) forgetMails();
  const known = new Set([...mails.MailList.map(({ Id }) => Id), ...mails.deleted]);
  const news = Mails.filter(({ Id }) => !known.has(Id));
  // with nothing to take from it, a letter is done with once it has been read
  for (const mail of news) if (mail.isRead && !mail.Item.length) mail.readed = 1;
  mails.MailList = [...mails.MailList, ...news];
  mails.PvpFightEmailList.push(...news.filter(({ Type }) => Type === GlobalVas.MailType.ARENA_ALL));
}

const DELETED = 1;
const ALL_TAKEN = 2;

/** The server says whose rewards it has given, or which are gone. */
function changeMails({ Type, Id, readId }: Mail.OPMailGetRet): void {
  const ids = [Id, ...readId];
  if (Type === DELETED) return dropMails(ids);
  closeMails(ids);
  if (Type !== ALL_TAKEN) return;
  const gifts = readId.flatMap(id => mails.MailList.find(mail => mail.Id === id)?.Item ?? []);
  sendNotification(NotificationIDs.ID_OpenPanelGetRewards, itemsOf(gifts));
}

/** What has happened to the mails, by the kind of the request. */
const MAILS_DONE: Record<number, string> = {
  0: PanelMailMainMediator.GETMAILREWARD,
  1: PanelMailMainMediator.DELETEALLMEIL,
  2: PanelMailMainMediator.GETALLMAIL,
};

const BLACKLISTED = 1;

/** An applicant who is made a friend or blacklisted on his card applies no longer. */
function askForApplicants({ TargetId }: { TargetId: number }): void {
  if (MainPlayerData.ApplyList?.some(({ PlayerId }) => PlayerId === TargetId)) SQFRIEND_APPLY_LIST_C_VALUE.SendInfo();
}

export const social: Reply[] = [
  // Chat and private messages
  on(code.PUSH_CHAT_S, Chat.HPPushChatSchema, doChat),
  on(code.PUSH_NOTIFICATION, Notification.HPPushNotificationSchema, '跑马灯', doPaoMa),
  on(code.MESSAGE_PUSH_S, Friend.HPMsgPushSchema, doMessagePush),
  on(code.MESSAGE_BOX_INFO_S, Friend.HPMsgBoxInfoSchema, doMessageBoxInfo),
  on(code.MESSAGE_LIST_S, Friend.HPMsgListInfoSchema, doMessageList, tell(NotificationIDs.ID_OnOffLineMsgListRecv)),
  on(code.MESSAGE_SHIELD_S, Friend.HPMsgShieldSchema, tell(NotificationIDs.ID_HPMessageShield)),
  on(code.MESSAGE_CANCEL_SHIELD_S, Friend.HPMsgShieldSchema, tell(NotificationIDs.ID_CancelHPMessageShield)),

  // Friends
  on(code.FRIEND_LIST_S, Friend.HPFriendListRetSchema, m => setFriends(m.FriendItem), tell(NotificationIDs.ID_FriendList)),
  on(code.FRIEND_APPLY_LIST_S_VALUE, Friend.HPFriendListRetSchema, store('ApplyList', 'FriendItem'), tell(PanelFriendMainMediator.APPLYLIST)),
  on(code.FRIEND_BLACK_LIST_S_VALUE, Friend.HPFriendListRetSchema, store('BlackList', 'FriendItem'), tell(PanelFriendMainMediator.BLACKLIST)),
  on(code.FRIEND_SHIELD_LIST_S, Friend.HPShieldListSchema, store('ShieldList', 'ShieldPlayerId')),
  on(code.FRIEND_APPLY_S, Friend.HPFriendAddRetSchema, askForApplicants),
  on(code.FRIEND_ADD_C, Friend.HPFriendAddRetSchema, request(SQFRIEND_APPLY_LIST_C_VALUE)),
  on(code.FRIEND_DELETE_C, Friend.HPFriendDelRetSchema, tell(NotificationIDs.ID_FriendDelete), request(SQFRIEND_LIST_C)),
  on(
    code.FRIEND_BLACK_S,
    Friend.HPBlackAddRetSchema,
    tell(PanelFriendMainMediator.ADDBLACKLIST),
    askForApplicants,
    ({ TargetId, oprType }) => {
      if (oprType === BLACKLISTED) ChatManager.deletePrivateMsg(TargetId);
    },
    request(SQFRIEND_BLACK_LIST_C_VALUE),
    request(SQFRIEND_LIST_C),
  ),
  on(code.FRIEND_SEND_GIFT_S, Friend.HPSendGiftSchema, m => markGiftsSent([m.PlayerId]), tell(PanelFriendMainMediator.SENDGIFT)),
  on(code.FRIEND_RECEIVE_GIFT_S, Friend.HPRecieveGiftSchema, m => takeGifts([m.PlayerId]), tell(PanelFriendMainMediator.RECIVEGIFT)),
  on(code.FRIEND_SEND_GIFT_ALL_S, Friend.HPSendGiftListSchema, m => markGiftsSent(m.PlayerId), tell(PanelFriendMainMediator.SENDGIFTALL)),
  on(code.FRIEND_RECEIVE_GIFT_ALL_S, Friend.HPSendGiftListSchema, m => takeGifts(m.PlayerId), tell(PanelFriendMainMediator.RECIVEGIFTALL)),
  on(code.RECOMMEND_FRIEND_LIST_S, FriendRecommend.HPFriendRecommendRetSchema, tell(PanelFriendAddMediator.REFRESHRECOMMENDLIST)),

  // Mail and gift codes
  on(code.MAIL_INFO_S, Mail.OPMailInfoRetSchema, initMailInfo, tell(PanelMailMainMediator.NEWS, none)),
  on(
    code.MAIL_GET_S,
    Mail.OPMailGetRetSchema,
    '邮件信息返回',
    changeMails,
    tell(PanelMailMainMediator.NEWS, none),
    tellBy(({ Type }) => (Type ? undefined : PanelMailContentMediator.GETAWARD)),
    tellBy(({ Type }) => MAILS_DONE[Type]),
  ),
  on(code.MAIL_BATTLE_S, Mail.OPMailViewTeamRetSchema, tell(NotificationIDs.ID_UpdateOPMailViewTeamRet)),
  on(code.MAIL_DEL_S, Mail.OPMailDelRetSchema, request(SQMAIL_INFO_C, 1)),
  on(code.USE_CDK_S, Cdk.HPUseCdkRetSchema, tell(NotificationIDs.ID_CDKeyRet)),
];
