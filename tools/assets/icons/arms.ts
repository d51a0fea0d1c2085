/** Arms of heroes: 0 0 is the grip, up is -y, and each stands on its picture's diagonal. */
import { symbol } from '../draw.ts';
import {
  bend,
  both,
  type Drawing,
  fill,
  line,
  markup,
  mirror,
  place,
  rod,
  solid,
} from '../heroes/strokes.ts';
import { shade } from './common.ts';

/** Blades from their light to their shade, with what is tied to them and the pole below. */
const METALS = {
  iron: ['#f4efe6', '#a39a90', '#8c6a4a', '#6b4a2c'],
  bronze: ['#fff0dc', '#d08d52', '#8c3a20', '#5f3618'],
  jade: ['#f2fff6', '#5cc78f', '#d8342c', '#1c5a3c'],
  sapphire: ['#f4fbff', '#6fb0ee', '#2d5fae', '#25406e'],
  violet: ['#fbf2ff', '#a670e0', '#8a4fd0', '#4b2a78'],
  gold: ['#fff6d0', '#f0b23f', '#d8342c', '#7d1f16'],
  ruby: ['#fff0e8', '#f0694c', '#d8342c', '#7d1f16'],
};
type Metal = keyof typeof METALS;

const INK = '#2a130a';
const GOLD = 'url(#arms-gold)';

/** With an edge that keeps it readable when it is small. */
const part = (d: string, colour: string): Drawing => ({ ...solid(d, colour), line: INK, width: 6 });
/**
 * The dark line comes first and is 24 wide, the coloured one over it 13, which leaves an edge of
 * 5.5 on either side. The pole ends at -110, where the blades begin.
 */
const pole = (colour: string): Drawing => [
  line('M0 -110L0 4', INK, 24),
  line('M0 -110L0 4', colour, 13),
  line('M-3 -110L-3 4', '#fff', 3, { opacity: 0.3 }),
  part('M-12 -8L12 -8L9 14L0 24L-9 14Z', GOLD),
];
/**
 * Comes last in a drawing: it spans -126 to -52 and so hides the joint of pole and blade.
 */
const collar = (tassel: string): Drawing => [
  part('M-15 -104L15 -104L24 -60L9 -70L0 -52L-9 -70L-24 -60Z', tassel),
  part('M-22 -126C-8 -116 8 -116 22 -126L16 -100C6 -95 -6 -95 -16 -100Z', GOLD),
];
const hilt = (colour: string): Drawing => [
  line('M0 -20L0 10', INK, 28),
  line('M0 -20L0 10', colour, 17),
  line('M-8 -8L8 0', '#e9b24c', 4),
  part('M-14 8L14 8L10 26L-10 26Z', GOLD),
];

/**
 * The right half only. Its outline runs down the outer curve and back up the inner one, so the
 * crescent stays open between two bars. Their ends at x 10 vanish under the spike that is drawn
 * later.
 */
const SIDE_BLADE =
  'M10 -212L34 -210L36 -248C86 -212 86 -146 36 -110L34 -148L10 -146L10 -160L34 -164C60 -166 60 -192 34 -194L10 -198Z';

type Smith = (blade: string, cloth: string, wood: string) => Drawing;

/**
 * `satisfies` checks each maker against `Smith` and still keeps the exact keys, from which `Arm`
 * gets its names. A maker may leave out the last paints, as sword and sabre do with the wood.
 */
