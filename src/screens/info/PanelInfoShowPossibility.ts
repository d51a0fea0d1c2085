import type { ItemEntry } from '../../config/parse.ts';
import { showReward } from '../../parts/rewards.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { desc } from '../../state/order.ts';
import { InfoPopUp } from './InfoPopUp.ts';

interface Chance {
  item: ItemEntry;
  /** they sum up to 1 */
  possibility: number;
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelInfoPossibility]: Chance[];
  }
}

/** What a draw may bring, the most probable first. */
export class PanelInfoShowPossibility extends InfoPopUp<'Com_Info_Win_Show_Possibility', Chance[]> {
  static readonly NAME = 'PanelInfoShowPossibility';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Show_Possibility' } as const;
  on = { [NotificationIDs.ID_OpenPanelInfoPossibility]: (chances: Chance[]) => this.open(chances) };

  draw(): void {
    if (!this.body.length) return;
    this.ui.list.clear();
    this.ui.list.fill([...this.body].sort(desc(({ possibility }) => possibility)), (row, chance) => {
      showReward(row.item, chance.item);
      row.item.lab_count.textContent = '';
      row.lab_possibility.textContent = `${(100 * chance.possibility).toFixed(3)}%`;
    });
  }
}
