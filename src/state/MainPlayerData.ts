import type {
  Activity112RankFirstDataRet,
  HPAccRechargeInfoRet,
  HPActivity212Info,
  HPActivity403LimitShopInfo,
  HPFreshEightLoginInfo,
  HPFund,
  HPGetActivity111Info,
  HPGetActivity316Info,
  HPGetActivity404InfoRet,
  HPGetFirstRechargeInfoRet,
  HPGetRechargeDayInfoRet,
  HPGetRechargeValueInfoRet,
  HPMonthCardInfoRet,
  HPPushActivity403InfoRet,
  HPSigninInfo,
  HPSuperGifts,
  OpenActivity,
} from '../../generated/protocol/Activity_pb.ts';
import type {
  ArenaItemInfo,
  HPArenaDefenderListSyncS,
  HPArenaInfoRet,
  HPArenaRankingListRet,
  HPChallengeDefenderRet,
} from '../../generated/protocol/Arena_pb.ts';
import type { BloodDungeonData, BloodDungeonDupNodeItem } from '../../generated/protocol/BloodDungeon_pb.ts';
import type { CSSkyLadderRankingListRet, SkyLadderItemInfo } from '../../generated/protocol/CsBattle_pb.ts';
import type { DailyFbInfo } from '../../generated/protocol/DailyFb_pb.ts';
import type { EndlessTowerInfo } from '../../generated/protocol/EndlessTower_pb.ts';
import type { FriendItem } from '../../generated/protocol/Friend_pb.ts';
import type {
  GuildFbInfo,
  GuildFightPlayerInfo,
  GuildInfo,
  GuildMemberInfo,
  HPGetGuildFightDataRet,
  HPGetGuildFightFightDataRet,
  PushPlayerInfoData,
} from '../../generated/protocol/Guild_pb.ts';
import type { MainFbInfo } from '../../generated/protocol/MainFb_pb.ts';
import type { PlanesInfo } from '../../generated/protocol/Planes_pb.ts';
import type {
  GetFirstRankFirstDataRet,
  HPPlayerStateSync,
  HPPushRechargeRight_RechargeRightData,
  LineUpInfo,
  PlayerInfo,
} from '../../generated/protocol/Player_pb.ts';
import type { HPProfRankingListRet, RankFirstData } from '../../generated/protocol/ProfRank_pb.ts';
import type { ShopItem } from '../../generated/protocol/Recharge_pb.ts';
import type { TaskBaseInfo, TaskData } from '../../generated/protocol/Task_pb.ts';
import type { TrialTowerInfo } from '../../generated/protocol/TrialTower_pb.ts';
import type { VoyageItem } from '../../generated/protocol/Voyage_pb.ts';
import type { HPWorshipInfo } from '../../generated/protocol/Worship_pb.ts';
import { rowsOf } from '../config/store.ts';
import { PlatformType } from '../shell/GlobalVas.ts';
import { atLogout } from '../shell/ofPlayer.ts';
import { PlayerPool } from '../shell/PlayerPool.ts';
import { type BattleEnding, endingOf, modeNumbers, perMode } from './battleModes.ts';
import type { GameServer } from './loginState.ts';
import { MILESTONE } from './milestones.ts';
import type { PlayerInfo as Fighter } from './PlayerInfo.ts';
import { parseJson } from './parseJson.ts';

interface ServerArea {
  id: number;
  name: string;
  servers: GameServer[];
}

/** What the player record's text field `json` holds. */
export interface PlayerJson {
  /** what the player's VIP level allows, by the id of the privilege */
  privilegeData?: Record<number, number>;
}

const none = <T>() => undefined as T | undefined;

