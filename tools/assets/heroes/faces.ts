/**
 * Clean faces: an outline, eyes, brows, a mouth, and marks such as scars or a flower on the forehead. The right half
 * of the picture is drawn; the other is its mirror image, or another kind of eye or brow.
 */
import type { Face } from './figure.ts';
import {
  balls,
  bend,
  both,
  type Drawing,
  dot,
  fill,
  GOLD,
  HAIR,
  INK,
  line,
  mirror,
  oval,
  place,
  RED,
  ROUGE,
  solid,
  whole,
} from './strokes.ts';

export const OUTLINES = {
  broad: whole('M0 132C46 132 73 160 73 206C73 252 46 300 0 302'), // under a painted mask
  fine: whole('M0 136C42 136 67 166 67 204C67 234 61 256 43 277C29 293 16 301 0 301'),
  square: whole('M0 134C46 134 71 162 71 204C72 238 68 264 50 284C34 299 16 303 0 303'),
  long: whole('M0 132C40 132 64 162 63 204C62 244 54 274 36 294C22 307 10 310 0 310'),
  round: whole('M0 140C46 140 74 168 75 214C76 262 44 300 0 300'),
  gaunt: whole('M0 134C42 134 67 164 67 198C67 224 56 242 50 262C42 288 20 307 0 307'),
  boy: whole('M0 138C42 138 66 166 66 206C66 244 40 284 14 296C8 298 4 298 0 298'),
  oval: whole('M0 140C40 140 58 168 58 204C58 242 32 288 0 293'),
  heart: whole('M0 140C42 140 62 166 62 198C62 236 28 282 0 296'),
  moon: whole('M0 142C42 142 63 172 63 212C63 252 36 290 0 291'),
  chest: whole(
    'M0 148C24 148 40 142 58 134C96 128 150 146 168 196C178 232 166 262 146 262C134 258 130 246 126 232C124 280 112 320 104 336C70 340 30 340 0 340',
  ), // 刑天 has his face on his breast
  slim: whole('M0 138C38 138 56 166 55 206C54 248 26 290 0 301'),
};

