/**
 * The battle's animated pictures: a component for each look and kind, `create('fire_hit').t0.play()`. A look is a few
 * colours and shapes, a kind how it comes: "hit" falls on a fighter, "shot" flies (upwards as it is drawn), "cast"
 * rises from who uses the skill. Only place, size, turn and opacity move, which costs a phone next to nothing.
 */
import { written } from './brush.ts';
import { outline } from './draw.ts';
import { random } from './landscape.ts';

const round = (value: number) => Math.round(value * 10) / 10;
const at = (degrees: number, far: number) => {
  const angle = (degrees * Math.PI) / 180;
  return `${round(Math.sin(angle) * far)} ${round(-Math.cos(angle) * far)}`;
};
const times = (count: number, draw: (i: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('');

// Shapes, around the middle of the picture

/** A blade's trace: pointed ends, one side more bent than the other. */
const cut = (length: number, bend: number, width: number) =>
  `M${-length} 0Q0 ${-bend - width} ${length} 0Q0 ${-bend + width} ${-length} 0z`;
/** A piece of a circle's rim with pointed ends. */
const crescent = (radius: number, degrees: number) =>
  `M${at(-degrees / 2, radius)}A${radius} ${radius} 0 0 1 ${at(degrees / 2, radius)}A${radius * 1.3} ${radius * 1.3} 0 0 0 ${at(-degrees / 2, radius)}z`;
/** Spikes of uneven length. */
function star(spikes: number, inner: number, outer: number, seed: number): string {
  const next = random(seed);
  const point = (i: number) => at((i * 180) / spikes, i % 2 ? inner : outer * (0.62 + 0.38 * next()));
  return `M${Array.from({ length: 2 * spikes }, (_, i) => point(i)).join('L')}z`;
}
const ring = (radius: number) => `M0 ${-radius}a${radius} ${radius} 0 1 0 .1 0z`;

const put = (how: string, drawing: string) => `<g transform="${how}">${drawing}</g>`;
/** Evenly spread like spokes. */
const wheel = (count: number, piece: string, from = 0) =>
  times(count, i => put(`rotate(${round(from + (i * 360) / count)})`, piece));
/** Pieces that have flown apart, each pointing outwards. */
function around(count: number, far: number, piece: string, seed: number, least = 0.5): string {
  const next = random(seed);
  return times(count, i => {
    const turn = round((360 / count) * (i + 0.7 * next()));
    const size = round(least + (1 - least) * next());
    const way = round(far * (0.7 + 0.3 * next()));
    return put(`rotate(${turn}) translate(0 ${-way}) scale(${size})`, piece);
  });
}
/** A jagged line from above down to the middle. */
function bolt(top: number, sway: number, width: number, seed: number): string {
  const next = random(seed);
  const joints = Array.from({ length: 6 }, (_, i) => [
    (i % 2 ? 1 : -1) * sway * (0.4 + 0.6 * next()) * (i < 5 ? 1 : 0),
    (top * (5 - i)) / 5,
  ]);
  const side = (shift: number) =>
    joints.map(([x, y], i) => `${round(x + shift * (i < 5 ? 1 : 0.1))} ${round(y)}`);
  return `M${[...side(-width), ...side(width).reverse()].join('L')}z`;
}

const arc = (radius: number) => `M${at(-38, radius)}A${radius} ${radius} 0 0 1 ${at(38, radius)}`;

const FLAME =
  'M0 -78C8 -48 40 -30 36 8C34 34 16 46 0 46S-36 32 -36 6C-36 -14 -22 -20 -20 -42C-10 -34 -6 -26 -4 -14C4 -34 4 -54 0 -78z';
const PETAL = 'M0 -26C15 -12 15 8 0 22C-15 8 -15 -12 0 -26z';
const SHARD = 'M0 -34L9 -4L3 26L-6 20L-10 -6z';
/** A cluster of them: turn, place and size. */
const CRYSTALS = [
  [-52, 20, 1.4],
  [-26, 2, 1.8],
  [0, -22, 2.5],
  [26, 4, 1.9],
  [52, 18, 1.3],
];
const ROCK = 'M-12 -8L2 -16L14 -5L10 11L-6 14L-14 4z';
const DROP = 'M0 -22C6 -8 15 0 13 11A13 13 0 0 1 -13 11C-15 0 -6 -8 0 -22z';
const SPARK = 'M0 -22L3.5 0L0 22L-3.5 0z';
const TWINKLE = 'M0 -15Q2 -2 12 0Q2 2 0 15Q-2 2 -12 0Q-2 -2 0 -15z';
const SHIELD = 'M0 -86C24 -70 46 -64 70 -64C74 0 52 52 0 84C-52 52 -74 0 -70 -64C-46 -64 -24 -70 0 -86z';
const ARROW = 'M0 -78L13 -44L4 -48V52L16 74V92L0 78L-16 92V74L-4 52V-48L-13 -44z';

// Paint: light in the middle, the look's colour around it

const rim = (d: string) =>
  [30, 19, 10].map(width => `<path class="halo" stroke-width="${width}" d="${d}"/>`).join('') +
  `<path class="edge" d="${d}"/>`;
const lit = (d: string) => `${rim(d)}<path class="core" d="${d}"/>`;
const flame = `${rim(FLAME)}<path class="core" transform="translate(1 16) scale(.6)" d="${FLAME}"/>`;
const line = (d: string, width: number) =>
  Object.entries({ 'halo far': 5, halo: 3, 'edge line': 1.8, 'core line': 0.6 })
    .map(([paint, wide]) => `<path class="${paint}" stroke-width="${round(width * wide)}" d="${d}"/>`)
    .join('');
const dark = (d: string) => `<path class="dark" d="${d}"/>`;
const rock = (d: string) => `<path class="rock" d="${d}"/>`;
/** An icon, as large as asked and about the middle. */
const emblem = (name: string, size: number) =>
  put(`scale(${size / 512}) translate(-256 -256)`, `<g class="emblem">${outline(name)}</g>`);

/** Motions are keyframes of Panel_Zhandou; a drawing may also be the name of a light there. */
type Layer = [motion: string, ms: number, drawing: string, style?: string];
const glow = (ms: number): Layer => ['fx-flash', ms, 'glow'];

interface Look {
  /** middle, colour, shade */
  inks: [string, string, string];
  hit: Layer[];
  /** its head, without the tail */
  shot: string;
  icon: string;
  /** comes from where the attacker stands, so it is turned over for enemies */
  directed?: boolean;
}

const LOOKS: Record<string, Look> = {
  slash: {
    inks: ['#ffffff', '#8fe9ff', '#1b6fb0'],
    directed: true,
    hit: [
      glow(260),
      ['fx-cut', 320, lit(cut(170, 46, 19)), 'rotate: -34deg'],
      ['fx-scatter', 380, around(9, 92, lit(SPARK), 3)],
    ],
    shot: put('translate(0 40)', lit(crescent(92, 140))),
    icon: 'crossed-swords',
  },
  pierce: {
    inks: ['#ffffff', '#ffd36a', '#b3501a'],
    directed: true,
    hit: [
      ['fx-thrust', 300, lit('M0 150L10 20L5 -150H-5L-10 20z')],
      ['fx-ring', 340, put('scale(1 .42)', line(ring(84), 5))],
      ['fx-scatter', 380, around(7, 74, lit(SPARK), 11)],
    ],
    shot: lit('M0 -96L15 -50L5 -56V90H-5V-56L-15 -50z'),
    icon: 'barbed-spear',
  },
  smash: {
    inks: ['#fffbe0', '#ffae34', '#8a2c08'],
    hit: [
      ['fx-burst', 300, dark(star(11, 40, 124, 5)) + lit(star(9, 20, 92, 8))],
      ['fx-ring', 380, line(ring(118), 7)],
      ['fx-scatter', 440, around(9, 116, rock(ROCK), 7, 0.7)],
    ],
    shot: put('scale(2.6)', rock(ROCK)),
    icon: 'warhammer',
  },
  arrow: {
    inks: ['#ffffff', '#f4d9a0', '#7c4a1c'],
    directed: true,
    hit: [
      ['fx-plunge', 420, put('rotate(180) scale(.9)', lit(ARROW))],
      ['fx-burst', 220, lit(star(8, 12, 82, 4))],
    ],
    shot: lit(ARROW),
    icon: 'bow-arrow',
  },
  fire: {
    inks: ['#fff6b8', '#ff8a1c', '#c8200a'],
    hit: [
      glow(420),
      [
        'fx-blaze',
        430,
        put('translate(-56 30) rotate(-8) scale(1.1)', flame) + put('translate(58 30) rotate(8)', flame),
      ],
      ['fx-blaze', 370, put('translate(0 16) scale(1.6)', flame)],
      ['fx-rise', 440, around(9, 96, put('scale(.5 .3)', lit(SPARK)), 21)],
    ],
    shot: put('translate(0 -8) scale(1 -1)', flame),
    icon: 'flame',
  },
  ice: {
    inks: ['#ffffff', '#86d4ff', '#2a63c8'],
    hit: [
      glow(360),
      [
        'fx-stand',
        400,
        CRYSTALS.map(([turn, y, size]) =>
          put(`rotate(${turn} 0 60) translate(0 ${y}) scale(${size})`, lit(SHARD)),
        ).join(''),
      ],
      ['fx-scatter', 440, around(10, 104, put('scale(.7)', lit(SHARD)), 9)],
    ],
    shot: put('scale(2.3)', lit(SHARD)),
    icon: 'snowflake-2',
  },
  wind: {
    inks: ['#f4fffb', '#74f0c4', '#0f7f6c'],
    hit: [
      ['fx-swirl', 420, wheel(3, lit(crescent(112, 105)))],
      ['fx-swirl', 340, wheel(3, lit(crescent(62, 115)), 50)],
    ],
    shot: times(3, i => put(`translate(0 ${40 * i})`, lit(crescent(70 - 14 * i, 120)))),
    icon: 'whirlwind',
  },
  poison: {
    inks: ['#efffb0', '#8fe23a', '#5b1f8a'],
    hit: [
      ['fx-flash', 440, 'murk'],
      ['fx-burst', 400, around(8, 78, lit(DROP), 17)],
      ['fx-rise', 440, around(8, 70, line(ring(13), 3.5), 30)],
    ],
    shot: put('scale(2)', lit(DROP)),
    icon: 'death-skull',
  },
  thunder: {
    inks: ['#ffffff', '#c9a2ff', '#5a27d8'],
    hit: [
      ['fx-flicker', 360, lit(bolt(-240, 52, 12, 2))],
      ['fx-flicker', 300, lit(bolt(-200, -62, 5, 6))],
      ['fx-burst', 300, lit(star(10, 12, 78, 13))],
      ['fx-ring', 400, put('scale(1 .42)', line(ring(120), 5))],
    ],
    shot: lit(star(10, 20, 62, 13)),
    icon: 'lightning-trio',
  },
  ghost: {
    inks: ['#f3e2ff', '#b15cff', '#2b0a52'],
    hit: [
      ['fx-flash', 450, 'murk'],
      ['fx-loom', 440, emblem('spectre', 150)],
      ['fx-swirl', 420, wheel(3, put('translate(0 -96)', lit(cut(58, 20, 5))))],
    ],
    shot: emblem('spectre', 110),
    icon: 'spectre',
  },
  flower: {
    inks: ['#fff4f8', '#ff86b8', '#b3195e'],
    hit: [
      glow(400),
      ['fx-bloom', 420, wheel(7, put('translate(0 -42) scale(1.45)', lit(PETAL)))],
      ['fx-scatter', 450, around(11, 116, put('rotate(40) scale(.8)', lit(PETAL)), 23)],
    ],
    shot: wheel(5, put('translate(0 -24)', lit(PETAL))),
    icon: 'lotus-flower',
  },
  light: {
    inks: ['#ffffff', '#ffe27a', '#d08a18'],
    hit: [glow(440), ['fx-pillar', 420, 'beam'], ['fx-rise', 450, around(10, 96, lit(TWINKLE), 27, 0.7)]],
    shot: lit(star(8, 26, 66, 2)),
    icon: 'barbed-sun',
  },
  guard: {
    inks: ['#fffbe6', '#f0b84a', '#7a3d0c'],
    hit: [
      ['fx-stand', 430, dark(SHIELD) + line(SHIELD, 5) + put('scale(.62)', line(SHIELD, 4))],
      ['fx-ring', 400, line(ring(120), 4)],
    ],
    shot: put('scale(.66)', dark(SHIELD) + line(SHIELD, 7)),
    icon: 'shield',
  },
  roar: {
    inks: ['#fff2d8', '#ff6a3c', '#8c1010'],
    hit: [
      ['fx-ring', 300, wheel(2, line(arc(74), 8), 90)],
      ['fx-ring', 370, wheel(2, line(arc(100), 7), 90)],
      ['fx-ring', 440, wheel(2, line(arc(126), 6), 90)],
      ['fx-loom', 420, emblem('tiger-head', 120)],
    ],
    shot: times(3, i => put(`translate(0 ${30 + 30 * i})`, line(arc(76 - 16 * i), 7))),
    icon: 'tiger-head',
  },
};

const SEAL =
  line(ring(122), 4) + line(ring(96), 2.5) + around(12, 109, '<path class="core" d="M-3 -6H3V6H-3z"/>', 1, 1);

const KINDS: Record<string, (look: Look) => Layer[]> = {
  hit: look => look.hit,
  shot: ({ shot }) => [
    ['fx-fly', 120, 'tail'],
    ['fx-fly', 120, shot],
  ],
  cast: ({ icon }) => [
    glow(420),
    ['fx-seal', 440, SEAL],
    ['fx-rise', 440, put('translate(0 -40)', emblem(icon, 104))],
  ],
};

/** A life ends: the character for "gone" in red ink, and the card's splinters. */
const FALLEN: Layer[] = [
  ['fx-flash', 500, 'murk'],
  ['fx-stamp', 850, lit(written('亡', 72, 20, 88))],
  ['fx-scatter', 560, around(10, 110, rock(SHARD), 41, 0.6)],
];

function component(id: string, [light, ink, deep]: Look['inks'], layers: Layer[], more = ''): string {
  const parts = layers.map(([motion, ms, drawing, style = '']) => {
    const play = `data-play="t0:${motion} ${ms}" style="${style}"`;
    return drawing.startsWith('<')
      ? `<svg viewBox="-150 -150 300 300" ${play}>${drawing}</svg>`
      : `<i class="${drawing}" ${play}></i>`;
  });
  return `<template id="${id}"><div class="fight-fx ${more}" style="--light:${light};--ink:${ink};--deep:${deep}">${parts.join('')}</div></template>`;
}

export function effects(): string {
  const all = Object.entries(LOOKS).flatMap(([name, look]) =>
    Object.entries(KINDS).map(([kind, layers]) =>
      component(
        `${name}_${kind}`,
        look.inks,
        layers(look),
        look.directed && kind === 'hit' ? 'directed' : '',
      ),
    ),
  );
  const fallen = component('fallen', ['#ffd9c4', '#d3261a', '#1a0605'], FALLEN);
  return `${[...all, fallen].join('\n')}\n`;
}
