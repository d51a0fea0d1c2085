import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { HelpProxy } from '../config/HelpProxy.ts';
import { Main } from '../main.ts';
import { clock } from '../platform/clock.ts';
import { resources } from '../platform/resources.ts';
import { stage } from '../platform/stage.ts';
import { tap } from '../platform/testing.ts';
import type { Ui } from '../platform/ui/component.ts';
import { BaseMediator, type Settings } from './BaseMediator.ts';
import { GlobalVas } from './GlobalVas.ts';
import { GuidLeaderManager } from './GuidLeaderManager.ts';
import { myFacade, sendNotification } from './myFacade.ts';
import { NotificationIDs } from './NotificationIDs.ts';
import { TestSimpleCommand } from './TestSimpleCommand.ts';
import { WindowEnumType } from './WindowType.ts';
import { CloseAllWindowEx, getWindowEx } from './windows.ts';

declare module '../platform/ui/layouts.ts' {
  interface Layouts {
    Try_Window: { m_n0: Ui<'Comp_Frame'>; m_btn: HTMLButtonElement };
  }
}

const LAYOUT = `
  <template id="Comp_Frame" data-controllers="cClickSpace">
    <div><button name="btnHelp">?</button><button name="btnClose" class="close">x</button></div>
  </template>
  <template id="Try_Window">
    <section>
      <div name="m_n0" data-com="Comp_Frame" data-controllers="cClickSpace:1" data-help="HelpRune"></div>
      <button name="m_btn" style="height: 200px">use</button>
      <ul style="height: 50px; overflow: auto"><li style="height: 500px"></li></ul>
    </section>
  </template>`;

const { POP, BAR } = WindowEnumType;
let log: string[] = [];

/** A screen that tells what it does. Its notifications begin with its name. */
class Trial extends BaseMediator<'Try_Window', string> {
  static readonly NAME: string = 'Trial';
  settings: Settings<'Try_Window'> = {
    resGroupName: 'Try',
    window: 'Try_Window',
    type: POP,
    hasPanelAnimation: true,
  };
  on = { [`${this.uiName} open`]: (body: string) => this.open(body) };
  whileShown = { [`${this.uiName} update`]: () => log.push('update') };
  drawOn = [`${this.uiName} news`];
  draw(): void {
    log.push('draw');
  }
  OnEnable(): void {
    log.push(`enable ${this.body}`);
  }
  OnDisable(): void {
    log.push('disable');
  }
  AddRed(): void {
    log.push('red');
  }
}
class Other extends Trial {
  static readonly NAME = 'Other';
}
/** one that stays when all windows are closed */
class Story extends Trial {
  static readonly NAME = 'PanelJuQingMediator';
}
class Bar extends Trial {
  static readonly NAME = 'Bar';
  settings = { resGroupName: 'Try', window: 'Try_Window', type: BAR, hasPanelAnimation: false } as const;
}
class Guide extends BaseMediator<'Try_Window', string> {
  static readonly NAME = 'Guide';
  settings = { resGroupName: 'Try', window: 'Try_Window' } as const;
  readonly steps: unknown[] = [];
  on = { [NotificationIDs.ID_OpenGuidLeaderPanel]: (step?: number) => this.steps.push(step) };
}

const [trial, other, story, bar, guide] = [new Trial(), new Other(), new Story(), new Bar(), new Guide()];
const screens = [trial, other, story, bar, guide];
const shown = (screen: Trial) => screen.ui?.onStage ?? false;
const mask = () => document.querySelector<HTMLElement>('.mask');
/** what a finger on this point of the stage would touch */
const touched = (x: number, y: number) => {
  const box = stage.el.getBoundingClientRect();
  return document.elementFromPoint(box.left + x * stage.scale, box.top + y * stage.scale) as HTMLElement;
};

beforeAll(() => {
  new Main().initStage();
  for (const screen of screens) myFacade.instance.registerMediator(screen);
});
beforeEach(() => {
  log = [];
});
afterEach(() => {
  for (const screen of screens) screen.Show(false);
  clock.step(600);
});

test('a window whose files fail to load stays closed and says so; the next try opens it, once', async () => {
  const file = { name: 'Try', type: 'text' as const, url: `data:text/html,${encodeURIComponent(LAYOUT)}` };
  resources.addConfig({ groups: [{ name: 'Try', keys: 'Try' }], resources: [file] }, '');
  const fetch = vi.spyOn(window, 'fetch').mockRejectedValueOnce(new Error('offline'));
  sendNotification('Trial open', 'a');
  sendNotification('Trial open', 'b');
  await vi.waitFor(() => expect(document.querySelectorAll('.toast')).toHaveLength(1));
  expect(shown(trial)).toBe(false);
  sendNotification('Trial open', 'c');
  sendNotification('Trial open', 'd');
  // the player goes elsewhere before this one is there
  sendNotification('Other open', 'e');
  other.Show(false);
  await vi.waitFor(() => expect(shown(trial)).toBe(true));
  expect(log).toEqual(['draw', 'enable d', 'red']);
  expect(fetch).toHaveBeenCalledTimes(2);
  expect(shown(other)).toBe(false);
});