const ARMS = {
  sword: (blade, cloth) => [
    part('M-15 -40L-15 -236L0 -276L15 -236L15 -40Z', blade),
    fill('M0 -262L0 -44L11 -44L11 -234Z', '#fff', { opacity: 0.35 }),
    line('M0 -250L0 -60', INK, 3, { opacity: 0.6 }),
    hilt(cloth),
    part('M-50 -54C-34 -36 -16 -38 0 -42C16 -38 34 -36 50 -54L40 -18C22 -8 -22 -8 -40 -18Z', GOLD),
    part('M0 -38L11 -26L0 -14L-11 -26Z', blade),
  ],
  sabre: (blade, cloth) => [
    part('M-18 -36C-16 -110 -18 -186 -32 -256C18 -236 46 -140 24 -36Z', blade),
    fill('M14 -44C28 -130 12 -200 -14 -238C10 -190 12 -120 4 -44Z', '#fff', { opacity: 0.5 }),
    hilt(cloth),
    part('M-34 -44L36 -44L32 -20L-30 -20Z', GOLD),
  ],
  spear: (blade, cloth, wood) => [
    pole(wood),
    part('M0 -284C18 -248 30 -222 28 -194L10 -112L-10 -112L-28 -194C-30 -222 -18 -248 0 -284Z', blade),
    fill('M0 -268L0 -118L9 -118L24 -194C24 -222 14 -244 0 -268Z', '#fff', { opacity: 0.4 }),
    collar(cloth),
  ],
  snake: (blade, cloth, wood) => [
    pole(wood),
    part(
      'M-12 -112C-40 -134 12 -152 -14 -176C-40 -198 4 -214 -18 -278L1 -246L20 -280C22 -234 46 -208 20 -182C4 -164 38 -138 14 -112Z',
      blade,
    ),
    line('M2 -122C-8 -142 20 -154 2 -178C-12 -198 14 -212 2 -240', wood, 4),
    collar(cloth),
  ],
  glaive: (blade, cloth, wood) => [
    pole(wood),
    part(
      'M-13 -112C-18 -142 -22 -152 -44 -164L-17 -170C-16 -200 -30 -226 -12 -280C50 -248 74 -168 16 -112Z',
      blade,
    ),
    fill('M4 -252C48 -214 54 -162 18 -122C34 -164 30 -212 4 -252Z', '#fff', { opacity: 0.55 }),
    line('M0 -126C14 -146 -6 -162 4 -182C10 -196 -2 -206 2 -224', wood, 5),
    collar(cloth),
  ],
  halberd: (blade, cloth, wood) => [
    pole(wood),
    part(both(SIDE_BLADE), blade),
    part('M0 -284L17 -236L11 -112L-11 -112L-17 -236Z', 'url(#arms-iron)'),
    line('M0 -264L0 -124', INK, 3, { opacity: 0.5 }),
    collar(cloth),
  ],
  // The side prongs start at x -4, beyond the middle line, so the middle blade drawn over them
  // leaves no gap.
  trident: (blade, cloth, wood) => [
    pole(wood),
    part(
      both('M-4 -132C26 -134 36 -146 38 -190L26 -184L48 -234L66 -180L54 -192C54 -132 36 -112 -4 -110Z'),
      blade,
    ),
    part('M0 -286L17 -236L10 -112L-10 -112L-17 -236Z', blade),
    collar(cloth),
  ],
  // Ignores the blade's paint: the bolt is iron and the bow golden, so only cloth and wood differ
  // by metal. Gold and ruby share both and give the same crossbow.
  crossbow: (_, cloth, wood) => {
    const limb = 'M0 -206C54 -206 112 -176 134 -104L116 -100C98 -154 48 -178 0 -178Z';
    return [
      part('M-16 -214L16 -214L18 -16C18 8 34 12 38 38L-2 48C-20 34 -18 8 -18 -16Z', wood),
      part('M0 -286L17 -244L6 -248L6 -200L-6 -200L-6 -248L-17 -244Z', 'url(#arms-iron)'),
      [limb, mirror(limb)].map(d => part(d, GOLD)),
      rod('M-124 -104L0 -62L124 -104', '#fff1cf', 4),
      part('M-32 -150L32 -150L32 -72L-32 -72Z', cloth),
      part('M-36 -158L36 -158L36 -138L-36 -138ZM-36 -84L36 -84L36 -66L-36 -66Z', GOLD),
      part('M-22 -36L22 -36L22 -18L-22 -18Z', GOLD),
    ];
  },
} satisfies Record<string, Smith>;
export type Arm = keyof typeof ARMS;

/** Broader than they were forged, as they are mostly shown small. */
const broad = (drawing: Drawing) => bend(drawing, (x, y) => [1.3 * x, y]);

/**
 * Returns the drawing without its paints. The gradients it refers to come from `artifacts` and
 * have to be in the same document, also when the arm is an item's picture.
 */
export function arm(kind: Arm, metal: Metal): string {
  const [, , cloth, wood] = METALS[metal];
  const drawing = ARMS[kind](`url(#arms-${metal})`, cloth, wood);
  // The crossbow is 268 wide already, so it is not broadened and gets a smaller size. The others
  // are widened before they are turned, while x still runs across the blade.
  const [size, shown] = kind === 'crossbow' ? [1.6, drawing] : [1.95, broad(drawing)];
  // The inner `place` acts first. It moves the arm down by 126, as 0 0 is the grip and not the
  // middle: the sword, from -276 to 26, then spans -150 to 152 and turns about its middle.
  const placed = place(256, 256, 45, size, place(0, 126, 0, 1, shown));
  return `<g fill="none" stroke-linejoin="round" stroke-linecap="round">${markup(placed)}</g>`;
}

/** What a line-up takes along, by its id. */
const ARTIFACTS: [Arm, Metal][] = [
  ['crossbow', 'gold'],
  ['sword', 'sapphire'],
  ['snake', 'ruby'],
  ['glaive', 'jade'],
  ['halberd', 'violet'],
];

/** The artifacts' pictures, and the paints of all arms. */
export const artifacts = (): string[] => [
  ...Object.entries(METALS).map(([metal, [from, to]]) => shade(`arms-${metal}`, from, to, 'x2="1" y2="1"')),
  ...ARTIFACTS.map((row, i) => symbol(`artifact_${i + 1}`, arm(...row))),
];
