/** Which picture an item has. Ids without a row of their own follow the rules below, so none stays empty. */
import { type Ink, lettering, painted } from '../draw.ts';
import { type Arm, arm } from './arms.ts';

export interface Item {
  id: number;
  name?: string;
}

const ITEMS: Record<number, [icon: string, ink: Ink]> = {
  // the player's properties
  1001: ['ingot', 'gold'],
  1002: ['coins', 'silver'],
  1003: ['upgrade', 'gold'],
  1004: ['open-book', 'cream'],
  1005: ['queen-crown', 'gold'],
  1006: ['anvil-impact', 'iron'],
  1007: ['flying-flag', 'ruby'],
  1008: ['vertical-banner', 'ruby'],
  1009: ['daemon-skull', 'violet'],
  1010: ['star-medal', 'gold'],
  1011: ['laurels', 'gold'],
  1012: ['crossed-swords', 'silver'],
  1013: ['crossed-axes', 'bronze'],
  1014: ['scroll-unfurled', 'cream'],
  1015: ['horse-head', 'bronze'],
  1016: ['sun', 'gold'],
  1017: ['calendar', 'cream'],
  1018: ['soul', 'sapphire'],
  1019: ['shaking-hands', 'cream'],
  1020: ['emerald', 'jade'],
  1021: ['vertical-banner', 'cream'],
  1022: ['trophy', 'gold'],
  1023: ['stairs-goal', 'silver'],
  1024: ['star-formation', 'gold'],
  1025: ['crystal-ball', 'violet'],
  1026: ['compass', 'bronze'],
  1028: ['medal', 'gold'],
  1029: ['crystal-cluster', 'violet'],
  1030: ['rolled-cloth', 'ruby'],
  1031: ['claws', 'bronze'],
  1032: ['village', 'jade'],
  1033: ['dragon-head', 'jade'],
  1034: ['vertical-banner', 'gold'],
  1035: ['trophy-cup', 'gold'],
  1036: ['feather', 'cream'],
  1037: ['wax-seal', 'bronze'],
  1038: ['vertical-banner', 'ruby'],
  1039: ['swords-emblem', 'silver'],
  1040: ['triple-yin', 'violet'],
  1041: ['achievement', 'gold'],
  1042: ['three-friends', 'gold'],
  1043: ['drum', 'ruby'],
  2001: ['rally-the-troops', 'ruby'],
  // supplies of the climb: heal, energy, poison, curse
  101: ['health-potion', 'ruby'],
  102: ['covered-jar', 'sapphire'],
  103: ['poison-bottle', 'jade'],
  104: ['incense', 'violet'],
  // tokens and materials
  20001: ['anvil', 'bronze'],
  20003: ['wax-seal', 'ruby'],
  20004: ['tied-scroll', 'cream'],
  20005: ['tied-scroll', 'gold'],
  20006: ['polar-star', 'gold'],
  20008: ['rune-stone', 'violet'],
  20009: ['dragon-shield', 'violet'],
  20010: ['spectre', 'sapphire'],
  20011: ['crossed-sabres', 'gold'],
  20012: ['key', 'silver'],
  20013: ['key', 'gold'],
  20014: ['crystal-shine', 'sapphire'],
  20015: ['gems', 'gold'],
  20016: ['fire-gem', 'ruby'],
  20021: ['metal-bar', 'iron'],
  20022: ['armor-blueprint', 'cream'],
  20031: ['dragon-orb', 'jade'],
  // packs and chests, the better the brighter
  21002: ['coins-pile', 'silver'],
  21003: ['open-treasure-chest', 'gold'],
  21004: ['book-cover', 'cream'],
  21005: ['book-cover', 'sapphire'],
  21006: ['book-pile', 'gold'],
  21011: ['locked-chest', 'jade'],
  21012: ['locked-chest', 'violet'],
  21013: ['wooden-crate', 'bronze'],
  21014: ['wooden-crate', 'sapphire'],
  21015: ['wooden-crate', 'gold'],
  21016: ['locked-chest', 'ruby'],
  21017: ['locked-chest', 'gold'],
  21021: ['present', 'violet'],
  21022: ['present', 'gold'],
  21031: ['throne-king', 'sapphire'],
  21032: ['throne-king', 'jade'],
  21033: ['throne-king', 'ruby'],
  21034: ['throne-king', 'violet'],
  21035: ['throne-king', 'bronze'],
  // treasures, by their grade
  5101: ['jeweled-chalice', 'iron'],
  5102: ['gem-pendant', 'cream'],
  5103: ['horn', 'bronze'],
  5104: ['oyster-pearl', 'sapphire'],
  5105: ['bi', 'jade'],
  5106: ['seal', 'jade'],
  5107: ['turtle-shell', 'gold'],
};

