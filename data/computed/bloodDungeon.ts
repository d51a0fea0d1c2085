import { enemies, powerAt } from '../enemies.ts';
import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

/** Each chapter is the hunting ground of a beast of old, whose blood its stages give. */
const BEASTS = `夔牛 毕方 九婴 相柳 穷奇 天狗 混沌 饕餮 化蛇 钩蛇 巴蛇 腾蛇 肥遗 蛊雕 祸斗 诸犍
  朱厌 鸣蛇 精卫 凿齿 修蛇 当康 大风 鹿蜀 英招 陆吾 獬豸 白泽 重明 九尾狐 鲲鹏 应龙
  囚牛 睚眦 嘲风 蒲牢 狻猊 霸下 狴犴 椒图 螭吻 烛龙 麒麟 凤凰 玄武 白虎 朱雀 青龙`.split(/\s+/);
const STAGES = 10; // of a chapter

/** Guards of the blood, camp after camp. */
const GUARDS = [
  ['典韦', '张辽', '郭嘉', '甄姬'],
  ['张飞', '马超', '庞统', '黄月英'],
  ['孙坚', '甘宁', '周瑜', '小乔'],
  ['高顺', '颜良', '贾诩', '蔡文姬'],
  ['旱魃', '张梁', '左慈', '孟婆'],
];
const KEEPERS = ['蚩尤', '刑天'];

/** What earns a star, besides the victory: by the last digit of the stage, so that every chapter asks for all. */
const CONDITIONS: [id: number, desc: string][] = [
  [101, '赢得战斗'],
  [202, '阵亡武将不超过2名'],
  [201, '阵亡武将不超过1名'],
  [200, '没有武将阵亡'],
  [312, '12回合内获胜'],
  [310, '10回合内获胜'],
  [308, '8回合内获胜'],
];
export const conditions = rows(
  'bloodContidtion',
  CONDITIONS.map(([id, desc]) => ({ id, type: Math.floor(id / 100), desc })),
);

const list = named();
const field = enemies(5);
export const { units, monsters } = field;

const LAST = BEASTS.length * STAGES;
export const stages = rows(
  'bloodDungeon',
  range(1, LAST).map(stage => {
    const group = Math.ceil(stage / STAGES);
    const isLast = stage % STAGES === 0;
    const hardness = 44 + 93 * (stage / LAST) ** 0.8;
    const guards = GUARDS[group % GUARDS.length];
    const beast = BEASTS[group - 1];
    return {
      id: 10_000 + stage,
      unitId: field.lineUp(stage, hardness, [`${beast}之灵=${KEEPERS[stage % KEEPERS.length]}`, ...guards]),
      nextId: stage < LAST ? 10_001 + stage : 0,
      group,
      type: isLast ? 2 : 1,
      passAward: list(`血髓玉${2 + Math.floor(group / 8)} ${isLast ? '血脉秘匣1' : `铜钱${2 + group}000`}`),
      power: powerAt(hardness),
      condition: [101, [202, 201, 200][stage % 3], [312, 310, 308][Math.floor(stage / 3) % 3]]
        .map((id, star) => `${star + 1}_${id}`)
        .join(),
    };
  }),
);

export const chapters = rows(
  'bloodDungeonGroup',
  BEASTS.map((beast, i) => ({
    id: i + 1,
    nextId: i + 1 < BEASTS.length ? i + 2 : 0,
    star: '10,20,30',
    drop: [
      `四星武将碎片5 血髓玉${5 + i}`,
      `五星武将碎片2 血髓玉${10 + i}`,
      `元宝100 血脉秘匣${1 + Math.floor(i / 16)}`,
    ]
      .map(list)
      .join(';'),
    name: `${beast}血脉`,
  })),
);
