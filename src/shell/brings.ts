/**
 * What notifications bring. Whoever sends one with another body, or takes it for something else, does not compile; one
 * that isn't listed brings nothing. This table may name the types of every folder: nothing of it runs.
 */
import type * as Activity from '../../generated/protocol/Activity_pb.ts';
import type * as Activity2 from '../../generated/protocol/Activity2_pb.ts';
import type * as Arena from '../../generated/protocol/Arena_pb.ts';
import type * as Battle from '../../generated/protocol/Battle_pb.ts';
import type * as BloodDungeon from '../../generated/protocol/BloodDungeon_pb.ts';
import type * as Braid from '../../generated/protocol/Braid_pb.ts';
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import type * as CardOpr from '../../generated/protocol/CardOpr_pb.ts';
import type * as Cdk from '../../generated/protocol/Cdk_pb.ts';
import type * as Chat from '../../generated/protocol/Chat_pb.ts';
import type * as Consume from '../../generated/protocol/Consume_pb.ts';
import type * as CsBattle from '../../generated/protocol/CsBattle_pb.ts';
import type * as DailyFbOpr from '../../generated/protocol/DailyFbOpr_pb.ts';
import type * as Draw from '../../generated/protocol/Draw_pb.ts';
import type * as DrawOpr from '../../generated/protocol/DrawOpr_pb.ts';
import type * as EndlessTowerOpr from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import type * as Friend from '../../generated/protocol/Friend_pb.ts';
import type * as FriendRecommend from '../../generated/protocol/FriendRecommend_pb.ts';
import type * as Guild from '../../generated/protocol/Guild_pb.ts';
import type * as HonorShop from '../../generated/protocol/HonorShop_pb.ts';
import type * as ItemOpr from '../../generated/protocol/ItemOpr_pb.ts';
import type * as Mail from '../../generated/protocol/Mail_pb.ts';
import type * as MineFight from '../../generated/protocol/MineFight_pb.ts';
import type * as Planes from '../../generated/protocol/Planes_pb.ts';
import type * as Player from '../../generated/protocol/Player_pb.ts';
import type * as PlayerGuide from '../../generated/protocol/PlayerGuide_pb.ts';
import type * as ProfRank from '../../generated/protocol/ProfRank_pb.ts';
import type * as Recharge from '../../generated/protocol/Recharge_pb.ts';
import type * as Shop from '../../generated/protocol/Shop_pb.ts';
import type * as Snapshot from '../../generated/protocol/Snapshot_pb.ts';
import type * as Task from '../../generated/protocol/Task_pb.ts';
import type * as TaskOpr from '../../generated/protocol/TaskOpr_pb.ts';
import type * as Voyage from '../../generated/protocol/Voyage_pb.ts';
import type * as Worship from '../../generated/protocol/Worship_pb.ts';
import type { ItemEntry } from '../config/parse.ts';
import type { RowOf } from '../config/store.ts';
import type { UserEntry } from '../parts/users.ts';
import type { PlanSlot } from '../screens/heroes/compose.ts';
import type { CellQuestion } from '../screens/heroes/PanelResonanceCellConfirmMediator.ts';
import type { Milestone } from '../screens/info/PanelReachedMediator.ts';
import type { PlayerServers } from '../screens/login/servers.ts';
import type { CellRecord } from '../screens/pve/planesBoard.ts';
import type { BloodEquip } from '../state/BloodEquipService.ts';
import type { BattleMode, ShownMode } from '../state/battleModes.ts';
import type { Bounty } from '../state/bounties.ts';
import type { CardData } from '../state/CardData.ts';
import type { BagEntry } from '../state/ItemService.ts';
import type { GameServer } from '../state/loginState.ts';
import type { Cell } from '../state/ResonanceCellService.ts';
import type { Goods, OneShop } from '../state/shops.ts';
import type { ConfirmRequest, NewConfirmRequest } from './confirms.ts';
import type { NotificationIDs as IDs, NotificationName } from './NotificationIDs.ts';
import type { screenNotes as notes } from './screenNotes.ts';

