import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { FriendItemSchema } from '../../generated/protocol/Friend_pb.ts';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { setFriends, takeGifts } from './friends.ts';
import { MainPlayerData } from './MainPlayerData.ts';

test('friends who are here stand first, without the player; a gift counts once', () => {
  MainPlayerData.PlayerId = 9;
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { friendValue: 5n });
  const friend = (PlayerId: number, isOnline = false) =>
    create(FriendItemSchema, { PlayerId, isOnline, ReceiveGift: PlayerId < 3 });
  setFriends([friend(1, true), friend(2), friend(9, true), friend(3, true), friend(4)]);
  expect(MainPlayerData.FriendList?.map(({ PlayerId }) => PlayerId)).toEqual([3, 1, 2, 4]);
  takeGifts([1, 2]);
  expect(MainPlayerData.PlayerInfo.friendValue).toBe(25n);
  expect(MainPlayerData.FriendList?.some(({ ReceiveGift }) => ReceiveGift)).toBe(false);
});
