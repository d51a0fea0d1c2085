import { logOf } from '../../battle/modes.ts';
import { type BattleMode, IDLE } from '../../state/battleModes.ts';
import type { Battlefield } from './field.ts';

/** More lines than this only stand in the battle report. */
const LINES = 50;

type Log = Battlefield['ui']['m_log'];

export function addLine(log: Log, line: string, most = LINES): void {
  log.add(({ m_text }) => {
    m_text.text = line;
  });
  while (log.count > most) log.takeFirst();
}

/** Keeps a line of a mode's log, and shows it if the mode is on the screen. */
export function AddBattleLog(screen: Battlefield, line: string, mode: BattleMode): void {
  logOf(mode).push(line);
  if (screen.isOnShow && screen.panelType === mode) addLine(screen.ui.m_log, line);
}

/** Shows the latest lines that a mode's log holds. */
export function showLog(log: Log, mode: BattleMode): void {
  log.clear();
  for (const line of logOf(mode).slice(-LINES)) addLine(log, line);
}

/** Catches up with a battle that has played on while the player was elsewhere. */
export function updateFightLogByTime({ ui, panelType }: Battlefield): void {
  if (panelType !== IDLE) showLog(ui.m_log, panelType);
}
