/** What a hero holds: 0 0 is the grip, up is -y. */
import type { Part } from './figure.ts';
import {
  BRONZE,
  balls,
  both,
  dot,
  fill,
  flower,
  GOLD,
  gear,
  INK,
  line,
  METAL,
  oval,
  PEARL,
  pearls,
  place,
  RED,
  rod,
  solid,
  whole,
} from './strokes.ts';

const STEEL = '#dbe3e6';
/**
 * A plain hex colour, unlike METAL, which points to a gradient. Helpers that shade a colour
 * through tone, such as balls and flower, read its hex digits and so can't take METAL.
 */
export const WOOD = '#a8321f';
const PAPER = '#fbf3dc';
const JADE = '#8fd8b4';
/**
 * A square of 40 with 0 0 at its centre, so that place can turn it on the spot.
 */
const DIE = 'M-20 -20L20 -20L20 20L-20 20Z';

/**
 * Runs from below the grip (positive) to above it (negative): 260 to -120 is a pole 380 long. The
 * colour is 6 wide on a dark line of 10, which leaves an edge of 2 on each side.
 */
const shaft = (from: number, to: number, colour = WOOD) => rod(`M0 ${from}L0 ${to}`, colour, 6);
/**
 * Hangs down from y, its longest tip 34 lower: tassel(-104) ends at -70. The width stands after
 * the spread, since it has to replace the 2.6 that solid sets.
 */
const tassel = (y: number, colour = RED) => ({
  ...solid(`M-9 ${y}L9 ${y}L14 ${y + 30}L5 ${y + 24}L0 ${y + 34}L-6 ${y + 24}L-13 ${y + 30}Z`, colour),
  width: 2,
});
/**
 * Comes after the blade in each weapon that uses it, so that the guard covers the blade's foot. In
 * the middle the guard's upper edge dips to about -17.5, just where most blades end at -18; a
 * blade that stops higher would show a hole.
 */
const HILT = [
  solid('M-7 -14L7 -14L7 40L-7 40Z', WOOD),
  solid('M-24 -22C-8 -16 8 -16 24 -22L22 -10C8 -6 -8 -6 -22 -10Z', METAL),
  balls('0 44', 7, GOLD),
];
/**
 * One drawing used by sword and twice by twoSwords. Sharing it is possible because bend returns
 * new objects and leaves its input as it was.
 */
const SWORD = [
  solid('M-8 -18L-8 -176L0 -202L8 -176L8 -18Z', STEEL),
  line('M0 -190L0 -24', '#8b97a0', 2),
  HILT,
  tassel(48),
];

/**
 * Each entry is a function, so that it can use the wearer's own paints; those that need none take
 * no argument. Parts are painted in the order of the list, later ones on top, which is why shafts
 * come first and highlights, bands and tassels follow.
 */
