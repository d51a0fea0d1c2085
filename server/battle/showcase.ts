import {
  type BattleInfo,
  type BattleInfo_Person,
  BattleInfoSchema,
  battleType,
} from '../../generated/protocol/Battle_pb.ts';
import { find } from '../../src/config/store.ts';
import { decodeMessage, encodeMessage } from '../../src/protocol/message.ts';
import type { Team } from './Battle.ts';
import { arm, hero } from './entrants.ts';
import { fight } from './fight.ts';

/** Heroes who together can do all that a battle can show, by their places on the grid. */
const OURS = { 1: 20505, 3: 20501, 4: 20402, 6: 30403, 8: 20504 };
const THEIRS = { 2: 50401, 4: 30504, 6: 50504, 7: 40503, 9: 40502 };

function team(name: string, formation: number, places: Record<number, number>, artifact: number): Team {
  const grown = { level: 120, step: 5, star: 8 };
  const heroes = Object.entries(places).map(([pos, id]) => hero(id, { ...grown, pos: Number(pos) }));
  const { relevanceSkillIds } = find('artifactSkillUp', 1000 * artifact + 5)!;
  return { name, formation, entrants: [...heroes, arm(artifact, relevanceSkillIds, heroes)] };
}

/** Seven kinds of actions, twenty effects, six ways in which skills move, and two buffs that share an icon. */
export const EVERYTHING = 7 + 20 + 6 + 1;

function hasAlike({ buffInfo }: BattleInfo_Person): boolean {
  return new Set(buffInfo.map(({ buffId }) => find('buffs', buffId)!.showId)).size < buffInfo.length;
}

/** How many of them a record has. */
export function variety({ battleData }: Pick<BattleInfo, 'battleData'>): number {
  const kinds = battleData!.actions.flatMap(({ type, skillId, active, passive }) => [
    `action ${type}`,
    ...(skillId ? [`movement ${find('skills', skillId)!.actionType}`] : []),
    ...[active, ...passive].flatMap(person => (person?.effect ? [`effect ${person.effect.effectType}`] : [])),
    ...(passive.some(hasAlike) ? ['alike'] : []),
  ]);
  return new Set(kinds).size;
}

/** The main line's stage that the screen names. */
const STAGE = 15;

/** A battle in which everything happens that a battle can show, for tests and pictures. It is always the same. */
export function showcase(): BattleInfo {
  for (let seed = 1; seed < 100; seed++) {
    const teams = [team('刘备', 2, OURS, 5), team('蚩尤', 1, THEIRS, 3)] as const;
    const { record } = fight(...teams, battleType.MAIN_FB, seed);
    const battle = decodeMessage(
      BattleInfoSchema,
      encodeMessage(BattleInfoSchema, { ...record, mapId: STAGE }),
    );
    if (variety(battle) === EVERYTHING) return battle;
  }
  throw new Error('these heroes no longer show everything');
}
