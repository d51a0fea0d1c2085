/*
 * Builds the tables of what money buys and of the rewards for having paid, all computed once when
 * the module loads. Pack tuples go through one of two builders, and reward ladders through a
 * shared helper that numbers amounts by position. In each case the goods written as names and
 * counts are turned by `list` into the form the tables hold. Where a table words its columns
 * differently, a last `map` renames or adds them. Row ids and goods numbers come from a pack's
 * place in its array, so inserting or reordering entries renumbers those after them.
 */
import { named } from '../named.ts';
import { filling, rows } from '../rows.ts';

/** What is bought with money: packs, the growth fund, cards, and the rewards of having paid. Prices are in yuan. */
const list = named();

/** Goods of the shop are numbered by their event: 30302 is the second pack of event 303. */
const goodsId = (event: number, i: number) => event * 100 + i + 1;

/**
 * An omitted `limit` becomes 1 in both builders. A written 0 stays 0, since a default replaces
 * only undefined.
 */
type Pack = [price: number, name: string, goods: string, limit?: number];

/**
 * A price of 0 short-circuits, so a free pack gets 0 instead of a goods number, yet still uses up
 * its place. In event 304 the free pack has id 1 and `goodsId` 0, and the first paid one has id 2
 * and `goodsId` 30402.
 */
const superPacks = (event: number, packs: Pack[]) =>
  packs.map(([price, name, goods, limit = 1], i) => ({
    id: i + 1,
    price,
    goodsId: price && goodsId(event, i),
    reward: list(goods),
    limit,
    planform: 0,
    name,
  }));

/**
 * Each paid pack holds ten times its price in 元宝: 6 yuan bring 60, 68 bring 680. The other pack
 * tables keep the same ratio.
 */
export const dailyPacks = rows(
  'activity303',
  superPacks(303, [
    [0, '每日免费礼包', '招募令1 铜钱1万'],
    [6, '每日行囊', '元宝60 招募令5 铜钱10万', 2],
    [12, '每日军需', '元宝120 进阶丹200 武将经验20万', 2],
    [30, '每日厚礼', '元宝300 高级招募令3 悬赏令5'],
    [68, '每日珍藏', '元宝680 高级招募令6 将星石25'],
  ]),
);
export const weeklyPacks = rows(
  'activity304',
  superPacks(304, [
    [0, '每周免费礼包', '招募令5 铜钱5万'],
    [30, '每周行囊', '元宝300 高级招募令2 进阶丹500', 2],
    [68, '每周军需', '元宝680 玄铁1500 重铸石100', 2],
    [128, '每周厚礼', '元宝1280 高级招募令12 黄金钥匙10'],
    [328, '每周珍藏', '元宝3280 阵营招募令20 将星石150'],
  ]),
);
export const monthlyPacks = rows(
  'activity305',
  superPacks(305, [
    [0, '每月免费礼包', '高级招募令1 铜钱20万'],
    [68, '每月行囊', '元宝680 高级招募令6 进阶丹1000', 2],
    [128, '每月军需', '元宝1280 玄铁3000 神兵图谱60', 2],
    [328, '每月厚礼', '元宝3280 高级招募令30 稀世珍宝匣3'],
    [648, '每月珍藏', '元宝6480 五星武将礼盒4 龙魂珠50'],
  ]),
);
/**
 * This table spells the column `goodsid`, hence the renaming. Two packs cost 648, but their
 * numbers differ, 10606 and 10607, because place and not price decides them.
 */
export const limitedPacks = rows(
  'activity106',
  superPacks(106, [
    [6, '小试牛刀礼包', '元宝60 高级招募令1 铜钱20万'],
    [30, '如虎添翼礼包', '元宝300 高级招募令4 进阶丹500'],
    [68, '厉兵秣马礼包', '元宝680 御赐军械箱2 玄铁500'],
    [128, '求贤若渴礼包', '元宝1280 高级招募令15 将星石30'],
    [328, '名将云集礼包', '元宝3280 五星武将礼盒1 高级招募令25'],
    [648, '神兵天降礼包', '元宝6480 龙魂珠100 神兵图谱200 玄铁8000'],
    [648, '问鼎中原礼包', '元宝6480 五星武将礼盒4 将星石150'],
  ]).map(({ goodsId, ...pack }) => ({ ...pack, goodsid: goodsId, type: 1 })),
);

