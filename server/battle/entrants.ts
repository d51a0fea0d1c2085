/** Who enters a battle, from the tables. */
import type { AttrEntry } from '../../src/config/parse.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { Attr, attributesOf, PLAIN, RATE, type Sums } from '../../src/state/attributes.ts';
import { GetSkillAttr } from '../../src/state/bonuses.ts';
import { ARTIFACT } from '../../src/state/lineups.ts';
import type { Team } from './Battle.ts';
import type { Entrant, Skill } from './fighter.ts';

/** The skills that a hero's step has opened. */
export const skillsOf = ({ skills }: RowOf<'cardStar'>, { skillNum }: RowOf<'cardSteps'>): Skill[] =>
  skills.slice(0, skillNum).map(id => find('skills', id)!);

interface Grown {
  pos: number;
  level: number;
  /** how many steps and stars he has */
  step: number;
  star: number;
  name?: string;
  /** tenths of a percent by attribute */
  more?: Sums;
}

/** A hero without any gear. */
export function hero(id: number, { pos, level, more = {}, ...grown }: Grown): Entrant {
  const hero = find('card', id)!;
  const step = find('cardSteps', hero.stepsDefId + grown.step)!;
  const star = find('cardStar', 100 * id + grown.star)!;
  const skills = { plain: GetSkillAttr(step, star, PLAIN), rates: GetSkillAttr(step, star, RATE) };
  return {
    id,
    name: grown.name ?? hero.name,
    pos,
    level,
    star: grown.star,
    attributes: attributesOf({ hero, step, star, level, skills, others: [{ plain: {}, rates: more }] }),
    skills: skillsOf(star, step),
  };
}

/** Raises attributes by plain values or tenths of a percent. */
export function raise(entrant: Entrant, bonuses: (AttrEntry & { attrAbs?: number })[]): Entrant {
  const attributes = { ...entrant.attributes };
  for (const { attrType, attrAbs = RATE, attrValue } of bonuses) {
    const former = attributes[attrType];
    const share = attrType <= Attr.speed ? (former.attrValue * attrValue) / 1000 : attrValue / 10;
    const more = attrAbs === PLAIN ? attrValue : share;
    attributes[attrType] = { ...former, attrValue: Math.floor(former.attrValue + more) };
  }
  return { ...entrant, attributes };
}

/** Heroes of one camp, or one of each, are stronger together. */
export function united(heroes: Entrant[]): Entrant[] {
  const camps = heroes.map(({ id }) => find('card', id)!.camp);
  const bonuses = rowsOf('formation').filter(({ camp, num }) =>
    camp ? camps.filter(one => one === camp).length === num : new Set(camps).size === num,
  );
  return heroes.map(hero =>
    raise(
      hero,
      bonuses.flatMap(({ attrAdd }) => attrAdd),
    ),
  );
}

/** An artifact, which strikes as hard as the best of its heroes. */
export function arm(id: number, skillId: number, heroes: Entrant[]): Entrant {
  const attack = ({ attributes }: Entrant) => attributes[Attr.attack].attrValue;
  const best = heroes.reduce((best, hero) => (attack(hero) > attack(best) ? hero : best));
  const life = { ...best.attributes[Attr.life], attrValue: 1 };
  return {
    ...best,
    id,
    heroId: undefined,
    name: find('artifactUnLock', id)!.name,
    pos: ARTIFACT,
    attributes: { ...best.attributes, [Attr.life]: life },
    skills: [find('skills', skillId)!],
    life: 1,
  };
}

/** The enemies of a stage. */
export function enemies(unitId: number): Team {
  const { name, formation, monster } = find('unit', unitId)!;
  const { posList } = find('formationData', formation)!;
  const men = monster.flatMap((id, place) => {
    if (!id) return [];
    const { cardId, attrAdd, ...man } = find('monsters', id)!;
    const more = Object.fromEntries(attrAdd.map(({ attrType, attrValue }) => [attrType, attrValue]));
    return [hero(cardId, { ...man, pos: posList[place], more })];
  });
  return { name, formation, entrants: united(men) };
}