/** Everything that belongs to the account, as it is before the server has told anything. */
const fresh = () => ({
  PlayerId: 0,
  /** 0: the account has no role on this server */
  RoleItemId: 0,
  CheckInDay: 0,
  canCheckIn: false,
  PlayerInfo: none<PlayerInfo>(),
  json: none<PlayerJson>(),
  jsonExt: none<Record<string, unknown>>(),
  StateInfo: none<HPPlayerStateSync>(),
  /** by their number, see `BattleNewType` */
  LineUpInfo: {} as Record<number, LineUpInfo>,
  /** seconds */
  CreateTime: none<number>(),
  CreateTimeStr: none<string>(),
  /** the level before the latest change of level */
  oldLv: none<number>(),
  /** the main city has been loaded since the login */
  cityLoaded: false,

  activityInfo: {} as Record<number, OpenActivity>,
  /** by type of task */
  TaskBaseInfo: {} as Record<number, TaskBaseInfo>,
  TaskDataInfo: {} as Record<number, TaskData>,
  /** what is sold for money */
  rechargeItems: [] as ShopItem[],
  /** by their kind, 1 and 2 */
  monthCards: {} as Record<number, HPMonthCardInfoRet>,
  /** the growth fund */
  fund: none<HPFund>(),
  rechargeRightData: {} as Record<number, HPPushRechargeRight_RechargeRightData>,
  signIn: none<HPSigninInfo>(),
  /** those of a day, a week, a month and an event, by 1 to 4 */
  giftPacks: {} as Record<number, HPSuperGifts>,
  /** on how many days he has paid, how much, and what he took for it */
  paidDays: none<HPGetRechargeDayInfoRet>(),
  paidInAll: none<HPGetRechargeValueInfoRet>(),
  /** what the whole server has bought, and what he took for it */
  everyone: none<HPActivity212Info>(),
  luckyBags: none<HPGetActivity316Info>(),
  /** on how many of the first eight days he has come */
  eightDays: none<HPFreshEightLoginInfo>(),
  /** since when he would be online if he had been without a break today, and the last gift that he took for it */
  online: none<{ since: number; taken: number }>(),
  firstPayment: none<HPGetFirstRechargeInfoRet>(),
  newServerPacks: none<HPGetActivity111Info>(),
  /** what the payments of today have brought, and what he took for it */
  paidToday: none<HPAccRechargeInfoRet>(),
  /** how far he is with the goals of events, also those that are over */
  eventGoals: {} as Record<number, TaskData>,
  /** the row of the limited exchange that runs */
  exchangeId: none<number>(),
  /** the first place of each race of joined servers */
  raceLeaders: none<Activity112RankFirstDataRet>(),
  lightChase: none<HPPushActivity403InfoRet>(),
  /** how often he has bought its packs */
  lightPacks: none<HPActivity403LimitShopInfo>(),
  wish: none<HPGetActivity404InfoRet>(),

  mainFBInfo: none<MainFbInfo>(),
  /** when the server told for how long the heroes had gathered rewards, by the game's clock */
  idleSince: none<number>(),
  DailyFbInfo: [] as DailyFbInfo[],
  /** the daily dungeon of the running fight */
  DailyFbType: 1,
  trailTowerInfo: none<TrialTowerInfo>(),
  endLessTowerInfo: none<EndlessTowerInfo>(),
  /** the endless tower asks for a skill before it goes on */
  EndlessNeedSkill: false,
  planesInfo: none<PlanesInfo>(),
  /** when that run ends, in the server's seconds */
  planesEnd: 0,
  /** errands of the bounty board, as its screen sorts them */
  Bounties: { ready: [] as VoyageItem[], running: [] as VoyageItem[], finished: [] as VoyageItem[] },
  BloodDungeonData: none<BloodDungeonData>(),
  /** the nodes that have been won, by `dupCid` */
  BloodDungeonNodes: {} as Record<number, BloodDungeonDupNodeItem>,
  /** the stage of the last fight there, to return to; 0: none */
  fightClipID: 0,
  /** whether he had won that stage before: 1, or it was the next one: 2 */
  fightClipType: 1,

  NewGuildPlayerInfo: none<GuildMemberInfo>(),
  NewGuildInfo: none<GuildInfo>(),
  GuildMembers: [] as GuildMemberInfo[],
  GuildFbInfo: none<GuildFbInfo>(),
  /** who would join his guild */
  GuildApplicants: none<GuildMemberInfo[]>(),
  /** the guilds that he could join, and those that he has looked for */
  GuildList: [] as GuildInfo[],
  GuildsFound: [] as GuildInfo[],
  NewGuildGraInfo: none<HPGetGuildFightDataRet>(),
  NewGuildGraPlayerInfo: [] as GuildFightPlayerInfo[],
  /** the day's war of his guild */
  GuildWar: none<HPGetGuildFightFightDataRet>(),

  ArenaInfo: none<HPArenaDefenderListSyncS>(),
  ArenaDefender: [] as ArenaItemInfo[],
  ArenaRank: none<HPArenaRankingListRet>(),
  ArenaRankInfo: none<HPArenaInfoRet>(),

  /** the ladder of all servers: its leaders and the player, and whom he may challenge */
  Ladder: none<CSSkyLadderRankingListRet>(),
  LadderDefenders: [] as SkyLadderItemInfo[],

  /** the ranking that was asked for last */
  rankType: 0,
  /** by their type; see rankings.ts */
  RankLists: {} as Record<number, HPProfRankingListRet>,
  /** the first place of each ranking */
  RankFirstData: none<RankFirstData>(),
  /** who was first on the server to reach something, by the type of the ranking */
  RankFirstAwards: {} as Record<number, GetFirstRankFirstDataRet>,
  /** the likes that he has given today, by the `RankId` of the ranking */
  WorshipData: {} as Record<number, HPWorshipInfo>,

  FriendList: none<FriendItem[]>(),
  BlackList: none<FriendItem[]>(),
  /** who would be his friends */
  ApplyList: none<FriendItem[]>(),
  ShieldList: [] as number[],

  /** by place: 0-8 own grid, 9 own artifact, 10-18 the enemy's grid, 19 his artifact */
  ...perMode('fightPlayerArr', () => [] as (Fighter | undefined)[]),
  ...perMode('fightLogArr', () => [] as string[]),
  /** the round that the battle log has reached */
  ...perMode('fightRound', () => 0),
});

