/*
 * Builds the stages of the five daily dungeons by crossing DUNGEONS with DIFFICULTIES. The dungeon
 * gives name, guards and prize, the difficulty gives the level limit and the hardness, from which
 * both the line-up and the shown power come. Prizes are found by the place of the difficulty, so
 * each dungeon needs as many prizes as there are difficulties.
 */
import { enemies, powerAt } from '../enemies.ts';
import { named } from '../named.ts';
import { rows } from '../rows.ts';

/** The difficulties: the level that opens them, and how hard they are. */
const DIFFICULTIES: [name: string, limitLv: number, hardness: number][] = [
  ['简单', 14, 12],
  ['普通', 18, 30],
  ['困难', 24, 42],
  ['精英', 30, 52],
  ['英雄', 38, 62],
  ['噩梦', 48, 72],
  ['炼狱', 60, 82],
  ['传说', 75, 92],
  ['无双', 90, 102],
];

/** The five dungeons, who guards them, and what each difficulty pays. */
const DUNGEONS: [name: string, guards: string, prizes: string[]][] = [
  [
    '董府藏金',
    '董卓 牛辅=华雄 董越=高顺 李儒=贾诩 西凉力士=潘凤',
    [3, 5, 8, 12, 16, 20, 25, 30, 40].map(n => `铜钱${n}万`),
  ],
  [
    '校场演武',
    '高顺 张辽 徐晃 陈宫 陷阵勇士=张绣',
    [3, 5, 8, 12, 16, 20, 25, 30, 40].map(n => `武将经验${n}万`),
  ],
  [
    '寻访名士',
    '左慈 庞统 黄月英 书童=法正 山中樵夫=周仓',
    [2, 3, 4, 5, 6, 7, 8, 9, 10].map(
      (n, i) => `四星武将碎片${n} ${i < 4 ? '招募令1' : `五星武将碎片${i - 3}`}`,
    ),
  ],
  [
    '百炼铸兵',
    '蒲元=关羽 典韦 黄盖 铸剑师=程昱 掌炉力士=华雄',
    [40, 60, 80, 100, 120, 140, 160, 180, 200].map(
      (n, i) => `玄铁${n}${i > 2 ? ` 神兵图谱${i - 2}` : ''}${i > 5 ? ` 龙魂珠${i - 5}` : ''}`,
    ),
  ],
  [
    '古冢镇邪',
    '旱魃 孟婆 疫娘 守陵俑=纸人将 守陵鬼=焚江鬼',
    [4, 6, 8, 10, 12, 14, 16, 18, 20].map(
      (n, i) => `珍宝匣${1 + Math.floor(i / 3)} 重铸石${n}${i > 2 ? ` 天工石${i - 2}` : ''}`,
    ),
  ],
];

const list = named();
const field = enemies(2);
export const { units, monsters } = field;

export const stages = rows(
  'dailyFb',
  DUNGEONS.flatMap(([name, guards, prizes], dungeon) =>
    DIFFICULTIES.map(([titleNmae, limitLv, hardness], i) => {
      const type = dungeon + 1;
      // 百炼铸兵 is type 4, so its fourth difficulty is 404: open from level 30, hardness 52, paying
      // 玄铁100 神兵图谱1. The chain ends within the dungeon: 408 leads to 409, and 409 to 0.
      const id = 100 * type + i + 1;
      return {
        id,
        name,
        type,
        limitLv,
        power: powerAt(hardness),
        unitId: field.lineUp(id, hardness, guards.split(' ')),
        award: list(prizes[i]),
        nextId: i + 1 < DIFFICULTIES.length ? id + 1 : 0,
        titleNmae,
        difficulty: i + 1,
      };
    }),
  ),
);
