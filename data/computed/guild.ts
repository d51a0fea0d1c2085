/*
 * Builds the guild's tables: levels, members' activity, skills, the dungeon and the league. They
 * stand apart, but for PLACES, whose shares pay both the dungeon's ranking and the league's. In
 * most of them a row leads to the next by nextId, and 0 ends the chain.
 */
import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

const list = named();

const TOP_LEVEL = 20;
/**
 * Room for members grows by two a level, from 20 to 50 on level 16, and then stays.
 */
export const levels = rows(
  'guildLv',
  range(1, TOP_LEVEL).map(level => ({
    id: level,
    nextId: level < TOP_LEVEL ? level + 1 : 0,
    exp: 300 * level ** 2,
    memberMax: 20 + 2 * Math.min(level - 1, 15),
  })),
);

// A member's own activity strengthens all his heroes.

const TOP_ACTIVITY = 30;
export const activity = rows(
  'guildMemberActive',
  range(1, TOP_ACTIVITY).map(lv => ({
    id: lv,
    lv,
    nextId: lv < TOP_ACTIVITY ? lv + 1 : 0,
    award: list(`元宝${20 + 5 * lv} 军团贡献${50 * lv}`),
    attr: `201_2_${4 * lv},202_2_${4 * lv}`,
    desc2: `活跃等级达到${lv}级可领取`,
    exp: 100 * lv,
  })),
);

// Skills: four branches, each of forty levels with six nodes. What a node gives includes what it gave before.

/** The class that a branch strengthens, and the attribute in which that class excels. */
const BRANCHES: [type: number, attribute: number, name: string][] = [
  [3, 218, '免伤'],
  [2, 213, '暴击率'],
  [4, 222, '法伤'],
  [5, 219, '治疗'],
];
const NODES: [attribute: number, name: string, each: number][] = [
  [202, '生命', 5],
  [201, '攻击', 5],
  [203, '防御', 5],
  [204, '速度', 2],
  [216, '抗控', 4],
];
const SKILL_LEVELS = 40;

export const skills = rows(
  'guildSkill',
  BRANCHES.flatMap(([type, attribute, name], i) => {
    // The id holds branch, level and node: level 3, node 6 of the second branch is 20036. There
    // must be fewer than ten nodes, or they would run into the next level.
    const branch = (i + 1) * 10_000;
    const nodes = [...NODES, [attribute, name, 3] as const];
    const taught = range(1, SKILL_LEVELS).flatMap(lv =>
      nodes.map(([id, desc2, each], node) => {
        // The last node of a level leads to the first of the next, 20036 to 20041, so a branch is
        // learnt in one line. The very last, 20406, leads to 0.
        const isLast = node === nodes.length - 1;
        return {
          id: branch + 10 * lv + node + 1,
          lv,
          type,
          nextId: !isLast ? branch + 10 * lv + node + 2 : lv < SKILL_LEVELS ? branch + 10 * (lv + 1) + 1 : 0,
          cost: list(`军团贡献${20 + 5 * lv} 铜钱${2000 * lv}`),
          attr: `${id}_2_${each * lv}`,
          desc2,
        };
      }),
    );
    // A row of level 0 stands before the taught ones, costing and giving nothing, so that a branch
    // has a start: 20001 leads to 20011.
    return [{ id: branch + 1, lv: 0, type, nextId: taught[0].id, cost: 0, attr: 0, desc2: '' }, ...taught];
  }),
);

// The dungeon: one great enemy after another, whom the whole guild wears down.

const BOSSES = '管亥 华雄 颜良 许褚 孟获 马超 甘宁 典韦 张飞 吕布 关羽 孙策 张角 左慈 刑天 蚩尤'.split(' ');
const ROUNDS = 2; // they come back stronger
/**
 * Changing a tier here changes both rankings, though the league takes only the first five.
 */
const PLACES: [first: number, last: number, share: number][] = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 20, 3],
  [21, 50, 2],
];
const field = enemies(8);
export const { units, monsters } = field;

export const dungeon = rows(
  'guildFb',
  range(1, ROUNDS * BOSSES.length).map((id, i, { length }) => {
    // The list starts over after the sixteenth: id 17 is 管亥 again, now as 暴怒·管亥, with the
    // hardness, life and prizes of 17.
    const boss = BOSSES[i % BOSSES.length];
    return {
      id,
      nextId: id < length ? id + 1 : 0,
      rankAward: PLACES.map(
        ([first, last, share]) =>
          `${first},${last}|${list(`军团贡献${share * (20 + 5 * id)} 铜钱${share * (5000 + 1000 * id)}`)}`,
      ).join(';'),
      killAward: list(`元宝${50 + 5 * id} 高级招募令1`),
      hurtAward: list(`军团贡献${30 + 5 * id} 铜钱${5000 + 1000 * id}`),
      unitId: field.lineUp(id, 24 + 3 * id, [boss, '军团试炼者=高顺', '军团试炼者=张辽', '军团试炼者=贾诩']),
      hp: Math.round(20 * 1.25 ** id) * 10_000,
      name: `${i < BOSSES.length ? '' : '暴怒·'}${boss}`,
    };
  }),
);

// The league: a guild's points decide its grade.

const GRADES: [name: string, points: number][] = [
  ['义军', 0],
  ['郡兵', 2000],
  ['边军', 6000],
  ['锐士', 15_000],
  ['虎贲', 30_000],
  ['羽林', 60_000],
  ['王师', 100_000],
];
/**
 * A grade ends one point below the next, so 义军 spans 0 to 1999. The points must therefore rise;
 * the last grade is open to 99,999,999.
 */
export const grades = rows(
  'guildGradingIntegral',
  GRADES.map(([name, minIntegral], i) => ({
    id: i + 1,
    minIntegral,
    maxIntegral: (GRADES[i + 1]?.[1] ?? 100_000_000) - 1,
    group: i + 1,
    name,
  })),
);

const FIRST_TIME = 1;
const BY_PLACE = 2;
const DAILY = 3;
const firstTime = (grade: number) => list(`元宝${100 * grade} 军团贡献${200 * grade} 高级招募令${grade}`);
const graded = GRADES.map(([name], i) => ({ grading: i + 1, name }));

/**
 * Three kinds share the table, kept apart by their ids: first-time prizes from 1, places from 101,
 * daily ones from 1001. With a tenth grade the places would reach 1001 and collide. Grade 3,
 * places 4 to 10, is 304 and pays 元宝56 军团贡献280.
 */
export const gradeAwards = rows('guildGradingAward', [
  // found by the grade's number; the window leaves out the last of them, so the highest stands there twice
  ...[...graded, graded[GRADES.length - 1]].map(({ grading, name }, i) => ({
    id: i + 1,
    grading,
    type: FIRST_TIME,
    award: firstTime(grading),
    name,
  })),
  ...graded.flatMap(({ grading, name }) =>
    PLACES.slice(0, 5).map(([first, last, share], place) => ({
      id: 100 * grading + place + 1,
      grading,
      type: BY_PLACE,
      params: first === last ? first : `${first}_${last}`,
      award: list(`元宝${2 * share * (grading + 4)} 军团贡献${10 * share * (grading + 4)}`),
      name,
    })),
  ),
  ...graded.map(({ grading, name }) => ({
    id: 1000 + grading,
    grading,
    type: DAILY,
    award: list(`元宝${20 + 10 * grading} 军团贡献${50 + 50 * grading} 铜钱${grading}万`),
    name,
  })),
]);
