import type { BattleInfo_Action, BattleInfo_Character } from '../../generated/protocol/Battle_pb.ts';
import { GamePrecedure, type ReplayFlag } from '../net/GamePrecedure.ts';
import type { Handlers } from '../shell/brings.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { findScreen } from '../shell/screens.ts';
import { type BattleMode, battleModes, endingOf, modeNumbers, type ShownMode } from '../state/battleModes.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

/** What the replays tell, by notes that each mode has of its own. */
interface PerMode {
  ID_StartBattle: undefined;
  ID_resetAllCharacter: BattleInfo_Character[];
  ID_onShowActionEffect: BattleInfo_Action;
  ID_AddBattleLog: string;
  ID_OpenFightOverPanel: unknown[];
}
type Note = keyof PerMode;
type Of<N extends Note> = `${N}${(typeof battleModes)[BattleMode]['word']}`;
type BattleNotes = { [N in Note as Of<N>]: PerMode[N] };

declare module '../shell/brings.ts' {
  interface Brings extends BattleNotes {}
}

/** `noteOf('ID_AddBattleLog', 3)` is `ID_AddBattleLogDaily`. */
export const noteOf = <N extends Note>(note: N, mode: BattleMode) =>
  NotificationIDs[`${note}${battleModes[mode].word}` as Of<N>];

/** A handler for a note, whatever mode it comes from. */
export const ofEachMode = <N extends Note>(
  note: N,
  handle: (mode: BattleMode, body: PerMode[N]) => void,
): Handlers =>
  Object.fromEntries(modeNumbers.map(mode => [noteOf(note, mode), (body: PerMode[N]) => handle(mode, body)]));

export const flagOf = (mode: BattleMode): ReplayFlag => `_update${battleModes[mode].word}Battle`;
export const driverOf = (mode: BattleMode) => GamePrecedure.Instance.drivers[flagOf(mode)];

/** What the screen shows of a mode: fighters by their place, and the lines of its log. */
export const fightersOf = (mode: BattleMode) => MainPlayerData[`fightPlayerArr${endingOf(mode)}`];
export const logOf = (mode: BattleMode) => MainPlayerData[`fightLogArr${endingOf(mode)}`];
export const clearFightOf = (mode: BattleMode) => MainPlayerData[`clearFightArr${endingOf(mode)}`]();

/** What the battle screen shows; nothing while another screen has taken its place. */
export function shownBattle(): ShownMode | undefined {
  const screen = findScreen('DFightMediator');
  return screen?.isOnShow ? screen.panelType : undefined;
}
