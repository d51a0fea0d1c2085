/*
 * Finds whom a skill reaches. choose first sifts the fighters by side and by life, then hands
 * those left to the entry for the target's word in ENEMIES or FRIENDS. The entries get a list with
 * somebody in it, so Math.min and Math.max have a row to find.
 */
import { Attr } from '../../src/state/attributes.ts';
import type { Fighter } from './fighter.ts';

/**
 * Ties go to whoever comes first in the list. For nearest, an enemy in row 2 of the same column
 * (2) still comes before one in row 0 of the next column (10).
 */
const least = (fighters: Fighter[], measure: (fighter: Fighter) => number) =>
  fighters.toSorted((a, b) => measure(a) - measure(b)).slice(0, 1);
const inRow = (fighters: Fighter[], row: number) => fighters.filter(fighter => fighter.row === row);
const rows = (fighters: Fighter[]) => fighters.map(({ row }) => row);
const part = ({ life, full }: Fighter) => life / full;

/** The enemy before him, or the one nearest to that. */
const nearest = (enemies: Fighter[], { column }: Fighter) =>
  least(enemies, enemy => 10 * Math.abs(enemy.column - column) + enemy.row);

type Choose = (those: Fighter[], by: Fighter, any: (count: number) => Fighter[]) => Fighter[];

/** Whom a skill reaches, by the words of its `target`: enemies who are alive. */
const ENEMIES: Record<string, Choose> = {
  one: nearest,
  column: (all, by) => {
    const [first] = nearest(all, by);
    return all.filter(({ column }) => column === first?.column);
  },
  front: all => inRow(all, Math.min(...rows(all))),
  back: all => inRow(all, Math.max(...rows(all))),
  all: all => all,
  weak: all => least(all, ({ life }) => life),
  strong: all => least(all, enemy => -enemy.attribute(Attr.attack)),
  any2: (_, __, any) => any(2),
  any3: (_, __, any) => any(3),
};

/** Whom a skill for friends reaches; of those who have fallen only "fallen" speaks. */
const FRIENDS: Record<string, Choose> = {
  // The list tells only that somebody on his side lives, hence the look at his own life.
  self: (_, by) => (by.isAlive ? [by] : []),
  // By share of full life: 50 of 200 comes before 40 of 50, whereas "weak" compares bare life.
  friend: all => least(all, part),
  friends: all => all,
  guards: all => inRow(all, Math.min(...rows(all))),
  fallen: all => all.slice(0, 1),
};

/**
 * "striker" is hostile but has no entry in ENEMIES; choose throws for it, so it has to be settled
 * elsewhere.
 */
export const isHostile = (target: string): boolean => target in ENEMIES || target === 'striker';

export function choose(target: string, by: Fighter, all: Fighter[], luck: () => number): Fighter[] {
  const wanted = all.filter(
    ({ side, isAlive }) => (side !== by.side) === isHostile(target) && isAlive === (target !== 'fallen'),
  );
  const any = (count: number) => {
    // One lot is drawn for each candidate, whatever the count, so a change here shifts the later
    // luck of a seeded battle.
    const drawn = wanted.map(fighter => ({ fighter, lot: luck() })).sort((a, b) => a.lot - b.lot);
    return drawn.slice(0, count).map(({ fighter }) => fighter);
  };
  const pick = ENEMIES[target] ?? FRIENDS[target];
  if (!pick) throw new Error(`no skill reaches "${target}"`);
  return wanted.length ? pick(wanted, by, any) : [];
}
