import { expect, test, vi } from 'vitest';
import { clock } from '../platform/clock.ts';
import { Countdown } from '../platform/ui/elements.ts';
import { myFacade } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { RedPointMgr } from './RedPointMgr.ts';
import { RedType } from './RedType.ts';

test('the lists of the server add to what is lit; only changes of our own are announced once', () => {
  const sent = vi.spyOn(myFacade.instance, 'sendNotification');
  const dots = new RedPointMgr();
  const announces = (act: () => void) => {
    sent.mockClear();
    act();
    return sent.mock.calls.filter(([name]) => name === NotificationIDs.ID_UpdateRedPoint).length;
  };
  expect(announces(() => dots.setRedPoint(29))).toBe(1);
  expect(announces(() => dots.setRedPoint(29))).toBe(0);
  expect(announces(() => dots.getRedPoint({ redType: [1, 7] }))).toBe(1);
  expect(announces(() => dots.getRedPoint({ redType: [] }))).toBe(1);
  expect([1, 7, 29].every(kind => dots.isRedPoint(kind))).toBe(true);
  expect(announces(() => dots.getRedPointPushRedInfo({ redType: 1 }))).toBe(1);
  expect(announces(() => dots.onClearRedPointByRedType(1))).toBe(1);
  expect(announces(() => dots.onClearRedPointByRedType(1))).toBe(0);
  expect(dots.isRedPoints([1, RedType.RED_MAIL])).toBe(false);
  expect(dots.isRedPoints([1, 29])).toBe(true);
  dots.clear();
  expect(dots.isRedPoints([7, 29])).toBe(false);
});

test('dots that follow from what is known are worked out once for many news, and announced when one changes', () => {
  const sent = vi.spyOn(myFacade.instance, 'sendNotification').mockClear();
  const dots = new RedPointMgr();
  const isDue = vi.fn(() => waits);
  let waits = true;
  dots.rules = [
    [1, isDue],
    [
      2,
      () => {
        throw new Error('a row that fails');
      },
    ],
    [3, () => waits],
  ];
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const after = (news: number) => {
    for (let i = 0; i < news; i++) dots.renew();
    clock.step();
    return [dots.isRedPoint(1), dots.isRedPoint(3), isDue.mock.calls.length, sent.mock.calls.length];
  };
  expect([after(3), after(1)]).toEqual([
    [true, true, 1, 1],
    [true, true, 2, 1],
  ]);
  waits = false;
  expect(after(1)).toEqual([false, false, 3, 2]);
});

test('what becomes due by time alone lights up without any news, also when the clock leaps', () => {
  const now = vi.spyOn(Countdown, 'now').mockReturnValue(100);
  const dots = new RedPointMgr();
  const isDue = vi.fn(() => 4000);
  dots.rules = [[1, isDue]];
  dots.renew();
  clock.step(60_000);
  expect([dots.isRedPoint(1), isDue.mock.calls.length]).toEqual([false, 1]);
  now.mockReturnValue(4000);
  clock.step(1000);
  expect(dots.isRedPoint(1)).toBe(true);
  dots.clear();
});
