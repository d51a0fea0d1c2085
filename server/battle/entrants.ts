/** Who enters a battle, from the tables. */
import { find } from '../../src/config/store.ts';
import { attributesOf, PLAIN, RATE, type Sums } from '../../src/state/attributes.ts';
import { GetSkillAttr } from '../../src/state/bonuses.ts';
import type { Team } from './fight.ts';
import { ARTIFACT, Attr, type Entrant } from './fighter.ts';

interface Grown {
  pos: number;
  level: number;
  /** steps and stars that he has, not their rows */
  step: number;
  star: number;
  name?: string;
  /** tenths of a percent by attribute */
  more?: Sums;
}

/** A hero without any gear, with the skills that his step has opened. */
export function hero(
  cardId: number,
  { pos, level, step: steps, star: stars, more = {}, ...own }: Grown,
): Entrant {
  const hero = find('card', cardId)!;
  const step = find('cardSteps', hero.stepsDefId + steps)!;
  const star = find('cardStar', 100 * cardId + stars)!;
  const skills = { plain: GetSkillAttr(step, star, PLAIN), rates: GetSkillAttr(step, star, RATE) };
  return {
    cardId,
    name: own.name ?? hero.name,
    pos,
    level,
    star: stars,
    attributes: attributesOf({ hero, step, star, level, skills, others: [{ plain: {}, rates: more }] }),
    skills: star.skills.slice(0, step.skillNum).map(id => find('skills', id)!),
  };
}

/** An artifact, which fights as well as the heroes whom it follows do on average. */
export function arm(id: number, skillId: number, heroes: Entrant[]): Entrant {
  const attributes = Object.fromEntries(
    Object.values(heroes[0].attributes).map(({ attrType, attrAbs }) => {
      const sum = heroes.reduce((all, { attributes }) => all + attributes[attrType].attrValue, 0);
      const attrValue = attrType === Attr.life ? 1 : Math.round(sum / heroes.length);
      return [attrType, { attrType, attrAbs, attrValue }];
    }),
  );
  const { name } = find('artifactUnLock', id)!;
  return {
    cardId: id,
    name,
    pos: ARTIFACT,
    level: 1,
    star: 1,
    attributes,
    skills: [find('skills', skillId)!],
  };
}

/** The enemies of a stage. */
export function enemies(unitId: number): Team {
  const { name, formation, monster } = find('unit', unitId)!;
  const { posList } = find('formationData', formation)!;
  const entrants = monster.flatMap((id, place) => {
    if (!id) return [];
    const { cardId, attrAdd, ...man } = find('monsters', id)!;
    const more = Object.fromEntries(attrAdd.map(({ attrType, attrValue }) => [attrType, attrValue]));
    return [hero(cardId, { ...man, pos: posList[place], more })];
  });
  return { name, formation, entrants };
}
