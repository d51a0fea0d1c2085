/**
 * The oldest browsers that the game runs on, and how styles reach them: written for today's, and lowered on their way to
 * the page, in development as in the build. What can't be lowered the generator refuses.
 */
import { transform } from 'lightningcss';
import { features } from 'web-features';

/** README names them, and static/browser.js turns away who has an older one. */
const CHROMIUM = 105;
const SAFARI = 16;

/** As Vite wants it: for scripts, and for the page's own sheet. */
export const target = [`chrome${CHROMIUM}`, `safari${SAFARI}`, `ios${SAFARI}`];

const targets = { chrome: CHROMIUM << 16, safari: SAFARI << 16, ios_saf: SAFARI << 16 };
const flatten = (css: string, filename: string) =>
  transform({ filename, code: Buffer.from(css), targets }).code.toString();

/** A mixed colour: its parts, and the share of one of them. */
const MIX = /color-mix\(in srgb, ([\w-]+(?:\([\w-]+\))?)(?: (\d+)%)?, (#\w+)(?: (\d+)%)?\)/g;
const larger = (_: string, one: string, share = '50', other: string, rest = `${100 - Number(share)}`) =>
  Number(rest) > 50 ? other : one;

/** All around a letter. */
const SIDES = ['1 0', '0.7 0.7', '0 1', '-0.7 0.7', '-1 0', '-0.7 -0.7', '0 -1', '0.7 -0.7'];

/** What lightningcss has no older words for: the styles concerned, and what browsers get that don't know it. */
const DETOURS = [
  {
    // a mixture that only the element knows: the part that there is more of
    known: 'color: color-mix(in srgb, red, red)',
    style: /[\w-]+:[^;{}]*color-mix\([^;{}]*/g,
    instead: (style: string) => style.replace(MIX, larger),
  },
  {
    // a stroke behind its text: `paint-order` came for texts together with light-dark(); before, strokes hide them
    known: 'color: light-dark(red, red)',
    style: /-webkit-text-stroke:[^;{}]*/g,
    instead(style: string) {
      const [, width, colour] = style.match(/(\d+)px (.+)/)!;
      const shadows = SIDES.map(
        side => `${side.replace(/\S+/g, part => `${(Number(part) * Number(width)) / 2}px`)} ${colour}`,
      );
      return `-webkit-text-stroke-width: 0; text-shadow: ${shadows}`;
    },
  },
];

export function lower(css: string, filename: string): string {
  let whole = css;
  for (const { known, style, instead } of DETOURS)
    whole = whole.replace(style, found => `${found}; @supports not (${known}) { ${instead(found)} }`);
  return flatten(whole, filename);
}

/** The versions that brought each part of the language. */
const support = new Map(
  Object.values(features).flatMap(feature =>
    'status' in feature ? Object.entries(feature.status.by_compat_key ?? {}) : [],
  ),
);
/** by name: linear() is css.types.easing-function.linear-function */
const functions = new Map(
  [...support.keys()]
    .filter(key => key.startsWith('css.types.'))
    .map(key => [key.replace(/.*\.|-function$/g, ''), key]),
);

function isNew(key: string): boolean {
  const known = support.get(key)?.support;
  const isIn = (since = 'none', oldest: number) => Number(since.replace('≤', '')) <= oldest;
  return known !== undefined && !(isIn(known.chrome, CHROMIUM) && isIn(known.safari, SAFARI));
}

/** Without these a line breaks elsewhere, a corner is square or a list's end doesn't fade: the game is as good. */
const NICETIES =
  /^(text-wrap|outline|paint-order|mask-mode|scrollbar-width|overscroll-behavior|overflow-anchor|animation-timeline|property)\b/;

/** What the oldest browsers would lack of these styles. */
export function tooNew(css: string, filename: string): string[] {
  const old = flatten(
    DETOURS.reduce((rest, { style, instead }) => rest.replace(style, instead), css),
    filename,
  );
  const keys = [
    ...[...old.matchAll(/^ *@([\w-]+)/gm)].map(([, rule]) => `css.at-rules.${rule}`),
    ...[...old.matchAll(/::?([\w-]+)(?=[^;{}]*\{)/g)].map(([, name]) => `css.selectors.${name}`),
    ...[...old.matchAll(/^ *([\w-]+): (.*);$/gm)]
      // lightningcss adds the older name
      .filter(([, property]) => !old.includes(`-webkit-${property}:`))
      .flatMap(([, property, value]) => [
        `css.properties.${property}`,
        ...(value.match(/[\w-]+/g) ?? []).map(word => `css.properties.${property}.${word}`),
        ...[...value.matchAll(/([\w-]+)\(/g)].map(([, name]) => functions.get(name) ?? ''),
        ...[...value.matchAll(/\d([a-z]+)\b/g)].map(([, unit]) => `css.types.length.${unit}`),
      ]),
  ];
  const names = keys.filter(isNew).map(key => key.replace(/^css\.[\w-]+\./, ''));
  return [...new Set(names)].filter(name => !NICETIES.test(name));
}
