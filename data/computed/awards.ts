import { named } from '../named.ts';
import { plain, range, rows } from '../rows.ts';

const list = named();

type Steps = [needed: number, prize: string][];

/** Chests that open when enough is reached. */
const chests: Record<number, Steps> = {
  // a day's and a week's activity
  1: [
    [25, '元宝20 铜钱1万'],
    [50, '元宝30 招募令1'],
    [75, '元宝40 白银钥匙1'],
    [100, '元宝60 招募令2'],
  ],
  2: [
    [25, '元宝50 进阶丹50'],
    [50, '元宝80 招募令5'],
    [75, '元宝100 黄金钥匙1'],
    [100, '元宝150 高级招募令2'],
  ],
  // seven days
  3: [
    [25, '高级招募令2 元宝200'],
    [50, '四星武将礼盒1 元宝300'],
    [75, '高级招募令5 元宝500'],
    [100, '五星武将礼盒1 元宝800'],
  ],
  // challenges in the arena in a week
  4: [
    [10, '荣誉50 铜钱1万'],
    [20, '荣誉100 铜钱2万'],
    [35, '荣誉150 元宝30'],
    [50, '荣誉200 元宝50'],
    [70, '荣誉250 招募令5'],
    [90, '荣誉300 元宝100'],
    [120, '荣誉400 高级招募令1'],
  ],
  // luck of the two turntables
  5: [
    [200, '招募令2'],
    [400, '铜钱10万'],
    [600, '进阶丹100'],
    [800, '高级招募令1'],
    [1000, '四星武将礼盒1'],
  ],
  6: [
    [200, '高级招募令1'],
    [400, '铜钱100万'],
    [600, '将星石20'],
    [800, '高级招募令5'],
    [1000, '五星武将礼盒1'],
  ],
  // a guild's donations of a day
  7: [
    [200, '军团贡献50 铜钱1万'],
    [500, '军团贡献100 元宝20'],
    [1000, '军团贡献150 招募令1'],
  ],
};

/** What the first on the server reaches pays everyone. */
const firsts = (needed: number[]): Steps => needed.map((n, i) => [n, `元宝${20 * (i + 1)}`]);
const heroPower = firsts([1500, 3000, 5000, 8000, 12000, 18000, 25000, 35000]);
const serverFirsts: Record<number, Steps> = {
  9: firsts([10000, 20000, 35000, 50000, 70000, 100000, 150000, 200000]),
  10: firsts(range(1, 10).map(chapter => chapter * 10)),
  11: firsts([20, 50, 100, 150, 200, 300, 450, 600]),
  12: heroPower,
  13: heroPower,
  14: heroPower,
  15: heroPower,
  16: heroPower,
};

/** Prizes by place: the last place of each tier, and how many shares it gets. */
const SHARES = [
  [1, 20],
  [2, 15],
  [3, 12],
  [10, 8],
  [20, 5],
  [50, 3],
  [100, 1],
];
const places = (share: (n: number) => string, champion?: string): Steps =>
  SHARES.map(([last, n]) => [last, `${champion && last <= 3 ? `${champion}${4 - last} ` : ''}${share(n)}`]);
const camp = (box: string) => places(n => `将星石${5 * n} 元宝${50 * n}`, box);
const ranks: Record<number, Steps> = {
  18: places(n => `斗魂积分${100 * n} 元宝${50 * n}`, '五星武将礼盒'),
  20: places(n => `高级招募令${n} 元宝${100 * n}`, '五星武将礼盒'),
  21: camp('魏国名将礼盒'),
  22: camp('蜀国名将礼盒'),
  23: camp('吴国名将礼盒'),
  24: camp('群雄名将礼盒'),
  25: camp('魔将礼盒'),
  30: places(n => `军团贡献${100 * n} 元宝${50 * n}`),
  31: places(n => `阵营招募令${n} 元宝${50 * n}`, '五星武将礼盒'),
  32: places(n => `武将经验${20 * n}万 元宝${50 * n}`),
  33: places(n => `悬赏令${2 * n} 元宝${50 * n}`),
};

/** The id of an award is its type and its place in it: 10003 is the third of type 1. */
export const awards = rows(
  'awardBase',
  Object.entries({ ...chests, ...serverFirsts, ...ranks }).flatMap(([type, steps]) =>
    steps.map(([params, prize], i) => ({
      id: Number(type) * 10_000 + i + 1,
      type,
      params,
      awards: list(prize),
    })),
  ),
);

/** The letters that bring the prizes of the ranking races. */
export const raceLetters = rows(
  'MailIdConfig',
  [...plain('activity109'), ...plain('activity112')].map(({ name }, i) => ({
    id: 53 + i,
    name: `${name}奖励`,
    content: `{0}，${name}已经揭晓，您位列第{1}名，奖励随信附上。`,
  })),
);
