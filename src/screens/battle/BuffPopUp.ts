import { ofEachMode } from '../../battle/modes.ts';
import type { LayoutName } from '../../platform/ui/component.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { BattleMode } from '../../state/battleModes.ts';
import { InfoPopUp } from '../info/InfoPopUp.ts';

/** A window about those who fight. It follows their battle, and closes with it. */
export abstract class BuffPopUp<N extends LayoutName, Body> extends InfoPopUp<N, Body> {
  abstract readonly mode: BattleMode;
  drawOn = [NotificationIDs.ID_UpdateFightBuff];
  whileShown = ofEachMode('ID_OpenFightOverPanel', mode => {
    if (mode === this.mode) this.Show(false);
  });
}
