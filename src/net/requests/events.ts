import {
  HPActivity201DrawSchema,
  HPActivity201RefreshSchema,
  HPActivity403DrawSchema,
  HPGetAccRechargeAwardSchema,
  HPGetActivity201AwardSchema,
  HPGetActivity201InfoSchema,
  HPGetActivity212AwardSchema,
  HPGetActivity404ChooseSchema,
  HPGetActivity404DrawSchema,
  HPGetFreshEightLoginRewardSchema,
  HPGetRechargeDayAwardSchema,
  HPGetRechargeValueAwardSchema,
  HPGetTaskActivityAwardSchema,
  HPGetTaskActivityInfoSchema,
  HPSevenDayAwardSchema,
  HPSuperGiftsRewardSchema,
} from '../../../generated/protocol/Activity_pb.ts';
import { HPGetActiveAwardSchema, HPGetTaskAwardSchema } from '../../../generated/protocol/TaskOpr_pb.ts';
import { code } from '../code.ts';
import { act, ask, byKind, set } from '../sender.ts';

// Welfare screen
export const SQACTIVITY202_SIGNIN_INFO_C = ask(code.ACTIVITY202_SIGNIN_INFO_C);
export const SQACTIVITY_202_REWARD_C = act(code.ACTIVITY_202_REWARD_C);
export const SQACTIVITY_201_INFO_C = ask(code.ACTIVITY_201_INFO_C, HPGetActivity201InfoSchema, 'type');
export const SQACTIVITY_201_DRAW_C = act(code.ACTIVITY_201_DRAW_C, HPActivity201DrawSchema, 'type', 'num');
export const SQACTIVITY_201_AWARD_C = act(code.ACTIVITY_201_AWARD_C, HPGetActivity201AwardSchema, 'type', 'awardId');
export const SQACTIVITY_201_REFRESH_C = act(code.ACTIVITY_201_REFRESH_C, HPActivity201RefreshSchema, 'type');
export const SQACTIVITY_316_INFO = ask(code.ACTIVITY_316_INFO);
export const SQACTIVITY_316_GET_AWARD = act(code.ACTIVITY_316_GET_AWARD);
export const SQACTIVITY_212_INFO = ask(code.ACTIVITY_212_INFO);
export const SQACTIVITY_212_AWARD = act(code.ACTIVITY_212_AWARD, HPGetActivity212AwardSchema, 'awardId');
export const SQSUPER_GIFTS_INFO_C = ask(
  byKind({ 1: code.SUPER_GIFTS_DAY_INFO_C, 2: code.SUPER_GIFTS_WEEK_INFO_C, 3: code.SUPER_GIFTS_MONTH_INFO_C }),
);
export const SQSUPER_GIFTS_REWARD_C = act(
  byKind({ 1: code.SUPER_GIFTS_DAY_REWARD_C, 2: code.SUPER_GIFTS_WEEK_REWARD_C, 3: code.SUPER_GIFTS_MONTH_REWARD_C }),
  HPSuperGiftsRewardSchema,
  (_kind: number, id: number) => ({ id }),
);
export const SQACTIVITY_RECHARGE_DAY_INFO_C = ask(code.ACTIVITY_RECHARGE_DAY_INFO_C);
export const SQACTIVITY_RECHARGE_DAY_AWARD_C = act(code.ACTIVITY_RECHARGE_DAY_AWARD_C, HPGetRechargeDayAwardSchema, 'awardId');
export const SQACTIVITY_RECHARGE_VALUE_INFO_C = ask(code.ACTIVITY_RECHARGE_VALUE_INFO_C);
export const SQACTIVITY_RECHARGE_VALUE_AWARD_C = act(code.ACTIVITY_RECHARGE_VALUE_AWARD_C, HPGetRechargeValueAwardSchema, 'awardId');

