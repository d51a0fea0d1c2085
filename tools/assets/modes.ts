import { written } from './brush.ts';
import { type Ink, painted, paints } from './draw.ts';
import { box, glow, mountains, pine, WIDTH, wash } from './landscape.ts';
import { blossom, building, embers, houses, junk, picture, spears, wall } from './sights.ts';

/** What is written on it, the sky from top to bottom, and what stands before that. */
type View = [name: string, sky: string[], sight: () => string];

const thing = (icon: string, ink: Ink, x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size / 512})">${painted(icon, ink)}</g>`;

/**
 * By resource key: the modes of the two battle hubs, the daily dungeons, the board where errands are put up, and the
 * cities of the war by their grade, whose names the client writes.
 */
const VIEWS: Record<string, View> = {
  lilian1: [
    '日常副本',
    ['#233a5c', '#7f9bb0', '#f0d9a8'],
    () => building(560, 168, 190, { width: 150, storeys: 1, roof: '#2f6d54' }),
  ],
  lilian2: ['平定黄巾', ['#4a3218', '#b98a34', '#f4d98a'], () => spears(410, 730, 176, 96, '#3a220c', 71)],
  lilian3: [
    '官渡之战',
    ['#1c1430', '#7a2f2a', '#f08a3a'],
    () => wall(430, 750, 96, 190, '#4a2a2c', '#1d1014') + spears(450, 740, 98, 44, '#1d1014', 72),
  ],
  lilian4: [
    '火烧赤壁',
    ['#2a0d14', '#a82a18', '#ffb04a'],
    () => junk(470, 160, 0.8, '#240c0c') + junk(600, 172, 1.15, '#1c0909'),
  ],
  lilian5: [
    '竞技场',
    ['#2b1a3c', '#8a4a5a', '#f6c07a'],
    () => building(570, 172, 230, { width: 190, storeys: 1, roof: '#9a3220' }),
  ],
  lilian6: [
    '斗魂竞技',
    ['#0f1c40', '#3f6aa0', '#c8e0f0'],
    () =>
      building(490, 172, 84, { width: 104, storeys: 3, roof: '#3c5a80' }) +
      building(640, 172, 84, { width: 104, storeys: 3, roof: '#9a3220' }),
  ],
  lilian7: [
    '荆州争夺',
    ['#12312e', '#4f8a6a', '#f0e0a0'],
    () =>
      building(580, 100, 110, { width: 150, storeys: 2, roof: '#2f6d54' }) +
      wall(420, 750, 98, 190, '#5a5a4c', '#2a2c26'),
  ],
  lilian8: [
    '血脉副本',
    ['#14060f', '#6a1028', '#d8503a'],
    () => `<g transform="translate(490 14) scale(.32)">${painted('dragon-head', 'ruby')}</g>`,
  ],
  lilian9: [
    '夷陵连营',
    ['#141a30', '#6a3a40', '#f09a4a'],
    () => houses(590, 158, 9, 34, '#7a4a34', 73) + spears(420, 740, 178, 70, '#1c1014', 74),
  ],
  dailyBack1: [
    '董府藏金',
    ['#1a1438', '#5a3a5c', '#f0b45a'],
    () =>
      building(610, 170, 150, { width: 170, storeys: 2, roof: '#6a2a3a' }) +
      thing('open-treasure-chest', 'gold', 408, 82, 96),
  ],
  dailyBack2: [
    '校场演武',
    ['#3a5a78', '#b8a078', '#f4dca0'],
    () =>
      spears(600, 740, 172, 100, '#3a2418', 81) +
      thing('archery-target', 'ruby', 486, 76, 96) +
      thing('drum', 'bronze', 400, 100, 72),
  ],
  dailyBack3: [
    '寻访名士',
    ['#2c5a5c', '#8ab09a', '#f0e8c0'],
    () =>
      houses(570, 162, 2, 46, '#4a4a34', 82) +
      pine(690, 172, 130, '#1c3a30', 4) +
      pine(440, 176, 90, '#2a4a3a', 6) +
      blossom(500, 172, 74, 5),
  ],
  dailyBack4: [
    '百炼铸兵',
    ['#180c10', '#7a2a14', '#ff9a3a'],
    () =>
      building(640, 172, 130, { width: 130, storeys: 1, roof: '#4a3a34', glow: '#ff9a4a' }) +
      thing('anvil-impact', 'iron', 450, 62, 112),
  ],
  dailyBack5: [
    '古冢镇邪',
    ['#060c14', '#1c3a40', '#5a8a7a'],
    () => thing('crypt-entrance', 'iron', 500, 28, 146) + thing('candle-skull', 'jade', 424, 104, 62),
  ],
  // its window says which layer it is
  chibiBack: [
    '',
    ['#2a0d14', '#a82a18', '#ffb04a'],
    () => junk(440, 166, 0.7, '#240c0c') + junk(620, 172, 1.1, '#1c0909'),
  ],
  captureBack0: [
    '',
    ['#2a2438', '#7a5a58', '#f0b880'],
    () => houses(570, 160, 8, 40, '#8a6a44', 91) + spears(400, 740, 178, 58, '#2a1810', 92),
  ],
  captureBack1: [
    '',
    ['#1c3a3c', '#6a9a80', '#f0dca0'],
    () =>
      building(600, 124, 104, { width: 120, storeys: 1, roof: '#2f6d54' }) +
      wall(450, 750, 122, 190, '#7a6a50', '#3a2e24'),
  ],
  captureBack2: [
    '',
    ['#20304c', '#7a88a0', '#f4d8a8'],
    () =>
      building(500, 116, 70, { width: 120, storeys: 1, roof: '#3c5a80' }) +
      building(620, 116, 124, { width: 150, storeys: 2, roof: '#3c5a80' }) +
      wall(420, 750, 114, 190, '#6a6a6c', '#2c2c34'),
  ],
  captureBack3: [
    '',
    ['#2c1a48', '#8a5a80', '#f8c88a'],
    () =>
      building(480, 112, 80, { width: 120, storeys: 2, roof: '#55418a' }) +
      building(700, 112, 80, { width: 120, storeys: 2, roof: '#55418a' }) +
      building(590, 112, 130, { width: 170, storeys: 2, roof: '#6a3a7a' }) +
      wall(390, 750, 108, 190, '#6a5a70', '#2a2234'),
  ],
  captureBack4: [
    '',
    ['#3a1020', '#b0503a', '#ffd27a'],
    () =>
      building(460, 108, 74, { width: 110, storeys: 3, roof: '#94701f' }) +
      building(712, 108, 74, { width: 110, storeys: 3, roof: '#94701f' }) +
      building(586, 108, 150, { width: 200, storeys: 2, roof: '#9a3220' }) +
      wall(370, 750, 104, 190, '#7a5040', '#2e1814'),
  ],
  bountyBack: [
    '悬赏榜文',
    ['#1c2440', '#6a4a50', '#f0b070'],
    () =>
      building(655, 172, 130, { width: 140, storeys: 1, roof: '#94701f' }) +
      thing('stabbed-note', 'cream', 500, 70, 98),
  ],
};

