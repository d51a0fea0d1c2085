/*
 * Builds the drop table for the boxes and the texts that tell the player the odds. LOTS is the
 * common source: `boxes` writes its weights out for each thing, and `odds` turns the same weights
 * into percents, so the two cannot drift apart. The groups take their things from the treasure,
 * equipment, bloodline and hero tables, and follow changes there.
 */
import { named } from '../named.ts';
import { filling, plain, range, rows } from '../rows.ts';
import { pieces } from './bloodline.ts';
import { equipment } from './equipment.ts';
import { treasures } from './treasures.ts';

/** Things that are as likely as one another, and what they are called together. */
type Group = [name: string, things: string[]];

const DIGITS = [...'零一二三四五六七八九'];
const COLOURS = [...'白绿蓝紫橙红'];

/**
 * Takes the name by place, so the treasure rows must stand in order of grade, from 1 up.
 */
const treasure = (...grades: number[]) =>
  grades.map((grade): Group => [`${treasures.rows[grade - 1].name}`, [`70000_${grade}`]]);
const gear = (...grades: number[]) =>
  grades.map((grade): Group => {
    // The last two digits of an equipment id are the grade: 4 finds 40104, 40204, 40304 and 40404.
    // They share quality and star, so the first speaks for all: 绿色二星.
    const parts = equipment.rows.filter(({ id }) => Number(id) % 100 === grade);
    const [{ quality, star }] = parts;
    const name = `${COLOURS[Number(quality) - 1]}色${DIGITS[Number(star)]}星`;
    return [name, parts.map(({ id }) => `40000_${id}`)];
  });
const bloodline = range(1, 5).map((star): Group => {
  const alike = pieces.rows.filter(piece => piece.star === star);
  return [`${DIGITS[star]}星`, alike.map(({ id }) => `90000_${id}`)];
});
/**
 * Without a camp, heroes of every camp count.
 */
const heroes = (star: string, camp?: number) =>
  plain('card')
    .filter(hero => hero.type !== '0' && hero.initStar === star && (!camp || Number(hero.camp) === camp))
    .map(({ id }) => `60000_${id}`);

/** One out of many: the groups, and what each thing in them weighs. */
const LOTS: Record<number, [groups: Group[], ...weights: number[]]> = {
  1006: [treasure(3, 4, 5), 70, 25, 5], // for a full 锻炼值
  21011: [treasure(1, 2, 3), 60, 30, 10],
  21012: [treasure(3, 4, 5), 65, 28, 7],
  21013: [gear(4, 5, 6), 60, 30, 10],
  21014: [gear(7, 8, 9), 60, 30, 10],
  21015: [gear(10, 11, 12), 60, 30, 10],
  21016: [bloodline, 50, 30, 14, 5, 1],
  21017: [treasure(7), 1],
  21021: [[['四星武将', heroes('4')]], 1],
  21022: [[['五星武将', heroes('5')]], 1],
};

const list = named();

/** Everything that is in it, or one of them as the player chooses. */
const full = (id: number, goods: string) => ({ id, dropAward: list(goods) });

/**
 * A lot writes thing_count_weight and draws one; the heroes to choose from have no weight. Each
 * group needs its own weight, in the same order.
 */
export const boxes = rows('drop', [
  ...Object.entries(LOTS).map(([id, [groups, ...weights]]) => ({
    id,
    dropAward: groups.flatMap(([, things], i) => things.map(thing => `${thing}_1_${weights[i]}`)).join(),
    dropAwardNum: 1,
  })),
  full(21001, '铜钱1万'),
  full(21002, '铜钱10万'),
  full(21003, '铜钱100万'),
  full(21004, '武将经验1万'),
  full(21005, '武将经验10万'),
  full(21006, '武将经验100万'),
  full(21041, '进阶丹100 玄铁200 重铸石20 血髓玉20'),
  ...range(1, 5).map(camp => ({
    id: 21030 + camp,
    dropAward: heroes('5', camp)
      .map(hero => `${hero}_1`)
      .join(),
  })),
]);

/** How likely each group is, and the colour that all share; of a single group, how many are equally likely. */
function odds([groups, ...weights]: (typeof LOTS)[number]): string[] {
  if (groups.length === 1) {
    const [[, { length }]] = groups;
    return [`${DIGITS[Math.floor(length / 10)]}十${length % 10 ? DIGITS[length % 10] : ''}`];
  }
  // The weight belongs to a single thing, so a group's share also grows with its size. The
  // bloodline stars hold 24 pieces each, so 50, 30, 14, 5 and 1 come out as those very percents.
  const shares = groups.map(([, things], i) => things.length * weights[i]);
  const whole = shares.reduce((sum, share) => sum + share, 0);
  const [colour = ''] = /^.色/.exec(groups[0][0]) ?? [];
  // The colour is cut from the names only if all groups have it: grades 7 to 9 are all 紫色 and
  // become 一星, 二星 and 三星, while grades 4 to 6 mix green and blue and keep theirs.
  const shared = groups.every(([name]) => name.startsWith(colour)) ? colour : '';
  const chances = groups.map(
    ([name], i) => `${name.slice(shared.length)}${Number(((100 * shares[i]) / whole).toFixed(2))}%`,
  );
  return [chances.join('、'), shared];
}

const promises = Object.fromEntries(Object.entries(LOTS).map(([id, lots]) => [id, odds(lots)]));
export const boxTexts = filling('item', promises);
export const propertyTexts = filling('UserProperty', promises);
