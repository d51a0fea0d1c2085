/** One hand for all pictures: shapes of the icon set, painted in a few metals and stones, with a dark rim. */
import { readFileSync } from 'node:fs';

const icons: Record<string, { body: string }> = JSON.parse(
  readFileSync('node_modules/@iconify-json/game-icons/icons.json', 'utf8'),
).icons;

/** Light from above: top, body and foot of a shape. */
const INKS = {
  cream: ['#fffdf2', '#ffe9bd', '#c99a5c'],
  gold: ['#fff6c4', '#f7bf45', '#a55f16'],
  silver: ['#ffffff', '#c3ccd6', '#6f7a8a'],
  bronze: ['#ffdcb0', '#cf8a4c', '#7a3f1a'],
  iron: ['#f4efe6', '#b9aea2', '#6b5f55'],
  jade: ['#dcffe6', '#5cc78f', '#1c6a4a'],
  ruby: ['#ffd2bd', '#e8553a', '#8c1a11'],
  sapphire: ['#dff3ff', '#5aa5ec', '#1f4f9e'],
  violet: ['#f6e2ff', '#b074e6', '#5b2c94'],
} as const;
export type Ink = keyof typeof INKS;

/** What the set lacks: the boat-shaped ingot, the coin with the square hole, the horn cup, the ring of jade, the seal. */
const OWN: Record<string, string> = {
  ingot: `<path d="M256 122c72 0 128 44 136 112H120c8-68 64-112 136-112z"/>
    <path d="M26 180c40 30 118 58 230 58s190-28 230-58c-6 92-46 178-104 206c-60 22-192 22-252 0C72 358 32 272 26 180z"/>`,
  coin: `<path fill-rule="evenodd" d="M256 40a216 216 0 1 0 .1 0zM196 196h120v120H196z"/>
    <path d="M256 84a172 172 0 1 0 .1 0M172 172h168v168H172z" fill="none" stroke="#0004" stroke-width="14"/>`,
  horn: `<path d="M96 96c40-36 230-36 270 0c20 150-40 290-196 376c-30 16-56-14-38-42c56-90 6-190-36-334z"/>
    <path d="M92 98c40 34 236 34 276 0M104 160c50 30 210 30 264 0" fill="none" stroke="#0004" stroke-width="14"/>`,
  bi: `<path fill-rule="evenodd" d="M256 36a220 220 0 1 0 .1 0zM256 182a74 74 0 1 1-.1 0z"/>
    <path d="M256 78a178 178 0 1 0 .1 0M256 144a112 112 0 1 0 .1 0" fill="none" stroke="#0003" stroke-width="12"/>`,
  seal: `<path d="M70 330h372v140H70z"/>
    <path fill-rule="evenodd" d="M110 316c0-40 18-62 44-78c-28-30-30-92 6-132c20 14 32 34 36 54c18-8 38-12 60-12s42 4 60 12c4-20 16-40 36-54c36 40 34 102 6 132c26 16 44 38 44 78zM204 206a18 18 0 1 0 .1 0zM308 206a18 18 0 1 0 .1 0z"/>
    <path d="M100 400h312" fill="none" stroke="#0004" stroke-width="14"/>`,
};
OWN.coins = `<g transform="translate(150 20) scale(.66)">${OWN.coin}</g><g transform="translate(10 150) scale(.66)">${OWN.coin}</g>`;

/** An icon, which takes the colour around it. Its outline stands once in the package: see `sheet`. */
export const shape = (name: string): string => `<use href="#shape-${name}"/>`;

/** The outline itself, for a package of few icons. */
export function outline(name: string): string {
  const body = OWN[name] ?? icons[name]?.body;
  if (!body) throw new Error(`no icon is called ${name}`);
  return body.replaceAll(' fill="currentColor"', '').replace(/(\.\d)\d+/g, '$1');
}

const gradients = Object.entries(INKS)
  .map(
    ([ink, [top, body, foot]]) =>
      `<linearGradient id="ink-${ink}" gradientUnits="userSpaceOnUse" x1="180" y1="20" x2="300" y2="500">` +
      `<stop stop-color="${top}"/><stop offset=".45" stop-color="${body}"/><stop offset="1" stop-color="${foot}"/></linearGradient>`,
  )
  .join('');

/** An icon in the 512 square, painted; the rim keeps it readable on any ground. */
export const painted = (name: string, ink: Ink): string =>
  `<g transform="translate(15 15) scale(.94)" fill="url(#ink-${ink})" stroke="#2a130a" stroke-width="26" ` +
  `stroke-linejoin="round" paint-order="stroke">${shape(name)}</g>`;

export const symbol = (id: string, body: string, box = '0 0 512 512', more = ''): string =>
  `<symbol id="${id}" viewBox="${box}"${more}>${body}</symbol>`;

/** Brush lettering; x and y are the middle of the text. */
export const lettering = (
  text: string,
  x: number,
  y: number,
  size: number,
  more = 'fill="#fff1cf"',
): string =>
  `<text x="${x}" y="${y + size * 0.36}" font-size="${size}" font-family="brush, brush2, serif" text-anchor="middle" ${more}>${text}</text>`;

/** The gradients and outlines that painted icons refer to. */
export function paints(pictures: string): string {
  const shapes = new Set([...pictures.matchAll(/#shape-([\w-]+)/g)].map(match => match[1]));
  const outlines = [...shapes].map(name => `<g id="shape-${name}">${outline(name)}</g>`);
  return `<defs>${gradients}${outlines.join('\n')}</defs>`;
}

/** The file of a package that holds only pictures. Helpers bear its name, for the page knows all ids at once. */
export function sheet(name: string, symbols: string[]): string {
  const pictures = symbols.join('\n');
  const svg = `<svg>${paints(pictures)}\n${pictures}\n</svg>\n`;
  return svg.replace(/(<(?!symbol)\w+ id="|url\(#|href="#)/g, `$1${name}-`);
}
