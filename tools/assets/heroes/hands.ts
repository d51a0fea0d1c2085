/** Hands, the sleeves that they come out of, and how they hold a thing. */
import type { Dress } from './dress.ts';
import type { Part } from './figure.ts';
import {
  CLOTH,
  type Drawing,
  fill,
  GOLD,
  INK,
  line,
  type Placed,
  place,
  rod,
  SKIN,
  solid,
  TRIM,
  WEAVE,
} from './strokes.ts';
import { LONG, ON_PALM, THINGS, type Thing, WOOD } from './things.ts';

/** A thing, and how far it leans outwards: below -15 it lies across the shoulders. `beard`: he strokes it. */
export type Held = Thing | 'beard' | readonly [thing: Thing, lean: number];

const HANDS = {
  fist: [
    solid(
      'M-16 -13C-6 -20 10 -20 17 -14C23 -12 24 -5 20 -3C25 -1 25 6 20 8C24 11 22 18 16 19C6 24 -11 23 -17 14C-21 6 -21 -6 -16 -13Z',
      SKIN,
    ),
    line('M20 -3C13 -2 6 -2 1 -3M20 8C13 9 6 9 0 8', '#5a2018', 1.8),
    solid('M-17 -6C-15 -16 -4 -18 6 -14C12 -11 9 -4 3 -5C-4 -6 -8 -2 -9 4C-13 6 -18 2 -17 -6Z', SKIN),
  ],
  slender: [
    solid(
      'M-16 -5C-13 -16 2 -18 10 -14C16 -22 22 -30 28 -32C34 -30 30 -20 21 -4C22 10 12 20 0 20C-12 20 -19 8 -16 -5Z',
      SKIN,
    ),
    line('M-13 -2L8 -4M-13 5L9 4M-9 12L6 11', '#a8505a', 1.5),
  ],
  palm: [
    solid('M-34 -14C-22 -8 16 -6 32 -18C38 -10 28 8 12 16C-6 24 -26 14 -34 -14Z', SKIN),
    line('M-18 -2C-4 4 10 2 20 -6', '#5a2018', 1.6),
  ],
};

interface Sleeve {
  arm: string;
  of: string;
  /** of cloth, or the edges of its plates */
  folds: string;
  cuff: Drawing;
}
const WIDE: Sleeve = {
  arm: 'M-22 10C-36 60 -30 140 20 300L150 300C90 130 44 50 22 8Z',
  of: CLOTH,
  folds: 'M-18 66C-14 120 4 190 40 292M6 74C20 130 48 200 84 292M34 96C52 150 84 220 118 292',
  cuff: [
    solid('M-25 8C-10 17 10 17 25 5L33 32C14 44 -14 44 -30 34Z', '#fbf6ee'),
    line('M-30 46C-12 54 18 54 38 42', TRIM, 6),
  ],
};
const TIGHT: Sleeve = {
  arm: 'M-15 12C-20 70 -10 150 50 300L130 300C66 140 26 70 18 10Z',
  of: CLOTH,
  folds:
    'M-14 84C-6 96 16 96 32 82M-10 122C2 134 28 134 46 118M0 164C14 176 42 176 62 158M16 208C32 220 60 218 80 200',
  cuff: [
    solid('M-18 13C-6 20 8 20 20 11L32 56C14 66 -8 66 -21 58Z', TRIM),
    line('M-16 28C-4 34 12 34 24 26M-19 44C-4 50 14 50 28 42', GOLD, 3),
  ],
};
const BARE: Sleeve = {
  arm: 'M-14 12C-24 70 -10 150 50 300L140 300C70 150 40 70 18 10Z',
  of: SKIN,
  folds: 'M4 70C0 110 16 160 44 210M30 60C44 100 62 140 78 170',
  cuff: line('M-16 28C-4 34 12 34 22 28', GOLD, 8),
};
const SLEEVES: Partial<Record<Dress, Sleeve>> = {
  armour: TIGHT,
  coat: TIGHT,
  bare: BARE,
  pelt: BARE,
  kilt: BARE,
};

export interface Arm {
  dress: Dress;
  /** woven cloth */
  fine: boolean;
  lady: boolean;
  /** where the hand is, if not at its usual place */
  at?: readonly [x: number, y: number];
  /** not all hands are at one place: the hero's number spreads them */
  id: number;
}

/** What is behind his head, and what in front of him. `side` is 1 at the right of the picture, -1 at the left. */
export function held(
  what: Held,
  side: 1 | -1,
  { dress, fine, lady, at, id }: Arm,
  palette: Parameters<Part>[0],
): { behind: Drawing; front: Placed } {
  const { arm, of, folds, cuff } = SLEEVES[dress] ?? WIDE;
  const sleeve = [
    solid(arm, of),
    fine && of !== SKIN ? fill(arm, WEAVE) : [],
    line(folds, INK, 3, { opacity: 0.35 }),
    cuff,
  ];
  if (what === 'beard') return { behind: [], front: place(-22, 366, -28, -1, [sleeve, HANDS.fist]) };

  const [thing, lean] = typeof what === 'string' ? [what, 3] : what;
  const onPalm = ON_PALM.includes(thing);
  const across = lean < -15;
  const usual = onPalm ? 290 - (id % 4) * 7 : LONG.includes(thing) ? 278 : 280 - (id % 4) * 10;
  const [x, y] = at ?? [112 + (id % 3) * 3, usual];
  const drawn = place(0, 0, onPalm ? 0 : lean, 1, place(0, across ? -100 : 0, 0, 1, THINGS[thing](palette)));
  const hand = HANDS[onPalm ? 'palm' : lady ? 'slender' : 'fist'];
  const grip = across ? rod('M34 -25L-34 25', WOOD, 6) : drawn;
  return {
    behind: across ? place(side * x, y, 0, side, drawn) : [],
    front: place(side * x, y, 0, side, [sleeve, thing === 'shield' ? [hand, grip] : [grip, hand]]),
  };
}