/** The notes of this beginning that each battle mode has. */
type OfEachMode<Beginning extends string, Body> = Record<
  Extract<NotificationName, `${Beginning}${string}`>,
  Body
>;

/** What the replays tell, mode by mode. */
type BattleNotes = OfEachMode<'ID_resetAllCharacter', Battle.BattleInfo_Character[]> &
  OfEachMode<'ID_onShowActionEffect', Battle.BattleInfo_Action> &
  OfEachMode<'ID_AddBattleLog', string> &
  OfEachMode<'ID_OpenFightOverPanel', unknown[]>;

export interface Brings extends BattleNotes {
  /** the request that the server refuses, by its opcode */
  [IDs.ID_Refused]: number;

  // Toasts and dialogs
  [IDs.ID_ErrorCode]: string;
  [IDs.ID_ErrorCodeShowGreen]: string;
  [IDs.ID_OpenCenterTip]: string;
  [IDs.ID_OpenCenterTipItemEqu]: [text: string, quality: number];
  /** a `Confirm_Type`, and what its text or action needs */
  [IDs.ID_OpenInfoConfirmPanel]: number | [type: number, parameter?: number];
  [IDs.ID_OpenPanelInfoConfirm]: ConfirmRequest;
  [IDs.ID_OpenPanelInfoNewConfirm]: NewConfirmRequest;
  [IDs.ID_OpenHelpPanel]: [lines: string[], isNotice: boolean];
  /** a step; 0 or none ends the guide */
  [IDs.ID_OpenGuidLeaderPanel]: number | undefined;

  // What something is, what the player gets
  [IDs.ID_OpenPanelInfoItem]: [itemType: number, itemId: number];
  [IDs.ID_OpenPanelInfoEquip]: number;
  [IDs.ID_OpenPanelInfoRune]: [kind: 0, id: number];
  [IDs.ID_OpenPanelInfoSkill]: number;
  [IDs.ID_OpenPanelInfoArtifact]: number;
  [IDs.ID_OpenPanelInfoPower]: [hasRisen: 0 | 1, difference: number, start: number, end: number];
  [IDs.ID_OpenPanelInfoPossibility]: { item: ItemEntry; possibility: number }[];
  [IDs.ID_OpenPanelGetRewards]: ItemEntry[];
  [IDs.ID_OpenPanelShowRewards]: ItemEntry[];
  [IDs.ID_OpenPanelReachedReward]: [kind: number, milestones: Milestone[]];
  [IDs.ID_OpenPanelLevelUp]: number;

  // Login
  [IDs.ID_OpenPanelLogin]: 'isInit' | undefined;
  [IDs.ID_OpenPanelLoginAgree]: { type: 1 | 2 };
  [IDs.ID_OpenSdkGetServerList]: GameServer[];
  [IDs.ID_OpenSdkGetPlayerSerList]: PlayerServers;
  [IDs.Id_ChangeServerIp]: string;

  // The main screen, and routes to its pages
  [IDs.ID_ChangeUserInfoIndex]: number;
  [notes.PanelMainCityMediator.SHOWTASK]: Task.TaskData | -1;
  [IDs.ID_OpenFightPanelByFast]: ShownMode;
  [IDs.ID_OpenPanelBagFast]: number | undefined;
  [IDs.ID_OpenPanelRoleFast]: number | undefined;
  [IDs.ID_OpenRiChangPanelByFast]: number | undefined;
  [notes.PanelMainTogglePageMediator.OPENGUILDPAGE]: number | undefined;

