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
/** Pieces that have flown apart, each pointing outwards. */
function around(count: number, far: number, piece: string, seed: number, least = 0.5): string {
  const next = random(seed);
  return times(count, i => {
    const turn = round((360 / count) * (i + 0.7 * next()));
    const size = round(least + (1 - least) * next());
    return `<g transform="rotate(${turn}) translate(0 ${-round(far * (0.7 + 0.3 * next()))}) scale(${size})">${piece}</g>`;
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

const FLAME =
  'M0 -78C8 -48 40 -30 36 8C34 34 16 46 0 46S-36 32 -36 6C-36 -14 -22 -20 -20 -42C-10 -34 -6 -26 -4 -14C4 -34 4 -54 0 -78z';
const PETAL = 'M0 -26C15 -12 15 8 0 22C-15 8 -15 -12 0 -26z';
const SHARD = 'M0 -34L9 -4L3 26L-6 20L-10 -6z';
const ROCK = 'M-12 -8L2 -16L14 -5L10 11L-6 14L-14 4z';
const DROP = 'M0 -22C6 -8 15 0 13 11A13 13 0 0 1 -13 11C-15 0 -6 -8 0 -22z';
const SPARK = 'M0 -22L3.5 0L0 22L-3.5 0z';
const SHIELD = 'M0 -86C24 -70 46 -64 70 -64C74 0 52 52 0 84C-52 52 -74 0 -70 -64C-46 -64 -24 -70 0 -86z';
const ARROW = 'M0 -78L13 -44L4 -48V52L16 74V92L0 78L-16 92V74L-4 52V-48L-13 -44z';

// Paint: light in the middle, the look's colour around it

const lit = (d: string) =>
  [30, 19, 10].map(width => `<path class="halo" stroke-width="${width}" d="${d}"/>`).join('') +
  `<path class="edge" d="${d}"/><path class="core" d="${d}"/>`;
const line = (d: string, width: number) =>
  `<path class="halo" stroke-width="${width * 5}" d="${d}"/><path class="halo" stroke-width="${width * 3}" d="${d}"/><path class="edge line" stroke-width="${width * 1.8}" d="${d}"/><path class="core line" stroke-width="${width * 0.6}" d="${d}"/>`;
const dark = (d: string) => `<path class="dark" d="${d}"/>`;
/** An icon, as large as asked and about the middle. */
const emblem = (name: string, size: number) =>
  `<g transform="scale(${round((size / 512) * 100) / 100}) translate(-256 -256)" class="emblem">${outline(name)}</g>`;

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
      ['fx-cut', 320, lit(cut(170, 46, 19)), 'rotate:-34deg'],
      ['fx-scatter', 380, around(9, 92, lit(SPARK), 3)],
    ],
    shot: `<g transform="translate(0 40)">${lit(crescent(92, 140))}</g>`,
    icon: 'crossed-swords',
  },
  pierce: {
    inks: ['#ffffff', '#ffd36a', '#b3501a'],
    directed: true,
    hit: [
      ['fx-thrust', 300, lit('M0 150L10 20L5 -150H-5L-10 20z')],
      ['fx-ring', 340, `<g transform="scale(1 .42)">${line(ring(84), 5)}</g>`],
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
      ['fx-scatter', 440, around(9, 116, `<path class="rock" d="${ROCK}"/>`, 7, 0.7)],
    ],
    shot: `<g transform="scale(2.6)"><path class="rock" d="${ROCK}"/></g>`,
    icon: 'warhammer',
  },
  arrow: {
    inks: ['#ffffff', '#f4d9a0', '#7c4a1c'],
    directed: true,
    hit: [
      ['fx-plunge', 420, `<g transform="rotate(180) scale(.9)">${lit(ARROW)}</g>`],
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
        `<g transform="translate(-56 30) rotate(-8) scale(1.1)">${lit(FLAME)}</g><g transform="translate(58 30) rotate(8) scale(1)">${lit(FLAME)}</g>`,
      ],
      ['fx-blaze', 370, `<g transform="translate(0 16) scale(1.6)">${lit(FLAME)}</g>`],
      ['fx-rise', 440, around(9, 96, lit('M0 -7L5 0L0 7L-5 0z'), 21)],
    ],
    shot: `<g transform="translate(0 -8) scale(1 -1)">${lit(FLAME)}</g>`,
    icon: 'flame',
  },
  ice: {
    inks: ['#ffffff', '#86d4ff', '#2a63c8'],
    hit: [
      glow(360),
      [
        'fx-stand',
        400,
        `${[-52, -26, 0, 26, 52].map((turn, i) => `<g transform="rotate(${turn} 0 60) translate(0 ${[20, 2, -22, 4, 18][i]}) scale(${[1.4, 1.8, 2.5, 1.9, 1.3][i]})">${lit(SHARD)}</g>`).join('')}`,
      ],
      ['fx-scatter', 440, around(10, 104, `<g transform="scale(.7)">${lit(SHARD)}</g>`, 9)],
    ],
    shot: `<g transform="scale(2.3)">${lit(SHARD)}</g>`,
    icon: 'snowflake-2',
  },
  wind: {
    inks: ['#f4fffb', '#74f0c4', '#0f7f6c'],
    hit: [
      ['fx-swirl', 420, times(3, i => `<g transform="rotate(${i * 120})">${lit(crescent(112, 105))}</g>`)],
      [
        'fx-swirl',
        340,
        times(3, i => `<g transform="rotate(${i * 120 + 50})">${lit(crescent(62, 115))}</g>`),
      ],
    ],
    shot: times(3, i => `<g transform="translate(0 ${40 * i})">${lit(crescent(70 - 14 * i, 120))}</g>`),
    icon: 'whirlwind',
  },
  poison: {
    inks: ['#efffb0', '#8fe23a', '#5b1f8a'],
    hit: [
      ['fx-flash', 440, 'murk'],
      ['fx-burst', 400, around(8, 78, lit(DROP), 17)],
      ['fx-rise', 440, around(8, 70, line(ring(13), 3.5), 30)],
    ],
    shot: `<g transform="scale(2)">${lit(DROP)}</g>`,
    icon: 'death-skull',
  },
  thunder: {
    inks: ['#ffffff', '#c9a2ff', '#5a27d8'],
    hit: [
      ['fx-flicker', 360, lit(bolt(-240, 52, 12, 2))],
      ['fx-flicker', 300, lit(bolt(-200, -62, 5, 6))],
      ['fx-burst', 300, lit(star(10, 12, 78, 13))],
      ['fx-ring', 400, `<g transform="scale(1 .42)">${line(ring(120), 5)}</g>`],
    ],
    shot: lit(star(10, 20, 62, 13)),
    icon: 'lightning-trio',
  },
  ghost: {
    inks: ['#f3e2ff', '#b15cff', '#2b0a52'],
    hit: [
      ['fx-flash', 450, 'murk'],
      ['fx-loom', 440, emblem('spectre', 150)],
      [
        'fx-swirl',
        420,
        times(3, i => `<g transform="rotate(${i * 120}) translate(0 -96)">${lit(cut(58, 20, 5))}</g>`),
      ],
    ],
    shot: emblem('spectre', 110),
    icon: 'spectre',
  },
  flower: {
    inks: ['#fff4f8', '#ff86b8', '#b3195e'],
    hit: [
      glow(400),
      [
        'fx-bloom',
        420,
        times(
          7,
          i => `<g transform="rotate(${(i * 360) / 7}) translate(0 -42) scale(1.45)">${lit(PETAL)}</g>`,
        ),
      ],
      ['fx-scatter', 450, around(11, 116, `<g transform="rotate(40) scale(.8)">${lit(PETAL)}</g>`, 23)],
    ],
    shot: times(5, i => `<g transform="rotate(${i * 72}) translate(0 -24)">${lit(PETAL)}</g>`),
    icon: 'lotus-flower',
  },
  light: {
    inks: ['#ffffff', '#ffe27a', '#d08a18'],
    hit: [
      glow(440),
      ['fx-pillar', 420, 'beam'],
      ['fx-rise', 450, around(10, 96, lit('M0 -15Q2 -2 12 0Q2 2 0 15Q-2 2 -12 0Q-2 -2 0 -15z'), 27, 0.7)],
    ],
    shot: lit(star(8, 26, 66, 2)),
    icon: 'barbed-sun',
  },
  guard: {
    inks: ['#fffbe6', '#f0b84a', '#7a3d0c'],
    hit: [
      [
        'fx-stand',
        430,
        `<path class="plate" d="${SHIELD}"/><g fill="none">${line(SHIELD, 5)}</g><g transform="scale(.62)" opacity=".8">${line(SHIELD, 4)}</g>`,
      ],
      ['fx-ring', 400, line(ring(120), 4)],
    ],
    shot: `<g transform="scale(.66)"><path class="plate" d="${SHIELD}"/>${line(SHIELD, 7)}</g>`,
    icon: 'shield',
  },
  roar: {
    inks: ['#fff2d8', '#ff6a3c', '#8c1010'],
    hit: [
      ...[300, 370, 440].map(
        (ms, i): Layer => [
          'fx-ring',
          ms,
          times(
            2,
            side =>
              `<g transform="rotate(${side * 180})">${line(`M${at(52, 74 + 26 * i)}A${74 + 26 * i} ${74 + 26 * i} 0 0 1 ${at(128, 74 + 26 * i)}`, 8 - i)}</g>`,
          ),
        ],
      ),
      ['fx-loom', 420, emblem('tiger-head', 120)],
    ],
    shot: times(
      3,
      i =>
        `<g transform="translate(0 ${-30 + 30 * i}) scale(${1 - 0.2 * i})">${line('M-56 12Q0 -34 56 12', 7)}</g>`,
    ),
    icon: 'tiger-head',
  },
};

