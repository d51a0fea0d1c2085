import { GamePrecedure } from '../../../net/GamePrecedure.ts';
import { SQACTIVITY_202_REWARD_C, SQACTIVITY202_SIGNIN_INFO_C } from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { showReward } from '../../../parts/rewards.ts';
import { showDot } from '../../../shell/dots.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { CLAIMABLE } from '../../../state/tasks.ts';
import { signDays } from '../../../state/welfare.ts';

/** The days of the month, each with a gift for who has come so often. */
export class SignIn extends WindowComponent<'Com_FuLi_Sign'> {
  askServer(): void {
    SQACTIVITY202_SIGNIN_INFO_C.SendInfo();
  }

  draw(): void {
    const today = new Date(GamePrecedure.Instance.GetServerTime() * 1000);
    this.ui.m_list_sign.fill(signDays(MainPlayerData.signIn, today), (cell, { day, reward, state }) => {
      showReward(cell.m_item, reward[0]);
      cell.m_lab_day.textContent = `第${day}天`;
      cell.m_c1.selectedIndex = state;
      showDot(cell, state === CLAIMABLE);
      cell.onclick = null;
      if (state !== CLAIMABLE) return;
      // the whole of it calls
      cell.m_item.onclick = null;
      cell.onclick = () => claim(SQACTIVITY_202_REWARD_C.SendInfo(), () => this.askServer());
    });
  }
}