  /** the dungeon whose tab shows */
  [IDs.ID_OpenDailyFBPanel]: number;
  /** a stage */
  [IDs.ID_OpenHeveanPanelByID]: number;
  /** the tab's place, and a half more for the second turntable */
  [IDs.ID_OpenPanelFuLi]: number | undefined;
  [IDs.ID_OpenPanelFuLiRewards]: { type: number; amount: number; rewards: ItemEntry[] };
  /** which of the two events */
  [IDs.ID_OpenPanelSevenPanel]: { type: number };
  /** a ranking, and the type of its awards */
  [IDs.ID_OpenPanelTimeActivityRank]: { type: number; awardBaseType: number };
  /** the goods of the limited exchange */
  [IDs.ID_GetLimitTimeExchangeShopItem]: Shop.OPShopInfoRet;
  /** 1 for the chase of the light, 2 for the wish */
  [IDs.ID_OpenActivityTimeShop]: { type: number };
  /** 1 what may come, 2 who is wished for */
  [IDs.ID_Activity404DrawInfo]: { type: number };
  /** the numbers of the tickets */
  [IDs.ID_OpenPanelMyLuckyBagsTicket]: number[];
  /** a chapter */
  [IDs.ID_OpenHeveanPanelByFind]: number;
  /** the chapter that the player has reached */
  [IDs.ID_OpenHeveanFindCPanel]: number;
  [IDs.ID_OpenHeveanStarPanel]: [chapter: number, stars: number];
  /** the tab */
  [IDs.ID_OpenPanelRecharge]: number | undefined;
  /** the heroes of one side */
  [IDs.ID_OpenPanelRoleRestricts]: number[];
  /** with a place in the list of heroes, there are ways to his neighbours */
  [IDs.ID_OpenPanelRoleInfo]: { type: number; card: CardData; index?: number };
  [IDs.ID_OpenPanelRoleProperty]: CardData;
  [IDs.ID_OpenPanelRoleStepUp]: CardData;
  /** the tab */
  [IDs.ID_OpenPanelBag]: number | undefined;
  /** 0 to use it, 1 to make heroes of it, 2 to resolve it, 3 to sell it */
  [IDs.ID_OpenPanelBagUseCount]: { type: number; itemInfo: BagEntry };
  /** the part of the body */
  [IDs.ID_OpenPanelBagEquipCompose]: number;
  [IDs.ID_OpenPanelRoleReborn]: CardData;
  /** an entry of the collection book */
  [IDs.ID_OpenPanelRoleView]: { card: CardData; index?: number };
  /** who is given for a hero: for a place of his star-up, or for his change into another */
  [IDs.ID_OpenPanelRoleChoose]: { type: 0; cardId: string; compose: PlanSlot } | { type: 1; cardId: string };
  [IDs.ID_UpdateCardExchangeInfo]: string[];
  /** what a hero wears */
  [IDs.ID_OpenPanelRoleEquipInfo]: { defId: number; cardId: string };
  [IDs.ID_OpenPanelRuneInfo]: [view: number, part: number, id: string, hero: CardInfo | undefined];
  [IDs.ID_OpenPanelBloodEquipInfo]: { id: string; cardId: string };
  /**
   * What he could wear: typeC1 is 1 for an empty place, typeC2 0 for equipment, 1 for treasures, 2 for bloodline pieces.
   * In a place that is not empty stands one of the last three.
   */
  [IDs.ID_OpenPanelEquipChange]: {
    typeC1: number;
    typeC2: number;
    part: number;
    cardId: string;
    equipId?: number;
    runeId?: string;
    bloodId?: string | null;
  };
  /** a treasure by its own id */
  [IDs.ID_OpenPanelRuneRecast]: Pick<BagEntry, 'itemId'>;
  /** a bloodline piece by its own id */
  [IDs.ID_OpenPanelBloodEquipRecastInfo]: string;
  /** 0 edits the line-up, 1 also begins its battle; some heroes may be left out */
  [IDs.ID_OpenPanelRoleSetFight]: { type: number; lineUp: number; excludesId?: readonly string[] };
  /** the number of a cell */
  [IDs.ID_OpenPanelResonanceCellSelectView]: number;
  [IDs.ID_OpenPanelResonanceCellConfirmView]: CellQuestion;
  [IDs.ID_OpenPanelResonanceCellUninstallView]: Cell;
  [IDs.ID_OpenPanelRoleFormation]: number;
  [IDs.ID_UpdateFormationData]: number;
  /** 0 for none, as in the next */
  [IDs.ID_OpenPanelRoleArtifact]: number;
  [IDs.ID_SetArtifactUp]: number;

