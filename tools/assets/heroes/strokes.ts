/**
 * Drawings as data, so that their points can still be moved: this is how heads turn, shoulders rise and beards blow
 * in the wind. x = 0 is the middle of the figure, y grows downwards; the face lies between y 135 and 300. Outlines
 * know only M, L, C and Z, with absolute numbers and one blank between two of them.
 */
interface Stroke {
  d: string;
  fill?: string;
  line?: string;
  width?: number;
  opacity?: number;
  dash?: string;
}

/** Drawn around 0 0 and put somewhere: when the ground below moves it goes along, but keeps its form. */
export interface Placed {
  at: readonly [x: number, y: number];
  turn?: number;
  /** a negative one mirrors it */
  size?: number;
  opacity?: number;
  /** it throws one on what lies behind it */
  shadow?: boolean;
  parts: Drawing;
}

export type Drawing = Stroke | Placed | readonly Drawing[];
type Look = Pick<Stroke, 'opacity' | 'dash'>;
type Move = (x: number, y: number) => [x: number, y: number];

export const INK = '#1b0f14';
export const GOLD = '#e9b24c';
export const BRONZE = '#94601f';
export const RED = '#d8342c';
export const PEARL = '#fff4dc';

// The figure's own paints, see figure.ts: each goes from shadow to light.
export const CLOTH = 'url(#cloth)';
export const TRIM = 'url(#trim)';
export const METAL = 'url(#metal)';
export const HAIR = 'url(#hair)';
export const STRAND = 'url(#strand)';
export const SKIN = 'url(#skin)';
export const WEAVE = 'url(#weave)';
export const ROUGE = 'url(#rouge)';
export const RIM = 'url(#rim)';

/** A colour made lighter (up to 1) or darker (down to -1). */
export const tone = (hex: string, by: number): string =>
  `#${[1, 3, 5]
    .map(i => Number.parseInt(hex.slice(i, i + 2), 16))
    .map(value => Math.round(by > 0 ? value + (255 - value) * by : value * (1 + by)))
    .map(value => value.toString(16).padStart(2, '0'))
    .join('')}`;

// Outlines

const POINT = /(-?[\d.]+) (-?[\d.]+)/g;
const moved = (d: string, to: Move) => d.replace(POINT, (_, x, y) => to(Number(x), Number(y)).join(' '));

export const mirror = (d: string): string => moved(d, (x, y) => [-x, y]);
/** The outline and its mirror image. */
export const both = (d: string): string => d + mirror(d);
/** A right half, from the middle line and back to it, made whole. */
export const whole = (d: string): string => {
  // straight pieces as curves, so that all points can be gone back in their order
  const half = d.replace(/(-?[\d.]+ -?[\d.]+)L(?=(-?[\d.]+ -?[\d.]+))/g, '$1C$1 $2 ');
  const back = [...half.matchAll(POINT)].reverse().slice(1);
  return `${half}C${back.map(([, x, y]) => `${-x} ${y}`).join(' ')}Z`;
};
export const oval = (x: number, y: number, rx: number, ry = rx): string => {
  const [w, h] = [rx * 0.552, ry * 0.552];
  return (
    `M${x} ${y - ry}C${x + w} ${y - ry} ${x + rx} ${y - h} ${x + rx} ${y}C${x + rx} ${y + h} ${x + w} ${y + ry} ${x} ${y + ry}` +
    `C${x - w} ${y + ry} ${x - rx} ${y + h} ${x - rx} ${y}C${x - rx} ${y - h} ${x - w} ${y - ry} ${x} ${y - ry}Z`
  );
};

// Strokes

