/** The large backgrounds: one world, from dusk to dawn. */
import { armoury } from './armoury.ts';
import { bloodline } from './bloodline.ts';
import { painted, paints } from './draw.ts';
import {
  birds,
  box,
  clouds,
  glow,
  HEIGHT,
  mountains,
  pine,
  places,
  ribbon,
  stars,
  WIDTH,
  wash,
} from './landscape.ts';
import { modes } from './modes.ts';
import { river } from './river.ts';
import {
  banner,
  beams,
  blossom,
  bridge,
  building,
  embers,
  glints,
  houses,
  junk,
  lantern,
  picture,
  spears,
  wall,
} from './sights.ts';

/** How much sky a long phone shows above what a short one does: the city's window shows the picture's middle. */
const MORE_SKY = 145;

const city = () =>
  picture([
    wash(
      box(0, 705),
      '#10132e',
      '#241f48 18%',
      '#4a3563 34%',
      '#93495f 50%',
      '#dc7d5b 62%',
      '#f8c686 76%',
      '#ffe4aa',
    ),
    `<g transform="translate(0 ${MORE_SKY})">`,
    stars(90, 170, 7),
    clouds(22, -60, 280, '#ff9a7444', 3),
    glow(395, 300, 330, 210, '#ff9a5a', '#ffd08acc'),
    '<circle cx="395" cy="300" r="62" fill="#fff4d2"/>',
    clouds(6, 285, 340, '#e0805c88', 8),
    mountains({
      peaks: '30 262 60, 120 215 55, 232 286 46, 320 345 44, 480 335 44, 560 250 50, 655 205 56, 740 260 60',
      foot: 480,
      colors: ['#8d6076', '#eda878'],
      seed: 4,
      sun: 395,
    }),
    glow(390, 425, 420, 50, '#ffcf98', '#ffdba8dd'),
    mountains({
      peaks: '-20 270 80, 70 318 50, 255 360 50, 512 352 50, 700 300 60, 775 268 70',
      foot: 520,
      colors: ['#6c4558', '#d08a63'],
      seed: 9,
      sun: 395,
      rim: '#ffc08a66',
    }),
    // the lake under the sun
    wash('M250 432h290v60H250z', '#ffdca0', '#c87a5c'),
    '<path d="M352 444h86M330 454h60m18 0h60M362 464h92M318 474h50m30 0h70" stroke="#fff2cc" stroke-width="2.5" stroke-linecap="round" opacity=".8"/>',
    mountains({
      peaks: '120 322 230, 625 326 230',
      foot: 800,
      colors: ['#8f6044', '#655236 50%', '#4b4630'],
      seed: 12,
      curve: 1.7,
      rough: 0.35,
      rim: '#ffb87a88',
      terraces: 6,
    }),
    houses(318, 452, 7, 17, '#4a2c30', 3),
    houses(452, 450, 6, 17, '#4a2c30', 5),
    pine(28, 400, 96, '#3d2626', 3),
    pine(290, 470, 54, '#452b28', 6),
    pine(474, 478, 50, '#452b28', 4),
    pine(724, 404, 104, '#3d2626', 5),
    mountains({
      peaks: '375 482 330',
      foot: 1000,
      colors: ['#7d6d45', '#4b4e33'],
      seed: 15,
      curve: 1.8,
      rough: 0.3,
      rim: '#ffb87a66',
      terraces: 7,
    }),
    mountains({
      peaks: '110 628 300, 650 622 300',
      foot: 1200,
      colors: ['#66653f', '#3b4430'],
      seed: 18,
      curve: 1.8,
      rough: 0.35,
      rim: '#f0a86a55',
      terraces: 7,
    }),
    houses(52, 560, 4, 24, '#42282a', 7),
    houses(716, 566, 4, 24, '#42282a', 8),
    houses(286, 722, 4, 27, '#3a2326', 9),
    houses(470, 730, 4, 27, '#3a2326', 10),
    blossom(268, 640, 74, 4),
    blossom(474, 628, 64, 7),
    pine(18, 700, 120, '#2e1d19', 8),
    pine(738, 842, 130, '#2a1b17', 9),
    mountains({
      peaks: '180 838 330, 590 832 330',
      foot: HEIGHT,
      colors: ['#50533a', '#2c3326 30%', '#12120d'],
      seed: 21,
      curve: 1.8,
      rough: 0.35,
      rim: '#e0985a44',
      terraces: 8,
    }),
    ribbon(
      '375 530 60, 352 660 62, 394 800 76, 352 960 92, 372 1010 96',
      '#e9b681bb',
      '#b9855faa 50%',
      '#a8765499',
    ),
    ...places('312 650 5, 398 664 5, 346 800 6, 444 806 6').map(([x, y, size]) => lantern(x, y, size)),
    blossom(30, 930, 120, 2),
    blossom(722, 950, 110, 5),
    // the river that the road crosses, bright with the evening sky
    wash(
      'M0 1000Q120 978 260 992T520 990T750 976V1076Q640 1096 520 1082T250 1088T0 1078z',
      '#8a5566',
      '#e8a27c 30%',
      '#b0665c 60%',
      '#4d3148',
    ),
    '<path d="M0 1000Q120 978 260 992T520 990T750 976" fill="none" stroke="#ffd6a0" stroke-width="2.5" opacity=".6"/>',
    mountains({
      peaks: '130 1074 420, 640 1070 420',
      foot: HEIGHT,
      colors: ['#4a4a33', '#262a1e 30%', '#13120c'],
      seed: 24,
      curve: 1.8,
      rough: 0.25,
      rim: '#f0a86a66',
      terraces: 9,
    }),
    junk(150, 1046, 0.6, '#2b1a24'),
    junk(628, 1030, 0.5, '#33202a'),
    bridge(372, 984, 100, 376, 1092, 128),
    ribbon(
      '376 1090 128, 366 1220 160, 350 1380 200, 400 1500 230',
      '#a8765499',
      '#5c412faa 50%',
      '#2a1c14aa',
    ),
    ...places('318 1000 6.4, 432 1000 6.4, 300 1104 8, 452 1104 8').map(([x, y, size]) =>
      lantern(x, y, size),
    ),
    houses(150, 1170, 7, 34, '#24151a', 12),
    pine(640, 1236, 140, '#1f1310', 11),
    wash(box(1090, HEIGHT), '#0f090700', '#0f0907dd'),
    '</g>',
  ]);

