import type { LayoutName } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import type { CellRecord } from './planesBoard.ts';

/** Whether a cell still lies ahead. A run that has begun anew has others, and a step there would be one in the dark. */
function isAhead([, column, event, step]: CellRecord): boolean {
  const { ingPlanesId, PlanesEvent = [] } = MainPlayerData.planesInfo ?? {};
  const cell = PlanesEvent.find(({ planesId }) => planesId === step)?.PlanesEventInfo[column];
  return step - 1 === ingPlanesId && cell?.eventId === event?.eventId && cell?.unitId === event?.unitId;
}

/** What stands on a cell of the river. It closes with its run. Without a record the player can't go there. */
export abstract class CellPopUp<
  N extends LayoutName,
  Body extends CellRecord | undefined,
> extends BaseMediator<N, Body> {
  whileShown = {
    [screenNotes.PanelBattleFieldInnerBattleMediator.REFERSHDATA]: () => {
      if (this.body && !isAhead(this.body)) this.Show(false);
    },
  };
}
