import { GamePrecedure, type ReplayFlag } from '../net/GamePrecedure.ts';
import type { Mediator } from '../platform/facade.ts';
import type { Handlers } from '../shell/brings.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { type BattleMode, battleModes, endingOf, modeNumbers, type ShownMode } from '../state/battleModes.ts';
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

/** A handler for a note, whatever mode it comes from. */
export const ofEachMode = <Body>(note: PerMode, handle: (mode: BattleMode, body: Body) => void): Handlers =>
  Object.fromEntries(modeNumbers.map(mode => [noteOf(note, mode), (body: Body) => handle(mode, body)]));

export const flagOf = (mode: BattleMode): ReplayFlag => `_update${battleModes[mode].word}Battle`;
export const driverOf = (mode: BattleMode) => GamePrecedure.Instance.drivers[flagOf(mode)];

/** What the screen shows of a mode: fighters by their place, and the lines of its log. */
export const fightersOf = (mode: BattleMode) => MainPlayerData[`fightPlayerArr${endingOf(mode)}`];
export const logOf = (mode: BattleMode) => MainPlayerData[`fightLogArr${endingOf(mode)}`];
export const clearFightOf = (mode: BattleMode) => MainPlayerData[`clearFightArr${endingOf(mode)}`]();

/** What the battle screen shows; nothing while another screen has taken its place. */
export function shownBattle(): ShownMode | undefined {
  type BattleScreen = Mediator & { panelType: ShownMode; isOnShow: boolean };
  const screen = myFacade.instance.retrieveMediator<BattleScreen>('DFightMediator');
  return screen?.isOnShow ? screen.panelType : undefined;
}
