import * as Arena from '../../generated/protocol/Arena_pb.ts';
import * as CsBattle from '../../generated/protocol/CsBattle_pb.ts';
import * as MineFight from '../../generated/protocol/MineFight_pb.ts';
import * as Player from '../../generated/protocol/Player_pb.ts';
import * as ProfRank from '../../generated/protocol/ProfRank_pb.ts';
import * as Snapshot from '../../generated/protocol/Snapshot_pb.ts';
import * as Worship from '../../generated/protocol/Worship_pb.ts';
import { FightDataManager } from '../battle/replay/FightDataManager.ts';
import { code } from '../net/code.ts';
import { SQZELQA_CS_DEFENT_DATA_C } from '../net/requests/pvp.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { CaptureService } from '../state/CaptureService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { none, on, type Reply, request, store, tell, tellBy } from './reply.ts';

const fights = FightDataManager.Instance;
const { PanelFriendAddMediator, PanelFriendSelfInfoMediator, PanelPvpFightMediator, PanelPvpMainMediator } = screenNotes;
const { PanelPVPCSFightPrepareMediator, PanelPVPCSFightRankMediator } = screenNotes;
const { PanelRankMediator, PanelRankPowerDetailMediator, PanelRankRewardMediator } = screenNotes;

/** Who has asked for a player of another server, by the kind of the request. */
const ASKED: Record<number, string> = {
  1: PanelPVPCSFightPrepareMediator.INITWITHPLAYER,
  2: PanelFriendSelfInfoMediator.SHOWPLAYERINFOINKUAFU,
};

function showFoundPlayer(message: Snapshot.HPSeeOtherPlayerInfoRet): void {
  const isForDialog = GlobalVas.isAddSearchPlayer;
  GlobalVas.isAddSearchPlayer = false;
  if (isForDialog) return sendNotification(PanelFriendAddMediator.SEEOTHERPLAYERINFO, message);
  const isSelf = message.PlayerInfo?.PlayerId === MainPlayerData.PlayerId;
  sendNotification(PanelFriendSelfInfoMediator.SHOWPLAYERINFO, !isSelf && message);
}

/** Two rankings have likes, and tell them alike. */
function keepLikes(likes: Worship.HPWorshipInfo): void {
  MainPlayerData.WorshipData[likes.RankId] = likes;
}

