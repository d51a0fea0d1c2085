/** The guilds that are here before anybody founds one, and that of a rich account: their members, and their past. */
import { find, rowsOf } from '../../../src/config/store.ts';
import { DEPUTY } from '../../../src/state/guild.ts';
import { desc } from '../../../src/state/order.ts';
import { DAY, HOUR, now } from '../../now.ts';
import type { Player } from '../../player.ts';
import { isOnline, residents } from '../../residents.ts';
import {
  beginDay,
  found,
  type Guild,
  guildOf,
  guilds,
  idOf,
  join,
  MEMBER,
  type Rules,
  seen,
} from './guilds.ts';

interface Own extends Rules {
  name: string;
  notice: string;
  level: number;
  size: number;
  /** its leader hasn't been here for days */
  isDeserted?: boolean;
}

const FOR_ALL: Rules = { isAutoJoin: 1, joinLv: 0, joinCombat: 0 };

/** The strongest first. One of them is full. */
const OWN: Own[] = [
  {
    name: '白马义从',
    notice: '义之所至，生死相随。只收精锐。',
    level: 12,
    size: 25,
    isAutoJoin: 0,
    joinLv: 60,
    joinCombat: 120_000,
  },
  {
    name: '桃园义盟',
    notice: '桃园三结义，生死不相负。每日捐献，副本必打！',
    level: 9,
    size: 25,
    isAutoJoin: 0,
    joinLv: 30,
    joinCombat: 10_000,
  },
  {
    name: '卧龙凤雏南阳书院',
    notice: '淡泊以明志，宁静以致远。新人随时可入，有问必答。',
    level: 7,
    size: 25,
    ...FOR_ALL,
    joinLv: 10,
  },
  { name: '锦帆水师', notice: '锦帆一张，江上无人敢挡！', level: 5, size: 25, ...FOR_ALL, isAutoJoin: 0 },
  { name: '虎牢军', notice: '来者不拒，战者必胜。', level: 3, size: 24, ...FOR_ALL },
  { name: '铜雀台', notice: '', level: 2, size: 14, ...FOR_ALL, isDeserted: true },
];

/** Of eight residents who are about equally strong, six are in a guild. */
const APART = 8;

function settle(own: Own): void {
  const { name, notice, level, size, isDeserted, isAutoJoin, joinLv, joinCombat } = own;
  const people = residents()
    .sort(desc(({ info }) => Number(info.combat)))
    .filter((_, i) => i % APART === OWN.indexOf(own))
    .slice(0, size);
  const leader = people.find(player => !isDeserted || !isOnline(player))!;
  const guild = Object.assign(found(leader, name, notice, { isAutoJoin, joinLv, joinCombat }), {
    level,
    exp: 40 * level ** 2,
  });
  populate(guild, [leader, ...people.filter(player => player !== leader)]);
  if (isDeserted) seen.set(leader, now() - 10 * DAY);
}

/** Lets the residents found their guilds, once they live here. */
export function foundGuilds(): void {
  if (!guilds().length) OWN.forEach(settle);
}

/** Gives a guild members, the first three of whom are its officers, and a past. */
function populate(guild: Guild, people: Player[], chapter = Math.ceil(guild.level / 2)): void {
  for (const [i, player] of people.entries()) {
    if (!guildOf(player)) join(guild, player, i < 3 ? DEPUTY : MEMBER);
    const contribute = 3000 - 90 * i;
    const sums = { totalContribute: contribute, guildContribute: contribute, dayContribute: 0 };
    Object.assign(player.guild, sums);
    player.guild.activeId = Math.max(1, 9 - Math.floor(i / 2));
    seen.set(player, now() - ((idOf(player) * 7919) % (3 * DAY)));
  }
  const { dungeon } = guild;
  dungeon.chapter = chapter;
  for (const [i, player] of people.slice(0, 9).entries()) {
    const latest = Math.round(find('guildFb', chapter)!.hp * 0.07 * 0.9 ** i);
    dungeon.blows.set(idOf(player), { all: latest, latest });
    dungeon.harm += latest;
  }
  // they came one after the other
  for (const [i, record] of guild.records.entries())
    record.createTime = BigInt(now() - (guild.records.length - i) * 5 * HOUR);
  beginDay(guild);
}

/** its lord takes two blows or three of a rich account */
const RICH_CHAPTER = 10;

/** The guild of a rich account: it has everything, officers, applicants and a lord who already staggers. */
export function foundRich(leader: Player): void {
  const free = residents().filter(player => !guildOf(player));
  const name = `${rowsOf('charName')[idOf(leader) % 40]?.MtitleCN ?? ''}家军`;
  const isTaken = guilds().some(guild => guild.name === name);
  const guild = found(leader, isTaken ? `${name}${idOf(leader)}` : name, '同袍同泽，共取天下！', {
    isAutoJoin: 0,
    joinLv: 0,
    joinCombat: 0,
  });
  Object.assign(guild, { level: 8, exp: 9000 });
  populate(guild, [leader, ...free.slice(0, 12)], RICH_CHAPTER);
  leader.guild.guildContribute = 20_000;
  for (const player of free.slice(12, 15)) guild.applicants.add(idOf(player));
}
