import type { ItemEntry } from '../../config/parse.ts';
import { clock } from '../../platform/clock.ts';
import { EventMgr, EventType } from '../../shell/EventMgr.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RECEIVED, RewardsWindow } from './RewardsWindow.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelGetRewards]: ItemEntry[];
  }
}

/** What the player has just got. What comes while he reads waits until he has closed it. */
export class PanelGetRewardsMediator extends RewardsWindow {
  static readonly NAME = 'PanelGetRewardsMediator';
  readonly page = RECEIVED;
  on = {
    [NotificationIDs.ID_OpenPanelGetRewards]: (rewards: ItemEntry[] = []) => {
      if (this.isOpen) this.waiting.push(rewards);
      else this.open(rewards);
    },
    [NotificationIDs.ID_OnLeaderToCloseRewardsPanel]: () => this.Show(false),
    [NotificationIDs.ID_OpenPanelLogin]: () => {
      this.waiting = [];
    },
  };
  private waiting: ItemEntry[][] = [];

  OnDisable(): void {
    super.OnDisable();
    if (this.waiting.length) clock.onNextFrame(this.showNext);
    else EventMgr.instance.dispatchEventWith(EventType.RewardsClosed);
  }

  private readonly showNext = () => {
    const next = this.isOpen ? undefined : this.waiting.shift();
    if (next) this.open(next);
  };
}