/** Packs of the newer events, whose tables word their columns alike. */
const eventPacks = (event: number, packs: Pack[]) =>
  packs.map(([price, name, goods, limit = 1], i) => ({
    id: i + 1,
    award: list(goods),
    price,
    limit,
    goodsId: goodsId(event, i),
    name,
  }));

/**
 * Only the row id is moved up by 10000, after the goods number has been made from the place: the
 * first pack has id 10001 and `goodsId` 11101.
 */
export const newServerPacks = rows(
  'activity111',
  eventPacks(111, [
    [6, '初来乍到', '元宝60 高级招募令2 招募令10'],
    [12, '整军经武', '元宝120 进阶丹500 武将经验30万'],
    [30, '招兵买马', '元宝300 高级招募令5 铜钱50万'],
    [68, '披坚执锐', '元宝680 精良军械箱8 玄铁800'],
    [128, '虎将来投', '元宝1280 四星武将礼盒3 高级招募令10'],
    [198, '运筹帷幄', '元宝1980 阵营招募令20 重铸石100'],
    [328, '名震一方', '元宝3280 五星武将礼盒2 将星石100'],
    [448, '逐鹿中原', '元宝4480 稀世珍宝匣10 御赐军械箱10'],
    [648, '君临天下', '元宝6480 五星武将礼盒4 将星石200'],
  ]).map(pack => ({ ...pack, id: 10000 + pack.id })),
);
export const turntablePacks = rows(
  'activity403Gift',
  eventPacks(403, [
    [6, '问路小礼', '元宝60 黄金钥匙2', 5],
    [30, '问路之礼', '元宝300 黄金钥匙8', 5],
    [68, '寻仙之礼', '元宝680 黄金钥匙20', 3],
    [128, '访仙厚礼', '元宝1280 黄金钥匙40', 3],
  ]).map(pack => ({ ...pack, stageId: 1 })),
);
/**
 * The column for the goods is called `awards` here, so `award` is taken out and put back under
 * that name.
 */
export const wishPacks = rows(
  'activity404Gift',
  eventPacks(404, [
    [6, '小小心愿', '元宝60 高级招募令1', 5],
    [30, '诚心之礼', '元宝300 高级招募令4', 5],
    [68, '三顾之礼', '元宝680 高级招募令9', 3],
    [328, '得偿所愿', '元宝3280 高级招募令45', 2],
  ]).map(({ award, ...pack }) => ({ ...pack, awards: award, stageId: 1 })),
);

/**
 * Matched to the bags below by position; both lists must keep the same length and order, or a bag
 * ends up with an undefined `ticket`.
 */
const tickets = [1, 3, 10, 25];
export const luckyBags = rows(
  'activity316Gift',
  eventPacks(316, [
    [6, '迎春福袋', '元宝60 招募令3', 1],
    [12, '招财福袋', '元宝120 铜钱20万', 0],
    [30, '纳祥福袋', '元宝300 高级招募令1', 0],
    [68, '满堂福袋', '元宝680 高级招募令3', 0],
  ]).map((pack, i) => ({ ...pack, ticket: tickets[i] })),
);

/**
 * All twelve levels carry the same price and the same goods number, 30201, as they belong to one
 * purchase. The gifts grow by 100 from 300 元宝 at level 10 to 1400 at level 80, 10200 in all.
 */
export const fund = rows(
  'activity302',
  [10, 15, 20, 25, 30, 35, 40, 45, 50, 60, 70, 80].map((level, i) => ({
    id: i + 1,
    level,
    reward: list(`元宝${300 + 100 * i}`),
    price: 98,
    goodsId: goodsId(302, 0),
    type: 0,
  })),
);

export const monthCards = rows('activity307', [
  { id: 1, platform: 0, needCharge: 30, days: 30, reward: list('元宝100'), type: 1 },
  { id: 2, platform: 0, needCharge: 98, days: 30, reward: list('元宝200 高级招募令1'), type: 2 },
]);

