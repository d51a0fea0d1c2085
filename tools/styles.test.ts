import { type DefaultTreeAdapterTypes, parseFragment } from 'parse5';
import { expect, test } from 'vitest';
import { checkStyles, type Layout } from './styles.ts';

const layout = (owner: string, html: string, switches = ''): Layout => ({
  owner,
  root: parseFragment(html).childNodes[0] as DefaultTreeAdapterTypes.Element,
  switches,
});
const layouts = new Map([
  [
    'Win',
    layout('Shop', '<section><b></b><div data-com="Box" name="box"></div><ul data-row="Box"></ul></section>'),
  ],
  ['Box', layout('Items', '<p class="box"><i><b name="count"></b></i></p>', 'state:1')],
]);

test.each([
  ['.Win > b {}', true],
  ['.Win b {}', false],
  ['.Win { &.pop { b { color: red } } }', false],
  ['.Win .Box { width: 1px }', true],
  ['.Win .Box > i {}', false],
  ['.Win li, .Win [name="count"] {}', false],
  ['.Win:has(.Box b) {}', true],
  ['[state="2"] > b {}', true],
  ['.Win [state="2"] i::before {}', false],
  ['@keyframes shake {}', false],
  ['.Win { width: 2cqw; text-wrap: balance; mask: none }', true],
  ['.Win { --tint: red; color: color-mix(in srgb, var(--tint), #fff) }', true],
  ['.Win { color: color-mix(in srgb, var(--tint), #fff) }', false],
  ['.Win { height: 2lh }', false],
  ['.Win:has(> b:empty) {}', false],
  ['@starting-style { .Win {} }', false],
])('a package that says %s is let through: %s', (css, isFine) => {
  const styles = [
    { owner: 'Items', css: '@keyframes shake {}' },
    {
      owner: 'Shop',
      css: css.replaceAll('{}', '{ color: red }').replace('shake { color: red }', 'shake {}'),
    },
  ];
  const check = () => checkStyles(layouts, styles);
  if (isFine) expect(check).not.toThrow();
  else expect(check).toThrow('Shop: ');
});
