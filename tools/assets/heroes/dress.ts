/** Dress: the shoulders lie at y 315 to 400, the picture ends at y 500. */
import type { Part } from './figure.ts';
import {
  balls,
  both,
  CLOTH,
  fill,
  flower,
  GOLD,
  HAIR,
  INK,
  line,
  METAL,
  mirror,
  PEARL,
  pearls,
  place,
  RED,
  SKIN,
  STRAND,
  solid,
  TRIM,
  WEAVE,
  whole,
} from './strokes.ts';

export const neck = (broad: number) => [
  solid(whole(`M0 270C20 270 ${32 * broad} 280 ${34 * broad} 300C34 330 20 350 0 356`), SKIN),
  fill(whole('M0 284C14 284 24 290 31 296C26 314 12 318 0 318'), '#6a2030', { opacity: 0.25 }),
];
export const SCARF = solid(
  both('M26 290C44 296 52 310 50 326C36 344 16 360 0 372L0 350C14 338 26 318 26 290Z'),
  '#fbf6ee',
);
const TORSO = whole(
  'M0 330C40 330 60 316 80 312C132 318 168 346 182 410C192 464 196 510 198 560C100 560 40 560 0 560',
);
const SLIM = whole(
  'M0 320C30 324 46 316 62 314C112 322 144 350 158 416C168 476 172 520 174 560C100 560 40 560 0 560',
);
const BAND = 'M-60 314C-40 364 10 420 62 464L18 470C-32 432 -80 374 -92 320Z';
/** Cloth with its woven pattern. */
const woven = (d: string) => [solid(d, CLOTH), fill(d, WEAVE)];
/** an official's badge: a crane over the waves */
const BADGE = [
  solid('M-46 402L46 402L48 492L-48 492Z', METAL),
  solid('M-38 410L38 410L40 484L-40 484Z', '#2c4a6a'),
  line(
    'M-38 474C-28 460 -20 474 -12 474C-4 460 4 474 12 474C20 460 28 474 38 474M-38 482C-24 470 -8 482 0 482C12 470 28 482 38 482',
    '#8fd4e0',
    3,
  ),
  balls('22 424', 6, RED),
  solid(
    'M-24 456C-10 452 -6 440 -14 424C2 432 10 440 10 450C20 446 26 440 30 446C22 452 14 458 4 460C-6 462 -16 460 -24 456Z',
    PEARL,
  ),
];
const ROUNDEL = place(0, 447, 0, 1, [
  [0, 60, 120, 180, 240, 300].map(turn =>
    place(
      0,
      0,
      turn,
      1,
      fill('M0 -15C-20 -20 -24 -46 -9 -49C-3 -50 0 -46 0 -42C0 -46 3 -50 9 -49C24 -46 20 -20 0 -15Z', METAL),
    ),
  ),
  balls('0 0', 9, RED),
]);
const LOCK = [
  fill(
    'M-72 232C-92 276 -78 306 -90 344C-98 380 -82 404 -96 446C-70 424 -56 384 -62 344C-66 308 -46 290 -46 246Z',
    HAIR,
  ),
  line('M-78 262C-84 300 -72 320 -80 352C-84 380 -76 394 -80 414M-66 276C-72 300 -66 320 -70 346', STRAND, 2),
  balls('-84 306 -73 308 -62 306', 5, GOLD),
];

const CHEST = [
  solid(TORSO, SKIN),
  line(
    both(
      'M14 392C40 404 76 400 96 376M0 350L0 470M30 352C50 344 70 340 90 346M16 440C30 446 44 444 52 436M14 474C30 480 44 476 54 468',
    ),
    '#6a2a20',
    3,
    { opacity: 0.6 },
  ),
];
const PELT =
  'M-92 314C-150 322 -190 360 -196 430L-200 560L-60 560C-70 470 -40 420 40 400L60 372C0 372 -50 350 -70 312Z';
