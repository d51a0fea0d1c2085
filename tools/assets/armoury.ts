/** The hall of the divine arms. On its dais in the middle the client shows one of them. */
import { glow, wash } from './landscape.ts';
import { embers, lantern, picture } from './sights.ts';

const WIDTH = 690;
const HEIGHT = 860;
const MIDDLE = WIDTH / 2;
const FLOOR = 700;

const box = (x: number, y: number, width: number, height: number, ...colors: string[]) =>
  wash(`M${x} ${y}h${width}v${height}h${-width}z`, ...colors);

/** The same on both sides of the hall. */
const bothSides = (name: string, half: string) =>
  `<g id="${name}">${half}</g><use href="#${name}" transform="translate(${WIDTH}) scale(-1 1)"/>`;

/** What stands in the racks: a spear, a crescent halberd, a long blade, a dagger-axe. */
const HEADS = [
  'M0 -64q13 26 9 52l-5 12h-8l-5 -12q-4 -26 9 -52z',
  'M0 -70q9 22 6 40q22 -14 26 -34q10 42 -28 56v8h-8v-26q-6 -22 4 -44z',
  'M-5 0q-10 -50 8 -92q24 30 16 66q-4 18 -14 26z',
  'M-4 0v-62l8 -8v20l44 8l-40 12l-4 30z',
];

const arm = (x: number, top: number, head: string) =>
  `<path d="M${x - 4} ${top}h8V${FLOOR - 4}h-8z" fill="#4a2a18"/><path d="M${x - 3} ${top}h2V${FLOOR - 4}h-2z" fill="#a56f42" opacity=".6"/>
  <path d="M${x - 9} ${top + 2}h18q6 26 -4 40l-5 -16l-5 16q-10 -14 -4 -40z" fill="#a3261b"/>
  <path transform="translate(${x} ${top})" d="${head}" fill="url(#steel)" stroke="#1c0f0a" stroke-width="3" paint-order="stroke"/>`;

const rack = () =>
  [
    ...HEADS.map((head, i) => arm(92 + i * 38, [420, 446, 438, 470][i], head)),
    box(62, 520, 176, 14, '#8a5a34', '#3d2213'),
    box(62, 650, 176, 16, '#8a5a34', '#3d2213'),
    box(62, 500, 12, 212, '#7a4a2a', '#2e190e'),
    box(226, 500, 12, 212, '#7a4a2a', '#2e190e'),
  ].join('');

/** A pillar of red lacquer with a gilded foot. */
const pillar = () =>
  [
    '<linearGradient id="pillar"><stop stop-color="#2c0b08"/><stop offset=".35" stop-color="#a5301f"/><stop offset=".6" stop-color="#6d1a12"/><stop offset="1" stop-color="#1f0706"/></linearGradient>',
    `<path d="M0 0h50v${FLOOR + 20}H0z" fill="url(#pillar)"/>`,
    box(0, 640, 54, 14, '#ffe3a0', '#a8702a'),
    box(0, FLOOR, 60, 44, '#7a6658', '#2a1f1a'),
  ].join('');

const brazier = () =>
  [
    glow(196, 640, 150, 150, '#ff7a2a', '#ff9a3d88'),
    '<path d="M166 676h60l-10 26h-40z" fill="#2a1712"/><path d="M182 700l-16 70M210 700l16 70M196 700v76" stroke="#2a1712" stroke-width="7"/>',
    '<path d="M160 668h72v10h-72z" fill="#c98a35"/>',
    '<path d="M172 668q-10 -36 14 -60q0 20 8 26q-2 -32 16 -54q-4 34 10 46q6 -8 4 -18q14 32 -4 60z" fill="#ff8a2b"/>',
    '<path d="M182 668q-4 -22 10 -36q4 16 10 18q2 -12 8 -18q8 22 0 36z" fill="#ffe08a"/>',
  ].join('');

/** Three steps of stone, each with a gilded edge. */
const dais = () =>
  [
    [250, 38, 806],
    [196, 30, 774],
    [146, 23, 746],
  ]
    .map(
      ([rx, ry, y]) =>
        `${wash(`M${MIDDLE - rx} ${y}v26a${rx} ${ry} 0 0 0 ${2 * rx} 0v-26z`, '#6a4a38', '#24140e')}
        <ellipse cx="${MIDDLE}" cy="${y}" rx="${rx}" ry="${ry}" fill="#8a6248" stroke="#f0c470" stroke-width="3"/>`,
    )
    .join('');

export const armoury = () =>
  picture(
    [
      '<linearGradient id="steel" x2=".6" y2="1"><stop stop-color="#fff0d0"/><stop offset=".5" stop-color="#b9a592"/><stop offset="1" stop-color="#5a4438"/></linearGradient>',
      box(0, 0, WIDTH, HEIGHT, '#140a0c', '#3a1c16 40%', '#5a2e1c 80%'),
      // the lattice of the back wall, with the light of the next hall
      `<path d="${Array.from({ length: 15 }, (_, i) => `M${i * 50 - 5} 150V${FLOOR}`).join('')}${Array.from({ length: 12 }, (_, i) => `M0 ${150 + i * 50}H${WIDTH}`).join('')}" stroke="#160a08" stroke-width="7" opacity=".55"/>`,
      glow(MIDDLE, 500, 330, 360, '#ff9a3d', '#ffc46a88'),
      bothSides('rack', rack()),
      // the floor
      wash(`M0 ${FLOOR}h${WIDTH}V${HEIGHT}H0z`, '#6a3c26', '#1a0d09'),
      `<path d="${Array.from({ length: 13 }, (_, i) => `M${MIDDLE + (i - 6) * 60} ${FLOOR}L${MIDDLE + (i - 6) * 150} ${HEIGHT}`).join('')}" stroke="#1a0c08" stroke-width="3" opacity=".6"/>`,
      glow(MIDDLE, 780, 330, 70, '#ffb04a', '#ffc86a88'),
      bothSides('front', pillar() + brazier()),
      ...[130, 560].map(x => lantern(x, 300, 11)),
      dais(),
      embers(40, 380, 760, 6),
    ],
    WIDTH,
    HEIGHT,
  );
