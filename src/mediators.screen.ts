import { expect, test } from 'vitest';
import { giveTables, giveTexts } from './config/testing.ts';
import { mediators } from './mediators.ts';
import { openStage } from './platform/testing.ts';
import { uiRoot } from './platform/ui/root.ts';
import { BaseMediator } from './shell/BaseMediator.ts';
import { setup, setupWhenGameOpen } from './state/services.ts';

/** Whether a tap on the middle of the window's cross, if it shows one, is for the cross. */
function isCrossFree(el: HTMLElement): boolean {
  const cross = el.querySelector('.close');
  if (!cross?.checkVisibility()) return true;
  const { left, top, width, height } = cross.getBoundingClientRect();
  return document.elementFromPoint(left + width / 2, top + height / 2) === cross;
}

test("nothing lies over a window's cross", async () => {
  const screens = mediators.map(Screen => new Screen()).filter(screen => screen instanceof BaseMediator);
  await openStage(...new Set(['Comp_Common', ...screens.map(({ settings }) => settings.resGroupName)]));
  giveTexts();
  giveTables({});
  setupWhenGameOpen();
  setup();
  const covered = screens.filter(screen => {
    screen.InitUI();
    uiRoot.add(screen.ui);
    const isFree = isCrossFree(screen.ui.el);
    uiRoot.remove(screen.ui);
    return !isFree;
  });
  expect(covered.map(({ uiName }) => uiName)).toEqual([]);
});