function mode(name: string, sky: string[], sight: string): string {
  const height = 190;
  return picture(
    [
      paints(sight),
      wash(box(0, height), ...sky),
      glow(560, 80, 260, 130, sky[2], '#fff2cccc'),
      '<circle cx="560" cy="70" r="34" fill="#fff6dc" opacity=".9"/>',
      mountains({
        peaks: '330 70 60, 440 96 50, 690 60 60',
        foot: height,
        colors: [sky[1], sky[2]],
        seed: 70,
        sun: 560,
      }),
      sight,
      mountains({
        peaks: '600 166 420',
        foot: height,
        colors: ['#2a1712', '#120a08'],
        seed: 71,
        curve: 2,
        rough: 0.25,
        rim: '#ffc08a66',
      }),
      embers(16, 20, 180, 5),
      '<linearGradient id="ground"><stop offset=".1" stop-color="#140b08" stop-opacity=".9"/><stop offset=".62" stop-color="#140b08" stop-opacity="0"/></linearGradient>',
      `<path d="M0 0h750v${height}H0z" fill="url(#ground)"/>`,
      `<path d="${written(name, 44 + name.length * 34, 60, 66)}" fill="#ffe9b0" stroke="#2a0f08" stroke-width="7" paint-order="stroke"/>`,
    ],
    WIDTH,
    height,
  );
}

export const modes: Record<string, () => string> = Object.fromEntries(
  Object.entries(VIEWS).map(([key, [name, sky, sight]]) => [key, () => mode(name, sky, sight())]),
);
