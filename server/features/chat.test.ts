/*
 * Has a new player recruit a hero and checks that the news reaches the client both as a notice and
 * as a line in the world chat.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { HPPushNotificationSchema } from '../../generated/protocol/Notification_pb.ts';
import { code } from '../../src/net/code.ts';
import { SQDRAW_C } from '../../src/net/requests/heroes.ts';
import { decodeMessage } from '../../src/protocol/message.ts';
import { ChatManager } from '../../src/state/ChatManager.ts';
import { heard, login, settled, useClient } from '../testing.ts';

useClient();
afterEach(() => void vi.useRealTimers());

test('everybody hears of a great hero, by a running notice and in the chat', async () => {
  const { info } = await login('1_liubei');
  // Only setTimeout is faked, and only after the login, so that the delay before the news can be
  // skipped.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // the first one of a new player is among the best
  SQDRAW_C.SendInfo(2, 1, 0);
  await settled();
  // As long as the delay that proclaim sets.
  vi.advanceTimersByTime(5000);
  await vi.waitUntil(() => heard.has(code.PUSH_NOTIFICATION));
  const notice = decodeMessage(HPPushNotificationSchema, heard.get(code.PUSH_NOTIFICATION)![0]);
  const [name, hero] = notice.params;
  expect([notice.notificationId, name]).toEqual([1, info.name]);
  // The empty name marks the system's own line.
  const line = ChatManager.WorldMsgList.at(-1)!;
  expect([line.Name, line.ChatMsg]).toEqual(['', `${name}求贤若渴，终得五星武将${hero}来投！`]);
});
