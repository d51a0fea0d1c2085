import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';

const BEGINNING = 1;

/** What each level of a member's activity brings. */
export class PanelHYRewardMediator extends BaseMediator<'Com_guildhyreward_win'> {
  static readonly NAME = 'PanelHYRewardMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildhyreward_win', forMembers: true } as const;
  on = { [IDs.ID_OpenPanelHYReward]: () => this.open() };

  draw(): void {
    const levels = ConfigProxy.instance.getAllGuildMemActive().filter(({ id }) => id !== BEGINNING);
    this.ui.m_n4.fill(levels, (row, { desc2, award }) => {
      row.m_n4.textContent = desc2;
      fillRewards(row.m_n5, award);
    });
  }
}
