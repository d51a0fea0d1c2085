import { enemies, powerAt } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

/** 平定黄巾: the rebels' captains take turns, their camp and its men change every ten floors. The window counts 900. */
const FLOORS = 900;
const CAPTAINS = ['张宝', '张梁', '于吉', '左慈', '张角'];
const CAMPS = [
  ['长社', '波才=张梁', '太平道士=张宝', '黄巾力士=旱魃', '太平道医=孟婆'],
  ['北海', '管亥=旱魃', '黄巾骑将=张梁', '太平术士=左慈', '太平道医=孟婆'],
  ['邺城', '马元义=左慈', '黄巾渠帅=蚩尤', '黄巾力士=刑天', '太平祭酒=于吉'],
];
const hardnessOf = (floor: number) => 14 + 123 * (floor / FLOORS) ** 0.7;

const list = named();
const field = enemies(3);
export const { units, monsters } = field;

export const floors = rows(
  'trialTower',
  range(1, FLOORS).map(floor => {
    const hardness = hardnessOf(floor);
    const [place, ...men] = CAMPS[Math.floor(floor / 10) % CAMPS.length];
    return {
      id: floor,
      name: `${place}第${floor}关`,
      unitId: field.lineUp(floor, hardness, [CAPTAINS[floor % CAPTAINS.length], ...men]),
      power: powerAt(hardness),
      firstAward: list(floor % 10 ? '元宝10' : '五星武将碎片2'),
      passAward: list(`铜钱${8000 + 200 * floor} 重铸石${1 + Math.floor(floor / 100)}`),
      nextId: floor < FLOORS ? floor + 1 : 0,
    };
  }),
);

export const milestones = rows(
  'trialTowerReachReward',
  [5, ...range(1, 20).map(n => 10 * n), ...range(5, 18).map(n => 50 * n)].map((floor, i) => ({
    id: i + 1,
    floor,
    award: list(`元宝${50 + floor} 高级招募令${1 + Math.floor(floor / 100)}`),
  })),
);
