/*
 * Plays friendship, gifts, the blacklist and messages through the client's own requests, against
 * the server's features. Each login makes another account the one that asks, while playerOf
 * reaches the server's player of an account without logging it in. What happened is checked on
 * both ends: in the sets of the server's player, and in MainPlayerData or the messages heard by
 * the client. Within a test the steps build on each other, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import * as Friend from '../../generated/protocol/Friend_pb.ts';
import { code } from '../../src/net/code.ts';
import { SQCreatePlayer } from '../../src/net/requests/login.ts';
import * as ask from '../../src/net/requests/social.ts';
import { decodeMessage } from '../../src/protocol/message.ts';
import { MainPlayerData } from '../../src/state/MainPlayerData.ts';
import { playerOf } from '../accounts.ts';
import { skip, untilTomorrow } from '../now.ts';
import { isResident } from '../residents.ts';
import { heard, login, refusal, settled, useClient } from '../testing.ts';

useClient();

/** What the server says to a request. */
async function answer(request: () => void): Promise<string | undefined> {
  // The request returns nothing itself, so its refusal can be read only after everything has
  // settled; undefined means that it was granted.
  request();
  await settled();
  return refusal();
}

test('two become friends once one accepts, and each gift of a day counts once', async () => {
  const bei = await login('1_liubei');
  const yu = playerOf('1_guanyu');
  const { PlayerId: id } = yu.info;
  // They aren't friends yet, and only friends can be sent gifts.
  expect(await answer(() => ask.SQFRIEND_SEND_GIFT_C.SendInfo(id))).toBe('notFound');
  expect(await answer(() => ask.SQFRIEND_APPLY_C.SendInfo(id))).toBeUndefined();
  expect(await answer(() => ask.SQFRIEND_APPLY_C.SendInfo(id))).toBe('alreadyApplied');

  await login('1_guanyu');
  expect(await answer(() => ask.SQFRIEND_ADD_C.SendInfo(bei.info.PlayerId, 1))).toBeUndefined();
  // Each has exactly one friend, the other, so the two sets joined give both ids in this order.
  expect([...yu.friends, ...bei.friends]).toEqual([bei.info.PlayerId, id]);
  expect(MainPlayerData.FriendList?.map(({ Name }) => Name)).toEqual([bei.info.name]);

  // The same request twice: the first is granted, the second refused.
  for (const said of [undefined, 'giftSent'])
    expect(await answer(() => ask.SQFRIEND_SEND_GIFT_C.SendInfo(bei.info.PlayerId))).toBe(said);
  await login('1_liubei');
  // Taken before the gift, since the server changes the same info object in place.
  const { friendValue } = bei.info;
  for (const said of [undefined, 'alreadyTaken'])
    expect(await answer(() => ask.SQFRIEND_RECEIVE_GIFT_C.SendInfo(id))).toBe(said);
  // Asked for twice, yet 10 is added once, on the server as well as in the client.
  expect([bei.info.friendValue, MainPlayerData.PlayerInfo!.friendValue]).toEqual(
    Array(2).fill(friendValue + 10n),
  );
  await login('1_guanyu');
  // The new day empties giftsSent. Without that the request for all would find nobody left and be
  // refused with giftSent.
  skip(untilTomorrow());
  expect(await answer(ask.SQFRIEND_SEND_GIFT_ALL_C.SendInfo)).toBeUndefined();
});

test('who is befriended or blacklisted on his card applies no longer', async () => {
  // A newcomer starts with two residents who have applied, and this is the server's live set of
  // them.
  const { applicants } = await login('1_huangzhong');
  const applied = () => MainPlayerData.ApplyList!.map(({ PlayerId }) => PlayerId);
  ask.SQFRIEND_APPLY_LIST_C_VALUE.SendInfo();
  await settled();
  // Both ids are kept now, because the set shrinks with the requests below.
  const [one, other] = applicants;
  expect(applied()).toEqual([one, other]);
  // To apply to somebody who has applied himself makes the two friends at once, which removes the
  // application.
  await answer(() => ask.SQFRIEND_APPLY_C.SendInfo(one));
  expect(applied()).toEqual([other]);
  await answer(() => ask.SQFRIEND_BLACK_C.SendInfo(other, 1));
  expect(applied()).toEqual([]);
});

