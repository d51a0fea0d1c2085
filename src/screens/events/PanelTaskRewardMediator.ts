import type { ItemEntry } from '../../config/parse.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { PREVIEW, RewardsWindow } from '../info/RewardsWindow.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [screenNotes.PanelTaskRewardMediator.ID_OpenPanelTaskReward]: ItemEntry[];
  }
}

/** What a box of the task window holds. */
export class PanelTaskRewardMediator extends RewardsWindow {
  static readonly NAME = 'PanelTaskRewardMediator';
  readonly page = PREVIEW;
  on = {
    [screenNotes.PanelTaskRewardMediator.ID_OpenPanelTaskReward]: (rewards: ItemEntry[]) =>
      this.open(rewards),
  };
}