export const THINGS = {
  // weapons on a shaft
  glaive: () => [
    shaft(260, -120),
    solid(
      'M-9 -118C-14 -150 -16 -168 -30 -186L-14 -184C-14 -206 -18 -222 -6 -244C28 -224 44 -164 9 -118Z',
      '#d5e6e2',
    ),
    line('M10 -134C28 -164 20 -200 2 -226', '#fff', 3.5),
    solid('M-13 -124L13 -124L10 -104L-10 -104Z', METAL),
    tassel(-104),
  ],
  // The head's socket sits at -150, exactly where the shaft ends; if one is moved, the other has
  // to follow. The tassel starts 2 higher to hide the joint and takes the accent instead of red.
  spear: ({ accent }) => [
    shaft(260, -150),
    solid('M0 -236C10 -212 16 -196 16 -182L0 -150L-16 -182C-16 -196 -10 -212 0 -236Z', STEEL),
    line('M0 -224L0 -160', '#8b97a0', 2),
    tassel(-152, accent),
  ],
  // The blade ends in two points at -240 with a notch at -222 between them.
  snake: () => [
    shaft(260, -130),
    solid(
      'M-8 -128C-26 -146 10 -160 -8 -178C-24 -194 2 -206 -10 -240L2 -222L16 -240C14 -214 28 -200 14 -182C4 -166 28 -152 9 -128Z',
      STEEL,
    ),
    tassel(-130),
  ],
  // The left crescent is the right one with every x negated, written out by hand. A change to one
  // has to be repeated in the other to keep the head even.
  halberd: () => [
    shaft(260, -130),
    solid('M0 -246L14 -206L8 -136L-8 -136L-14 -206Z', '#e6dcc8'),
    solid('M10 -204C44 -226 60 -180 22 -146C30 -168 24 -184 10 -184Z', '#e6dcc8'),
    solid('M-10 -204C-44 -226 -60 -180 -22 -146C-30 -168 -24 -184 -10 -184Z', '#e6dcc8'),
    tassel(-134),
  ],
  // The shaft ends 60 below the grip instead of 260, so this one is not in LONG. It has a crescent
  // on the right side only.
  handhalberd: () => [
    shaft(60, -110, BRONZE),
    solid('M0 -190L13 -158L7 -106L-7 -106L-13 -158Z', STEEL),
    solid('M8 -160C42 -180 54 -134 16 -108C26 -126 22 -140 8 -142Z', STEEL),
  ],
  axe: () => [
    shaft(250, -188),
    solid('M6 -168C24 -170 40 -182 52 -200C66 -164 62 -128 42 -98C32 -114 20 -120 6 -120Z', STEEL),
    line('M50 -186C58 -160 54 -132 42 -110', '#fff', 4),
    solid('M-8 -164L-26 -152L-26 -136L-8 -124Z', STEEL),
    solid('M-9 -190L0 -214L9 -190Z', METAL),
  ],
  // Only the right blade is written; both adds its mirror image to the same path, so a point at 46
  // -206 also appears at -46 -206.
  warAxe: () => [
    shaft(250, -180),
    solid(both('M6 -172C24 -176 36 -186 46 -206C66 -168 62 -122 40 -90C30 -108 20 -114 6 -116Z'), STEEL),
    line(both('M48 -188C56 -160 52 -128 40 -104'), '#fff', 4),
    solid('M-9 -184L0 -222L9 -184Z', STEEL),
  ],
  // The dark line lies below the steel one and is 5 wider, which gives an edge of 2.5 on each
  // side. Its prongs also reach 2 to 4 higher, so that the tips get an edge too; rod would use the
  // same outline for both.
  trident: () => [
    shaft(260, -140),
    line('M-30 -216C-30 -160 -14 -150 0 -150C14 -150 30 -160 30 -216M0 -150L0 -236', INK, 13),
    line('M-30 -214C-30 -162 -14 -151 0 -151C14 -151 30 -162 30 -214M0 -150L0 -232', STEEL, 8),
    tassel(-148),
  ],
  // An outline for whole has to start and end at x = 0: its points are walked back with x negated,
  // so that 24 -150 returns as -24 -150. The studs are mirrored as well, and those at x = 0 simply
  // fall on themselves.
  mace: () => [
    shaft(60, -110),
    solid(whole('M0 -196C22 -190 24 -150 18 -108C10 -104 4 -104 0 -104'), '#5a5360'),
    pearls('0 -180 14 -168 0 -152 16 -140 0 -124 15 -116', 4, GOLD),
  ],
  // The head is a ball of radius 34 around -150, so it reaches from -184 to -116. The bronze ribs
  // start and end at these two heights and have to be changed along with the radius.
  hammer: () => [
    shaft(60, -120, BRONZE),
    balls('0 -150', 34, '#d8a23c'),
    line('M0 -184L0 -116M0 -184C-24 -170 -24 -130 0 -116M0 -184C24 -170 24 -130 0 -116', BRONZE, 3),
    balls('0 -186', 6, RED),
  ],
  // The cloth starts at x = 2, against the shaft, and flies to the right. The two trim lines
  // follow its upper and lower edge.
  flag: ({ cloth, trim }) => [
    shaft(260, -232),
    solid('M2 -226C20 -238 34 -214 58 -226C50 -200 62 -180 54 -150C36 -140 22 -162 2 -150Z', cloth),
    line('M10 -212C24 -220 36 -202 50 -210M10 -164C22 -170 34 -156 48 -162', trim, 4),
  ],
  // The shaft is given the colour of the blade, so that both look like one piece of wood.
  oar: () => [
    shaft(260, -130, '#c58b3c'),
    solid('M-7 -130C-22 -160 -22 -220 0 -242C22 -220 22 -160 7 -130Z', '#c58b3c'),
    line('M0 -230L0 -140', BRONZE, 3),
  ],
  // blades
  sword: () => SWORD,
  sabre: () => [
    solid('M-8 -18C-10 -80 -18 -130 -34 -184C6 -170 22 -110 12 -18Z', STEEL),
    line('M8 -26C14 -90 4 -140 -18 -172', '#fff', 3),
    HILT,
  ],
  // Both turn around the grip at 0 0, one to the left and one to the right, so the blades spread
  // from a single hand. The second lies on top.
  twoSwords: () => [place(0, 0, -16, 1, SWORD), place(0, 0, 14, 1, SWORD)],
  // The notches are points of the outline itself: the left edge jumps in to -2 at -106, the right
  // one to 4 at -122.
  nicked: () => [
    solid('M-9 -18L-10 -100L-2 -106L-11 -116L-12 -160L10 -182L12 -130L4 -122L12 -114L10 -18Z', '#b9b2a8'),
    HILT,
  ],
  paperSword: () => [
    solid('M-12 -18L-14 -150L0 -184L14 -150L12 -18Z', PAPER),
    line('M0 -176L0 -22M-12 -100L12 -90M-12 -56L12 -64', '#c9bfa8', 2),
    solid('M-26 -22L26 -18L24 -6L-26 -10Z', RED),
  ],
  // Seen from the side, with the arrow lying level and pointing right. The string is drawn back to
  // -50, and the arrow starts 10 behind it; it is painted last because it passes in front of both
  // string and bow.
  bow: () => [
    rod('M-26 -150C-14 -130 26 -90 22 0C26 90 -14 130 -26 150', '#b5552a', 7),
    line('M-26 -150L-50 0L-26 150', '#f4ecd8', 2.2),
    rod('M-60 0L52 0', '#e8d8a8', 3),
    solid('M48 -10L72 0L48 10Z', STEEL),
  ],
  arrow: ({ accent }) => [
    rod('M0 60L0 -150', '#e8d8a8', 4),
    solid('M0 -186L12 -150L-12 -150Z', STEEL),
    solid(both('M2 24L16 38L16 70L2 56Z'), accent),
  ],
  // A face in layers: the pale eyes and the dark mouth lie on the cloth, and the two fangs come
  // last, since the mouth would cover them.
  shield: ({ cloth, trim }) => [
    solid(whole('M0 -96C34 -90 56 -76 60 -60C64 0 40 60 0 84'), cloth),
    line(whole('M0 -80C26 -76 42 -66 46 -54C48 0 30 44 0 66'), trim, 4),
    fill(both('M8 -36C18 -50 36 -44 38 -32C30 -24 16 -24 8 -36Z'), PEARL),
    fill(whole('M0 6C14 6 24 2 30 -4C28 20 12 34 0 34'), INK),
    fill(both('M6 8L14 8L10 20Z'), PEARL),
  ],
  // scholars' things
  fan: () => [
    [-32, -18, -4, 10, 24, 38].map((turn, i) =>
      place(0, 0, turn, 1, [
        solid('M0 -16C-18 -66 -22 -122 -4 -152C16 -126 18 -66 0 -16Z', i % 2 ? '#fbfaf5' : '#e2e8ea'),
        line('M0 -24L-3 -140', '#a9b2bc', 1.6),
      ]),
    ),
    solid('M-14 -34C-6 -40 8 -40 14 -32L6 -4L4 50L-6 50L-6 -4Z', METAL),
    balls('0 -22', 7, '#5fc0b8'),
  ],
  // The ribs fan out from the grip. The two thick outer sticks are painted last to cover the side
  // edges of the paper.
  foldfan: ({ trim }) => [
    solid('M0 0L-84 -92C-50 -134 50 -134 84 -92Z', PAPER),
    line('M0 0L-60 -108M0 0L-32 -120M0 0L0 -124M0 0L32 -120M0 0L60 -108', '#b9a888', 2),
    fill('M-46 -84C-26 -104 -6 -84 12 -100C30 -110 44 -96 52 -88C30 -78 -20 -70 -46 -84Z', trim),
    line('M0 4L-84 -92M0 4L84 -92', BRONZE, 5),
  ],
  // Silk and rim are two strokes of the same oval, because opacity applies to a whole stroke: this
  // way the silk lets a little through while the gold rim stays solid.
  roundfan: ({ accent }) => [
    rod('M0 40L0 -40', GOLD, 5),
    fill(oval(0, -86, 46, 50), '#fff6e6', { opacity: 0.93 }),
    line(oval(0, -86, 46, 50), GOLD, 5),
    line('M-26 -58C-6 -70 0 -96 20 -108M-8 -74C-18 -84 -20 -92 -18 -100', '#7a5a3c', 3),
    flower(18, -106, 11, accent),
    flower(-18, -102, 8, accent),
    tassel(42, accent),
  ],
  // The dashes break each line into marks that pass for a column of writing: 3.6 drawn and 7.4
  // left out makes a step of 11, so the first column, 74 long, shows seven marks.
  scroll: () => [
    solid('M-34 -104C0 -96 20 -110 46 -100L44 8C18 0 -4 12 -36 4Z', PAPER),
    line('M32 -86L31 -12M18 -88L17 -30M4 -86L3 -14M-10 -86L-11 -22M-24 -88L-24 -16', INK, 3.4, {
      dash: '3.6 7.4',
    }),
    solid('M-44 -112L-32 -112L-32 14L-44 14ZM42 -110L54 -110L52 18L40 18Z', WOOD),
    balls('-38 -114 48 -112 -38 16 46 20', 6, GOLD),
  ],
  // The centres are 12 apart and each slip is 12 wide, so they touch without a gap. Each top lies
  // 2 higher than the one before and each foot 1 higher: the first reaches from about -96 to 4,
  // the last from about -106 to -1.
  slips: () => [
    [-30, -18, -6, 6, 18, 30].map((x, i) =>
      solid(
        `M${x - 6} ${-96 - i * 2}L${x + 6} ${-97 - i * 2}L${x + 6} ${4 - i}L${x - 6} ${4 - i}Z`,
        i % 2 ? '#d9bd74' : '#e8d08c',
      ),
    ),
    line('M-36 -72L36 -82M-36 -20L36 -28', RED, 4),
  ],
  book: () => [
    solid('M-40 -96L34 -104L40 -6L-36 4Z', '#2f5a86'),
    solid('M-18 -88L2 -90L5 -34L-15 -32Z', PAPER),
    line('M-8 -82L-6 -40', INK, 4, { dash: '4 9' }),
    line('M26 -103L32 -5M26 -84L36 -85M28 -60L37 -61M29 -36L38 -37', '#fff', 2),
  ],
  // The metal ring comes last, since it hides the seam at -90 where the shaft ends and the hair
  // begins.
  brush: () => [
    shaft(50, -90, '#c9a25a'),
    solid('M-10 -90C-16 -116 -8 -130 0 -152C8 -130 16 -116 10 -90Z', '#f4efe4'),
    fill('M-10 -118C-8 -130 -4 -140 0 -152C6 -138 10 -130 11 -116C4 -110 -4 -110 -10 -118Z', INK),
    solid('M-9 -96L9 -96L8 -82L-8 -82Z', METAL),
  ],
  letter: () => [
    solid('M-26 -112L30 -104L22 4L-34 -4Z', PAPER),
    line('M4 -94L-2 -14', INK, 6, { dash: '6 12' }),
    fill('M-20 -96L-6 -94L-8 -74L-22 -76Z', RED),
  ],
  map: () => [
    solid('M-42 -100C-10 -112 10 -90 48 -102L44 0C16 10 -10 -12 -44 2Z', '#ecd9a8'),
    line('M-34 -30C-16 -60 0 -20 14 -54C22 -74 34 -60 40 -78', '#3a7aa8', 5),
    line('M-26 -66L-16 -84L-6 -66M-12 -64L0 -84L10 -66', INK, 3),
    line('M18 -28L32 -14M32 -28L18 -14', RED, 5),
  ],
  // Lies across the body instead of upright. The dark line is 5 wider than the green one and 2
  // longer at each end, so the edge runs around the ends as well.
  flute: ({ accent }) => [
    line('M-128 -4L56 -34', INK, 15),
    line('M-126 -4L54 -34', '#8fbf5c', 10),
    balls('-70 -14 -48 -17 -26 -21 26 -29', 2.6, '#3a4a20'),
    line('M-96 -16L-94 -4M40 -38L42 -26', GOLD, 5),
    line('M48 -28C62 -10 46 10 58 34', accent, 5),
  ], // played: it reaches the lips
  zither: ({ accent }) => [
    solid('M-26 -226C-10 -236 14 -236 28 -226L32 110L-28 110Z', '#7a3420'),
    line('M-16 -222L-18 106M-6 -226L-7 106M4 -226L5 106M14 -224L17 106', '#f6e6bc', 1.8),
    line('M-28 -196L30 -196M-28 80L32 80', GOLD, 5),
    balls('-22 -150 -22 -110 -22 -70', 3, PEARL),
    tassel(112, accent),
  ],
  // Light and dark balls in two calls, because balls takes one colour for all its points.
  stone: () => [
    solid('M-52 -42L52 -42L60 -22L-60 -22Z', '#d9a95c'),
    line('M-30 -42L-36 -22M-8 -42L-10 -22M14 -42L16 -22M36 -42L42 -22M-56 -32L56 -32', INK, 1.6),
    solid('M-60 -22L60 -22L60 -10L-60 -10Z', BRONZE),
    balls('-20 -52 18 -50', 9, '#f4f0e6'),
    balls('0 -66 36 -46', 9, '#2a2430'),
  ],
  // on the open palm
  cup: () => [
    solid(
      whole('M0 -14C10 -14 14 -16 16 -20C18 -30 10 -30 8 -36C26 -44 34 -58 34 -76C20 -82 8 -82 0 -82'),
      METAL,
    ),
    fill(whole('M0 -82C14 -82 28 -80 32 -76C24 -70 10 -70 0 -70'), '#7a1420'),
    line(both('M34 -70C50 -70 46 -50 30 -50'), GOLD, 5),
  ],
  // The red cover reaches down to -94 and is painted after the body, whose neck ends at -112, so
  // the opening is hidden.
  jar: () => [
    solid(whole('M0 -12C24 -12 40 -28 40 -54C40 -74 24 -84 18 -92L20 -108C10 -112 4 -112 0 -112'), '#6a3a24'),
    solid(whole('M0 -122C14 -122 26 -114 28 -98C14 -94 6 -94 0 -94'), RED),
    solid('M0 -74L24 -50L0 -26L-24 -50Z', '#f0d9a0'),
    line('M-9 -58L9 -58M0 -64L0 -38M-10 -46L10 -46', INK, 3.4),
  ],
  seal: () => [
    solid('M-32 -58L32 -58L34 -14L-34 -14Z', JADE),
    solid('M-24 -58C-30 -80 -14 -84 -12 -96C0 -104 10 -100 14 -92C28 -90 28 -72 22 -58Z', JADE),
    line('M-12 -80C0 -88 10 -82 14 -74M-30 -26L30 -26', '#3a7a5c', 3),
    fill('M20 -58L32 -58L33 -34Z', GOLD),
  ],
  pear: () => [
    solid(
      'M-4 -12C-34 -12 -42 -44 -20 -60C-12 -68 -14 -88 2 -92C18 -90 14 -70 22 -60C44 -44 34 -12 4 -12Z',
      '#e8c840',
    ),
    line('M2 -90C2 -104 10 -110 16 -112', BRONZE, 5),
    fill('M8 -104C20 -122 38 -116 42 -108C30 -98 16 -98 8 -104Z', '#5a9a3c'),
    line('M20 -46C24 -36 22 -28 16 -22', '#fff2a8', 4),
  ],
  // The lid reaches down to -56 and overlaps the body, which starts at -60, so no gap shows
  // between them.
  box: () => [
    solid('M-40 -60L40 -60L38 -12L-38 -12Z', '#8c2a1c'),
    solid('M-46 -76L46 -76L44 -56L-44 -56Z', '#a8382a'),
    rod('M-26 -76C-26 -112 26 -112 26 -76', GOLD, 5),
    flower(0, -36, 14, GOLD),
  ],
  censer: () => [
    solid(whole('M0 -14C14 -14 18 -14 24 -8L30 -16C42 -28 42 -48 36 -58C20 -62 8 -62 0 -62'), METAL),
    solid(whole('M0 -86C16 -84 30 -74 32 -58C16 -56 8 -56 0 -56'), METAL),
    line(both('M38 -50C54 -54 52 -72 42 -72'), GOLD, 5),
    line(
      'M-6 -92C-30 -116 14 -128 -6 -156C-14 -172 4 -182 10 -190M8 -92C24 -112 2 -130 20 -150',
      '#f4ecff',
      4,
      { opacity: 0.85 },
    ),
  ],
  // The glow is painted over flame and bowl; at an opacity of 0.22 it tints them without hiding
  // them.
  lamp: ({ accent }) => [
    solid(both('M0 -14C20 -14 44 -26 52 -52C36 -54 26 -46 20 -38C22 -56 12 -72 0 -82Z'), accent),
    fill('M0 -60C14 -78 8 -96 0 -116C-10 -98 -14 -78 0 -60Z', '#ffb43c'),
    fill('M0 -64C7 -76 4 -88 0 -98C-5 -88 -7 -76 0 -64Z', '#fff4c0'),
    fill(oval(0, -84, 46), '#ffd98a', { opacity: 0.22 }),
  ],
  bowl: () => [
    solid(whole('M0 -8C14 -8 18 -12 20 -18C42 -24 50 -40 52 -58C30 -62 10 -62 0 -62'), '#3a6a9a'),
    fill(whole('M0 -62C20 -62 44 -62 50 -58C36 -48 14 -48 0 -48'), '#9cc45c'),
    line('M-12 -68C-24 -86 0 -96 -12 -116M10 -70C-2 -88 22 -100 10 -122', '#f4f8e6', 5, { opacity: 0.9 }),
  ],
  // The four pips are lines of no length, which SVG shows only with round or square line caps. The
  // stroke helper writes no caps, so they have to come from the surrounding drawing.
  dice: () => [
    place(-20, -34, -14, 1, [solid(DIE, '#fffaf0'), balls('0 0', 6, RED)]),
    place(24, -58, 20, 1, [solid(DIE, '#fffaf0'), line('M-9 -9L-9 -9M9 -9L9 -9M-9 9L-9 9M9 9L9 9', INK, 8)]),
  ],
  // The upper piece comes last in the list and so lies in front of the two below it.
  money: () =>
    [
      [-24, -22],
      [24, -24],
      [0, -44],
    ].map(([x, y]) =>
      place(x, y, 0, 1, [
        solid('M-28 -8C-18 8 18 8 28 -8C24 10 18 18 0 18C-18 18 -24 10 -28 -8Z', METAL),
        solid('M-15 -2C-12 -20 12 -20 15 -2C8 4 -8 4 -15 -2Z', METAL),
      ]),
    ),
  gourd: () => [
    solid(
      'M0 -124C-20 -124 -22 -100 -12 -90C-42 -78 -42 -12 0 -12C42 -12 42 -78 12 -90C22 -100 20 -124 0 -124Z',
      '#e0a23c',
    ),
    line('M-13 -91L13 -91', RED, 6),
    solid('M-6 -136L6 -136L5 -122L-5 -122Z', BRONZE),
    line('M20 -66C26 -52 24 -40 18 -32', PEARL, 4),
  ],
  // All five leaves share one path, each closed by its own Z; without it the outline of a leaf
  // would stay open.
  herbs: () => [
    line('M0 0C-4 -40 -10 -70 -24 -110M0 -10C4 -50 14 -80 30 -116M0 -10C0 -60 2 -90 2 -130', '#3f7a34', 5),
    solid(
      'M-24 -110C-48 -108 -48 -82 -18 -88ZM-12 -66C-40 -66 -38 -42 -8 -48ZM30 -116C54 -108 48 -84 22 -92ZM14 -74C40 -70 36 -48 8 -54ZM2 -134C-14 -120 -8 -104 2 -102C14 -104 16 -122 2 -134Z',
      '#6fae4a',
    ),
    balls('-26 -116 32 -122 3 -140', 6, RED),
  ],
  sack: () => [
    solid('M-16 -84C-50 -66 -54 -12 0 -12C54 -12 50 -66 16 -84Z', '#d8bd88'),
    solid('M-16 -84L-28 -106L-8 -98L2 -110L10 -98L28 -104L16 -84Z', '#d8bd88'),
    line('M-18 -84L18 -84', RED, 6),
    line('M-12 -54L12 -54M0 -66L0 -26M0 -52L-16 -34M0 -52L16 -34M-10 -66L-6 -60M10 -66L6 -60', INK, 4),
  ],
  baby: () => [
    solid('M-44 -20C-56 -60 -36 -98 0 -100C36 -98 50 -60 42 -22C24 -2 -26 0 -44 -20Z', '#d8342c'),
    solid('M-24 -50C-26 -84 26 -84 24 -50C22 -28 -22 -28 -24 -50Z', '#fbd9c0'),
    line('M-15 -52C-12 -48 -8 -48 -5 -52M5 -52C8 -48 12 -48 15 -52M-4 -40C-2 -37 2 -37 4 -40', INK, 2.6),
    line('M-42 -28C-20 -12 20 -12 40 -30M-40 -40L-10 -22', GOLD, 4),
  ],
  lightning: () => [
    solid('M10 -20L-30 -96L-4 -98L-34 -176L34 -112L8 -108Z', '#bfe8ff'),
    line('M-18 -150L20 -112L-4 -104L6 -50', '#fff', 4),
  ],
  // others
  torch: () => [
    shaft(80, -80, BRONZE),
    solid(
      'M0 -76C-34 -84 -34 -122 -12 -144C-14 -130 -6 -124 -2 -126C-12 -152 6 -170 14 -190C14 -160 42 -140 34 -108C30 -90 18 -78 0 -76Z',
      '#f0702a',
    ),
    fill('M0 -82C-18 -92 -18 -112 -6 -122C-2 -112 4 -116 8 -138C24 -112 22 -88 0 -82Z', '#ffd45a'),
  ],
  // The pale oval at the end is the light around the lantern: radius 56 about its middle at -128,
  // faint enough for the ribs to show through.
  lantern: () => [
    shaft(80, -84, BRONZE),
    solid('M0 -172C44 -168 44 -92 0 -86C-44 -92 -44 -168 0 -172Z', '#f6d27a'),
    line('M0 -172L0 -86M-14 -170C-28 -150 -28 -108 -14 -88M14 -170C28 -150 28 -108 14 -88', WOOD, 2.2),
    solid('M-14 -182L14 -182L12 -168L-12 -168ZM-12 -92L12 -92L10 -78L-10 -78Z', BRONZE),
    fill(oval(0, -128, 56), '#ffe49a', { opacity: 0.2 }),
  ],
  bell: ({ accent }) => [
    solid(whole('M0 -22C10 -22 30 -22 42 -14C30 -34 32 -62 20 -78C12 -86 4 -86 0 -86'), METAL),
    balls('0 -12', 8, BRONZE),
    line(both('M0 -40C14 -40 24 -40 31 -38'), BRONZE, 3.4),
    line('M0 -86C-10 -104 10 -108 0 -122', accent, 5),
    line(both('M50 -74C60 -62 60 -46 54 -34M64 -82C78 -64 78 -44 70 -28'), PEARL, 3, { opacity: 0.8 }),
  ],
  drum: () => [
    solid(whole('M0 -104C30 -104 48 -84 48 -56C48 -28 30 -8 0 -8'), RED),
    solid(whole('M0 -92C24 -92 38 -76 38 -56C38 -36 24 -20 0 -20'), '#f6e6c0'),
    fill('M0 -78C20 -76 20 -56 0 -56C-20 -56 -20 -36 0 -34C28 -34 28 -78 0 -78Z', INK),
  ],
  // The line ends at 34 -120, just inside the mouth of the fish, which begins at -122. Moving the
  // fish means moving the end of the line too.
  fishingRod: () => [
    rod('M0 70C-2 0 4 -100 30 -214', '#c9a25a', 4.6),
    line('M30 -214C36 -180 36 -150 34 -120', PEARL, 1.8),
    solid('M34 -122C54 -106 54 -72 36 -52L48 -32L22 -34L30 -52C14 -72 16 -106 34 -122Z', '#8fb6c8'),
    dot(30, -102, 3.6, INK),
    line('M22 -84C30 -78 40 -78 48 -84M24 -70C32 -64 38 -64 46 -70', '#3a6a88', 2),
  ],
  // Each triple is x, y and radius. The flower is scaled by radius / 11, so 16 gives about 1.45,
  // and its outline grows with it. Blossoms sit on the ends of the twigs, as 6 -152 does on the
  // one ending at 6 -150.
  blossom: ({ accent }) => [
    line(
      'M0 60C4 0 -14 -50 6 -150M-2 -40C14 -60 24 -74 30 -96M-4 -84C-20 -100 -24 -114 -24 -126',
      '#5a3424',
      6,
    ),
    [
      [6, -152, 16],
      [30, -100, 17],
      [-24, -128, 14],
      [-6, -66, 13],
      [14, -62, 10],
      [6, -112, 12],
    ].map(([x, y, r]) => flower(x, y, r, accent)),
  ],
  dagger: () => [solid('M-6 -16L-7 -90L0 -114L7 -90L6 -16Z', STEEL), HILT],
  talisman: () => [
    solid('M-26 -128L22 -134L30 -16L-18 -10Z', '#f6dc7c'),
    line('M-14 -112L14 -115M0 -118L6 -36M-12 -88L16 -91M-8 -64C4 -74 12 -56 16 -48', '#c4261c', 5),
  ],
  // The cord starts at 0 -50, the upper end of the handle, and loops once before its tip.
  whip: () => [
    shaft(50, -50, BRONZE),
    rod('M0 -50C-2 -136 44 -156 42 -112C40 -80 6 -86 12 -116C18 -142 38 -160 24 -194', '#b5552a', 3),
  ],
  // The call inside reaches the imported helper and not this entry, as a property name makes no
  // variable. Moved up by 74, the wheel with its radius of 54 ends at -20, clear of the palm.
  gear: () =>
    place(0, -74, 0, 1, [
      gear(54),
      solid(oval(0, 0, 25), '#a8632c'),
      line('M-25 0L25 0M0 -25L0 25', GOLD, 7),
    ]),
} satisfies Record<string, Part>;
/**
 * The names stay exact because THINGS is checked with satisfies; declared as a Record of strings,
 * every string would pass. So a misspelt name in the lists below or in a stranger's things fails
 * to compile.
 */
export type Thing = keyof typeof THINGS;

/** These reach from the top of the picture to its foot. */
export const LONG: readonly Thing[] = [
  'glaive',
  'spear',
  'snake',
  'halberd',
  'axe',
  'warAxe',
  'trident',
  'flag',
  'oar',
  'bow',
  'zither',
  'flute',
];
/** These lie on the open palm. */
export const ON_PALM: readonly Thing[] = [
  'baby',
  'lightning',
  'cup',
  'jar',
  'seal',
  'pear',
  'box',
  'censer',
  'lamp',
  'bowl',
  'dice',
  'money',
  'gourd',
  'sack',
  'stone',
  'gear',
  'drum',
];
