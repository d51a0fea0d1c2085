/** What stands in the landscapes: houses, walls, ships, soldiers, lights. */
import { written } from './brush.ts';
import { rays } from './icons/common.ts';
import { glow, HEIGHT, random, WIDTH, wash } from './landscape.ts';
import { type Pavilion, pavilion } from './pavilion.ts';

export function picture(parts: string[], width = WIDTH, height = HEIGHT): string {
  // equal gradients have equal names: the first of them serves all
  const known = new Set<string>();
  const body = parts.join('\n').replace(/<(\w+Gradient) id="([^"]+)".*?<\/\1>/gs, (all, _, id) => {
    const first = !known.has(id);
    known.add(id);
    return first ? all : '';
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">\n${body}\n</svg>\n`;
}

/** Beams of light that fade on their way. */
export const beams = (x: number, y: number, length: number, count: number, color: string) =>
  `<radialGradient id="beams${length}" gradientUnits="userSpaceOnUse" cx="${x}" cy="${y}" r="${length}"><stop stop-color="${color}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>
  <path d="${rays(x, y, length * 1.05, count)}" fill="url(#beams${length})"/>`;

/** A red lantern on a pole; y is its foot. */
export const lantern = (x: number, y: number, size: number) =>
  `${glow(x, y - size * 5, size * 5, size * 5, '#ff9a3d', '#ffb04aaa')}<path d="M${x} ${y}v${-size * 6.6}h${size * 0.2}" stroke="#24120c" stroke-width="${size * 0.4}" fill="none"/>
  <ellipse cx="${x}" cy="${y - size * 5}" rx="${size * 1.4}" ry="${size * 1.5}" fill="#e2502a"/><ellipse cx="${x}" cy="${y - size * 5}" rx="${size * 0.6}" ry="${size * 1.3}" fill="#ffe09a"/>`;

/** A building far away; x is its middle, y its foot. */
export function building(x: number, y: number, width: number, options: Pavilion): string {
  const svg = pavilion(options);
  const [, , wide, high] = (/viewBox="([^"]+)"/.exec(svg)?.[1] ?? '').split(' ').map(Number);
  const height = Math.round((width * high) / wide);
  return svg.replace(
    '<svg',
    `<svg x="${x - width / 2}" y="${y - height}" width="${width}" height="${height}"`,
  );
}

/** A quarter of small houses, each with a lit window. */
export function houses(
  x: number,
  y: number,
  count: number,
  size: number,
  color: string,
  seed: number,
): string {
  const next = random(seed);
  let walls = '';
  let roofs = '';
  let windows = '';
  for (let i = 0; i < count; i++) {
    const w = size * (0.8 + next() * 0.7);
    const left = Math.round(x + (i - count / 2) * size * 0.95 + next() * size * 0.4);
    const foot = Math.round(y + (next() - 0.5) * size * 0.7);
    walls += `M${left} ${foot}v${-Math.round(size * 0.5)}h${Math.round(w)}V${foot}z`;
    roofs += `M${left - Math.round(size * 0.2)} ${foot - Math.round(size * 0.42)}q${Math.round(w * 0.3)} ${-Math.round(size * 0.06)} ${Math.round(w * 0.36)} ${-Math.round(size * 0.4)}h${Math.round(w * 0.4)}q${Math.round(w * 0.1)} ${Math.round(size * 0.34)} ${Math.round(w * 0.24 + size * 0.4)} ${Math.round(size * 0.4)}z`;
    if (next() < 0.75)
      windows += `M${left + Math.round(w * 0.4)} ${foot - Math.round(size * 0.14)}v${-Math.round(size * 0.2)}`;
  }
  return `<path d="${walls}" fill="#6b3a2a"/><path d="${roofs}" fill="${color}" stroke="#ffb87a" stroke-opacity=".35"/><path d="${windows}" stroke="#ffd27a" stroke-width="${size * 0.22}"/>`;
}

/** A battlemented wall between two points, seen from outside. */
export function wall(from: number, to: number, top: number, foot: number, ...colors: string[]): string {
  let d = `M${from} ${foot}V${top}`;
  for (let x = from; x < to; x += 14) d += 'h8v7h6v-7';
  return wash(`${d}V${foot}z`, ...colors);
}

