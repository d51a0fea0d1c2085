import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { loadTables, rowsOf } from '../../src/config/store.ts';
import { packTables } from '../data.ts';
import { effects } from './effects.ts';

test('whatever a skill looks like has its picture, and each picture moves', async () => {
  loadTables(await packTables());
  const pictures = effects();
  const styles = readFileSync('resource/ui/Panel_Zhandou.html', 'utf8');
  const named = rowsOf('skills').flatMap(({ attackEffect, hurtEffect }) => [attackEffect, hurtEffect]);
  const moves = [...pictures.matchAll(/data-play="t0:(\S+)/g)].map(([, motion]) => motion);
  const lacking = [
    ...named.filter(name => name && name !== '0' && !pictures.includes(`id="${name}"`)),
    ...moves.filter(motion => !styles.includes(`@keyframes ${motion} `)),
  ];
  expect([...new Set(lacking)]).toEqual([]);
});
