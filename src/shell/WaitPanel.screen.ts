import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Main } from '../main.ts';
import { clock } from '../platform/clock.ts';
import { Mediator, type Notification } from '../platform/facade.ts';
import { GameLayerManager } from './GameLayerManager.ts';
import { GlobalVas } from './GlobalVas.ts';
import { myFacade } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { hideWaitPanel, showWaitPanel } from './WaitPanel.ts';

const told: unknown[] = [];
const panel = () => document.querySelector('.wait-panel');

class Player extends Mediator {
  listNotificationInterests = () => [NotificationIDs.ID_ErrorCode];
  handleNotification = ({ body }: Notification) => void told.push(body);
}

beforeAll(() => {
  new Main().initStage();
  myFacade.instance.registerMediator(new Player('Player'));
});
beforeEach(() => {
  told.length = 0;
});

test('the panel takes every touch and gives up ten seconds after it was last shown', () => {
  hideWaitPanel();
  showWaitPanel();
  expect(panel()!.textContent).toBe('请稍后...');
  expect(panel()!.contains(document.elementFromPoint(innerWidth / 2, innerHeight / 4))).toBe(true);
  clock.step(6000);
  showWaitPanel('重连中....');
  expect(panel()!.textContent).toBe('重连中....');
  clock.step(9900);
  expect([told.length, GlobalVas.isWaiting]).toEqual([0, true]);
  clock.step(200);
  expect(told).toEqual(['通信时间过长，您的网络不稳定！']);
  expect([panel(), GlobalVas.isWaiting]).toEqual([null, false]);
});

test('an answered wait ends with nothing', () => {
  showWaitPanel();
  hideWaitPanel();
  clock.step(20_000);
  expect(told).toHaveLength(0);
});

test('who goes on tapping while he waits does not begin what lies there afterwards', async () => {
  const buy = document.createElement('button');
  buy.style.cssText = 'position:absolute;left:300px;top:300px;width:100px;height:100px';
  buy.onclick = vi.fn();
  GameLayerManager.gameLayer().maskLayer.append(buy);
  showWaitPanel();
  // his first tap was long ago
  await new Promise(done => setTimeout(done, 700));
  const [at, around] = [buy, panel()!].map(el => el.getBoundingClientRect());
  const position = { x: at.x + at.width / 2 - around.x, y: at.y + at.height / 2 - around.y };
  await userEvent.click(panel()!, { position });
  hideWaitPanel();
  await userEvent.click(buy);
  expect(buy.onclick).not.toHaveBeenCalled();
});
