import { HPBloodDungeonDrawGroupBoxReqSchema, HPBloodDungeonFightReqSchema } from '../../../generated/protocol/BloodDungeon_pb.ts';
import {
  BraidAnswerReqSchema,
  BraidChallengeReqSchema,
  BraidDrawAchieveRewardReqSchema,
  BraidDrawTreasureBoxReqSchema,
  BraidSetFormationReqSchema,
  BraidSupplyUseReqSchema,
} from '../../../generated/protocol/Braid_pb.ts';
import { HPDailyFbFightSchema, HPDailyFbMopSchema } from '../../../generated/protocol/DailyFbOpr_pb.ts';
import { HPEndlessTowerChooseSkillSchema, HPEndlessTowerReachAwardSchema } from '../../../generated/protocol/EndlessTowerOpr_pb.ts';
import { HPMainFbReachAwardSchema } from '../../../generated/protocol/MainFbOpr_pb.ts';
import { HPGetPlanesInfoSchema, HPPlanesChooseEventSchema, HPPlanesChooseSkillSchema } from '../../../generated/protocol/Planes_pb.ts';
import { HPTrialTowerMopSchema, HPTrialTowerReachAwardSchema } from '../../../generated/protocol/TrialTowerOpr_pb.ts';
import { GetRewardByIDSchema, VoyageDispatchSchema, VoyageSpeedSchema } from '../../../generated/protocol/Voyage_pb.ts';
import { code } from '../code.ts';
import { act, ask, say, waiting } from '../sender.ts';

// Main story line, daily dungeons and towers
export const SQMAIN_FB_FIGHT_C = waiting(act(code.MAIN_FB_FIGHT_C));
export const SQMAIN_FB_REACH_AWARD_C = act(code.MAIN_FB_REACH_AWARD_C, HPMainFbReachAwardSchema, 'awardId');
export const SQMAIN_FB_ON_HOOK_C = act(code.MAIN_FB_ON_HOOK_C);
export const SQMAIN_FB_QUICK_C = act(code.MAIN_FB_QUICK_C);
export const SQDAILY_FB_FIGHT_C = waiting(act(code.DAILY_FB_FIGHT_C, HPDailyFbFightSchema, 'fbType'));
export const SQDAILY_FB_MOP_C = act(code.DAILY_FB_MOP_C, HPDailyFbMopSchema, 'fbId');
export const SQTRIAL_TOWER_FIGHT_C = waiting(act(code.TRIAL_TOWER_FIGHT_C));
export const SQTRIAL_TOWER_MOP_C = act(code.TRIAL_TOWER_MOP_C, HPTrialTowerMopSchema, 'towerId');
export const SQTRIAL_TOWER_REACH_AWARD_C = act(code.TRIAL_TOWER_REACH_AWARD_C, HPTrialTowerReachAwardSchema, 'awardId');
export const SQENDLESS_TOWER_FIGHT_C = waiting(act(code.ENDLESS_TOWER_FIGHT_C));
export const SQENDLESS_TOWER_CHOOSE_SKILL_C = waiting(
  act(code.ENDLESS_TOWER_CHOOSE_SKILL_C, HPEndlessTowerChooseSkillSchema, 'skillId').answeredBy(code.ENDLESS_TOWER_FIGHT_S),
);
/** The player ends his run: nothing answers. */
export const SQENDLESS_TOWER_LEAVE = say(code.ENDLESS_TOWER_CHOOSE_SKILL_C, HPEndlessTowerChooseSkillSchema, 'skillId');
export const SQENDLESS_TOWER_REACH_AWARD_C = act(code.ENDLESS_TOWER_REACH_AWARD_C, HPEndlessTowerReachAwardSchema, 'awardId');
export const SQENDLESS_TOWER_GET_RAND_SKILL_C = ask(code.ENDLESS_TOWER_GET_RAND_SKILL_C).answeredBy(code.ENDLESS_TOWER_SKILL_PUSH_S);