/** Writes into the rows of rewards how far each is: there every list reads it. */
function markMilestones<T extends { state: number }>(
  rows: T[],
  goal: (row: T) => number,
  high: number,
  taken: number,
) {
  for (const row of rows) {
    if (goal(row) <= taken) row.state = MILESTONE.CLAIMED;
    else row.state = goal(row) <= high ? MILESTONE.CLAIMABLE : MILESTONE.AHEAD;
  }
}

/** States of the daily dungeons' stages. */
export const TO_FIGHT = 1;
export const CLEARED = 2;
const LOCKED = 3;

function clearFight(ending: BattleEnding): void {
  for (const fighter of MainPlayerData[`fightPlayerArr${ending}`]) {
    fighter?.init();
    PlayerPool.push(fighter);
  }
  MainPlayerData[`fightPlayerArr${ending}`] = [];
  MainPlayerData[`fightLogArr${ending}`] = [];
}

/**
 * The signed-in player as the server has told him, and a few fields of the client itself. The replies write
 * here, every screen reads; nothing is saved.
 */
export const MainPlayerData = {
  ...fresh(),

  VerVersion: '',
  noticeVersion: '',
  /** of the app; the version file may name another */
  currentPlatform: PlatformType.Zezar as number,
  NoticeInfoList: [] as string[],
  /** server areas by their number */
  SerVerList: {} as Record<string, ServerArea>,

  /** where levels and milestones end */
  get maxPlayerLv(): number {
    return rowsOf('playerLv').length;
  },
  get maxMainFbLength(): number {
    return rowsOf('mainFbReachReward').at(-1)?.reached ?? 0;
  },
  get maxTrialFbRBLength(): number {
    return rowsOf('trialTowerReachReward').at(-1)?.floor ?? 0;
  },

  /** the scores of the arena battle that waits to be shown, also through a logout */
  Pvp_BattleRankInfo: none<HPChallengeDefenderRet>(),

  /** arena battles are not shown, only their end; as the player has chosen on this device */
  ArenaQuickBattle: false,
  /** 1 or 2 */
  fightSpeed: 1,

  /** Forgets the account. What belongs to the client or the device stays. */
  clear(): void {
    for (const mode of modeNumbers) clearFight(endingOf(mode));
    Object.assign(this, fresh());
    for (const table of ['mainFbReachReward', 'trialTowerReachReward', 'endlessTowerReachReward'] as const) {
      for (const row of rowsOf(table)) row.state = MILESTONE.AHEAD;
    }
    this.setDailyFBData();
  },

  /** A new record of the player. An empty or broken text in it leaves what there was before. */
  setPlayerInfo(info: PlayerInfo): void {
    this.PlayerInfo = info;
    if (info.json) this.json = parseJson<PlayerJson>(info.json) ?? this.json;
    if (info.jsonExt) this.jsonExt = parseJson<Record<string, unknown>>(info.jsonExt) ?? this.jsonExt;
  },

  /** A daily count by its `NumDataType`. */
  getNumCount(type: number): number {
    return this.PlayerInfo?.NumData.find(count => count.type === type)?.num ?? 0;
  },

  /** What the player's VIP level allows, by the id of the right. */
  getPrivilege(id: number): number {
    return this.json?.privilegeData?.[id] ?? 0;
  },

  getDailyInfoByType(type: number): DailyFbInfo | undefined {
    return this.DailyFbInfo.find(info => info.dailyFbType === type);
  },

  setMainFBRewardData(): void {
    const info = this.mainFBInfo;
    if (info) markMilestones(rowsOf('mainFbReachReward'), row => row.reached, info.highFbId, info.ingAwardId);
  },

  setTrailTowerRewardData(): void {
    const info = this.trailTowerInfo;
    if (info)
      markMilestones(rowsOf('trialTowerReachReward'), row => row.floor, info.highFbId, info.ingAwardId);
  },

  /** What a floor pays it pays once, and on a day on which he has come so far. */
  setEndlessTowerRewardData(): void {
    const info = this.endLessTowerInfo;
    if (!info) return;
    markMilestones(rowsOf('endlessTowerReachReward'), row => row.floor, info.dayHighTowerId, info.ingAwardId);
  },

  setDailyFBData(): void {
    for (const row of rowsOf('dailyFb')) {
      const type = Math.floor(row.id / 100);
      // a dungeon that the player has never entered waits at its first stage
      const { dailyFbId, highFbId } = this.getDailyInfoByType(type) ?? {
        dailyFbId: type * 100 + 1,
        highFbId: 0,
      };
      if (row.id <= highFbId || row.id < dailyFbId) row.state = CLEARED;
      else row.state = row.id === dailyFbId ? TO_FIGHT : LOCKED;
    }
  },

  setGuildGraPlayerInfo({ playerInfo }: PushPlayerInfoData): void {
    const index = this.NewGuildGraPlayerInfo.findIndex(info => info.playerId === playerInfo?.playerId);
    if (playerInfo && index >= 0) this.NewGuildGraPlayerInfo[index] = playerInfo;
  },

  /** `clearFightArr`, `clearFightArr_Daily` …: leave the battle of that mode; its fighters go back to the pool. */
  ...perMode('clearFightArr', ending => () => clearFight(ending)),
  clearFightArr_Pvp(): void {
    clearFight('_Pvp');
    this.Pvp_BattleRankInfo = undefined;
  },
};

atLogout(() => MainPlayerData.clear());
