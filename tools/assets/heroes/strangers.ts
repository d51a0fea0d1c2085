/**
 * Figures for all who have no record of their own, such as the enemies of the modes. What a man is, his name and his
 * profession tell; his features are drawn by lot, but always the same for the same name.
 */
import { random } from '../landscape.ts';
import type { Dress } from './dress.ts';
import type { Face, Figure, Person } from './figure.ts';
import type { Thing } from './things.ts';

type Hat = Figure['wears']['hat'];

/** What the lot may choose from. */
interface Kind {
  /**
   * Needs at least one entry, as do the other lists that are drawn from: oneOf on an empty list
   * gives undefined, and its type does not show it.
   */
  hats: readonly Hat[];
  dress: Dress;
  things: readonly Thing[];
  /**
   * Laid over the drawn features last, so what stands here wins over the lot. With plain set it
   * also cuts down which features are used and marks the person as troops.
   */
  face?: Partial<Face>;
  behind?: Figure['wears']['behind'];
  /**
   * Takes the place of the camp's colours, whichever camp the man belongs to.
   */
  colours?: Figure['wears']['colours'];
}

/**
 * Also spread into other faces, where a later key replaces one of these: 鬼 gets hollow eyes but
 * stays plain.
 */
const SOLDIER: Partial<Face> = { plain: true, eyes: 'dots', brows: 'soft', mouth: 'grin' };
const YELLOW = ['#d9a82a', '#7a5230', '#d8342c'] as const;

/** The first that a name fits. */
const KINDS: [name: RegExp, kind: Kind][] = [
  [
    /之灵$/,
    {
      hats: ['horns', 'tribe', 'beasthelm', 'smoke', 'loose', 'winged'],
      dress: 'fur',
      things: ['lightning', 'torch', 'drum', 'lantern', 'warAxe', 'bell'],
      behind: ['flames', 'wisps', 'waves', 'shadows'],
    },
  ],
  [/俑/, { hats: ['paper'], dress: 'coat', things: ['spear'], face: { paint: 'paper', skin: '#d8c8a8' } }],
  [
    /鬼/,
    {
      hats: ['hood'],
      dress: 'coat',
      things: ['lantern'],
      face: { ...SOLDIER, eyes: 'hollow', skin: '#a8c8c8' },
    },
  ],
  [/医/, { hats: ['dongpo', 'servant'], dress: 'taoist', things: ['gourd', 'herbs'] }],
  [
    /^(黄巾|太平)(术士|道|祭酒)/,
    { hats: ['turban'], dress: 'taoist', things: ['talisman', 'censer', 'bell'], colours: YELLOW },
  ],
  [/^黄巾(渠帅|骑将)/, { hats: ['turban'], dress: 'armour', things: ['sabre', 'glaive'], colours: YELLOW }],
  [
    /^黄巾/,
    { hats: ['turban'], dress: 'rags', things: ['spear', 'mace', 'sabre'], face: SOLDIER, colours: YELLOW },
  ],
  [
    /尉$|骑将$|试炼者$/,
    { hats: ['peaked', 'marshal', 'luo'], dress: 'armour', things: ['sabre', 'spear', 'halberd'] },
  ],
  [/水军/, { hats: ['kerchief', 'straw'], dress: 'coat', things: ['oar'], face: SOLDIER, behind: ['waves'] }],
  [/[弓弩]/, { hats: ['cap', 'band'], dress: 'coat', things: ['bow'], face: SOLDIER }],
  [
    /骑/,
    {
      hats: ['helm', 'beasthelm'],
      dress: 'coat',
      things: ['spear', 'halberd'],
      face: SOLDIER,
      behind: ['flags'],
    },
  ],
  [
    /力士|虎士|重甲|卫$|藤甲/,
    { hats: ['band', 'helm'], dress: 'bare', things: ['warAxe', 'mace', 'hammer'], face: SOLDIER },
  ],
  [
    /车|象/,
    {
      hats: ['kerchief', 'tribe'],
      dress: 'coat',
      things: ['torch', 'hammer'],
      face: SOLDIER,
      behind: ['wall'],
    },
  ],
  [/戟/, { hats: ['helm', 'cap'], dress: 'coat', things: ['halberd'], face: SOLDIER }],
  [
    /[兵军营卒士]$/,
    { hats: ['cap', 'helm', 'servant'], dress: 'coat', things: ['spear', 'sabre', 'shield'], face: SOLDIER },
  ],
  [
    /夫人$/,
    {
      hats: ['amazon', 'fur'],
      dress: 'armour',
      things: ['twoSwords', 'spear'],
      face: { outline: 'heart', eyes: 'phoenix' },
    },
  ],
  [
    /大王$|洞主$/,
    { hats: ['tribe', 'horns'], dress: 'fur', things: ['hammer', 'drum'], face: { paint: 'flowery' } },
  ],
  [/童$/, { hats: ['servant'], dress: 'robe', things: ['scroll'], face: { ...SOLDIER, outline: 'boy' } }],
  [/樵夫|师$/, { hats: ['straw', 'kerchief'], dress: 'rags', things: ['axe', 'hammer'] }],
];