/** Bloodline equipment: 5200, ten times the bloodline and the part. */
const BLOODLINES: Ink[] = ['jade', 'silver', 'ruby', 'iron', 'gold', 'violet'];
const BLOOD_PARTS = ['globe-ring', 'ring', 'gem-pendant', 'jewel-crown'];
for (const [line, ink] of BLOODLINES.entries())
  for (const [part, icon] of BLOOD_PARTS.entries()) ITEMS[5211 + 10 * line + part] = [icon, ink];

/** For items without a row: the first word that the name holds. */
const WORDS: [words: RegExp, icon: string, ink: Ink][] = [
  [/礼包|福袋|礼盒/, 'present', 'ruby'],
  [/箱|匣/, 'chest', 'gold'],
  [/钥/, 'key', 'gold'],
  [/券|帖/, 'ticket', 'gold'],
  [/令|印/, 'wax-seal', 'ruby'],
  [/旗|幡/, 'vertical-banner', 'ruby'],
  [/书|谱|册|典/, 'book-cover', 'cream'],
  [/卷|图|诏/, 'tied-scroll', 'cream'],
  [/丹|药|露/, 'drink-me', 'jade'],
  [/酒|酿/, 'covered-jar', 'bronze'],
  [/茶/, 'teapot', 'jade'],
  [/粮|米|饭/, 'bowl-of-rice', 'cream'],
  [/肉/, 'meat', 'bronze'],
  [/桃|果/, 'peach', 'ruby'],
  [/草|参|芝/, 'herbs-bundle', 'jade'],
  [/花|莲/, 'lotus', 'ruby'],
  [/羽/, 'feather', 'cream'],
  [/符/, 'tiger-head', 'gold'],
  [/鼓/, 'drum', 'ruby'],
  [/玉|佩/, 'gem-pendant', 'jade'],
  [/珠/, 'dragon-orb', 'sapphire'],
  [/晶/, 'crystal-growth', 'violet'],
  [/石|矿|铁/, 'minerals', 'sapphire'],
  [/魂|魄/, 'spectre', 'violet'],
  [/袋|囊/, 'swap-bag', 'bronze'],
];

/** Currencies of the limited exchange, one an activity. */
const EXCHANGE = ['peach', 'lotus', 'asian-lantern', 'maple-leaf', 'dumpling-bao', 'bamboo', 'lotus-flower'];

/** Equipment: the third digit is the part, the last two are the grade, from 1 to 17. */
const PARTS: Record<string, string[]> = {
  2: ['sandal', 'leather-boot', 'tabi-boot', 'boots', 'metal-boot', 'wingfoot'],
  3: ['kimono', 'leather-armor', 'scale-mail', 'lamellar', 'breastplate', 'shoulder-armor'],
  4: ['hood', 'gauls-helm', 'light-helm', 'jewel-crown', 'warlord-helmet', 'samurai-helmet'],
};
const METALS = ['iron', 'bronze', 'jade', 'sapphire', 'violet', 'gold', 'ruby'] as const;
/** Each grade has a weapon of its own. */
const WEAPONS: Arm[] = [
  ...(['sabre', 'glaive', 'sabre', 'sabre', 'spear', 'glaive', 'spear', 'trident'] as const),
  ...(['halberd', 'glaive', 'halberd', 'spear', 'spear', 'glaive', 'sabre', 'snake', 'sword'] as const),
];

/** A piece of a broken tally: of a hero whose name can't be read any more. Those of others show his portrait. */
const PIECE =
  `<path d="M96 60L300 24l-34 70l92-30l60 96l-44 40l52 62l-64 190l-226 36l-30-92l44-34l-72-58l34-74l-46-46z"
    fill="url(#ink-gold)" stroke="#2a130a" stroke-width="20" stroke-linejoin="round"/>
  <path d="M128 92l120-20-26 66M132 400l-10-60M376 396l38-130" fill="none" stroke="#fff9" stroke-width="12" stroke-linecap="round"/>` +
  lettering('将', 254, 258, 250, 'fill="#fffbe8" stroke="#2a130a" stroke-width="22" paint-order="stroke"');

export function itemPicture({ id, name = '' }: Item): string {
  if (ITEMS[id]) return painted(...ITEMS[id]);
  const digits = String(id);
  if (/^1000[1-7]$/.test(digits)) return painted(EXCHANGE[id - 10001], 'gold');
  if (/^40[1-4]\d\d$/.test(digits)) {
    const grade = Math.min(Math.max(id % 100, 1), 17) - 1;
    const metal = METALS[Math.floor((grade * METALS.length) / 17)];
    const looks = PARTS[digits[2]];
    return looks
      ? painted(looks[Math.floor((grade * looks.length) / 17)], metal)
      : arm(WEAPONS[grade], metal);
  }
  if (/^19\d{4}$/.test(digits)) return PIECE;
  const [, icon, ink] = WORDS.find(([words]) => words.test(name)) ?? [0, 'swap-bag', 'bronze' as const];
  return painted(icon, ink);
}

/** Ids that the client shows by itself, whatever the data holds. */
export const ITEM_IDS = Object.keys(ITEMS).map(Number);
