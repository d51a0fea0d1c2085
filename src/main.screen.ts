import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { Main } from './main.ts';
import { stage } from './platform/stage.ts';

test.each([
  ['1.70 shows the whole design between bars', 400, 680, { left: 9, top: 0, width: 382, height: 680 }],
  ['1.76 fills the width', 400, 704, { left: 0, top: 0, width: 400, height: 704 }],
  ['2.16 fills the width', 375, 810, { left: 0, top: 0, width: 375, height: 810 }],
])('a window ratio of %s', async (_, width, height, box) => {
  await page.viewport(width, height);
  document.body.replaceChildren();
  new Main().initStage();
  const { left, top, right, bottom } = stage.el.getBoundingClientRect();
  const rounded = [left, top, right - left, bottom - top].map(Math.round);
  expect(rounded).toEqual(Object.values(box));
});
