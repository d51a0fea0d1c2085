import { named } from '../named.ts';
import { plain, range, rows } from '../rows.ts';

const list = named();
const TOP_LEVEL = 200;
const experience = (level: number) => 10 * Math.round(level ** 3 / 8 + 12 * level);

const features = plain('FunctionLock')
  .filter(({ desc }) => desc)
  .sort((a, b) => Number(a.unlockLv) - Number(b.unlockLv));

/** Each level promises the next feature, and every tenth brings a better gift. */
export const playerLevels = rows(
  'playerLv',
  range(1, TOP_LEVEL).map(level => {
    const next = features.find(({ unlockLv }) => Number(unlockLv) > level);
    return {
      id: level,
      exp: experience(level),
      expTotal: range(1, level).reduce((sum, past) => sum + experience(past), 0),
      unlockType: next?.id ?? 0,
      unlockName: next?.name ?? 0,
      desc1: next?.desc,
      desc2: next && `${next.unlockLv}级开启`,
      reward: list(`元宝20 铜钱${1000 * level}${level % 10 ? '' : ' 高级招募令1'}`),
    };
  }),
);

/** Places where heroes share a level: every second one costs more. */
export const cells = rows(
  'resonanceCell',
  range(1, 20).map(cell => {
    const price = Math.ceil(cell / 2);
    return {
      key: cell,
      needCellId: cell - 1,
      consumption: list(`共鸣石${price}`),
      openUnlock: 0,
      needGold: list(`元宝${100 * price}`),
    };
  }),
);
