import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { COINS } from '../../state/amounts.ts';

/** Rights with a higher number are prices: every level tells them. */
const PRICES = 500;
/** Rights with a lower number are had or not; the others have a value. */
const VALUES = 100;

const rightsOf = (level: number) =>
  (ConfigProxy.instance.getVipPriViLegeData(level)?.vipRights ?? '')
    .split(',')
    .map(right => right.split('_').map(Number));

/** Seconds are told in hours, and thousandths in hundredths. */
function shown(value: number, level: number): number {
  if (value > 50_000) return value / 3600;
  return value > 1000 || (level === 0 && value === 1000) ? value / 10 : value;
}

const green = (text: string) => `[color=#006600]${text}[/color]`;

/** What a VIP level brings that the one before doesn't, and what idle battles bring, in lines. */
export function privilegesOf(level: number): string[] {
  const { getVipRightData, getVipWelFareData, getUserProperty } = ConfigProxy.instance;
  const before = rightsOf(Math.max(0, level - 1));
  const rights = rightsOf(level).flatMap(([id, value], place) => {
    const isNew = id > PRICES || value !== before[place]?.[1];
    const right = getVipRightData(id)?.right;
    if (!value || !isNew || !right) return [];
    if (id < VALUES) return right;
    const [label, unit = ''] = right.split('：');
    return `${label}：${green(shown(value, level) + unit)}`;
  });
  const idle = getVipWelFareData(level);
  if (!idle) return rights;
  const percent = (ratio: number) => green(`${Math.floor(100 * ratio + 1e-6)}%`);
  return [
    ...rights,
    `战场挂机${getUserProperty(COINS)?.name}获得率：${percent(idle.ratioCoin)}`,
    `战场挂机玩家经验获得率：${percent(idle.ratioExp)}`,
    `战场挂机${textOf('@Hero')}经验获得率：${percent(idle.ratioExp2)}`,
  ];
}