/** Men with names of their own, by their profession. */
const WARRIOR: Kind = {
  hats: ['general', 'peaked', 'marshal', 'helm', 'kerchief', 'ridged', 'band', 'guan'],
  dress: 'armour',
  things: ['spear', 'glaive', 'sabre', 'halberd', 'sword', 'mace', 'trident', 'snake'],
};
/**
 * Asked only when no pattern fits the name; a number without an entry gets WARRIOR. None of these
 * sets a face, so these men never count as plain.
 */
const PROFESSIONS: Record<number, Kind> = {
  2: WARRIOR,
  3: { ...WARRIOR, things: ['shield', 'warAxe', 'hammer', 'axe', 'mace'] },
  4: {
    hats: ['scholar', 'officer', 'gauze', 'guan', 'dongpo', 'hood'],
    dress: 'robe',
    things: ['foldfan', 'scroll', 'brush', 'book', 'slips', 'map'],
  },
  5: {
    hats: ['dongpo', 'lotus', 'topknot', 'officer'],
    dress: 'taoist',
    things: ['gourd', 'censer', 'herbs', 'cup'],
  },
};

/** Cloth and trim, by camp. */
const COLOURS: Record<number, (readonly [cloth: string, trim: string])[]> = {
  1: [
    ['#3f5f8c', '#d9d2e8'],
    ['#5c6a94', '#c9a04a'],
    ['#2f4a6a', '#c8d4e4'],
    ['#6a5a8c', '#e0cfa4'],
  ],
  2: [
    ['#3a6b52', '#e6d6a0'],
    ['#5a7a3a', '#d8c890'],
    ['#7a5a3c', '#d8a050'],
    ['#2f6a6a', '#e8e2d0'],
  ],
  3: [
    ['#9a3c30', '#e8c27a'],
    ['#b0622c', '#f0e2b8'],
    ['#7a3a4a', '#e0b34a'],
    ['#4a6a7a', '#e8d8b0'],
  ],
  4: [
    ['#5a4a7a', '#d8b86a'],
    ['#6a4a4a', '#c8a050'],
    ['#7a6a4a', '#d8d0c0'],
    ['#4a5a6a', '#c88a4a'],
  ],
  5: [
    ['#8a7430', '#4a3a2a'],
    ['#4a5a4a', '#c8a030'],
    ['#6a3a4a', '#d8a24a'],
    ['#3a4a6a', '#b8a060'],
  ],
};
const ACCENTS = ['#d8342c', '#f2c14e', '#7cc4ee', '#f4f0e0', '#e8824c', '#7ad0a0'];
const SKINS = ['#f6d0ac', '#eebc94', '#e2a878', '#d8a078', '#c88a5e', '#f8dcc4'];
const DEMONS = ['#b8502a', '#4a8ab0', '#6a9a6a', '#8a78b0', '#c8862c', '#3f8f8a', '#b03a5a'];
const GREY = '#c8c2ba';

/**
 * The undefined among the beards is a choice like the others: one draw in seven leaves the beard
 * unset.
 */
const MEN = {
  outline: ['square', 'long', 'round', 'gaunt', 'fine', 'boy'],
  eyes: ['phoenix', 'half', 'narrow', 'wide', 'sharp', 'old'],
  brows: ['sword', 'calm', 'heavy', 'level', 'thick', 'high', 'frown'],
  mouth: ['calm', 'stern', 'smirk', 'thin', 'frown', 'young'],
  beard: ['moustache', 'short', 'goatee', 'three', 'stiff', 'thin', undefined],
} as const;
const MASKS = ['beast', 'flowery', 'sorcerer', 'fierce', 'wolf', 'crooked'] as const;
const PAINTED = ['tiles', 'cross', 'ingot', 'butterfly', 'stripes', 'sixth'] as const;