  // Battles
  [IDs.ID_OpenFight]: ShownMode;
  [IDs.ID_UpdateFightBuff]: BattleMode;
  [IDs.ID_OpenFightBuffPanel]: BattleMode;
  [IDs.ID_OpenFightZhanBaoPanel]: BattleMode;
  [IDs.ID_OpenBuffXiangQingPanel]: [mode: BattleMode, place: number];

  // Other players, shops
  /** the tab, from 1 on; the world's unless it is given */
  [IDs.ID_OpenChatPanel]: number | undefined;
  [notes.PanelFriendAddMediator.SEEOTHERPLAYERINFO]: Snapshot.HPSeeOtherPlayerInfoRet;
  [notes.PanelFriendAddMediator.ADDFRIENDINBLACKLIST]: number | string;
  /** what the list that he stands in tells of him, for the time until the server does */
  [notes.PanelFriendSelfInfoMediator.ID_OpenPanelFriendSelfInfo]: UserEntry | undefined;
  /** from the ladder of all servers; his heroes come by SHOWPLAYERINFOINKUAFU, which opens the card */
  [notes.PanelFriendSelfInfoMediator.KUAFUPLAYERDATA]: CsBattle.SkyLadderItemInfo;
  [notes.PanelFriendSelfInfoMediator.SHOWPLAYERINFOINKUAFU]: CsBattle.FetchCSPlayerInfoRet;
  /** false for the player himself */
  [notes.PanelFriendSelfInfoMediator.SHOWPLAYERINFO]: Snapshot.HPSeeOtherPlayerInfoRet | false;
  [notes.PanelRankPowerDetailMediator.ID_OPENPANELRANKPOWERDETAILMEDIATOR]: {
    rankstate: number;
    ranktype: number;
  };
  [notes.PanelShopCoinMediator.REFRESHDATA]: OneShop;
  /** 1 for the limited exchange, which asks for its goods itself */
  [notes.PanelShopMainMediator.GETINIT]: 1 | undefined;
  [notes.PanelShopMainMediator.INITRANDOMLIST]: OneShop;
  /** the ways to one of the shops */
  [notes.PanelShopMainMediator.GOTOCOMPITITIONSHOP]: number;
  [notes.PanelShopMainMediator.GOTOINNERBATTLESHOP]: number;
  [notes.PanelShopMainMediator.GOTOSPRITESHOP]: number;
  [notes.PanelShopMainMediator.GOTOGROUPSHOP]: number;
  [notes.PanelShopMainMediator.GOTOCHUANHUNSHOP]: number;
  [IDs.ID_OpenPanelShop]: OneShop | undefined;
  [IDs.ID_OpenPanelShopItemBuy]: Goods;
  [notes.PanelRankPowerDetailMediator.REFRESHBYQIEHUAN]: { rankstate: number; ranktype: number };
  [notes.PanelRankRewardMediator.ID_OPENPANELRANKREWARDMEDIATOR]: { ranktype: number };
  /** 0: all camps */
  [notes.PanelDrawCardDetailMediator.ID_OPENPANELDRAWCARDDETAILMEDIATOR]: [drawType: number, camp: number];
  [notes.PanelGetNewCardResultMediaor.ID_OPENPANELGETNEWCARDRESULTMEDIATOR]: CardInfo[] | undefined;
  /** the hero whom he wants to transfer */
  [notes.PanelSpecialGachaMediator.INITTRAN]: number;

  // The climb
  [IDs.ID_OpenPanelSpaceCopyAnswerView]: { questionId: number; monsterId: number };
  /** a potion by its number */
  [IDs.ID_OpenPanelSpaceCopyUseView]: number;

  [IDs.ID_OpenPanelMailContent]: Mail.MailInfo;

  /** a tab by its number, see PanelGuildMainMediator */
  [IDs.ID_OpenPanelGuildMain]: number | undefined;
  [IDs.ID_OpenCYOprPanel]: Guild.GuildMemberInfo;
  [IDs.ID_OpenGuildNewRankPanel]: Guild.GuildInfo[];
  [IDs.ID_OpenGuildFBRankPanel]: Guild.GuildFbInfo;
  [IDs.ID_OpenGuildFightInfoPanel]: [
    target: Guild.GuildFightPlayerInfo,
    war: Guild.HPGetGuildFightFightDataRet,
  ];
  [IDs.ID_OpenGuildWanFaPanel]: Guild.HPGetGuildFightFightDataRet;

