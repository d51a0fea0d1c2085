import type { ItemEntry } from '../config/parse.ts';
import { find, type RowOf } from '../config/store.ts';

/** VIPs win more of these. */
const RATIOS: Record<number, 'ratioCoin' | 'ratioExp' | 'ratioExp2'> = {
  1002: 'ratioCoin',
  1004: 'ratioExp',
  1014: 'ratioExp2',
};

/** What a minute on a stage of the main line brings a player of this VIP level; of what is rare, a part of one. */
export function idleYield({ onHookBaseAwards }: RowOf<'mainFb'>, vipLevel: number): ItemEntry[] {
  const welfare = find('vipWelfare', vipLevel);
  return onHookBaseAwards.map(thing => ({
    ...thing,
    itemCount: thing.itemCount * (welfare?.[RATIOS[thing.itemId]] ?? 1),
  }));
}
