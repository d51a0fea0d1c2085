import * as Battle from '../../generated/protocol/Battle_pb.ts';
import * as BloodDungeon from '../../generated/protocol/BloodDungeon_pb.ts';
import * as Braid from '../../generated/protocol/Braid_pb.ts';
import * as DailyFb from '../../generated/protocol/DailyFb_pb.ts';
import * as DailyFbOpr from '../../generated/protocol/DailyFbOpr_pb.ts';
import * as EndlessTower from '../../generated/protocol/EndlessTower_pb.ts';
import * as EndlessTowerOpr from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import * as MainFb from '../../generated/protocol/MainFb_pb.ts';
import * as MainFbOpr from '../../generated/protocol/MainFbOpr_pb.ts';
import * as Planes from '../../generated/protocol/Planes_pb.ts';
import * as TrialTower from '../../generated/protocol/TrialTower_pb.ts';
import * as TrialTowerOpr from '../../generated/protocol/TrialTowerOpr_pb.ts';
import * as Voyage from '../../generated/protocol/Voyage_pb.ts';
import { countIdleTime, emptyChest } from '../battle/idleTime.ts';
import { FightDataManager } from '../battle/replay/FightDataManager.ts';
import { code } from '../net/code.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { SQPLANES_GET_INFO_C, SQTASK_VOYAGE_LIST_READY_C } from '../net/requests/pve.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { setBloodDungeon, setBloodDungeonBoxes, setBloodDungeonFight } from '../state/bloodDungeon.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { canChooseBoon } from '../state/planes.ts';
import { SpaceCopyService } from '../state/SpaceCopyService.ts';
import { none, on, type Reply, request, rewards, store, tell } from './reply.ts';

const fights = FightDataManager.Instance;
const { DFightMediator, PanelBattleFieldChoseRemainsMediator, PanelBattleFieldInnerBattleMediator, PanelExPeditionMediator } = screenNotes;

/** The player who has just won a stage chooses one of three remains before the next. */
function chooseRemains({ planesInfo }: Planes.HPGetPlanesInfoRet): void {
  const isWanted = GlobalVas.isChoseSkillAtOnece;
  GlobalVas.isChoseSkillAtOnece = false;
  if (!isWanted || !planesInfo || !canChooseBoon(planesInfo)) return;
  sendNotification(PanelBattleFieldChoseRemainsMediator.REFRESHDATA, planesInfo.randSkillIds);
  sendNotification(PanelBattleFieldChoseRemainsMediator.ID_OPENPANELBATTLEFIELDCHOSEREMAINS);
}

/** Where nobody has fought, as at a spring, the reply brings an empty battle. */
function meetEvent({ battleInfo }: Planes.HPPlanesChooseEventRet): void {
  if (battleInfo?.battleData?.character.length) fights.onReceiveArenaBattleInfoSync(battleInfo);
  else SQPLANES_GET_INFO_C.SendInfo();
}

export function updateBloodBox({ dupGroupItem, rewardInfo }: BloodDungeon.HPBloodDungeonDrawGroupBoxRes): void {
  if (dupGroupItem) setBloodDungeonBoxes(dupGroupItem);
  sendNotification(NotificationIDs.ID_BloodDungeoBOXUpdate);
  rewards({ RewardInfo: rewardInfo });
}

