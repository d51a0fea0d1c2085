import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MILESTONE } from '../../state/milestones.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';

/** What so many beaten guards are worth. */
export class PanelSpaceCopyPassRewardMediator extends BaseMediator<'Com_SpaceCopy_Win_Reward'> {
  static readonly NAME = 'PanelSpaceCopyPassRewardMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Reward' } as const;
  on = { [IDs.ID_OpenPanelSpaceCopyRewardView]: () => this.open() };
  drawOn = [IDs.ID_SpaceCopyDataUpdate];

  OnEnable(): void {
    const due = SpaceCopyService.instance
      .getRewardList()
      .findIndex(({ state }) => state !== MILESTONE.CLAIMED);
    this.ui.m_list.scrollToRow(Math.max(0, due));
  }

  draw(): void {
    const { killMonsterAmount: kills } = SpaceCopyService.instance;
    this.ui.m_list.fill(
      SpaceCopyService.instance.getRewardList(),
      (row, { config: { id, monsterNum, prize }, state }) => {
        const isReached = kills >= monsterNum;
        const isDue = isReached && state === MILESTONE.CLAIMABLE;
        row.m_title.textContent = `击败${Math.min(kills, monsterNum)}/${monsterNum}守卫`;
        fillRewards(row.m_items, prize, isReached && !isDue);
        row.m_state.selectedIndex = isDue ? 0 : 1;
        row.m_btn_get.textContent = isDue ? '可领取' : isReached ? '已领取' : '尚未达成';
        row.m_btn_get.classList.toggle('primary', isDue);
        row.m_btn_get.disabled = !isDue;
        showDot(row.m_btn_get, isDue);
        row.m_btn_get.onclick = () => SpaceCopyService.instance.net_getReward(id);
      },
      ({ config }) => config.id,
    );
  }
}
