import type { Goals } from '../../src/config/lookups/events.ts';
import { goals } from '../goals.ts';
import { rows } from '../rows.ts';

const goal = goals();

/** An event that rewards one kind of goal, reached ever more often. Its ids are those of its tasks. */
const event = (
  table: Goals,
  type: number,
  condition: number,
  params: (string | number)[],
  prize: (place: number) => string,
) =>
  rows(
    table,
    params.map((param, i) => ({
      ...goal(condition, param, prize(i + 1)),
      id: type * 1_000_000 + 10_101 + i,
      type,
      cost: 0,
      showCost: 0,
    })),
  );

export const levels = event('activity104', 8, 1, [10, 15, 20, 25, 30, 35, 40, 45, 50], i =>
  i < 3 ? `元宝${50 * i} 招募令${3 * i}` : `元宝${50 * i} 高级招募令${i - 2}`,
);
export const heroes = event(
  'activity105',
  9,
  8,
  ['1_5', '3_5', '5_5', '10_5', '15_5', '20_5'],
  i => `高级招募令${i} 将星石${10 * i}`,
);
export const bounties = event(
  'activity204',
  11,
  39,
  [5, 10, 20, 40, 60, 80],
  i => `元宝${20 * i} 悬赏令${2 * i}`,
);
export const coins = event(
  'activity205',
  12,
  64,
  [3, 6, 10, 15, 20, 30],
  i => `元宝${20 * i} 铜钱${10 * i}万`,
);
export const battlefield = event(
  'activity206',
  13,
  6,
  [3, 9, 18, 30, 45, 60],
  i => `永恒晶石${i} 赤壁战功${100 * i}`,
);
export const dungeons = event(
  'activity207',
  14,
  11,
  [10, 20, 40, 60, 80, 100],
  i => `元宝${20 * i} 进阶丹${100 * i}`,
);
export const quickFights = event(
  'activity208',
  15,
  42,
  [5, 10, 20, 30, 40, 50],
  i => `元宝${20 * i} 武将经验${10 * i}万`,
);
export const stars = event(
  'activity209',
  10,
  56,
  ['1_6', '3_6', '1_7', '3_7', '1_8', '1_9', '1_10'],
  i => `将星石${20 * i} 高级招募令${2 * i}`,
);
