import type { ItemEntry } from '../../config/parse.ts';
import { OneByOne } from '../../parts/OneByOne.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RECEIVED, RewardsWindow } from './RewardsWindow.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelGetRewards]: ItemEntry[];
  }
}

/** What the player has just got. */
export class PanelGetRewardsMediator extends RewardsWindow {
  static readonly NAME = 'PanelGetRewardsMediator';
  readonly page = RECEIVED;
  on = {
    // some replies come without any, such as that to a transfer of souls
    [NotificationIDs.ID_OpenPanelGetRewards]: (rewards: ItemEntry[] = []) => {
      if (rewards.length) this.won.show(rewards);
    },
    [NotificationIDs.ID_OnLeaderToCloseRewardsPanel]: () => this.Show(false),
  };
  private readonly won = new OneByOne(this);

  OnDisable(): void {
    super.OnDisable();
    if (!this.won.next()) EventMgr.instance.dispatchEventWith(EventType.RewardsClosed);
  }
}
