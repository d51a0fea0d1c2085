import type { ItemEntry } from '../../config/parse.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { PREVIEW, RewardsWindow } from './RewardsWindow.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelShowRewards]: ItemEntry[];
  }
}

/** What the player would get. */
export class PanelShowRewardsMediator extends RewardsWindow {
  static readonly NAME = 'PanelShowRewardsMediator';
  readonly page = PREVIEW;
  on = { [NotificationIDs.ID_OpenPanelShowRewards]: (rewards: ItemEntry[]) => this.open(rewards) };
}
