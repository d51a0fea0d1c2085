/**
 * How to bring each screen into view, for `npm run look`, which takes a picture of every one. The tables in `looks/`,
 * found by themselves, name what shows it. Not part of the built client.
 */

import { mediators } from '../mediators.ts';
import { clock } from '../platform/clock.ts';
import { stage } from '../platform/stage.ts';
import { isMoving } from '../platform/tween.ts';
import { CITY } from '../screens/main/pages.ts';
import { BaseMediator } from '../shell/BaseMediator.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { findScreen } from '../shell/screens.ts';
import { TipManager } from '../shell/TipManager.ts';
import { hideWaitPanel } from '../shell/WaitPanel.ts';
import { CloseAllWindowEx, getWindowEx } from '../shell/windows.ts';
import { afterwards, endBattles, type Looks, sent, until } from './looks/how.ts';

const tables = import.meta.glob<Looks>(['./looks/*.ts', '!./looks/how.ts'], {
  eager: true,
  import: 'default',
});

/** All but those of the login are taken of "demo", who has something of everything. */
export const looks = Object.entries(tables)
  .flatMap(([file, table]) =>
    Object.entries(table).map(([name, show]) => ({ name, show, early: file.endsWith('/login.ts') })),
  )
  .sort((one, other) => Number(other.early) - Number(one.early));

/** The client is ready once it would let a player in. */
export const ready = () => until(() => getWindowEx('PanelLoginMainMediator'));

export async function signIn(account: string): Promise<void> {
  sendNotification(IDs.ID_OpenPanelLogin);
  await ready();
  stage.el.querySelector<HTMLInputElement>('[name="input_box"]')!.value = account;
  const agree = stage.el.querySelector<HTMLInputElement>('.Login_Win_Main [name="btn_agree"]')!;
  if (!agree.checked) agree.click();
  stage.el.querySelector<HTMLElement>('[name="btn_start"]')!.click();
  await until(() => getWindowEx('PanelMainCityMediator'));
}

/** Windows, bars, toasts and whatever else is shown. */
const standing = () => [...stage.el.querySelectorAll(':scope > *, .layer > *, .ui-root > *')];

const SOON = 500;

/** The game's time goes on by itself again. */
export const run = () => {
  clock.byHand = false;
};

/** Moves the game's time on. */
export const step = (ms: number) => clock.step(ms);

/** What the game's clock plays has just begun, or will soon; the whole of a celebration would be too long to wait. */
const begins = ({ playState, currentTime }: Animation) =>
  playState === 'paused' && Math.abs(Number(currentTime)) < 1000;

/** Lets all come to rest that a screen opens with, and what follows soon. A battle never does. */
export async function settle(name: string): Promise<void> {
  await until(() => !document.querySelector('[data-asks]'));
  // the server lets one run across the screen at any time
  if (name !== 'notice') TipManager.Instance.clear();
  clock.step(1000);
  for (let tries = 0; tries < 30; tries++) {
    if (!isMoving(SOON) && !document.getAnimations().some(begins)) break;
    clock.step(100);
  }
  for (const movement of document.getAnimations()) {
    const ends = Number.isFinite(movement.effect?.getComputedTiming().endTime);
    // not those that a list's scrolling or the game's clock moves
    if (ends && movement.playState === 'running' && movement.timeline === document.timeline)
      movement.finish();
  }
}

/** Scrolls long lists to their end. Answers whether there are any. */
export function goToEnd(): boolean {
  const lists = [...stage.el.querySelectorAll('.scroll:not([data-covered] *)')].filter(
    ({ scrollHeight, clientHeight }) => scrollHeight > clientHeight,
  );
  for (const list of lists) list.scrollTop = list.scrollHeight;
  return lists.length > 0;
}

/** Brings a screen into view, just before its opening movement. Fails if it doesn't come. */
export async function take(name: string): Promise<void> {
  for (const undo of afterwards.splice(0)) undo();
  endBattles();
  CloseAllWindowEx();
  const bottomBar = findScreen('PanelMainTogglePageMediator')!;
  if (bottomBar.ui) bottomBar.m_index = CITY;
  findScreen('PanelLoadingMediator')!.Show(false);
  findScreen('PanelInfoConfirmMediator')!.Show(false);
  findScreen('PanelInfoLevelUpMediator')!.Show(false);
  sendNotification(IDs.ID_CloseGuidLeaderPanel);
  hideWaitPanel();
  document.getElementById('board')?.remove();
  clock.step(1000);
  const before = new Set(standing());
  sent.clear();
  await looks.find(look => look.name === name)!.show();
  const screens = mediators.map(({ NAME }) => findScreen(NAME)).filter(one => one instanceof BaseMediator);
  // files and answers take the world's time, not the game's
  for (let tries = 0; tries < 1000; tries++) {
    const loading = screens.some(({ isOpen, ui }) => isOpen && !ui?.onStage);
    const waiting = GlobalVas.isWaiting && name !== 'wait';
    const missing = [...sent].filter(note => {
      const hearing = screens.filter(({ on }) => note in on);
      return hearing.length && !hearing.some(({ ui }) => ui?.onStage);
    });
    if (!loading && !waiting && !missing.length && standing().some(el => !before.has(el))) return;
    await new Promise(resolve => setTimeout(resolve, 10));
  }
  throw new Error('it has not opened');
}