export const fill = (d: string, colour: string, look?: Look): Stroke => ({ d, fill: colour, ...look });
export const line = (d: string, colour: string, width: number, look?: Look): Stroke => ({
  d,
  line: colour,
  width,
  ...look,
});
/** With an outline that the sun lights from the upper right. */
export const solid = (d: string, colour: string): Stroke => ({ d, fill: colour, line: RIM, width: 2.6 });
/** A line with a dark edge: a shaft, a string, a rope. */
export const rod = (d: string, colour: string, width: number): Drawing => [
  line(d, INK, width + 4),
  line(d, colour, width),
];
export const place = (x: number, y: number, turn: number, size: number, parts: Drawing): Placed => ({
  at: [x, y],
  turn,
  size,
  parts,
});
/** Turned around a point of the figure. */
export const around = (x: number, y: number, turn: number, parts: Drawing): Placed =>
  place(x, y, turn, 1, place(-x, -y, 0, 1, parts));

const spots = (points: string) => points.replace(/(-?[\d.]+ -?[\d.]+) ?/g, 'M$1L$1');
export const dot = (x: number, y: number, r: number, colour: string): Placed =>
  place(x, y, 0, 1, line('M0 0L0 0', colour, 2 * r));
/** Pompoms or pearls, lit from above: "x y x y …". */
export const balls = (points: string, r: number, colour: string): Drawing => {
  const light = moved(points, (x, y) => [x + r * 0.3, y - r * 0.35]);
  return [
    line(spots(points), tone(colour, -0.6), 2 * r + 2.4),
    line(spots(points), colour, 2 * r),
    line(spots(light), tone(colour, 0.55), 0.8 * r),
  ];
};
/** Balls at both sides. */
export const pearls = (points: string, r: number, colour: string): Drawing =>
  balls(`${points} ${mirror(points)}`, r, colour);

const PETALS =
  'M-5 -4C-9 -14 9 -14 5 -4C14 -8 19 4 7 6C12 15 -2 19 -1 8C-6 18 -18 8 -8 4C-19 2 -14 -10 -5 -4Z';
export const flower = (x: number, y: number, r: number, colour: string): Placed =>
  place(x, y, 0, r / 11, [
    { d: PETALS, fill: colour, line: tone(colour, -0.55), width: 1.5 },
    dot(0, 0, 3.4, GOLD),
  ]);

export const gear = (r: number): Drawing => [
  [0, 45, 90, 135, 180, 225, 270, 315].map(turn =>
    place(0, 0, turn, r / 54, solid('M-9 -54L9 -54L9 -34L-9 -34Z', GOLD)),
  ),
  solid(oval(0, 0, r * 0.72), GOLD),
];

// Finished drawings

const isList = (drawing: Drawing): drawing is readonly Drawing[] => Array.isArray(drawing);

export function bend(drawing: Drawing, to: Move): Drawing {
  if (isList(drawing)) return drawing.map(part => bend(part, to));
  return 'd' in drawing ? { ...drawing, d: moved(drawing.d, to) } : { ...drawing, at: to(...drawing.at) };
}

const short = (text: string) =>
  text.replace(/-?\d+\.\d+/g, number => String(Number(Number(number).toFixed(1))));

function stroke({ d, fill, line, width, opacity, dash }: Stroke): string {
  const attributes = {
    d: short(d),
    fill,
    stroke: line,
    'stroke-width': width,
    opacity,
    'stroke-dasharray': dash,
  };
  const given = Object.entries(attributes).filter(([, value]) => value !== undefined);
  return `<path ${given.map(([name, value]) => `${name}="${value}"`).join(' ')}/>`;
}

/** What goes into an `<svg>`. */
export function markup(drawing: Drawing): string {
  if (isList(drawing)) return drawing.map(markup).join('');
  if ('d' in drawing) return stroke(drawing);
  const { at, turn = 0, size = 1, opacity = 1, shadow, parts } = drawing;
  const how = `translate(${at.join(' ')}) scale(${size} ${Math.abs(size)}) rotate(${turn})`;
  const drawn = `<g transform="${how}" opacity="${opacity}">${markup(parts)}</g>`;
  // around the turned group, so that all shadows fall the same way
  return shadow ? `<g filter="url(#shadow)">${drawn}</g>` : drawn;
}
