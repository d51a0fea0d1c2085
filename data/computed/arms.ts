/*
 * Builds the tables of the five arms: unlocking, levels, skill levels, skills and refinement. They
 * all start from `arms`, which numbers ARMS from 1 and joins each to its skill by name. The
 * unlocking row points at the first rows of the level, skill and refinement tables, so the id
 * formulas must agree across them.
 */
import { named } from '../named.ts';
import { range, readPlain, rows } from '../rows.ts';
import { skillAt } from './skills.ts';
import { artifacts } from './tasks.ts';

/** The five arms in the order in which they are won, with the attribute in which each excels. */
const ARMS: [name: string, attribute: number][] = [
  ['诸葛连弩', 211],
  ['倚天剑', 213],
  ['丈八蛇矛', 218],
  ['青龙偃月刀', 217],
  ['方天画戟', 214],
];

const TOP_LEVEL = 100;
const TOP_SKILL = 20;
const TOP_REFINEMENT = 20;

const list = named();
const gear = new Map(readPlain('data/computed/gear.tsv').map(skill => [skill.gear, skill]));
/**
 * Every name in ARMS needs its row in gear.tsv, since the `!` hides a missing one from the type
 * check.
 */
const arms = ARMS.map(([name, attribute], i) => ({ arm: i + 1, name, attribute, skill: gear.get(name)! }));

export const unlocking = rows(
  'artifactUnLock',
  arms.map(({ arm, name }) => ({
    id: arm,
    name,
    initLevelId: 10000 * arm + 1,
    initSkillId: 1000 * arm + 1,
    initRefineId: 1000 * arm,
    unlockTaskIds: artifacts.rows
      .map(({ id }) => id)
      .filter(id => Math.floor(Number(id) / 10000) === 600 + arm)
      .join('_'),
  })),
);

export const levels = rows(
  'artifactUp',
  arms.flatMap(({ arm, name, attribute }) =>
    range(1, TOP_LEVEL).map(lv => {
      // Cost and experience rise every ten levels: level 10 is still tier 1, level 11 is tier 2
      // and takes 玄铁10 铜钱4000.
      const tier = Math.ceil(lv / 10);
      // Each arm is a tenth of the first stronger than the one before. The fifth at level 100 has
      // 140, so 7700 of life and 1400 of attack.
      const strength = lv * (1 + 0.1 * (arm - 1));
      return {
        id: 10000 * arm + lv,
        lv,
        exp: lv < TOP_LEVEL ? 10 * (tier + 2) : 0,
        nextId: lv < TOP_LEVEL ? 10000 * arm + lv + 1 : 0,
        cost: lv < TOP_LEVEL ? list(`玄铁${5 * tier} 铜钱${2000 * tier}`) : 0,
        // life comes first: the board of the burning fleet adds it to its heroes' bars
        extraAttrAdd: [
          `202_1_${Math.round(55 * strength)}`,
          `201_1_${Math.round(10 * strength)}`,
          `${attribute}_2_${10 + lv}`,
        ].join(),
        name,
      };
    }),
  ),
);

/** What the whole line-up gains on these levels of the skill; each keeps what came before. */
const BOONS: Record<number, string> = { 5: '201_2_20', 10: '202_2_30', 15: '203_2_30', 20: '217_2_20' };
/**
 * On level 10 this gives `201_2_20,202_2_30`. Levels between the steps get 0 in the table.
 */
const boons = (level: number) =>
  Object.entries(BOONS)
    .filter(([reached]) => Number(reached) <= level)
    .map(([, boon]) => boon)
    .join();

/**
 * Shared by `skillLevels` and `skills`, which must meet on the same id: arm 3 on level 7 is
 * 810307.
 */
const skillId = (arm: number, level: number) => 810000 + 100 * arm + level;

export const skillLevels = rows(
  'artifactSkillUp',
  arms.flatMap(({ arm }) =>
    range(1, TOP_SKILL).map(level => ({
      id: 1000 * arm + level,
      nextId: level < TOP_SKILL ? 1000 * arm + level + 1 : 0,
      cost: level < TOP_SKILL ? list(`神兵图谱${level} 铜钱${10000 * level}`) : 0,
      relevanceSkillIds: skillId(arm, level),
      extraAttrAdd: BOONS[level] ? boons(level) : 0,
      limitLv: level < TOP_SKILL ? 5 * level : 0,
    })),
  ),
);

export const skills = rows(
  'skills',
  arms.flatMap(({ arm, skill }) =>
    range(1, TOP_SKILL).map(level => {
      const row = skillAt(skill, level, level < TOP_SKILL ? level + 1 : 0);
      return { ...row, id: skillId(arm, level), desc: `${row.desc}精炼加成：{0}。` };
    }),
  ),
);

/**
 * Starts at 0, the unrefined state to which initRefineId points, so an arm has 21 rows, from 0% to
 * 100%.
 */
export const refinement = rows(
  'artifactRefineUp',
  arms.flatMap(({ arm }) =>
    range(0, TOP_REFINEMENT).map(level => ({
      id: 1000 * arm + level,
      nextId: level < TOP_REFINEMENT ? 1000 * arm + level + 1 : 0,
      cost: level < TOP_REFINEMENT ? list(`龙魂珠${level + 1} 铜钱${20000 * (level + 1)}`) : 0,
      addValue: `${5 * level}%`,
    })),
  ),
);
