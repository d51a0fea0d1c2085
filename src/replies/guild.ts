import { create } from '@bufbuild/protobuf';
import * as Guild from '../../generated/protocol/Guild_pb.ts';
import { HPProfRankingListRetSchema } from '../../generated/protocol/ProfRank_pb.ts';
import { FightDataManager } from '../battle/replay/FightDataManager.ts';
import { code } from '../net/code.ts';
import { SQGUILD_GET_INFO_C, SQGUILD_GET_LIST_C } from '../net/requests/guild.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { cheer, toast } from '../shell/toast.ts';
import { underWay } from '../shell/underWay.ts';
import { CardService } from '../state/CardService.ts';
import { ChatManager } from '../state/ChatManager.ts';
import { guildText } from '../state/guild.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { none, on, onBare, type Reply, request, store, tell } from './reply.ts';

const fights = FightDataManager.Instance;
const { PanelRankPowerDetailMediator } = screenNotes;

const changed = (what: string) => () => cheer(`修改${guildText()}${what}成功`);

/** Whoever comes to another guild must not find the former one in its place. */
function forgetFormerGuild(id = 0): void {
  const former = MainPlayerData.NewGuildPlayerInfo?.guildId;
  if (id === former) return;
  MainPlayerData.NewGuildInfo = MainPlayerData.GuildFbInfo = MainPlayerData.NewGuildGraInfo = MainPlayerData.GuildApplicants = undefined;
  MainPlayerData.GuildMembers = [];
  MainPlayerData.NewGuildGraPlayerInfo = [];
  // after a login it may be the same
  if (!former) return;
  ChatManager.forgetGuild();
  // the server lights it, but doesn't put it out
  RedPointMgr.instance.onClearRedPointByRedType(RedType.RED_GUILD_APPLY);
}

/** The lists show what has become of an application. */
function replaceGuild(guild: Guild.GuildInfo): void {
  const renew = (list: Guild.GuildInfo[]) => list.map(other => (other.id === guild.id ? guild : other));
  MainPlayerData.GuildList = renew(MainPlayerData.GuildList);
  MainPlayerData.GuildsFound = renew(MainPlayerData.GuildsFound);
}

/** The members of the guild war come in pages; this marks the last. */
const LAST_PAGE = 1;

/** A screen that asks again must not find anybody twice. */
function keepHolders({ playerInfo: told }: Guild.HPGetGuildFightPlayerInfoRet): void {
  const isTold = ({ guildId, pos }: Guild.GuildFightPlayerInfo) => told.some(other => other.guildId === guildId && other.pos === pos);
  MainPlayerData.NewGuildGraPlayerInfo = [...MainPlayerData.NewGuildGraPlayerInfo.filter(holder => !isTold(holder)), ...told];
}

/** The ranking screen shows the guild war's points as it does any other ranking, so they come as one. */
function showIntegralRank({ rankInfo }: Guild.HPGetGuildIntegralRankRet): void {
  sendNotification(PanelRankPowerDetailMediator.ID_OPENPANELRANKPOWERDETAILMEDIATOR, {
    rankstate: 3,
    ranktype: 99,
  });
  const RankInfo = rankInfo
    .map(({ name, level, rankId, integral }) => ({
      Name: name,
      Level: level,
      Rank: rankId,
      FightValue: BigInt(integral),
    }))
    .sort((a, b) => a.Rank - b.Rank);
  sendNotification(PanelRankPowerDetailMediator.ReciveData, create(HPProfRankingListRetSchema, { RankInfo }));
}

