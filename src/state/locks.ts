import { ConfigProxy } from '../config/ConfigProxy.ts';
import { withTexts } from '../config/texts.ts';
import { toast } from '../shell/toast.ts';
import { MainPlayerData } from './MainPlayerData.ts';

interface Lock {
  /** its row in the table `FunctionLock`, or else the level itself */
  row?: number;
  level?: number;
  /** how it is called to a player who has yet to reach that level */
  title?: string;
}

/** What waits for the player's level. */
const features = {
  friends: { row: 1, title: '好友' },
  mail: { row: 2 },
  tasks: { row: 3 },
  arena: { row: 6, title: '竞技场' },
  arenaDots: { level: 8 },
  rankings: { row: 8 },
  bounties: { row: 9, title: '悬赏功能' },
  bountyDots: { level: 12 },
  campaigns: { row: 10, title: '战役' },
  dailyDungeons: { row: 10, title: '日常副本' },
  trialTower: { row: 11, title: '@LineUpIndex_2' },
  guild: { row: 12, title: '@Guild系统' },
  guildDots: { level: 18 },
  campRecruits: { row: 13, title: '传魂招募' },
  endlessTower: { row: 14, title: '@LineUpIndex_3' },
  planes: { row: 15, title: '火烧赤壁' },
  resonance: { row: 16 },
  climb: { row: 17, title: '夷陵连营' },
  ladder: { row: 18, title: '斗魂竞技' },
  artifacts: { row: 19 },
  /** on the way back from its battles */
  ladderAgain: { level: 20, title: '跨服·斗魂竞技' },
  cityWar: { level: 20, title: '荆州争夺' },
  bloodline: { row: 20, title: '血脉副本' },
} as const satisfies Record<string, Lock>;

export type Feature = keyof typeof features;

/** Whether the player has yet to reach a level. */
export const isBelow = (level: number): boolean => (MainPlayerData.PlayerInfo?.level ?? 0) < level;

/** Whether the player has yet to reach a VIP level. */
export const isVipBelow = (level: number): boolean => (MainPlayerData.PlayerInfo?.VipLevel ?? 0) < level;

/** The level that opens a feature; 0 for what belongs to none. */
export function levelOf(feature?: Feature): number {
  const { row = 0, level }: Lock = feature ? features[feature] : {};
  return level ?? ConfigProxy.instance.getFunctionLockLv(row);
}

export const isLocked = (feature?: Feature): boolean => isBelow(levelOf(feature));

/** Whether a feature is still locked. If so, the player is told. */
export function mustWaitFor(feature?: Feature): boolean {
  if (!feature || !isLocked(feature)) return false;
  const { title = '' }: Lock = features[feature];
  toast(`玩家等级达到${levelOf(feature)}级开启${withTexts(title)}`);
  return true;
}
