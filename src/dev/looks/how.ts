/** What brings a screen into view, for the tables beside this file. */
import { clearFightOf } from '../../battle/modes.ts';
import { FightDataManager } from '../../battle/replay/FightDataManager.ts';
import { getItemArrFromCostOrDrop, shownItems } from '../../config/parse.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import { stage } from '../../platform/stage.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { modeNumbers } from '../../state/battleModes.ts';

export type Show = () => unknown;
/** A row is a name and what shows it. */
export type Looks = Record<string, Show>;

/** What a look has asked to open. */
export const sent = new Set<string>();
export const send: typeof sendNotification = (note, ...body) => {
  sent.add(note);
  sendNotification(note, ...body);
};

/** What the next look must not find changed. */
export const afterwards: (() => void)[] = [];

/** Without their results, which would open over what is shown next. */
export function endBattles(): void {
  GamePrecedure.Instance.updating.clear();
  FightDataManager.Instance.clear();
  for (const mode of modeNumbers) clearFightOf(mode);
}

export const open = (note: string, body?: unknown) => () => send(note, body);
export const inTurn = (first: Show, second: Show) => async () => {
  await first();
  await second();
};
export const overLogin = (note: string, body?: unknown) =>
  inTurn(open(IDs.ID_OpenPanelLogin), open(note, body));

export const PRIZES =
  '10000_1001_200 10000_1002_56000 30000_20005_2 60000_20501_1 70000_5_1 40000_40312_1 30000_120501_30 ' +
  '30000_20004_5 10000_1014_120000 30000_21003_1 30000_20031_4 40000_40117_1 30000_130503_10 90000_145_1';
export const prizes = (from: number, to: number) =>
  getItemArrFromCostOrDrop(PRIZES.split(' ').slice(from, to).join());

/** Prizes as the server sends them. */
export const spoils = (from: number, to: number) => ({ ShowItems: shownItems(prizes(from, to)) });

export const openCity = inTurn(open(IDs.ID_OpenPanelActivityBarPanel), open(IDs.ID_OpenMainCityPanel));

/** What is seen under this name; of several the one that lies on top. */
export const seen = (name: string) =>
  [...stage.el.querySelectorAll<HTMLElement>(`[name="${name}"]`)].findLast(el => el.checkVisibility());

/** Taps it, once it is there. */
export const tap = (name: string) => async () => {
  await until(() => seen(name));
  seen(name)!.click();
};

/** Taps a tab of the window that is open; with several, `within` says which. */
export const tapTab =
  (index: number, within = '') =>
  async () => {
    const tabs = () => stage.el.querySelectorAll<HTMLElement>(`${within} .tabs > *`);
    await until(() => tabs().length > index);
    tabs()[index].click();
  };

/** Taps the one of many that says so. */
export const tapNamed = (selector: string, text: string) => async () => {
  const one = () =>
    [...stage.el.querySelectorAll<HTMLElement>(selector)].find(el => el.textContent?.includes(text));
  await until(one);
  one()!.click();
};

/**
 * Lets the game's time run until something is so: ahead of the world's at first, then beside it, or the game would give
 * up an answer that a busy machine is slow to send.
 */
export async function until(condition: () => unknown, ahead = 50): Promise<void> {
  for (let tries = 0; tries < 600; tries++) {
    if (condition()) return;
    const isHasty = tries < ahead;
    clock.step(isHasty ? 100 : 25);
    await new Promise(resolve => setTimeout(resolve, isHasty ? 5 : 25));
  }
  throw new Error(`never: ${condition}`);
}
