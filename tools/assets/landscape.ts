/** Mountains, mist and water for the backgrounds, painted in washes from far to near. */
export const WIDTH = 750;
export const HEIGHT = 1624;

const round = (value: number) => Math.round(value * 10) / 10;

/** The same numbers for the same seed, so that a picture only changes when its description does. */
export function random(seed: number): () => number {
  let state = seed * 2654435761;
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9;
    return ((state ^ (state >>> 13)) >>> 0) / 2 ** 32;
  };
}

/** A stop is a colour, with its place in percent after a blank if it matters. */
function gradient(kind: 'linear' | 'radial', stops: string[]): [markup: string, id: string] {
  const id = kind[0] + stops.join('').replace(/[^\w]/g, '');
  const inner = stops.map((stop, i) => {
    const [color, place = `${(100 * i) / (stops.length - 1)}%`] = stop.split(' ');
    return `<stop offset="${place}" stop-color="${color}"/>`;
  });
  return [
    `<${kind}Gradient id="${id}"${kind === 'linear' ? ' x2="0" y2="1"' : ''}>${inner.join('')}</${kind}Gradient>`,
    id,
  ];
}

/** An area coloured from top to bottom. */
export function wash(d: string, ...stops: string[]): string {
  if (stops.length === 1) return `<path d="${d}" fill="${stops[0]}"/>`;
  const [markup, id] = gradient('linear', stops);
  return `${markup}<path d="${d}" fill="url(#${id})"/>`;
}

/** Light or mist, strongest in the middle. */
export function glow(x: number, y: number, rx: number, ry: number, color: string, middle = color): string {
  const [markup, id] = gradient('radial', [middle, `${color.slice(0, 7)}00`]);
  return `${markup}<ellipse cx="${round(x)}" cy="${round(y)}" rx="${round(rx)}" ry="${round(ry)}" fill="url(#${id})"/>`;
}

export const box = (top: number, bottom: number): string => `M0 ${top}h${WIDTH}V${bottom}H0z`;

type Place = [x: number, y: number, size: number];

/** Places are written as "x y size, x y size". */
export const places = (list: string): Place[] =>
  list.split(', ').map(place => place.split(' ').map(Number) as Place);

interface Range {
  /** places; the size is how far a top spreads until it has fallen by 100 */
  peaks: string;
  foot: number;
  /** from the tops down to the mist at the foot */
  colors: string[];
  seed: number;
  /** above 1 the tops are round, below 1 pointed */
  curve?: number;
  rough?: number;
  /** where the light stands; the far sides of the peaks lie in the shade */
  sun?: number;
  /** evening light on the edge, and on the terraces below it */
  rim?: string;
  terraces?: number;
}

export function mountains({
  peaks,
  foot,
  colors,
  seed,
  curve = 0.9,
  rough = 1,
  sun,
  rim,
  terraces = 0,
}: Range): string {
  const next = random(seed);
  const waves = [90, 41, 19, 9].map(length => ({ length, size: length / 9, at: next() * 100 }));
  // rock has lesser peaks beside each great one, hills have none
  const lesser = ([x, y, spread]: Place): Place[] =>
    [-1.5, -0.8, 0.75, 1.4].map(side => [
      x + side * spread * (0.8 + next() * 0.4),
      y + 60 * Math.abs(side) + next() * 40,
      spread * (0.35 + next() * 0.3),
    ]);
  const great = places(peaks);
  const all = sun === undefined ? great : great.flatMap(peak => [...lesser(peak), peak]);
  const blend = sun === undefined ? 16 : 5;
  const line = (x: number) => {
    const noise = waves.reduce(
      (sum, w) => sum + w.size * Math.sin(x / w.length + w.at + Math.sin(x / w.length / 1.7)),
      0,
    );
    const tops = all.map(([px, py, spread]) => py + 100 * (Math.abs(x - px) / spread) ** curve);
    const top = Math.min(...tops);
    // the valleys between them are worn round
    const worn = top - blend * Math.log(tops.reduce((sum, y) => sum + Math.exp((top - y) / blend), 0));
    return round(Math.min(foot, worn + noise * rough));
  };
  let crest = `0 ${line(0)}`;
  for (let x = 5; x <= WIDTH; x += 5) crest += `L${x} ${line(x)}`;
  let out = wash(`M0 ${foot}L${crest}V${foot}z`, ...colors);
  if (rim) {
    out += `<path id="rim${seed}" d="M${crest}" fill="none" stroke="${rim}" stroke-width="2"/>`;
    for (let i = 1; i <= terraces; i++) {
      out += `<use href="#rim${seed}" y="${round(14 * i ** 1.25)}" opacity="${round(0.6 * (1 - i / (terraces + 1)))}"/>`;
    }
  }
  if (sun === undefined) return out;
  for (const [px, py, spread] of all) {
    const side = px < sun ? -1 : 1;
    const reach = spread * 1.2;
    const depth = Math.min(foot - py, spread * 3.4);
    const x0 = round(px);
    let shade = `M${x0} ${line(x0)}`;
    for (let step = 0; step <= 1; step += 0.1) {
      const x = px + side * reach * step;
      shade += `L${round(x)} ${line(x)}`;
    }
    // back to the top along the broken crest that parts light and shade
    for (let step = 1; step > 0; step -= 0.14) {
      const x = px + side * reach * (0.42 * step + (next() - 0.4) * 0.24);
      shade += `L${round(x)} ${round(Math.max(line(x), py + depth * step))}`;
    }
    out += wash(`${shade}z`, '#1a102844', '#1a102800');
  }
  return out;
}