// Bloodline dungeon and battlefield run
export const SQBLOOD_DUNGEON_DATA_C = ask(code.BLOOD_DUNGEON_DATA_C);
export const SQBLOOD_DUNGEON_CHALLENGE_C = waiting(act(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightReqSchema, 'dupCid'));
export const SQBLOOD_DUNGEON_DRAW_GROUP_C = act(code.BLOOD_DUNGEON_DRAW_GROUP_C, HPBloodDungeonDrawGroupBoxReqSchema, 'dupGroupCid', 'star');
export const SQPLANES_GET_INFO_C = ask(code.PLANES_GET_INFO_C, HPGetPlanesInfoSchema);
const place = (index: number, objId?: string) => ({ index, objId: objId || undefined });
export const SQPLANES_GET_EVENT_C = waiting(act(code.PLANES_GET_EVENT_C, HPPlanesChooseEventSchema, place));
/** Where nobody fights: there may be no reply, or one that doesn't tell what has become of the run. */
export const SQPLANES_PASS = waiting(act(code.PLANES_GET_EVENT_C, HPPlanesChooseEventSchema, place));
export const SQPLANES_CHOOSE_SKILL_C = act(code.PLANES_CHOOSE_SKILL_C, HPPlanesChooseSkillSchema, 'index');
export const SQPLANES_RECOVER_C = act(code.PLANES_RECOVER_C);
export const SQPLANES_GET_END_BOX_AWARD = act(code.PLANES_GET_END_BOX_AWARD);

// Floor-climbing dungeon
export const SQBRAID_DATA_C = ask(code.BRAID_DATA_C);
export const SQBRAID_FORMATION_C = waiting(act(code.BRAID_FORMATION_C, BraidSetFormationReqSchema, 'cardIds'));
export const SQBRAID_CHALLENGE_C = waiting(act(code.BRAID_CHALLENGE_C, BraidChallengeReqSchema, 'seqId'));
export const SQBRAID_USE_SUPPLY_C = act(
  code.BRAID_USE_SUPPLY_C,
  BraidSupplyUseReqSchema,
  (supplyId: number, targetType: number = 0, seqId: number = 0) => (targetType ? { supplyId, targetType, seqId } : { supplyId }),
);
export const SQBRAID_DRAW_ACHIEVE_REWARD_C = act(code.BRAID_DRAW_ACHIEVE_REWARD_C, BraidDrawAchieveRewardReqSchema, 'rewardId');
export const SQBRAID_ANSWER_C = act(code.BRAID_ANSWER_C, BraidAnswerReqSchema, 'monsterId', 'answerId');
export const SQBRAID_NEXT_MONSTER_C = act(code.BRAID_NEXT_MONSTER_C);
export const SQBRAID_DRAW_TREASURE_BOX_C = act(code.BRAID_DRAW_TREASURE_BOX_C, BraidDrawTreasureBoxReqSchema, 'monsterId');

// Timed dispatch (bounty) mode
export const SQTASK_VOYAGE_LIST_READY_C = ask(code.TASK_VOYAGE_LIST_READY_C);
export const SQTASK_VOYAGE_LIST_START_C = ask(code.TASK_VOYAGE_LIST_START_C);
export const SQTASK_VOYAGE_LIST_FINISH_C = ask(code.TASK_VOYAGE_LIST_FINISH_C);
export const SQTASK_VOYAGE_GET_REWARD_C = act(code.TASK_VOYAGE_GET_REWARD_C, GetRewardByIDSchema, 'TaskId');
export const SQTASK_VOYAGE_GET_REWARD_ALL_C = act(code.TASK_VOYAGE_GET_REWARD_ALL_C);
export const SQTASK_VOYAGE_REFRESH_FREE_C = act(code.TASK_VOYAGE_REFRESH_FREE_C);
export const SQTASK_VOYAGE_REFRESH_PROP_C = act(code.TASK_VOYAGE_REFRESH_PROP_C);
export const SQTASK_VOYAGE_REFRESH_DIAMONDS_C = act(code.TASK_VOYAGE_REFRESH_DIAMONDS_C);
export const SQTASK_VOYAGE_DISPATCH_C = waiting(act(code.TASK_VOYAGE_DISPATCH_C, VoyageDispatchSchema, 'TaskId', 'CardId'));
export const SQTASK_VOYAGE_SPEED_C = act(code.TASK_VOYAGE_SPEED_C, VoyageSpeedSchema, 'taskId');
