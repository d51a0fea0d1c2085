/*
 * Builds the pieces of the six bloodlines, the suits they form and the skill of each suit. The
 * place of a line in LINES gives its number, which pieces carry as suitId and suits as id, so
 * moving a line renumbers both. `lines` joins every bloodline to its skill once, and the skill and
 * suit tables both read from it.
 */
import { named } from '../named.ts';
import { range, readPlain, rows } from '../rows.ts';
import { skillAt } from './skills.ts';

/** The bloodlines, with what two and four pieces add in whole percents. Four also bring a skill. */
const LINES: [name: string, bonus: string, text: string][] = [
  ['青龙', '201_2_10,217_2_8', '东方之灵，行云布雨。得其血者，攻无不克。'],
  ['白虎', '213_2_8,214_2_20', '西方之灵，主掌杀伐。一声长啸，百兽皆伏。'],
  ['朱雀', '202_2_12,220_2_15', '南方之灵，浴火重生。得其血者，百折不挠。'],
  ['玄武', '203_2_15,218_2_8', '北方之灵，龟蛇同体。任它惊涛骇浪，我自岿然不动。'],
  ['麒麟', '219_2_15,204_2_6', '仁兽现世，天下将安。得其血者，泽被三军。'],
  ['饕餮', '225_2_12,216_2_15', '贪食无度的凶兽。饮其血者，亦染其性。'],
];

/** The pieces: their main attribute, its value on the first star, and how it grows with each. */
const PARTS: [name: string, attribute: number, first: number, growth: number][] = [
  ['血戒', 201, 60, 1.8],
  ['血镯', 204, 4, 1.3],
  ['血佩', 203, 20, 1.8],
  ['血冠', 202, 330, 1.8],
];
/**
 * Three values stand side by side in attrValue, one for each factor: a 血戒 of three stars has 60 *
 * 1.8² = 194.4, which gives 194,292,389.
 */
const QUALITIES = [1, 1.5, 2];

const list = named();

/**
 * The id reads as line, part and star: 白虎's 血佩 with three stars is 233. Its icon, 5223, leaves the
 * star out.
 */
export const pieces = rows(
  'bloodBaseEquip',
  LINES.flatMap(([line, , text], i) =>
    PARTS.flatMap(([piece, attribute, first, growth], k) =>
      range(1, 5).map(star => ({
        id: 100 * (i + 1) + 10 * (k + 1) + star,
        part: k + 1,
        isShow: 1,
        star,
        name: line + piece,
        score: 100 * star,
        attrType: attribute,
        attrValue: QUALITIES.map(quality => Math.round(first * growth ** (star - 1) * quality)).join(),
        suitId: i + 1,
        icon: 5200 + 10 * (i + 1) + k + 1,
        resetPrice: list(`血髓玉${2 * star} 铜钱${5000 * star}`),
        sale: list(`血髓玉${3 * star}`),
        text,
      })),
    ),
  ),
);

const gear = new Map(readPlain('data/computed/gear.tsv').map(skill => [skill.gear, skill]));
const lines = LINES.map(([name, attr], i) => ({
  name,
  attr,
  id: i + 1,
  skill: { ...skillAt(gear.get(name)!, 1, 0), id: 800001 + i },
}));

export const skills = rows(
  'skills',
  lines.map(({ skill }) => skill),
);

/**
 * The numbers in `num` pair in order with the two bonuses in attr.
 */
export const suits = rows(
  'bloodSuit',
  lines.map(({ skill, ...suit }) => ({ ...suit, num: '2,4', skillId: skill.id, skillDesc: skill.desc })),
);
