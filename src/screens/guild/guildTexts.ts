/** How the guild's screens write what they show. */
import type { GuildInfo, GuildMemberInfo } from '../../../generated/protocol/Guild_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { by, desc } from '../../state/order.ts';

/** How often a list is drawn anew that says how long ago somebody was here, in milliseconds. */
export const MINUTE = 60_000;

const AGES: [below: number, unit: number, name: string][] = [
  [3600, 60, '分钟前'],
  [86_400, 3600, '小时前'],
  [31_536_000, 86_400, '天前'],
  [Number.POSITIVE_INFINITY, 31_536_000, '年前'],
];

type Away = Pick<GuildMemberInfo, 'lastOffLineTime'>;

export const isOnline = ({ lastOffLineTime }: Away): boolean => lastOffLineTime <= 0n;

/** Since when somebody is away, in seconds. */
export const awaySeconds = ({ lastOffLineTime }: Away): number =>
  Math.floor(GamePrecedure.Instance.GetServerTime() - Number(lastOffLineTime) / 1000);

export function getOffTimeStr(seconds: number): string {
  const [, unit, name] = AGES.find(([below]) => seconds < below)!;
  return Math.max(1, Math.floor(seconds / unit)) + name;
}

/** 在线, or since when he is not. */
export const presence = (member: Away): string =>
  isOnline(member) ? '在线' : getOffTimeStr(awaySeconds(member));

export const inOrder = (members: readonly GuildMemberInfo[]): GuildMemberInfo[] =>
  members.toSorted(
    by(
      desc(member => Number(isOnline(member))),
      desc(({ pos }) => pos),
      desc(({ totalContribute }) => totalContribute),
    ),
  );

export const isFull = ({ memberNum, memberMax }: Pick<GuildInfo, 'memberNum' | 'memberMax'>): boolean =>
  memberNum >= memberMax;

/** What keeps a player from applying; nothing if he can. */
export function whyNot(guild: GuildInfo, level: number, power: number): string | undefined {
  if (isFull(guild)) return '军团人数已满！';
  if (level < guild.joinLv) return '您的等级不足！';
  if (power < guild.joinCombat) return '您的战力不足！';
}