/** Each lasts as long as its row says; the last part fades. */
const MOTIONS: Record<string, string> = {
  'fx-flash': '0%{opacity:0;scale:.5}18%{opacity:1;scale:1}100%{opacity:0;scale:1.1}',
  'fx-cut':
    '0%{scale:.05 1;translate:-50% 0;animation-timing-function:ease-out}32%{scale:1;translate:0 0}55%{scale:1.05 .8;opacity:1}100%{scale:1.15 .05;translate:8% 0;opacity:0}',
  'fx-thrust':
    '0%{translate:0 -90%;scale:1.4 .5;animation-timing-function:ease-out}30%{translate:0 10%;scale:1.6 1}55%{opacity:1}100%{translate:0 30%;scale:.1 1.2;opacity:0}',
  'fx-ring':
    '0%{scale:.15;opacity:1;animation-timing-function:ease-out}50%{opacity:1}100%{scale:1.2;opacity:0}',
  'fx-burst':
    '0%{scale:.3;animation-timing-function:ease-out}28%{scale:1.12}45%{scale:1;opacity:1}100%{scale:1.08;opacity:0}',
  'fx-scatter':
    '0%{scale:.1;rotate:-12deg;opacity:0}12%{opacity:1;animation-timing-function:ease-out}60%{opacity:1}100%{scale:1.25;rotate:8deg;opacity:0}',
  'fx-plunge':
    '0%{translate:0 -80%;opacity:0;animation-timing-function:ease-in}16%{translate:0 0;opacity:1;rotate:0deg}26%{rotate:7deg}36%{rotate:-5deg}46%{rotate:3deg}56%{rotate:0deg}75%{opacity:1}100%{opacity:0}',
  'fx-blaze':
    '0%{scale:.6 .1;translate:0 16%;animation-timing-function:ease-out}35%{scale:1.05 1.1;translate:0 0}60%{scale:.95 1;opacity:1}100%{scale:.8 1.35;translate:0 -16%;opacity:0}',
  'fx-rise':
    '0%{translate:0 22%;scale:.7;opacity:0}20%{opacity:1}65%{opacity:1}100%{translate:0 -28%;scale:1.05;opacity:0}',
  'fx-stand':
    '0%{scale:.2;opacity:0}10%{opacity:1;animation-timing-function:ease-out}28%{scale:1.14}42%{scale:1}72%{scale:1;opacity:1}100%{scale:1.06;opacity:0}',
  'fx-swirl':
    '0%{rotate:-150deg;scale:.35;opacity:0}15%{opacity:1;animation-timing-function:ease-out}60%{opacity:1}100%{rotate:130deg;scale:1.2;opacity:0}',
  'fx-flicker':
    '0%{opacity:1}22%{opacity:1}23%{opacity:.15}34%{opacity:.15}35%{opacity:1}60%{opacity:1}100%{opacity:0}',
  'fx-loom':
    '0%{scale:.5;opacity:0;translate:0 10%}25%{scale:1;opacity:1;translate:0 0}60%{opacity:1}100%{scale:1.35;opacity:0;translate:0 -8%}',
  'fx-bloom':
    '0%{scale:.1;rotate:-70deg;animation-timing-function:ease-out}45%{scale:1.05;rotate:0deg}65%{opacity:1}100%{scale:1.1;rotate:14deg;opacity:0}',
  'fx-pillar': '0%{scale:.1 1;opacity:0}22%{scale:1;opacity:1}60%{opacity:1}100%{scale:.3 1;opacity:0}',
  'fx-seal':
    '0%{scale:.3 .14;transform:rotate(-70deg);opacity:0}25%{scale:1 .46;opacity:1}70%{opacity:1}100%{scale:1.15 .53;transform:rotate(60deg);opacity:0}',
  'fx-stamp':
    '0%{opacity:0;scale:2.4}34%{opacity:0;scale:2.4}46%{scale:.9;opacity:1}52%{scale:1.05}58%{scale:1}82%{opacity:1}100%{scale:1;translate:0 -5%;opacity:0}',
  'fx-fly': '0%{scale:1}50%{scale:1.06 .94}100%{scale:1}',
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
    ['fx-rise', 440, `<g transform="translate(0 -40)">${emblem(icon, 104)}</g>`],
  ],
};

