import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { HPChatMsgSchema } from '../../../generated/protocol/Chat_pb.ts';
import { PlayerInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { giveTexts } from '../../config/testing.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { emojiParser, maskWords, publicLine } from './chatText.ts';

const { CHAT_WORLD, CHAT_ALLIANCE, CHAT_BROADCAST, WORLD_BROADCAST, CHAT_PERSONAL } = GlobalVas.chatType;

beforeEach(() => {
  giveTexts();
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { name: '云长' });
});

const pieces = (text: string, isOurs?: boolean) =>
  emojiParser(text, isOurs).map(({ text, emoji, color }) => (emoji ? `<${emoji}>` : `${color ?? ''}${text}`));

test.each([
  ['来(:bq01(:bq14战', false, ['来', '<88>', '<hxiu>', '战']],
  ['(:bq15 (:bq1 (:', false, ['(:bq15 (:bq1 (:']],
  ['', false, []],
  // only the game's own texts are coloured
  ['[color=#ff0000]红(:bq06[/color]', true, ['#ff0000红', '<cool>']],
  ['[color=#ff0000]红[/color]', false, ['[color=#ff0000]红[/color]']],
])('%j has its faces at their places', (text, isOurs, shown) => {
  expect(pieces(text, isOurs)).toEqual(shown);
});

test('banned words are masked as they are written, each time', () => {
  vi.spyOn(ConfigProxy.instance, 'RestrictArr', 'get').mockReturnValue(['', 'a.c', 'bad']);
  expect(maskWords('abc a.c bad Bad bad')).toBe('abc *** *** Bad ***');
});

test.each([
  ['world', CHAT_WORLD, '关平', '你好MsgInfo:{"a":1}', '关平：你好'],
  ['world', CHAT_WORLD, '关平', '你好MsgInfo:', '关平：你好MsgInfo:'],
  ['world', CHAT_WORLD, '云长', '你好', '我：你好'],
  ['world', CHAT_WORLD, '', '开服', '【系统】：开服'],
  ['world', WORLD_BROADCAST, '关平', '得吕布', '【系统】：得吕布'],
  ['world', CHAT_PERSONAL, '关平', '你好', '关平：你好'],
  ['world', CHAT_ALLIANCE, '关平', '你好', undefined],
  ['guild', CHAT_ALLIANCE, '关平', '你好MsgInfo:{}', '关平：你好MsgInfo:{}'],
  ['guild', CHAT_BROADCAST, '关平', '入团', '【系统】：入团'],
  ['guild', CHAT_WORLD, '关平', '你好', undefined],
  ['system', CHAT_WORLD, '', '开服MsgInfo:{}', '【系统】：开服'],
  ['system', CHAT_WORLD, '关平', '你好', undefined],
] as const)('on the tab %s a message of type %i from %j', (tab, Type, Name, ChatMsg, shown) => {
  const line = publicLine[tab](create(HPChatMsgSchema, { Type, Name, ChatMsg }));
  expect(line && `${line.label}：${line.text}`).toBe(shown);
});
