/** The guilds of this server: who belongs to them, and what their days bring. `residentGuilds.ts` founds the first. */
import { create, type MessageInitShape } from '@bufbuild/protobuf';
import {
  type GuildInfoSchema,
  type GuildMemberInfo,
  GuildMemberInfoSchema,
  type GuildRecordInfoSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { find } from '../../../src/config/store.ts';
import { GlobalVas } from '../../../src/shell/GlobalVas.ts';
import { LEADER } from '../../../src/state/guild.ts';
import { everybody } from '../../accounts.ts';
import { HOUR, now, today } from '../../now.ts';
import type { Player } from '../../player.ts';
import { Refusal } from '../../refusal.ts';
import { isOnline, isResident, residents, soon } from '../../residents.ts';
import { speakInGuild, tellGuild } from '../chat.ts';
import { sendMail } from '../mail.ts';

export const MEMBER = 0;

/** What the guild's log tells of. */
export const EVENT = {
  JOINED: 1,
  LEFT: 2,
  MOVED: 3,
  DONATED: 4,
  NOTICE: 5,
  IMPEACHED: 7,
  RENAMED: 9,
} as const;

/** What its other members hear at once. */
const TOLD: Record<number, (name: string, params: (string | number)[]) => string> = {
  [EVENT.JOINED]: name => `欢迎${name}加入军团！`,
  [EVENT.LEFT]: name => `${name}离开了军团`,
  [EVENT.MOVED]: (name, [isRise, pos]) =>
    `${name}${isRise ? '升' : '降'}为${GlobalVas.guildposStr[Number(pos)]}`,
  [EVENT.NOTICE]: name => `${name}更新了军团公告`,
  [EVENT.IMPEACHED]: name => `${name}弹劾成功，接掌军团`,
  [EVENT.RENAMED]: (_, [name]) => `军团更名为${name}`,
};

const LETTER = { WELCOME: 100, EXPELLED: 101, DISSOLVED: 124, MOVED: 125 } as const;

export interface Rules {
  isAutoJoin: number;
  joinLv: number;
  joinCombat: number;
}

export interface Guild extends Rules {
  id: number;
  name: string;
  notice: string;
  level: number;
  exp: number;
  /** what its members have donated today */
  dayExp: number;
  /** the day that it has seen last */
  day: number;
  /** when it got its name; 0: at its foundation */
  renamed: number;
  applicants: Set<number>;
  records: MessageInitShape<typeof GuildRecordInfoSchema>[];
  dungeon: Dungeon;
}

export interface Dungeon {
  /** the day that it has seen last */
  day: number;
  /** `guildFb` */
  chapter: number;
  /** what the guild has done to its lord */
  harm: number;
  /** in tenths of a percent, and when it ends */
  zeal: number;
  zealEnd: number;
  /** by the member: what he has done to him, in all and with his latest blow */
  blows: Map<number, { all: number; latest: number }>;
}

const all: Guild[] = [];

/** When somebody was here last, in seconds. */
export const seen = new Map<Player, number>();

export function guilds(): Guild[] {
  for (const guild of all) if (guild.day !== today()) beginDay(guild);
  return all;
}

export const idOf = ({ info }: Player): number => info.PlayerId;
export const guildOf = ({ guild }: Player): Guild | undefined =>
  guild.guildId > 0 ? guilds().find(({ id }) => id === guild.guildId) : undefined;
export const membersOf = ({ id }: Guild): Player[] => everybody().filter(({ guild }) => guild.guildId === id);
export const leaderOf = (guild: Guild) => membersOf(guild).find(({ guild }) => guild.pos === LEADER)!;
const roomOf = ({ level }: Guild): number => find('guildLv', level)!.memberMax;

/** The player's guild, for what only its members may do, or only those of a rank. */
export function needGuild(player: Player, rank = MEMBER): Guild {
  const guild = guildOf(player);
  if (!guild) throw new Refusal('noGuild');
  if (player.guild.pos < rank) throw new Refusal('noRight');
  return guild;
}

const powerOf = (guild: Guild) => membersOf(guild).reduce((sum, { info }) => sum + info.combat, 0n);

/** As a player sees it. */
export function infoOf(guild: Guild, viewer: Player): MessageInitShape<typeof GuildInfoSchema> {
  const { id, name, level, joinLv, joinCombat, isAutoJoin, notice, exp, dayExp, applicants } = guild;
  const members = membersOf(guild);
  const totalCombat = powerOf(guild);
  return {
    id,
    name,
    level,
    presidentName: leaderOf(guild).info.name,
    memberNum: members.length,
    memberMax: roomOf(guild),
    joinLv,
    joinCombat,
    isApply: Number(applicants.has(idOf(viewer))),
    totalCombat,
    rank: all.filter(other => powerOf(other) > totalCombat).length + 1,
    isAutoJoin,
    notice,
    exp,
    dayExp,
    active: members.reduce((sum, { guild }) => sum + guild.dayActiveValue, 0),
  };
}

/** A player as his guild knows him. */
export function memberOf(player: Player): GuildMemberInfo {
  const { info, guild } = player;
  return Object.assign(create(GuildMemberInfoSchema), guild, {
    id: info.PlayerId,
    name: info.name,
    lv: info.level,
    vipLevel: info.VipLevel,
    combat: Number(info.combat),
    guildName: guildOf(player)?.name ?? '',
    lastOffLineTime: isOnline(player) ? 0n : BigInt(seen.get(player) ?? 0) * 1000n,
  });
}

export function log(guild: Guild, type: number, player: Player, ...params: (string | number)[]): void {
  const { PlayerId: playerId, name: playerName } = player.info;
  guild.records.push({ type, playerId, playerName, createTime: BigInt(now()), params: params.map(String) });
  const text = TOLD[type]?.(playerName, params);
  if (text) tellGuild(guild.id, player, text);
}

export function found(leader: Player, name: string, notice: string, rules: Rules): Guild {
  const guild: Guild = {
    ...rules,
    id: (all.at(-1)?.id ?? 100) + 1,
    name,
    notice,
    level: 1,
    exp: 0,
    dayExp: 0,
    day: today(),
    renamed: 0,
    applicants: new Set(),
    records: [],
    dungeon: { day: today(), chapter: 1, harm: 0, zeal: 0, zealEnd: 0, blows: new Map() },
  };
  all.push(guild);
  join(guild, leader, LEADER);
  return guild;
}

export function join(guild: Guild, player: Player, pos = MEMBER): void {
  for (const other of all) other.applicants.delete(idOf(player));
  Object.assign(player.guild, { guildId: guild.id, pos });
  Object.assign(player.info, { guildID: guild.id, guildName: guild.name });
  log(guild, EVENT.JOINED, player);
}

function forget(player: Player): void {
  Object.assign(player.guild, { guildId: 0, pos: MEMBER });
  Object.assign(player.info, { guildID: 0, guildName: '' });
}

export function leave(guild: Guild, player: Player): void {
  forget(player);
  player.leftGuild = now();
  guild.dungeon.blows.delete(idOf(player));
  log(guild, EVENT.LEFT, player);
}

export function dissolve(guild: Guild): void {
  for (const member of membersOf(guild)) {
    if (member.guild.pos === LEADER) member.leftGuild = now();
    else sendMail(member, LETTER.DISSOLVED, {});
    forget(member);
  }
  all.splice(all.indexOf(guild), 1);
}

export function move(guild: Guild, player: Player, pos: number): void {
  log(guild, EVENT.MOVED, player, Number(pos > player.guild.pos), pos);
  player.guild.pos = pos;
  sendMail(player, LETTER.MOVED, {});
}

/** Why somebody can't join; nothing if he can. */
export function obstacle(guild: Guild, { info, leftGuild }: Player): string | undefined {
  if (membersOf(guild).length >= roomOf(guild)) return 'guildFull';
  if (info.level < guild.joinLv) return 'levelTooLow';
  if (info.combat < guild.joinCombat) return 'powerTooLow';
  if (now() < leftGuild + 2 * HOUR) return 'leftRecently';
}

export function accept(guild: Guild, player: Player): void {
  join(guild, player);
  sendMail(player, LETTER.WELCOME, { params: [guild.name] });
  soon(() => {
    if (guildOf(player) !== guild) return;
    if (isResident(player)) donateAsResident(guild, player);
    else speakInGuild(guild.id, `欢迎${player.info.name}！记得每日捐献(:bq12`);
  });
}

export function expel(guild: Guild, player: Player): void {
  leave(guild, player);
  sendMail(player, LETTER.EXPELLED, { params: [guild.name] });
}

export function apply(guild: Guild, player: Player): void {
  if (guild.isAutoJoin) return accept(guild, player);
  guild.applicants.add(idOf(player));
  if (!isResident(leaderOf(guild))) return;
  soon(() => {
    if (guild.applicants.has(idOf(player)) && !guildOf(player) && !obstacle(guild, player))
      accept(guild, player);
  });
}

/** Raises the guild's levels by what its members give. */
export function raiseGuild(guild: Guild, exp: number): void {
  guild.dayExp += exp;
  guild.exp += exp;
  for (let row = find('guildLv', guild.level)!; row.nextId && guild.exp >= row.exp; ) {
    guild.exp -= row.exp;
    guild.level = row.nextId;
    row = find('guildLv', row.nextId)!;
  }
}

// What residents do

/** Of those without a guild, some who would like to be in this one. */
export function woo(guild: Guild, count = 3): void {
  const free = residents().filter(player => !guildOf(player) && !guild.applicants.has(idOf(player)));
  for (const player of free.filter(player => !obstacle(guild, player)).slice(0, count)) apply(guild, player);
}

const GIFT = 1;
const GIFT_EXP = 50;

function donateAsResident(guild: Guild, player: Player): void {
  if (player.guild.donateState) return;
  player.guild.donateState = GIFT;
  for (const sum of ['dayContribute', 'guildContribute', 'totalContribute'] as const)
    player.guild[sum] += GIFT_EXP;
  raiseGuild(guild, GIFT_EXP);
  log(guild, EVENT.DONATED, player, GIFT);
}

export function beginDay(guild: Guild): void {
  Object.assign(guild, { day: today(), dayExp: 0 });
  for (const [i, member] of membersOf(guild).filter(isResident).entries()) {
    // nobody else looks after their days
    Object.assign(member.guild, { donateState: 0, dayContribute: 0, dayActiveValue: 20 * (i % 6) });
    if (i % 4 === today() % 4) donateAsResident(guild, member);
  }
  if (!isResident(leaderOf(guild))) woo(guild);
}
