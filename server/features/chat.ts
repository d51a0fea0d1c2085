import { type HPChatMsg, HPPushChatSchema, HPSendChatSchema } from '../../generated/protocol/Chat_pb.ts';
import { HPPushNotificationSchema } from '../../generated/protocol/Notification_pb.ts';
import { replaceStr } from '../../src/config/format.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { MINUTE, now } from '../now.ts';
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

const { CHAT_WORLD, CHAT_ALLIANCE, CHAT_BROADCAST } = GlobalVas.chatType;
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

/** What the whole server hears of, by its row in `paomadeng`. */
const DEEDS = {
  recruited: 1,
  raisedStar: 2,
  ledArena: 3,
  clearedTower: 4,
  clearedEndless: 5,
  wonTreasure: 6,
  tookCity: 7,
  foundedGuild: 8,
  wonLeague: 9,
  foundTreasure: 10,
} as const;
type Deed = keyof typeof DEEDS;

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

const systemLine = (ChatMsg: string, Type: number = CHAT_WORLD): Line => ({
  Type,
  PlayerId: 0,
  Name: '',
  Level: 0,
  VipLevel: 0,
  ChatMsg,
});
const textOf = (deed: Deed, names: unknown[]) => replaceStr(find('paomadeng', DEEDS[deed])!.text, ...names);

/** in ms: who has drawn or fought shall see for himself first */
const HERALDS_RIDE = 5000;

/** Tells everybody of a deed: it runs across the screen, and stands in the chat as the system's word. */
export function proclaim(deed: Deed, ...names: (string | number)[]): void {
  soon(() => {
    say(systemLine(textOf(deed, names)));
    const notice = { notificationId: DEEDS[deed], params: names.map(String) };
    for (const { player } of sessions)
      if (player?.role) tell(player, code.PUSH_NOTIFICATION, HPPushNotificationSchema, notice);
  }, HERALDS_RIDE);
}

const isIn =
  (guildId: number) =>
  ({ guild }: Player) =>
    guild.guildId === guildId;

/** Tells the others of a guild what one of theirs has done. */
export function tellGuild(guildId: number, doer: Player, text: string): void {
  say(systemLine(text, CHAT_BROADCAST), player => player !== doer && isIn(guildId)(player));
}

/** Lets a resident speak among his guild, if there is one. */
export function speakInGuild(guildId: number, words: string): void {
  for (const member of pick(residents().filter(isIn(guildId)), 1))
    say(lineOf(member, words, CHAT_ALLIANCE), isIn(guildId));
}

const SOMETIMES = 10 * MINUTE;
let nextLuck = now() + SOMETIMES;

/** the stars of those whose coming everybody hears of */
export const GREAT = 5;

/** A resident, and one of the best heroes, whom he has recruited. */
function luck(): [name: string, hero: string] {
  const lucky = residents().flatMap(({ info, heroes }) =>
    Object.values(heroes)
      .map(({ DefId }) => find('card', DefId)!)
      .filter(({ initStar }) => initStar === GREAT)
      .map(({ name }): [string, string] => [info.name, name]),
  );
  return pick(lucky, 1)[0];
}

/** After a lost connection his client still has what it was told before. */
const missed = atLogin(player => {
  if (!world.length) {
    for (const [i, speaker] of residents().slice(0, TALK.length).entries())
      world.push(lineOf(speaker, TALK[i]), ...(i % 2 ? [systemLine(textOf('recruited', luck()))] : []));
  }
  const lines = world.slice(player.heardLines).slice(-RECENT);
  player.heardLines = world.length;
  return lines.length ? [frame(code.PUSH_CHAT_S, HPPushChatSchema, { ChatMsg: lines })] : [];
});

/** The world's talk and the guilds'. */
export default {
  state: State,

  settle() {
    if (now() < nextLuck) return;
    nextLuck = now() + SOMETIMES;
    proclaim('recruited', ...luck());
  },

  news: [missed],

  requests: [
    rule(code.SEND_CHAT_C, HPSendChatSchema, (player, { ChatMsg, ChatType }) => {
      if (obey(player, ChatMsg)) return undefined;
      if (ChatMsg.length > LONGEST) throw new Refusal('textTooLong');
      if (ChatType === CHAT_ALLIANCE) {
        const { guildId } = player.guild;
        if (!guildId) throw new Refusal('noGuild');
        say(lineOf(player, ChatMsg, CHAT_ALLIANCE), isIn(guildId));
        soon(() => speakInGuild(guildId, pick(ANSWERS, 1)[0]));
        return undefined;
      }
      if (ChatType !== CHAT_WORLD) throw new Refusal('failed');
      say(lineOf(player, ChatMsg));
      soon(() => say(lineOf(pick(residents(), 1)[0], pick(ANSWERS, 1)[0])));
      return undefined;
    }),
  ],
} satisfies Feature;
