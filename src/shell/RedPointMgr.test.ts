import { expect, test, vi } from 'vitest';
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
