import { create } from '@bufbuild/protobuf';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  type DailyFbInfo,
  DailyFbInfoSchema,
  HPDailyFbInfoSyncSchema,
} from '../../generated/protocol/DailyFb_pb.ts';
import {
  HPDailyFbFightRetSchema,
  HPDailyFbFightSchema,
  HPDailyFbMopRetSchema,
  HPDailyFbMopSchema,
} from '../../generated/protocol/DailyFbOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { RIGHTS } from '../../src/state/today.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { hasFree, useToday } from '../today.ts';
import { whole } from '../told.ts';
import { did } from './task.ts';

class State {
  /** by the dungeon's type */
  dailyFb: Record<number, DailyFbInfo> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

export default {
  lock: 'dailyDungeons',
  state: State,

  begin({ dailyFb }) {
    for (const { id, type } of rowsOf('dailyFb').filter(({ id }) => id % 100 === 1)) {
      dailyFb[type] = create(DailyFbInfoSchema, { dailyFbType: type, dailyFbId: id });
    }
  },

  demo({ dailyFb }) {
    for (const dungeon of Object.values(dailyFb)) {
      dungeon.highFbId = dungeon.dailyFbId + 3;
      dungeon.dailyFbId = dungeon.highFbId + 1;
    }
  },

  news: [
    whole(code.DAILY_FB_SYNC_S, HPDailyFbInfoSyncSchema, ({ dailyFb }) => ({
      DailyFbInfo: Object.values(dailyFb),
    })),
  ],

  dots: {
    [RedType.RED_DAILY_FB]: player =>
      Object.keys(player.dailyFb).some(type => hasFree(player, 2 * Number(type) - 1, RIGHTS.daily)),
  },

  requests: [
    rule(code.DAILY_FB_FIGHT_C, HPDailyFbFightSchema, (player, { fbType }) => {
      const dungeon = player.dailyFb[fbType];
      const stage = find('dailyFb', dungeon?.dailyFbId);
      if (!stage) throw new Refusal('notFound');
      if (dungeon.highFbId >= stage.id) throw new Refusal('allCleared');
      if (stage.limitLv > player.info.level) throw new Refusal('levelTooLow');
      useToday(player, 2 * fbType - 1, RIGHTS.daily);
      did(player, Goal.DAILY_FB_NUM);
      const { isWon, battleInfo } = challenge(player, 'dailyFb', enemies(stage.unitId), stage);
      if (isWon) {
        dungeon.highFbId = stage.id;
        dungeon.dailyFbId = stage.nextId || stage.id;
      }
      return frame(code.DAILY_FB_FIGHT_S, HPDailyFbFightRetSchema, { battleInfo });
    }),

    rule(code.DAILY_FB_MOP_C, HPDailyFbMopSchema, (player, { fbId }) => {
      const stage = find('dailyFb', fbId);
      if (!stage) throw new Refusal('notFound');
      if (stage.id > player.dailyFb[stage.type].highFbId) throw new Refusal('mopLocked');
      useToday(player, 2 * stage.type - 1, RIGHTS.daily);
      did(player, Goal.DAILY_FB_NUM);
      const RewardInfo = give(player, stage.award);
      return frame(code.DAILY_FB_MOP_S, HPDailyFbMopRetSchema, { fbId, RewardInfo });
    }),
  ],
} satisfies Feature;
