import type { Mediator } from '../platform/facade.ts';
import { GamePrecedure, type ReplayFlag } from '../shell/GamePrecedure.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { type BattleMode, battleModes, endingOf } from '../state/battleModes.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';

type PerMode =
  | 'ID_StartBattle'
  | 'ID_resetAllCharacter'
  | 'ID_onShowActionEffect'
  | 'ID_AddBattleLog'
  | 'ID_OpenFightOverPanel';

/** `noteOf('ID_AddBattleLog', 3)` is `ID_AddBattleLogDaily`. */
export const noteOf = (note: PerMode, mode: BattleMode) =>
  NotificationIDs[`${note}${battleModes[mode].word}`];

export const flagOf = (mode: BattleMode): ReplayFlag => `_update${battleModes[mode].word}Battle`;
export const driverOf = (mode: BattleMode) => GamePrecedure.Instance.drivers[flagOf(mode)];

/** What the screen shows of a mode: fighters by their place, and the lines of its log. */
export const fightersOf = (mode: BattleMode) => MainPlayerData[`fightPlayerArr${endingOf(mode)}`];
export const logOf = (mode: BattleMode) => MainPlayerData[`fightLogArr${endingOf(mode)}`];
export const clearFightOf = (mode: BattleMode) => MainPlayerData[`clearFightArr${endingOf(mode)}`]();

/** The mode that the battle screen shows; none while another screen has taken its place. */
export function shownBattle(): number | undefined {
  type BattleScreen = Mediator & { panelType: number; isOnShow: boolean };
  const screen = myFacade.instance.retrieveMediator<BattleScreen>('DFightMediator');
  return screen?.isOnShow ? screen.panelType : undefined;
}