  // What has changed
  /** one hero by his id; none when one has gone */
  [IDs.ID_HPCardInfoSync]: string | undefined;
  [IDs.ID_HPBloodEquipRefineRet]: BloodEquip;
  [IDs.ID_OpenCaptureCityPanel]: RowOf<'minefight'>;
  [IDs.ID_UpdateMineFightUserData]: MineFight.HPPlayerMineData;
  [IDs.ID_UpdateHPConsumeInfo]: Consume.HPConsumeInfo;
  [IDs.ID_OnPushChatRecv]: Chat.HPPushChat;
  [IDs.ID_OnHpMsgPushRecv]: Friend.HPMsgPush;
  [IDs.ID_HPMsgBoxInfo]: Friend.HPMsgBoxInfo;

  // What the server has answered
  [IDs.ID_GetGuildFightPlayerInfoRet]: Guild.HPGetGuildFightPlayerInfoRet;
  [IDs.ID_Activity314Ret]: Activity.HPGetFirstRechargeInfoRet;
  [IDs.ID_Activity404ChooseRet]: Activity.HPGetActivity404Choose;
  [IDs.ID_Activity404DrawRet]: Activity.HPGetActivity404DrawRet;
  [IDs.ID_Activity404InfoRet]: Activity.HPGetActivity404InfoRet;
  [IDs.ID_ActivityTime109Ret]: ProfRank.RankFirstData;
  [IDs.ID_ActivityTime111Ret]: Activity.HPGetActivity111Info;
  [IDs.ID_ActivityTime112Ret]: Activity.Activity112RankFirstDataRet;
  [IDs.ID_ActivityTime212Ret]: Activity.HPActivity212Info;
  [IDs.ID_ActivityTime316Ret]: Activity.HPGetActivity316Info;
  [IDs.ID_ActivityTime403DrawInfoRet]: Activity.HPPushActivity403InfoRet;
  [IDs.ID_ActivityTime403DrawRet]: Activity.HPActivity403DrawRet;
  [IDs.ID_ActivityTime403ShopInfoRet]: Activity.HPActivity403LimitShopInfo;
  [IDs.ID_ActivityTimeRankRet]: ProfRank.HPProfRankingListRet;
  [IDs.ID_BloodDungeonDATA]: BloodDungeon.BloodDungeonData;
  [IDs.ID_CDKeyRet]: Cdk.HPUseCdkRet;
  [IDs.ID_CancelHPMessageShield]: Friend.HPMsgShield;
  [IDs.ID_FindNewGuildInfoRet]: Guild.HPSearchGuildRet['guildInfo'];
  [IDs.ID_FriendDelete]: Friend.HPFriendDelRet;
  [IDs.ID_FriendList]: Friend.HPFriendListRet;
  [IDs.ID_GetGuildFightBXRet]: Guild.HPGuildGetBoxAwardRet['boxInfo'];
  [IDs.ID_GetGuildFightDataRet]: Guild.HPGetGuildFightFightDataRet;
  [IDs.ID_GetGuildFightInfoRet]: Guild.HPGetGuildFightDataRet;
  [IDs.ID_GetGuildFightRecordRet]: Guild.HPGetGuildFightRecordRet;
  [IDs.ID_GetNewGuildApplyList]: Guild.HPGetGuildApplyListRet['guildMemberInfo'];
  [IDs.ID_GetNewGuildApplyOPRRet]: Guild.HPApplyListOprRet['succ'];
  [IDs.ID_GetNewGuildApplyRet]: Guild.HPApplyGuildRet['guildInfo'];
  [IDs.ID_GetNewGuildFbInfo]: Guild.HPGuildGetFbInfoRet['guildFbInfo'];
  [IDs.ID_GetNewGuildList]: Guild.HPGetGuildListRet['guildInfo'];
  [IDs.ID_GetNewGuildMemberList]: Guild.HPGetGuildMemberListRet['guildMemberInfo'];
  [IDs.ID_GetNewGuildRecordInfo]: Guild.HPGetGuildRecordRet['guildRecordInfo'];
  [IDs.ID_GetUpdateValue]: Player.PushPlayerAttrUpdate;
  [IDs.ID_GetWorShipInfoRet]: Worship.HPWorshipInfo;
  [IDs.ID_GetWorShipRewardRet]: Worship.HPWorshipInfo;
  [IDs.ID_HPAccConsumeInfoRet]: Activity.HPAccConsumeInfoRet;
  [IDs.ID_HPAccLoginInfoRet]: Activity.HPAccLoginInfoRet;
  [IDs.ID_HPAccRechargeInfoRet]: Activity.HPAccRechargeInfoRet;
  [IDs.ID_HPActivity201DrawRet]: Activity.HPActivity201DrawRet;
  [IDs.ID_HPActivity203InfoRet]: Activity.HPActivity203InfoRet;
  [IDs.ID_HPCardLvUpRet]: CardOpr.HPCardLvUpRet;
  [IDs.ID_HPCardStarUpRet]: CardOpr.HPCardStarUpRet;
  [IDs.ID_HPCardStepsUpRet]: CardOpr.HPCardStepsUpRet;
  [IDs.ID_HPFundRet]: Activity.HPFund;
  [IDs.ID_HPGetMineFightAwardRet]: MineFight.HPGetMineFightAwardRet;
  [IDs.ID_HPGetMineFightRecordRet]: MineFight.HPGetMineFightRecordRet;
  [IDs.ID_HPGetRechargeDayAward]: Activity.HPGetRechargeDayAward;
  [IDs.ID_HPGetRechargeDayInfoRet]: Activity.HPGetRechargeDayInfoRet;
  [IDs.ID_HPGetRechargeValueAward]: Activity.HPGetRechargeValueAward;
  [IDs.ID_HPGetRechargeValueInfoRet]: Activity.HPGetRechargeValueInfoRet;
  [IDs.ID_HPGetTaskActivityInfoRet]: Activity.HPGetTaskActivityInfoRet;
  [IDs.ID_HPMessageShield]: Friend.HPMsgShield;
  [IDs.ID_HPMineFightBuyEnergyRet]: MineFight.HPMineFightBuyEnergyRet;
  [IDs.ID_HPMineFightBuyTroopsRet]: MineFight.HPMineFightBuyTroopsRet;
  [IDs.ID_HPMineFightExitRet]: MineFight.HPMineFightExitRet;
  [IDs.ID_HPMineFightFightRet]: MineFight.HPMineFightFightRet;
  [IDs.ID_HPMineFightOneDataRet]: MineFight.HPMineFightOneDataRet;
  [IDs.ID_HPMonthCardInfoRet]: Activity.HPMonthCardInfoRet;
  [IDs.ID_HPSuperGifts]: Activity.HPSuperGifts;
  [IDs.ID_HPSuperGiftsReward]:
    | Activity.HPSuperGiftsReward
    | [kind: number, reward: Activity.HPSuperGiftsReward];
  [IDs.ID_HPSevenDayAward]: { type: number; data: Activity.HPSevenDayAward };
  [IDs.ID_HPTimeLimitPurchase]: Activity.TimeLimitPurchase;
  [IDs.ID_HPYearCardInfoRet]: Activity.HPMonthCardInfoRet;
  [IDs.ID_InitEightLoginData]: Activity.HPFreshEightLoginInfo;
  [IDs.ID_InitOnlineTimeData]: Activity.HPTotalOnlineTimeInfo;
  [IDs.ID_InitSignData]: Activity.HPSigninInfo;
  [IDs.ID_OnOffLineMsgListRecv]: Friend.HPMsgListInfo;
  [IDs.ID_OpenActivity_rankGiftListRet]: Activity2.HPRankGiftRet;
  [IDs.ID_OpenEndlessSkillPanel]: EndlessTowerOpr.HPEndlessTowerSkillPush;
  [IDs.ID_SpaceCopyDataAchieveRewardRes]: Braid.BraidDrawAchieveRewardRes;
  [IDs.ID_SpaceCopyDataShopRes]: Shop.OPShopInfoRet;
  [IDs.ID_SpaceCopyDataAnswerRes]: Braid.BraidAnswerRes;
  [IDs.ID_UpdateAccLoginAwardsRet]: Activity.HPAccLoginAwardsRet;
  [IDs.ID_UpdateAccRechargeInfoRet]: Activity.HPGetAccRechargeAwardRet;
  [IDs.ID_UpdateActivity_HPTimeLimitBuy]: Activity.TimeLimitItem;
  [IDs.ID_UpdateActivity_accConsume]: Activity.HPGetAccConsumeAwardRet;
  [IDs.ID_UpdateChengZhangLu]: PlayerGuide.EnhanceGuideResponse;
  [IDs.ID_UpdateDailyFightCount]: DailyFbOpr.HPDailyFbMopRet;
  [IDs.ID_UpdateEightLoginReward]: Activity.HPFreshEightLoginReward;
  [IDs.ID_UpdateGuildFightPlayerInfoRet]: Guild.PushPlayerInfoData;
  [IDs.ID_UpdateHPPlayerInfoSync]: Player.HPPlayerInfoSync;
  [IDs.ID_UpdateHPPlayerStateSync]: Player.HPPlayerStateSync;
  [IDs.ID_UpdateHPVipWelfareInfoRet]: Activity.HPVipWelfareRewardRet | Activity.HPVipWelfareInfoRet;
  [IDs.ID_UpdateItemUseRet]: ItemOpr.HPItemUseRet['RewardInfo'];
  [IDs.ID_UpdateOPMailViewTeamRet]: Mail.OPMailViewTeamRet;
  [IDs.ID_UpdateOnlineRewardData]: Activity.HPTotalOnlineTimeReward;
  [IDs.ID_UpdateShopItem]: Recharge.HPShopListSync;
  [IDs.ID_UpdateSignRewardData]: Activity.HPSigninReward;
  [IDs.ID_UpdateYanWuChangArena]: Arena.HPArenaDefenderListSyncS;
  [IDs.ID_UpdateYanWuChangHonor]: HonorShop.HPHonorShopListRet;
  [IDs.ID_UpdateYanWuChangRank]: Arena.HPArenaRankingListRet;
  [IDs.ID_YanWuChangBuyChallengeTimes]: Arena.HPBuyChallengeTimesRet;
  [IDs.ID_YanWuChangBuyHonor]: HonorShop.HPHonorBuyRet;
  [IDs.ID_YanWuChangRefreshHonor]: HonorShop.HPHonorShopListRet;
  [IDs.ID_YanWuChangReplaceDefender]: Arena.HPReplaceDefenderListRet;
  [IDs.ID_YanWuChangSeeOtherPlayer]: Snapshot.HPSeeOtherPlayerInfoRet;
  [notes.PanelBattleFieldChoseRemainsMediator.REFRESHDATA]: Planes.HPPlanesPushSkill['skillId'];
  [notes.PanelBattleFieldDefenderMediator.ID_OPENPANELBATTLEFIELDDEFENDER]: CellRecord;
  /** none: from where the player can't go */
  [notes.PanelBattleFieldRecoverMediator.ID_OEPNPANELBATTLEFIELDRECOVER]: CellRecord | undefined;
  [notes.PanelBattleFieldRecoverMediator.SETTYPE]: number;
  [notes.PanelBattleFieldTravelTraderMediator.ID_OPENPANELBATTLEFIELDTRAVELTRADER]: CellRecord | undefined;
  /** none: the errand that was shown last */
  [notes.PanelExpeditionDetailMeditor.ID_OPENPANELEXPEDITIONDETAILMEDIATOR]: Bounty | undefined;
  [notes.PanelExPeditionMediator.DESPATCHCOMPLETE]: Voyage.GetRewardByID;
  [notes.PanelExPeditionMediator.GETREWARD]: Voyage.GetRewardByID;
  [notes.PanelExPeditionMediator.GETREWARDALL]: Voyage.GetAllRewardRet;
  [notes.PanelExPeditionMediator.VOYAGEFINISHNOTICE]: Voyage.GetAllRewardRet;
  [notes.PanelExPeditionMediator.VOYAGELISTFINISH]: Voyage.VoyageList['item'];
  [notes.PanelExPeditionMediator.VOYAGELISTREADY]: Voyage.VoyageList['item'];
  [notes.PanelExPeditionMediator.VOYAGELISTSTART]: Voyage.VoyageList['item'];
  [notes.PanelFriendAddMediator.REFRESHRECOMMENDLIST]: FriendRecommend.HPFriendRecommendRet;
  [notes.PanelFriendMainMediator.ADDBLACKLIST]: Friend.HPBlackAddRet;
  [notes.PanelFriendMainMediator.APPLYLIST]: Friend.HPFriendListRet;
  [notes.PanelFriendMainMediator.BLACKLIST]: Friend.HPFriendListRet;
  [notes.PanelFriendMainMediator.RECIVEGIFT]: Friend.HPRecieveGift;
  [notes.PanelFriendMainMediator.RECIVEGIFTALL]: Friend.HPSendGiftList;
  [notes.PanelFriendMainMediator.SENDGIFT]: Friend.HPSendGift;
  [notes.PanelFriendMainMediator.SENDGIFTALL]: Friend.HPSendGiftList;
  [notes.PanelGetNewCardResultMediaor.DRAWED]: DrawOpr.HPDrawRet;
  [notes.PanelPVPCSFightPrepareMediator.GETPLAYERDATA]: CsBattle.SkyLadderItemInfo;
  [notes.PanelPVPCSFightPrepareMediator.INITWITHPLAYER]: CsBattle.FetchCSPlayerInfoRet;
  [notes.PanelPVPCSFightRankMediator.GETRANKLISTDATA]: CsBattle.CSSkyLadderRankingListRet;
  [notes.PanelPVPCSFightRankMediator
    .ID_OPENPANELPVPCSFIGHTNRANKMEDIATOR]: CsBattle.CSSkyLadderDefenderListRet;
  [notes.PanelPvpFightMediator.CHALLENGEDEFENDERRESULT]: Arena.HPChallengeDefenderRet;
  [notes.PanelRankMediator.RECIVEFIRSTDATA]: ProfRank.RankFirstData;
  [notes.PanelRankPowerDetailMediator.GETREWARDDATA]: Player.GetFirstRankFirstDataRet;
  [notes.PanelRankPowerDetailMediator.ReciveData]: ProfRank.HPProfRankingListRet;
  [notes.PanelSpecialGachaMediator.TRANSCARD]: Draw.HPDrawInfoSync;
  [notes.PanelTaskMediator.TASKBASE]: Task.HPTaskBaseInfoSync;
  [notes.PanelTaskMediator.TASKGETACTIVEREWARD]: TaskOpr.HPGetActiveAwardRet;
  [notes.PanelTaskMediator.TASKGETREWARD]: TaskOpr.HPGetTaskAwardRet;
  [notes.PanelTaskMediator.TASKINFO]: Task.HPTaskDataInfoSync;
  [notes.PanelTaskRewardMediator.ID_OpenPanelTaskReward]: ItemEntry[];
}

type Notes = typeof notes;
type ScreenNote = { [S in keyof Notes]: Notes[S][keyof Notes[S]] }[keyof Notes];

/** What a notification brings; of one that stands in neither catalogue nobody knows. */
export type BodyOf<N extends string> = N extends keyof Brings
  ? Brings[N]
  : N extends NotificationName | ScreenNote
    ? undefined
    : unknown;

/** What `sendNotification` takes after a name; of a name that is known only as a text anything. */
export type Arguments<N extends string> = string extends N
  ? [body?: unknown]
  : undefined extends BodyOf<N>
    ? [body?: BodyOf<N>]
    : [body: BodyOf<N>];

/** What someone does on notifications, by their id. */
export type Handlers = { [N in NotificationName | ScreenNote]?: (body: BodyOf<N>) => void };
