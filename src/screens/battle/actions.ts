import type { BattleInfo_Action } from '../../../generated/protocol/Battle_pb.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import type { Battlefield, FightCard } from './field.ts';

/** Brings a mode's fighters up to date after an action, and shows it if the mode is on the screen. */
export function showActionEffect(_screen: Battlefield, _action: BattleInfo_Action, _mode: BattleMode): void {}

/** Takes a card's floating texts and running effects away. */
export function clearAllbuffContent(_card: FightCard): void {}
