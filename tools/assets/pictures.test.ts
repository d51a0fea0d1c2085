import { readFileSync } from 'node:fs';
import { parse } from 'node:path';
import { globSync } from 'tinyglobby';
import { expect, test } from 'vitest';

const SCREENS = '{resource/ui/*.html,src/{parts,screens}/**/!(*.screen|*.test).ts}';
const SHEETS = '{resource,generated/site/resource}/ui/*.html';
const FILES = 'generated/site/resource/assets/image/*';

function found(files: string, pattern: RegExp): { name: string; file: string }[] {
  return globSync(files).flatMap(file => {
    const text = readFileSync(file, 'utf8').replace(/\$\{RES\}/g, 'ui://Res_Common/');
    return [...text.matchAll(pattern)].map(([, name]) => ({ name, file: parse(file).name }));
  });
}

test('every picture that a layout or a screen names has been drawn', () => {
  const drawn = [
    ...found(SHEETS, /<symbol id="([^"]+)/g).map(({ name, file }) => `ui://${file}/${name}`),
    ...globSync(FILES).map(file => parse(file).name),
  ];
  const named = [
    ...found(SCREENS, /(ui:\/\/\w+\/\w+)["'`]/g),
    ...found(SCREENS, /<ui-pic[^>]* src="(\w+)"/g),
  ];
  expect(named.filter(({ name }) => !drawn.includes(name))).toEqual([]);
});
