/**
 * Draws a hero as a figure of the opera: head and shoulders, with features and a thing of his own. He is one record,
 * of names from the tables beside this file, and a new part is one row there. Parts are drawn looking ahead; then the
 * head turns and nods, the shoulders lean, and what hangs is blown aside.
 */
import { BACKS } from './backs.ts';
import { BEARDS } from './beards.ts';
import { DRESSES, neck, SCARF, WEAVES } from './dress.ts';
import { type BROWS, cleanFace, type EYES, MARKS, type MOUTHS, OUTLINES, type Pair } from './faces.ts';
import { type Held, held } from './hands.ts';
import { BEHIND, HATS } from './hats.ts';
import { PAINTS } from './paints.ts';
import {
  around,
  bend,
  both,
  type Drawing,
  fill,
  GOLD,
  INK,
  line,
  markup,
  mirror,
  solid,
  tone,
  whole,
} from './strokes.ts';

/** What the data says of him. */
export interface Person {
  id: number;
  camp: number;
  stars: number;
  /** one of many, not a hero */
  troops?: boolean;
}

export interface Face {
  skin: string;
  /** oval, heart, moon and slim make a woman: long hair behind, softer paint */
  outline?: keyof typeof OUTLINES;
  eyes?: Pair<keyof typeof EYES>;
  brows?: Pair<keyof typeof BROWS>;
  mouth?: keyof typeof MOUTHS;
  /** scars, beauty spots, wrinkles, ornaments of the forehead */
  marks?: readonly (keyof typeof MARKS)[];
  /** a painted face in place of eyes, brows and mouth */
  paint?: keyof typeof PAINTS;
  /** its second colour, and that of its brows */
  ink?: string;
  browPaint?: string;
  beard?: keyof typeof BEARDS;
  hair?: string;
  browColour?: string;
  iris?: string;
  /** eyes further apart */
  gap?: number;
  /** where the pupils look: below 0 to the left */
  look?: number;
  /** strength of the rouge */
  rouge?: number;
  /** a soldier's: no rouge, both ears */
  plain?: boolean;
  longEars?: boolean;
}

export interface Figure {
  face: Face;
  wears: {
    hat: keyof typeof HATS;
    dress: keyof typeof DRESSES;
    /** dress and hat, trim, pompoms and tassels */
    colours: readonly [cloth: string, trim: string, accent: string];
    /** what stands behind him */
    behind?: readonly (keyof typeof BACKS)[];
    /** long hair behind a man */
    looseHair?: boolean;
  };
  /** at the right and at the left of the picture */
  holds?: { right?: Held; left?: Held; at?: readonly [x: number, y: number] };
  pose?: Partial<Pose>;
}

interface Pose {
  /** of the head, from -1.6, to the left, to 1.6 */
  turn: number;
  /** degrees */
  tilt: number;
  nod: number;
  wind: number;
  /** how broad he is */
  build: number;
}

/** The colours that parts are drawn in, where the shaded ones of strokes.ts won't do. */
interface Palette {
  cloth: string;
  trim: string;
  accent: string;
  stars: number;
}
const paletteOf = ({ colours: [cloth, trim, accent] }: Figure['wears'], stars = 0): Palette => ({
  cloth,
  trim,
  accent,
  stars,
});
export type Part = (palette: Palette) => Drawing;

const LADIES = ['oval', 'heart', 'moon', 'slim'];
/** gold from four stars on */
const METALS: Record<number, string> = { 1: '#b8784a', 2: '#b8784a', 3: '#bcc8d4' };
/** spirits and demons: their skin has one colour everywhere, that of others is painted in the face only */
const SPIRITS = 5;

// Movement

/** A head turned to the side: its outline stays, what lies in the middle moves, and what hangs is blown aside. */
const turned =
  ({ turn, nod, wind }: Pose, up = 0) =>
  (x: number, y: number): [number, number] => {
    const above = Math.max(0.3, 1 - Math.max(0, 110 - y) / 90);
    const below = Math.max(0, 1 - Math.max(0, y - 262) / 110);
    const near = Math.max(0, 1 - (x / 90) ** 2) * above * below;
    const nose = y > 184 && y < 250 ? Math.max(0, 1 - (x / 12) ** 2) : 0;
    const free = Math.min(1, Math.max(0, (Math.abs(x) - 74) / 16));
    const hangs = Math.max(0, y - 298 + 125 * free);
    // of the cheek that is nearer one sees less towards the chin
    const chin = Math.min(1, Math.max(0, (y - 222) / 50)) * (y < 310 ? 1 : 0.6);
    const width = 1 + Math.abs(turn) * (x * turn > 0 ? -0.08 : 0.03 - 0.13 * chin);
    return [
      x * width + (17 * near + 4 * nose) * turn + wind * 20 * (hangs / 120) ** 1.5,
      y - up + 9 * nod * near,
    ];
  };

