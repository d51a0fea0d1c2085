import { SQACTIVITY_212_AWARD, SQACTIVITY_212_INFO } from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { fillRewards, showReward } from '../../../parts/rewards.ts';
import { showDot } from '../../../shell/dots.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { CLAIMABLE } from '../../../state/tasks.ts';
import { everyonesGoals } from '../../../state/welfare.ts';

/** The more the players of the server buy together, the more everybody gets. */
export class Everyone extends WindowComponent<'Com_FuLi_Everyones'> {
  fromTop = this.ui.m_list;

  askServer(): void {
    SQACTIVITY_212_INFO.SendInfo();
  }

  draw(): void {
    const bought = MainPlayerData.everyone?.buyNum ?? 0;
    this.ui.m_list.fill(everyonesGoals(), (row, goal) => {
      const { id, param, reward1, reward2, state, isReached, hasFree, hasHigh } = goal;
      row.m_lab_title.textContent = `全服购买数量达到${param}可领取`;
      row.m_lab_count.textContent = `${bought}/${param}`;
      Object.assign(row.m_bar, { max: param, value: bought });
      row.m_cOpen.selectedIndex = Number(isReached);
      row.state.selectedIndex = state;
      showReward(row.m_item_free, reward1[0], hasFree);
      fillRewards(row.m_list_items, reward2, hasHigh);
      row.m_btn_get.disabled = state !== CLAIMABLE;
      showDot(row.m_btn_get, state === CLAIMABLE);
      row.m_btn_get.onclick = () => claim(SQACTIVITY_212_AWARD.SendInfo(id), SQACTIVITY_212_INFO.SendInfo);
    });
  }
}
