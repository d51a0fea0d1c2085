import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { SQGROWN_FUND_INFO_C, SQGROWN_FUND_REWARD_C } from '../../net/requests/shop.ts';
import { buyForMoney } from '../../parts/buyForMoney.ts';
import { claim } from '../../parts/claim.ts';
import { showGoal } from '../../parts/goals.ts';
import { showDot } from '../../shell/dots.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { fundState, goldName } from '../../state/recharge.ts';
import { CLAIMED } from '../../state/tasks.ts';

/** Paid once, it pays back at one level after another. */
export class GrowthFund extends WindowComponent<'Com_Recharge_Fund'> {
  fromTop = this.ui.m_list;

  askServer(): void {
    SQGROWN_FUND_INFO_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const { PlayerInfo, fund } = MainPlayerData;
    const rows = ConfigProxy.instance.getActivityFundDataArr();
    const isBought = !!fund?.isBuyId;
    const total = rows.reduce((sum, { reward }) => sum + (reward[0]?.itemCount ?? 0), 0);
    ui.m_lab_total.textContent = `升级返${total}${goldName()}`;
    ui.m_c1.selectedIndex = Number(isBought);
    ui.m_btn_pay.hidden = !fund;
    // it is sold whole, so that all rows name its price
    const [{ price, goodsId }] = rows;
    ui.m_btn_pay.textContent = replaceStr(textOf('@BuyForMoney'), price);
    ui.m_btn_pay.onclick = () => buyForMoney({ goodsId, price });

    const states = (fund ? rows : []).map(row => ({ row, state: fundState(row) }));
    const isClaimed = ({ state }: (typeof states)[0]) => state === CLAIMED;
    const ordered = [...states.filter(entry => !isClaimed(entry)), ...states.filter(isClaimed)];
    ui.m_list.fill(ordered, (goal, { row: { id, level, reward }, state }) => {
      const title = replaceStr(textOf('@PlayerLevelReached'), level);
      const value = Math.min(PlayerInfo?.level ?? 0, level);
      showGoal(goal, { title, value, max: level, rewards: reward, state, lock: '未达成' }, () => {
        claim(SQGROWN_FUND_REWARD_C.SendInfo(id));
      });
      showDot(goal.btn_get, isBought);
      if (!isBought) goal.btn_get.onclick = () => toast('您还未购买成长基金,不能领取！');
    });
  }
}
