import type { HPChatMsg } from '../../generated/protocol/Chat_pb.ts';
import type * as wire from '../../generated/protocol/Friend_pb.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { PlayerPool } from '../shell/PlayerPool.ts';

export const FriendChatMsgType = { LEAVE_MSG: 0, SYSTEM_MSG: 2, PLAYER_MSG: 3 } as const;

/** A private message. */
export interface FriendMsg {
  senderId: number;
  receiveId: number;
  senderName: string;
  receiveName: string;
  /** a `FriendChatMsgType` */
  msgType: number;
  message: string;
  titleId: number;
}

/** Whom the player talks to. */
export interface MsgBoxUnit {
  playerId: number;
  name: string;
  level: number;
}

/** A private conversation. */
export interface Msg {
  chatUnity: MsgBoxUnit;
  /** oldest first */
  chatMsgList: FriendMsg[];
  /** the server holds messages that the client has not fetched */
  isOffLine: boolean;
}

/** A record from the pool, with every field written. */
const pooled = <T extends object>(key: string, fields: T): T =>
  Object.assign(
    PlayerPool.pop<T>(key, () => ({}) as T),
    fields,
  );

export function newFriendMsg(fields: Partial<FriendMsg>): FriendMsg {
  return pooled('FriendMsg', {
    senderId: 0,
    receiveId: 0,
    senderName: '',
    receiveName: '',
    msgType: FriendChatMsgType.LEAVE_MSG,
    message: '',
    titleId: 0,
    ...fields,
  });
}

export function newMsgBoxUnit(playerId: number, name: string, level: number): MsgBoxUnit {
  return pooled('MsgBoxUnit', { playerId, name, level });
}

/** A message as the server sends it. */
export function readFriendMsg(message: wire.FriendMsg): FriendMsg {
  return newFriendMsg({
    senderId: message.SenderId,
    receiveId: message.ReceiveId,
    senderName: message.SenderName,
    receiveName: message.ReceiveName,
    msgType: message.MsgType,
    message: message.Message,
    titleId: message.TitleId,
  });
}

export function readMsgBoxUnit({ PlayerId, Name, Level }: wire.MsgBoxUnit): MsgBoxUnit {
  return newMsgBoxUnit(PlayerId, Name, Level);
}

/** Adds a message; the oldest makes room. */
function keep<T>(list: T[], message: T): T | undefined {
  list.push(message);
  return list.length > GameConfig.ChatMsgMaxSize ? list.shift() : undefined;
}

/** What has been said, for the chat window, which comes and goes. */
export const ChatManager = {
  /** private conversations, by partner */
  PlayerIdMsgDic: {} as Record<number, Msg>,
  /** their partners, the oldest conversation first */
  PlayerIdList: [] as number[],
  currentChatUnit: undefined as Msg | undefined,
  WorldMsgList: [] as HPChatMsg[],
  GuildMsgList: [] as HPChatMsg[],
  /** something private, or from the guild, has arrived that the player has not looked at */
  isHaveNewPersonMsg: false,
  isHaveAllianceMsg: false,

  AddWorldMsg(message: HPChatMsg): void {
    keep(this.WorldMsgList, message);
  },

  AddGuildMsg(message: HPChatMsg): void {
    keep(this.GuildMsgList, message);
  },

  /** Adds to a conversation. Only with a partner's record can it begin one. */
  InsertPrivateMsg(partnerId: number, unit?: MsgBoxUnit, message?: FriendMsg, isOffLine = false): void {
    if (this.GetMessageBoxSize() > GameConfig.MsgBoxMaxSize) this.deletePrivateMsg(this.PlayerIdList[0]);
    let box = this.PlayerIdMsgDic[partnerId];
    if (box) {
      box.isOffLine = isOffLine;
      PlayerPool.push(unit);
    } else if (unit) {
      unit.playerId = partnerId;
      box = pooled<Msg>('Msg', { chatUnity: unit, chatMsgList: [], isOffLine });
      this.PlayerIdMsgDic[partnerId] = box;
      this.PlayerIdList.push(partnerId);
    }
    if (message) PlayerPool.push(box ? keep(box.chatMsgList, message) : message);
  },

  deletePrivateMsg(partnerId: number): void {
    const box = this.PlayerIdMsgDic[partnerId];
    if (!box) return;
    delete this.PlayerIdMsgDic[partnerId];
    this.PlayerIdList = this.PlayerIdList.filter(id => id !== partnerId);
    if (box === this.currentChatUnit) this.currentChatUnit = undefined;
    for (const record of [...box.chatMsgList, box.chatUnity, box]) PlayerPool.push(record);
  },

  GetMessageBoxSize(): number {
    return this.PlayerIdList.length;
  },

  /** 0: none */
  GetCurrentChatId(): number {
    return this.currentChatUnit?.chatUnity.playerId ?? 0;
  },

  setCurrentChatPerson(partnerId: number): void {
    this.currentChatUnit = this.PlayerIdMsgDic[partnerId] ?? this.currentChatUnit;
  },

  /** Logout. World and guild wait for the player to come back. */
  ResetChat(): void {
    for (const partnerId of this.PlayerIdList) this.deletePrivateMsg(partnerId);
  },

  /** Another player signs in. */
  forget(): void {
    this.ResetChat();
    this.WorldMsgList = [];
    this.GuildMsgList = [];
    this.isHaveNewPersonMsg = false;
    this.isHaveAllianceMsg = false;
  },
};