/** Long thin clouds. */
export function clouds(count: number, top: number, bottom: number, color: string, seed: number): string {
  const next = random(seed);
  return Array.from({ length: count }, () => {
    const wide = 90 + next() * 260;
    return glow(
      next() * WIDTH,
      top + next() * (bottom - top),
      wide,
      4 + wide * (0.03 + next() * 0.05),
      color,
    );
  }).join('');
}

export function stars(count: number, bottom: number, seed: number): string {
  const next = random(seed);
  let d = '';
  for (let i = 0; i < count; i++) d += `M${round(next() * WIDTH)} ${round(next() ** 1.4 * bottom)}h.1`;
  return `<path d="${d}" stroke="#fff4d8" stroke-width="2.2" stroke-linecap="round" opacity=".55"/>`;
}

/** A skein of wild geese. */
export function birds(x: number, y: number, count: number, color: string): string {
  let d = '';
  for (let i = 0; i < count; i++) {
    const place = i % 2 ? -(i + 1) / 2 : i / 2;
    const size = 9 - Math.abs(place) * 0.6;
    d += `M${round(x + Math.abs(place) * 24 + place * 3)} ${round(y + place * 15 - Math.abs(place) * 3)}q${round(size * 0.7)} ${round(-size * 0.8)} ${round(size)} 0q${round(size * 0.5)} ${round(-size * 0.8)} ${round(size * 1.1)} ${round(-size * 0.2)}`;
  }
  return `<path d="${d}" fill="none" stroke="${color}" stroke-width="2.4" stroke-linecap="round"/>`;
}

/** A pine as painters draw it: a bent trunk under flat cushions of needles. */
export function pine(x: number, y: number, size: number, color: string, seed = 1): string {
  const next = random(seed);
  const lean = (next() - 0.5) * 0.5;
  let d = `M${round(x - size * 0.03)} ${y}q${round(size * lean * 0.2)} ${round(-size * 0.5)} ${round(size * lean)} ${round(-size)}l${round(size * 0.04)} 0q${round(-size * lean * 0.6)} ${round(size * 0.5)} ${round(size * (0.03 - lean))} ${round(size)}z`;
  for (let i = 0; i < 6; i++) {
    const up = 0.38 + i * 0.125;
    const wide = size * (0.42 - i * 0.045) * (0.8 + next() * 0.4);
    const cx = x + size * lean * up * up + (i % 2 ? 1 : -1) * wide * 0.45 * (1 - i / 7);
    const cy = y - size * up;
    const high = size * 0.1;
    d += `M${round(cx - wide)} ${round(cy)}q${round(wide * 0.15)} ${round(-high)} ${round(wide * 0.5)} ${round(-high * 0.8)}q${round(wide * 0.5)} ${round(-high * 0.9)} ${round(wide)} ${round(-high * 0.1)}q${round(wide * 0.4)} ${round(high * 0.1)} ${round(wide * 0.5)} ${round(high * 0.9)}q${round(-wide)} ${round(high * 0.45)} ${round(-wide * 2)} 0z`;
  }
  return `<path d="${d}" fill="${color}"/>`;
}

/** A river or road that winds from far to near: the places of its middle, each with its width. */
export function ribbon(middle: string, ...colors: string[]): string {
  const bank = (side: number) => places(middle).map(([x, y, wide]) => [x + (side * wide) / 2, y]);
  const curve = (line: number[][]) =>
    line
      .slice(1)
      .map(([x, y], i) => {
        const [fromX, fromY] = line[i];
        const half = round((fromY + y) / 2);
        return `C${round(fromX)} ${half} ${round(x)} ${half} ${round(x)} ${y}`;
      })
      .join('');
  const left = bank(-1);
  const right = bank(1).reverse();
  return wash(`M${left[0].join(' ')}${curve(left)}L${right[0].join(' ')}${curve(right)}z`, ...colors);
}
