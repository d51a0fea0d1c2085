/** The rules of the guilds' league that both the screens and the server go by. */
import { getItemArrFromCostOrDrop } from '../config/parse.ts';
import { baseText } from './guild.ts';

/** Rows of `guildBase` */
const PRIZES = 34;
const POINTS = 35;

/** The hours between which the strongholds can be stormed, every day. */
export const OPENS = 12;
const CLOSES = 20;

/** The rest of the day's war by a clock of the server, in seconds; 0 while there is none. */
export function leagueSecondsLeft(serverTime: number): number {
  const date = new Date(serverTime * 1000);
  const [hour, minute, second] = [date.getHours(), date.getMinutes(), date.getSeconds()];
  return hour < OPENS ? 0 : Math.max(0, (CLOSES - hour) * 3600 - 60 * minute - second);
}
export const LEAGUE_SECONDS = (CLOSES - OPENS) * 3600;

/** in seconds: the client's clock may be so much ahead of the server's */
const AHEAD = 2;

/** When the next war has begun for certain. */
export function nextLeague(clientTime: number): number {
  const date = new Date((clientTime - AHEAD) * 1000);
  return date.setHours(date.getHours() < OPENS ? OPENS : OPENS + 24, 0, 0, 0) / 1000 + AHEAD;
}

/** When the day's war is over for certain; now when there is none. */
export const leagueEnd = (clientTime: number): number => clientTime + leagueSecondsLeft(clientTime - AHEAD);

/** Item lists: what a won challenge brings, then what the day's war brings to those who win and to those who lose it. */
export const leaguePrizes = () => baseText(PRIZES).split('|').map(getItemArrFromCostOrDrop);

/** What each difficulty brings, the further up a stronghold stands the more; little where no star is left. */
export function leaguePoints({ pos, star }: { pos: number; star: number }): number[] {
  const [bases, rest] = baseText(POINTS).split(',');
  return bases
    .split('_')
    .map(Number)
    .map(base => (star ? Math.floor((base * (100 - 2 * (pos - 1))) / 100) : Number(rest)));
}
