/**
 * The two faces of the game, cut to the characters it uses: a serif for reading, a brush for titles and
 * heroes. The brush font lacks some names of the time, and its 料 reads 科: these are put together from its own
 * strokes.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import opentype from 'opentype.js';
import subsetFont from 'subset-font';
import { globSync } from 'tinyglobby';
import type { Step } from '../generate.ts';
import { BRUSH, brushFont } from './brush.ts';

const SERIF = 'node_modules/@expo-google-fonts/noto-serif-sc/600SemiBold/NotoSerifSC_600SemiBold.ttf';

/** Where the game's texts stand. */
const TEXTS = [
  ...['index.html', 'src/**/*.{ts,css}', 'server/**/*.ts', 'tools/assets/{fonts.ts,icons/*.ts}'],
  ...['resource/**/*.{html,json,ts,txt}', 'generated/site/resource/**/*.json'],
];

const textOf = (...files: string[]) => files.map(file => readFileSync(file, 'utf8')).join('');

/** What players read up to the login in the serif. */
const firstLayouts = () => textOf('resource/ui/Panel_Loading.html', 'resource/ui/Panel_Login.html');
const firstWords = () =>
  firstLayouts() +
  textOf('src/screens/login/PanelLoginMainMediator.ts', 'resource/assets/data/serverList.json') +
  ASCII;

/** What they read up to then in brush strokes: the start page, titles and buttons. */
const firstTitles = () =>
  firstLayouts()
    .match(/(?<=<h1>|data-title="|class="btn[^>]*>)[^<"]+/g)!
    .join(textOf('index.html', 'src/boot.ts'));

/** Strokes of another character, by their number in its outline; then their place and size, if changed. */
type Strokes = [from: string, outlines: number[], x?: number, y?: number, width?: number, height?: number];

const MISSING: Record<string, Strokes[]> = {
  惇: [
    ['惊', [2, 5]],
    ['淳', [6, 3, 4, 1]],
  ],
  彧: [
    ['或', [0, 1, 2, 3]],
    ['形', [1], 260, 105, 0.65, 0.5],
    ['形', [1], 285, 5, 0.68, 0.52],
  ],
  傕: [
    ['仪', [3, 0], -20],
    ['榷', [1], 50, 0, 0.95, 1],
  ],
  郃: [
    ['鸽', [7, 8, 3, 1, 2]],
    ['郎', [0, 1]],
  ],
  祎: [
    ['祥', [3, 0]],
    ['伟', [1]],
  ],
  玠: [
    ['玩', [4, 3]],
    ['介', [0, 1, 2], 330, 10, 0.66, 0.9],
  ],
  瓘: [
    ['玩', [4, 3]],
    ['灌', [7, 8, 5, 3, 2, 4, 6]],
  ],
  料: [
    ['精', [1, 2]],
    ['料', [0, 2, 4]],
  ],
};

/** Rows of the old standard GB 2312, which lists signs first, then characters by how common they are. */
function standard(first: number, last: number): string {
  const bytes: number[] = [];
  for (let row = first; row <= last; row++) for (let cell = 0xa1; cell <= 0xfe; cell++) bytes.push(row, cell);
  return new TextDecoder('gb2312').decode(new Uint8Array(bytes));
}

const ASCII = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => 32 + i));
const signs = standard(0xa1, 0xa3) + ASCII;
/** What players may type besides the game's own texts. */
const common = standard(0xb0, 0xd7);

function madeOf(brush: opentype.Font, strokes: Strokes[]): opentype.Path {
  const path = new opentype.Path();
  for (const [from, outlines, x = 0, y = 0, width = 1, height = width] of strokes) {
    let outline = -1;
    for (const command of brush.charToGlyph(from).path.commands) {
      if (command.type === 'M') outline++;
      if (!outlines.includes(outline)) continue;
      const moved = { ...command } as unknown as Record<string, number>;
      for (const key of ['x', 'x1', 'x2']) if (key in moved) moved[key] = moved[key] * width + x;
      for (const key of ['y', 'y1', 'y2']) if (key in moved) moved[key] = moved[key] * height + y;
      path.commands.push(moved as unknown as opentype.PathCommand);
    }
  }
  return path;
}

function missingCharacters(used: string): Buffer {
  const brush = brushFont();
  const lacking = [...used].filter(
    character =>
      /\p{Unified_Ideograph}/u.test(character) && !MISSING[character] && !brush.charToGlyphIndex(character),
  );
  if (lacking.length) console.warn(`the brush font lacks ${lacking.join('')}: put them together in MISSING`);
  const glyphs = Object.entries(MISSING).map(([character, strokes]) => {
    const unicode = Number(character.codePointAt(0));
    return new opentype.Glyph({
      name: `u${unicode}`,
      unicode,
      advanceWidth: 1000,
      path: madeOf(brush, strokes),
    });
  });
  const notdef = new opentype.Glyph({ name: '.notdef', advanceWidth: 1000, path: new opentype.Path() });
  const { unitsPerEm, ascender, descender } = brush;
  const names = {
    familyName: 'brush2',
    styleName: 'Regular',
    copyright: brush.getEnglishName('copyright'),
    license: brush.getEnglishName('license'),
    licenseURL: brush.getEnglishName('licenseURL'),
  };
  const font = new opentype.Font({ ...names, unitsPerEm, ascender, descender, glyphs: [notdef, ...glyphs] });
  const file = Buffer.from(font.toArrayBuffer());
  // when it was made: the styles name it by its content, and would have another address after each time
  const head = file.readUInt32BE(file.indexOf('head') + 8);
  file.fill(0, head + 20, head + 36);
  return file;
}

/** What the brush writes: its figures, Latin letters and brackets don't go with its characters, so the serif does those. */
const strokesOf = (text: string) =>
  [...text.replace(/[\p{ASCII}【】]/gu, '')].filter(character => !MISSING[character]).join('');

/** What brings signs closer together; the rest would double a small font with forms that nothing shows. */
const keepFeatures = ['kern', 'halt', 'chws'];
/** The licence and its address, which must stay with the font; the copyright does by itself. */
const preserveNameIds = [13, 14];

async function cut(font: Buffer, name: string, characters: string): Promise<void> {
  const file = await subsetFont(font, characters, { keepFeatures, preserveNameIds });
  writeFileSync(`generated/site/font/${name}.ttf`, file);
}

export const fonts: Step = {
  name: 'fonts',
  inputs: TEXTS,
  async run() {
    const texts = globSync(TEXTS).map(file => readFileSync(file, 'utf8'));
    const used = [...new Set(texts.join('').match(/\P{ASCII}/gu))].join('') + signs;
    mkdirSync('generated/site/font', { recursive: true });
    const [serif, brush] = [SERIF, BRUSH].map(file => readFileSync(file));
    await cut(serif, 'font0', firstWords());
    await cut(serif, 'font', used + common);
    await cut(brush, 'brush0', strokesOf(firstTitles()));
    await cut(brush, 'brush', strokesOf(used));
    await cut(missingCharacters(used), 'brush2', Object.keys(MISSING).join(''));
  },
};
