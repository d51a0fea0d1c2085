import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openResults } from '../../battle/watching.ts';
import { giveTables } from '../../config/testing.ts';
import { code } from '../../net/code.ts';
import { SQFINISH_GUIDE_ID_C } from '../../net/requests/login.ts';
import { clock } from '../../platform/clock.ts';
import { type Any, drawn, make, openStage } from '../../platform/testing.ts';
import { Glide } from '../../platform/ui/glide.ts';
import { uiRoot } from '../../platform/ui/root.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { GameLayerManager } from '../../shell/GameLayerManager.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { GuidLeaderManager } from '../../shell/GuidLeaderManager.ts';
import { myFacade, sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { underWay } from '../../shell/underWay.ts';
import { createWindow } from '../../shell/WindowEX.ts';
import { clearLoginOut } from '../../state/clearLoginOut.ts';
import { PanelGetRewardsMediator } from '../info/PanelGetRewardsMediator.ts';
import { PanelInfoLevelUpMediator } from '../info/PanelInfoLevelUpMediator.ts';
import { DGuidLeaderMediator } from './DGuidLeaderMediator.ts';

const hand = { hasHand: '1' };
const words = { hasContent: '1', hasBG: '1' };
const gift = [{ itemType: 10000, itemId: 1001, itemCount: 20 }];
const guide = new DGuidLeaderMediator();
const rewards = new PanelGetRewardsMediator();
const levelUp = new PanelInfoLevelUpMediator();
for (const screen of [guide, rewards, levelUp]) myFacade.instance.registerMediator(screen);

const show = (id: number) => sendNotification(NotificationIDs.ID_OpenGuidLeaderPanel, id);
const tapHand = () => guide.ui.n50.n2.click();
const masked = () => GameLayerManager.gameLayer().maskLayer.childElementCount > 0;
const shown = () => guide.isOpen && GuidLeaderManager.leaderID;

beforeEach(async () => {
  giveTables({
    GuidLeader: [
      { id: 3, nextId: 11, control: 'PanelGetRewardsMediator', ...hand },
      { id: 4, nextId: 5, isOp: 1, ...hand },
      { id: 5, panel: 'DFightMediator', y1: 1000, isCenter: 0, ...hand },
      { id: 10, nextId: 11, time: 9, control: 'Shop.m_list[20].m_btn', ...hand, hasContent: '1' },
      { id: 11, finishId: 10, ...hand },
      { id: 22, nextId: 23, ...hand },
      { id: 23, ...hand },
      { id: 42, isOp: 1, ...hand },
      { id: 201, ...words },
      { id: 263, nextId: 264, ...hand },
      { id: 281, nextId: 282, ...words },
      { id: 282, control: 'NotBuiltYet.m_btn', ...hand },
      { id: 284, nextId: 285, ...words },
      { id: 285, finishId: 281, ...words },
    ],
  });
  await openStage('GuidLeader', 'Info', 'Comp_Common', 'Panel_Info');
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
});

/** A shop whose goods come after it has opened, in a list that scrolls. */
make(`<template id="Shop"><section style="display: grid; height: 600px">
  <ul name="m_list" class="scroll" data-virtual data-row="Shop_Row"></ul></section></template>
<template id="Shop_Row"><li style="height: 200px"><button name="m_btn">买</button></li></template>`);
class Shop extends BaseMediator<Any> {
  static readonly NAME = 'Shop';
  settings = { resGroupName: 'GuidLeader', window: 'Shop' };
}

test('the hand waits until the thing stands still, brings it into view, and leaves with it', async () => {
  const shop = new Shop();
  myFacade.instance.registerMediator(shop);
  const { n50: hand, n54: words, catcher } = guide.ui;
  const visible = () => [hand, words].map(part => part.el.checkVisibility());

  show(10);
  await shop.open();
  await drawn();
  clock.step(600);
  catcher.click();
  expect([shown(), ...visible()]).toEqual([10, false, false]);

  shop.ui.m_list.count = 30;
  await drawn();
  clock.step(50);
  expect(visible()).toEqual([false, false]);
  clock.step(300);
  expect(visible()).toEqual([true, true]);
  const { m_list: goods } = shop.ui;
  const button = goods.row(20).m_btn.getBoundingClientRect();
  for (const around of [hand.el, goods.el].map(el => el.getBoundingClientRect())) {
    expect(around.top).toBeLessThanOrEqual(button.top);
    // a list scrolls by whole pixels
    expect(around.bottom).toBeGreaterThan(button.bottom - 1);
  }

  shop.Show(false);
  clock.step(50);
  expect(visible()).toEqual([false, false]);
  clock.step(3000);
  expect(visible()).toEqual([false, true]);
  catcher.click();
  expect(shown()).toBe(11);
});

test('a tap beside the gifts closes them, as they say, and leads on', () => {
  sendNotification(NotificationIDs.ID_OpenPanelGetRewards, gift);
  show(3);
  clock.step(1000);
  guide.ui.catcher.click();
  expect([shown(), rewards.isOpen]).toEqual([11, false]);
});

test('the hand points at no window that the browser has yet to let grow', () => {
  vi.spyOn(Glide.prototype, 'time', 'set').mockReturnValue();
  sendNotification(NotificationIDs.ID_OpenPanelGetRewards, gift);
  show(3);
  const { el } = guide.ui.n50;
  clock.step(450);
  expect(el.checkVisibility()).toBe(false);
  clock.step(250);
  expect(el.checkVisibility()).toBe(true);
  rewards.Show(false);
});

test('a double tap passes over no words', async () => {
  show(284);
  await userEvent.dblClick(guide.ui.catcher);
  expect(shown()).toBe(285);
});

test('a table without names has coordinates, which keep to the foot of a longer phone', () => {
  show(5);
  const { y, height } = guide.ui.n50;
  expect(y + height / 2).toBe(1000 + uiRoot.height - 1334);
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

test('what begins at a level waits for the end of the battle that brought it', () => {
  openResults.add(3);
  show(285);
  expect(shown()).toBe(false);
  openResults.clear();
  EventMgr.instance.dispatchEventWith(EventType.BattleResultClosed);
  expect(shown()).toBe(285);
});

test('what begins at a level waits until the gifts that came with it are closed', () => {
  for (const news of [
    () => [sendNotification(NotificationIDs.ID_OpenPanelGetRewards, gift), show(281)],
    () => [show(281), sendNotification(NotificationIDs.ID_OpenPanelGetRewards, gift)],
  ]) {
    news();
    expect(shown()).toBe(false);
    rewards.Show(false);
    expect(shown()).toBe(281);
    guide.Show(false);
  }
});

test('the hand asks for more levels only once the first have come', () => {
  show(22);
  underWay.begin(code.CARD_LV_UP_C, null, 'raise', { answers: [code.CARD_LV_UP_C] });
  tapHand();
  expect(shown()).toBe(22);
  underWay.read(code.CARD_LV_UP_C, () => {});
  tapHand();
  expect(shown()).toBe(23);
});

test.each([
  ['ends', 11, () => tapHand()],
  ['is skipped', 10, () => guide.ui.btnTest.click()],
  ['gives way to a later part', 10, () => show(201)],
])('a new level waits until the opening %s: it would lie under the hand', (_, step, act) => {
  const open = vi.spyOn(levelUp, 'open').mockReset();
  show(step);
  sendNotification(NotificationIDs.ID_OpenPanelLevelUp, 9);
  expect(open).not.toHaveBeenCalled();
  act();
  expect(open).toHaveBeenCalledExactlyOnceWith(9);
});

test('a new level that waits goes with the player', () => {
  const open = vi.spyOn(levelUp, 'open').mockReset();
  show(11);
  sendNotification(NotificationIDs.ID_OpenPanelLevelUp, 9);
  clearLoginOut();
  expect(open).not.toHaveBeenCalled();
});

test('a timed step does itself', () => {
  show(10);
  clock.step(8900);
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
  // nothing holds back what others celebrate
  expect([GuidLeaderManager.leading, GuidLeaderManager.isLeader]).toEqual([step === 11, false]);
});
