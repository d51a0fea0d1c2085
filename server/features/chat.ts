import { type HPChatMsg, HPPushChatSchema, HPSendChatSchema } from '../../generated/protocol/Chat_pb.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { type Player, tell } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { residents, soon } from '../residents.ts';
import { sessions } from '../session.ts';
import { obey } from '../testerOrders.ts';
import { atLogin } from '../told.ts';

class State {
  /** how much of the world's talk he has been told */
  heardLines = 0;
}
declare module '../player.ts' {
  interface Player extends State {}
}

type Line = Pick<HPChatMsg, 'Type' | 'PlayerId' | 'Name' | 'Level' | 'VipLevel' | 'ChatMsg'>;

const { CHAT_WORLD, CHAT_ALLIANCE } = GlobalVas.chatType;
const LONGEST = 200;
/** What somebody who comes in is told of the talk before. */
const RECENT = 20;

/** What residents had to say before anybody came, and what they answer. */
const TALK = [
  '新来的主公记得先去招贤馆，招募令攒着也不会涨利息(:bq10',
  '黄巾第九关有人过了吗，张角的落雷劈得我怀疑人生',
  '盾在前，医在后，别让军师站第一排！',
  '求友求友，每日必送礼',
  '昨夜十连来了赵云，今早全军早饭加蛋(:bq12',
];
const ANSWERS = [
  '说得好！(:bq10',
  '主公所言极是',
  '有理，记下了',
  '哈哈哈哈(:bq13',
  '来来来，加个好友，每日互赠',
  '兄台也在啊，战力又涨了吧',
];

const lineOf = ({ info }: Player, ChatMsg: string, Type: number = CHAT_WORLD): Line => ({
  Type,
  PlayerId: info.PlayerId,
  Name: info.name,
  Level: info.level,
  VipLevel: info.VipLevel,
  ChatMsg,
});

/** all that the world has said */
const world: Line[] = [];

function say(line: Line, hears: (player: Player) => boolean = () => true): void {
  if (line.Type === CHAT_WORLD) world.push(line);
  for (const { player } of sessions) {
    if (!player?.role || !hears(player)) continue;
    player.heardLines = world.length;
    tell(player, code.PUSH_CHAT_S, HPPushChatSchema, { ChatMsg: [line] });
  }
}

/** After a lost connection his client still has what it was told before. */
const missed = atLogin(player => {
  if (!world.length) {
    for (const [i, speaker] of residents().slice(0, TALK.length).entries())
      world.push(lineOf(speaker, TALK[i]));
  }
  const lines = world.slice(player.heardLines).slice(-RECENT);
  player.heardLines = world.length;
  return lines.length ? [frame(code.PUSH_CHAT_S, HPPushChatSchema, { ChatMsg: lines })] : [];
});

/** The world's talk and the guilds'. */
export default {
  state: State,

  news: [missed],

  requests: [
    rule(code.SEND_CHAT_C, HPSendChatSchema, (player, { ChatMsg, ChatType }) => {
      if (obey(player, ChatMsg)) return undefined;
      if (ChatMsg.length > LONGEST) throw new Refusal('textTooLong');
      if (ChatType === CHAT_ALLIANCE) {
        const { guildId } = player.guild;
        if (!guildId) throw new Refusal('noGuild');
        say(lineOf(player, ChatMsg, CHAT_ALLIANCE), ({ guild }) => guild.guildId === guildId);
        return undefined;
      }
      if (ChatType !== CHAT_WORLD) throw new Refusal('failed');
      say(lineOf(player, ChatMsg));
      soon(() => say(lineOf(pick(residents(), 1)[0], pick(ANSWERS, 1)[0])));
      return undefined;
    }),
  ],
} satisfies Feature;