const STYLE = `
.fight-fx { position: absolute; left: -150px; top: -150px; z-index: 2000; width: 300px; height: 300px; pointer-events: none }
.fight-fx.directed[data-upwards] { scale: 1 -1 }
.fight-fx > * { position: absolute; inset: 0; overflow: visible; will-change: transform, opacity }
.fight-fx .glow { background: radial-gradient(closest-side, var(--ink), #0000); opacity: .8 }
.fight-fx .beam { inset: -60px 70px 94px; background: linear-gradient(90deg, #0000, var(--ink) 30%, var(--light) 50%, var(--ink) 70%, #0000); mask: linear-gradient(#0000, #000) }
.fight-fx .tail { inset: 120px 112px -50px; background: radial-gradient(50% 100% at 50% 0, var(--ink), #0000) }
.fight-fx path, .fight-fx .emblem { stroke-linejoin: round; stroke-linecap: round }
.fight-fx .halo { fill: none; stroke: var(--ink); opacity: .13 }
.fight-fx .edge { fill: var(--ink); stroke: var(--ink); stroke-width: 8 }
.fight-fx .core { fill: var(--light) }
.fight-fx .line { fill: none; stroke: var(--ink) }
.fight-fx .line.core { stroke: var(--light) }
.fight-fx .dark { fill: var(--deep); opacity: .7 }
.fight-fx .murk { background: radial-gradient(closest-side, var(--deep) 35%, #0000); opacity: .9 }
.fight-fx .rock { fill: #54301c; stroke: #ffc873; stroke-width: 2 }
.fight-fx .plate { fill: var(--deep); opacity: .72 }
.fight-fx .emblem { fill: var(--light); stroke: var(--ink); stroke-width: 22; paint-order: stroke }
${Object.entries(MOTIONS)
  .map(([name, frames]) => `@keyframes ${name}{${frames}}`)
  .join('\n')}`;

/** A life ends: the character for "gone" in red ink, and the card's splinters. */
const FALLEN: Layer[] = [
  ['fx-flash', 500, 'murk'],
  ['fx-stamp', 850, lit(written('亡', 0, 18, 92))],
  ['fx-scatter', 560, around(10, 110, `<path class="rock" d="${SHARD}"/>`, 41, 0.6)],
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
  return `<style>${STYLE}</style>\n${[...all, fallen].join('\n')}\n`;
}
