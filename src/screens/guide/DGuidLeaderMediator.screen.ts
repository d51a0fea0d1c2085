import { beforeEach, expect, test, vi } from 'vitest';
import { giveTables } from '../../config/testing.ts';
import { SQFINISH_GUIDE_ID_C } from '../../net/requests/login.ts';
import { clock } from '../../platform/clock.ts';
import { openStage } from '../../platform/testing.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { myFacade, sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { createWindow } from '../../shell/WindowEX.ts';
import { DGuidLeaderMediator } from './DGuidLeaderMediator.ts';

const hand = { hasHand: '1' };
const words = { hasContent: '1', hasBG: '1' };
const guide = new DGuidLeaderMediator();
myFacade.instance.registerMediator(guide);

const show = (id: number) => sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, id);
const tapHand = () => guide.ui.n50.n2.click();
const masked = () => GameLayerManager.gameLayer().maskLayer.childElementCount > 0;
const shown = () => guide.isOpen && GuidLeaderManager.leaderID;

beforeEach(async () => {
  giveTables({
    GuidLeader: [
      { id: 4, nextId: 5, isOp: 1, ...hand },
      { id: 5, panel: 'DFightMediator', y1: 1000, isCenter: 0, ...hand },
      { id: 10, nextId: 11, time: 3, ...hand },
      { id: 11, finishId: 10, ...hand },
      { id: 42, isOp: 1, ...hand },
      { id: 263, nextId: 264, ...hand },
      { id: 285, finishId: 281, ...words },
    ],
  });
  await openStage('GuidLeader', 'Info');
  GlobalVas.isJoinGame = true;
  sendNotification(NotificationIDs.ID_CloseGuidLeaderPanel);
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(SQFINISH_GUIDE_ID_C, 'SendInfo').mockReset();
});

test('taps beside the hand are held off, and all until the window of the next step has opened', () => {
  show(4);
  expect(document.elementFromPoint(300, 300)).toBe(guide.ui.catcher);
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  tapHand();
  expect([shown(), masked()]).toEqual([false, true]);
  const window = createWindow('GuideLayer');
  window.name = 'DFightMediator';
  window.doPanelShowAnimation();
  expect([shown(), masked()]).toEqual([5, false]);
  expect(guide.ui.n50.y).toBe(1000 + uiRoot.height - 1334);
});

test('a refusal, a question and the last step leave the screen to the player', () => {
  vi.spyOn(myFacade.instance, 'hears').mockReturnValue(true);
  for (const note of [NotificationIDs.ID_ErrorCode, NotificationIDs.ID_OpenInfoConfirmPanel]) {
    show(4);
    tapHand();
    expect(masked()).toBe(true);
    sendNotification(note, '元宝不足');
    expect([masked(), GuidLeaderManager.nextLeadID]).toEqual([false, 5]);
  }
  show(42);
  tapHand();
  expect([shown(), masked()]).toEqual([false, false]);
});

test('a timed step does itself', () => {
  show(10);
  clock.step(2900);
  expect(shown()).toBe(10);
  clock.step(200);
  expect(shown()).toBe(11);
});

test.each([
  ['an opening step as it shows', 11, () => {}, 10],
  ['a later part at its end', 285, () => guide.ui.catcher.click(), 281],
  ['a skipped opening', 10, () => guide.ui.btnTest.click(), 110],
  ['a skipped part', 263, () => guide.ui.btnTest.click(), 261],
])('the server is told of %s', (_, step, act, told) => {
  show(step);
  act();
  expect(SQFINISH_GUIDE_ID_C.SendInfo).toHaveBeenCalledExactlyOnceWith(told);
  expect(GuidLeaderManager.leading).toBe(step === 11);
});
