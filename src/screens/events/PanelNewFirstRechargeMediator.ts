import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQACTIVITY_314_INFO, SQACTIVITY_314_REWARD } from '../../net/requests/shop.ts';
import { claim } from '../../parts/claim.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { DUE, paymentGifts, TAKEN, TIERS, UNPAID } from '../../state/logins.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

/** What the first payment brings: a hero at once, and more on the days after it. */
export class PanelNewFirstRechargeMediator extends BaseMediator<'Com_NewFirstR_Main_Win'> {
  static readonly NAME = 'PanelNewFirstRechargeMediator';
  settings = { resGroupName: 'Panel_FirstRecharge', window: 'Com_NewFirstR_Main_Win' } as const;
  on = { [IDs.ID_OpenPanelNewFirstRechargeActivity]: () => this.open() };
  drawOn = [IDs.ID_Activity314Ret];
  private tier = TIERS[0];

  InitUI(): void {
    super.InitUI();
    this.ui.m_list_tag.onChoose = (_, place) => {
      this.tier = TIERS[place];
      this.draw();
    };
    this.ui.m_btn_recharge.onclick = () => {
      this.Show(false);
      sendNotification(IDs.ID_OpenPanelRecharge, 0);
    };
  }

  askServer(): void {
    SQACTIVITY_314_INFO.SendInfo();
  }

  draw(): void {
    const { ui, tier } = this;
    ui.m_list_tag.fill(TIERS, (tab, type) => {
      const gifts = paymentGifts(type);
      tab.title.textContent = `充值${gifts[0]?.minRmb}元`;
      showDot(
        tab,
        gifts.some(({ state }) => state === DUE),
      );
    });
    ui.m_list_tag.selectedIndex = TIERS.indexOf(tier);

    const gifts = paymentGifts(tier);
    const { minRmb, award, state } = gifts[0];
    const hero = award.find(({ itemType }) => itemType === GlobalVas.ItemType_4);
    ui.m_img_hero.url = hero ? portraitOf(hero.itemId, 'large') : '';
    ui.m_lab_hero.textContent = ConfigProxy.instance.getCardDataByID(hero?.itemId ?? 0)?.name ?? '';
    ui.m_lab_sum.textContent = `累计充值${minRmb}元`;
    const { firstPayment } = MainPlayerData;
    Object.assign(ui.m_bar, { max: minRmb, value: Math.min(firstPayment?.rechargeNum ?? 0, minRmb) });
    ui.m_bar.toggleAttribute('data-untold', !firstPayment);
    ui.m_cBought.selectedIndex = Number(state !== UNPAID);
    ui.m_btn_recharge.classList.toggle('primary', !!firstPayment && state === UNPAID);

    ui.m_list_rewards.fill(gifts, (row, { id, day, award, state }) => {
      row.m_lab_title.textContent = `第${day}天可领`;
      row.m_c1.selectedIndex = state;
      fillRewards(row.m_list_items, award, state === TAKEN);
      row.m_btn_get.disabled = state !== DUE;
      showDot(row.m_btn_get, state === DUE);
      row.m_btn_get.onclick = () => claim(SQACTIVITY_314_REWARD.SendInfo(id));
    });
  }
}
