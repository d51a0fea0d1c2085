import { named } from '../named.ts';
import { type Cells, plain, range, readPlain, rows } from '../rows.ts';
import { rounded, worth } from '../worth.ts';

const list = named();
const value = worth();

/** Words of `limit`: "week5" is five times a week, "vip5" once for players of that level. */
const LIMITS: Record<string, string> = {
  day: 'limitDay',
  week: 'limitWeek',
  month: 'limitMonth',
  refresh: 'limitRefresh',
  vip: 'limitVip',
};

type Offer = Partial<Record<'goods' | 'price' | 'limit' | 'off' | 'weight' | 'name', string>>;

/** What has no price of its own costs what it is worth in the shop's currency. `off` is read with 折: 8 is 80%. */
function offer(
  currency: string,
  { goods = '', price, limit = '', off, weight, name }: Offer,
): Cells<'exchange'> {
  const itemId = list(goods);
  const fair = () => `${currency}_${rounded(value(itemId) / value(`${currency}_1`))}`;
  const cost = price === '免费' ? '' : price ? list(price) : fair();
  const [, kind, times] = /^(\D+)(\d+)$/.exec(limit) ?? [];
  return {
    itemId,
    name: name || goods.replace(/\d+万?$/, ''),
    num: itemId.split('_')[2],
    price: cost,
    ...(kind && { [LIMITS[kind]]: times }),
    label: off || 0,
    discount: off ? cost.replace(/\d+$/, count => `${Math.round((Number(count) * Number(off)) / 10)}`) : 0,
    weigth: weight || 0,
  };
}

const heroes = plain('card').filter(({ type, initStar }) => type !== '0' && Number(initStar) > 2);

/** Pieces of the common heroes turn up more often. */
const souls = heroes.map(({ name, initStar }) => ({
  shop: '将魂商店',
  goods: `${name}碎片${initStar === '5' ? 5 : 10}`,
  limit: 'refresh1',
  weight: { 3: '3', 4: '2' }[initStar] ?? '1',
}));
const offers = [...readPlain('data/computed/shops.tsv'), ...souls];

export const goods = rows(
  'exchange',
  plain('exchangeType').flatMap(({ id, name, refreshCost }) => {
    const currency = refreshCost.replace(/_\d+$/, '');
    return offers
      .filter(({ shop }) => shop === name)
      .map((goods, i) => ({
        ...offer(currency, goods),
        id: 1000 * Number(id) + i + 1,
        type: id,
        order: i + 1,
      }));
  }),
);

/** The shop of the camps lists its goods by them. */
export const camps = rows(
  'exchange',
  heroes
    .filter(({ initStar }) => initStar !== '3')
    .map(({ id, name, camp }) => ({
      ...offer('10000_1040', { goods: `${name}碎片5`, limit: 'day1' }),
      id: 31000 + Number(id),
      type: 31,
      order: 100 * Number(camp) + (Number(id) % 100), // the hundreds tell the tab
    })),
);

/** Each currency of the limited exchange buys the same, but for the first prize. The event's page shows the first four. */
const PRIZES = [
  '魏国名将礼盒',
  '蜀国名将礼盒',
  '吴国名将礼盒',
  '群雄名将礼盒',
  '魔将礼盒',
  '天机匣',
  '五星武将礼盒',
];
export const festival = rows(
  'exchange',
  range(1, 7).flatMap(currency =>
    [
      { goods: `${PRIZES[currency - 1]}1`, limit: 'month1' },
      { goods: '五星武将碎片5', limit: 'month10' },
      { goods: '阵营招募令1', limit: 'month5' },
      { goods: '高级招募令1', limit: 'month10' },
      { goods: '将星石5', limit: 'month10' },
      { goods: '招募令1' },
      { goods: '铜钱匣1' },
      { goods: '兵书抄本1' },
    ].map((goods, i) => ({
      ...offer(`30000_${10000 + currency}`, goods),
      id: 61000 + 10 * (i + 1) + currency,
      type: 61,
      order: i + 1,
    })),
  ),
);
