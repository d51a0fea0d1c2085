import type { ItemEntry } from '../../config/parse.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RECEIVED, RewardsWindow } from './RewardsWindow.ts';

/** What the player has just got. */
export class PanelGetRewardsMediator extends RewardsWindow {
  static readonly NAME = 'PanelGetRewardsMediator';
  readonly page = RECEIVED;
  on = {
    [NotificationIDs.ID_OpenPanelGetRewards]: (rewards: ItemEntry[] = []) => this.open(rewards),
    [NotificationIDs.ID_OnLeaderToCloseRewardsPanel]: () => this.Show(false),
  };

  OnDisable(): void {
    super.OnDisable();
    EventMgr.instance.dispatchEventWith(EventType.RewardsClosed);
  }
}
