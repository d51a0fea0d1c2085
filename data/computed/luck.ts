import { named } from '../named.ts';
import { filling, range, rows } from '../rows.ts';

/** The games of luck: two turntables, the chase of the light, the wish and the lucky bags. */
const list = named();

type Slot = [weight: number, limit: number, ...goods: string[]];

/** Each of the eight slots has several goods, of which a refresh picks another. */
const turntable = (type: number, slots: Slot[]) =>
  slots.flatMap(([weightValue, limitNum, ...goods], slot) =>
    goods.map((piece, i) => ({
      id: type * 1000 + (slot + 1) * 10 + i + 1,
      type,
      pos: slot + 1,
      items: list(piece),
      weightValue,
      limitNum,
    })),
  );

const SLOTS: Slot[][] = [
  [
    [10, 1, '四星武将礼盒1', '高级招募令3', '珍宝匣2'],
    [150, 0, '铜钱2万', '铜钱3万', '铜钱4万'],
    [100, 0, '招募令1', '悬赏令1', '挑战令1'],
    [150, 0, '武将经验2万', '武将经验3万', '武将经验4万'],
    [30, 2, '高级招募令1', '元宝100', '军械箱3'],
    [120, 0, '进阶丹20', '进阶丹30', '玄铁20'],
    [80, 0, '元宝10', '元宝15', '元宝20'],
    [100, 0, '招募令2', '重铸石2', '将魂50'],
  ],
  [
    [5, 1, '五星武将礼盒1', '稀世珍宝匣2', '血脉秘匣2'],
    [150, 0, '铜钱20万', '铜钱30万', '铜钱40万'],
    [60, 0, '高级招募令1', '阵营招募令1', '元宝150'],
    [150, 0, '武将经验20万', '武将经验30万', '武将经验40万'],
    [20, 2, '高级招募令5', '将星石30', '御赐军械箱1'],
    [120, 0, '进阶丹200', '进阶丹300', '玄铁200'],
    [80, 0, '将星石3', '神兵图谱3', '龙魂珠2'],
    [100, 0, '重铸石10', '血髓玉10', '天工石2'],
  ],
];
export const turntables = rows(
  'activity201',
  SLOTS.flatMap((slots, i) => turntable(i + 1, slots)),
);

/** Place after place: a refresh changes the goods there, not how likely they are. */
const odds = (slots: Slot[]) => {
  const whole = slots.reduce((sum, [weight]) => sum + weight, 0);
  return slots.map(([weight]) => `${((100 * weight) / whole).toFixed(2)}%`).join('、');
};
export const turntableOdds = filling('HelpActivity201', { 5: SLOTS.map(odds) });

const cells: [goods: string, weight: number, limit?: number][] = [
  ['五星武将礼盒1', 5, 1],
  ['铜钱10万', 90],
  ['进阶丹100', 80],
  ['高级招募令1', 40],
  ['武将经验10万', 90],
  ['玄铁50', 80],
  ['将星石10', 25],
  ['招募令3', 90],
  ['重铸石5', 60],
  ['稀世珍宝匣1', 10, 1],
  ['铜钱20万', 60],
  ['进阶丹200', 50],
  ['高级招募令2', 20],
  ['武将经验20万', 60],
  ['玄铁100', 50],
  ['龙魂珠5', 15],
  ['悬赏令3', 90],
  ['元宝88', 85],
];
export const light = rows(
  'activity403',
  cells.map(([goods, weightValue, limitNum = 0], i) => ({
    id: i + 1,
    stageId: 1,
    pos: i + 1,
    reward: list(goods),
    weightValue,
    limitNum,
    cost: i ? 0 : list('黄金钥匙1 元宝200'),
  })),
);
export const lightBase = rows('activity403Base', [{ id: 1, dailyFreeTimes: 1, dailyLimit: 100 }]);

/** One hero of each camp can be wished for. */
const wishes = ['曹操', '诸葛亮', '周瑜', '貂蝉', '左慈'];
const wishDraws: [goods: string, percent: number, star: number][] = [
  ...wishes.map((hero): [string, number, number] => [`${hero}1`, 0.4, 5]),
  ['五星武将礼盒1', 1, 5],
  ['四星武将礼盒1', 12, 4],
  ['将星石5', 5, 4],
  ['阵营招募令1', 5, 4],
  ['玄铁50', 15, 3],
  ['进阶丹100', 20, 3],
  ['武将经验10万', 20, 2],
  ['铜钱10万', 20, 2],
];
export const wishGoods = rows(
  'activity404Draw',
  wishDraws.map(([goods, rate, star], i) => ({
    id: i + 1,
    stageId: 1,
    awards: list(goods),
    pro: rate * 100,
    rate,
    star,
  })),
);
export const wishHeroes = rows(
  'activity404Pick',
  wishes.map((hero, i) => ({
    id: i + 1,
    stageId: 1,
    cardId: list(`${hero}1`).split('_')[1],
    addPro: 160, // on top of its own `pro`, while it is the wish
    drawId: i + 1,
  })),
);
export const wishBase = rows(
  'activity404Base',
  [
    [list('高级招募令1 元宝280'), '单次招募的消耗'],
    [list('高级招募令10'), '十次招募的消耗'],
    [50, '可用元宝招募的次数'],
    [60, '必出心愿武将的次数'],
    [
      list(`${wishes.map(hero => `${hero}1`).join(' ')} 五星武将礼盒1 四星武将礼盒1 将星石5`),
      '可能获得的奖励',
    ],
  ].map(([value, info], i) => ({ id: 1001 + i, stageId: 1, value, info })),
);

export const bagBase = rows('activity316Base', [
  { id: 1, value: 2000, info: '全服奖券总数' },
  { id: 2, value: 10, info: '中奖名额' },
  { id: 5, value: list('元宝1888 五星武将礼盒1 高级招募令10'), info: '中奖奖励' },
]);

/** The limited exchange: a currency that idle battles drop now and then, and the shop that takes it. */
export const exchange = rows(
  'activity203',
  range(1, 7).map(id => ({ id, award: `30000_${10000 + id}_1_50`, shopId: 61010 + id })),
);
