import type { HPChatMsg } from '../../generated/protocol/Chat_pb.ts';
import type * as wire from '../../generated/protocol/Friend_pb.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { atLogout } from '../shell/ofPlayer.ts';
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
  /** the server holds messages that the client has not fetched … */
  isOffLine: boolean;
  /** … which belong behind so many of those that it has */
  seam: number;
  /** something has come that the player has not looked at */
  isNew: boolean;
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

const isSame = (one: FriendMsg, other: FriendMsg) =>
  one.senderId === other.senderId && one.message === other.message;

/** Two parts of a conversation, of which the later may begin with the end of the earlier. */
function join(earlier: FriendMsg[], later: FriendMsg[]): FriendMsg[] {
  let shared = Math.min(earlier.length, later.length);
  while (!earlier.slice(earlier.length - shared).every((message, i) => isSame(message, later[i]))) shared--;
  return [...earlier, ...later.slice(shared)];
}

/** Adds a line; the oldest makes room. */
function keep(list: HPChatMsg[], line: HPChatMsg): void {
  list.push(line);
  if (list.length > GameConfig.ChatLinesMaxSize) list.shift();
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

  /**
   * Adds to a conversation. Only with a partner's record can it begin one. `isOffLine` tells that there is more on the
   * server; it stays so until that is fetched.
   */
  InsertPrivateMsg(partnerId: number, unit?: MsgBoxUnit, message?: FriendMsg, isOffLine = false): void {
    let box = this.PlayerIdMsgDic[partnerId];
    if (box) PlayerPool.push(unit);
    else if (unit) {
      if (this.GetMessageBoxSize() > GameConfig.MsgBoxMaxSize) this.makeRoom();
      unit.playerId = partnerId;
      box = pooled<Msg>('Msg', { chatUnity: unit, chatMsgList: [], isOffLine: false, seam: 0, isNew: false });
      this.PlayerIdMsgDic[partnerId] = box;
      this.PlayerIdList.push(partnerId);
    }
    if (!box) return void PlayerPool.push(message);
    if (isOffLine && !box.isOffLine) Object.assign(box, { isOffLine, seam: box.chatMsgList.length });
    if (message) this.setMessages(box, [...box.chatMsgList, message]);
  },

  /** Puts what the server held for the player into its place. */
  addFetched(messages: FriendMsg[], ownId: number): void {
    const [{ senderId, receiveId }] = messages;
    const box = this.PlayerIdMsgDic[senderId === ownId ? receiveId : senderId];
    if (!box) return;
    const { chatMsgList, seam } = box;
    const known = join(chatMsgList.slice(0, seam), messages);
    box.isOffLine = false;
    this.setMessages(box, join(known, chatMsgList.slice(seam)));
  },

  /** Drops what the player has written to a partner. */
  takeBack(partnerId: number, text: string): void {
    const { chatMsgList = [] } = this.PlayerIdMsgDic[partnerId] ?? {};
    const at = chatMsgList.findLastIndex(
      ({ senderId, message }) => senderId !== partnerId && message === text,
    );
    if (at >= 0) PlayerPool.push(chatMsgList.splice(at, 1)[0]);
  },

  /** The oldest give way. */
  setMessages(box: Msg, messages: FriendMsg[]): void {
    const surplus = Math.max(0, messages.length - GameConfig.ChatMsgMaxSize);
    box.chatMsgList = messages.slice(surplus);
    box.seam = Math.max(0, box.seam - surplus);
  },

  /** The oldest conversation ends, but not the one that the player is in. */
  makeRoom(): void {
    const oldest = this.PlayerIdList.find(id => id !== this.GetCurrentChatId());
    if (oldest) this.deletePrivateMsg(oldest);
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
    this.forgetGuild();
    this.WorldMsgList = [];
    this.isHaveNewPersonMsg = false;
  },

  /** He has left it. */
  forgetGuild(): void {
    this.GuildMsgList = [];
    this.isHaveAllianceMsg = false;
  },
};

atLogout(() => ChatManager.ResetChat());