export const pve: Reply[] = [
  // The main line, dungeons and towers
  on(
    code.MAIN_FB_SYNC_S,
    MainFb.HPMainFbInfoSyncSchema,
    '主线副本数据',
    store('mainFBInfo', 'MainFbInfo'),
    countIdleTime,
    () => MainPlayerData.setMainFBRewardData(),
    tell(DFightMediator.updateHookReward, none),
    tell(NotificationIDs.ID_InitMainFbInfo, none),
  ),
  on(code.MAIN_FB_FIGHT_S, MainFbOpr.HPMainFbFightRetSchema, '主关卡战斗的返回', m => fights.onReceiveBattleInfoSync(m.battleInfo)),
  on(code.MAIN_FB_REACH_AWARD_S, MainFbOpr.HPMainFbReachAwardRetSchema, '主关卡达成奖励的返回', rewards),
  on(
    code.MAIN_FB_ON_HOOK_S,
    MainFbOpr.HPMainFbOnHookAwardRetSchema,
    '主关卡获取挂机奖励的返回',
    emptyChest,
    tell(DFightMediator.updateHookReward, none),
    rewards,
  ),
  on(code.MAIN_FB_QUICK_S, MainFbOpr.HPMainFbQuickRetSchema, '主关卡快速战斗的返回', rewards),
  on(code.BATTLE_FAST_FIGHT_S, Battle.HPFastBattleRetSchema, m => fights.onReceiveFastFightAccount(m)),
  on(
    code.DAILY_FB_SYNC_S,
    DailyFb.HPDailyFbInfoSyncSchema,
    '每日副本数据',
    store('DailyFbInfo', 'DailyFbInfo'),
    () => MainPlayerData.setDailyFBData(),
    tell(NotificationIDs.ID_InitDailyFBData, none),
  ),
  on(code.DAILY_FB_FIGHT_S, DailyFbOpr.HPDailyFbFightRetSchema, '日常副本战斗的返回', tell(NotificationIDs.ID_UpdateDailyFightCount2, none), m =>
    fights.onReceiveDailyBattleInfoSync(m.battleInfo),
  ),
  on(code.DAILY_FB_MOP_S, DailyFbOpr.HPDailyFbMopRetSchema, '日常副本扫荡的返回', tell(NotificationIDs.ID_UpdateDailyFightCount), rewards),
  on(
    code.TRIAL_TOWER_SYNC_S,
    TrialTower.HPTrialTowerInfoSyncSchema,
    '试练塔数据',
    store('trailTowerInfo', 'TrialTowerInfo'),
    () => MainPlayerData.setTrailTowerRewardData(),
    tell(NotificationIDs.ID_InitTrialTowerData, none),
  ),
  on(code.TRIAL_TOWER_FIGHT_S, TrialTowerOpr.HPTrialTowerFightRetSchema, '试练塔战斗的返回', m => fights.onReceiveTrailBattleInfoSync(m.battleInfo)),
  on(code.TRIAL_TOWER_MOP_S, TrialTowerOpr.HPTrialTowerMopRetSchema, '试练塔扫荡的返回', rewards),
  on(code.TRIAL_TOWER_REACH_AWARD_S, TrialTowerOpr.HPTrialTowerReachAwardRetSchema, '试练塔领取奖励返回', rewards),
  on(
    code.ENDLESS_TOWER_SYNC_S,
    EndlessTower.HPEndlessTowerInfoSyncSchema,
    '无尽塔数据',
    store('endLessTowerInfo', 'EndlessTowerInfo'),
    () => MainPlayerData.setEndlessTowerRewardData(),
    tell(NotificationIDs.ID_InitEndlessTowerData, none),
  ),
  on(code.ENDLESS_TOWER_FIGHT_S, EndlessTowerOpr.HPEndlessTowerFightRetSchema, '无尽塔战斗的返回', m => fights.onReceiveEndlessBattleInfoSync(m)),
  on(
    code.ENDLESS_TOWER_SKILL_PUSH_S,
    EndlessTowerOpr.HPEndlessTowerSkillPushSchema,
    '无尽塔技能的推送',
    tell(NotificationIDs.ID_OpenEndlessSkillPanel),
  ),
  on(code.ENDLESS_TOWER_REACH_AWARD_S, EndlessTowerOpr.HPEndlessTowerReachAwardRetSchema, '无尽塔领取奖励的返回', rewards),

  // Bounties
  on(code.TASK_VOYAGE_LIST_READY_S, Voyage.VoyageListSchema, '24002', tell(PanelExPeditionMediator.VOYAGELISTREADY, 'item')),
  on(code.TASK_VOYAGE_LIST_START_S, Voyage.VoyageListSchema, '24004', tell(PanelExPeditionMediator.VOYAGELISTSTART, 'item')),
  on(code.TASK_VOYAGE_LIST_FINISH_S, Voyage.VoyageListSchema, '24006', tell(PanelExPeditionMediator.VOYAGELISTFINISH, 'item')),
  on(code.TASK_VOYAGE_GET_REWARD_S, Voyage.GetRewardByIDSchema, tell(PanelExPeditionMediator.GETREWARD)),
  on(code.TASK_VOYAGE_GET_REWARD_ALL_S, Voyage.GetAllRewardRetSchema, tell(PanelExPeditionMediator.GETREWARDALL)),
  on(code.TASK_VOYAGE_REFRESH_FREE_S, Voyage.OperateRetSchema, request(SQTASK_VOYAGE_LIST_READY_C)),
  on(code.TASK_VOYAGE_REFRESH_PROP_S, Voyage.OperateRetSchema, request(SQTASK_VOYAGE_LIST_READY_C)),
  on(code.TASK_VOYAGE_REFRESH_DIAMONDS_S, Voyage.OperateRetSchema, request(SQTASK_VOYAGE_LIST_READY_C)),
  on(code.TASK_VOYAGE_DISPATCH_S, Voyage.GetRewardByIDSchema, tell(PanelExPeditionMediator.DESPATCHCOMPLETE)),
  on(code.TASK_VOYAGE_FINISH_NOTICE_S, Voyage.GetAllRewardRetSchema, tell(PanelExPeditionMediator.VOYAGEFINISHNOTICE)),

  // The battlefield
  on(
    code.PLANES_GET_INFO_S,
    Planes.HPGetPlanesInfoRetSchema,
    store('planesInfo', 'planesInfo'),
    ({ planesInfo }) => {
      MainPlayerData.planesEnd = GamePrecedure.Instance.GetServerTime() + (planesInfo?.endTime ?? 0);
    },
    tell(PanelBattleFieldInnerBattleMediator.REFERSHDATA, none),
    chooseRemains,
  ),
  on(code.PLANES_GET_EVENT_S, Planes.HPPlanesChooseEventRetSchema, meetEvent),
  on(code.PLANES_PUSH_CHOOSE_SKILL_S, Planes.HPPlanesPushSkillSchema, tell(PanelBattleFieldChoseRemainsMediator.REFRESHDATA, 'skillId')),

  // The bloodline dungeon
  on(code.BLOOD_DUNGEON_DATA_C, BloodDungeon.BloodDungeonDataSchema, '请求血脉副本返回', setBloodDungeon, tell(NotificationIDs.ID_BloodDungeonDATA)),
  on(
    code.BLOOD_DUNGEON_CHALLENGE_C,
    BloodDungeon.HPBloodDungeonFightResSchema,
    '请求血脉副本战斗返回',
    setBloodDungeonFight,
    tell(NotificationIDs.ID_BloodFightUpdate, none),
    ({ battleInfo, rewardInfo, nodeItem }) => fights.onReceiveBloodFBBattleInfoSync(battleInfo, rewardInfo, nodeItem),
  ),
  on(code.BLOOD_DUNGEON_DRAW_GROUP_C, BloodDungeon.HPBloodDungeonDrawGroupBoxResSchema, '请求领取章节箱子奖励返回', updateBloodBox),

  // The floor-climbing dungeon
  on(code.BRAID_DATA_C, Braid.BraidDataSchema, '时空幻境 数据返回', m => SpaceCopyService.instance.onGetData(m)),
  on(code.BRAID_FORMATION_C, Braid.BraidSetFormationResSchema, '时空幻境 设置阵容返回', m => SpaceCopyService.instance.onGetSquad(m)),
  on(code.BRAID_CHALLENGE_C, Braid.BraidChallengeResSchema, '时空幻境 挑战返回', ({ battleInfo, challengeRes }) => {
    if (challengeRes) SpaceCopyService.instance.getChallengeData(challengeRes);
    fights.onReceiveBraidBattleInfoSync(battleInfo, challengeRes?.rewardInfo);
  }),
  on(code.BRAID_USE_SUPPLY_C, Braid.BraidSupplyUseResSchema, '时空幻境 使用补给返回', m => SpaceCopyService.instance.get_useItem(m)),
  on(
    code.BRAID_DRAW_ACHIEVE_REWARD_C,
    Braid.BraidDrawAchieveRewardResSchema,
    '时空幻境 领取达成奖励返回',
    m => SpaceCopyService.instance.onGetReward(m),
    tell(NotificationIDs.ID_SpaceCopyDataAchieveRewardRes),
  ),
  on(code.BRAID_ANSWER_C, Braid.BraidAnswerResSchema, '时空幻境 答题返回', tell(NotificationIDs.ID_SpaceCopyDataAnswerRes)),
  on(code.BRAID_TRIGGER_EVENT_S, Braid.BraidTriggerEventResSchema, '时空幻境 触发事件', m => SpaceCopyService.instance.onGetEventRes(m)),
  on(code.BRAID_NEXT_MONSTER_C, Braid.BraidNextMonsterResSchema, '时空幻境 下一关数据', m => SpaceCopyService.instance.onGetNextData(m)),
  on(code.BRAID_DRAW_TREASURE_BOX_C, Braid.BraidDrawTreasureBoxResSchema, '时空幻境 领取宝箱奖励', m =>
    SpaceCopyService.instance.onGetTreasureBox(m),
  ),
];