export const guild: Reply[] = [
  on(
    code.GUILD_MEMBER_SYNC_S,
    Guild.HPGuildMemberInfoSyncSchema,
    '玩家公会数据',
    m => forgetFormerGuild(m.guildMemberInfo?.guildId),
    store('NewGuildPlayerInfo', 'guildMemberInfo'),
    // its skills strengthen them all
    () => CardService.instance.updateCards(),
    tell(NotificationIDs.ID_InitNewGuildPlayerInfo, none),
  ),
  on(
    code.GUILD_GET_LIST_S,
    Guild.HPGetGuildListRetSchema,
    '请求公会列表返回',
    store('GuildList', 'guildInfo'),
    tell(NotificationIDs.ID_GetNewGuildList, 'guildInfo'),
  ),
  on(
    code.GUILD_SEARCH_S,
    Guild.HPSearchGuildRetSchema,
    '查找公会返回',
    store('GuildsFound', 'guildInfo'),
    tell(NotificationIDs.ID_FindNewGuildInfoRet, 'guildInfo'),
  ),
  on(
    code.GUILD_APPLY_S,
    Guild.HPApplyGuildRetSchema,
    '申请公会返回',
    m => replaceGuild(m.guildInfo!),
    tell(NotificationIDs.ID_GetNewGuildApplyRet, 'guildInfo'),
  ),
  onBare(code.GUILD_CREATE_S, '创建公会返回', tell(NotificationIDs.ID_CreateNewGuildRet, none), request(SQGUILD_GET_INFO_C)),
  on(
    code.GUILD_GET_INFO_S,
    Guild.HPGetGuildInfoRetSchema,
    '请求公会数据返回',
    store('NewGuildInfo', 'guildInfo'),
    tell(NotificationIDs.ID_GetNewGuildInfo, none),
  ),
  onBare(code.GUILD_CHANGE_NOTICE_S, '修改公会公告返回', changed('宣告'), request(SQGUILD_GET_INFO_C)),
  onBare(code.GUILD_CHANGE_NAME_S, '修改公会名字返回', changed('名字'), request(SQGUILD_GET_INFO_C)),
  onBare(code.GUILD_CHANGE_SET_S, '修改公会设置返回', changed('设置'), request(SQGUILD_GET_INFO_C)),
  on(
    code.GUILD_MEMBER_LIST_S,
    Guild.HPGetGuildMemberListRetSchema,
    '请求公会成员列表返回',
    store('GuildMembers', 'guildMemberInfo'),
    tell(NotificationIDs.ID_GetNewGuildMemberList, 'guildMemberInfo'),
  ),
  on(
    code.GUILD_APPLY_LIST_S,
    Guild.HPGetGuildApplyListRetSchema,
    '请求公会申请列表返回',
    store('GuildApplicants', 'guildMemberInfo'),
    tell(NotificationIDs.ID_GetNewGuildApplyList, 'guildMemberInfo'),
  ),
  on(code.GUILD_APPLY_OPR_S, Guild.HPApplyListOprRetSchema, tell(NotificationIDs.ID_GetNewGuildApplyOPRRet, 'succ')),
  onBare(code.GUILD_DISSOLVE_S, () => toast(`${guildText()}已经解散`), request(SQGUILD_GET_LIST_C, 0, 100)),
  on(
    code.GUILD_RECORD_LIST_S,
    Guild.HPGetGuildRecordRetSchema,
    '请求公会记录返回',
    tell(NotificationIDs.ID_GetNewGuildRecordInfo, 'guildRecordInfo'),
  ),
  on(
    code.GUILD_GET_FB_INFO_S,
    Guild.HPGuildGetFbInfoRetSchema,
    '请求公会副本数据返回',
    store('GuildFbInfo', 'guildFbInfo'),
    tell(NotificationIDs.ID_GetNewGuildFbInfo, 'guildFbInfo'),
  ),
  on(code.GUILD_FB_FIGHT_S, Guild.HPGuildFbFightRetSchema, '请求公会副本战斗返回', m => fights.onReceiveGuildFBBattleInfoSync(m.battleInfo)),
  on(
    code.GUILD_FIGHT_DATA_S,
    Guild.HPGetGuildFightDataRetSchema,
    '请求工会战信息返回',
    store('NewGuildGraInfo'),
    tell(NotificationIDs.ID_GetGuildFightInfoRet),
  ),
  on(code.GUILD_INTEGRAL_RANK_S, Guild.HPGetGuildIntegralRankRetSchema, '请求工会积分榜返回', showIntegralRank),
  on(
    code.GUILD_FIGHT_FIGHT_DATA_S,
    Guild.HPGetGuildFightFightDataRetSchema,
    '请求工会战战斗数据返回',
    store('GuildWar'),
    tell(NotificationIDs.ID_GetGuildFightDataRet),
  ),
  on(code.GUILD_FIGHT_RECORD_S, Guild.HPGetGuildFightRecordRetSchema, '请求工会战记录返回', tell(NotificationIDs.ID_GetGuildFightRecordRet)),
  on(code.GUILD_FIGHT_FIGHT_S, Guild.HPGuildFightFightRetSchema, '工会战斗返回', m => fights.onReceiveGuildFightBattleInfoSync(m.battleInfo)),
  on(code.GUILD_FIGHT_BOX_AWARD_S, Guild.HPGuildGetBoxAwardRetSchema, '领取宝箱返回', tell(NotificationIDs.ID_GetGuildFightBXRet, 'boxInfo')),
  on(code.GUILD_FIGHT_PLAYER_INFO_S, Guild.HPGetGuildFightPlayerInfoRetSchema, '请求公会战成员数据返回', keepHolders, message => {
    if (message.value === LAST_PAGE) sendNotification(NotificationIDs.ID_GetGuildFightPlayerInfoRet, message);
    else underWay.goOn();
  }),
  on(
    code.GUILD_FIGHT_PUSH_PLAYER_INFO_S,
    Guild.PushPlayerInfoDataSchema,
    '公会战成员数据同步--更新',
    m => MainPlayerData.setGuildGraPlayerInfo(m),
    tell(NotificationIDs.ID_UpdateGuildFightPlayerInfoRet),
  ),
];
