/*
 * Fights whole battles with enemies from the tables and holds their records against rules that
 * don't depend on luck. flaw starts from the lives in `character`, applies the effects of the
 * actions one after another and answers with the first contradiction, or undefined. The tests feed
 * it many stages and the showcase; two more check that neither side is favoured and that a seed
 * settles a battle.
 */
import { expect, test } from 'vitest';
import {
  actionType as Action,
  type BattleInfo,
  battleType,
  effectType as Effect,
} from '../../generated/protocol/Battle_pb.ts';
import { find, loadTables } from '../../src/config/store.ts';
import { packTables } from '../../tools/data.ts';
import { enemies } from './entrants.ts';
import { fight } from './fight.ts';
import { EVERYTHING, showcase, variety } from './showcase.ts';

loadTables(await packTables());

/**
 * Effects whose value is added to a life. What stands in neither this list nor the next is
 * subtracted, so a new kind of healing has to be entered here.
 */
const GAINS: number[] = [
  Effect.EFFECT_SKILL_RECOVERHP,
  Effect.EFFECT_BUFF_RECOVERHP,
  Effect.EFFECT_SKILL_RESURGENCE,
  Effect.EFFECT_BUFF_RESURGENCE,
  Effect.EFFECT_SUCK_HP,
];
const CHANGES_NOTHING: number[] = [Effect.EFFECT_MISS, Effect.EFFECT_HURT_RESIST];

/** Follows a record as a client does, and answers with the first thing in it that can't be. */
function flaw({
  battleData,
  battleRound,
  fightResult,
}: Pick<BattleInfo, 'battleData' | 'battleRound' | 'fightResult'>): string | undefined {
  const { character, actions } = battleData!;
  const key = ({ type, pos }: { type: number; pos: number }) => 10 * type + pos;
  const full = new Map(character.map(fighter => [key(fighter), Number(fighter.hp)]));
  const life = new Map(character.map(fighter => [key(fighter), Number(fighter.curHp)]));
  if (character.some(({ curHp }) => !curHp)) return 'a dead man who comes to fight';
  let round = 1;
  for (const [i, action] of actions.entries()) {
    const { type, active, passive, skillId, costTime } = action;
    const tell = (what: string) => `${what} in action ${i}, ${Action[type]}`;
    if (action.round < round || action.round > battleRound) return tell('a wrong round');
    round = action.round;
    if (!costTime) return tell('no time');
    if (active) {
      // `active` shows him before he acts, so it must equal what the earlier actions have left.
      if (Number(active.hp) !== life.get(key(active))) return tell('another life of who acts');
      const isLast = skillId && find('skills', skillId)!.when === 'death';
      if (!active.hp && !isLast) return tell('a dead man who acts');
    }
    for (const person of passive) {
      const { effectType, effectValue = 0 } = person.effect!;
      const former = life.get(key(person))!;
      const comesBack =
        effectType === Effect.EFFECT_SKILL_RESURGENCE || effectType === Effect.EFFECT_BUFF_RESURGENCE;
      // Coming back and having no life must go together: a blow at life 0 is a flaw, and so is a
      // resurgence at life 50.
      if (comesBack !== !former) return tell('a dead man who is touched, or a living one who comes back');
      const change = CHANGES_NOTHING.includes(effectType)
        ? 0
        : GAINS.includes(effectType)
          ? effectValue
          : -effectValue;
      // A blow of 50 at a life of 30 leaves 0, but gains aren't capped: 90 of 100 plus 20 makes
      // 110 and is reported, so a record has to give the life really gained.
      const now = Math.max(0, former + change);
      if (Number(person.hp) !== now || now > full.get(key(person))!)
        return tell('a life that does not add up');
      if (person.buffInfo.some(({ buffRound }) => buffRound < 1)) return tell('a buff that has ended');
      life.set(key(person), now);
    }
  }
  const stands = (side: number) =>
    character.some(({ type, pos }) => type === side && pos < 10 && life.get(10 * side + pos));
  // A win for side 1 needs side 2 to have nobody standing; if time runs out with both on their
  // feet, the result must be 0.
  if (fightResult !== Number(!stands(2))) return 'the wrong winner';
  return stands(1) && stands(2) && battleRound < 15 ? 'no end' : undefined;
}

test('nothing happens in a battle that could not, and each ends in time', () => {
  for (let stage = 1; stage <= 100; stage++) {
    // each against its like, and against the lords, whose heroes are of all kinds
    for (const foes of [10_000 + stage, 90_001 + (stage % 40)]) {
      // The stage doubles as the seed, so a battle that fails can be fought again exactly.
      const { record } = fight(enemies(10_000 + stage), enemies(foes), battleType.MAIN_FB, stage);
      expect([stage, foes, flaw(record as never)]).toEqual([stage, foes, undefined]);
    }
  }
});

test('of two equal teams neither is favoured', () => {
  let wins = 0;
  for (let seed = 0; seed < 300; seed++) {
    const team = enemies(10_001 + (seed % 100));
    wins += Number(fight(team, team, battleType.MAIN_FB, seed).isWon);
  }
  // Passes from 121 to 179 wins. The seeds are fixed, so the sample is the same in each run.
  expect(Math.abs(wins - 150)).toBeLessThan(30);
});

test('the showcase has everything, and is sound', () => {
  const record = showcase();
  expect(variety(record)).toBe(EVERYTHING);
  expect(flaw(record)).toBeUndefined();
});

test('the same seed gives the same battle, another one another', () => {
  const once = (seed: number) => fight(enemies(10_030), enemies(10_031), battleType.MAIN_FB, seed).record;
  expect(once(1)).toEqual(once(1));
  expect(once(1)).not.toEqual(once(2));
});
