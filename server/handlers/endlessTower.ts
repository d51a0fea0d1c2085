/*
 * Lets a player climb a tower in runs. The fight request opens a run in `player.run`, which
 * carries wounds and buffs from floor to floor, and `leg` fights up to three floors of it. Then
 * the client asks for an offer of buffs, and its choice starts the next leg. A defeat, the last
 * floor or a choice of 0 ends the run, whereas the floors reached stay in `endlessTower`.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  HPEndlessTowerChooseSkillSchema,
  HPEndlessTowerFightRetSchema,
  HPEndlessTowerReachAwardRetSchema,
  HPEndlessTowerReachAwardSchema,
  HPEndlessTowerSkillPushSchema,
} from '../../generated/protocol/EndlessTowerOpr_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { challenge, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { Attr } from '../battle/fighter.ts';
import { frame } from '../frame.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import { draw } from '../luck.ts';
import { claim } from '../milestones.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';

/** After so many floors the player may choose a buff. */
const LEG = 3;
const OFFERS = 3;

/** Fights the next floors; one reply tells of each. */
function leg(player: Player): Uint8Array[] {
  const { endlessTower } = player;
  const frames: Uint8Array[] = [];
  for (let isEnd = 0; !isEnd; ) {
    const floor = find('endlessTower', endlessTower.ingTowerId)!;
    // The spread passes on the run's own `lives` object, not a copy, so the wounds that a battle
    // leaves there are met again on the next floor.
    const { isWon, battleInfo } = challenge(player, 'endlessTower', enemies(floor.unit), {
      ...player.run,
      id: floor.id,
    });
    // Floor ids must follow each other without gaps, since a missing `id + 1` is taken for the
    // top.
    const isLast = !find('endlessTower', floor.id + 1);
    const isOver = Number(!isWon || isLast);
    // This floor is not yet in `frames`, hence the 1: on the third pass the length is 2 and the
    // leg ends.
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
      // At the top the floor stays put and the day's best draws level with it, which makes the
      // fight request refuse a new run.
      if (!isLast) endlessTower.ingTowerId++;
    }
    // A leg that merely ends after its three floors keeps the run, for the choice of a buff needs
    // it.
    if (isOver) player.run = undefined;
  }
  return frames;
}

/** Different kinds of buffs, the better the rarer. */
function offers(): number[] {
  const chosen: number[] = [];
  let left = rowsOf('endlessTowerBuff');
  // A draw takes its whole type out of the rest. The table therefore needs at least as many types
  // as there are offers, or the last draw would be from an empty list.
  while (chosen.length < OFFERS) {
    const { id, type } = draw(left, ({ weight }) => weight);
    chosen.push(id);
    left = left.filter(offer => offer.type !== type);
  }
  return chosen;
}

export const endlessTower: Row[] = [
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
    // The offer is kept until a choice is made, so asking again shows the same buffs and not a new
    // draw.
    if (!run.offered.length) run.offered = offers();
    const CardStateData = teamFor(player, 'endlessTower').entrants.flatMap(
      ({ id, heroId, level, star, pos, attributes }) => {
        const hpMax = attributes[Attr.life].attrValue;
        // A hero without an entry in `lives` is unhurt. One with 0 stays at 0, as `??` replaces
        // only what is missing. Entrants without a `heroId` are left out.
        return heroId ? [{ cardId: id, lv: level, star, pos, hpMax, hp: run.lives[heroId] ?? hpMax }] : [];
      },
    );
    const skillIds = run.offered;
    return frame(code.ENDLESS_TOWER_SKILL_PUSH_S, HPEndlessTowerSkillPushSchema, { skillIds, CardStateData });
  }),

  // the run goes on, or ends with 0
  rule(code.ENDLESS_TOWER_CHOOSE_SKILL_C, HPEndlessTowerChooseSkillSchema, (player, { skillId }) => {
    const { run } = player;
    if (!skillId) player.run = undefined;
    // Neither the end of a run nor a choice without one gets a reply.
    if (!run || !skillId) return;
    const boon = run.offered.includes(skillId) && find('endlessTowerBuff', skillId);
    if (!boon) throw new Refusal('failed');
    run.boons.push({ whom: 'friends', buffId: boon.buffId, rounds: boon.round, chance: 100 });
    // With the offer emptied the same buffs cannot be chosen twice, and the next request draws new
    // ones.
    run.offered = [];
    return leg(player);
  }),

  rule(code.ENDLESS_TOWER_REACH_AWARD_C, HPEndlessTowerReachAwardSchema, (player, { awardId }) => {
    const RewardInfo = claim(player, 'endlessTower', awardId);
    return frame(code.ENDLESS_TOWER_REACH_AWARD_S, HPEndlessTowerReachAwardRetSchema, { RewardInfo });
  }),
];