/** Eyes look where `pupil` says. */
type Pupil = (x: number, y: number, r: number, colour?: string) => Drawing;
const LASH = '#2a1418';
export const EYES = {
  // between the paint of a mask
  slit: pupil => [fill('M15 214C24 203 38 202 52 200C44 215 28 221 15 214Z', '#fffaf0'), pupil(32, 209, 6)],
  phoenix: pupil => [
    fill('M12 217C19 205 34 202 48 205C41 217 25 222 12 217Z', '#fffaf4'),
    pupil(30, 211, 6.6),
    fill('M9 219C16 203 31 197 46 201C54 200 60 195 66 188C62 202 54 207 47 206C34 203 21 207 9 219Z', INK),
    line('M14 218C25 223 40 218 48 206', INK, 1.3, { opacity: 0.7 }),
  ],
  round: pupil => [
    fill('M13 216C20 203 35 200 49 206C42 218 24 223 13 216Z', '#fffaf6'),
    pupil(30, 209, 8.4),
    fill(
      'M10 219C16 201 34 194 49 203C54 204 60 200 66 194C63 205 56 210 49 208C35 200 20 204 10 219Z',
      LASH,
    ),
    line('M17 202C27 193 40 192 51 198M16 218C26 223 40 219 48 208', '#b03a50', 1.5, {
      opacity: 0.8,
    }),
  ],
  closed: () => [
    fill(
      'M10 212C18 221 37 223 50 211C55 209 60 204 65 199C63 210 57 215 51 215C38 228 18 226 10 212Z',
      LASH,
    ),
    line('M18 203C27 197 40 196 49 201', '#b03a50', 1.6),
  ],
  half: pupil => [
    fill('M12 215C22 207 38 206 51 208C42 221 23 223 12 215Z', '#fffaf6'),
    pupil(31, 212.5, 6.4),
    fill('M9 217C14 198 36 191 51 205C40 207 24 208 9 217Z', '#dd8f88'),
    fill('M8 219C18 206 36 202 50 204C56 204 62 201 68 195C65 207 57 212 50 210C36 207 22 209 8 219Z', LASH),
  ],
  narrow: pupil => [
    fill('M13 214C26 206 40 205 55 201C45 215 28 220 13 214Z', '#fffaf4'),
    pupil(34, 209.5, 5),
    fill('M9 215C23 202 42 202 66 190C56 205 41 206 28 209C20 211 14 214 9 215Z', INK),
    line('M16 217C30 221 44 215 54 204', INK, 1.6),
  ],
  smile: () => [
    line('M11 217C21 202 41 201 52 214', INK, 4.5),
    line('M52 214L60 209M51 219L59 220', '#b06c4c', 1.8),
  ],
  wide: pupil => [
    fill('M11 212C14 194 46 192 52 208C48 226 18 228 11 212Z', '#fffaf4'),
    pupil(31, 210, 6),
    line('M9 213C15 192 44 190 60 202', INK, 4.5),
    line('M13 216C20 226 42 226 51 212', INK, 2),
  ],
  sad: pupil => [
    fill('M12 208C24 200 42 204 52 216C38 223 20 220 12 208Z', '#fffaf6'),
    pupil(30, 211, 6.8),
    fill('M9 210C20 194 44 198 62 220C46 209 28 202 9 210Z', LASH),
    line('M16 216C26 223 40 222 50 217', '#8a4050', 1.5),
  ],
  sharp: pupil => [
    fill('M12 216C24 208 40 202 54 197C46 216 28 222 12 216Z', '#fffaf4'),
    pupil(35, 209, 5.6),
    fill('M7 217C22 203 42 198 74 180C62 202 46 203 30 208C20 211 14 214 7 217Z', INK),
    line('M14 218C30 223 46 214 54 200', INK, 2),
  ],
  old: pupil => [
    fill('M14 214C24 205 40 206 50 212C40 220 24 220 14 214Z', '#fffaf4'),
    pupil(31, 212, 4.8),
    line('M11 215C22 202 42 203 54 213', INK, 3.6),
    line('M15 222C26 229 42 227 52 220M56 210L66 204M57 215L68 215', '#a8654a', 1.7),
  ],
  dots: pupil => [pupil(28, 212, 5.4, INK), line('M16 206C22 199 36 199 41 206', INK, 2.6)],
  patch: () => [
    line('M50 206L76 190M14 200L-70 158', INK, 9),
    line('M50 206L76 190M14 200L-70 158', '#9a5c34', 5),
    solid('M10 200C22 190 46 192 58 200C58 222 44 236 32 236C18 232 8 218 10 200Z', '#9a5c34'),
    line('M18 206C28 200 42 200 51 206M20 226C30 230 42 228 50 222', GOLD, 1.8),
  ],
  blind: () => [
    fill('M12 216C22 204 38 202 50 208C42 220 24 222 12 216Z', '#dfe6ea'),
    line('M10 217C20 202 38 200 56 206M26 188L38 234', INK, 3),
  ],
  glow: () => [
    fill('M10 216C22 200 42 200 58 192C50 218 28 226 10 216Z', '#ffe46a'),
    fill(oval(34, 209, 3, 8), '#b0201a'),
    line('M8 217C22 198 42 199 66 186', INK, 4),
  ],
  hollow: pupil => [
    fill('M10 210C14 194 46 190 54 206C52 230 18 232 10 210Z', '#15202c'),
    pupil(32, 212, 4.4, '#a6fff0'),
  ],
} satisfies Record<string, (pupil: Pupil) => Drawing>;

export const BROWS = {
  soft: 'M15 194C24 184 40 183 52 190C40 189 28 191 17 198Z',
  sword: 'M10 197C22 182 46 178 70 162C62 182 36 188 13 204Z',
  calm: 'M12 196C24 182 46 175 70 176C50 180 28 187 14 200Z',
  heavy: 'M8 200C20 178 44 172 72 150C64 180 36 188 14 207Z',
  level: 'M11 190C28 181 48 180 67 184L64 191C46 189 28 193 12 199Z',
  sad: 'M13 184C30 180 50 184 68 200C50 193 32 191 15 195Z',
  thin: 'M14 195C28 184 46 179 65 182C46 184 30 189 14 195Z',
  arch: 'M14 194C26 181 45 175 64 183C47 181 30 186 15 197Z',
  willow: 'M14 189C28 179 50 178 66 193C50 185 31 185 15 194Z',
  high: 'M14 188C26 170 48 168 66 180C48 175 30 180 16 193Z',
  frown: 'M6 206C18 190 40 180 68 170C66 184 38 192 12 211Z',
  bushy: 'M10 198C22 180 50 180 66 194C76 204 78 224 74 240C68 222 60 204 44 200C30 196 20 198 10 204Z',
  thick: 'M10 200C20 180 46 172 72 176C74 184 50 190 14 208Z',
  wing: 'M10 198C26 184 44 180 60 160L66 170L76 154C76 182 44 192 13 206Z',
};

