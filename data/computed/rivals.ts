import { enemies } from '../enemies.ts';
import { named } from '../named.ts';
import { plain, rows } from '../rows.ts';

/**
 * Lords who stand in for players in the arena, on the ladder and in the guilds' league: from the humblest, whom
 * a newcomer beats, to those who hold the first places.
 */
const LORDS =
  `韩玄 刘度 赵范 金旋 严白虎 王朗 刘繇 笮融 张杨 张邈 刘岱 桥瑁 张超 鲍信 袁遗 韩馥 公孙度 士燮 陶谦 孔融
  张鲁 刘虞 韩遂 张绣 刘璋 刘焉 刘表 马腾 公孙瓒 袁术 董卓 袁绍 马超 吕布 孙坚 孙策 刘备 孙权 曹操 司马懿`.split(
    /\s+/,
  );

/** Their armies. Lords who are no heroes fight like the first. */
const ARMIES = [
  ['公孙瓒', '高顺', '陈宫', '孔融', '张绣'],
  ['颜良', '典韦', '贾诩', '蔡文姬', '华雄'],
  ['甘宁', '周泰', '周瑜', '大乔', '太史慈'],
  ['赵云', '张飞', '诸葛亮', '黄月英', '黄忠'],
  ['张辽', '许褚', '郭嘉', '甄姬', '夏侯惇'],
];
const field = enemies(9);
export const { units, monsters } = field;
const heroes = new Set(plain('card').map(({ name }) => name));
LORDS.forEach((lord, i) => {
  const [captain, ...men] = ARMIES[i % ARMIES.length];
  field.lineUp(i + 1, 10 + 3 * i, [heroes.has(lord) ? lord : `${lord}=${captain}`, ...men]);
});

const list = named();

/** The arena's prizes by place: the last place of each tier, and its shares. */
const PLACES = [
  ...[1, 2, 3].map(place => [place, 23 - 3 * place]),
  ...[10, 20, 50, 100, 200, 500, 1000, 3000, 10_000].map((last, i) => [last, 10 - i]),
];
const DAILY = 1;
const SEASON = 2;
export const arena = rows(
  'rankAward',
  [DAILY, SEASON].flatMap(type =>
    PLACES.map(([minRank, shares], i) => ({
      id: 100 * type + i + 1,
      type,
      minRank,
      awardStr: list(
        type === DAILY
          ? `荣誉${20 * shares} 元宝${5 * shares} 铜钱${shares}万`
          : `荣誉${100 * shares} 元宝${30 * shares} 高级招募令${Math.ceil(shares / 4)}`,
      ),
    })),
  ),
);

// 荆州争夺: the cities by grade. The camp outside takes in everyone and belongs to nobody.

const CITIES: [lv: number, names: string][] = [
  [1, '新野 当阳 公安 夷陵 麦城'],
  [2, '零陵 桂阳 武陵 长沙'],
  [3, '江夏 宛城 上庸 樊城'],
  [4, '江陵 襄阳'],
];
const CAMP = '荆州营地';
const TICK = 600; // seconds
const INCOME: Record<number, [what: string, each: number]> = {
  0: ['铜钱', 500],
  1: ['铜钱', 1000],
  2: ['武将经验', 1000],
  3: ['铜钱', 2000],
  4: ['武将经验', 2000],
};
const cities = [
  { name: CAMP, lv: 1, grade: 0 },
  ...CITIES.flatMap(([lv, names]) => names.split(' ').map(name => ({ name, lv, grade: lv }))),
];

export const cityRows = rows(
  'minefight',
  cities.map(({ name, lv, grade }, i) => {
    const [what, each] = INCOME[grade];
    return {
      id: i + 1,
      type: grade ? 1 : 2,
      time: TICK,
      award: list(`${what}${each}`),
      debuffsNum: grade ? 20 - 2 * grade : 0,
      joinTroops: 10 + 10 * grade,
      fightTroops: 20,
      belongAdd: 10 * grade,
      monopolizeAdd: 20 * grade,
      deBuffValue: 30,
      name,
      desc: `${what}${(each * 3600) / TICK}/小时`,
      lv,
    };
  }),
);
