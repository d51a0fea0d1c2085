/**
 * A picture of everyone in the game's data. They are kept as WebP, for a browser decodes that beside the page's own
 * work and keeps it, while shapes are painted anew at every scroll.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { globSync } from 'tinyglobby';
import { type PortraitSize, portraitFile } from '../../src/config/portraitFile.ts';
import { loadTables, rowsOf } from '../../src/config/store.ts';
import type { Step } from '../generate.ts';
import { CAST, OTHERS } from './heroes/cast.ts';
import { type Figure, type Person, portrait, VIEWS } from './heroes/figure.ts';
import { stranger } from './heroes/strangers.ts';

const SITE = 'generated/site';
const STAMPS = 'generated/portraits.json';
const DATA = '{resource,generated/site/resource}/assets/data/xml/save.json';

/** On fine screens a card of 132 units shows 198 pixels. */
const SIZES: Record<PortraitSize, [width: number, height: number]> = { small: [198, 264], large: [630, 840] };

const QUALITY = { quality: 76, alphaQuality: 70 };
/** drawn so much larger than kept: the edges come out clean */
const SHARPNESS = 1.5;

type Sitter = [who: number | string, person: Person, figure: Figure, sizes: PortraitSize[]];

function sitters(): Sitter[] {
  const heroes = new Map(rowsOf('card').map(hero => [hero.name, hero]));
  const strangers = [
    ...rowsOf('monsters'),
    ...rowsOf('MonsterRes').map(({ name, type }) => ({ name, type, camp: 0 })),
  ];
  const names = new Map(strangers.filter(({ name }) => !heroes.has(name)).map(man => [man.name, man]));
  return [
    ...[...heroes.values()].map(({ id, name, camp, type, initStar }): Sitter => {
      const person = { id, camp, stars: initStar, troops: type === 0 };
      return [id, person, CAST[name] ?? stranger(name, type, camp).figure, ['small', 'large']];
    }),
    ...Object.entries(OTHERS).map(([name, figure], id): Sitter => {
      return [name, { id, camp: 0, stars: 5 }, figure, ['small', 'large']];
    }),
    ...[...names.values()].map(({ name, type, camp }): Sitter => {
      const { person, figure } = stranger(name, type, camp);
      return [name, person, figure, ['small']];
    }),
  ];
}

async function drawPortraits(): Promise<void> {
  for (const file of globSync(DATA)) loadTables(JSON.parse(readFileSync(file, 'utf8')));
  for (const size in SIZES) mkdirSync(`${SITE}/resource/hero/${size}`, { recursive: true });
  const former: Record<string, string> = existsSync(STAMPS) ? JSON.parse(readFileSync(STAMPS, 'utf8')) : {};
  const tasks = sitters().flatMap(([who, person, figure, sizes]) =>
    sizes.map(async size => {
      const file = portraitFile(who, size);
      const svg = portrait(person, figure, size);
      const [width, height] = SIZES[size];
      const stamp = createHash('sha1')
        .update(`${svg} ${width} ${JSON.stringify(QUALITY)}`)
        .digest('hex')
        .slice(0, 8);
      if (former[file] !== stamp || !existsSync(`${SITE}/${file}`)) {
        const density = (72 * SHARPNESS * width) / VIEWS[size][2];
        const image = sharp(Buffer.from(svg), { density }).resize(width, height).webp(QUALITY);
        writeFileSync(`${SITE}/${file}`, await image.toBuffer());
      }
      return [file, stamp];
    }),
  );
  // the game's script holds them: in an order of their own, or it would have another address after each drawing
  const stamps = Object.fromEntries(await Promise.all(tasks));
  writeFileSync(STAMPS, JSON.stringify(stamps));
}

export const portraits: Step = {
  name: 'portraits',
  inputs: ['tools/assets/portraits.ts', 'tools/assets/heroes/*.ts', 'src/config/portraitFile.ts', DATA],
  run: drawPortraits,
};
