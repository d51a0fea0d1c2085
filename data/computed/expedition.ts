import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

/** What there is to do, from the plainest errand to the rarest, and what it pays. */
const ERRANDS: [names: string, prize: (quality: number) => string][] = [
  ['护送商队 剿灭山贼 押运税银 追讨赃款 查抄贪官 起出秘藏', q => `铜钱${q * (q + 1)}万`],
  ['操练乡勇 巡视边寨 协防关隘 夜袭敌营 演武点兵 沙盘论兵', q => `武将经验${q * (q + 1)}万`],
  ['采集草药 护送药农 深山寻参 寻访名医 求取仙方 丹炉护法', q => `进阶丹${5 * q * (q + 1)}`],
  ['开采铁矿 护送铁匠 督造军械 夺取矿山 寻访铸师 探寻剑冢', q => `玄铁${10 * q * (q + 1)}`],
  [
    '张榜招贤 拜访乡贤 礼聘谋士 探访隐士 迎请名将 三顾茅庐',
    q => (q < 5 ? `招募令${2 * q}` : `高级招募令${q - 4} 四星武将碎片${q}`),
  ],
];
const QUALITIES = 6;
const HOURS = [1, 2, 4, 6, 8, 12];
const STARS = [2, 3, 3, 4, 5, 6];

const list = named();

export const errands = rows(
  'expedition',
  range(1, QUALITIES).flatMap(quality =>
    ERRANDS.map(([names, prize], i) => ({
      id: 100 * quality + i + 1, // the list shows the highest first
      name: names.split(' ')[quality - 1],
      quality,
      cardNum: Math.ceil(quality / 2) + 1,
      star: STARS[quality - 1],
      time: 3600 * HOURS[quality - 1],
      reward: list(prize(quality)),
      cost: list(`悬赏体力${5 * quality}`),
      speedUpCost: list('元宝10'),
    })),
  ),
);