/** A name's own number, the same on every machine. */
const numberOf = (name: string) =>
  [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 1e6, 7);

/**
 * All choices come from one generator seeded by the name, so the order of the draws is part of the
 * result. A draw that is added, dropped or moved changes everything drawn after it, and with it
 * the look of existing strangers. New draws do least harm at the very end.
 */
export function stranger(name: string, profession: number, camp: number): { person: Person; figure: Figure } {
  // Seed and person's id in one, from 0 to 999999: the name 'A' gives 7 * 31 + 65 = 282. Two names
  // can meet in the same number and then share id and draws.
  const id = numberOf(name);
  const next = random(id);
  // Each call uses up one draw, even for a list with a single entry. With six entries a draw of
  // 0.5 gives index 3.
  const oneOf = <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)];

  // The order of KINDS decides: 黄巾弓兵 stops at the 黄巾 pattern and never reaches the one for bows.
  // Narrow patterns therefore have to stand before wide ones, as 骑将$ does before 骑.
  const kind = KINDS.find(([pattern]) => pattern.test(name))?.[1];
  const { hats, dress, things, behind, colours, face } = kind ?? PROFESSIONS[profession] ?? WARRIOR;
  // A camp without colours of its own borrows those of camp 4. Fixed colours skip this draw.
  const [cloth, trim] = colours ?? oneOf(COLOURS[camp] ?? COLOURS[4]);
  const isSpirit = name.endsWith('之灵');
  const isOld = next() < 0.2;
  // Drawn for plain soldiers too, though they don't use them. The gap is a whole number from -3 to
  // 3; a draw of 0.9 gives 2.4 and so 2.
  const features: Partial<Face> = {
    outline: oneOf(MEN.outline),
    eyes: oneOf(MEN.eyes),
    brows: oneOf(MEN.brows),
    mouth: oneOf(MEN.mouth),
    beard: oneOf(MEN.beard),
    gap: Math.round(next() * 6 - 3),
    hair: isOld ? GREY : undefined,
    marks: isOld ? ['wrinkles'] : [],
  };
  // A spirit's mask replaces paint, skin, ink and beard but keeps the drawn outline and eyes. For
  // profession 3 the two undefined values are there on purpose: spread later, they wipe out the
  // drawn outline and eyes. A name that fits a pattern gets no such paint.
  const mask: Partial<Face> = isSpirit
    ? {
        paint: oneOf(MASKS),
        skin: oneOf(DEMONS),
        ink: oneOf(ACCENTS),
        beard: oneOf(['wild', 'braids', 'stiff']),
      }
    : profession === 3 && !kind
      ? { paint: oneOf(PAINTED), outline: undefined, eyes: undefined, ink: oneOf(ACCENTS) }
      : {};
  // Troops get only a skin and an outline by lot, so that they look alike; the rest comes from
  // their kind.
  const plain = face?.plain ? { skin: oneOf(SKINS), outline: oneOf(MEN.outline) } : features;
  // Later spreads win: a spirit's skin is drawn from SKINS, then replaced by one from DEMONS, and
  // the kind's own face comes last. The turn lies between 0.8 and 1.3 to either side, so no head
  // looks straight ahead; the nod stays within 0.8 up or down, the build between 0.98 and 1.08.
  return {
    person: { id, camp, stars: isSpirit ? 4 : 3, troops: face?.plain },
    figure: {
      face: { skin: oneOf(SKINS), ...plain, ...mask, ...face },
      wears: {
        hat: oneOf(hats),
        dress,
        colours: [cloth, trim, oneOf(ACCENTS)],
        behind: behind && [oneOf(behind)],
      },
      holds: next() < 0.35 ? { left: oneOf(things) } : { right: oneOf(things) },
      pose: {
        turn: (next() < 0.5 ? -1 : 1) * (0.8 + 0.5 * next()),
        nod: next() * 1.6 - 0.8,
        build: 0.98 + 0.1 * next(),
      },
    },
  };
}
