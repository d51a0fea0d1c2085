import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

/** 夷陵连营: who guards the camps, one man after the other, and who commands them. */
const GUARDS =
  '冯习=廖化 张南=周仓 傅肜=严颜 吴班=魏延 陈式=廖化 程畿=法正 马良=费祎 杜路=周仓 黄权=姜维 赵融=魏延'.split(
    ' ',
  );
const COMMANDERS = '沙摩柯=孟获 张苞=张飞 关兴=关羽 陈到=赵云 刘备'.split(' ');
const FLOORS = 30;

const list = named();
const field = enemies(7);
export const { units, monsters } = field;

// Five heroes meet well over a hundred men in a round, so each is weak beside them: a man has a fifth of what a
// line-up of that hardness has, a commander twice as much.
const ONE = 0.2;

export const floors = rows(
  'braidPass',
  range(1, FLOORS).map(floor => {
    const at = (place: number, name: string, share: number) =>
      field.lineUp(10 * floor + place, 6 + 2 * floor, [name], share);
    const guards = range(1, 4).map(place => at(place, GUARDS[(4 * floor + place) % GUARDS.length], ONE));
    return {
      id: floor,
      monster: [...guards, at(5, COMMANDERS[floor % COMMANDERS.length], 2 * ONE)].join(),
      drop: list(`铜钱${2000 + 500 * floor}`),
      dropBoss: list(`武将经验${5000 + 1000 * floor} 魂界残念${Math.ceil(floor / 5)}`),
      correctDrop: list('元宝10'),
      treasureDrop: list(`进阶丹${5 + Math.ceil(floor / 3)}`),
    };
  }),
);

export const achievements = rows(
  'braidReward',
  [5, 10, 15, 20, 30, 40, 50, 60, 75, 90, 105, 120, 135, 150].map((monsterNum, i) => ({
    id: i + 1,
    monsterNum,
    prize: list(`元宝10 ${['四星武将碎片2', '五星武将碎片1', '进阶丹50'][i % 3]}`),
  })),
);