test('a pop-up grows for half a second; only then does a tap beside it close it', () => {
  trial.open('x');
  expect(shown(trial)).toBe(true);
  clock.step(450);
  expect(touched(375, 20)).toBe(mask());
  mask()!.click();
  expect(trial.ui.onStage && trial.ui.scale).toBeGreaterThan(0.5);
  clock.step(100);
  const box = trial.ui.el.getBoundingClientRect();
  const root = stage.el.getBoundingClientRect();
  expect(box.left + box.right).toBeCloseTo(root.left + root.right, 0);
  expect(box.top + box.bottom).toBeCloseTo(root.top + root.bottom, 0);
  log = [];
  mask()!.click();
  expect(mask()).toBeNull();
  expect(log).toEqual(['disable']);
  // while it shrinks a second tap must not press what is on it
  clock.step(100);
  expect(shown(trial)).toBe(true);
  expect(trial.ui.el.contains(touched(375, 667))).toBe(false);
  clock.step(450);
  expect(shown(trial)).toBe(false);
});

test('a window that opens again, even while it still closes, shows its lists from the top', () => {
  trial.open('x');
  const list = trial.ui.el.querySelector('ul')!;
  for (const pause of [100, 600]) {
    list.scrollTop = 40;
    trial.Show(false);
    clock.step(pause);
    trial.open('y');
    expect(list.scrollTop).toBe(0);
  }
});

test('a double tap closes one window, not also the one below', async () => {
  other.open('x');
  trial.open('x');
  clock.step(600);
  const tapBeside = () => tap(stage.el, 0, 10 - stage.el.getBoundingClientRect().height / 2);
  await tapBeside();
  await tapBeside();
  clock.step(600);
  expect([shown(trial), shown(other)]).toEqual([false, true]);
  await vi.waitFor(async () => {
    await tapBeside();
    clock.step(600);
    expect(shown(other)).toBe(false);
  });
});

test('a window has its cross back as soon as the one above closes', () => {
  const isCovered = () => other.ui.el.hasAttribute('data-covered');
  other.open('x');
  trial.open('x');
  expect(isCovered()).toBe(true);
  trial.Show(false);
  expect(isCovered()).toBe(false);
  trial.open('x');
  expect(isCovered()).toBe(true);
});

test("a phone's back key closes the topmost window; with none open, only its second press leaves", async () => {
  const back = async () => {
    const told = new Promise(done => addEventListener('popstate', done, { once: true }));
    history.back();
    await told;
    clock.step(600);
    return [shown(trial), shown(other), !!history.state];
  };
  document.body.click();
  trial.open('below');
  other.open('above');
  clock.step(600);
  expect(await back()).toEqual([true, false, true]);
  expect(await back()).toEqual([false, false, true]);
  expect(await back()).toEqual([false, false, false]);
  document.body.click();
  expect(history.state).toBeTruthy();
});

test("a layout's frame says that a tap beside the window leaves it open; its buttons help and close", () => {
  trial.open('x');
  const help = vi.spyOn(myFacade.instance, 'sendNotification').mockImplementation(() => {});
  HelpProxy.instance.HelpRune = ['珍宝'];
  trial.ui.m_n0.btnHelp.click();
  expect(help.mock.lastCall).toEqual([NotificationIDs.ID_OpenHelpPanel, [['珍宝'], false]]);
  help.mockRestore();
  trial.ui.maskClose = false;
  trial.open('x');
  clock.step(600);
  mask()!.click();
  expect(mask()).not.toBeNull();
  trial.ui.m_n0.btnClose.click();
  clock.step(600);
  expect(shown(trial)).toBe(false);
  log = [];
  trial.ui.m_n0.btnClose.click();
  expect(log).toEqual([]);
  trial.ui.maskClose = true;
});

test('the first tap beside a field only ends the writing, the next one closes the window', () => {
  trial.open('x');
  clock.step(600);
  const field = trial.ui.el.appendChild(document.createElement('input'));
  field.focus();
  const tap = () => {
    mask()!.dispatchEvent(new PointerEvent('pointerdown'));
    mask()!.click();
    clock.step(600);
    return [document.activeElement === field, shown(trial)];
  };
  expect([tap(), tap()]).toEqual([
    [false, true],
    [false, false],
  ]);
  field.remove();
});

test('closed while it opens, a window shrinks from where it is', () => {
  trial.open('x');
  clock.step(260);
  const width = () => trial.ui.el.getBoundingClientRect().width;
  const before = width();
  expect(before).toBeLessThan(0.9 * trial.ui.width * stage.scale);
  trial.Show(false);
  expect(width()).toBeCloseTo(before, -1);
  clock.step(450);
  expect(width()).toBeLessThan(before / 3);
});

