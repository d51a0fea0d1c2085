/*
 * Checks how a line-up is filled, added to, rearranged and moved to another formation, using two
 * formations of five open cells each. Teams are written as maps from cell to hero and compared as
 * short strings such as "A2 C4", a letter for the hero and a number for his cell.
 */
import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { type Fighter, WorkingLineUp } from './WorkingLineUp.ts';

beforeEach(() => {
  giveTables({
    formationData: [
      { id: 1, posList: '2,4,6,7,9' },
      { id: 2, posList: '1,3,4,6,8' },
    ],
  });
});

// the strongest first; A and B are two copies of one hero
const heroes: Fighter[] = [...'ABCDEFG'].map((id, i) => ({ id, defId: id === 'B' ? 0 : i, power: 900 - i }));
const [A, B, C, D, E, F, G] = heroes;
const lineUp = (team: Record<number, string>) => {
  // Object.entries gives the cells as strings, while the line-up compares Pos strictly with the
  // artifact's number, hence the conversion.
  const Roles = Object.entries(team).map(([Pos, RoleId]) => ({ RoleId, Pos: Number(Pos) }));
  return new WorkingLineUp({ Type: 1, Roles } as never, id => heroes.find(hero => hero.id === id));
};
const shown = ({ places }: WorkingLineUp) =>
  Object.entries(places)
    .map(([cell, { id }]) => id + cell)
    .join(' ');

test('one key takes the five strongest, no two copies, in the order of the cells, and leaves the artifact', () => {
  const team = lineUp({ 9: 'G', 10: '3' });
  // G is replaced, but the entry at 10 stays. B is passed over as a copy of A, so F becomes the
  // fifth and G finds no room.
  team.autoFill(heroes);
  expect(team.toRoles().map(({ RoleId, Pos }) => RoleId + Pos)).toEqual([
    'A2',
    'C4',
    'D6',
    'E7',
    'F9',
    '310',
  ]);
  // Filling starts from empty cells again: only two kinds are offered, so 6, 7 and 9 end up free.
  team.autoFill([A, B, C]);
  expect(shown(team)).toBe('A2 C4');
});

test('a hero takes the first free cell, unless a copy of him stands there or five do', () => {
  const team = lineUp({ 2: 'A', 7: 'C', 10: '3' });
  // The calls run from left to right on one team. D takes 4 because A holds 2, E takes 6, and F
  // takes 9 because C holds 7; that makes five, so G is refused.
  expect([team.add(D), team.add(B), team.add(E), team.add(F), team.add(G)]).toEqual([
    undefined,
    '@CanNotSetFightSameCardInSameTime',
    undefined,
    undefined,
    '@SetFightHasMax',
  ]);
  expect(shown(team)).toBe('A2 D4 E6 C7 F9');
  // With A gone there is neither a copy of B nor a full team, and cell 2 is open again.
  team.remove('A');
  expect(team.add(B)).toBeUndefined();
});

test.each([
  ['with another', 2, 6, 'C2 A6 D9'],
  ['with a free cell', 2, 4, 'A4 C6 D9'],
  ['from a free cell', 4, 9, 'A2 D4 C6'],
])('a hero changes places %s', (_, from, to, after) => {
  const team = lineUp({ 2: 'A', 6: 'C', 9: 'D' });
  team.swap(from, to);
  expect(shown(team)).toBe(after);
});

test('another formation keeps the heroes in their order', () => {
  const team = lineUp({ 2: 'D', 6: 'A', 7: 'C', 9: 'E' });
  // Four heroes go into the cells 1, 3, 4, 6 and 8, so the last one stays empty.
  team.setFormation(2);
  expect(shown(team)).toBe('D1 A3 C4 E6');
});

test('who has gone leaves his cell free', () => {
  expect(shown(lineUp({ 2: 'gone', 4: 'C' }))).toBe('C4');
});
