/** The road of the bloodline dungeon: one land, and a beast for each chapter, which stands over its end. */
import { type Ink, painted, paints } from './draw.ts';
import { birds, box, clouds, glow, mountains, pine, stars, WIDTH, wash } from './landscape.ts';
import { embers, picture } from './sights.ts';

const HEIGHT = 690;

/** In the order of the chapters. */
const BEASTS = `夔牛 charging-bull, 毕方 heron, 九婴 hydra, 相柳 sea-serpent, 穷奇 saber-toothed-cat-head,
  天狗 direwolf, 混沌 gooey-daemon, 饕餮 ram-profile, 化蛇 snake-tongue, 钩蛇 cobra, 巴蛇 sand-snake,
  腾蛇 dragon-spiral, 肥遗 wyvern, 蛊雕 vulture, 祸斗 hyena-head, 诸犍 lynx-head, 朱厌 gorilla,
  鸣蛇 rattlesnake, 精卫 hummingbird, 凿齿 boar-tusks, 修蛇 snake-bite, 当康 boar, 大风 eagle-head,
  鹿蜀 horse-head, 英招 centaur, 陆吾 tiger, 獬豸 unicorn, 白泽 goat, 重明 rooster, 九尾狐 fox,
  鲲鹏 sperm-whale, 应龙 spiked-dragon-head, 囚牛 bull, 睚眦 wolf-head, 嘲风 griffin-symbol, 蒲牢 croc-jaws,
  狻猊 lion, 霸下 sea-turtle, 狴犴 tiger-head, 椒图 snail, 螭吻 fish-monster, 烛龙 sea-dragon, 麒麟 stag-head,
  凤凰 eagle-emblem, 玄武 tortoise, 白虎 saber-toothed-cat-head, 朱雀 egyptian-bird, 青龙 dragon-head`;
const INKS: Ink[] = ['ruby', 'sapphire', 'jade', 'violet', 'gold'];

const beast = (icon: string, ink: Ink) => {
  const body = painted(icon, ink);
  return picture([paints(body), body], 512, 512);
};

const land = () =>
  picture(
    [
      wash(box(0, HEIGHT), '#0c0a1c', '#2c1530 22%', '#6e2433 44%', '#b8503a 58%', '#2a1210 80%', '#140a08'),
      stars(70, 170, 31),
      glow(560, 150, 300, 230, '#e0503a', '#ffb08a99'),
      '<circle cx="560" cy="150" r="118" fill="#ffd9b0"/><circle cx="560" cy="150" r="118" fill="#e8604055"/>',
      clouds(14, 60, 250, '#ff8a6a33', 33),
      birds(330, 190, 7, '#2a0f16'),
      mountains({
        peaks: '40 210 50, 190 236 60, 330 250 46, 450 246 50, 700 226 60',
        foot: 420,
        colors: ['#5a2334', '#b8563f'],
        seed: 34,
        sun: 560,
      }),
      mountains({
        peaks: '110 262 210, 600 246 260',
        foot: 620,
        colors: ['#6b2f2a', '#3c1a18 50%', '#2a1210'],
        seed: 35,
        curve: 1.7,
        rough: 0.4,
        rim: '#ffa07a77',
        terraces: 5,
      }),
      pine(34, 330, 110, '#200e10', 3),
      pine(724, 352, 120, '#200e10', 5),
      pine(392, 318, 56, '#2c1416', 4),
      mountains({
        peaks: '330 392 420',
        foot: 760,
        colors: ['#5c2a22', '#2c1411'],
        seed: 36,
        curve: 1.8,
        rough: 0.35,
        rim: '#ff9a6a55',
        terraces: 6,
      }),
      pine(700, 520, 130, '#1a0b0b', 8),
      pine(22, 505, 120, '#1a0b0b', 6),
      mountains({
        peaks: '90 530 360, 640 524 360',
        foot: 860,
        colors: ['#4a221b', '#190c0a 40%', '#0e0706'],
        seed: 37,
        curve: 1.8,
        rough: 0.35,
        rim: '#ff9a6a44',
        terraces: 6,
      }),
      embers(40, 120, 640, 38),
    ],
    WIDTH,
    HEIGHT,
  );

/** By resource key; a beast has the number of its chapter. */
export const bloodline: Record<string, () => string> = {
  bloodLand: land,
  ...Object.fromEntries(
    BEASTS.split(/,\s+/).map((row, i) => [
      `beast${i + 1}`,
      () => beast(row.split(' ')[1], INKS[i % INKS.length]),
    ]),
  ),
};
