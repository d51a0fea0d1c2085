/** The famous arms that a line-up takes along: 0 0 is the grip, up is -y, and all stand on their picture's diagonal. */
import { symbol } from '../draw.ts';
import {
  both,
  type Drawing,
  fill,
  line,
  markup,
  mirror,
  place,
  rod,
  type Stroke,
  solid,
} from '../heroes/strokes.ts';
import { shade } from './common.ts';

const INK = '#2a130a';
const GOLD = 'url(#arms-gold)';
/**
 * The ink has to be a key of `BLADES`, from which the gradients get their ids.
 */
const blade = (ink: string) => `url(#arms-${ink})`;

/** Readable also when it is small. */
const part = (d: string, colour: string): Stroke => ({ ...solid(d, colour), line: INK, width: 6 });
/**
 * `from` is the upper end. The golden foot is measured from `to`: with 44 it reaches from 26 to
 * 60. The wide dark line has to come first, or it would cover the colour and the light.
 */
const shaft = (from: number, to: number, colour: string): Drawing => [
  line(`M0 ${from}L0 ${to}`, INK, 24),
  line(`M0 ${from}L0 ${to}`, colour, 13),
  line(`M-3 ${from}L-3 ${to}`, '#fff', 3, { opacity: 0.3 }),
  part(`M-12 ${to - 18}L12 ${to - 18}L9 ${to + 6}L0 ${to + 16}L-9 ${to + 6}Z`, GOLD),
];
/**
 * `y` is the upper end of the tassel; the ring reaches 22 above it, the tassel 52 below. At -104
 * that covers -126 to -52, and with it the joint of shaft and blade.
 */
const collar = (y: number, colour: string): Drawing => [
  part(`M-15 ${y}L15 ${y}L24 ${y + 44}L9 ${y + 34}L0 ${y + 52}L-9 ${y + 34}L-24 ${y + 44}Z`, colour),
  part(
    `M-22 ${y - 22}C-8 ${y - 12} 8 ${y - 12} 22 ${y - 22}L16 ${y + 4}C6 ${y + 9} -6 ${y + 9} -16 ${y + 4}Z`,
    GOLD,
  ),
];

/**
 * The right half of the bow; `mirror` gives the left. The string ends at x 124, between the
 * corners of the tip at 116 and 134, so a new tip needs a new string.
 */
const LIMB = 'M0 -206C54 -206 112 -176 134 -104L116 -100C98 -154 48 -178 0 -178Z';
/**
 * The inner ends at x 10 lie under the spike, which is wider than that there, so the spike has to
 * be drawn after them.
 */
const SIDE_BLADE =
  'M10 -212L34 -210L36 -248C86 -212 86 -146 36 -110L34 -148L10 -146L10 -160L34 -164C60 -166 60 -192 34 -194L10 -198Z';

/** The repeating crossbow, the sword, the snake spear, the crescent blade and the halberd. */
const ARMS: [size: number, drawing: Drawing][] = [
  [
    1.5,
    [
      part('M-16 -214L16 -214L18 20C18 48 34 50 38 80L-2 92C-20 74 -18 40 -18 20Z', '#8c3a20'),
      line('M-7 -200L-7 60', '#fff', 4, { opacity: 0.25 }),
      part('M0 -286L17 -244L6 -248L6 -200L-6 -200L-6 -248L-17 -244Z', blade('steel')),
      [LIMB, mirror(LIMB)].map(d => part(d, GOLD)),
      rod('M-124 -104L0 -62L124 -104', '#fff1cf', 4),
      part('M-32 -150L32 -150L32 -72L-32 -72Z', '#b8321f'),
      part('M-36 -158L36 -158L36 -138L-36 -138ZM-36 -84L36 -84L36 -66L-36 -66Z', GOLD),
      part('M-22 -2L22 -2L22 16L-22 16Z', GOLD),
    ],
  ],
  [
    1.85,
    [
      part('M-15 -40L-15 -236L0 -276L15 -236L15 -40Z', blade('sapphire')),
      fill('M0 -262L0 -44L11 -44L11 -234Z', '#fff', { opacity: 0.35 }),
      line('M0 -250L0 -60', '#1f4f9e', 3),
      line('M0 -20L0 34', INK, 28),
      line('M0 -20L0 34', '#2d5fae', 17),
      line('M-8 -2L8 6M-8 12L8 20M-8 26L8 34', '#e9b24c', 4),
      part('M-50 -54C-34 -36 -16 -38 0 -42C16 -38 34 -36 50 -54L40 -18C22 -8 -22 -8 -40 -18Z', GOLD),
      part('M0 -38L11 -26L0 -14L-11 -26Z', '#5ac0ff'),
      part('M-14 34L14 34L10 56L-10 56Z', GOLD),
    ],
  ],
  [
    1.8,
    [
      shaft(-110, 44, '#7d1f16'),
      part(
        'M-12 -112C-40 -134 12 -152 -14 -176C-40 -198 4 -214 -18 -278L1 -246L20 -280C22 -234 46 -208 20 -182C4 -164 38 -138 14 -112Z',
        blade('ruby'),
      ),
      line('M2 -122C-8 -142 20 -154 2 -178C-12 -198 14 -212 2 -240', '#8c1a11', 4),
      collar(-104, '#d8342c'),
    ],
  ],
  [
    1.8,
    [
      shaft(-110, 44, '#1c5a3c'),
      part(
        'M-13 -112C-18 -142 -22 -152 -44 -164L-17 -170C-16 -200 -30 -226 -12 -280C50 -248 74 -168 16 -112Z',
        blade('jade'),
      ),
      fill('M4 -252C48 -214 54 -162 18 -122C34 -164 30 -212 4 -252Z', '#fff', { opacity: 0.55 }),
      line('M0 -126C14 -146 -6 -162 4 -182C10 -196 -2 -206 2 -224', '#1c6a4a', 5),
      collar(-104, '#d8342c'),
    ],
  ],
  [
    1.8,
    [
      shaft(-110, 48, '#4b2a78'),
      part(both(SIDE_BLADE), blade('violet')),
      part('M0 -284L17 -236L11 -112L-11 -112L-17 -236Z', blade('steel')),
      line('M0 -264L0 -124', '#6f7a8a', 3),
      collar(-104, '#8a4fd0'),
    ],
  ],
];

/**
 * No arm asks for `gold` through `blade`, but `GOLD` refers to its gradient, so the fittings need
 * this row.
 */
const BLADES = {
  gold: ['#fff0b8', '#c97f22'],
  steel: ['#ffffff', '#9aa8b8'],
  sapphire: ['#f4fbff', '#6fb0ee'],
  ruby: ['#fff0e8', '#f0694c'],
  jade: ['#f2fff6', '#5cc78f'],
  violet: ['#fbf2ff', '#a670e0'],
};

/**
 * The order of `ARMS` makes the ids, `artifact_1` being the crossbow, so moving a row exchanges
 * pictures. The shift by 112 comes before the turn, because 0 0 is the grip: the sword, from -276
 * to 56, then spans -164 to 168 and turns about its middle.
 */
export const artifacts = (): string[] => [
  ...Object.entries(BLADES).map(([ink, [from, to]]) => shade(`arms-${ink}`, from, to, 'x2="1" y2="1"')),
  ...ARMS.map(([size, drawing], i) =>
    symbol(
      `artifact_${i + 1}`,
      `<g fill="none" stroke-linejoin="round" stroke-linecap="round">${markup(place(256, 256, 42, size, place(0, 112, 0, 1, drawing)))}</g>`,
    ),
  ),
];