const title = () =>
  picture([
    wash(box(0, 1240), '#070b20', '#111a3c 25%', '#2b2f5e 45%', '#6b4668 62%', '#c56a52 78%', '#f3ab6a'),
    stars(190, 820, 5),
    glow(500, 640, 360, 340, '#8a7fb0', '#f6dfb077'),
    '<circle cx="500" cy="640" r="128" fill="#fdeec4"/>',
    clouds(9, 640, 760, '#c58a8a77', 31),
    clouds(12, 480, 700, '#6a5a8a44', 12),
    birds(250, 560, 11, '#0d1026'),
    mountains({
      peaks: '20 760 50, 105 700 52, 200 770 44, 300 812 46, 410 836 40, 600 800 50, 690 740 55, 760 790 50',
      foot: 1060,
      colors: ['#4c3f68', '#d98a64'],
      seed: 33,
      sun: 500,
      rim: '#ffd9a844',
    }),
    glow(375, 960, 520, 90, '#ffb880', '#ffc48acc'),
    mountains({
      peaks: '-10 800 70, 80 860 50, 170 905 50, 330 950 60, 740 800 50',
      foot: 1160,
      colors: ['#33294e', '#b3684f'],
      seed: 37,
      sun: 500,
      rim: '#ffcf9855',
    }),
    glow(200, 1050, 460, 80, '#e8966a', '#f0a070aa'),
    // the fortress on its cliff
    mountains({
      peaks: '560 896 185, 700 880 190',
      foot: 1140,
      colors: ['#33243f', '#7a4640'],
      seed: 41,
      curve: 3,
      rough: 0.7,
      sun: 420,
      rim: '#ffc08a66',
    }),
    building(692, 850, 100, { width: 104, storeys: 3, roof: '#3a2c50', wall: '#4d2a30' }),
    building(500, 880, 84, { width: 100, storeys: 2, roof: '#3a2c50', wall: '#4d2a30' }),
    building(602, 872, 150, { width: 150, storeys: 3, roof: '#5b2230', wall: '#5d2a26' }),
    wall(432, 760, 864, 930, '#4a3442', '#33243a'),
    '<path d="M572 930v-34q30-32 60 0v34z" fill="#1a0f16"/><path d="M586 930v-30q16-18 32 0v30z" fill="#ffb45a"/>',
    glow(602, 915, 70, 50, '#ff9a3d', '#ffb45a99'),
    ribbon('602 930 30, 560 985 22, 640 1050 26, 590 1130 40', '#ffb87a88', '#c9785a55'),
    ...places('580 962, 578 1004, 622 1030, 624 1072, 590 1104').map(([x, y]) =>
      glow(x, y, 12, 12, '#ff9a3d', '#ffe0a0'),
    ),
    // the river, wide as a lake
    wash(box(1120, HEIGHT), '#c97a5c', '#6a3f50 14%', '#2a2140 42%', '#0b0a18 80%'),
    glow(375, 1122, 520, 34, '#ffb890', '#ffc8a0aa'),
    glints(500, 1134, 1450, '#ffe3b099', 4),
    junk(420, 1160, 0.55, '#3a2230'),
    junk(690, 1180, 0.7, '#33202e'),
    junk(545, 1236, 1.1, '#22151f'),
    // the army on the near bank
    spears(-4, 236, 1244, 112, '#170d14', 3),
    banner(84, 800, 0.95),
    mountains({
      peaks: '40 1176 150, 190 1216 150',
      foot: HEIGHT,
      colors: ['#1e121a', '#0a0609 60%'],
      seed: 45,
      curve: 1.5,
      rough: 0.5,
      rim: '#ff9a5a66',
    }),
    embers(60, 820, 1500, 9),
    wash(box(1200, HEIGHT), '#08050600', '#080506cc'),
  ]);

