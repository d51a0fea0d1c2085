import type { BattleMode } from '../../state/battleModes.ts';
import type { Battlefield } from './field.ts';

/** Keeps a line of a mode's log, and shows it if the mode is on the screen. */
export function AddBattleLog(_screen: Battlefield, _line: string, _mode: BattleMode): void {}
