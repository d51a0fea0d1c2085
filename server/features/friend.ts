/*
 * Keeps who is a friend, an applicant or blacklisted, and the gifts that friends send each other
 * daily. All of it is held as sets of ids on the players, and a friendship or a gift is always
 * noted on both sides at once. Requests check first and then call the shared steps, which alter
 * both players. Residents answer by themselves through soon: they accept applications and return
 * gifts. The lists that the client sees are built from the sets whenever they are needed.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  HPBlackAddRetSchema,
  HPFriendAddRetSchema,
  HPFriendAddSchema,
  HPFriendApplySchema,
  HPFriendBlackSchema,
  HPFriendDelRetSchema,
  HPFriendDelSchema,
  HPFriendListRetSchema,
  HPRecieveGiftSchema,
  HPSendGiftListSchema,
  HPSendGiftSchema,
} from '../../generated/protocol/Friend_pb.ts';
import { HPFriendRecommendRetSchema } from '../../generated/protocol/FriendRecommend_pb.ts';
import { code } from '../../src/net/code.ts';
import { GameConfig } from '../../src/shell/GameConfig.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { GIFT } from '../../src/state/friends.ts';
import { desc } from '../../src/state/order.ts';
import { everybody, playerWith } from '../accounts.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { pick } from '../luck.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { isOnline, isResident, residents, soon } from '../residents.ts';
import { whole } from '../told.ts';
import { did } from './task.ts';

/** Others, by their ids. */
class State {
  friends = new Set<number>();
  /**
   * Kept only with the one who was asked; who applied has no list of his own.
   */
  applicants = new Set<number>();
  /**
   * One-sided: only he who blacklisted the other has the entry, so checks must look at both
   * players.
   */
  blacklist = new Set<number>();
  /** to whom he has sent a gift today, and whose gifts wait for him */
  giftsSent = new Set<number>();
  /**
   * Outlives the day and the friendship; waiting picks out what can be taken.
   */
  giftsWaiting = new Set<number>();
}
declare module '../player.ts' {
  // Merges these fields into the type of every player; the class itself is handed over as the
  // state of the feature below.
  interface Player extends State {}
}

const ACCEPT = 1;
const ADD = 1;
const RECOMMENDED = 6;

const idOf = ({ info }: Player) => info.PlayerId;

/**
 * Shows the other as this player sees him: the two gift flags come from the player's own sets, so
 * the same person looks different to each viewer.
 */
function itemOf(player: Player, id: number) {
  const other = playerWith(id);
  const { level: Level, name: Name, combat, VipLevel } = other.info;
  return {
    PlayerId: id,
    Level,
    Name,
    VipLevel,
    RoleId: other.role,
    FightValue: Number(combat),
    isOnline: isOnline(other),
    SendGift: player.giftsSent.has(id),
    ReceiveGift: player.giftsWaiting.has(id),
  };
}
const list = (player: Player, ids: Set<number>) => ({ FriendItem: [...ids].map(id => itemOf(player, id)) });
const friendsOf = (player: Player) => list(player, player.friends);

/**
 * Strictly below the limit, since one more is about to be added.
 */
const hasRoom = ({ friends }: Player) => friends.size < GameConfig.LimitFriendList;

function befriend(player: Player, other: Player): void {
  // Both are checked before anything changes, so a refusal leaves the two players as they were.
  if (!hasRoom(player)) throw new Refusal('friendsFull');
  if (!hasRoom(other)) throw new Refusal('theirFriendsFull');
  for (const [one, friend] of [
    [player, other],
    [other, player],
  ]) {
    // Runs once for each direction, so applications that crossed vanish on both sides.
    one.applicants.delete(idOf(friend));
    one.friends.add(idOf(friend));
  }
}

/** Gifts that wait stay. */
function part(player: Player, other: Player): void {
  // Deleting an id that isn't there does nothing, so strangers can be parted too, as happens when
  // one is blacklisted.
  player.friends.delete(idOf(other));
  other.friends.delete(idOf(player));
}

function apply(player: Player, other: Player): void {
  if (other === player) throw new Refusal('notYourself');
  if (player.friends.has(idOf(other))) throw new Refusal('alreadyFriends');
  if (player.blacklist.has(idOf(other)) || other.blacklist.has(idOf(player))) throw new Refusal('blocked');
  if (other.applicants.has(idOf(player))) throw new Refusal('alreadyApplied');
  // both want it
  if (player.applicants.has(idOf(other))) return befriend(player, other);
  other.applicants.add(idOf(player));
  // A real player decides for himself, with the request to add.
  if (!isResident(other)) return;
  soon(() => {
    // Checked again, since time has passed: the application may be gone or a list full, and
    // befriend would then throw with no request to answer.
    if (other.applicants.has(idOf(player)) && hasRoom(player) && hasRoom(other)) befriend(other, player);
  });
}

