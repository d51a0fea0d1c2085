import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  EndlessTowerInfoSchema,
  HPEndlessTowerInfoSyncSchema,
} from '../../generated/protocol/EndlessTower_pb.ts';
import {
  HPEndlessTowerChooseSkillSchema,
  HPEndlessTowerFightRetSchema,
  HPEndlessTowerReachAwardRetSchema,
  HPEndlessTowerReachAwardSchema,
  HPEndlessTowerSkillPushSchema,
} from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import type { Gift } from '../../src/config/tables/heroes.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { Attr } from '../../src/state/attributes.ts';
import { everybody } from '../accounts.ts';
import { challenge, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw } from '../luck.ts';
import { claim, dueOn, type Way } from '../milestones.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { whole } from '../told.ts';
import { proclaim } from './chat.ts';
import { did } from './task.ts';

/** Floors that are fought without a rest. */
interface Run {
  /** what each hero has left of his life */
  lives: Record<string, number>;
  /** the buffs that were chosen on the way */
  boons: Gift[];
  /** the buffs on offer */
  offered: number[];
}

class State {
  endlessTower = create(EndlessTowerInfoSchema, { ingTowerId: 1 });
  /** his run there, while it goes on */
  run?: Run;
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** After so many floors the player may choose a buff. */
const LEG = 3;
const OFFERS = 3;

const way = ({ endlessTower }: Player): Way => ({
  record: endlessTower,
  reached: endlessTower.dayHighTowerId,
  rewards: rowsOf('endlessTowerReachReward').map(({ floor, items }) => ({ goal: floor, award: items })),
});

/** Fights the next floors; one reply tells of each. */
function leg(player: Player): Uint8Array[] {
  const { endlessTower } = player;
  const former = endlessTower.highTowerId;
  const frames: Uint8Array[] = [];
  for (let isEnd = 0; !isEnd; ) {
    const floor = find('endlessTower', endlessTower.ingTowerId)!;
    const { isWon, battleInfo } = challenge(player, 'endlessTower', enemies(floor.unit), {
      ...player.run,
      id: floor.id,
    });
    const isLast = !find('endlessTower', floor.id + 1);
    const isOver = Number(!isWon || isLast);
    isEnd = Number(isOver || frames.length + 1 === LEG);
    frames.push(
      frame(code.ENDLESS_TOWER_FIGHT_S, HPEndlessTowerFightRetSchema, {
        towerId: floor.id,
        battleInfo,
        isOver,
        isEnd,
      }),
    );
    if (isWon) {
      endlessTower.highTowerId = Math.max(endlessTower.highTowerId, floor.id);
      endlessTower.dayHighTowerId = Math.max(endlessTower.dayHighTowerId, floor.id);
      if (!isLast) endlessTower.ingTowerId++;
    }
    if (isOver) player.run = undefined;
  }
  const { highTowerId } = endlessTower;
  const rivals = everybody().filter(other => other !== player);
  if (highTowerId > former && rivals.every(other => other.endlessTower.highTowerId < highTowerId))
    proclaim('clearedEndless', player.info.name, highTowerId);
  return frames;
}

/** Different kinds of buffs, the better the rarer. */
function offers(): number[] {
  const chosen: number[] = [];
  let left = rowsOf('endlessTowerBuff');
  while (chosen.length < OFFERS) {
    const { id, type } = draw(left, ({ weight }) => weight);
    chosen.push(id);
    left = left.filter(offer => offer.type !== type);
  }
  return chosen;
}

export default {
  lock: 'endlessTower',
  state: State,

  demo({ endlessTower }) {
    Object.assign(endlessTower, { highTowerId: 88, dayHighTowerId: 81, ingTowerId: 82, ingAwardId: 60 });
  },

  // each day begins below; what a floor pays it pays once, to who comes there on that day
  newDay(player) {
    Object.assign(player.endlessTower, { dayHighTowerId: 0, ingTowerId: 1 });
  },

  news: [
    whole(code.ENDLESS_TOWER_SYNC_S, HPEndlessTowerInfoSyncSchema, ({ endlessTower }) => ({
      EndlessTowerInfo: endlessTower,
    })),
  ],

  dots: { [RedType.RED_ENDLESS_TOWER_AWARD]: player => !!dueOn(way(player)) },

  goals: { [Goal.ENDLESS_ID]: ({ endlessTower }) => endlessTower.highTowerId },

  requests: [
    rule(code.ENDLESS_TOWER_FIGHT_C, EmptySchema, player => {
      const { dayHighTowerId, ingTowerId } = player.endlessTower;
      if (dayHighTowerId >= ingTowerId) throw new Refusal('allCleared');
      player.run = { lives: {}, boons: [], offered: [] };
      did(player, Goal.ENDLESS_TOWER_FIGHT);
      return leg(player);
    }),

    rule(code.ENDLESS_TOWER_GET_RAND_SKILL_C, EmptySchema, player => {
      const { run } = player;
      if (!run) throw new Refusal('notFound');
      if (!run.offered.length) run.offered = offers();
      const CardStateData = teamFor(player, 'endlessTower').entrants.flatMap(
        ({ id, heroId, level, star, pos, attributes }) => {
          const hpMax = attributes[Attr.life].attrValue;
          return heroId ? [{ cardId: id, lv: level, star, pos, hpMax, hp: run.lives[heroId] ?? hpMax }] : [];
        },
      );
      const skillIds = run.offered;
      return frame(code.ENDLESS_TOWER_SKILL_PUSH_S, HPEndlessTowerSkillPushSchema, {
        skillIds,
        CardStateData,
      });
    }),

    // the run goes on, or ends with 0
    rule(code.ENDLESS_TOWER_CHOOSE_SKILL_C, HPEndlessTowerChooseSkillSchema, (player, { skillId }) => {
      const { run } = player;
      if (!skillId) {
        player.run = undefined;
        return;
      }
      if (!run) throw new Refusal('notFound');
      const boon = run.offered.includes(skillId) && find('endlessTowerBuff', skillId);
      if (!boon) throw new Refusal('failed');
      run.boons.push({ whom: 'friends', buffId: boon.buffId, rounds: boon.round, chance: 100 });
      run.offered = [];
      return leg(player);
    }),

    rule(code.ENDLESS_TOWER_REACH_AWARD_C, HPEndlessTowerReachAwardSchema, (player, { awardId }) => {
      const RewardInfo = claim(player, way(player), awardId);
      return frame(code.ENDLESS_TOWER_REACH_AWARD_S, HPEndlessTowerReachAwardRetSchema, { RewardInfo });
    }),
  ],
} satisfies Feature;