export const lips = (w: number, colour = '#c3202c', corner = 258) => [
  fill(
    whole(`M0 260C${w * 0.25} 256 ${w * 0.5} 256 ${w} ${corner}C${w * 0.7} 269 ${w * 0.3} 271 0 271`),
    colour,
  ),
  line(both(`M0 263C${w * 0.3} 262 ${w * 0.6} 262 ${w} ${corner}`), '#6e0f1c', 1.4),
  line('M-3 267L4 267', '#fff', 1.6, { opacity: 0.5 }),
];
export const MOUTHS = {
  bud: lips(10.5, '#c8263e'),
  rose: lips(13, '#d0283c', 256),
  small: lips(9, '#d8445a', 259),
  pale: lips(11, '#b87078', 261),
  calm: lips(14, '#b8443c', 259),
  stern: lips(16, '#a8403a', 264),
  young: lips(13, '#c0564c', 257),
  thin: line(both('M0 262C8 262 14 261 18 259'), '#8c2f2a', 3),
  smirk: [
    fill('M-12 263C0 260 10 260 21 252C14 268 -2 272 -12 263Z', '#b03c38'),
    line('M-14 263C0 264 10 262 22 251', '#6e0f1c', 1.8),
  ],
  laugh: [
    fill(whole('M0 256C10 256 18 255 25 250C23 274 10 282 0 282'), '#7c1420'),
    fill(whole('M0 257C10 257 17 256 23 253C21 262 10 264 0 264'), '#fff'),
    fill(whole('M0 273C8 273 12 276 12 278C8 282 4 282 0 282'), '#e0606a'),
  ],
  grin: line('M-19 257C-8 268 10 268 20 254', '#8c2a20', 3.4),
  frown: line(both('M0 260C8 260 14 263 18 268'), '#7c241c', 3.6),
  none: [],
};

export const MARKS = {
  diamond: fill(whole('M0 158C2 165 5 168 8 170C5 172 2 175 0 182'), RED),
  plum: balls('0 164 -5 168 5 168 -3 174 3 174', 2.6, '#e8405c'),
  crescent: fill('M-9 164C-6 176 6 176 9 164C5 170 -5 170 -9 164Z', RED),
  flame: [
    fill('M0 152C8 162 8 172 0 182C-8 172 -4 166 0 152Z', '#f0762a'),
    fill('M0 164C4 170 3 176 0 180C-4 176 -2 170 0 164Z', '#ffe08a'),
  ],
  drop: dot(0, 170, 4.5, '#3aa0c8'),
  stroke: fill(whole('M0 148C3 160 5 172 0 186'), '#d8434a', { opacity: 0.8 }),
  blaze: fill(whole('M0 140C9 156 12 170 0 196'), '#c8202a'),
  scar: line('M-58 224L-30 254M-54 236L-44 230M-46 246L-36 239', '#8c3a30', 3),
  scars: line(
    'M26 232L60 244M38 229L34 243M50 233L46 246M-52 176L-18 158M-40 162L-34 174M-60 240L-36 258M-44 244L-52 256',
    '#8c3a30',
    3,
  ),
  mole: dot(25, 254, 2.6, INK),
  moleLeft: dot(-36, 232, 2.6, INK),
  tear: fill('M30 224C35 234 35 240 30 241C25 240 25 234 30 224Z', '#8fd4f0'),
  freckles: [26, 34, 42, -26, -34, -42].map((x, i) => dot(x, i % 3 === 1 ? 234 : 229, 1.8, '#b0643c')),
  wrinkles: line(
    both('M12 168C26 162 40 163 50 168M16 177C26 173 36 173 46 177M22 240C27 246 29 252 28 260'),
    '#b0704e',
    1.8,
  ),
  frost: line('M-4 160L-4 180M4 160L4 180', '#8c3a30', 2),
  blush: [-1, 1].map(s => dot(s * 42, 234, 12, '#f0727a')),
  drunk: fill(whole('M0 226C10 226 30 220 54 226C52 240 24 246 0 244'), '#e8402c', { opacity: 0.42 }),
  stubble: fill(whole('M0 272C20 270 40 262 62 232C60 262 34 296 0 300'), '#35405a', { opacity: 0.3 }),
  mask: [
    solid(whole('M0 232C24 230 44 232 58 226C54 262 28 292 0 296'), '#f2efe6'),
    line(both('M6 250C24 250 38 248 52 244M6 266C20 266 32 264 42 260'), '#c8c0ae', 2),
  ],
  burn: [
    fill(
      'M-72 190C-50 178 -40 200 -48 214C-36 222 -44 240 -34 250C-44 262 -44 280 -30 294C-56 282 -72 240 -72 190Z',
      '#4a2420',
      { opacity: 0.75 },
    ),
    line('M-64 206L-54 220L-60 236L-48 252', '#ff8a3a', 3),
  ],
  cracks: line('M-60 180L-44 192L-50 206M52 236L38 246L42 262L30 274M20 150L28 166L18 176', '#4a3a2a', 2.2),
  stitches: line(
    'M-44 252L44 252M-34 246L-34 258M-18 245L-18 259M0 245L0 259M18 245L18 259M34 246L34 258',
    INK,
    2.4,
  ),
  taiji: place(0, 164, 20, 1, [
    solid(oval(0, 0, 13), '#f6f2e6'),
    fill('M0 -13C17 -13 17 13 0 13C-8 13 -8 0 0 0C8 0 8 -13 0 -13Z', INK),
  ]),
};

