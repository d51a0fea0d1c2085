import type { DrawInfo } from '../../generated/protocol/Draw_pb.ts';
import { ofPlayer } from './ofPlayer.ts';

/** Settings of the client itself, and the server's latest word on the draws. */
export const GameConfig = ofPlayer(() => ({ DrawCardFreeArr: undefined as DrawInfo | undefined }), {
  /** private conversations that are kept, and messages in each */
  MsgBoxMaxSize: 50,
  ChatMsgMaxSize: 100,
  /** lines that are kept of the world's chat, and of the guild's */
  ChatLinesMaxSize: 300,
  LimitFriendList: 100,

  /** Whether the device is shaped like a tablet: the stage then shows the whole design. */
  isOnTable(): boolean {
    const { width, height } = globalThis.screen;
    return navigator.maxTouchPoints > 0 && Math.max(width, height) / Math.min(width, height) < 1.6;
  },
});
