import { named } from '../named.ts';
import { range, readPlain, rows } from '../rows.ts';
import { skillAt } from './skills.ts';

const kinds = readPlain('data/computed/gear.tsv').filter(({ gear }) => gear === '珍宝');

/** 700011 is the first skill on level 1. */
const skillId = (kind: number, level: number) => 700000 + 10 * (kind + 1) + level;

/** Only these levels: a treasure's skill never rises, it is cast anew. */
export const skills = rows(
  'skills',
  kinds.flatMap((skill, kind) =>
    [1, 3, 5].map(level => ({
      ...skillAt(skill, level, level < 5 ? level + 2 : 0),
      id: skillId(kind, level),
    })),
  ),
);

/** By grade: how many attributes it carries, how many skills, and on which levels. */
const TREASURES: [name: string, attributes: number, skills: number, levels: number[]][] = [
  ['青铜爵', 1, 0, []],
  ['白玉佩', 2, 0, []],
  ['犀角杯', 2, 1, [1]],
  ['夜明珠', 3, 1, [1, 3]],
  ['和氏璧', 3, 2, [1, 3]],
  ['传国玉玺', 4, 2, [3, 5]],
  ['河图洛书', 4, 2, [5]],
];

/** What the attributes of a treasure may reach with each grade, in tenths of a percent. */
const MOST = { 201: 20, 202: 25, 203: 25, 204: 10, 212: 10, 213: 10, 214: 20, 225: 15 };

const list = named();

export const treasures = rows(
  'rune',
  TREASURES.map(([name, attributes, skills, levels], i) => {
    const grade = i + 1;
    return {
      id: grade,
      name,
      type: grade,
      attrNum: attributes,
      attrPool: Object.entries(MOST)
        .map(([attribute, rate]) => `${attribute}_2_${rate * grade}`)
        .join(),
      skillNum: skills,
      recastCost: list(`铜钱${5000 * grade} 重铸石${2 * grade}`),
      luckRecastCost: grade < 4 ? '' : list(`铜钱${5000 * grade} 重铸石${2 * grade} 天工石${grade - 3}`),
      beRecastSkills: levels.flatMap(level => kinds.map((_, kind) => skillId(kind, level))).join(),
      decompose: list(`珍宝积分${10 * 2 ** i}`),
    };
  }),
);

/** Five of a kind always make the next grade; with fewer, luck decides and the smith learns from a failure. */
export const composing = rows(
  'runeCompound',
  range(1, 5).flatMap(grade =>
    range(2, 5).map(num => ({
      id: 10 * grade + num,
      runeId: grade,
      num,
      pro: 20 * num,
      cost: list(`铜钱${2000 * num * grade}`),
      compoundId: grade + 1,
      failAward: num < 5 ? list(`锻炼值${10 * num * grade}`) : 0,
    })),
  ),
);
