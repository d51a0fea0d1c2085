/**
 * Draws every picture of the client: two layout packages that hold only pictures, and the large backgrounds.
 * Nothing is drawn by hand: rows of names, shapes and colours stand in `icons/`, landscapes in `scenes.ts`.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { globSync } from 'tinyglobby';
import type { Step } from '../generate.ts';
import { sheet, symbol } from './draw.ts';
import { effects } from './effects.ts';
import { activities } from './icons/activities.ts';
import { artifacts } from './icons/arms.ts';
import { common } from './icons/common.ts';
import { ITEM_IDS, type Item, itemPicture } from './icons/items.ts';
import { pavilion } from './pavilion.ts';
import { scenes } from './scenes.ts';
import { junk } from './sights.ts';

const SITE = 'generated/site/resource';
const DATA = '{resource,generated/site/resource}/assets/data/xml/save.json';

/** In the order of the city's buildings: offices, soul hall, hall of heroes, inn, armoury, treasury, market. */
const BUILDINGS = [
  { width: 110, storeys: 2, roof: '#3c5a80', wall: '#6b3626' },
  { width: 104, storeys: 3, roof: '#55418a', wall: '#5d3050', glow: '#c9b8ff' },
  { width: 190, storeys: 2, roof: '#9a3220' },
  { width: 140, storeys: 1, roof: '#2f6d54' },
  { width: 130, storeys: 2, roof: '#6a4530', glow: '#ff9a4a' },
  { width: 150, storeys: 1, roof: '#94701f' },
  { width: 160, storeys: 1, roof: '#b0482c' },
];

/** The cells of the 3 × 3 grid that hold fighters. */
const FORMATIONS = ['24679', '13468', '12358', '25789', '13579', '24568'];

const formation = (cells: string, i: number) =>
  symbol(
    `formation_${i + 1}`,
    Array.from({ length: 9 }, (_, cell) => {
      const [x, y] = [6 + (cell % 3) * 31, 6 + Math.floor(cell / 3) * 31];
      return cells.includes(String(cell + 1))
        ? `<rect x="${x}" y="${y}" width="26" height="26" rx="5" fill="#f2b544" stroke="#fff0c0" stroke-width="2"/>`
        : `<rect x="${x}" y="${y}" width="26" height="26" rx="5" fill="#0005" stroke="#a98a5a" stroke-width="1.5"/>`;
    }).join(''),
    '0 0 100 100',
  );

/** Every item of the game's data, under its own id and under the picture that its row names. */
function itemsOfData(): Item[] {
  return globSync(DATA).flatMap(file => {
    const { key = [], values = [] } = JSON.parse(readFileSync(file, 'utf8')).item_json ?? {};
    const [id, name, icon] = ['id', 'name', 'icon'].map(column => key.indexOf(column));
    return values.flatMap((row: string[]) =>
      [row[id], row[icon]].map(n => ({ id: Number(n), name: row[name] })),
    );
  });
}

/** shows his portrait */
const PIECE_OF_HERO = /^1[1-8]\d{4}$/;

/** Writes the packages; each of the items gets a picture, by its id or its name. */
function writePictures(items: Item[]): void {
  mkdirSync(`${SITE}/ui`, { recursive: true });
  mkdirSync(`${SITE}/assets/image`, { recursive: true });
  const all = new Map([...ITEM_IDS.map(id => ({ id })), ...items].map(item => [item.id, item]));
  for (const id of all.keys()) if (id === 0 || PIECE_OF_HERO.test(String(id))) all.delete(id);
  const symbols = [
    ...[...all.values()].map(item => symbol(`item${item.id}`, itemPicture(item))),
    ...common(),
    ...artifacts(),
    ...activities(),
    // the merchant's, on the board of 火烧赤壁
    symbol('chibi_2', junk(62, 116, 1, '#b9783c'), '0 0 130 128'),
    ...BUILDINGS.map((building, i) =>
      pavilion(building)
        .replace('<svg', `<symbol id="build_${i + 1}" preserveAspectRatio="xMidYMax meet"`)
        .replace('</svg>', '</symbol>'),
    ),
  ];
  writeFileSync(`${SITE}/ui/Res_Common.html`, sheet('Res_Common', symbols));
  writeFileSync(
    `${SITE}/ui/Res_Common_Uncompress.html`,
    `<svg>${FORMATIONS.map(formation).join('\n')}</svg>\n`,
  );
  writeFileSync(`${SITE}/ui/Fight_Effects.html`, effects());
  for (const [name, draw] of Object.entries(scenes))
    writeFileSync(`${SITE}/assets/image/${name}.svg`, draw());
}

export const pictures: Step = {
  name: 'pictures',
  inputs: ['tools/assets/*.ts', 'tools/assets/icons/*.ts', DATA],
  run: () => writePictures(itemsOfData()),
};
