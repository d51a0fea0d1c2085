/*
 * Runs the fights of the daily dungeons, the trial tower and the bloodline dungeon. A fight looks
 * up its stage in the config, refuses what is closed or already cleared, lets `challenge` meet the
 * stage's enemies, and moves the player's progress on only after a win. The checks stand before
 * `useToday` and `did`, so that a refused request leaves no trace in the day's uses or the goals.
 * Awards go into the battle as its terms, and the reply carries the battle.
 */
import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  BloodDungeonDataSchema,
  BloodDungeonDupNodeItemSchema,
  HPBloodDungeonFightReqSchema,
  HPBloodDungeonFightResSchema,
} from '../../generated/protocol/BloodDungeon_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { HPDailyFbFightRetSchema, HPDailyFbFightSchema } from '../../generated/protocol/DailyFbOpr_pb.ts';
import {
  HPTrialTowerFightRetSchema,
  HPTrialTowerReachAwardRetSchema,
  HPTrialTowerReachAwardSchema,
} from '../../generated/protocol/TrialTowerOpr_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { frame } from '../frame.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import { claim } from '../milestones.ts';
import { Refusal } from '../refusal.ts';
import { RIGHTS, useToday } from '../today.ts';

/**
 * Stage ids run on from here without gaps, so the number of stages won tells which is the highest
 * open one.
 */
const FIRST_STAGE = 10_001;

/** The stars of the bloodline dungeon, by the type of their condition; its number is the limit. */
const STARS: Record<number, (limit: number, fallen: number, rounds: number) => boolean> = {
  // Met by any battle, but the stars of a lost one are dropped further down.
  1: () => true,
  2: (limit, fallen) => fallen <= limit,
  3: (limit, _, rounds) => rounds <= limit,
};

export const dungeons: Row[] = [
  rule(code.DAILY_FB_FIGHT_C, HPDailyFbFightSchema, (player, { fbType }) => {
    const dungeon = player.dailyFb[fbType];
    const stage = find('dailyFb', dungeon?.dailyFbId);
    if (!stage) throw new Refusal('notFound');
    // After the last stage `dailyFbId` stays where it is, and so the best stage catches up with
    // it. That is how a finished dungeon is known.
    if (dungeon.highFbId >= stage.id) throw new Refusal('allCleared');
    if (stage.limitLv > player.info.level) throw new Refusal('levelTooLow');
    // The types fall on odd numbers: 1 gives 1, 2 gives 3, 3 gives 5.
    useToday(player, 2 * fbType - 1, RIGHTS.daily);
    did(player, Goal.DAILY_FB_NUM);
    const { isWon, battleInfo } = challenge(player, 'daily', enemies(stage.unitId), stage);
    if (isWon) {
      dungeon.highFbId = stage.id;
      dungeon.dailyFbId = stage.nextId || stage.id;
    }
    return frame(code.DAILY_FB_FIGHT_S, HPDailyFbFightRetSchema, { battleInfo });
  }),

  rule(code.TRIAL_TOWER_FIGHT_C, EmptySchema, player => {
    const { trialTower } = player;
    const { id, unitId, firstAward, passAward, nextId } = find('trialTower', trialTower.ingId)!;
    if (trialTower.highFbId >= id) throw new Refusal('allCleared');
    did(player, Goal.TRIAL_TOWER_FIGHT);
    const award = [...firstAward, ...passAward];
    const { isWon, battleInfo } = challenge(player, 'trialTower', enemies(unitId), { id, award });
    // On the last floor `ingId` stays at `id`, so that the next request meets the refusal above.
    if (isWon) Object.assign(trialTower, { highFbId: id, ingId: nextId || id });
    return frame(code.TRIAL_TOWER_FIGHT_S, HPTrialTowerFightRetSchema, { battleInfo });
  }),

  // `awardId` is the floor that was to be reached
  rule(code.TRIAL_TOWER_REACH_AWARD_C, HPTrialTowerReachAwardSchema, (player, { awardId }) => {
    const RewardInfo = claim(player, 'trialTower', awardId);
    return frame(code.TRIAL_TOWER_REACH_AWARD_S, HPTrialTowerReachAwardRetSchema, { RewardInfo });
  }),

  rule(code.BLOOD_DUNGEON_DATA_C, EmptySchema, ({ bloodDungeon }) =>
    frame(code.BLOOD_DUNGEON_DATA_C, BloodDungeonDataSchema, { status: 1, playerInfo: bloodDungeon }),
  ),

  // whoever has won a stage may fight there as often as he likes, for the stars that he lacks
  rule(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightReqSchema, (player, { dupCid }) => {
    const { nodes, remainTimes, maxTimes } = player.bloodDungeon;
    const stage = find('bloodDungeon', dupCid);
    const former = nodes.find(node => node.dupCid === dupCid);
    if (!stage) throw new Refusal('notFound');
    // With two stages won, 10,003 is the highest that is open.
    if (dupCid > FIRST_STAGE + nodes.length) throw new Refusal('stageLocked');
    if (!former && !remainTimes) throw new Refusal('noTimesLeft');
    // The award is for the first win alone; later fights are for stars.
    const award = former ? [] : stage.passAward;
    const { isWon, battleInfo, fighters } = challenge(player, 'bloodline', enemies(stage.unitId), { award });
    const fallen = fighters.filter(({ side, isAlive }) => side === 1 && !isAlive).length;
    // Each part is a star and the id of its condition, as in `1_101,2_203`. The condition's row
    // gives the type of the test, and the last two digits of the id are the limit: 203, if of type
    // 2, allows 3 fallen heroes.
    const stars = stage.condition.split(',').flatMap(condition => {
      const [star, id] = condition.split('_').map(Number);
      return STARS[find('bloodContidtion', id)!.type](id % 100, fallen, battleInfo.battleRound) ? [star] : [];
    });
    // A defeat costs an attempt too, as long as the stage has not been won.
    if (!former) player.bloodDungeon.remainTimes--;
    // Stars add up over several wins: 1 and 2, then 2 and 3, make 1, 2 and 3.
    if (former && isWon) former.stars = [...new Set([...former.stars, ...stars])];
    else if (isWon) nodes.push(create(BloodDungeonDupNodeItemSchema, { dupCid, stars }));
    const nodeItem = isWon ? { dupCid, stars } : undefined;
    const { RewardInfo: rewardInfo } = battleInfo;
    return frame(code.BLOOD_DUNGEON_CHALLENGE_C, HPBloodDungeonFightResSchema, {
      ...{ battleInfo, rewardInfo, nodeItem, maxTimes },
      remainTimes: player.bloodDungeon.remainTimes,
    });
  }),
];
