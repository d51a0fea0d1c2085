import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { ActivityMediator, ActivityTabs } from '../../parts/ActivityTabs.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { RECHARGE } from '../../state/activities.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { goldName } from '../../state/recharge.ts';
import { GrowthFund } from './GrowthFund.ts';
import { MonthCards } from './MonthCards.ts';
import { Products } from './Products.ts';
import { VipLevels } from './VipLevels.ts';

/** the tab's place: where one pays */
const PRODUCTS = 0;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the tab */
    [NotificationIDs.ID_OpenPanelRecharge]: number | undefined;
  }
}

/** What can be had for money, and what it brings. */
export class PanelRechargeMediator extends ActivityMediator<'Com_Recharge_Win_Main'> {
  static readonly NAME = 'PanelRechargeMediator';
  settings = {
    resGroupName: 'Panel_Recharge',
    window: 'Com_Recharge_Win_Main',
    type: WindowEnumType.FULL,
  } as const;
  on = {
    [NotificationIDs.ID_OpenPanelRecharge]: (tab?: number) => this.open(tab),
    [NotificationIDs.ID_ClosePanelRecharge]: () => this.Show(false),
  };
  drawOn = [
    NotificationIDs.ID_UpdateHPPlayerInfoSync,
    NotificationIDs.ID_UpdateShopItem,
    NotificationIDs.ID_HPMonthCardInfoRet,
    NotificationIDs.ID_HPYearCardInfoRet,
    NotificationIDs.ID_HPFundRet,
    NotificationIDs.ID_VIPGiftBuySuccess,
  ];

  InitUI(): void {
    super.InitUI();
    const { m_list_nav, m_comp_page_recharge, m_comp_page_vip, m_comp_page_month_card, m_comp_page_fund } =
      this.ui;
    const pay = () => this.open(PRODUCTS);
    this.tabs = new ActivityTabs(m_list_nav, RECHARGE, {
      2: { icon: 'chongzhi', page: new Products(m_comp_page_recharge) },
      3: { icon: 'tequan', page: new VipLevels(m_comp_page_vip), dots: [RedType.Red_Vip_Gift] },
      4: {
        icon: 'yueka',
        page: new MonthCards(m_comp_page_month_card, pay),
        dots: [RedType.RED_MONTH_CARD],
      },
      6: { icon: 'jijin', page: new GrowthFund(m_comp_page_fund), dots: [RedType.RED_FUND] },
    });
    // also while nothing is for sale
    this.tabs.index = PRODUCTS;
  }

  draw(): void {
    super.draw();
    this.drawLevel();
  }

  private drawLevel(): void {
    const { VipLevel = 0, vipExp = 0 } = MainPlayerData.PlayerInfo ?? {};
    const next = ConfigProxy.instance.getVipPriViLegeData(VipLevel + 1);
    const { m_lab_vip_level, m_progress_vip, m_lab_need_recharge, m_lab_next_vip, m_c2 } = this.ui;
    m_lab_vip_level.textContent = String(VipLevel);
    m_c2.selectedIndex = next ? 0 : 1;
    if (!next) return void Object.assign(m_progress_vip, { max: 1, value: 1, titleText: '满级' });
    const { needRechargeGold: need, vipLevel } = next;
    Object.assign(m_progress_vip, { max: need, value: vipExp, titleText: `${vipExp}/${need}` });
    m_lab_need_recharge.textContent = need - vipExp + goldName();
    m_lab_next_vip.textContent = String(vipLevel);
  }
}
