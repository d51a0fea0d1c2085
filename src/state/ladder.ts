import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** Settings of the ladder. */
const [FREE, BUYABLE, PRIZE, PRICE] = [1, 2, 4, 6];
const SUNDAY = 7;

type Season = Pick<RowOf<'cstime'>, 'startTime' | 'endTime'>;

/** "2024-01-07 22:00:00": the day of the week, from 1 for Monday on, and the hour as it is written. */
function readTime(text: string) {
  const [year, month, day, hour = '0'] = text.split(/[-\s:]+/);
  return { day: new Date(Number(year), Number(month) - 1, Number(day)).getDay() || SUNDAY, hour };
}

/** A season comes every week: only its days and the hour count at which each of them ends. */
export function isInSeason(now: number, season?: Season): boolean {
  if (!season) return false;
  const [start, end] = [readTime(season.startTime), readTime(season.endTime)];
  const date = new Date(now * 1000);
  const day = date.getDay() || SUNDAY;
  const [began, goesOn] = [day >= start.day, day <= end.day];
  const isItsDay = start.day <= end.day ? began && goesOn : began || goesOn;
  return isItsDay && date.getHours() < Number(end.hour);
}

export const ifCanCsBattle = (): boolean =>
  isInSeason(GamePrecedure.Instance.GetServerTime(), ConfigProxy.instance.getCstime());

/** The hour at which the season ends, as the table writes it. */
export const seasonEndHour = (): string => readTime(ConfigProxy.instance.getCstime()?.endTime ?? '').hour;

const DAYS = '一二三四五六日';

/** 周六至周日 */
export function seasonDays(): string {
  const { startTime = '', endTime = '' } = ConfigProxy.instance.getCstime() ?? {};
  return [startTime, endTime].map(time => `周${DAYS[readTime(time).day - 1]}`).join('至');
}

const setting = (id: number) => ConfigProxy.instance.getCrossSeverBaseData(id)?.value ?? '';
export const ladderPrize = (): string => setting(PRIZE);
export const challengePrice = (): number => Number(setting(PRICE));

/** How many challenges the player has left today: free ones, and such as he can buy. */
export function challengesLeft(): { free: number; buyable: number } {
  const left = Number(setting(FREE)) - MainPlayerData.getNumCount(NumDataType.CS_FIGHT);
  return { free: Math.max(0, left), buyable: Number(setting(BUYABLE)) + Math.min(0, left) };
}
