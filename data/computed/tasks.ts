import { goals } from '../goals.ts';
import { rows } from '../rows.ts';

const goal = goals();

/** Task ids begin with the kind of task: 6010101 is the first task of the first artifact. */
const taskId = (type: number, series: number, place: number) =>
  type * 1_000_000 + series * 10_000 + 100 + place;

/** Tasks that come back: condition, how often, points of activity, prize. */
const list = (type: number, tasks: [condition: number, times: number, points: number, prize: string][]) =>
  tasks.map(([condition, times, activeValue, prize], i) => ({
    ...goal(condition, times, prize),
    id: taskId(type, 1, i + 1),
    type,
    activeValue,
  }));

export const daily = rows(
  'task',
  list(1, [
    [32, 1, 15, '元宝10'],
    [33, 1, 15, '铜钱5000'],
    [42, 1, 15, '武将经验5000'],
    [64, 1, 10, '元宝10'],
    [40, 1, 10, '铜钱1万'],
    [4, 3, 10, '友情点30'],
    [61, 1, 10, '白银钥匙1'],
    [34, 3, 15, '挑战令1'],
    [39, 3, 15, '悬赏令1'],
    [11, 3, 15, '进阶丹20'],
    [35, 1, 10, '铜钱2万'],
    [37, 1, 10, '军团贡献50'],
    [36, 2, 10, '军团贡献50'],
    [38, 1, 10, '将魂50'],
    [6, 3, 10, '赤壁战功50'],
  ]),
);

export const weekly = rows(
  'task',
  list(2, [
    [33, 15, 15, '招募令3'],
    [42, 10, 15, '武将经验10万'],
    [61, 10, 10, '白银钥匙3'],
    [62, 5, 15, '高级招募令1'],
    [40, 10, 10, '铜钱10万'],
    [4, 15, 10, '友情点100'],
    [34, 20, 15, '挑战令3'],
    [39, 15, 15, '悬赏令3'],
    [11, 20, 15, '进阶丹100'],
    [35, 5, 10, '铜钱20万'],
    [37, 5, 10, '军团贡献200'],
    [36, 10, 10, '军团贡献200'],
    [38, 5, 10, '将魂200'],
    [6, 15, 10, '赤壁战功200'],
    [10, 3, 10, '重铸石10'],
    [12, 2, 10, '阵营招募令1'],
  ]),
);

/** The guild's own tasks pay in its activity first: its page shows that alone. */
export const guild = rows('task', [
  ...list(4, [
    [37, 1, 0, '军团活跃20 军团贡献20'],
    [36, 1, 0, '军团活跃20 军团贡献20'],
    [34, 3, 0, '军团活跃15 军团贡献15'],
    [11, 3, 0, '军团活跃15 军团贡献15'],
    [42, 2, 0, '军团活跃10 军团贡献10'],
  ]),
  ...list(7, [
    [48, 2, 0, '军团活跃100 军团贡献100'],
    [50, 5, 0, '军团活跃80 军团贡献80'],
    [51, 3, 0, '军团活跃60 军团贡献60'],
    [37, 5, 0, '军团活跃60 军团贡献60'],
  ]),
]);

type Series = [condition: number, params: (string | number)[], prize: (place: number) => string];

/** Goals that follow one another: claiming one brings up the next. */
const series: Series[] = [
  [55, [3, 6, 10, 15, 20, 25, 30, 40, 50, 60, 70, 80, 90, 100], i => `元宝${20 + 10 * i} 高级招募令1`],
  [1, [5, 10, 15, 20, 25, 30, 40, 50, 60, 70, 80, 90, 100], i => `元宝${20 * i} 武将经验${i}万`],
  [33, [10, 30, 60, 100, 200, 300, 500, 800, 1200, 2000], i => `元宝${30 * i} 招募令${2 + i}`],
  [
    2,
    ['3_10', '5_20', '6_40', '6_60', '6_80', '6_100', '6_140', '6_180', '6_220'],
    i => `元宝${20 * i} 进阶丹${20 * i}`,
  ],
  [
    56,
    ['1_5', '3_5', '6_5', '1_6', '3_6', '6_6', '1_7', '3_7', '1_8', '1_9', '1_10'],
    i => `元宝${50 * i} 将星石${5 * i}`,
  ],
  [18, [5000, 10000, 20000, 35000, 50000, 80000, 120000, 180000], i => `元宝${30 * i} 铜钱${10 * i}万`],
  [58, [1, 2, 3, 4, 5], i => `元宝${50 * i} 玄铁${50 * i}`],
  [29, [10, 20, 30, 50, 70, 100, 150, 200, 300, 400, 600, 900], i => `元宝${30 * i} 铜钱${5 * i}万`],
  [34, [10, 50, 100, 300, 600, 1000], i => `元宝${30 * i} 挑战令${2 * i}`],
  [19, [500, 200, 100, 50, 20, 10, 3, 1], i => `元宝${50 * i} 荣誉${100 * i}`],
  [39, [10, 50, 100, 300, 600, 1000], i => `元宝${30 * i} 悬赏令${2 * i}`],
  [11, [20, 100, 200, 500, 1000], i => `元宝${30 * i} 进阶丹${50 * i}`],
  [60, [10, 20, 30, 50, 70, 100, 150, 200], i => `元宝${30 * i} 将魂${100 * i}`],
  [6, [10, 50, 100, 300, 600], i => `元宝${30 * i} 赤壁战功${100 * i}`],
  [10, [5, 20, 50, 100, 200], i => `元宝${30 * i} 重铸石${10 * i}`],
  [12, [5, 20, 50, 100, 200], i => `元宝${50 * i} 阵营招募令${i}`],
  [3, [1, 5, 10, 20], i => `元宝${20 * i} 友情点${50 * i}`],
  [5, [1], () => '元宝100 军团贡献200'],
];

export const achievements = rows(
  'task',
  series.flatMap(([condition, params, prize], i) =>
    params.map((param, k) => ({
      ...goal(condition, param, prize(k + 1)),
      id: taskId(3, i + 1, k + 1),
      type: 3,
      nextId: k + 1 < params.length ? taskId(3, i + 1, k + 2) : 0,
    })),
  ),
);

/** What unlocks the five arms. The first is done before the guide comes by to claim it. */
const arms: [arm: number, place: number, condition: number, param: number | string][] = [
  [1, 1, 55, 1],
  [1, 2, 1, 4],
  [1, 3, 55, 5],
  [2, 1, 55, 12],
  [2, 2, 33, 20],
  [2, 3, 40, 10],
  [3, 1, 55, 25],
  [3, 2, 34, 15],
  [3, 3, 39, 15],
  [4, 1, 55, 40],
  [4, 2, 11, 40],
  [4, 3, 29, 20],
  [5, 1, 55, 55],
  [5, 2, 60, 20],
  [5, 3, 56, '1_6'],
];

export const artifacts = rows(
  'task',
  arms.map(([arm, place, condition, param]) => ({
    ...goal(condition, param, `元宝${20 * arm} 玄铁${20 * arm}`),
    id: taskId(6, arm, place),
    type: 6,
  })),
);
