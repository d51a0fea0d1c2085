import {
  type FriendMsg,
  HPMsgBoxInfoSchema,
  HPMsgListInfoSchema,
  HPMsgListSchema,
  HPMsgPushSchema,
  HPSendMessageSchema,
} from '../../generated/protocol/Friend_pb.ts';
import { code } from '../../src/net/code.ts';
import { FriendChatMsgType } from '../../src/state/ChatManager.ts';
import { playerWith } from '../accounts.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { type Player, tell } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { isOnline, isResident, residents, soon } from '../residents.ts';
import { atLogin } from '../told.ts';

type Message = Pick<
  FriendMsg,
  'SenderId' | 'ReceiveId' | 'SenderName' | 'ReceiveName' | 'MsgType' | 'Message'
>;

class State {
  /** what he and others have written to each other, by their ids */
  talks: Record<number, Message[]> = {};
  /** who has written while he was away */
  unread = new Set<number>();
}
declare module '../player.ts' {
  interface Player extends State {}
}

const LONGEST = 200;
/** of each conversation */
const KEPT = 50;

const ANSWERS = [
  '在的在的，刚打完官渡(:bq06',
  '多谢主公挂念，改日一同出征',
  '好说好说！礼物记得收(:bq12',
  '容我想想……先喝口酒',
  '你这阵容不错，就是缺个医师',
];

const unitOf = ({ info: { PlayerId, name: Name, level: Level } }: Player) => ({ PlayerId, Name, Level });

export function write(from: Player, to: Player, Message: string): void {
  const message = {
    SenderId: from.info.PlayerId,
    ReceiveId: to.info.PlayerId,
    SenderName: from.info.name,
    ReceiveName: to.info.name,
    MsgType: FriendChatMsgType.PLAYER_MSG,
    Message,
  };
  for (const [one, other] of [
    [from, to],
    [to, from],
  ]) {
    const { PlayerId } = other.info;
    one.talks[PlayerId] = [...(one.talks[PlayerId] ?? []), message].slice(-KEPT);
  }
  if (!isOnline(to)) to.unread.add(from.info.PlayerId);
  else if (!isResident(to)) {
    tell(to, code.MESSAGE_PUSH_S, HPMsgPushSchema, { FriendMsg: message, MsgBoxUnit: unitOf(from) });
  }
}

/** Private messages. */
export default {
  state: State,

  begin(player) {
    const [host] = residents();
    if (!host || isResident(player)) return;
    write(host, player, '主公初来乍到，有什么不懂的尽管问我(:bq12');
    // who has just chosen his role is here, but his client is told of him only now
    player.unread.add(host.info.PlayerId);
  },

  news: [
    // none is told of none: the client would light its red dot
    atLogin(({ unread }) => {
      const MsgBoxUnits = [...unread].map(id => unitOf(playerWith(id)));
      return MsgBoxUnits.length ? [frame(code.MESSAGE_BOX_INFO_S, HPMsgBoxInfoSchema, { MsgBoxUnits })] : [];
    }),
  ],

  requests: [
    rule(code.MESSAGE_SEND_C, HPSendMessageSchema, (player, { TargetId, Message }) => {
      const partner = playerWith(TargetId);
      if (partner === player) throw new Refusal('notYourself');
      if (Message.length > LONGEST) throw new Refusal('textTooLong');
      if (player.blacklist.has(TargetId) || partner.blacklist.has(player.info.PlayerId))
        throw new Refusal('blocked');
      write(player, partner, Message);
      if (isResident(partner)) soon(() => write(partner, player, pick(ANSWERS, 1)[0]));
    }),

    rule(code.MESSAGE_LIST_C, HPMsgListSchema, ({ talks, unread }, { PlayerId }) => {
      unread.delete(PlayerId);
      // the client takes the first "!" off what it fetches
      const FriendMsgs = (talks[PlayerId] ?? []).map(message => ({
        ...message,
        Message: `!${message.Message}`,
      }));
      return frame(code.MESSAGE_LIST_S, HPMsgListInfoSchema, { FriendMsgs });
    }),
  ],
} satisfies Feature;
