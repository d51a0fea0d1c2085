import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import { FriendItemSchema } from '../../generated/protocol/Friend_pb.ts';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { expectGifts, setFriends, takeGifts } from './friends.ts';
import { MainPlayerData } from './MainPlayerData.ts';

const friend = (PlayerId: number, isOnline = false) =>
  create(FriendItemSchema, { PlayerId, isOnline, ReceiveGift: PlayerId < 3 });

test('friends who are here stand first, without the player', () => {
  MainPlayerData.PlayerId = 9;
  setFriends([friend(1, true), friend(2), friend(9, true), friend(3, true), friend(4)]);
  expect(MainPlayerData.FriendList?.map(({ PlayerId }) => PlayerId)).toEqual([3, 1, 2, 4]);
});

/** The total that the server tells, or the friend whose gift it replies to. */
test.each([
  ['told after each reply', [1, 15n, 2, 25n]],
  ['told before', [15n, 1, 25n, 2]],
  ['told at once for both', [25n, 1, 2]],
  ['not told', [1, 2]],
])('a gift counts once, with the total %s', async (_, told) => {
  const me = create(PlayerInfoSchema, { friendValue: 5n });
  Object.assign(MainPlayerData, { PlayerInfo: me, FriendList: [friend(1), friend(2)] });
  const over = Promise.resolve();
  const both = [expectGifts(over), expectGifts(over)];
  for (const news of told) {
    if (typeof news === 'number') takeGifts([news]);
    else me.friendValue = news;
  }
  expect([me.friendValue, MainPlayerData.FriendList?.some(({ ReceiveGift }) => ReceiveGift)]).toEqual([
    25n,
    false,
  ]);
  await Promise.all(both);
});
