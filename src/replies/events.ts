import * as Activity from '../../generated/protocol/Activity_pb.ts';
import * as Activity2 from '../../generated/protocol/Activity2_pb.ts';
import * as Task from '../../generated/protocol/Task_pb.ts';
import * as TaskOpr from '../../generated/protocol/TaskOpr_pb.ts';
import { code } from '../net/code.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { SQACTIVITY_403_SHOPINFO } from '../net/requests/events.ts';
import { SocketManager } from '../net/SocketManager.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { ActivityService } from '../state/ActivityService.ts';
import { eventDots } from '../state/limited.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { nextTask } from '../state/tasks.ts';
import { on, onBare, type Reply, request, rewards, store, tell } from './reply.ts';

const { PanelMainCityMediator, PanelTaskMediator } = screenNotes;

/** a task that is open or can be claimed; any other is over */
const ALIVE = 1;

const rewardsIfAny = (message: TaskOpr.HPGetTaskAwardRet | TaskOpr.HPGetActiveAwardRet) => {
  if (message.RewardInfo?.ShowItems.length) rewards(message);
};

const takeWelfare = ({ awardStatus }: Activity.HPVipWelfareInfoRet | Activity.HPVipWelfareRewardRet) => {
  GlobalVas.vipWelareHasGet = awardStatus === 1;
};

const keepEventGoals = (goals: Task.TaskData[]) => {
  for (const goal of goals) MainPlayerData.eventGoals[goal.taskId] = goal;
};

/** There are two events of seven days. */
const sevenDays = (type: number) => tell(NotificationIDs.ID_HPSevenDayAward, (data: Activity.HPSevenDayAward) => ({ type, data }));

