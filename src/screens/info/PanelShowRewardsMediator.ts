import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { PREVIEW, RewardsWindow } from './RewardsWindow.ts';
import type { Reward } from './rewardList.ts';

/** What the player would get. */
export class PanelShowRewardsMediator extends RewardsWindow {
  static readonly NAME = 'PanelShowRewardsMediator';
  readonly page = PREVIEW;
  on = { [NotificationIDs.ID_OpenPanelShowRewards]: (rewards: Reward[]) => this.open(rewards) };
}
