/**
 * The league of the guilds. Each day a guild meets another: every member holds a stronghold, and storms those of the
 * other side. In the evening the day is decided; `leagueTable.ts` tells what that brings.
 */
import { clone, type MessageInitShape } from '@bufbuild/protobuf';
import { battleType } from '../../../generated/protocol/Battle_pb.ts';
import { CardInfoSchema } from '../../../generated/protocol/Card_pb.ts';
import { LineUpType } from '../../../generated/protocol/Const_pb.ts';
import {
  type BoxInfoSchema,
  type GuildFightPlayerInfoSchema,
  PushPlayerInfoDataSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import type { ItemEntry } from '../../../src/config/parse.ts';
import { code } from '../../../src/net/code.ts';
import { Attr } from '../../../src/state/attributes.ts';
import { LEAGUE_SECONDS, leaguePoints, leagueSecondsLeft } from '../../../src/state/league.ts';
import { ARTIFACT } from '../../../src/state/lineups.ts';
import { asc, by, desc } from '../../../src/state/order.ts';
import type { Team } from '../../battle/Battle.ts';
import { raise } from '../../battle/entrants.ts';
import { fight } from '../../battle/fight.ts';
import { ownTeam } from '../../battle/ownTeam.ts';
import { pick } from '../../luck.ts';
import { DAY, now, today, untilTomorrow, weekOf } from '../../now.ts';
import { type Player, tell } from '../../player.ts';
import { strength } from '../../power.ts';
import { goods } from '../../purse.ts';
import { isOnline, isResident } from '../../residents.ts';
import { proclaim } from '../chat.ts';
import { type Guild, guildOf, guilds, idOf, leaderOf, membersOf } from './guilds.ts';
import { beginSeason, conclude, leagueTable, standingOf } from './leagueTable.ts';

const LINE_UP = LineUpType.LINE_UP_GUILD_FIGHT;
const STARS = 3;
export const BOXES = 9;
const IN_BOXES = ['元宝50', '元宝88', '军团贡献300', '高级招募令1', '铜钱5万'];
/** By the difficulty: how much harder the defenders strike and how much more they stand, in tenths of a percent. */
const TOUGHER = [0, 100, 250];

/** A member's place in the war of a day. */
interface Stronghold {
  player: Player;
  /** from 1, the strongest first */
  pos: number;
  star: number;
  /** what its holder has done today */
  raids: number;
  stars: number;
  points: number;
}

/** One of two guilds at war. */
export interface Front {
  guild: Guild;
  strongholds: Stronghold[];
  foe: Front;
  /** both fronts share them, the latest last */
  deeds: Deed[];
  boxes: MessageInitShape<typeof BoxInfoSchema>[];
  /** how many of its residents have fought today */
  marched: number;
  /** a player has done something here, so that its war goes on */
  isJoined: boolean;
}

interface Deed {
  front: Front;
  attacker: Player;
  defender: Player;
  isWon: boolean;
  stars: number;
  points: number;
  /** those that the attacker's guild still held */
  held: number;
  time: number;
}

let fronts: Front[] = [];
let day = 0;
let isDecided = false;

// A day's war

const powerOf = (guild: Guild) => membersOf(guild).reduce((sum, { info }) => sum + Number(info.combat), 0);

function muster(guild: Guild): Front {
  const front = {
    guild,
    strongholds: [],
    deeds: [],
    boxes: [],
    marched: 0,
    isJoined: false,
  } as unknown as Front;
  enlist(front);
  return front;
}

/** Who joins in the course of the day stands behind the others; who has left is no longer there. */
function enlist({ guild, strongholds }: Front): void {
  const newcomers = membersOf(guild).filter(player => !strongholds.some(hold => hold.player === player));
  for (const player of newcomers.sort(desc(player => strength(player, LINE_UP)))) {
    const pos = strongholds.length + 1;
    strongholds.push({ player, pos, star: STARS, raids: 0, stars: 0, points: 0 });
  }
}

const frontIn = (guild: Guild) => fronts.find(front => front.guild === guild);

const isPlayers = (guild: Guild) => !isResident(leaderOf(guild));

/** Whether a guild can still be met: it has no enemy yet, or only residents have fought in its war. */
function isFree(guild: Guild): boolean {
  const front = frontIn(guild);
  return (
    !front || (isPlayers(guild) && !isPlayers(front.foe.guild) && !front.isJoined && !front.foe.isJoined)
  );
}

/** Players' guilds meet each other where they can, all others the one that is most like them. An odd one meets somebody all the same. */
function meet(guild: Guild): Front {
  const others = guilds().filter(other => other !== guild);
  const open = others.filter(other => (isPlayers(guild) ? isFree(other) : !frontIn(other)));
  const gap = (other: Guild) => Math.abs(powerOf(other) - powerOf(guild));
  const [rival] = (open.length ? open : others.filter(other => !isPlayers(other))).sort(
    by(
      desc(other => Number(isPlayers(guild) && isPlayers(other))),
      asc(gap),
    ),
  );
  const former = isFree(rival) && frontIn(rival);
  if (former) fronts = fronts.filter(front => front !== former && front !== former.foe);
  const [front, foe] = [muster(guild), muster(rival)];
  Object.assign(front, { foe });
  Object.assign(foe, { foe: front, deeds: front.deeds });
  fronts.push(front, foe);
  return front;
}

/** Who founds a guild in the course of the day isn't attacked before he has. */
function meetLate(guild: Guild): Front {
  const front = meet(guild);
  for (const side of [front, front.foe]) while (nextMarch(side) <= now()) side.marched++;
  return front;
}

export function frontOf(guild: Guild): Front {
  catchUp();
  const front = frontIn(guild) ?? meetLate(guild);
  for (const side of [front, front.foe]) enlist(side);
  return front;
}

export const holdersOf = ({ guild, strongholds }: Front): Stronghold[] =>
  strongholds.filter(({ player }) => guildOf(player) === guild);
export const holdOf = (front: Front, id: number) =>
  holdersOf(front).find(({ player }) => idOf(player) === id);
export const starsOf = (front: Front) => holdersOf(front).reduce((sum, { star }) => sum + star, 0);

export function participant({
  player,
  pos,
  star,
}: Stronghold): MessageInitShape<typeof GuildFightPlayerInfoSchema> {
  const { name, level: playerLv } = player.info;
  const { Type: lineUpType, Roles } = player.lineUps[LINE_UP] ?? player.lineUps[1];
  const cardInfo = Roles.filter(({ Pos }) => Pos !== ARTIFACT).map(({ RoleId, Pos }) =>
    Object.assign(clone(CardInfoSchema, player.heroes[RoleId]), { pos: Pos }),
  );
  const playerId = idOf(player);
  const guildId = player.guild.guildId;
  return {
    pos,
    playerId,
    name,
    star,
    combat: strength(player, LINE_UP),
    lineUpType,
    cardInfo,
    playerLv,
    guildId,
  };
}

/** The heroes of a stronghold, as they meet an attack of some difficulty. */
export function garrison({ player }: Stronghold, difficulty = 1): Team {
  const attrValue = TOUGHER[difficulty - 1];
  const more = [Attr.attack, Attr.life].map(attrType => ({ attrType, attrValue }));
  const team = ownTeam(player, LINE_UP);
  return { ...team, entrants: team.entrants.map(entrant => raise(entrant, more)) };
}

/** Counts an attack, and tells all who are in the war. */
export function strike(
  front: Front,
  attacker: Stronghold,
  target: Stronghold,
  { difficulty, isWon, time = now() }: { difficulty: number; isWon: boolean; time?: number },
) {
  const stars = isWon ? Math.min(target.star, difficulty) : 0;
  const points = isWon ? leaguePoints(target)[difficulty - 1] : 0;
  target.star -= stars;
  attacker.raids++;
  attacker.stars += stars;
  attacker.points += points;
  standingOf(front.guild).points += points;
  const who = { attacker: attacker.player, defender: target.player };
  front.deeds.push({ front, ...who, isWon, stars, points, held: starsOf(front), time });
  front.isJoined ||= !isResident(attacker.player);
  // an odd guild fights one that looks elsewhere
  const watching = [front, front.foe].filter(side => frontIn(side.guild) === side);
  for (const { player } of watching.flatMap(({ strongholds }) => strongholds))
    if (!isResident(player) && isOnline(player))
      tell(player, code.GUILD_FIGHT_PUSH_PLAYER_INFO_S, PushPlayerInfoDataSchema, {
        playerInfo: participant(target),
      });
  return { addStar: stars, addIntegral: points };
}

export function openBox(front: Front, player: Player, pos: number): ItemEntry {
  front.isJoined ||= !isResident(player);
  const [item] = goods(pick(IN_BOXES, 1)[0]);
  const { itemType, itemId, itemCount: num } = item;
  front.boxes.push({ playerName: player.info.name, itemType, itemId, num, pos });
  return item;
}

// What residents do

/** Between residents it is a matter of power, and of luck; a player's heroes defend themselves. */
function wins({ player }: Stronghold, target: Stronghold): boolean {
  if (!isResident(target.player))
    return fight(ownTeam(player, LINE_UP), garrison(target), battleType.GUILD_FIGHT).isWon;
  const [own, theirs] = [player, target.player].map(({ info }) => Number(info.combat));
  return Math.random() < Math.min(0.7, Math.max(0.35, own / (own + theirs)));
}

/** Storms a stronghold: one that still has stars, and that is no stronger if there is any. */
export function raid(front: Front, attacker: Stronghold, victim?: Stronghold, time = now()): void {
  const left = holdersOf(front.foe).filter(({ star }) => star);
  const { combat } = attacker.player.info;
  const weaker = left.filter(({ player }) => player.info.combat <= combat);
  const [target] = victim ? [victim] : pick(weaker.length ? weaker : left, 1);
  if (!target) return;
  const difficulty = 1 + (attacker.pos % STARS);
  strike(front, attacker, target, { difficulty, isWon: wins(attacker, target), time });
}

const residentsIn = (front: Front) => holdersOf(front).filter(({ player }) => isResident(player));

/** When the next resident of a guild sets out: they come one after the other, spread over the hours of the war. */
function nextMarch(front: Front): number {
  const noon = now() + untilTomorrow() - DAY / 2;
  const men = residentsIn(front).length;
  return front.marched < men
    ? noon + Math.ceil(((front.marched + 1) * LEAGUE_SECONDS) / (men + 1))
    : Number.POSITIVE_INFINITY;
}

function march(front: Front, time: number): void {
  const man = residentsIn(front)[front.marched++];
  raid(front, man, undefined, time);
  // some take a box on their way home
  const pos = (front.marched * 4) % BOXES;
  if (front.marched % 5 === 0 && !front.boxes.some(box => box.pos === pos)) openBox(front, man.player, pos);
}

/** All that has happened since anybody looked, in its order. */
function marchAll(): void {
  for (;;) {
    const [next] = fronts.map(front => ({ front, time: nextMarch(front) })).sort(asc(({ time }) => time));
    if (!next || next.time > now()) return;
    march(next.front, next.time);
  }
}

// The end of a day

/** Decides the war of the day. */
function decide(): void {
  isDecided = true;
  for (const [i, { guild }] of leagueTable().entries()) {
    const front = frontIn(guild);
    if (!front) continue;
    const isWon = starsOf(front) >= starsOf(front.foe);
    const members = holdersOf(front).map(({ player }) => player);
    conclude(guild, { isWon, place: i + 1, members });
  }
}

function beginDay(): void {
  if (day && weekOf(day) !== weekOf(today())) {
    proclaim('wonLeague', leagueTable()[0].guild.name);
    beginSeason();
  }
  day = today();
  // a war that is over before anybody has come pays nothing
  isDecided = isAfterwards();
  fronts = [];
  const isLedByPlayer = (guild: Guild) => Number(!isResident(leaderOf(guild)));
  for (const guild of guilds().toSorted(desc(isLedByPlayer))) if (!frontIn(guild)) meet(guild);
}

const isAfterwards = () => untilTomorrow() <= DAY / 2 && !leagueSecondsLeft(now());

/** Lets happen what the time has brought since anybody looked. */
export function catchUp(): void {
  if (day !== today()) {
    if (day && !isDecided) decide();
    beginDay();
  }
  // who has no enemy any more finds another
  fronts = fronts.filter(({ guild, foe }) => [guild, foe.guild].every(side => guilds().includes(side)));
  marchAll();
  if (!isDecided && isAfterwards()) decide();
}
