/** The pictures that many screens share. */
import { type Ink, lettering, painted, shape, symbol } from '../draw.ts';

/** One colour, taken from the text around them. */
const PLAIN: Record<string, Record<string, string>> = {
  nav: {
    city: 'pagoda',
    hero: 'samurai-helmet',
    battle: 'crossed-swords',
    trial: 'mountain-road',
    arena: 'trophy-cup',
    bag: 'light-backpack',
    guild: 'flying-flag',
    march: 'horse-head',
    shop: 'shop',
  },
  btn: {
    mail: 'envelope',
    task: 'scroll-quill',
    rank: 'laurels-trophy',
    friend: 'three-friends',
    chat: 'talk',
    help: 'help',
    info: 'info',
    settings: 'gears',
    notice: 'megaphone',
    server: 'tower-flag',
    account: 'id-card',
    back: 'return-arrow',
    close: 'cancel',
    add: 'health-normal',
    check: 'check-mark',
    next: 'play-button',
    previous: 'previous-button',
    lock: 'padlock',
    unlock: 'padlock-open',
    speed: 'fast-forward-button',
    skip: 'next-button',
    pause: 'pause-button',
    skill: 'spell-book',
    buff: 'flame',
    report: 'scroll-unfurled',
    bounty: 'stabbed-note',
    quick: 'hourglass',
    gift: 'present',
    formation: 'meeple-group',
    camp: 'vertical-banner',
    equip: 'breastplate',
    compose: 'anvil-impact',
    resolve: 'cauldron',
    recast: 'rolling-dices',
    upgrade: 'upgrade',
    star: 'round-star',
    exchange: 'trade',
    refresh: 'cycle',
    sort: 'funnel',
    search: 'magnifying-glass',
    edit: 'quill-ink',
    delete: 'trash-can',
    like: 'thumb-up',
    sound: 'speaker',
    sound_off: 'speaker-off',
    music: 'musical-notes',
  },
};

/**
 * The key is the symbol's whole id, without a prefix. So `gift` here is a ruby present that keeps
 * its ink, while `btn_gift` from `PLAIN` is the same present in the colour of the text.
 */
const PAINTED: Record<string, [icon: string, ink: Ink]> = {
  Attr0: ['help', 'iron'],
  Attr201: ['broadsword', 'ruby'],
  Attr202: ['hearts', 'jade'],
  Attr203: ['checked-shield', 'sapphire'],
  Attr204: ['wingfoot', 'gold'],
  Attr211: ['bullseye', 'gold'],
  Attr212: ['sprint', 'jade'],
  Attr213: ['spiky-explosion', 'ruby'],
  Attr214: ['punch-blast', 'ruby'],
  Attr215: ['manacles', 'violet'],
  Attr216: ['breaking-chain', 'sapphire'],
  Attr217: ['mighty-force', 'ruby'],
  Attr218: ['shield-echoes', 'sapphire'],
  Attr219: ['healing', 'jade'],
  Attr220: ['heart-plus', 'jade'],
  Attr221: ['sword-slice', 'bronze'],
  Attr222: ['fire-ray', 'violet'],
  Attr223: ['slashed-shield', 'bronze'],
  Attr224: ['magic-shield', 'violet'],
  Attr225: ['bolt-shield', 'gold'],
  // the cells of the board of 火烧赤壁, by what they show
  chibi_1: ['water-splash', 'sapphire'],
  chibi_3: ['lotus', 'jade'],
  chibi_5: ['anchor', 'iron'],
  chibi_8: ['locked-chest', 'gold'],
  chibi_9: ['vertical-banner', 'ruby'],
  chibi_10: ['open-treasure-chest', 'bronze'],
  gift: ['present', 'ruby'],
  Star_yellow: ['round-star', 'gold'],
  Star_red: ['round-star', 'ruby'],
};

/** 2 fights in front, 3 protects, 4 plans, 5 heals. */
const PROFESSIONS: Record<number, [icon: string, ink: Ink]> = {
  2: ['crossed-swords', 'ruby'],
  3: ['checked-shield', 'sapphire'],
  4: ['handheld-fan', 'violet'],
  5: ['lotus', 'jade'],
};

/** all, then the camps */
const CAMPS: [character: string, light: string, deep: string][] = [
  ['全', '#8a7156', '#3d2c1e'],
  ['魏', '#4f8ed0', '#1c3f68'],
  ['蜀', '#3f9c68', '#154a2e'],
  ['吴', '#cf4a3c', '#6a1813'],
  ['群', '#8a68c8', '#3c2766'],
  ['魔', '#a8934a', '#4b3c12'],
  // still to come
  ['秘', '#7c746a', '#35302a'],
];

