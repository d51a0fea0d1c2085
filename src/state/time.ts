import { FillZero } from '../config/format.ts';
import { textOf } from '../config/texts.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { MainPlayerData } from './MainPlayerData.ts';

const MINUTE = 60;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

const hours = (seconds: number) => Math.floor(seconds / HOUR);
const minutes = (seconds: number) => Math.floor((seconds % HOUR) / MINUTE);

/** 01:02:03; without the seconds for any mode but 1. */
export function ConvertSeconds(seconds: number, mode = 1): string {
  const parts = [hours(seconds), minutes(seconds), ...(mode === 1 ? [seconds % MINUTE] : [])];
  return parts.map(FillZero).join(':');
}

/** 1天1小时1分钟1秒, each part only where there is one. */
export function ConvertSecondsCN(seconds: number): string {
  const parts = [
    [Math.floor(seconds / DAY), '@Day'],
    [hours(seconds % DAY), '@Hour'],
    [minutes(seconds), '@Minute'],
    [seconds % MINUTE, '@Second'],
  ] as const;
  return parts.map(([count, unit]) => (count > 0 ? count + textOf(unit) : '')).join('');
}

/** 25小时0分钟 */
export function ConvertSeconds2(seconds: number): string {
  return `${hours(seconds)}小时${minutes(seconds)}分钟`;
}

const AGES: [from: number, unit: string][] = [
  [30 * DAY, '月前'],
  [7 * DAY, '周前'],
  [DAY, '天前'],
  [HOUR, '小时前'],
  [MINUTE, '分钟前'],
];

/** How long ago something was, in its largest unit. */
export function ageText(seconds: number): string {
  const [from, unit] = AGES.find(([from]) => seconds >= from) ?? [];
  return from ? Math.floor(seconds / from) + unit! : '刚刚';
}

/** The server's time as the player's clock shows it. */
export function getCurTime(): string {
  return getUTCTime(GamePrecedure.Instance.GetServerTime() * 1000);
}

/** 2024-03-05 07:08:09 on the player's clock; only the day for any `withTime` but 1. */
export function getUTCTime(milliseconds: number, withTime = 1): string {
  const date = new Date(milliseconds);
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(FillZero).join('-');
  if (withTime !== 1) return day;
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(FillZero).join(':')}`;
}

/** When an activity ends, in the server's seconds; none when it is not open. */
export function getActivityTimeStampById(id: number): number | undefined {
  return MainPlayerData.activityInfo[id]?.LeftTime;
}

/** The seconds until then; below 0 when it has passed. */
export function getActivityLeftTimeByTimeStamp(end = 0): number {
  return Math.floor(end - GamePrecedure.Instance.GetServerTime());
}
