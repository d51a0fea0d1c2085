import { expect, test } from 'vitest';
import { arrange, type Box, overlap } from './arrange.ts';

const words = { height: 200 };
const inside = ({ x, y, width, height }: Box, stage: { width: number; height: number }) =>
  x >= 0 && y >= 0 && x + width <= stage.width && y + height <= stage.height;

test.each([
  ['an icon', 90, 110],
  ['a building', 260, 290],
  ['a row', 700, 180],
])('%s can be pointed at anywhere, on a phone of any length, and nothing covers it', (_, width, height) => {
  const wrong: string[] = [];
  for (const stage of [1334, 1624].map(height => ({ width: 750, height })))
    for (let x = 0; x + width <= stage.width; x += 20)
      for (let y = 0; y + height <= stage.height; y += 20)
        for (const hasHand of [true, false]) {
          const thing = { x, y, width, height };
          const { finger, words: text, skip } = arrange(stage, thing, words, hasHand);
          const others = [text, skip, ...(hasHand ? [finger] : [])] as Box[];
          const clash = others.some((box, i) =>
            [thing, ...others.slice(0, i)].some(other => overlap(box, other)),
          );
          if (clash || !others.every(box => inside(box, stage)))
            wrong.push(`${stage.height}: ${x}, ${y} ${hasHand}`);
        }
  expect(wrong).toEqual([]);
});
