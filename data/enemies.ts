import { levels } from './computed/heroes.ts';
import { power } from './power.ts';
import { type Cells, plain, rows } from './rows.ts';

/**
 * How hard something is, is told everywhere as a stage of the main line, 1 to 100 and beyond. Here are the level
 * of the enemies there, and the power that it takes to beat them: a new player brings about 3000, stage 30 is
 * an hour's play, and the last ones take months.
 */
const levelAt = (hardness: number) => Math.min(levels.rows.length, 1 + Math.round(0.02 * hardness ** 2));
export const powerAt = (hardness: number): number =>
  Number((1000 * hardness ** 0.5 - 400 + 50_500 * (hardness / 100) ** 3.4).toPrecision(3));

/** Shields, then blades stand in front; advisers, then healers behind. */
const CLASSES = ['3', '2', '4', '5'];
const BEHIND = 2;

/**
 * Lines up the enemies of a mode. "吕布" is that hero, "程远志=唐周" a man of his own name who fights like 唐周.
 * The leader comes first and is worth two of his men. All have the steps and stars that their level takes, and
 * are raised or lowered until they are as strong as they should be.
 */
export function enemies(mode: number) {
  const strengthOf = power();
  const heroes = new Map(plain('card').map(hero => [hero.name, hero]));
  const formations = plain('formationData');
  const known = new Map<string, { id: number; behind: boolean; cardId: string; name: string }>();
  const monsters: Cells<'monsters'>[] = [];
  const units: Cells<'unit'>[] = [];

  /** Who is as strong as another of his name is the same man, however many line-ups he joins. */
  function fighter(called: string, hardness: number, wanted: number, isBoss: boolean) {
    const key = `${called} ${hardness} ${wanted}`;
    const before = known.get(key);
    if (before) return before;

    const [name, like = name] = called.split('=');
    const hero = heroes.get(like);
    if (!hero) throw new Error(`no hero is called ${like}`);
    const { id: cardId, type, camp, initStar, maxStar } = hero;
    const level = levelAt(hardness);
    const { needStepsNum, needStarNum } = levels.rows[level - 1];
    const step = Number(needStepsNum);
    const star = Math.min(Number(maxStar), Math.max(Number(initStar), Number(needStarNum)));
    const grown = { level, step, star };
    const plainly = strengthOf(hero, grown);
    const more = Math.round((100 * (wanted - plainly)) / (strengthOf(hero, grown, 1) - plainly)) * 10;

    const id = 100_000 * mode + monsters.length + 1;
    const attrAdd = [201, 202, 203].map(attribute => `${attribute}_2_${more}`).join();
    monsters.push({ id, cardId, name, type, camp, ...grown, isBoss: Number(isBoss), attrAdd });
    const man = { id, behind: CLASSES.indexOf(type) >= BEHIND, cardId, name };
    known.set(key, man);
    return man;
  }

  /** `share`: of the power that it takes, for enemies who fight one at a time */
  function lineUp(stage: number, hardness: number, [first, ...others]: string[], share = 1): number {
    // men of neighbouring stages are the same, the leader makes up the difference
    const near = Math.round(hardness);
    const each = Math.round((share * powerAt(near)) / (others.length + 2));
    const men = others.map(name => fighter(name, near, each, false));
    const leader = fighter(first, near, Math.round(share * powerAt(hardness)) - each * men.length, true);
    const place = (behind: boolean) =>
      [leader, ...men].filter(man => man.behind === behind).map(({ id }) => id);
    const free = Array(4 - men.length).fill(0);
    const id = 10_000 * mode + stage;
    units.push({
      id,
      name: leader.name,
      cardId: leader.cardId,
      monster: [...place(false), ...free, ...place(true)].join(),
      formation: formations[stage % formations.length].id,
    });
    return id;
  }
  return { lineUp, units: rows('unit', units), monsters: rows('monsters', monsters) };
}
