import { plain, range, rows } from '../rows.ts';

/**
 * Whom a recruitment brings, and how likely: the percent of each hero of a star, and of each demon, who are
 * rarer. The percents of a kind add up to 100, where the player picks the camp in every camp.
 */
const CHANCES: Record<number, Record<number, [each: number, demon?: number]>> = {
  1: { 1: [9], 2: [3.5], 3: [0.85], 4: [0.17, 0.015], 5: [0.01, 0.004] },
  2: { 3: [3.65], 4: [1.35, 0.25], 5: [0.2, 0.08] },
  3: { 2: [6.5], 3: [1.5], 4: [0.225], 5: [0.02] },
  4: { 5: [4.5, 2] },
  5: { 3: [17.75], 4: [6], 5: [1] },
  6: { 3: [10], 4: [12.5], 5: [2] },
};
const DEMONS = '5';

const heroes = plain('card').filter(hero => hero.type !== '0');

export const draws = rows(
  'draw',
  range(1, 6)
    .flatMap(type =>
      heroes
        .filter(({ camp }) => type !== 5 || camp !== DEMONS)
        .flatMap(({ id, camp, initStar }) => {
          const [each, demon = each] = CHANCES[type][Number(initStar)] ?? [];
          const rate = Number(camp === DEMONS ? demon : each);
          const hero = { type, group: camp, star: initStar, awards: `60000_${id}_1` };
          return each ? [{ ...hero, pro: Math.round(rate * 1000), rate }] : [];
        }),
    )
    .map((row, i) => ({ id: i + 1, ...row })),
);