// Login, online-time and seven-day events
export const SQFRESH_INFO_EIGHT_LOGIN_REWARDS_C = ask(code.FRESH_INFO_EIGHT_LOGIN_REWARDS_C);
export const SQFRESH_GET_EIGHT_LOGIN_REWARDS_C = act(code.FRESH_GET_EIGHT_LOGIN_REWARDS_C, HPGetFreshEightLoginRewardSchema, 'awardId');
export const SQACTIVITY103_LOGIN_TIME_INFO_C = ask(code.ACTIVITY103_LOGIN_TIME_INFO_C);
export const SQACTIVITY_103_REWARD_C = act(code.ACTIVITY_103_REWARD_C);
export const SQACTIVITY_SEVEN_INFO_C = ask(byKind({ 1: code.ACTIVITY_102_INFO_C, 2: code.ACTIVITY_SEVEN_DAYS_INFO }));
export const SQACTIVITY_SEVEN_GET_AWARD_C = act(
  byKind({ 1: code.ACTIVITY_102_GET_AWARD_C, 2: code.ACTIVITY_SEVEN_DAYS_AWARD }),
  HPSevenDayAwardSchema,
  (_kind: number, awardId: number) => ({ awardId }),
);

// Time-limited activities
export const SQACTIVITY_TASK_ACTIVITY_INFO_C = ask(code.ACTIVITY_TASK_ACTIVITY_INFO_C, HPGetTaskActivityInfoSchema, 'activityId');
export const SQACTIVITY_TASK_ACTIVITY_AWARD_C = act(code.ACTIVITY_TASK_ACTIVITY_AWARD_C, HPGetTaskActivityAwardSchema, 'activityId', 'taskId');
export const SQACTIVITY_TIME_GIFT_NIFO_C = ask(code.ACTIVITY_TIME_GIFT_NIFO_C).answeredBy(code.ACTIVITY_TIME_GIFT_INFO_S);
export const SQACTIVITY_TIME_GIFT_AWARD_C = act(code.ACTIVITY_TIME_GIFT_AWARD_C, HPSuperGiftsRewardSchema, 'id');
export const SQACC_RECHARGE_INFO_C = ask(code.ACC_RECHARGE_INFO_C);
export const SQGET_ACC_RECHARGE_AWARD_C = act(code.GET_ACC_RECHARGE_AWARD_C, HPGetAccRechargeAwardSchema, 'AwardCfgId');
export const SQACTIVITY_203_INFO_C = ask(code.ACTIVITY_203_INFO_C);
export const SQACTIVITY_111_INFO = ask(code.ACTIVITY_111_INFO);
export const SQACTIVITY_403_DRAW_INFO = ask(code.ACTIVITY_403_DRAWINFO);
export const SQACTIVITY_403_DRAW = act(code.ACTIVITY_403_DRAW, HPActivity403DrawSchema, 'num');
export const SQACTIVITY_403_SHOPINFO = ask(code.ACTIVITY_403_SHOPINFO);
export const SQACTIVITY_404_INFO = ask(code.ACTIVITY_404_INFO);
export const SQACTIVITY_404_CHOOSE = set(code.ACTIVITY_404_CHOOSE, HPGetActivity404ChooseSchema, 'chooseId');
export const SQACTIVITY_404_DRAW = act(code.ACTIVITY_404_DRAW, HPGetActivity404DrawSchema, 'chooseId', 'isTen');
export const SQACTIVITY_TIME_RANK_FRIST = ask(byKind({ 109: code.GET_RANK_FIRST_DATA_C, 112: code.ACTIVITY_112_FRIST_DATA }));

// Tasks
export const SQTASK_GET_AWARD_C = act(
  (_type, _id, mode: number = 1) => (mode === 1 ? code.TASK_GET_AWARD_C : code.TASK_GET_ACTIVITY210_AWARD),
  HPGetTaskAwardSchema,
  (taskType: number, taskId: number, _mode?: number) => ({ taskType, taskId }),
);
export const SQTASK_GET_ACTIVE_AWARD_C = act(code.TASK_GET_ACTIVE_AWARD_C, HPGetActiveAwardSchema, 'taskType', 'awardId');