function sendGift(player: Player, other: Player): void {
  player.giftsSent.add(idOf(other));
  // One gift makes two notes: the giver can't send again today, and the receiver can take it.
  other.giftsWaiting.add(idOf(player));
  did(player, Goal.GIVE_FRIEND);
  // This also ends the exchange: when the resident's gift comes back through here, the receiver is
  // no resident, so no third gift follows.
  if (!isResident(other) || isResident(player)) return;
  if (!other.giftsSent.has(idOf(player))) soon(() => sendGift(other, player));
}

function takeGift(player: Player, id: number): void {
  player.giftsWaiting.delete(id);
  player.info.friendValue += GIFT;
}

/**
 * With the friends 5 and 7 and gifts from 7 and 9 the result is 7. The gift from 9 stays hidden
 * unless they become friends again. The result is a copy, so a caller may change the sets while he
 * goes through it.
 */
const waiting = ({ friends, giftsWaiting }: Player) => [...friends].filter(id => giftsWaiting.has(id));
const withoutGift = ({ friends, giftsSent }: Player) => [...friends].filter(id => !giftsSent.has(id));

/** Players who are here first, then residents, of about his level. */
function recommended(player: Player): Player[] {
  const { friends, blacklist } = player;
  // Leaves out himself, friends, those he has blacklisted and those he has already applied to.
  const strangers = everybody().filter(other => {
    const isKnown = friends.has(idOf(other)) || blacklist.has(idOf(other));
    return other !== player && !isKnown && !other.applicants.has(idOf(player));
  });
  // The negated distance puts the nearest first: at level 20, somebody of level 18 gets -2 and
  // comes before one of level 30 with -10. Twice as many as needed are kept for pick to choose
  // from.
  const near = strangers
    .filter(isResident)
    .sort(desc(({ info }) => -Math.abs(info.level - player.info.level)))
    .slice(0, 2 * RECOMMENDED);
  // Residents are left out here even if they count as online, so nobody is listed twice.
  const here = strangers.filter(other => !isResident(other) && isOnline(other));
  // Two players who are here leave four places for residents; six or more leave none.
  return [...here, ...pick(near, RECOMMENDED)].slice(0, RECOMMENDED);
}

