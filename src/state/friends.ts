/** What happens to the player's friends, and to those who want to be. */
import type { FriendItem } from '../../generated/protocol/Friend_pb.ts';
import { SQFRIEND_BLACK_LIST_C_VALUE, SQFRIEND_LIST_C } from '../net/requests/social.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** what a gift is worth, in points of friendship */
export const GIFT = 10n;

/** Asks who is a friend and who is on the blacklist, unless that is known: whoever shows a player must know. */
export function askWhoIsWho(): void {
  if (!MainPlayerData.FriendList) SQFRIEND_LIST_C.SendInfo();
  if (!MainPlayerData.BlackList) SQFRIEND_BLACK_LIST_C_VALUE.SendInfo();
}

/** Who is here stands first. */
export function setFriends(friends: FriendItem[]): void {
  const others = friends.filter(({ PlayerId }) => PlayerId !== MainPlayerData.PlayerId);
  const here = others.filter(({ isOnline }) => isOnline).reverse();
  MainPlayerData.FriendList = [...here, ...others.filter(({ isOnline }) => !isOnline)];
}

const friendsOf = (ids: number[]) =>
  (MainPlayerData.FriendList ?? []).filter(({ PlayerId }) => ids.includes(PlayerId));

export function markGiftsSent(ids: number[]): void {
  for (const friend of friendsOf(ids)) friend.SendGift = true;
}

/** Requests for gifts that are under way, the points before the first of them, and how many gifts have come since. */
let requests = 0;
let before = 0n;
let gifts = 0n;

/** Before its reply, after it or never the server tells the new total, too: no gift counts twice. */
export async function expectGifts(over: Promise<unknown>): Promise<void> {
  if (!requests) [before, gifts] = [MainPlayerData.PlayerInfo?.friendValue ?? 0n, 0n];
  requests++;
  await over;
  requests--;
}

export function takeGifts(ids: number[]): void {
  const { PlayerInfo } = MainPlayerData;
  for (const friend of friendsOf(ids)) {
    friend.ReceiveGift = false;
    gifts++;
  }
  const total = before + GIFT * gifts;
  if (PlayerInfo && PlayerInfo.friendValue < total) PlayerInfo.friendValue = total;
}

export const isBlacklisted = (id: number): boolean =>
  !!MainPlayerData.BlackList?.some(({ PlayerId }) => PlayerId === id);