/** Shoulders: one is higher, the breast is turned. */
const leaning =
  (slope: number, chest: number) =>
  (x: number, y: number): [number, number] => [
    x + 22 * chest * Math.max(0, 1 - (x / 190) ** 2),
    y + slope * x * 0.14,
  ];

// Colours and light

const stops = (...list: [at: number, colour: string, opacity?: number][]) =>
  list
    .map(
      ([at, colour, opacity = 1]) =>
        `<stop offset="${at}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
    )
    .join('');
const plain = (id: string, colour: string) =>
  `<linearGradient id="${id}">${stops([0, colour])}</linearGradient>`;
const shaded = (id: string, colour: string) =>
  `<linearGradient id="${id}" x1=".15" y1="1" x2=".8" y2="0">${stops([0, tone(colour, -0.55)], [0.55, colour], [1, tone(colour, 0.35)])}</linearGradient>`;

const LIGHT =
  `<linearGradient id="rim" x1="0" y1="1" x2="1" y2="0">${stops([0, INK], [0.62, INK], [0.8, '#c8743a'], [1, '#ffdc98'])}</linearGradient>` +
  `<linearGradient id="cheeks">${stops([0, '#3a0f1c', 0.5], [0.3, '#3a0f1c', 0], [0.8, '#ffd9a0', 0], [1, '#ffd9a0', 0.5])}</linearGradient>` +
  `<radialGradient id="rouge">${stops([0, '#e83a5c', 0.85], [0.5, '#ec5570', 0.5], [1, '#f07088', 0])}</radialGradient>`;
const SHADOW_OF_HAT = fill(whole('M0 140C44 140 70 164 74 200C62 174 36 160 0 160'), '#4a1020', {
  opacity: 0.28,
});
const EAR = 'M54 192C84 176 92 198 84 218C80 236 70 242 52 234Z';
const LONG_EAR = 'M54 190C86 174 94 198 88 226C86 252 76 268 64 262C58 258 56 246 52 236Z';

/** Behind a hero of five stars: a rising sun with rays, and sparks; of four: a ring. */
const SUN =
  '<g fill="none" stroke="#ffdf9c"><circle cy="190" r="210" stroke-width="420" stroke-dasharray="36.652" opacity=".2"/>' +
  '<circle cy="190" r="158" stroke-width="2.5" opacity=".7"/><circle cy="190" r="168" stroke-width="7" stroke-dasharray="2 9" opacity=".5"/></g>' +
  '<path d="M-150 60h.1M-96 40h.1M138 52h.1M160 120h.1M-158 150h.1M-128 250h.1M150 236h.1M-70 66h.1M90 34h.1M128 300h.1M-164 320h.1" stroke="#ffe9a8" stroke-width="5" stroke-linecap="round"/>';
const RING = '<circle cy="190" r="158" fill="none" stroke="#ffdf9c" stroke-width="2" opacity=".4"/>';

function paints({ face, wears }: Figure, skin: string): string {
  const [cloth, trim] = wears.colours;
  const hair = face.hair ?? INK;
  const weave = WEAVES[wears.dress];
  const [width, height, d] = weave ?? [1, 1, ''];
  return (
    LIGHT +
    shaded('cloth', cloth) +
    shaded('trim', trim) +
    shaded('metal', GOLD) +
    plain('hair', hair) +
    plain('strand', tone(hair, hair === INK ? 0.3 : -0.25)) +
    plain('skin', skin) +
    '<filter id="shadow" x="-20%" y="-20%" width="140%" height="150%"><feDropShadow dx="-5" dy="9" stdDeviation="6" flood-color="#1a0508" flood-opacity=".45"/></filter>' +
    `<pattern id="weave" width="${width}" height="${height}" patternUnits="userSpaceOnUse" fill="none">${markup(line(d, trim, 2, { opacity: 0.55 }))}</pattern>`
  );
}

// The figure

function earsOf({ longEars, plain, paint, skin }: Face, lady: boolean, turn: number): Drawing {
  if (longEars) return solid(both(LONG_EAR), skin);
  if (plain) return solid(both(EAR), skin);
  // of a head turned to the side one ear is seen
  return lady || paint ? [] : solid(turn > 0 ? mirror(EAR) : EAR, skin);
}

function headOf({ face, wears }: Figure, lady: boolean, pose: Pose): Drawing {
  const { marks = [], hair = INK } = face;
  const outline = OUTLINES[face.outline ?? (face.paint ? 'broad' : 'fine')];
  const front = [
    earsOf(face, lady, pose.turn),
    solid(outline, face.skin),
    face.paint ? [PAINTS[face.paint](face), marks.map(mark => MARKS[mark])] : cleanFace(face, lady),
    fill(outline, 'url(#cheeks)'),
    face.outline === 'chest' ? [] : SHADOW_OF_HAT,
    face.beard ? BEARDS[face.beard](hair) : [],
  ];
  // a mask's forehead is higher
  const hat = HATS[wears.hat](paletteOf(wears));
  return [bend(front, turned(pose)), bend(hat, turned(pose, face.paint ? 7 : 0))];
}

/** Where to look: the whole figure, or all that boxes and cards show; a name covers the lowest part of these. */
export const VIEWS = { large: [-180, 20, 360, 480], small: [-152, 38, 304, 405] } as const;
/** These need their place at both sides. */
const BESIDE = ['whiteHorse', 'wolf', 'tiger', 'sheep', 'crane', 'falcon', 'flags', 'talismans', 'arrows'];

/** A picture of him, on no ground. */
export function portrait(
  { id, camp, stars, troops }: Person,
  figure: Figure,
  view: keyof typeof VIEWS,
): string {
  const { face, wears, holds: { right, left, at } = {} } = figure;
  const { behind = [], dress } = wears;
  const palette = paletteOf(wears, stars);
  // what the record leaves open: he leans and turns to one side, his head tilts against it
  const side = id % 2 ? 1 : -1;
  const turn = figure.pose?.turn ?? side;
  const tilt = turn * -4 + ((id % 5) - 2) * 1.5;
  const pose: Pose = { turn, tilt, nod: 0, wind: side, build: 1, ...figure.pose };
  const lean = 2 * turn;

  const lady = LADIES.includes(face.outline ?? '');
  const headless = face.outline === 'chest';
  const bare = headless || dress === 'bare' || dress === 'pelt';
  const arm = { dress, fine: stars > 3 && dress in WEAVES, lady, at, id };
  const hands = [right && held(right, 1, arm, palette), left && held(left, -1, arm, palette)].filter(
    hand => !!hand,
  );
  const head = (parts: Drawing) =>
    around(
      0,
      320,
      pose.tilt,
      bend(parts, (x, y) => [x * pose.build, y]),
    );

  // they take long to draw, and in a small picture nobody sees them
  const shadow = view === 'large';
  const drawing = around(0, 480, lean, [
    behind.map(name => BACKS[name](palette)),
    hands.map(hand => hand.behind),
    lady || wears.looseHair ? head(BEHIND) : [],
    bend(DRESSES[dress](palette), leaning(left && !right ? 1 : -1, turn * -0.6)),
    headless ? [] : neck(lady ? 1 : 1.2),
    bare ? [] : SCARF,
    { ...head(headOf(figure, lady, pose)), shadow },
    hands.map(hand => ({ ...hand.front, shadow })),
  ]);

  const sine = (degrees: number) => Math.sin((degrees * Math.PI) / 180);
  const headAt = sine(pose.tilt) * 130 + sine(lean) * 290;
  const beside = behind.some(name => BESIDE.includes(name));
  const room = beside || (right && left) ? 0 : left ? -14 : 14;
  const shift = view === 'large' ? 0 : room + headAt * (beside || headAt * room < 0 ? 0.2 : 0.7);
  const [x, ...rest] = VIEWS[view];
  const skin = face.paint && camp !== SPIRITS ? '#e8c4a6' : face.skin;
  const glory = troops ? '' : stars > 4 ? SUN : stars > 3 ? RING : '';
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${[x + shift, ...rest].join(' ')}"><defs>${paints(figure, skin)}</defs>${glory}` +
    `<g fill="none" stroke-linejoin="round" stroke-linecap="round">${markup(drawing)}</g></svg>`;
  return svg.replaceAll(GOLD, troops ? METALS[1] : (METALS[stars] ?? GOLD));
}
