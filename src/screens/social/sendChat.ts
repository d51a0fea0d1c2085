import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQHPSendChat, SQMESSAGE_SEND_C } from '../../net/requests/social.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { toast } from '../../shell/toast.ts';
import { submitChat } from '../../state/app/submitChat.ts';
import { ChatManager, FriendChatMsgType, newFriendMsg } from '../../state/ChatManager.ts';
import { inGuild } from '../../state/guild.ts';
import { isVipBelow } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { maskWords } from './chatText.ts';
import { isSaying, note } from './sayings.ts';

const { CHAT_WORLD, CHAT_ALLIANCE } = GlobalVas.chatType;
/** what the publishing platform calls a private message */
const PRIVATE = 4;

const refuse = (text: string) => TipManager.Instance.ShowFixTip(text);

/** It shows only when it comes back, as to everybody. */
function toAll(text: string, channel: number): true {
  note(SQHPSendChat.SendInfo(text, channel), text, channel === CHAT_WORLD ? 'world' : 'guild');
  submitChat(channel, text);
  return true;
}

function toWorld(text: string): boolean {
  const limit = Number(ConfigProxy.instance.getValue('ChatLevelLimit_World'));
  if (!isVipBelow(limit)) return toAll(text, CHAT_WORLD);
  refuse(`VIP达到${limit}级才能发送世界聊天`);
  return false;
}

function toGuild(text: string): boolean {
  if (inGuild()) return toAll(text, CHAT_ALLIANCE);
  refuse(`您还未加入${textOf('@Guild')}！`);
  return true;
}

function toPartner(message: string): boolean {
  const receiveId = ChatManager.GetCurrentChatId();
  if (!receiveId) {
    if (!ChatManager.GetMessageBoxSize()) toast(textOf('@selectPerson'));
    else sendNotification(NotificationIDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type100);
    return true;
  }
  note(SQMESSAGE_SEND_C.SendInfo(receiveId, message), message, 'private', receiveId);
  submitChat(PRIVATE, message);
  const own = { senderId: MainPlayerData.PlayerId, senderName: MainPlayerData.PlayerInfo?.name };
  const msgType = FriendChatMsgType.PLAYER_MSG;
  ChatManager.InsertPrivateMsg(receiveId, undefined, newFriendMsg({ ...own, receiveId, msgType, message }));
  return true;
}

const WAYS = { world: toWorld, guild: toGuild, private: toPartner };

/** Sends what the player has written. Answers whether he is done with it; if not, it stays in the input. */
export function sendChat(channel: keyof typeof WAYS | 'system', typed: string): boolean {
  if ((MainPlayerData.StateInfo?.ChatClose ?? 0) > 0) refuse(textOf('@AlreadyCloseChat'));
  else if (typed && channel !== 'system') return WAYS[channel](maskWords(typed));
  else if (!typed && !isSaying()) refuse(textOf('@MsgNull'));
  return false;
}