/** Soldiers behind a ridge: only their spears and pennants are seen. */
export function spears(
  from: number,
  to: number,
  foot: number,
  length: number,
  color: string,
  seed: number,
): string {
  const next = random(seed);
  let d = '';
  for (let x = from; x < to; x += 5 + next() * 9) {
    const high = length * (0.7 + next() * 0.5);
    const lean = (next() - 0.5) * high * 0.12;
    const [tipX, tipY] = [Math.round(x + lean), Math.round(foot - high)];
    d += `M${Math.round(x)} ${foot}L${tipX} ${tipY}l2 -9l2 9L${Math.round(x) + 2} ${foot}z`;
    if (next() < 0.16)
      d += `M${tipX} ${tipY + 4}q14 -7 ${Math.round(length * 0.32)} 3l-9 7l8 8q-14 -5 -30 2z`;
  }
  return `<path d="${d}" fill="${color}"/>`;
}

/** A war junk with ribbed sails and a lantern at the stern; y is the waterline. */
export const junk = (x: number, y: number, size: number, color: string) =>
  `<g transform="translate(${x} ${y}) scale(${size})"><path d="M-58 -16q16 22 40 22h42q26 0 38 -30l-14 8h-84zM-4 -14v-96M26 -14v-72M-30 -14v-58" fill="${color}" stroke="${color}" stroke-width="3"/>
  <path d="M-2 -108q34 18 30 84h-32q8 -40 2 -84zM-28 -70q-22 18 -20 48h20zM28 -84q24 14 20 58h-20z" fill="${color}"/>
  <path d="M4 -88l18 6M4 -70l24 5M2 -52l26 4M0 -36l28 3" stroke="#ffb46a" stroke-width="1.5" opacity=".45"/></g>
  ${glow(x + 52 * size, y - 34 * size, 22 * size, 22 * size, '#ff9a3d', '#ffd08a')}`;

/** A peach tree in bloom; y is its foot. */
export function blossom(x: number, y: number, size: number, seed: number): string {
  const next = random(seed);
  const trunk = `<path d="M${x} ${y}q${-size * 0.06} ${-size * 0.25} ${size * 0.02} ${-size * 0.46}l${-size * 0.22} ${-size * 0.2}m${size * 0.22} ${size * 0.2}l${size * 0.2} ${-size * 0.26}m${-size * 0.2} ${size * 0.26}v${-size * 0.3}" fill="none" stroke="#2c1714" stroke-width="${size * 0.06}" stroke-linecap="round"/>`;
  const puffs = ['#7d3347', '#c4607a', '#ef9aa8'].map((color, layer) => {
    const count = 10 + layer * 8;
    const dots = Array.from({ length: count }, () => {
      const angle = next() * 2 * Math.PI;
      const far = Math.sqrt(next()) * size * 0.42;
      const r = size * (0.16 - layer * 0.045) * (0.6 + next() * 0.6);
      const [cx, cy] = [
        x + Math.cos(angle) * far,
        y - size * (0.76 + layer * 0.025) + Math.sin(angle) * far * 0.62,
      ];
      return `<circle cx="${Math.round(cx)}" cy="${Math.round(cy)}" r="${r.toFixed(1)}"/>`;
    });
    return `<g fill="${color}">${dots.join('')}</g>`;
  });
  return trunk + puffs.join('');
}

