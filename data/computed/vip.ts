import { named } from '../named.ts';
import { plain, readPlain, rows } from '../rows.ts';
import { rounded, worth } from '../worth.ts';

const list = named();
const value = worth();
/** The columns with a number are the rights of that number; `off` is the discount on the gift, 5 for 5折. */
const levels = readPlain('data/computed/vip.tsv');

/** Told on every level: what the first purchase costs. */
const prices = plain('vipRight')
  .filter(({ price }) => price !== '0')
  .map(({ id, price }) => `${id}_${price.split(',')[0].split('_')[2]}`);

export const privileges = rows(
  'vipPrivilege',
  levels.map(({ level, need, idle, gift, off, ...rights }) => ({
    vipLevel: level,
    needRechargeGold: need,
    vipRights: [...Object.entries(rights).map(([right, granted]) => `${right}_${granted}`), ...prices].join(),
    needVipLv: level,
  })),
);

export const welfare = rows(
  'vipWelfare',
  levels.map(({ level, idle, gift, off }) => {
    const price = rounded(value(list(gift)));
    return {
      id: level,
      ratioCoin: idle,
      ratioExp: idle,
      ratioExp2: idle,
      vipGift: list(gift),
      cost: list(`元宝${price}`),
      discount: list(`元宝${rounded((price * Number(off)) / 10)}`),
    };
  }),
);