export const DRESSES = {
  armour: () => [
    woven(TORSO),
    solid(both('M72 318C116 304 172 328 192 396C172 408 146 410 124 402C118 370 98 348 60 338Z'), CLOTH),
    line(both('M78 326C114 318 160 338 180 390C162 396 146 398 132 394C126 366 106 342 78 330'), TRIM, 5),
    pearls('104 338 132 352 152 374', 5, GOLD),
    solid(
      whole('M0 402C12 384 28 392 36 374C52 378 62 364 62 348C78 346 88 328 84 312C60 318 30 332 0 334'),
      TRIM,
    ),
    line(both('M0 390C10 374 24 380 30 364C46 366 54 354 54 340C66 338 74 328 74 318'), GOLD, 3),
    solid(both('M30 436C80 428 140 440 188 462L190 486C140 464 80 454 30 462Z'), TRIM),
    line(both('M30 449C80 441 140 452 188 474'), GOLD, 3, { dash: '3 8' }),
    solid(whole('M0 410C26 410 38 428 36 450C32 472 14 482 0 484'), METAL),
    solid(whole('M0 424C16 424 24 436 22 450C18 464 8 470 0 470'), TRIM),
  ],
  robe: ({ trim, stars }) => [
    woven(TORSO),
    stars < 4
      ? BADGE
      : [
          solid(whole('M0 384C46 384 70 412 68 450C64 490 30 508 0 510'), METAL),
          solid(whole('M0 394C40 394 60 418 58 450C54 482 26 498 0 500'), CLOTH),
          ROUNDEL,
        ],
    solid(whole('M0 404C50 386 84 356 94 316L76 308C70 342 38 370 0 380'), trim === GOLD ? METAL : TRIM),
    line(both('M0 396C46 380 78 350 86 314'), GOLD, 2.5),
  ],
  taoist: ({ trim }) => [
    woven(TORSO),
    solid('M-78 308C-60 350 -20 386 20 404L6 436C-50 410 -88 360 -100 316Z', TRIM),
    solid('M78 308C64 370 -10 420 -70 560L-116 560C-60 430 24 380 48 322Z', TRIM),
    line('M68 330C44 384 -40 430 -96 556', trim, 2),
    line(both('M112 360L146 372M108 374L122 379M130 382L142 386M104 388L138 400'), trim, 5),
  ],
  cloud: ({ cloth }) => [
    woven(SLIM),
    solid(
      whole(
        'M0 452C-2 462 34 466 42 440C64 454 94 440 92 412C118 412 138 384 126 360C134 340 112 314 66 310C50 322 20 330 0 330',
      ),
      METAL,
    ),
    solid(
      whole(
        'M0 440C-2 450 30 452 38 428C56 440 84 428 82 402C106 402 126 378 114 356C122 338 104 318 64 314C50 322 20 330 0 330',
      ),
      TRIM,
    ),
    line(both('M0 414C16 420 28 412 30 398C48 408 66 398 64 382C84 384 98 368 90 350'), cloth, 4),
    pearls('0 456 42 450 94 420 129 370', 5, GOLD),
    flower(0, 398, 12, cloth),
    [-1, 1].map(s => flower(s * 88, 362, 10, cloth)),
    LOCK,
    line(both('M42 456L42 486M94 426L96 456M0 462L0 494'), GOLD, 3, { dash: '1 5' }),
  ],
  wrap: ({ trim }) => [
    woven(SLIM),
    solid(BAND, TRIM),
    solid(mirror(BAND), TRIM),
    line('M52 326C30 376 -16 424 -62 462', GOLD, 2.5),
    solid(whole('M0 456C60 456 116 454 164 442L170 486C116 500 60 502 0 502'), TRIM),
    solid(
      'M-6 474C-40 440 -66 452 -64 476C-60 500 -30 496 -6 482ZM6 474C40 440 66 452 64 476C60 500 30 496 6 482ZM-8 484L-30 560L-8 560L2 488ZM8 484L36 560L14 560L-2 488Z',
      CLOTH,
    ),
    balls('0 478', 9, GOLD),
    flower(104, 392, 15, trim),
    flower(74, 420, 10, trim),
    flower(-112, 396, 12, trim),
  ],
  // a bare chest, a cloth or a tiger's skin over one shoulder
  bare: () => [
    CHEST,
    solid(PELT, CLOTH),
    line(
      'M-96 330C-80 372 -20 392 44 388M-176 380C-150 420 -130 480 -128 540M-130 350C-100 400 -90 440 -90 520',
      TRIM,
      5,
    ),
  ],
  pelt: () => [
    CHEST,
    solid(PELT, '#e39a34'),
    line(
      'M-176 372L-140 384M-186 410L-140 416M-190 450L-130 446M-184 490L-124 480M-120 340L-100 372M-60 346L-66 380M-20 368L-26 396',
      INK,
      8,
    ),
  ],
  // a broad collar of fur
  fur: () => [
    woven(TORSO),
    pearls('0 392 26 388 52 378 76 364 98 346 112 326 92 318', 21, '#e9dcc6'),
    solid(whole('M0 408C16 408 26 420 24 436C20 450 8 456 0 456'), METAL),
    balls('0 432', 9, RED),
  ],
  // a soldier's coat: rows of plates, a neckerchief
  coat: ({ accent }) => [
    solid(
      whole(
        'M0 320C40 324 60 314 80 310C136 320 166 360 178 430C184 480 184 520 184 560C100 560 40 560 0 560',
      ),
      CLOTH,
    ),
    solid(whole('M0 372C50 370 86 366 96 350L104 560C60 560 30 560 0 560'), TRIM),
    line(both('M0 404L100 396M0 438L102 430M0 472L104 464M34 372L36 500M68 368L72 500'), INK, 2.4, {
      opacity: 0.7,
    }),
    solid(whole('M0 372C26 366 54 348 62 320L40 300C34 326 14 340 0 344'), accent),
    solid('M-10 360C-24 380 -26 400 -20 420L-4 404L10 424C16 400 12 376 8 360Z', accent),
  ],
  rags: () => [
    solid(
      whole(
        'M0 330C40 330 60 316 80 312C132 318 168 346 182 410L176 440L190 470L178 500L196 560C100 560 40 560 0 560',
      ),
      CLOTH,
    ),
    solid('M-78 308C-60 350 -20 386 20 404L6 436C-50 410 -88 360 -100 316Z', TRIM),
    solid('M78 308C64 370 -10 420 -70 560L-116 560C-60 430 24 380 48 322Z', TRIM),
    solid('M92 384L130 376L138 414L100 422Z', TRIM),
    line('M88 396L98 394M132 386L142 384M110 374L112 384M116 412L118 424', PEARL, 2.4),
  ],
  kilt: () => [
    solid(whole('M0 330C60 330 90 330 112 324C130 400 150 480 160 560C100 560 40 560 0 560'), CLOTH),
    solid(whole('M0 336C50 336 84 334 114 326L120 362C80 372 40 374 0 374'), METAL),
    pearls('0 354 40 353 80 348', 8, RED),
    line(both('M30 376L40 560M76 374L96 560'), TRIM, 6),
  ],
} satisfies Record<string, Part>;
export type Dress = keyof typeof DRESSES;

/** A pattern to weave into cloth: its size, and its lines. */
type Weave = readonly [width: number, height: number, d: string];
const SCALES: Weave = [
  24,
  28,
  'M0 0C1 9 9 13 12 14C15 13 23 9 24 0M-12 14C-11 23 -3 27 0 28C3 27 11 23 12 14C13 23 21 27 24 28C27 27 35 23 36 14',
];
const CLOUDS: Weave = [
  52,
  48,
  'M6 18C6 8 20 8 20 17C20 23 12 23 12 17M20 17C24 10 34 14 30 21L8 23M34 42C34 32 48 32 48 41C48 46 41 46 41 41M34 42L26 45',
];
export const WEAVES: Partial<Record<Dress, Weave>> = {
  armour: SCALES,
  robe: CLOUDS,
  taoist: CLOUDS,
  cloud: CLOUDS,
  wrap: CLOUDS,
  fur: CLOUDS,
};