/** A stone bridge that leads towards the viewer: middle, height and width of its far end, then of its near one. */
export function bridge(x1: number, y1: number, w1: number, x2: number, y2: number, w2: number): string {
  const at = (part: number, side: number, up = 0) => {
    const half = (w1 + (w2 - w1) * part) / 2;
    const [x, y] = [x1 + (x2 - x1) * part + side * half, y1 + (y2 - y1) * part];
    return `${Math.round(x)} ${Math.round(y - Math.sin(part * Math.PI) * 10 - up * (0.7 + part * 0.5))}`;
  };
  const parts = [0, 0.25, 0.5, 0.75, 1];
  const edge = (side: number, up = 0) => parts.map(part => at(part, side, up)).join('L');
  const back = (side: number, up = 0) =>
    parts
      .toReversed()
      .map(part => at(part, side, up))
      .join('L');
  const slabs = [0.12, 0.26, 0.4, 0.54, 0.68, 0.84].map(part => `M${at(part, -1)}L${at(part, 1)}`).join('');
  const posts = [-1, 1]
    .flatMap(side => parts.map(part => `M${at(part, side)}L${at(part, side, 26)}`))
    .join('');
  const rails = [-1, 1].map(
    side =>
      `<path d="M${edge(side)}L${back(side, 17)}z" fill="#8a7260"/><path d="M${edge(side, 17)}" fill="none" stroke="#e6c9a0" stroke-width="4"/>`,
  );
  return `<path d="M${edge(-1)}L${back(1)}z" transform="translate(0 12)" fill="#2a1820" opacity=".5"/>
  ${wash(`M${edge(-1)}L${back(1)}z`, '#d8b189', '#a98561')}<path d="${slabs}" stroke="#7d614a" stroke-width="2" opacity=".6"/>
  ${rails.join('')}<path d="${posts}" stroke="#d9bd98" stroke-width="7" stroke-linecap="round"/>`;
}

/** Light on water, below the sun or the moon. */
export function glints(x: number, top: number, bottom: number, color: string, seed: number): string {
  const next = random(seed);
  let d = '';
  for (let y = top; y < bottom; y += 5 + (y - top) * 0.035) {
    const wide = (16 + (y - top) * 0.1) * (0.5 + next());
    d += `M${Math.round(x + (next() - 0.5) * (30 + (y - top) * 0.25) - wide / 2)} ${Math.round(y)}h${Math.round(wide)}`;
  }
  return `<path d="${d}" stroke="${color}" stroke-width="2.5" stroke-linecap="round"/>`;
}

/** Sparks that the wind carries. */
export function embers(count: number, top: number, bottom: number, seed: number): string {
  const next = random(seed);
  const dots = Array.from({ length: count }, () => {
    const [x, y, size] = [next() * WIDTH, top + next() * (bottom - top), 1 + next() ** 3 * 3.4];
    return `<circle cx="${Math.round(x)}" cy="${Math.round(y)}" r="${size.toFixed(1)}" opacity="${(0.25 + next() * 0.6).toFixed(2)}"/>`;
  });
  return `<g fill="#ffb45a">${dots.join('')}</g>`;
}

/** The commander's banner; x and y are the top of its pole. */
export const banner = (
  x: number,
  y: number,
  scale: number,
) => `<g transform="translate(${x} ${y}) scale(${scale})">
  <linearGradient id="cloth" gradientUnits="userSpaceOnUse" x1="0" x2="250"><stop stop-color="#6d120d"/><stop offset=".2" stop-color="#c2301c"/><stop offset=".42" stop-color="#8b1a11"/><stop offset=".66" stop-color="#d33d22"/><stop offset=".85" stop-color="#93200f"/><stop offset="1" stop-color="#b8311b"/></linearGradient>
  <path d="M-5 0h10v420h-10z" fill="#2a1510"/><path d="M0 -64q17 30 5 62h-10q-12 -32 5 -62z" fill="#f0c470"/><path d="M-11 -6h22v12h-22zM-9 330h18v10h-18z" fill="#e2b866"/>
  <path d="M-8 8q-30 14 -22 66M8 8q-4 30 -14 52" stroke="#c2301c" stroke-width="5" fill="none"/>
  <path d="M5 18Q70 -12 128 16T250 10l-16 34l24 18l-26 26l24 26l-28 24l20 30l-26 20l16 32l-28 16l8 34Q170 292 122 316T5 322z" fill="url(#cloth)"/>
  <path d="M18 34Q74 6 128 34T226 30M18 306Q74 280 122 300T204 280" fill="none" stroke="#f0c470" stroke-width="5"/>
  <path d="${written('帅', 116, 168, 190)}" fill="#ffe3a3" transform="skewY(-2)"/></g>`;