export const events: Reply[] = [
  // Tasks
  on(
    code.TASK_BASE_SYNC_S,
    Task.HPTaskBaseInfoSyncSchema,
    '任务基础数据同步',
    ({ TaskBaseInfo }) => {
      for (const info of TaskBaseInfo) MainPlayerData.TaskBaseInfo[info.taskType] = info;
    },
    tell(PanelTaskMediator.TASKBASE),
  ),
  on(
    code.TASK_INFO_SYNC_S,
    Task.HPTaskDataInfoSyncSchema,
    ({ TaskData }) => {
      for (const task of TaskData) {
        if (task.oprState === ALIVE) MainPlayerData.TaskDataInfo[task.taskId] = task;
        else delete MainPlayerData.TaskDataInfo[task.taskId];
      }
      keepEventGoals(TaskData);
    },
    tell(PanelTaskMediator.TASKINFO),
    tell(PanelMainCityMediator.SHOWTASK, () => nextTask() ?? -1),
  ),
  on(code.TASK_GET_AWARD_S, TaskOpr.HPGetTaskAwardRetSchema, '新任务领取奖励返回', rewardsIfAny, tell(PanelTaskMediator.TASKGETREWARD)),
  on(
    code.TASK_GET_ACTIVE_AWARD_S,
    TaskOpr.HPGetActiveAwardRetSchema,
    '新领取任务活跃奖励返回',
    rewardsIfAny,
    tell(PanelTaskMediator.TASKGETACTIVEREWARD),
  ),
  on(code.ACTIVITY210_TASK_INFO_SYNC, Task.HPTaskDataInfoSyncSchema, '210任务数据', m => ActivityService.instance.UpdateTaskData210(m.TaskData)),

  // Open activities, recharge, consumption, welfare
  on(code.OPEN_ACTIVITY_SYNC_S, Activity.HPOpenActivitySyncSSchema, ({ Activity: open }) => {
    const former = MainPlayerData.activityInfo;
    MainPlayerData.activityInfo = Object.fromEntries(open.map(activity => [activity.ActivityId, activity]));
    const running = MainPlayerData.activityInfo;
    // the server lights dots, but doesn't put out those of what is over
    const over = Object.values(former).filter(({ ActivityId }) => !(ActivityId in running));
    for (const dot of over.flatMap(({ ActivityId }) => eventDots(ActivityId))) RedPointMgr.instance.onClearRedPointByRedType(dot);
    sendNotification(NotificationIDs.ID_UpdateHPOpenActivitySyncS);
    // open windows ask for all that they show: not with each answer that brings the list, nor twice at a login
    const isNew = over.length > 0 || open.some(({ ActivityId, StageId }) => former[ActivityId]?.StageId !== StageId);
    if (SocketManager.isIn && isNew) sendNotification(NotificationIDs.ID_Outdated);
  }),
  on(
    code.ACC_RECHARGE_INFO_S,
    Activity.HPAccRechargeInfoRetSchema,
    '累计充值返回',
    store('paidToday'),
    tell(NotificationIDs.ID_HPAccRechargeInfoRet),
  ),
  on(code.GET_ACC_RECHARGE_AWARD_S, Activity.HPGetAccRechargeAwardRetSchema, tell(NotificationIDs.ID_UpdateAccRechargeInfoRet)),
  on(code.ACC_CONSUME_INFO_S, Activity.HPAccConsumeInfoRetSchema, tell(NotificationIDs.ID_HPAccConsumeInfoRet)),
  on(code.GET_ACC_CONSUME_AWARD_S, Activity.HPGetAccConsumeAwardRetSchema, tell(NotificationIDs.ID_UpdateActivity_accConsume)),
  on(code.VIP_WELFARE_INFO_S, Activity.HPVipWelfareInfoRetSchema, takeWelfare, tell(NotificationIDs.ID_UpdateHPVipWelfareInfoRet)),
  on(code.VIP_WELFARE_AWARD_S, Activity.HPVipWelfareRewardRetSchema, takeWelfare, tell(NotificationIDs.ID_UpdateHPVipWelfareInfoRet)),
  on(code.TIME_LIMIT_PURCHASE_INFO_S, Activity.TimeLimitPurchaseSchema, tell(NotificationIDs.ID_HPTimeLimitPurchase)),
  on(code.TIME_LIMIT_BUY_S, Activity.TimeLimitItemSchema, tell(NotificationIDs.ID_UpdateActivity_HPTimeLimitBuy)),
  on(code.ACC_LOGIN_INFO_S, Activity.HPAccLoginInfoRetSchema, tell(NotificationIDs.ID_HPAccLoginInfoRet)),
  on(code.ACC_LOGIN_AWARDS_S, Activity.HPAccLoginAwardsRetSchema, tell(NotificationIDs.ID_UpdateAccLoginAwardsRet)),
  on(code.RANK_GIFT_INFO_S, Activity2.HPRankGiftRetSchema, tell(NotificationIDs.ID_OpenActivity_rankGiftListRet)),
  on(code.ACTIVITY_RECHARGE_DAY_INFO_S, Activity.HPGetRechargeDayInfoRetSchema, store('paidDays'), tell(NotificationIDs.ID_HPGetRechargeDayInfoRet)),
  on(code.ACTIVITY_RECHARGE_DAY_AWARD_S, Activity.HPGetRechargeDayAwardSchema, tell(NotificationIDs.ID_HPGetRechargeDayAward)),
  on(
    code.ACTIVITY_RECHARGE_VALUE_INFO_S,
    Activity.HPGetRechargeValueInfoRetSchema,
    store('paidInAll'),
    tell(NotificationIDs.ID_HPGetRechargeValueInfoRet),
  ),
  on(code.ACTIVITY_RECHARGE_VALUE_AWARD_S, Activity.HPGetRechargeValueAwardSchema, tell(NotificationIDs.ID_HPGetRechargeValueAward)),
  on(
    code.ACTIVITY_TASK_ACTIVITY_INFO_S,
    Activity.HPGetTaskActivityInfoRetSchema,
    ({ taskData }) => keepEventGoals(taskData),
    tell(NotificationIDs.ID_HPGetTaskActivityInfoRet),
  ),

  // Login, time online, signing in, seven days
  on(code.FRESH_INFO_EIGHT_LOGIN_REWARDS_S, Activity.HPFreshEightLoginInfoSchema, store('eightDays'), tell(NotificationIDs.ID_InitEightLoginData)),
  on(
    code.FRESH_GET_EIGHT_LOGIN_REWARDS_S,
    Activity.HPFreshEightLoginRewardSchema,
    ({ gotAwardCfgId }) => {
      if (MainPlayerData.eightDays) MainPlayerData.eightDays.gotAwardDays = gotAwardCfgId;
    },
    tell(NotificationIDs.ID_UpdateEightLoginReward),
  ),
  on(
    code.ACTIVITY103_LOGIN_TIME_INFO_S,
    Activity.HPTotalOnlineTimeInfoSchema,
    ({ gotAwardId, onlineTime }) => {
      MainPlayerData.online = { since: GamePrecedure.Instance.GetServerTime() - Number(onlineTime), taken: gotAwardId };
    },
    tell(NotificationIDs.ID_InitOnlineTimeData),
  ),
  on(
    code.ACTIVITY_103_REWARD_S,
    Activity.HPTotalOnlineTimeRewardSchema,
    ({ gotAwardCfgId }) => {
      if (MainPlayerData.online) MainPlayerData.online.taken = gotAwardCfgId;
    },
    tell(NotificationIDs.ID_UpdateOnlineRewardData),
  ),
  on(code.ACTIVITY202_SIGNIN_INFO_S, Activity.HPSigninInfoSchema, '签到信息返回', store('signIn'), tell(NotificationIDs.ID_InitSignData)),
  on(code.ACTIVITY_202_REWARD_S, Activity.HPSigninRewardSchema, '签到领奖返回', tell(NotificationIDs.ID_UpdateSignRewardData)),
  on(code.ACTIVITY_102_INFO_S, Activity.HPSevenDayInfoSchema, message => ActivityService.instance.UpdateData102_210(message, 1)),
  on(code.ACTIVITY_102_GET_AWARD_S, Activity.HPSevenDayAwardSchema, sevenDays(1)),
  on(code.ACTIVITY_SEVEN_DAYS_INFO, Activity.HPSevenDayInfoSchema, message => ActivityService.instance.UpdateData102_210(message, 2)),
  on(code.ACTIVITY_SEVEN_DAYS_AWARD, Activity.HPSevenDayAwardSchema, '七日狂欢购买礼包返回', sevenDays(2)),

  // For a limited time
  on(code.ACTIVITY_201_INFO_S, Activity.HPGetActivity201InfoRetSchema, '秘宝信息返回', m => ActivityService.instance.GetActivity201Data(m)),
  on(code.ACTIVITY_201_DRAW_S, Activity.HPActivity201DrawRetSchema, '秘宝抽奖返回', tell(NotificationIDs.ID_HPActivity201DrawRet)),
  on(code.ACTIVITY_203_INFO_S, Activity.HPActivity203InfoRetSchema, store('exchangeId', 'cfgId'), tell(NotificationIDs.ID_HPActivity203InfoRet)),
  on(code.ACTIVITY_314_INFO_C, Activity.HPGetFirstRechargeInfoRetSchema, store('firstPayment'), tell(NotificationIDs.ID_Activity314Ret)),
  on(code.ACTIVITY_314_GET_AWARD, Activity.HPGetFirstRechargeInfoRetSchema, store('firstPayment'), tell(NotificationIDs.ID_Activity314Ret)),
  on(
    code.ACTIVITY_403_DRAWINFO,
    Activity.HPPushActivity403InfoRetSchema,
    '403活动信息',
    store('lightChase'),
    tell(NotificationIDs.ID_ActivityTime403DrawInfoRet),
  ),
  on(
    code.ACTIVITY_403_DRAW,
    Activity.HPActivity403DrawRetSchema,
    '403抽奖返回',
    ({ dailyFreeTimes, dailyLimit }) => {
      if (MainPlayerData.lightChase) Object.assign(MainPlayerData.lightChase, { dailyFreeTimes, dailyLimit });
    },
    tell(NotificationIDs.ID_ActivityTime403DrawRet),
  ),
  on(
    code.ACTIVITY_403_SHOPINFO,
    Activity.HPActivity403LimitShopInfoSchema,
    '403商店信息',
    store('lightPacks'),
    tell(NotificationIDs.ID_ActivityTime403ShopInfoRet),
  ),
  onBare(code.ACTIVITY_403_SHOP_AWARD, request(SQACTIVITY_403_SHOPINFO)),
  on(code.ACTIVITY_404_INFO, Activity.HPGetActivity404InfoRetSchema, store('wish'), tell(NotificationIDs.ID_Activity404InfoRet)),
  on(code.ACTIVITY_404_DRAW, Activity.HPGetActivity404DrawRetSchema, tell(NotificationIDs.ID_Activity404DrawRet)),
  on(code.ACTIVITY_404_CHOOSE, Activity.HPGetActivity404ChooseSchema, tell(NotificationIDs.ID_Activity404ChooseRet)),
  on(code.ACTIVITY_111_INFO, Activity.HPGetActivity111InfoSchema, '111活动', store('newServerPacks'), tell(NotificationIDs.ID_ActivityTime111Ret)),
  on(code.ACTIVITY_112_FRIST_DATA, Activity.Activity112RankFirstDataRetSchema, store('raceLeaders'), tell(NotificationIDs.ID_ActivityTime112Ret)),
  on(code.ACTIVITY_212_INFO, Activity.HPActivity212InfoSchema, '全民福利信息', store('everyone'), tell(NotificationIDs.ID_ActivityTime212Ret)),
  on(code.ACTIVITY_316_INFO, Activity.HPGetActivity316InfoSchema, store('luckyBags'), tell(NotificationIDs.ID_ActivityTime316Ret)),
];