export const pvp: Reply[] = [
  // The arena
  on(
    code.ARENA_DEFENDER_LIST_SYNC_S,
    Arena.HPArenaDefenderListSyncSSchema,
    store('ArenaInfo'),
    store('ArenaDefender', 'Defender'),
    tell(NotificationIDs.ID_UpdateYanWuChangArena),
  ),
  on(
    code.REPLACE_DEFENDER_LIST_S,
    Arena.HPReplaceDefenderListRetSchema,
    store('ArenaDefender', 'Defender'),
    tell(NotificationIDs.ID_YanWuChangReplaceDefender),
  ),
  on(code.BUY_CHALLENGE_TIMES_S, Arena.HPBuyChallengeTimesRetSchema, tell(NotificationIDs.ID_YanWuChangBuyChallengeTimes)),
  on(code.ARENA_RANKING_LIST_S, Arena.HPArenaRankingListRetSchema, store('ArenaRank'), tell(NotificationIDs.ID_UpdateYanWuChangRank)),
  on(
    code.CHALLENGE_DEFENDER_S,
    Arena.HPChallengeDefenderRetSchema,
    message => {
      // the scores first: a quick battle shows them at once
      fights.onReceivePvpRankInfo(message);
      fights.onReceivePvpBattleInfoSync(message.battleInfo);
    },
    tell(PanelPvpFightMediator.CHALLENGEDEFENDERRESULT),
  ),
  on(
    code.SEE_ARENA_INFO_S,
    Arena.HPArenaInfoRetSchema,
    store('ArenaRankInfo'),
    tell(PanelPvpMainMediator.YANWUJIFEN, none),
    tell(PanelPvpFightMediator.REFRESH, none),
  ),

  // The ladder of all servers
  on(
    code.OPCODE_CS_BATTLEARRAY_INFO_S,
    CsBattle.FetchCSPlayerInfoRetSchema,
    tellBy(({ type }) => ASKED[type]),
  ),
  on(
    code.ZELQA_CS_SKYLADDER_RANKING_LIST_S,
    CsBattle.CSSkyLadderRankingListRetSchema,
    store('Ladder'),
    tell(PanelPVPCSFightRankMediator.GETRANKLISTDATA),
    request(SQZELQA_CS_DEFENT_DATA_C),
  ),
  on(
    code.ZELQA_CS_DEFENT_DATA_S,
    CsBattle.CSSkyLadderDefenderListRetSchema,
    store('LadderDefenders', 'Defender'),
    tell(PanelPVPCSFightRankMediator.ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR),
  ),
  on(code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_S, CsBattle.CSSkyLadderChallengeDefenderRetSchema, m =>
    fights.onReceivePVPCSBattleInfoSync(m.ChallengeResult),
  ),

  // The city war
  on(code.MINE_FIGHT_DATA_S, MineFight.HPMineFightDataRetSchema, '占坑数据返回', m => CaptureService.instance.GetCitysData(m)),
  on(
    code.MINE_FIGHT_ONE_DATA_S,
    MineFight.HPMineFightOneDataRetSchema,
    '占坑单个数据返回',
    m => CaptureService.instance.GetSingleCityData(m),
    tell(NotificationIDs.ID_HPMineFightOneDataRet),
  ),
  on(
    code.MINE_FIGHT_FIGHT_S,
    MineFight.HPMineFightFightRetSchema,
    '占坑战斗返回',
    m => fights.onReceiveZhanKengBattleInfoSync(m.battleInfo),
    tell(NotificationIDs.ID_HPMineFightFightRet),
  ),
  on(code.MINE_FIGHT_GET_AWARD_S, MineFight.HPGetMineFightAwardRetSchema, '占坑领取奖励返回', tell(NotificationIDs.ID_HPGetMineFightAwardRet)),
  on(
    code.MINE_FIGHT_RECORD_S,
    MineFight.HPGetMineFightRecordRetSchema,
    '占坑请求记录返回',
    m => CaptureService.instance.GetRecord(m),
    tell(NotificationIDs.ID_HPGetMineFightRecordRet),
  ),
  on(code.MINE_FIGHT_BUY_TROOPS_S, MineFight.HPMineFightBuyTroopsRetSchema, '占坑购买兵力返回', tell(NotificationIDs.ID_HPMineFightBuyTroopsRet)),
  on(code.MINE_FIGHT_BUY_ENERGY_S, MineFight.HPMineFightBuyEnergyRetSchema, '占坑购买攻击令返回', tell(NotificationIDs.ID_HPMineFightBuyEnergyRet)),
  on(code.MINE_FIGHT_PLAYER_DATA_S, MineFight.HPPlayerMineDataSchema, '占坑玩家个人数据返回', m => CaptureService.instance.GetUserData(m)),
  on(code.MINE_FIGHT_EXIT_S, MineFight.HPMineFightExitRetSchema, '占坑退出城市返回', tell(NotificationIDs.ID_HPMineFightExitRet)),

  // Other players, rankings and likes
  on(code.SEE_OTHER_PLAYER_INFO_S, Snapshot.HPSeeOtherPlayerInfoRetSchema, tell(NotificationIDs.ID_YanWuChangSeeOtherPlayer)),
  on(code.SEARCH_PLAYER_INFO_S, Snapshot.HPSeeOtherPlayerInfoRetSchema, showFoundPlayer),
  on(
    code.PROF_RANK_LIST_S,
    ProfRank.HPProfRankingListRetSchema,
    tell(PanelRankPowerDetailMediator.ReciveData),
    tell(NotificationIDs.ID_ActivityTimeRankRet),
  ),
  on(
    code.GET_RANK_FIRST_DATA_S,
    ProfRank.RankFirstDataSchema,
    store('RankFirstData'),
    tell(PanelRankMediator.RECIVEFIRSTDATA),
    tell(NotificationIDs.ID_ActivityTime109Ret),
  ),
  on(
    code.GET_FIRST_RANK_FIRST_DATA_S,
    Player.GetFirstRankFirstDataRetSchema,
    message => {
      // it doesn't say which ranking it is about
      MainPlayerData.RankFirstAwards[MainPlayerData.rankType] = message;
    },
    tell(PanelRankPowerDetailMediator.GETREWARDDATA),
  ),
  on(
    code.GET_FIRST_RANK_FIRST_AWARD_S,
    Player.GetFirstRankFirstAwardRetSchema,
    ({ value }) => {
      const taken = MainPlayerData.PlayerInfo?.getFirstAwardIds;
      if (taken && !taken.includes(value)) taken.push(value);
    },
    tell(PanelRankRewardMediator.REFRESH, none),
    tell(PanelRankPowerDetailMediator.REFRESH, none),
    tell(PanelRankMediator.REFRESH, none),
  ),
  on(code.PUSH_WORSHIP, Worship.HPWorshipInfoSchema, keepLikes, tell(NotificationIDs.ID_GetWorShipInfoRet)),
  on(code.WORSHIP_RANK_AND_GET_AWARD, Worship.HPWorshipInfoSchema, keepLikes, tell(NotificationIDs.ID_GetWorShipRewardRet)),
];
