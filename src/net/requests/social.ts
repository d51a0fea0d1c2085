import { HPUseCdkSchema } from '../../../generated/protocol/Cdk_pb.ts';
import { HPSendChatSchema } from '../../../generated/protocol/Chat_pb.ts';
import {
  HPFriendAddSchema,
  HPFriendApplySchema,
  HPFriendBlackSchema,
  HPFriendDelSchema,
  HPMsgListSchema,
  HPRecieveGiftSchema,
  HPSendGiftSchema,
  HPSendMessageSchema,
} from '../../../generated/protocol/Friend_pb.ts';
import { OPMailDelSchema, OPMailGetSchema, OPMailInfoSchema } from '../../../generated/protocol/Mail_pb.ts';
import { code } from '../code.ts';
import { act, ask, say, set } from '../sender.ts';

// Chat and private messages
export const SQHPSendChat = ask(code.SEND_CHAT_C, HPSendChatSchema, 'ChatMsg', 'ChatType').answeredBy(code.PUSH_CHAT_S);
export const SQMESSAGE_SEND_C = say(code.MESSAGE_SEND_C, HPSendMessageSchema, 'TargetId', 'Message');
export const SQMESSAGE_LIST_C = ask(code.MESSAGE_LIST_C, HPMsgListSchema, 'PlayerId');

// Friends
export const SQFRIEND_ADD_C = act(code.FRIEND_ADD_C, HPFriendAddSchema, (TargetId: number, Option: number = 1) => ({
  TargetId,
  Option,
}));
export const SQFRIEND_DELETE_C = act(code.FRIEND_DELETE_C, HPFriendDelSchema, 'TargetId');
export const SQFRIEND_LIST_C = ask(code.FRIEND_LIST_C);
export const SQRECOMMEND_FRIEND_LIST_C = ask(code.RECOMMEND_FRIEND_LIST_C);
export const SQFRIEND_APPLY_C = act(code.FRIEND_APPLY_C, HPFriendApplySchema, 'TargetId');
export const SQFRIEND_BLACK_C = set(code.FRIEND_BLACK_C, HPFriendBlackSchema, 'TargetId', 'Option');
export const SQFRIEND_SEND_GIFT_C = act(code.FRIEND_SEND_GIFT_C, HPSendGiftSchema, 'PlayerId');
export const SQFRIEND_RECEIVE_GIFT_C = act(code.FRIEND_RECEIVE_GIFT_C, HPRecieveGiftSchema, 'PlayerId');
export const SQFRIEND_SEND_GIFT_ALL_C = act(code.FRIEND_SEND_GIFT_ALL_C);
export const SQFRIEND_RECEIVE_GIFT_ALL_C = act(code.FRIEND_RECEIVE_GIFT_ALL_C);
export const SQFRIEND_APPLY_LIST_C_VALUE = ask(code.FRIEND_APPLY_LIST_C_VALUE);
export const SQFRIEND_BLACK_LIST_C_VALUE = ask(code.FRIEND_BLACK_LIST_C_VALUE);

// Mail and gift codes
export const SQMAIL_INFO_C = ask(code.MAIL_INFO_C, OPMailInfoSchema, 'Version');
export const SQMAIL_GET_C = act(code.MAIL_GET_C, OPMailGetSchema, (Id: number, Type: number = -1, MailClassify: number = -1) => ({
  Id,
  Type: Type === -1 ? undefined : Type,
  MailClassify: MailClassify === -1 ? undefined : MailClassify,
}));
/** The player has only looked into it: nothing that he waits for. */
export const SQMAIL_SEEN = say(code.MAIL_GET_C, OPMailGetSchema, (Id: number, MailClassify: number) => ({ Id, Type: 3, MailClassify }));
export const SQMAIL_DEL_C = act(code.MAIL_DEL_C, OPMailDelSchema, 'MailId');
export const SQUSE_CDK_C = act(code.USE_CDK_C, HPUseCdkSchema, 'cdkey');