export default {
  state: State,

  begin(player) {
    // Residents start without applicants.
    if (isResident(player)) return;
    // The second and the third resident apply. As the newcomer is no resident, both wait for his
    // answer.
    for (const resident of residents().slice(1, 3)) apply(resident, player);
  },

  demo(player) {
    const others = residents();
    // Nine residents become friends, and those at the odd places 1, 3, 5 and 7 have sent a gift.
    for (const [i, friend] of others.slice(3, 12).entries()) {
      befriend(player, friend);
      if (i % 2) sendGift(friend, player);
    }
    // The next one after the nine, so he isn't a friend at the same time.
    player.blacklist.add(idOf(others[12]));
  },

  newDay(player) {
    // Only the gifts sent are forgotten; what waits can still be taken on later days.
    player.giftsSent.clear();
  },

  // others change them, too
  news: [
    whole(code.FRIEND_LIST_S, HPFriendListRetSchema, friendsOf),
    whole(code.FRIEND_BLACK_LIST_S_VALUE, HPFriendListRetSchema, player => list(player, player.blacklist)),
  ],

  dots: {
    [RedType.RED_FRIEND_APPLY]: ({ applicants }) => applicants.size > 0,
    // Uses the same test as the request to take a gift, so the dot doesn't light for one from a
    // former friend.
    [RedType.RED_FRIEND_GET]: player => waiting(player).length > 0,
    [RedType.RED_FRIEND_GIVE]: player => withoutGift(player).length > 0,
  },

  goals: { [Goal.FRIEND_NUM]: ({ friends }) => friends.size },

  requests: [
    rule(code.FRIEND_LIST_C, EmptySchema, player =>
      frame(code.FRIEND_LIST_S, HPFriendListRetSchema, friendsOf(player)),
    ),
    rule(code.FRIEND_APPLY_LIST_C_VALUE, EmptySchema, player =>
      frame(code.FRIEND_APPLY_LIST_S_VALUE, HPFriendListRetSchema, list(player, player.applicants)),
    ),
    rule(code.FRIEND_BLACK_LIST_C_VALUE, EmptySchema, player =>
      frame(code.FRIEND_BLACK_LIST_S_VALUE, HPFriendListRetSchema, list(player, player.blacklist)),
    ),
    rule(code.RECOMMEND_FRIEND_LIST_C, EmptySchema, player =>
      frame(code.RECOMMEND_FRIEND_LIST_S, HPFriendRecommendRetSchema, {
        FriendRecommendItem: recommended(player).map(({ info, role }) => ({
          PlayerId: info.PlayerId,
          Level: info.level,
          Name: info.name,
          RoleId: role,
          FightValue: Number(info.combat),
          vipLv: info.VipLevel,
        })),
      }),
    ),

    rule(code.FRIEND_APPLY_C, HPFriendApplySchema, (player, { TargetId }) => {
      apply(player, playerWith(TargetId));
      return frame(code.FRIEND_APPLY_S, HPFriendAddRetSchema, { TargetId });
    }),
    // these two are answered under their own codes
    rule(code.FRIEND_ADD_C, HPFriendAddSchema, (player, { TargetId, Option }) => {
      // Nobody can be made a friend who hasn't applied.
      if (!player.applicants.has(TargetId)) throw new Refusal('notFound');
      if (Option === ACCEPT) befriend(player, playerWith(TargetId));
      // Needed for a rejection, as befriend has already removed an accepted one. If befriend
      // refuses for want of room, this isn't reached and the application stays.
      player.applicants.delete(TargetId);
      return frame(code.FRIEND_ADD_C, HPFriendAddRetSchema, { TargetId });
    }),
    rule(code.FRIEND_DELETE_C, HPFriendDelSchema, (player, { TargetId }) => {
      if (!player.friends.has(TargetId)) throw new Refusal('notFound');
      part(player, playerWith(TargetId));
      return frame(code.FRIEND_DELETE_C, HPFriendDelRetSchema, { TargetId });
    }),
    rule(code.FRIEND_BLACK_C, HPFriendBlackSchema, (player, { TargetId, Option }) => {
      const other = playerWith(TargetId);
      if (other === player) throw new Refusal('notYourself');
      if (Option === ADD) {
        // The friendship and the application go along with the new entry. Taking him off the
        // blacklist later brings neither back.
        part(player, other);
        player.applicants.delete(TargetId);
        player.blacklist.add(TargetId);
      } else player.blacklist.delete(TargetId);
      return frame(code.FRIEND_BLACK_S, HPBlackAddRetSchema, { TargetId, oprType: Option });
    }),

    rule(code.FRIEND_SEND_GIFT_C, HPSendGiftSchema, (player, { PlayerId }) => {
      if (!player.friends.has(PlayerId)) throw new Refusal('notFound');
      if (player.giftsSent.has(PlayerId)) throw new Refusal('giftSent');
      sendGift(player, playerWith(PlayerId));
      return frame(code.FRIEND_SEND_GIFT_S, HPSendGiftSchema, { PlayerId });
    }),
    rule(code.FRIEND_SEND_GIFT_ALL_C, EmptySchema, player => {
      // Empty both when every friend has had his gift and when there are no friends; the refusal
      // is the same.
      const PlayerId = withoutGift(player);
      if (!PlayerId.length) throw new Refusal('giftSent');
      for (const id of PlayerId) sendGift(player, playerWith(id));
      return frame(code.FRIEND_SEND_GIFT_ALL_S, HPSendGiftListSchema, { PlayerId });
    }),
    rule(code.FRIEND_RECEIVE_GIFT_C, HPRecieveGiftSchema, (player, { PlayerId }) => {
      // Also refuses a gift that does wait but comes from somebody who is no friend now.
      if (!waiting(player).includes(PlayerId)) throw new Refusal('alreadyTaken');
      takeGift(player, PlayerId);
      return frame(code.FRIEND_RECEIVE_GIFT_S, HPRecieveGiftSchema, { PlayerId });
    }),
    rule(code.FRIEND_RECEIVE_GIFT_ALL_C, EmptySchema, player => {
      const PlayerId = waiting(player);
      if (!PlayerId.length) throw new Refusal('alreadyTaken');
      for (const id of PlayerId) takeGift(player, id);
      return frame(code.FRIEND_RECEIVE_GIFT_ALL_S, HPSendGiftListSchema, { PlayerId });
    }),
  ],
} satisfies Feature;
