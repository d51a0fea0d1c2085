import type { HPChatMsg } from '../../../generated/protocol/Chat_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { parseMarkup } from '../../platform/ui/markup.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { FriendChatMsgType, type FriendMsg } from '../../state/ChatManager.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

const { CHAT_WORLD, CHAT_ALLIANCE, CHAT_BROADCAST, WORLD_BROADCAST } = GlobalVas.chatType;

/** The pictures of the emoji, by what stands for them in a text behind "(:". */
export const EMOJI: Record<string, string> = {
  bq01: '88',
  bq02: 'am',
  bq03: 'bs',
  bq04: 'bz',
  bq05: 'ch',
  bq06: 'cool',
  bq07: 'dhq',
  bq08: 'dn',
  bq09: 'fd',
  bq10: 'gz',
  bq11: 'han',
  bq12: 'hx',
  bq13: 'hxiao',
  bq14: 'hxiu',
};
const TOKEN = /\(:(bq(?:0[1-9]|1[0-4]))/;

/** A piece of a line: words, or the picture of an emoji. */
interface Piece {
  text?: string;
  color?: string;
  emoji?: string;
}

/** Cuts a text at its emoji. Colours count in the game's own texts; what a player writes is shown as he wrote it. */
export function emojiParser(text: string, isOurs = false): Piece[] {
  const spans: Piece[] = isOurs ? parseMarkup(text) : [{ text }];
  return spans.flatMap(({ text = '', color }) =>
    text
      .split(TOKEN)
      .map((part, i) => (i % 2 ? { emoji: EMOJI[part] } : { text: part, color }))
      .filter(({ text }) => text !== ''),
  );
}

/** What is sent of a text: a banned word is told by stars, each time. */
export const maskWords = (text: string): string =>
  ConfigProxy.instance.RestrictArr.filter(Boolean).reduce(
    (masked, word) => masked.split(word).join('***'),
    text,
  );

/** Behind it a message to the world may carry what is not to be read. */
const PAYLOAD = 'MsgInfo:';

function visible(text: string): string {
  const at = text.indexOf(PAYLOAD);
  return at >= 0 && at + PAYLOAD.length < text.length ? text.slice(0, at) : text;
}

/** One line of the chat, as it is shown. */
export interface Line {
  /** as it is written above the text */
  label: string;
  /** who has said it; nobody for what the game says */
  speaker?: string;
  isOwn: boolean;
  vip: number;
  text: string;
}

const isOwn = (name: string) => name === MainPlayerData.PlayerInfo?.name;
const notice = (text: string): Line => ({ label: textOf('@System'), isOwn: false, vip: 0, text });
const said = (speaker: string, text: string, vip = 0): Line =>
  speaker
    ? { label: isOwn(speaker) ? '我' : speaker, speaker, isOwn: isOwn(speaker), vip, text }
    : notice(text);

/** The public tabs: what each shows of what has been said, and how. */
export const publicLine: Record<'world' | 'guild' | 'system', (message: HPChatMsg) => Line | undefined> = {
  world({ Type, Name, PlayerId, VipLevel, ChatMsg }) {
    if (Type === CHAT_ALLIANCE) return undefined;
    if (Type === CHAT_BROADCAST || Type === WORLD_BROADCAST) return notice(ChatMsg);
    return said(Name, Type === CHAT_WORLD ? visible(ChatMsg) : ChatMsg, PlayerId && VipLevel);
  },
  guild({ Type, Name, PlayerId, VipLevel, ChatMsg }) {
    if (Type === CHAT_BROADCAST) return notice(ChatMsg);
    return Type === CHAT_ALLIANCE ? said(Name, ChatMsg, PlayerId && VipLevel) : undefined;
  },
  system: ({ Type, Name, ChatMsg }) => (Type === CHAT_WORLD && !Name ? notice(visible(ChatMsg)) : undefined),
};

export function privateLine({ msgType, senderName, message }: FriendMsg): Line | undefined {
  if (msgType === FriendChatMsgType.LEAVE_MSG) return undefined;
  if (msgType !== FriendChatMsgType.PLAYER_MSG) return notice(message);
  return { ...said(senderName, message), label: senderName };
}
