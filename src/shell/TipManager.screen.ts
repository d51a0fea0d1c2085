import { beforeAll, expect, test } from 'vitest';
import { clock } from '../platform/clock.ts';
import { openStage } from '../platform/testing.ts';
import { uiRoot } from '../platform/ui/root.ts';
import { TipManager } from './TipManager.ts';

const { Instance: tips } = TipManager;
const shown = () => [...uiRoot.el.children] as HTMLElement[];

beforeAll(() => openStage('Info'));

test('a second tip takes the place of the first and goes when that would have gone', () => {
  tips.ShowFixTip('甲');
  clock.step(1500);
  tips.ShowFixTip('[color=#ff0000]乙');
  expect(shown().map(tip => tip.textContent)).toEqual(['[color=#ff0000]乙']);
  clock.step(900);
  expect(shown()).toHaveLength(0);
});

test('notices run through one after the other, a long one for longer', () => {
  tips.ShowViewTip('短');
  tips.ShowViewTip('很长的公告'.repeat(20));
  const line = shown()[0].querySelector<HTMLElement>('[name="m_n0"]')!;
  const view = line.parentElement!.getBoundingClientRect();
  expect(line.getBoundingClientRect().left).toBeCloseTo(view.right);
  clock.step(1900);
  expect(line.textContent).toBe('短');
  expect(line.getBoundingClientRect().right).toBeLessThan(view.left);
  clock.step(200);
  const time = line.offsetWidth * 10;
  expect(time).toBeGreaterThan(8000);
  clock.step(time - 400);
  expect(shown()).toHaveLength(1);
  clock.step(400);
  expect(shown()).toHaveLength(0);
});

test('of many notices the latest are read, and none by the next player', () => {
  for (let i = 1; i <= 200; i++) tips.ShowViewTip(`公告${i}`);
  const text = () => shown()[0]?.textContent?.trim();
  const read = Array.from({ length: 5 }, () => {
    const notice = text();
    clock.step(2100);
    return notice;
  });
  expect(read).toEqual(['公告1', '公告198', '公告199', '公告200', undefined]);
  tips.ShowViewTip('旧');
  clock.step(1000);
  tips.clear();
  expect(text()).toBeUndefined();
  tips.ShowViewTip('新');
  clock.step(1500);
  expect(text()).toBe('新');
});
