/**
 * The order of the folders in `src/`: each stands on those before it. An import of a later one fails the check,
 * but for tests, which may need the whole client.
 */
import { readFileSync } from 'node:fs';
import { join, normalize } from 'node:path/posix';
import { globSync } from 'tinyglobby';

const ORDER = [
  'platform',
  'protocol',
  'config',
  'shell',
  'net',
  'state',
  'battle',
  'replies',
  'parts',
  'screens',
  'mediators.ts',
  'dev',
];

const placeOf = (file: string) => ORDER.indexOf(normalize(file).split('/')[1]);

const wrong = globSync(`src/{${ORDER}}/**/*.ts`, {
  ignore: ['**/*{.test,.screen,testing}.ts'],
}).flatMap(file => {
  const imports = readFileSync(file, 'utf8').matchAll(/\bfrom '(\.[^']+)'/g);
  return [...imports]
    .map(([, path]) => join(file, '..', path))
    .filter(path => path.startsWith('src/'))
    .filter(path => placeOf(path) > placeOf(file) || placeOf(path) < 0)
    .map(path => `${file} imports ${path}`);
});

if (wrong.length) {
  console.error(`Each folder of src/ stands on those before it: ${ORDER.join(' < ')}\n${wrong.join('\n')}`);
  process.exit(1);
}
