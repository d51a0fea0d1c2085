/** Where the guilds stand in their league, and what it pays: each day by letter. On Mondays a new season begins. */
import { ConfigProxy } from '../../../src/config/ConfigProxy.ts';
import type { ItemEntry } from '../../../src/config/parse.ts';
import { rowsOf } from '../../../src/config/store.ts';
import { leaguePrizes } from '../../../src/state/league.ts';
import { desc } from '../../../src/state/order.ts';
import type { Player } from '../../player.ts';
import { isResident } from '../../residents.ts';
import { sendMail } from '../mail.ts';
import { type Guild, guilds } from './guilds.ts';

/** What a guild has reached in the season. */
interface Standing {
  points: number;
  joined: number;
  won: number;
  streak: number;
  longest: number;
  /** the highest grade for which it was paid */
  grade: number;
}

const standings = new Map<Guild, Standing>();

const gradeOf = (points: number) => ConfigProxy.instance.getGuildIntergralDataByJiFen(points)!;

export function standingOf(guild: Guild): Standing {
  let standing = standings.get(guild);
  if (!standing) {
    // who is older than this server has fought before
    const past = guild.level - 1;
    const points = 300 * past ** 2;
    const record = { joined: 3 * past, won: 2 * past, streak: 0, longest: Math.ceil(past / 2) };
    standing = { points, ...record, grade: gradeOf(points).id };
    standings.set(guild, standing);
  }
  return standing;
}

/** All guilds with their points, the best first. */
export const leagueTable = () =>
  guilds()
    .map(guild => ({ guild, points: standingOf(guild).points }))
    .sort(desc(({ points }) => points));

const LETTER = { GRADE: 39, PLACE: 46, WON: 120, LOST: 121 };
const FIRST_TIME = 1;
const BY_PLACE = 2;
const DAILY = 3;
const awardsOf = (type: number, grade: number) =>
  rowsOf('guildGradingAward').filter(row => row.type === type && row.grading === grade);

function placeAward(grade: number, place: number): ItemEntry[] {
  const isWithin = ({ params }: { params: string }) => {
    const [first, last = first] = params.split('_').map(Number);
    return first <= place && place <= last;
  };
  return awardsOf(BY_PLACE, grade).find(isWithin)?.award ?? [];
}

interface Day {
  isWon: boolean;
  /** the guild's place in the league */
  place: number;
  members: Player[];
}

/** Counts the war of a day, and pays: for it, for the guild's grade, and for its place. */
export function conclude(guild: Guild, { isWon, place, members }: Day): void {
  const standing = standingOf(guild);
  standing.joined++;
  standing.won += Number(isWon);
  standing.streak = isWon ? standing.streak + 1 : 0;
  standing.longest = Math.max(standing.longest, standing.streak);
  const { id: grade } = gradeOf(standing.points);
  const first = grade > standing.grade ? awardsOf(FIRST_TIME, grade)[0].award : [];
  standing.grade = Math.max(standing.grade, grade);
  const [, forVictory, forDefeat] = leaguePrizes();
  const letters: [letter: number, gifts: ItemEntry[], param?: number][] = [
    [isWon ? LETTER.WON : LETTER.LOST, isWon ? forVictory : forDefeat],
    [LETTER.GRADE, [...first, ...awardsOf(DAILY, grade)[0].award], grade],
    [LETTER.PLACE, placeAward(grade, place), place],
  ];
  for (const player of members.filter(member => !isResident(member)))
    for (const [letter, gifts, param] of letters)
      sendMail(player, letter, { gifts, params: param ? [param] : [] });
}

/** All begin closer to each other, and can reach their grades anew. */
export function beginSeason(): void {
  for (const standing of standings.values()) {
    standing.points = Math.round(standing.points / 2);
    Object.assign(standing, { streak: 0, longest: 0, joined: 0, won: 0, grade: gradeOf(standing.points).id });
  }
}