/** a hero's or thing's grade: grey, green, blue, purple, orange, red */
const GRADES = ['#9aa0a6', '#58a55c', '#4a88d8', '#a55be0', '#f0a830', '#e5483a'];

/**
 * In the order of the ranks, as the place in the list makes the id.
 */
const MEDALS: [character: string, ink: Ink][] = [
  ['冠', 'gold'],
  ['亚', 'silver'],
  ['季', 'bronze'],
];

/**
 * `more` holds the direction and replaces the default as a whole. The default runs from top to
 * bottom; its `x2="0"` is needed because an SVG gradient otherwise runs from left to right.
 * Passing 1 for both gives a slant from corner to corner.
 */
export const shade = (id: string, from: string, to: string, more = 'x2="0" y2="1"') =>
  `<linearGradient id="${id}" ${more}><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`;

/**
 * The index is the camp's number in both ids: 魏 at 1 gives `roleCamp_single_deep_1` and
 * `roleCamp_rect_1`. A row put in between would renumber the camps after it. The gradient is
 * written once, and seal and flag both refer to it.
 */
const camp = ([character, light, deep]: (typeof CAMPS)[number], i: number) =>
  shade(`camp-${i}`, light, deep) +
  // a seal: four uneven strokes of the knife, a thin line inside
  symbol(
    `roleCamp_single_deep_${i}`,
    `<path d="M9 12Q50 4 91 9Q97 50 92 92Q50 97 8 91Q3 50 9 12z" fill="url(#camp-${i})" stroke="#2a130a" stroke-width="5"/>
    <path d="M15 17Q50 11 86 15Q90 50 86 86Q50 90 14 85Q10 50 15 17z" fill="none" stroke="#f3cf86" stroke-width="3"/>` +
      lettering(character, 50, 49, 70),
    '0 0 100 100',
  ) +
  symbol(
    `roleCamp_rect_${i}`,
    `<path d="M4 4h52v66l-26-11l-26 11z" fill="url(#camp-${i})" stroke="#2a130a" stroke-width="4"/>
    <path d="M9 8h42v54l-21-9l-21 9z" fill="none" stroke="#f3cf86" stroke-width="2"/>` +
      lettering(character, 30, 30, 38),
    '0 0 60 76',
  );

/**
 * Both stops have the same colour and only the opacity falls, so the grade glows in the upper
 * middle and fades into the dark ground. The glow's centre, 0.38 of 200, is 76, close to the rays'
 * 78. With `slice` the picture fills a box of another shape and is cropped instead of leaving
 * bars.
 */
const grade = (color: string, i: number) =>
  `<radialGradient id="grade-${i}" cy=".38" r=".72"><stop stop-color="${color}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>` +
  symbol(
    `Hero_BG_${i}`,
    `<path d="M0 0h150v200H0z" fill="#1b120d"/><path d="M0 0h150v200H0z" fill="url(#grade-${i})" opacity=".8"/>
    <path d="${rays(75, 78, 190, 24)}" fill="#fff" opacity=".07"/>`,
    '0 0 150 200',
    ' preserveAspectRatio="xMidYMid slice"',
  );

/**
 * Path data for `count / 2` wedges with gaps as wide as themselves between them. `count` should be
 * even: 5 gives two wedges and one gap of double width. The outer ends are straight, so halfway
 * between its corners a wedge reaches a little less far than `length`.
 */
export function rays(x: number, y: number, length: number, count: number): string {
  const at = (turn: number) => {
    const angle = (turn / count) * 2 * Math.PI;
    return `${(x + length * Math.cos(angle)).toFixed(1)} ${(y + length * Math.sin(angle)).toFixed(1)}`;
  };
  // Wedge `i` goes from turn `2 * i` to the next one, and the turn after that starts the following
  // wedge. With 75 78, length 190 and count 24 a turn is 15 degrees, and the first wedge is `M75
  // 78L265.0 78.0L258.5 127.2z`.
  return Array.from({ length: count / 2 }, (_, i) => `M${x} ${y}L${at(2 * i)}L${at(2 * i + 1)}z`).join('');
}

/**
 * The disc is painted after the wreath and covers its middle.
 */
