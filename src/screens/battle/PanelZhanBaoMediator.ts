import { ofEachMode } from '../../battle/modes.ts';
import { modeText } from '../../battle/modeTexts.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { Battle, type BattleMode } from '../../state/battleModes.ts';
import { InfoPopUp } from '../info/InfoPopUp.ts';
import { addLine, showLog } from './battleLog.ts';

/** Most reports are called like the result. */
const titleOf = (mode: BattleMode) => (mode === Battle.LADDER ? '跨服战' : modeText(mode, 'result'));

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenFightZhanBaoPanel]: BattleMode;
  }
}

/** A battle in words, to be read in peace while it goes on. */
export class PanelZhanBaoMediator extends InfoPopUp<'zhanbao_win', BattleMode> {
  static readonly NAME = 'PanelZhanBaoMediator';
  settings = { resGroupName: 'Panel_Zhandou', window: 'zhanbao_win' } as const;
  on = { [NotificationIDs.ID_OpenFightZhanBaoPanel]: (mode: BattleMode) => this.open(mode) };
  whileShown = ofEachMode('ID_AddBattleLog', (mode, line) => {
    // none is taken off while the player reads
    if (mode === this.body) addLine(this.ui.m_list, line, Number.POSITIVE_INFINITY);
  });

  draw(): void {
    this.title = titleOf(this.body);
    showLog(this.ui.m_list, this.body);
  }
}
