import { named } from '../named.ts';
import { range, rows } from '../rows.ts';

const list = named();

/** The first eight days, with a hero on the second and the last. */
export const eightDays = rows(
  'activity101',
  [
    ['一', '元宝100 招募令3', '主公驾到，军中备下见面之礼。'],
    ['二', '黄忠1 铜钱5万', '老当益壮，黄忠来投！'],
    ['三', '高级招募令1 进阶丹100', '求贤若渴，再访名士。'],
    ['四', '军械箱5 武将经验5万', '兵甲已备，只待出征。'],
    ['五', '元宝200 白银钥匙3', '秘宝将出，转动乾坤。'],
    ['六', '四星武将礼盒1 铜钱10万', '又有一位良将慕名而来。'],
    ['七', '高级招募令3 玄铁100', '七日之功，根基已成。'],
    ['八', '赵云1 元宝300', '常山赵子龙，愿随主公左右！'],
  ].map(([day, reward, desc], i) => ({ id: i + 1, name: `第${day}天`, reward: list(reward), desc })),
);

/** Minutes online in a day, from two to four hours and a quarter. */
export const onlineTime = rows(
  'activity103',
  (
    [
      [2, '铜钱5000'],
      [6, '武将经验5000'],
      [12, '招募令1'],
      [20, '铜钱1万'],
      [30, '元宝10'],
      [44, '进阶丹20'],
      [60, '悬赏令1'],
      [80, '元宝15'],
      [110, '白银钥匙1'],
      [150, '铜钱3万'],
      [200, '元宝25'],
      [256, '招募令2'],
    ] as const
  ).map(([minutes, reward], i) => ({
    id: i + 1,
    name: `${minutes}分钟`,
    time: minutes * 60,
    reward: list(reward),
    desc: `今日在线满${minutes}分钟可领`,
  })),
);

const heroes = '曹操 诸葛亮 周瑜 貂蝉 关羽 司马懿 孙策 华佗 张飞 陆逊 张辽 吕布'.split(' ');

/** Sign-in, for a leap year: each week of a month gives more than the last and ends with pieces of its hero. */
export const signIn = rows(
  'activity202',
  heroes.flatMap((hero, m) =>
    range(1, new Date(2024, m + 1, 0).getDate()).map(day => {
      const week = Math.ceil(day / 7);
      const gifts = [
        `${hero}碎片${5 * week}`,
        `铜钱${week}万`,
        `招募令${week}`,
        `元宝${20 * week}`,
        `武将经验${2 * week}万`,
        `进阶丹${20 * week}`,
        `元宝${30 * week}`,
      ];
      return {
        id: (m + 1) * 100 + day,
        month: m + 1,
        day,
        reward: list(day > 28 ? '高级招募令1' : gifts[day % 7]),
      };
    }),
  ),
);