test('a resident returns a gift, each day anew', async () => {
  const player = await login('1_demo');
  const [friend] = player.friends;
  // Only setTimeout is faked, so that the resident's delayed answer can be brought about at will.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  for (const day of ['first', 'second']) {
    skip(untilTomorrow());
    await settled();
    // A new day doesn't clear waiting gifts. The one of the first day would otherwise make the
    // second pass without a new gift.
    player.giftsWaiting.clear();
    expect(await answer(() => ask.SQFRIEND_SEND_GIFT_C.SendInfo(friend))).toBeUndefined();
    vi.advanceTimersByTime(1500);
    // The day stands on both sides so that a failure names it.
    expect([day, player.giftsWaiting.has(friend)]).toEqual([day, true]);
  }
  vi.useRealTimers();
});

test('who is blacklisted is no friend, and can neither write nor apply', async () => {
  const cao = await login('1_caocao');
  const friend = playerOf('1_demo');
  // Set on both sides by hand, as befriend would do it, to spare the application.
  cao.friends.add(friend.info.PlayerId);
  friend.friends.add(cao.info.PlayerId);
  await answer(() => ask.SQFRIEND_BLACK_C.SendInfo(friend.info.PlayerId, 1));
  // Blacklisting parts them in both directions, not just for the one who asked.
  expect([cao.friends.size, friend.friends.has(cao.info.PlayerId)]).toEqual([0, false]);
  await login('1_demo');
  // The entry is in the other's blacklist, but apply looks into both.
  expect(await answer(() => ask.SQFRIEND_APPLY_C.SendInfo(cao.info.PlayerId))).toBe('blocked');
  expect(await answer(() => ask.SQMESSAGE_SEND_C.SendInfo(cao.info.PlayerId, '在吗'))).toBe('blocked');
});

test('what is written to somebody who is away waits for him, letter for letter', async () => {
  const fei = await login('1_zhangfei');
  const { PlayerId } = playerOf('1_zhaoyun').info;
  await answer(() => ask.SQMESSAGE_SEND_C.SendInfo(PlayerId, '!{0}!'));
  await login('1_zhaoyun');
  const units = () =>
    decodeMessage(Friend.HPMsgBoxInfoSchema, heard.get(code.MESSAGE_BOX_INFO_S)![0]).MsgBoxUnits;
  expect(units().some(unit => unit.PlayerId === fei.info.PlayerId)).toBe(true);
  await answer(() => ask.SQMESSAGE_LIST_C.SendInfo(fei.info.PlayerId));
  const [body] = heard.get(code.MESSAGE_LIST_S)!;
  // The placeholder comes back unfilled, with one more exclamation mark in front of the text that
  // was sent.
  expect(decodeMessage(Friend.HPMsgListInfoSchema, body).FriendMsgs.map(({ Message }) => Message)).toEqual([
    '!!{0}!',
  ]);
  // Asking for the list of messages has marked them as read.
  expect(playerOf('1_zhaoyun').unread.has(fei.info.PlayerId)).toBe(false);
});

test('who has just chosen his role is told that somebody has greeted him', async () => {
  await login('1_newlord');
  expect(await answer(() => SQCreatePlayer.SendInfo(1, '常山来客'))).toBeUndefined();
  const [body] = heard.get(code.MESSAGE_BOX_INFO_S)!;
  expect(decodeMessage(Friend.HPMsgBoxInfoSchema, body).MsgBoxUnits).toHaveLength(1);
});

test('residents live here, each with a name and a team of his own', async () => {
  const player = await login('1_machao');
  // two of them would be friends, and one has written
  expect([player.applicants.size, player.unread.size]).toEqual([2, 1]);
  await answer(ask.SQRECOMMEND_FRIEND_LIST_C.SendInfo);
  const { everybody } = await import('../accounts.ts');
  const residents = everybody().filter(isResident);
  // A set drops duplicates, so equal sizes mean that no two residents share a name.
  expect(new Set(residents.map(({ info }) => info.name)).size).toBe(residents.length);
  expect(residents.every(({ info }) => info.combat > 0n)).toBe(true);
});
