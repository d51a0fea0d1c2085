import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Main } from './main.ts';
import { clock } from './platform/clock.ts';
import { stage } from './platform/stage.ts';
import { SoundManager } from './shell/SoundManager.ts';
import { TimerManager } from './shell/TimerManager.ts';

const place = () => {
  const { left, top, width, height } = stage.el.getBoundingClientRect();
  return [left, top, width, height].map(Math.round);
};

test.each([
  ['1.70 shows the whole design between bars', 400, 680, [9, 0, 382, 680]],
  ['1.76 fills the width', 400, 704, [0, 0, 400, 704]],
  ['2.16 fills the width', 375, 810, [0, 0, 375, 810]],
])('a window ratio of %s', async (_, width, height, box) => {
  await page.viewport(width, height);
  document.body.replaceChildren();
  new Main().initStage();
  expect(place()).toEqual(box);
});

test('a turned phone shows the whole design; a keyboard only takes height', async () => {
  await page.viewport(400, 800);
  new Main().initStage();
  await page.viewport(400, 500);
  await vi.waitFor(() => expect(place()).toEqual([0, 0, 400, 500]));
  await page.viewport(800, 400);
  await vi.waitFor(() => expect(place()).toEqual([288, 0, 225, 400]));
});

test('in the background the game stands still without a sound; its music comes back with the player', () => {
  new Main().initStage();
  const sound = SoundManager.Instance;
  const [play, stop] = [vi.spyOn(sound, 'playBG'), vi.spyOn(sound, 'stopBG')];
  const ticks = vi.fn();
  TimerManager.getInstance().doFrame(1, 0, ticks);
  const turn = (hidden: boolean) => {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden);
    document.dispatchEvent(new Event('visibilitychange'));
    ticks.mockClear();
    clock.step(100);
  };
  turn(true);
  expect([ticks.mock.calls.length, stop.mock.calls.length > 0]).toEqual([0, true]);
  turn(false);
  expect(ticks).toHaveBeenCalled();
  expect(play).not.toHaveBeenCalled();
  sound.currBg = 'mainBG';
  turn(true);
  turn(false);
  expect(play).toHaveBeenCalledWith('mainBG');
});