const battlefield = () =>
  picture([
    wash(box(0, 700), '#191626', '#3a2434 30%', '#7a3a2c 70%', '#c4683a'),
    clouds(16, 20, 330, '#0c0a1466', 5),
    glow(375, 470, 430, 230, '#e0582a', '#ffab5acc'),
    '<circle cx="375" cy="420" r="74" fill="#ffd08a"/>',
    clouds(10, 360, 480, '#5a251e88', 15),
    mountains({
      peaks: '40 330 70, 170 380 60, 290 450 60, 480 448 60, 590 370 60, 710 320 70',
      foot: 680,
      colors: ['#3f2430', '#a5512f'],
      seed: 51,
      sun: 375,
      rim: '#ff9a5a55',
    }),
    // as far as the hills before them hide their feet
    spears(0, 180, 560, 60, '#241318', 8),
    spears(570, 750, 560, 60, '#241318', 9),
    mountains({
      peaks: '20 510 260, 730 510 260',
      foot: HEIGHT,
      colors: ['#4a2a20', '#33201a 30%', '#150e0b'],
      seed: 55,
      curve: 1.6,
      rough: 0.3,
      rim: '#ff9a5a66',
      terraces: 4,
    }),
    glow(375, 690, 480, 210, '#c8602a', '#e8843a55'),
    spears(-10, 36, 1010, 210, '#120a09', 21),
    spears(712, 760, 1040, 230, '#120a09', 22),
    embers(80, 260, 1200, 4),
    wash(box(900, HEIGHT), '#0b070500', '#0b0705ee'),
  ]);