const medal = ([character, ink]: (typeof MEDALS)[number], i: number) =>
  symbol(
    `rank_${i + 1}`,
    painted('laurels', ink) +
      `<circle cx="256" cy="236" r="122" fill="url(#ink-${ink})" stroke="#2a130a" stroke-width="14"/>
      <circle cx="256" cy="236" r="102" fill="none" stroke="#fff7" stroke-width="6"/>` +
      lettering(character, 256, 234, 168, 'fill="#4a210c"'),
  );

/** A lacquered chest with golden fittings; open it is empty. */
const chest = (lid: string, mouth: string) =>
  `<g stroke="#2a130a" stroke-width="24" stroke-linejoin="round">${lid}
    <path d="M52 ${mouth}h408v226q0 20-20 20H72q-20 0-20-20z" fill="url(#chest)"/>
    <path d="M52 ${mouth}h408v50H52zM104 290h56v188h-56zM352 290h56v188h-56z" fill="url(#ink-gold)" stroke-width="14"/></g>`;

/**
 * Built when the module loads, so `shade` and `chest` have to be defined above it. The lock is
 * drawn after the closed chest, as it lies across the seam at 232. In the open one the dark inside
 * ends at 220, just where the body's edge begins: half of its 24 lies above 232.
 */
const CHESTS = [
  shade('chest', '#e2573f', '#7d1710'),
  symbol(
    'chest',
    chest(
      `<path d="M52 238V150q0-92 92-92h224q92 0 92 92v88z" fill="url(#chest)"/>
      <path d="M104 238V66q24-8 56-8v180zM352 238V58q32 0 56 8v172z" fill="url(#ink-gold)" stroke-width="14"/>
      <path d="M84 150q2-58 60-60" fill="none" stroke="#fff6" stroke-width="12" stroke-linecap="round"/>`,
      '232',
    ) +
      `<path d="M206 208h100v84q0 50-50 50t-50-50z" fill="url(#ink-gold)" stroke="#2a130a" stroke-width="16"/>
      <path d="M256 240a20 20 0 0 1 10 37v30h-20v-30a20 20 0 0 1 10-37z" fill="#2a130a"/>`,
  ),
  symbol(
    'chest_open',
    chest(
      `<path d="M76 40h360l24 150H52z" fill="url(#chest)"/><path d="M100 70h312l22 150H78z" fill="#2a130a" stroke-width="0"/>`,
      '232',
    ),
  ),
];

/**
 * Painted from back to front: the sheet, the lower fold, then the upper flap, whose tip at 300
 * lies over the fold. The seal at 286 covers that tip, so it has to come last.
 */
const LETTER = [
  shade('letter', '#fff7df', '#dcb87c'),
  symbol(
    'letter',
    `<g stroke="#2a130a" stroke-width="22" stroke-linejoin="round" fill="url(#letter)"><path d="M36 112h440v300H36z"/>
      <path d="M36 412l168-158h104l168 158z"/><path d="M36 112h440L256 300z"/></g>
      <circle cx="256" cy="286" r="58" fill="#c8352a" stroke="#2a130a" stroke-width="16"/>` +
      lettering('信', 256, 284, 74, 'fill="#ffe9c0"'),
  ),
];

/**
 * Shift and scale belong together: 96 + 0.625 * 256 is exactly 256, the middle of the circle. The
 * ring reaches 236 + 11 from there and stays inside a picture 512 wide.
 */
const round = ([icon, ink]: [string, Ink], color: string) =>
  `<circle cx="256" cy="256" r="236" fill="${color}" stroke="#f0c470" stroke-width="22"/>
  <circle cx="256" cy="256" r="212" fill="none" stroke="#0005" stroke-width="14"/>
  <g transform="translate(96 96) scale(.625)">${painted(icon, ink)}</g>`;

/**
 * `map` hands `camp`, `grade` and `medal` the index as their second argument, and their ids rest
 * on it. The pictures of `PLAIN` are filled with `currentColor`, so one symbol follows the text
 * colour wherever it is used; `nav` and `city` give `nav_city`.
 */
export const common = (): string[] => [
  ...Object.entries(PLAIN).flatMap(([kind, rows]) =>
    Object.entries(rows).map(([name, icon]) =>
      symbol(`${kind}_${name}`, `<g fill="currentColor">${shape(icon)}</g>`),
    ),
  ),
  ...Object.entries(PAINTED).map(([name, row]) => symbol(name, painted(...row))),
  ...Object.entries(PROFESSIONS).map(([id, row]) => symbol(`zhiye_${id}`, round(row, '#2b1a12'))),
  ...CAMPS.map(camp),
  ...GRADES.map(grade),
  ...MEDALS.map(medal),
  ...CHESTS,
  ...LETTER,
];
