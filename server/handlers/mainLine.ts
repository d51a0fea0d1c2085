import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  HPMainFbFightRetSchema,
  HPMainFbOnHookAwardRetSchema,
  HPMainFbQuickRetSchema,
  HPMainFbReachAwardRetSchema,
  HPMainFbReachAwardSchema,
} from '../../generated/protocol/MainFbOpr_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { frame } from '../frame.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import { spoils } from '../idling.ts';
import { claim } from '../milestones.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { RIGHTS, useToday } from '../today.ts';

const MINUTE = 60;
/** of idling, which a quick fight brings at once */
const QUICK_MINUTES = 120;

export const mainLine: Row[] = [
  rule(code.MAIN_FB_FIGHT_C, EmptySchema, player => {
    const { mainFb, info } = player;
    const stage = find('mainFb', mainFb.ingFbId)!;
    if (mainFb.highFbId >= stage.id) throw new Refusal('allCleared');
    if (info.level < stage.lvLimit) throw new Refusal('levelTooLow');
    const { isWon, battleInfo } = challenge(player, 'mainLine', enemies(stage.unitId), stage);
    if (isWon) {
      mainFb.highFbId = stage.id;
      if (find('mainFb', stage.id + 1)) mainFb.ingFbId++;
    }
    return frame(code.MAIN_FB_FIGHT_S, HPMainFbFightRetSchema, { battleInfo });
  }),

  rule(code.MAIN_FB_ON_HOOK_C, EmptySchema, player => {
    const { mainFb } = player;
    const minutes = Math.floor(mainFb.onHookAwardTime / MINUTE);
    if (!minutes) throw new Refusal('notReached');
    mainFb.onHookAwardTime = 0;
    const RewardInfo = give(player, spoils(player, minutes));
    return frame(code.MAIN_FB_ON_HOOK_S, HPMainFbOnHookAwardRetSchema, { RewardInfo });
  }),

  rule(code.MAIN_FB_QUICK_C, EmptySchema, player => {
    useToday(player, NumDataType.MAIN_FB_QUICK, RIGHTS.quick);
    did(player, Goal.QUICK_FIGHT);
    const RewardInfo = give(player, spoils(player, QUICK_MINUTES));
    return frame(code.MAIN_FB_QUICK_S, HPMainFbQuickRetSchema, { RewardInfo });
  }),

  // `awardId` is the stage that was to be reached
  rule(code.MAIN_FB_REACH_AWARD_C, HPMainFbReachAwardSchema, (player, { awardId }) => {
    const RewardInfo = claim(player, 'mainFb', awardId);
    return frame(code.MAIN_FB_REACH_AWARD_S, HPMainFbReachAwardRetSchema, { RewardInfo });
  }),
];