const result = () =>
  picture([
    wash(box(0, HEIGHT), '#0b0606ee', '#3a120cdd 38%', '#1c0a08ee 66%', '#080404f2'),
    glow(375, 610, 460, 400, '#ff7a2a', '#ffc45a88'),
    clouds(14, 820, 1100, '#ff9a4a22', 6),
    embers(90, 200, 1400, 2),
  ]);

/** Light behind a story or a rise in level; its edges fade out. */
const story = () =>
  picture(
    [
      glow(375, 210, 375, 210, '#3a120c', '#7a2614ee'),
      `<g opacity=".4">${beams(375, 210, 215, 36, '#ffc45a')}</g>`,
      glow(375, 200, 250, 150, '#ff8a3a', '#ffc86a77'),
    ],
    WIDTH,
    420,
  );

/** Where the lords of all servers meet: a stair winds up to the tower on the peak. */
const summit = () => {
  const height = 940;
  return picture(
    [
      wash(box(0, height), '#0a1230', '#1d2f62 30%', '#48629a 55%', '#a08aa0 78%', '#d8a88a'),
      stars(120, 380, 41),
      glow(560, 150, 210, 200, '#8fa8e0', '#dfe8ff88'),
      '<circle cx="560" cy="150" r="66" fill="#f6f2e0"/>',
      clouds(10, 120, 420, '#9fb4e055', 42),
      birds(180, 150, 7, '#0d1430'),
      mountains({
        peaks: '40 330 70, 150 420 50, 660 380 60, 740 300 70',
        foot: height,
        colors: ['#3a4a80', '#a894a8'],
        seed: 43,
        sun: 560,
        rim: '#dfe8ff55',
      }),
      glow(375, 640, 460, 90, '#b8a8c0', '#d8c4cc99'),
      building(375, 236, 170, { width: 150, storeys: 3, roof: '#3c5a80', glow: '#ffd98a' }),
      mountains({
        peaks: '375 226 105',
        foot: height,
        colors: ['#4a5078', '#3a3350 45%', '#221a28'],
        seed: 44,
        curve: 1.15,
        rough: 0.5,
        rim: '#ffd9a888',
      }),
      ribbon(
        '375 232 26, 330 330 34, 440 450 44, 300 590 56, 450 740 74, 375 940 120',
        '#f0d4a8',
        '#b8957a 50%',
        '#7a5c4a',
      ),
      pine(250, 470, 90, '#1c1a2c', 3),
      pine(520, 560, 100, '#1c1a2c', 5),
      pine(150, 720, 130, '#16121e', 8),
      pine(620, 780, 140, '#16121e', 4),
      ...places('304 336 4, 474 452 5, 262 594 6, 496 742 7').map(([x, y, size]) => lantern(x, y, size)),
      clouds(8, 520, 800, '#e0c8d833', 45),
      embers(18, 200, height, 46),
    ],
    WIDTH,
    height,
  );
};

/** Turned by the client while it waits: a dragon that holds its tail. */
const waiting = () => {
  const dragon = painted('ouroboros', 'gold');
  return picture(
    [
      paints(dragon),
      '<circle cx="80" cy="80" r="76" fill="#1a0f0a" fill-opacity=".7"/>',
      '<circle cx="80" cy="80" r="74" fill="none" stroke="#e2b866" stroke-width="3" stroke-dasharray="13 6.37"/>',
      `<g transform="translate(16 16) scale(.25)">${dragon}</g>`,
    ],
    160,
    160,
  );
};

