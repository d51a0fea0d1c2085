import { expect, test } from 'vitest';
import { clock } from '../platform/clock.ts';
import { stage } from '../platform/stage.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { TipManager } from './TipManager.ts';

test('a second tip takes the place of the first and goes when that would have gone', () => {
  stage.open(document.body, () => 'fixedWidth');
  stage.el.append(uiRoot.el);
  TipManager.Instance.ShowFixTip('甲');
  clock.step(1500);
  TipManager.Instance.ShowFixTip('[color=#ff0000]乙', 0xa21212);
  const tips = [...uiRoot.el.children] as HTMLElement[];
  expect(tips.map(tip => [tip.textContent, tip.style.color])).toEqual([
    ['[color=#ff0000]乙', 'rgb(255, 255, 255)'],
  ]);
  clock.step(900);
  expect(uiRoot.el.children).toHaveLength(0);
});
