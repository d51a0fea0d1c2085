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

/**
 * A colour mixed with a variable, which older browsers can't do, is worked out wherever that variable is set, and stands
 * there in a variable of its own.
 */
function mixColours(css: string): string {
  let mixed = css;
  for (const mix of new Set(css.match(/color-mix\(in srgb, var\([^)]*\)[^)]*\)/g))) {
    const [variable, name] = mix.match(/var\((.+?)\)/)!;
    const own = `--${mix.replace(/\W+/g, '-')}`;
    const settings = new RegExp(`${name}: ([^;{}]+)`, 'g');
    if (!settings.test(css)) continue;
    mixed = mixed
      .replaceAll(mix, `var(${own})`)
      .replace(
        settings,
        (set, colour) => `${set}; ${own}: ${colour === 'inherit' ? colour : mix.replace(variable, colour)}`,
      );
  }
  return mixed;
}

/** All around a letter. */
const SIDES = ['1 0', '0.7 0.7', '0 1', '-0.7 0.7', '-1 0', '-0.7 -0.7', '0 -1', '0.7 -0.7'];

/** Styles that only newer browsers know, how to tell these, and what the others get. */
const DETOURS = [
  {
    // a text's own colour, mixed with another: one lies on the other, and the text is cut out
    known: 'color: color-mix(in srgb, red, red)',
    style: /-webkit-text-fill-color: color-mix\(in srgb, currentColor (\d+)%, (#\w+)\)/g,
    instead: (_: string, share: string, other: string) =>
      `-webkit-text-fill-color: #0000; text-shadow: none; -webkit-background-clip: text; background-image:
      linear-gradient(color-mix(in srgb, #0000 ${share}%, ${other}) 0 0), linear-gradient(currentColor 0 0)`,
  },
  {
    // a stroke behind its text: `paint-order` came for texts together with light-dark(); before, strokes hide them
    known: 'color: light-dark(red, red)',
    style: /-webkit-text-stroke: (\d+)px ([^;{}]+)/g,
    instead(_: string, width: string, colour: string) {
      const place = (side: string) => side.replace(/\S+/g, part => `${(Number(part) * Number(width)) / 2}px`);
      return `-webkit-text-stroke-width: 0; text-shadow: ${SIDES.map(side => `${place(side)} ${colour}`)}`;
    },
  },
];

export function lower(css: string, filename: string): string {
  let whole = mixColours(css);
  for (const { known, style, instead } of DETOURS)
    whole = whole.replace(
      style,
      (found, ...parts: [string, string]) =>
        `${found}; @supports not (${known}) { ${instead(found, ...parts)} }`,
    );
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

/** Without these a line breaks elsewhere, a corner is square, a list's end doesn't fade or what is out of view is drawn, too: the game is as good. */
const NICETIES =
  /^(text-wrap|outline|paint-order|mask-mode|scrollbar-width|overscroll-behavior|overflow-anchor|animation-timeline|content-visibility|property)\b/;

/** What the oldest browsers would lack of these styles. */
export function tooNew(css: string, filename: string): string[] {
  const old = flatten(
    DETOURS.reduce((rest, { style, instead }) => rest.replace(style, instead), mixColours(css)),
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
