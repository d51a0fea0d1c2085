import { beforeEach, expect, test } from 'vitest';
import { find } from '../../config/store.ts';
import { giveTables, giveTexts } from '../../config/testing.ts';
import { CardData } from '../../state/CardData.ts';
import { newPlayer } from '../../state/testing.ts';
import { equipSetText, suitBonuses } from './sets.ts';

beforeEach(() => {
  giveTexts();
  const grades = [7, 8, 9, 10, 12];
  giveTables({
    equipSuit: grades.map(grade => ({
      id: 4000 + grade,
      name: `${grade}套装`,
      attr: `202_${10 * grade},203_${10 * grade},201_${10 * grade}`,
      desc: `${grade}阶`,
      num: '2,3,4',
    })),
    equipment: [
      { id: 40109, set: 4009 },
      { id: 40101, set: 0 },
    ],
  });
  newPlayer();
});

const hero = ([weapons, shoes, clothes, head]: number[]) =>
  Object.assign(new CardData(), {
    weapons: weapons && 40100 + weapons,
    shoes: shoes && 40200 + shoes,
    clothes: clothes && 40300 + clothes,
    head: head && 40400 + head,
  });

test.each([
  // each number of pieces has the best grade that so many reach
  [[10, 10, 8, 8], 4010, ['10% 10阶2 on', '8% 8阶3 on', '8% 8阶4 on']],
  // what is still missing is that of the best
  [[12, 9, 0, 0], 4012, ['9% 9阶2 on', '9% 9阶3', '9% 9阶4']],
  // none yet: the set of the piece itself
  [[7, 6, 0, 0], 4007, ['7% 7阶2', '7% 7阶3', '7% 7阶4']],
  [[1, 1, 1, 1], 0, []],
])('who wears the grades %j has of his sets', (grades, set, bonuses) => {
  const shown = suitBonuses(hero(grades), set).map(({ attrValue, condition, isActive }) =>
    `${attrValue}% ${condition.replace(/[()]|件激活/g, '')} ${isActive ? 'on' : ''}`.trim(),
  );
  expect(shown).toEqual(bonuses);
});

test.each([
  [[9, 0, 0, 0], '9套装 1/4\n再穿1件：生命9%'],
  // better pieces count, worse ones don't
  [[9, 12, 9, 7], '9套装 3/4　生命9%　防御9%\n再穿1件：攻击9%'],
  [[9, 9, 10, 10], '9套装 4/4　生命9%　防御9%　攻击9%'],
])('with the grades %j the set is told as', (grades, text) => {
  expect(equipSetText(hero(grades), find('equipment', 40109)!)).toBe(text);
});

test('a piece without a set tells of none', () => {
  expect(equipSetText(hero([1, 1, 1, 1]), find('equipment', 40101)!)).toBe('');
});
