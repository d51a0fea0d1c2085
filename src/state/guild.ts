/** What the player is in his guild, and what he can do there now. */
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import { NumDataType } from '../shell/GlobalVas.ts';
import { canPay } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { awardBoxes } from './tasks.ts';
import { leftToday, RIGHTS } from './today.ts';

/** A member's `pos` */
export const DEPUTY = 2;
export const LEADER = 3;

/** Rows of `guildBase`; the three donations are the first, what they bring the next three. */
export const BASE = {
  FOUNDATION: 7,
  FOUNDER_VIP: 8,
  IMPEACHMENT: 9,
  DEPUTY_IMPEACHES: 10,
  MEMBER_IMPEACHES: 11,
  NEW_NAME: 12,
  NEW_NAME_HOURS: 13,
  POWERS: 18,
  ZEAL: 22,
} as const;

const { instance: config } = ConfigProxy;

export const guildText = () => textOf('@Guild');
export const baseText = (id: number): string => config.getGuildBaseValue(id) ?? '';
export const baseItems = (id: number): ItemEntry[] => getItemArrFromCostOrDrop(baseText(id));

export const inGuild = (): boolean => (MainPlayerData.NewGuildPlayerInfo?.guildId ?? 0) > 0;
/** The guild itself is told only when it is asked for. */
export function ownGuildName(): string {
  const { NewGuildInfo: guild, NewGuildPlayerInfo: member, PlayerInfo: player } = MainPlayerData;
  return (inGuild() && (guild?.name || member?.guildName || player?.guildName)) || '';
}
export const ownPos = (): number => MainPlayerData.NewGuildPlayerInfo?.pos ?? 0;
/** He decides who may join. */
export const canAdmit = (): boolean => ownPos() >= DEPUTY;
export const canDonate = (): boolean =>
  inGuild() && (MainPlayerData.NewGuildPlayerInfo?.donateState ?? 0) <= 0;

/** The types of the guild's tasks: of a day, of a week. */
export const GUILD_TASKS = [4, 7];
const DONATION_BOXES = 7;

/** The boxes that open with what the guild has donated today. */
export function donationBoxes() {
  const { NewGuildInfo: guild, NewGuildPlayerInfo: member } = MainPlayerData;
  return awardBoxes(DONATION_BOXES, guild?.dayExp ?? 0, member?.getGuildAwardId ?? []);
}

/** Whether the player has been active enough for the next level. */
export function canRise(): boolean {
  const { activeId = 0, allActiveValue = 0 } = MainPlayerData.NewGuildPlayerInfo ?? {};
  const row = config.getGuildMemActiveByLv(activeId);
  return !!row?.nextId && allActiveValue >= row.exp;
}

// The dungeon

/** In tenths of a percent: what each payment adds, and where that ends. */
export const ZEAL = { step: 20, most: 200 };

/** How often the player can still challenge the lord today. */
export const attempts = () => leftToday(NumDataType.GUILD_FB, RIGHTS.guildDungeon);

/** Without the guild's news of its dungeon there may be somebody left to fight. */
export function canFight(): boolean {
  const { fbId = 0, hp = 1n } = MainPlayerData.GuildFbInfo ?? {};
  const isLast = fbId > 0 && !config.getGuildFbInfoByID(fbId)?.nextId;
  return inGuild() && attempts().free > 0 && !(isLast && hp <= 0n);
}

// Skills

/** The types of the four branches, in their order. */
export const BRANCHES = [3, 2, 4, 5] as const;

const skill = (id: number) => config.getGuildSkillDataByID(id);

/** How far the player has come in a branch, and what is next. */
export function branchOf(type: number) {
  const ids = MainPlayerData.NewGuildPlayerInfo?.guildSkillIds ?? [];
  const first = (BRANCHES.indexOf(type as (typeof BRANCHES)[number]) + 1) * 10_000 + 1;
  const latest = skill(ids.find(id => Math.floor(id / 10_000) === Math.floor(first / 10_000)) ?? first);
  return { latest, next: latest && skill(latest.nextId) };
}

export function canLearn(type: number): boolean {
  const { next } = branchOf(type);
  return inGuild() && !!next && canPay(next.cost);
}
