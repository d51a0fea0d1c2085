/** The large backgrounds: one world at dusk, night and dawn. */
import { birds, box, clouds, glow, HEIGHT, mountains, pine, ribbon, WIDTH, wash } from './landscape.ts';

const picture = (body: string, width = WIDTH, height = HEIGHT) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`;

const lamp = (x: number, y: number, size: number) =>
  glow(x, y, size * 5, size * 5, '#ffb04a', '#ffc36a88') +
  `<path d="M${x} ${y}v${size * 3.4}" stroke="#2a1710" stroke-width="${size * 0.35}"/><ellipse cx="${x}" cy="${y}" rx="${size * 0.75}" ry="${size}" fill="#ffdf9a"/>`;

function city(): string {
  return picture(
    [
      wash(box(0, 620), '#171b3a', '#3a2f57 22%', '#84475c 42%', '#d9805a 60%', '#f6c583 76%', '#ffe2a6'),
      clouds(16, 150, 400, '#ffb98a55', 3),
      glow(395, 320, 420, 300, '#ffd99a', '#ffdf9fcc'),
      `<circle cx="395" cy="310" r="62" fill="#fff3cf"/>`,
      clouds(7, 300, 350, '#e28a6688', 8),
      birds(470, 214, 9, '#3a2436'),
      mountains({
        peaks: [
          [40, 330, 60],
          [150, 285, 55],
          [260, 350, 50],
          [540, 340, 50],
          [640, 270, 60],
          [735, 320, 60],
        ],
        foot: 520,
        colors: ['#8f6275', '#e9a77c'],
        seed: 4,
        sun: 395,
      }),
      glow(375, 450, 520, 70, '#ffd3a0', '#ffd9a8cc'),
      mountains({
        peaks: [
          [-10, 350, 90],
          [105, 385, 60],
          [215, 425, 70],
          [590, 420, 70],
          [690, 372, 80],
          [770, 340, 60],
        ],
        foot: 600,
        colors: ['#6b4355', '#c98364'],
        seed: 9,
        sun: 395,
      }),
      glow(375, 520, 520, 60, '#f3b98c', '#f6c094aa'),
      mountains({
        peaks: [
          [120, 440, 300],
          [600, 430, 300],
        ],
        foot: 900,
        colors: ['#7c4f45', '#6a4638'],
        seed: 12,
        curve: 1.5,
        rough: 0.4,
      }),
      mountains({
        peaks: [[380, 560, 520]],
        foot: 1200,
        colors: ['#80583f', '#54382a'],
        seed: 15,
        curve: 1.6,
        rough: 0.3,
      }),
      mountains({
        peaks: [
          [80, 720, 420],
          [700, 730, 420],
        ],
        foot: HEIGHT,
        colors: ['#6c4a36', '#2f2019 60%', '#1a120e'],
        seed: 18,
        curve: 1.6,
        rough: 0.35,
      }),
      ribbon(
        [
          [380, 585, 40],
          [330, 700, 60],
          [390, 850, 84],
          [345, 1040, 110],
          [420, 1300, 150],
          [360, 1624, 210],
        ],
        '#d8a06c66',
        '#a9764e55',
        '#6b4a3433',
      ),
      lamp(344, 640, 5),
      lamp(300, 740, 6),
      lamp(440, 860, 7),
      lamp(278, 1010, 8),
      lamp(480, 1160, 9),
      pine(30, 560, 90, '#4a2f2b', 3),
      pine(725, 560, 100, '#4a2f2b', 5),
    ].join('\n'),
  );
}

export const scenes: Record<string, () => string> = { maincityback: city };
