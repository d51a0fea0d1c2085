import type { GetFirstRankFirstDataRet_PlayerData } from '../../generated/protocol/Player_pb.ts';
import type { HPProfRankingListRet, RankItemInfo } from '../../generated/protocol/ProfRank_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { RedType } from '../shell/RedType.ts';
import { ownGuildName } from './guild.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** Rankings by their number on the wire; 12 to 16 are the strongest heroes of the camps 1 to 5. */
export const POWER = 8;
export const MAIN_LINE = 9;
export const TRIAL_TOWER = 10;
export const ENDLESS_TOWER = 11;
export const HEROES = 12;
export const GUILDS = 99;
/** guilds by the power of their members; the others by their points in the league */
export const GUILD_POWER = 18;

/** What the server pays for in a ranking, once somebody has reached it: the type of those awards, and their red dot. */
const FIRSTS: Record<number, { awards: number; red: number }> = {
  [POWER]: { awards: 9, red: RedType.RED_RANK_TYPE_8 },
  [MAIN_LINE]: { awards: 10, red: RedType.RED_RANK_TYPE_9 },
  [TRIAL_TOWER]: { awards: 11, red: RedType.RED_RANK_TYPE_10 },
  12: { awards: 12, red: RedType.RED_RANK_TYPE_12 },
  13: { awards: 13, red: RedType.RED_RANK_TYPE_13 },
  14: { awards: 14, red: RedType.RED_RANK_TYPE_14 },
  15: { awards: 15, red: RedType.RED_RANK_TYPE_15 },
  16: { awards: 16, red: RedType.RED_RANK_TYPE_16 },
};
export const rankingsWithFirsts = Object.keys(FIRSTS).map(Number);
/** None for a ranking without such awards. */
export const firstsRed = (type: number): number | undefined => FIRSTS[type]?.red;
export const firstsOf = (type: number) =>
  ConfigProxy.instance.getAwardBaseDataByType(FIRSTS[type]?.awards ?? 0);

/** Who was first to reach what an award is for; none while nobody has. */
export function holderOf(awardId: number): GetFirstRankFirstDataRet_PlayerData | undefined {
  const told = Object.values(MainPlayerData.RankFirstAwards).flatMap(({ playerData }) => playerData);
  return told.find(one => one.awardId === awardId && one.PlayerInfo);
}

/** Whether a ranking has an award that the player has not taken yet. */
export const canTakeFirst = (type: number): boolean =>
  firstsOf(type).some(({ id }) => holderOf(id) && !hasTaken(id));

export const hasTaken = (awardId: number): boolean =>
  MainPlayerData.PlayerInfo?.getFirstAwardIds.includes(awardId) ?? false;

/** A reply doesn't say which ranking it is; its rows may, or else it is the one that was asked for last. */
export function keepRanking(list: HPProfRankingListRet): void {
  const type = list.RankInfo[0]?.rankType || MainPlayerData.rankType;
  const { RankLists } = MainPlayerData;
  // the guilds come in pages
  if (type === GUILDS && RankLists[type])
    list = { ...list, RankInfo: joined(RankLists[type].RankInfo, list.RankInfo) };
  RankLists[type] = list;
}

function joined(former: RankItemInfo[], later: RankItemInfo[]): RankItemInfo[] {
  const byName = new Map([...former, ...later].map(row => [row.Name, row]));
  return [...byName.values()].sort((a, b) => a.Rank - b.Rank);
}

/** The rows that a list shows. A player who is behind them all may stand at their end, which says nothing of his place. */
export function rankedRows(type: number): RankItemInfo[] {
  const { RankInfo = [], SelfRank = 0 } = MainPlayerData.RankLists[type] ?? {};
  if (type === ENDLESS_TOWER || SelfRank <= RankInfo.length) return RankInfo;
  return RankInfo.filter(({ PlayerId }) => PlayerId !== MainPlayerData.PlayerId);
}

/** The player among them, or his guild. */
export function ownRow(type: number, rows: RankItemInfo[]): RankItemInfo | undefined {
  const guild = ownGuildName();
  const ofGuilds = type === GUILDS || type === GUILD_POWER;
  return rows.find(row => (ofGuilds ? row.Name === guild : row.PlayerId === MainPlayerData.PlayerId));
}

/** Likes: which ranking's `RankId`, and how many a day. */
export const POWER_LIKES = 1;
export const ARENA_LIKES = 3;
export const LIKES_A_DAY = 3;

/** Whom the player has liked today; nothing before the server has told it. */
export const liked = (rankId: number): number[] | undefined => MainPlayerData.WorshipData[rankId]?.worshipIds;
export const likesLeft = (rankId: number): number => Math.max(0, LIKES_A_DAY - (liked(rankId)?.length ?? 0));
export const canLike = (rankId: number, playerId: number): boolean =>
  likesLeft(rankId) > 0 && !liked(rankId)?.includes(playerId);
