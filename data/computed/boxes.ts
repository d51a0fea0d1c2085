import { named } from '../named.ts';
import { plain, range, rows } from '../rows.ts';
import { pieces } from './bloodline.ts';

const list = named();

/** Everything that is in it, or one of them as the player chooses. */
const full = (id: number, goods: string) => ({ id, dropAward: list(goods) });

/** One out of many, the first group the likeliest. */
const oneOf = (id: number, groups: string[][], weights: number[]) => ({
  id,
  dropAward: groups.flatMap((group, i) => group.map(thing => `${thing}_1_${weights[i]}`)).join(),
  dropAwardNum: 1,
});

const treasures = (...grades: number[]) => grades.map(grade => [`70000_${grade}`]);
const equipment = (...grades: number[]) =>
  grades.map(grade => range(1, 4).map(part => `40000_${40000 + 100 * part + grade}`));
const heroes = (star: string, camp?: number) =>
  plain('card')
    .filter(hero => hero.type !== '0' && hero.initStar === star && (!camp || Number(hero.camp) === camp))
    .map(({ id }) => `60000_${id}`);

export const boxes = rows('drop', [
  oneOf(1006, treasures(3, 4, 5), [70, 25, 5]), // for a full 锻炼值
  full(21001, '铜钱1万'),
  full(21002, '铜钱10万'),
  full(21003, '铜钱100万'),
  full(21004, '武将经验1万'),
  full(21005, '武将经验10万'),
  full(21006, '武将经验100万'),
  oneOf(21011, treasures(1, 2, 3), [60, 30, 10]),
  oneOf(21012, treasures(3, 4, 5), [65, 28, 7]),
  oneOf(21013, equipment(4, 5, 6), [60, 30, 10]),
  oneOf(21014, equipment(7, 8, 9), [60, 30, 10]),
  oneOf(21015, equipment(10, 11, 12), [60, 30, 10]),
  oneOf(
    21016,
    range(1, 5).map(star => pieces.rows.filter(piece => piece.star === star).map(({ id }) => `90000_${id}`)),
    [50, 30, 14, 5, 1],
  ),
  oneOf(21017, treasures(7), [1]),
  oneOf(21021, [heroes('4')], [1]),
  oneOf(21022, [heroes('5')], [1]),
  full(21041, '进阶丹100 玄铁200 重铸石20 血髓玉20'),
  ...range(1, 5).map(camp => ({
    id: 21030 + camp,
    dropAward: heroes('5', camp)
      .map(hero => `${hero}_1`)
      .join(),
  })),
]);
