import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPMainFbInfoSyncSchema, MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import {
  HPMainFbFightRetSchema,
  HPMainFbOnHookAwardRetSchema,
  HPMainFbQuickRetSchema,
  HPMainFbReachAwardRetSchema,
  HPMainFbReachAwardSchema,
} from '../../generated/protocol/MainFbOpr_pb.ts';
import type { ItemEntry } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { idleYield } from '../../src/state/idleYield.ts';
import { RIGHTS } from '../../src/state/today.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { claim, dueOn, type Way } from '../milestones.ts';
import { HOUR, MINUTE, now } from '../now.ts';
import type { Player } from '../player.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { useToday } from '../today.ts';
import { whole } from '../told.ts';
import { festivalDrops } from './exchange.ts';
import { privileges } from './info.ts';
import { did } from './task.ts';

class State {
  mainFb = create(MainFbInfoSchema, { ingFbId: 1, lastOnHookTime: BigInt(now()) });
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** the guide shows the chest of the idle fight, so it is not empty */
const IN_FIRST_CHEST = 30 * MINUTE;
const LONGEST = { right: 115, otherwise: 12 * HOUR };
/** of idling, which a quick fight brings at once */
const QUICK_MINUTES = 120;

/** Lets the time that has passed fill the chest, by whole minutes, so that the client isn't told every second. */
function idle({ mainFb, info }: Player): void {
  const past = now() - Number(mainFb.lastOnHookTime);
  if (past < MINUTE) return;
  const most = privileges(info)[LONGEST.right] || LONGEST.otherwise;
  mainFb.onHookAwardTime = Math.min(most, mainFb.onHookAwardTime + past - (past % MINUTE));
  mainFb.lastOnHookTime += BigInt(past - (past % MINUTE));
}

/** What so many minutes bring on the stage that he has reached. Of what is rare, luck decides on the last piece. */
function spoils(player: Player, minutes: number): ItemEntry[] {
  const { mainFb, info } = player;
  const things = idleYield(find('mainFb', mainFb.ingFbId)!, info.VipLevel)
    .map(thing => ({ ...thing, itemCount: Math.floor(thing.itemCount * minutes + Math.random()) }))
    .filter(({ itemCount }) => itemCount);
  return [...things, ...festivalDrops(player, minutes)];
}

const way = ({ mainFb }: Player): Way => ({
  record: mainFb,
  reached: mainFb.highFbId,
  rewards: rowsOf('mainFbReachReward').map(({ reached, award }) => ({ goal: reached, award })),
});

export default {
  state: State,

  begin({ mainFb }) {
    mainFb.onHookAwardTime = IN_FIRST_CHEST;
  },

  demo({ mainFb }) {
    Object.assign(mainFb, { ingFbId: 61, highFbId: 60, ingAwardId: 40, onHookAwardTime: 5 * HOUR });
  },

  settle: idle,

  news: [whole(code.MAIN_FB_SYNC_S, HPMainFbInfoSyncSchema, ({ mainFb }) => ({ MainFbInfo: mainFb }))],

  dots: { [RedType.RED_MAIN_FB_AWARD]: player => !!dueOn(way(player)) },

  goals: { [Goal.MAIN_FB_NUM]: ({ mainFb }) => mainFb.highFbId },

  requests: [
    rule(code.MAIN_FB_FIGHT_C, EmptySchema, player => {
      const { mainFb, info } = player;
      const stage = find('mainFb', mainFb.ingFbId)!;
      if (mainFb.highFbId >= stage.id) throw new Refusal('allCleared');
      if (info.level < stage.lvLimit) throw new Refusal('levelTooLow');
      const { isWon, battleInfo } = challenge(player, 'mainFb', enemies(stage.unitId), stage);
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
      const RewardInfo = claim(player, way(player), awardId);
      return frame(code.MAIN_FB_REACH_AWARD_S, HPMainFbReachAwardRetSchema, { RewardInfo });
    }),
  ],
} satisfies Feature;
