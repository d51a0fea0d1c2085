import type { BaseMediator } from './BaseMediator.ts';
import { MaskBG } from './MaskBG.ts';
import { myFacade } from './myFacade.ts';
import type { ScreenName } from './screens.ts';
import type { WindowEX } from './WindowEX.ts';

/** The windows that are open or opening, by the name of their screen; none while its package still loads. */
const windows = new Map<string, WindowEX | undefined>();

/** These close with the others at a logout only. */
const STAYING: ScreenName[] = [
  'PanelInfoConfirmMediator',
  'DGuidLeaderMediator',
  'PanelJuQingMediator',
  'PanelInfoLevelUpMediator',
];

/** These also open with the answer to what the player has asked for on a page that he has left since. */
const NEWS: ScreenName[] = [...STAYING, 'PanelGetRewardsMediator', 'PanelGetNewCardResultMediaor'];

export const mayOpenAnywhere = (name: string) => NEWS.some(one => one === name);

export function addWindowEx(name: string, window?: WindowEX): void {
  if (!windows.get(name)) windows.set(name, window);
}

export function getWindowEx(name: ScreenName): WindowEX | undefined {
  return windows.get(name);
}

/** Whether any window shows. None does on a page whose package could not be loaded. */
export function hasWindow(): boolean {
  return [...windows.values()].some(Boolean);
}

export function removeWindowEx(name: string): void {
  MaskBG.closeWindowBG(name);
  windows.delete(name);
}

/** Whether a finger would touch it, and nothing that lies over it. */
export function canBeTapped(el: HTMLElement): boolean {
  const { x, y, width, height } = el.getBoundingClientRect();
  return el.contains(document.elementFromPoint(x + width / 2, y + height / 2));
}

const openScreens = () =>
  [...windows.keys()].map(name => myFacade.instance.retrieveMediator<BaseMediator>(name));

/** Taps the cross of the topmost window for the player, if he could do it himself. Answers whether he could. */
export function closeTopWindow(): boolean {
  const crosses = openScreens().map(screen => screen?.uiBtnClose);
  const cross = crosses.findLast(cross => cross && canBeTapped(cross));
  cross?.click();
  return !!cross;
}

/** The page on which the player is: a number that grows whenever he goes to another. */
export const page = { now: 0 };

export function CloseAllWindowEx(spare?: ScreenName, staying = STAYING): void {
  page.now++;
  for (const name of [...windows.keys()]) {
    if (name === spare || staying.some(one => one === name)) continue;
    myFacade.instance.retrieveMediator<BaseMediator>(name)?.Show(false);
    windows.delete(name);
  }
}

/** For a player who has lost his guild. */
export function closeMembersWindows(): void {
  for (const screen of openScreens()) if (screen?.settings.forMembers) screen.Show(false);
}
