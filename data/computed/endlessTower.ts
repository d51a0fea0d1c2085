/*
 * Builds the floors of the tower, the prizes for every fifth floor and the buffs on offer. Floors
 * go through one `field`, which makes their line-ups, while offers take id and wording from
 * `buff`.
 */
import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';
import { buff } from './buffs.ts';

/** 官渡之战: the armies of the Yuan, floor after floor without a rest. */
const FLOORS = 200;
const ARMIES = [
  ['颜良', '郭图=陈宫', '河北骑将=张绣', '大戟士=华雄', '军医=孔融'],
  ['文丑=颜良', '许攸=贾诩', '先登死士=公孙瓒', '大戟士=高顺', '军医=孔融'],
  ['淳于琼=董卓', '审配=高顺', '强弩手=陈宫', '河北骑将=张绣', '军医=华佗'],
  ['袁绍', '张郃=公孙瓒', '高览=颜良', '沮授=贾诩', '逢纪=孔融'],
];

const list = named();
const field = enemies(4);
export const { units, monsters } = field;

/**
 * The army changes on each tenth floor: 1 to 9 meet the first, 10 to 19 the second, and 40 brings
 * the first back. Hardness rises from 8.6 to 128.
 */
export const floors = rows(
  'endlessTower',
  range(1, FLOORS).map(floor => ({
    id: floor,
    name: `官渡之战第${floor}关`,
    unit: field.lineUp(floor, 8 + 0.6 * floor, ARMIES[Math.floor(floor / 10) % ARMIES.length]),
  })),
);

/**
 * Odd rows pay 高级招募令, even ones 龙魂珠: the eighth, for floor 40, gives 龙魂珠4.
 */
export const milestones = rows(
  'endlessTowerReachReward',
  range(1, FLOORS / 5).map(i => ({
    id: i,
    floor: 5 * i,
    items: list(
      `${i % 2 ? `高级招募令${1 + Math.floor(i / 10)}` : `龙魂珠${2 + Math.floor(i / 4)}`} 武将经验${i}万 铜钱${i}万`,
    ),
  })),
);

/** On offer between the floors: three of these. The rarer the stronger. */
const OFFERS = [
  '激昂',
  '坚守',
  '神行',
  '精准',
  '灵动',
  '锐意',
  '狂怒',
  '铁壁',
  '吸血',
  '回春',
  '反伤',
  '重生',
];
const GRADES: [grade: number, weight: number][] = [
  [1, 60],
  [3, 30],
  [5, 10],
];
const ROUNDS = 15; // a whole battle

export const offers = rows(
  'endlessTowerBuff',
  OFFERS.flatMap((name, type) =>
    GRADES.map(([grade, weight], i) => {
      // `buff` throws on an unknown name and lowers the grade to what the kind has, so a kind with
      // a single grade gives the same buff three times.
      const { id, tells } = buff(name, grade);
      return {
        id: 10 * (type + 1) + i + 1,
        type: type + 1,
        buffId: id,
        round: ROUNDS,
        weight,
        desc: `我方全体${tells.replace('{1}', `${ROUNDS}`)}`,
        name: `${name}${['', '·精', '·极'][i]}`,
      };
    }),
  ),
);