/** The hall of a guild: its men stand before it, to both sides. */
const guildHall = () => {
  const height = 260;
  return picture(
    [
      wash(box(0, height), '#1d1a3c', '#6a3d58 45%', '#e08a58 85%', '#f6c483'),
      stars(40, 70, 61),
      glow(560, 150, 330, 160, '#ff9a5a', '#ffd08aaa'),
      mountains({
        peaks: '60 120 60, 250 90 56, 420 130 50, 720 96 60',
        foot: height,
        colors: ['#4a3050', '#b3684f'],
        seed: 62,
        sun: 560,
      }),
      wall(0, 750, 168, 250, '#4a2c30', '#24141a'),
      spears(4, 400, 214, 92, '#20110f', 63),
      building(572, 226, 250, { width: 190, storeys: 2, roof: '#9a3220' }),
      spears(690, 750, 222, 92, '#20110f', 64),
      ...places('430 238 5, 712 238 5').map(([x, y, size]) => lantern(x, y, size)),
      mountains({
        peaks: '560 232 460',
        foot: height,
        colors: ['#3a2018', '#140b08'],
        seed: 65,
        curve: 2,
        rough: 0.2,
        rim: '#ffc08a66',
      }),
      embers(20, 30, 250, 66),
      '<linearGradient id="hall"><stop offset=".1" stop-color="#140b08" stop-opacity=".82"/><stop offset=".8" stop-color="#140b08" stop-opacity="0"/></linearGradient>',
      `<path d="M0 0h750v${height}H0z" fill="url(#hall)"/>`,
    ],
    WIDTH,
    height,
  );
};

/** Two guilds at war: a stronghold on each side, and the men of both between them. */
const guildWar = () => {
  const height = 380;
  /** above what a window's head shows of it */
  const sky = 190;
  const stronghold = (x: number, cloth: string, seed: number) => `
    ${glow(x, 190, 200, 130, cloth, `${cloth}66`)}
    ${building(x, 214, 120, { width: 150, storeys: 2, roof: cloth })}
    ${wall(x - 130, x + 130, 204, 292, '#5a3a34', '#1d1014')}
    ${[-112, -58, 58, 112].map(side => `<path d="M${x + side} 206v-74" stroke="#1a0d0a" stroke-width="4"/><path d="M${x + side} 132q22 -9 40 3l-9 12l9 13q-20 -9 -40 1z" fill="${cloth}" stroke="#ffd08a" stroke-opacity=".6"/>`).join('')}
    ${places(`${x - 30} 292 5, ${x + 30} 292 5`)
      .map(([at, y, size]) => lantern(at, y, size))
      .join('')}
    ${spears(x - 150, x + 150, 330, 66, '#150b0a', seed)}`;
  return picture(
    [
      wash(box(0, sky + height), '#0f1028', '#2a1a3a 30%', '#5a2a44 52%', '#b8452c 76%', '#f6a45a'),
      stars(90, 260, 91),
      clouds(10, 60, 260, '#c8605a33', 99),
      `<g transform="translate(0 ${sky})">`,
      glow(375, 200, 260, 190, '#ff8a3a', '#ffe0a0cc'),
      beams(375, 210, 250, 28, '#ffc45a55'),
      clouds(9, 40, 150, '#ff8a5a44', 92),
      mountains({
        peaks: '70 170 60, 240 150 60, 375 214 40, 520 150 60, 690 166 60',
        foot: height,
        colors: ['#3a1f30', '#9a4a34'],
        seed: 93,
        sun: 375,
        rim: '#ffb06a55',
      }),
      stronghold(128, '#2f6aa8', 94),
      stronghold(622, '#b3301e', 95),
      mountains({
        peaks: '40 312 240, 710 312 240',
        foot: height,
        colors: ['#3a2018', '#140b08'],
        seed: 96,
        curve: 2,
        rough: 0.25,
        rim: '#ffc08a66',
      }),
      spears(300, 450, 372, 40, '#120a09', 97),
      embers(40, 40, 360, 98),
      wash(box(250, height), '#140b0800', '#140b08ee'),
      '</g>',
    ],
    WIDTH,
    sky + height,
  );
};

/** By resource key. */
export const scenes: Record<string, () => string> = {
  guildBack: guildHall,
  guildWarBack: guildWar,
  loading: title,
  loadingCircle: waiting,
  maincityback: city,
  fightBG: battlefield,
  fightOverBack: result,
  juqingback: story,
  armoury,
  ladderBack: summit,
  ...modes,
  ...river,
  ...bloodline,
};