export const NOSE = line('M-6 243C-3 247 3 247 6 243', '#b4654e', 2);
const bridge = (light: number) => [
  fill(whole('M0 180C4 192 4 220 6 236C4 240 1 240 0 240'), '#fff', { opacity: light }),
  line('M-7 206C-5 220 -9 230 -8 238', '#b8584e', 1.6, { opacity: 0.5 }),
];
const rouge = (strength: number) =>
  [-1, 1].map(side => ({
    ...place(31 * side, 208, 16 * side, 1, fill(oval(0, 0, 30, 42), ROUGE)),
    opacity: strength,
  }));
const TEMPLES = fill(both('M65 158C56 184 57 208 64 236C72 218 76 190 74 166Z'), HAIR);
const SIDEBURNS = fill(both('M60 160C66 176 68 192 65 212L74 204C82 188 82 168 76 154Z'), HAIR);

/** A kind for both sides, or one for each: as the picture has them, the right one first. */
export type Pair<T> = T | readonly [right: T, left: T];
export const pair = <T extends string>(kinds: Pair<T>): readonly [right: T, left: T] =>
  typeof kinds === 'string' ? [kinds, kinds] : kinds;

const flipped = (drawing: Drawing) => bend(drawing, (x, y) => [-x, y]);

/** Both eyes; `look` moves the pupils. */
export function eyes(kinds: Pair<keyof typeof EYES>, look = 0, iris = LASH): Drawing {
  const eye = (kind: keyof typeof EYES, side: number) =>
    EYES[kind]((x, y, r, colour = iris) =>
      place(x + side * look, y, 0, 1, [dot(0, 0, r, colour), dot(0.32 * r, -0.36 * r, 0.3 * r, '#fff')]),
    );
  const [right, left] = pair(kinds);
  return [eye(right, 1), flipped(eye(left, -1))];
}

/** Moves the eyes apart and makes them larger. */
const apart = (gap: number, size: number) => (x: number, y: number) => {
  const middle = 31 * Math.sign(x);
  return [middle + gap * Math.sign(x) + (x - middle) * size, 210 + (y - 210) * size] as [number, number];
};

export function cleanFace(face: Face, lady: boolean): Drawing {
  const { plain, hair, marks = [], gap = 0 } = face;
  const [right, left] = pair(face.brows ?? (lady ? 'arch' : 'sword'));
  const browColour = face.browColour ?? (lady ? '#33202a' : (hair ?? INK));
  return [
    plain ? SIDEBURNS : [rouge(face.rouge ?? (lady ? 1 : 0.65)), lady ? [] : TEMPLES],
    bridge(plain ? 0.15 : lady ? 0.45 : 0.35),
    marks.filter(mark => mark !== 'mask').map(mark => MARKS[mark]),
    bend(
      [
        eyes(face.eyes ?? (lady ? 'round' : 'phoenix'), face.look, face.iris),
        fill(BROWS[right] + mirror(BROWS[left]), browColour),
      ],
      apart(gap, lady ? 1.13 : 1),
    ),
    NOSE,
    MOUTHS[face.mouth ?? (lady ? 'bud' : 'calm')],
    marks.includes('mask') ? MARKS.mask : [],
  ];
}