/** Rewards for one amount after another. */
const steps = <Row>(
  amounts: [amount: number, goods: string][],
  row: (amount: number, award: string) => Row,
) => amounts.map(([amount, goods], i) => ({ id: i + 1, ...row(amount, list(goods)) }));

/** For the payments of a day, counted in the gold that they brought. */
export const paidToday = rows(
  'activity309',
  steps(
    [
      [60, '招募令5 铜钱5万'],
      [300, '高级招募令1 进阶丹200'],
      [680, '高级招募令3 玄铁200'],
      [1280, '高级招募令5 将星石20'],
      [3280, '五星武将礼盒1 将星石40'],
      [6480, '五星武将礼盒2 龙魂珠20'],
    ],
    (sum, awards) => ({ sum, awards }),
  ),
);
/** With so many yuan a day counts. */
const PAID_DAY = 6;
/**
 * Takes the amount from the same constant as `limitPrice` below, so that the help text and the
 * table agree.
 */
export const paidDaysHelp = filling('HelpActivity311', { 1: [PAID_DAY] });
/**
 * `param` counts days here: the second step gets id 2, `param` 3 and the name 累计充值3天.
 */
export const paidDays = rows(
  'activity311',
  steps(
    [
      [1, '高级招募令1 铜钱5万'],
      [3, '高级招募令2 进阶丹200'],
      [7, '高级招募令5 玄铁500'],
      [14, '阵营招募令10 将星石30'],
      [21, '稀世珍宝匣10 重铸石100'],
      [28, '五星武将礼盒2 将星石80'],
    ],
    (param, award) => ({ limitPrice: PAID_DAY, param, award, name: `累计充值${param}天` }),
  ),
);
/**
 * `param` is a sum in yuan here, unlike the daily rewards above, which count gold: 648 here stands
 * beside 6480 there.
 */
export const paidInAll = rows(
  'activity312',
  steps(
    [
      [6, '招募令10 铜钱10万'],
      [30, '高级招募令2 武将经验20万'],
      [98, '高级招募令5 进阶丹500'],
      [198, '四星武将礼盒3 玄铁500'],
      [328, '五星武将礼盒1 将星石30'],
      [648, '五星武将礼盒2 将星石60'],
      [1000, '稀世珍宝匣10 阵营招募令30'],
      [2000, '五星武将礼盒5 将星石200'],
      [5000, '五星武将礼盒10 龙魂珠200'],
    ],
    (param, award) => ({ param, award, name: `累计充值${param}元` }),
  ),
);

/** The first payment: two tiers of three days each, a hero on the first day of each. */
export const firstPayment = rows(
  'activity314',
  (
    [
      [6, ['马超1 元宝60 铜钱10万', '高级招募令1 进阶丹200', '高级招募令2 武将经验20万']],
      [98, ['吕布1 元宝980 铜钱50万', '高级招募令5 将星石20', '五星武将礼盒1 玄铁500']],
    ] as const
  ).flatMap(([yuan, days], tier) =>
    days.map((goods, day) => ({
      id: (tier + 1) * 100 + day + 1,
      type: tier + 1,
      day: day + 1,
      addRmbMin: yuan,
      minRmb: yuan,
      award: list(goods),
    })),
  ),
);

/** Growth funds bought on the whole server: a gift for everyone, and a larger one for the buyers. */
export const everyone = rows(
  'activity212',
  [
    { param: 50, reward1: '招募令3', reward2: '元宝100 高级招募令1' },
    { param: 100, reward1: '铜钱10万', reward2: '元宝150 进阶丹300' },
    { param: 200, reward1: '高级招募令1', reward2: '元宝200 高级招募令2' },
    { param: 500, reward1: '元宝100', reward2: '元宝300 将星石20' },
    { param: 1000, reward1: '高级招募令3', reward2: '元宝500 五星武将礼盒1' },
  ].map(({ param, reward1, reward2 }, i) => ({
    id: i + 1,
    param,
    reward1: list(reward1),
    reward2: list(reward2),
  })),
);