test('opened again while it closes, a window stays', () => {
  trial.open('x');
  clock.step(600);
  trial.Show(false);
  clock.step(300);
  trial.open('x');
  clock.step(1000);
  expect(shown(trial)).toBe(true);
  expect(trial.ui).toMatchObject({ scale: 1, alpha: 1 });
  mask()!.click();
  clock.step(600);
  expect(shown(trial)).toBe(false);
  expect(mask()).toBeNull();
});

test.each([0, 1, 2, 3, 4, 5, 6, 7])(
  'animation %i brings a window into its place and takes it off the stage',
  type => {
    trial.open('x');
    Object.assign(trial.ui, { winOpenType: type, winCloseType: type });
    const [opened, closed] = [vi.fn(), vi.fn()];
    trial.ui.doPanelShowAnimation(opened);
    expect(opened).toHaveBeenCalledTimes(type ? 0 : 1);
    clock.step(520);
    expect(opened).toHaveBeenCalledTimes(1);
    expect(trial.ui).toMatchObject({ x: 0, y: 0, scale: 1, alpha: 1, onStage: true });
    trial.ui.doPanelHideAnimation(closed);
    clock.step(520);
    expect(closed).toHaveBeenCalledTimes(1);
    expect(shown(trial)).toBe(false);
    Object.assign(trial.ui, { winOpenType: 1, winCloseType: 1 });
  },
);

test('closing all windows spares the named one, the dialogs that must stay, and the bars', () => {
  for (const screen of [trial, other, story, bar]) screen.open('x');
  CloseAllWindowEx('Other' as never);
  clock.step(600);
  expect([trial, other, story, bar].map(shown)).toEqual([false, true, true, true]);
  expect(getWindowEx('Trial' as never)).toBeUndefined();
  expect(getWindowEx('Other' as never)).toBe(other.ui);
  bar.Show(false);
  expect(shown(bar)).toBe(false);
});

test("the guide's waiting step opens with its window", () => {
  const steps: Record<number, { id: number; panel: string; nextId: number }> = {
    7: { id: 7, panel: 'Other', nextId: 8 },
    8: { id: 8, panel: 'Trial', nextId: 0 },
  };
  vi.spyOn(ConfigProxy.instance, 'getGuidLeaderByID').mockImplementation(id => steps[Number(id)] as never);
  GuidLeaderManager.leaderID = 7;
  GuidLeaderManager.getNextLeadID(8);
  other.open('x');
  clock.step(600);
  expect(guide.steps).toEqual([]);
  trial.open('x');
  clock.step(400);
  expect(guide.steps).toEqual([]);
  clock.step(200);
  expect(guide.steps).toEqual([8]);
  // a tap beside the window must not take it from under the guide's hand; one that only waits holds nobody
  GuidLeaderManager.getNextLeadID(8);
  for (const leading of [true, false]) {
    GuidLeaderManager.leading = leading;
    for (const each of document.querySelectorAll<HTMLElement>('.mask')) each.click();
    clock.step(600);
    expect(shown(trial)).toBe(leading);
  }
  GuidLeaderManager.getNextLeadID(0);
});

test('a screen hears some notifications always, others only while it is shown', () => {
  sendNotification('Trial update');
  expect(log).toEqual([]);
  sendNotification('Trial open', 'x');
  sendNotification('Trial update');
  expect(log).toEqual(['draw', 'enable x', 'red', 'update']);
});

test('news that come together draw an open window once, and none that has closed meanwhile', () => {
  trial.open('x');
  log = [];
  for (let i = 0; i < 200; i++) sendNotification('Trial news');
  expect(log).toEqual([]);
  clock.step();
  expect(log).toEqual(['draw', 'red']);
  sendNotification('Trial news');
  trial.Show(false);
  clock.step();
  expect(log).toEqual(['draw', 'red', 'disable']);
});

test.each([NotificationIDs.ID_Refused, NotificationIDs.ID_UpdateHPAssembleFinish])(
  '%s frees the buttons that wait for an answer',
  async name => {
    await trial.open('x');
    log = [];
    sendNotification(name as string);
    clock.step(20);
    expect(log).toEqual(['draw', 'red']);
  },
);

test('the load command tells its screen to open, once, whether or not the files came', async () => {
  const load = (resGroupName: string) =>
    sendNotification(TestSimpleCommand.test, { resGroupName, callbackStr: 'Trial open' });
  load('nothing of that name');
  expect(GlobalVas.isWaiting).toBe(true);
  await vi.waitFor(() => expect(log).toEqual(['draw', 'enable undefined', 'red']));
  expect(GlobalVas.isWaiting).toBe(false);
});
