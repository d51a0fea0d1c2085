/*
 * Lets a player climb a tower floor by floor, sweep floors he has cleared and take rewards for the
 * height he reached. `ingId` is the floor he fights next and `highFbId` the highest he has
 * cleared; a won fight moves both. Sweeps, dots, goals and rewards for height all go by
 * `highFbId`.
 */
import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPTrialTowerInfoSyncSchema, TrialTowerInfoSchema } from '../../generated/protocol/TrialTower_pb.ts';
import {
  HPTrialTowerFightRetSchema,
  HPTrialTowerMopRetSchema,
  HPTrialTowerMopSchema,
  HPTrialTowerReachAwardRetSchema,
  HPTrialTowerReachAwardSchema,
} from '../../generated/protocol/TrialTowerOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { RIGHTS } from '../../src/state/today.ts';
import { everybody } from '../accounts.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { claim, dueOn, type Way } from '../milestones.ts';
import type { Player } from '../player.ts';
import { give } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { hasFree, useToday } from '../today.ts';
import { whole } from '../told.ts';
import { proclaim } from './chat.ts';
import { did } from './task.ts';

class State {
  trialTower = create(TrialTowerInfoSchema, { ingId: 1 });
}
declare module '../player.ts' {
  interface Player extends State {}
}

/**
 * `record` is the player's own tower object, not a copy, while `reached` is the number at the time
 * of the call. So this is made anew for each use and not kept.
 */
const way = ({ trialTower }: Player): Way => ({
  record: trialTower,
  reached: trialTower.highFbId,
  rewards: rowsOf('trialTowerReachReward').map(({ floor, award }) => ({ goal: floor, award })),
});

export default {
  lock: 'trialTower',
  state: State,

  demo({ trialTower }) {
    Object.assign(trialTower, { ingId: 451, highFbId: 450, ingAwardId: 350 });
  },

  news: [
    whole(code.TRIAL_TOWER_SYNC_S, HPTrialTowerInfoSyncSchema, ({ trialTower }) => ({
      TrialTowerInfo: trialTower,
    })),
  ],

  dots: {
    [RedType.RED_TRIAL_TOWER_AWARD]: player => !!dueOn(way(player)),
    // Before the first floor is cleared every sweep would be refused as locked, so free ones alone
    // don't light the dot.
    [RedType.RED_TRIAL_TOWER_MOP]: player =>
      player.trialTower.highFbId > 0 && hasFree(player, NumDataType.TRIAL_TOWER, RIGHTS.trialSweep),
  },

  goals: { [Goal.TRIAL_TOWER_ID]: ({ trialTower }) => trialTower.highFbId },

  requests: [
    rule(code.TRIAL_TOWER_FIGHT_C, EmptySchema, player => {
      const { trialTower } = player;
      const { id, unitId, firstAward, passAward, nextId } = find('trialTower', trialTower.ingId)!;
      // This holds at the top, where `ingId` stays on the floor just cleared. With `ingId` 451 and
      // `highFbId` 450 the fight goes on.
      if (trialTower.highFbId >= id) throw new Refusal('allCleared');
      // Stands before the fight, so a lost one counts too.
      did(player, Goal.TRIAL_TOWER_FIGHT);
      // The fight is given both awards; a sweep pays `passAward` alone.
      const award = [...firstAward, ...passAward];
      const { isWon, battleInfo } = challenge(player, 'trialTower', enemies(unitId), { id, award });
      if (isWon) {
        // Must be asked before his own record moves, or he could count himself among those who
        // have cleared the floor.
        const isFirst = everybody().every(other => other.trialTower.highFbId < id);
        if (isFirst) proclaim('clearedTower', player.info.name, id);
        // The last floor has no next one, so `ingId` stays on it and the check above refuses
        // another fight.
        Object.assign(trialTower, { highFbId: id, ingId: nextId || id });
      }
      return frame(code.TRIAL_TOWER_FIGHT_S, HPTrialTowerFightRetSchema, { battleInfo });
    }),

    rule(code.TRIAL_TOWER_MOP_C, HPTrialTowerMopSchema, (player, { towerId }) => {
      const floor = find('trialTower', towerId);
      if (!floor) throw new Refusal('notFound');
      // The highest cleared floor may be swept itself: with 7 cleared, 7 passes and 8 is locked.
      if (towerId > player.trialTower.highFbId) throw new Refusal('mopLocked');
      // Comes after the checks, so that a refused sweep uses up none of the day's, and before the
      // reward, so that nothing is paid once none are left.
      useToday(player, NumDataType.TRIAL_TOWER, RIGHTS.trialSweep);
      const RewardInfo = give(player, floor.passAward);
      return frame(code.TRIAL_TOWER_MOP_S, HPTrialTowerMopRetSchema, { RewardInfo });
    }),

    // `awardId` is the floor that was to be reached
    rule(code.TRIAL_TOWER_REACH_AWARD_C, HPTrialTowerReachAwardSchema, (player, { awardId }) => {
      const RewardInfo = claim(player, way(player), awardId);
      return frame(code.TRIAL_TOWER_REACH_AWARD_S, HPTrialTowerReachAwardRetSchema, { RewardInfo });
    }),
  ],
} satisfies Feature;
