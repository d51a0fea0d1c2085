import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { type BattleMode, IDLE } from '../state/battleModes.ts';
import { shownBattle } from './modes.ts';
import { battleOf } from './replay/FightDataManager.ts';

/** the battles whose result stands open */
export const openResults = new Set<BattleMode>();

/** The battlefield that the player looks at; none while it shows the idle fight. */
function watched(): BattleMode | undefined {
  const mode = shownBattle();
  return mode === IDLE ? undefined : mode;
}

/** The battle that he looks at is over: nothing moves there any more. */
export function isOver(): boolean {
  const mode = watched();
  return mode !== undefined && !battleOf(mode);
}

/** The server tells what a battle brings before its first blow; the player is to learn it from the result. */
export const isUndecided = (): boolean => openResults.size > 0 || (watched() !== undefined && !isOver());

/** Returns to the battle of this mode that still waits; only without one does another start, which would be lost. */
export function resumeOr(mode: BattleMode, start: () => void): void {
  if (battleOf(mode)) sendNotification(NotificationIDs.ID_OpenFightPanelByFast, mode);
  else start();
}

/** Shows on the button that does so whether there is anything that it can lead to now. */
export function showWay(button: HTMLElement, mode: BattleMode, canStart: boolean): void {
  button.classList.toggle('grayed', !canStart && !battleOf(mode));
}
