import { enemies, powerAt } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';
import { buff } from './buffs.ts';

const list = named();

// 平定黄巾: the rebels' captains take turns, and their men change every ten floors. The window counts 900 floors.

const FLOORS = 900;
const CAPTAINS = ['波才', '马元义', '管亥', '张宝', '张梁', '于吉', '左慈', '张角'];
const MEN = [
  ['黄巾渠帅=波才', '太平道士=马元义', '黄巾力士=管亥', '太平道医=疫娘'],
  ['黄巾骑将=张梁', '太平术士=张宝', '黄巾力士=管亥', '太平道医=疫娘'],
  ['黄巾渠帅=波才', '太平术士=张宝', '铜甲尸=旱魃', '祭酒=于吉'],
];
const trialHardness = (floor: number) => 14 + 123 * (floor / FLOORS) ** 0.7;

const rebels = enemies(3);
export const { units: rebelUnits, monsters: rebelMonsters } = rebels;

export const trialTower = rows(
  'trialTower',
  range(1, FLOORS).map(floor => {
    const hardness = trialHardness(floor);
    const men = MEN[Math.floor(floor / 10) % MEN.length];
    return {
      id: floor,
      name: `平定黄巾第${floor}关`,
      unitId: rebels.lineUp(floor, hardness, [CAPTAINS[floor % CAPTAINS.length], ...men]),
      power: powerAt(hardness),
      firstAward: list(floor % 10 ? '元宝10' : '五星武将碎片2'),
      passAward: list(`铜钱${8000 + 200 * floor} 重铸石${1 + Math.floor(floor / 100)}`),
      nextId: floor < FLOORS ? floor + 1 : 0,
    };
  }),
);

export const trialMilestones = rows(
  'trialTowerReachReward',
  [5, ...range(1, 20).map(n => 10 * n), ...range(5, 18).map(n => 50 * n)].map((floor, i) => ({
    id: i + 1,
    floor,
    award: list(`元宝${50 + floor} 高级招募令${1 + Math.floor(floor / 100)}`),
  })),
);

// 官渡之战: the armies of the Yuan, floor after floor without a rest.

const BATTLES = 200;
const ARMIES = [
  ['颜良', '郭图=陈宫', '河北骑将=张绣', '大戟士=华雄', '军医=孔融'],
  ['文丑=颜良', '许攸=贾诩', '先登死士=公孙瓒', '大戟士=高顺', '军医=孔融'],
  ['淳于琼=董卓', '审配=高顺', '强弩手=陈宫', '河北骑将=张绣', '军医=华佗'],
  ['袁绍', '张郃=公孙瓒', '高览=颜良', '沮授=贾诩', '田丰=孔融'],
];

const armies = enemies(4);
export const { units: armyUnits, monsters: armyMonsters } = armies;

export const endlessTower = rows(
  'endlessTower',
  range(1, BATTLES).map(floor => ({
    id: floor,
    name: `官渡之战第${floor}关`,
    unit: armies.lineUp(floor, 8 + 0.6 * floor, ARMIES[floor % ARMIES.length]),
  })),
);

export const endlessMilestones = rows(
  'endlessTowerReachReward',
  range(1, BATTLES / 5).map(i => ({
    id: i,
    floor: 5 * i,
    items: list(i % 2 ? `高级招募令${1 + Math.floor(i / 10)}` : `龙魂珠${2 + Math.floor(i / 4)}`),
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
