import { levels } from './computed/heroes.ts';
import { type Cells, plain, rows } from './rows.ts';
import { strength } from './strength.ts';

/**
 * How hard something is, is told everywhere as a stage of the main line, 1 to 100 and beyond. Here are the level
 * of the enemies there, and the power that it takes to beat them: a new player brings about 2600, stage 30 is
 * an hour's play, 60 takes a week, 75 a month, and the last ones half a year.
 */
const levelAt = (hardness: number) =>
  Math.min(levels.rows.length, 1 + Math.round(hardness ** 2 / 60 + hardness / 3));
export const powerAt = (hardness: number): number =>
  Number((1300 + 30 * hardness + 8.6 * hardness ** 2).toPrecision(3));

/** From the first row to the last: shields, blades, advisers, healers. */
const CLASSES = [3, 2, 4, 5];
const rank = (man: Cells<'monsters'>) => CLASSES.indexOf(Number(man.type));
const FIRST_BEHIND = CLASSES.indexOf(4);

/**
 * Lines up the enemies of a mode. "吕布" is that hero, "程远志=唐周" a man of his own name who fights like 唐周.
 * The leader comes first and is worth two of his men. All have the steps and stars that their level takes, and
 * are raised or lowered until they are as strong as they should be.
 */
export function enemies(mode: number) {
  const { heroes, powerWith } = strength();
  const formations = plain('formationData');
  const known = new Map<string, Cells<'monsters'>>();
  const monsters: Cells<'monsters'>[] = [];
  const units: Cells<'unit'>[] = [];

  /** Who is as strong as another of his name is the same man, however many line-ups he joins. */
  function fighter(called: string, hardness: number, power: number, isBoss: number): Cells<'monsters'> {
    const key = `${called} ${hardness} ${power}`;
    const before = known.get(key);
    if (before) return before;

    const [name, like = name] = called.split('=');
    const hero = heroes.get(like);
    if (!hero) throw new Error(`no hero is called ${like}`);
    const level = levelAt(hardness);
    const { needStepsNum, needStarNum } = levels.rows[level - 1];
    const star = Math.min(hero.maxStar, Math.max(hero.initStar, Number(needStarNum)));
    const grown = { level, step: Number(needStepsNum), star };
    const bare = powerWith(hero, grown);
    const more = Math.round((100 * (power - bare)) / (powerWith(hero, grown, 1000) - bare)) * 10;

    const { id: cardId, type, camp } = hero;
    const attrAdd = [201, 202, 203].map(id => `${id}_2_${more}`).join();
    const id = 100_000 * mode + monsters.length + 1;
    const man = { id, cardId, name, type, camp, ...grown, isBoss, attrAdd };
    monsters.push(man);
    known.set(key, man);
    return man;
  }

  /** `share`: of the power that it takes, for enemies who fight one at a time */
  function lineUp(stage: number, hardness: number, [first, ...others]: string[], share = 1): number {
    // men of neighbouring stages are the same, the leader makes up the difference
    const near = Math.round(hardness);
    const each = Math.round((share * powerAt(near)) / (others.length + 2));
    const men = others.map(name => fighter(name, near, each, 0));
    const leader = fighter(first, near, Math.round(share * powerAt(hardness)) - each * men.length, 1);
    const placed = [leader, ...men].sort((a, b) => rank(a) - rank(b));
    const monster = placed.map(man => man.id);
    const inFront = placed.filter(man => rank(man) < FIRST_BEHIND).length;
    monster.splice(inFront, 0, ...Array(5 - placed.length).fill(0));
    const id = 10_000 * mode + stage;
    units.push({
      id,
      name: leader.name,
      cardId: leader.cardId,
      monster: monster.join(),
      formation: formations[stage % formations.length].id,
    });
    return id;
  }
  return { lineUp, units: rows('unit', units), monsters: rows('monsters', monsters) };
}
