/*
 * Shows one VIP level at a time: its tab, the lines of its privileges and its gift. The chosen
 * level is the state that ties this together: showing the window sets it to the player's own, a
 * tab changes it, and draw derives the rest from it. Buying only sends a request, so the sold mark
 * depends on player data that is read again at the next draw.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQBUY_VIP_AWARD_C } from '../../net/requests/shop.ts';
import { setCostItemInfo, showPrice } from '../../parts/costs.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { checkHasBuyVipGift, hasOneRewardCanBuy } from '../../state/recharge.ts';
import { privilegesOf } from './privileges.ts';

const ownLevel = () => MainPlayerData.PlayerInfo?.VipLevel ?? 0;

/** What each VIP level allows, and its gift. */
export class VipLevels extends WindowComponent<'Com_Recharge_Vip'> {
  private selectVipIndex = 0;

  onShow(): void {
    // Set before the base class runs, so that whatever it draws already stands on the player's own
    // level.
    this.selectVipIndex = ownLevel();
    super.onShow();
    this.ui.m_list_btns_vip.onChoose = (_, level) => {
      this.selectVipIndex = level;
      this.draw();
      this.ui.m_list_vip_content.scrollTo(0);
    };
    this.ui.m_list_btns_vip.scrollToMiddle(this.selectVipIndex);
    this.ui.m_list_vip_content.scrollTo(0);
  }

  draw(): void {
    const { ui, selectVipIndex: level } = this;
    // Counts from 0, so that a tab's place in the list is its VIP level and can serve as
    // selectedIndex.
    const levels = Array.from({ length: ConfigProxy.instance.getAllvipWelfareLength() }, (_, level) => level);
    ui.m_list_btns_vip.fill(levels, (tab, level) => {
      tab.title.textContent = `VIP${level}`;
      showDot(tab, hasOneRewardCanBuy(level));
    });
    ui.m_list_btns_vip.selectedIndex = level;
    ui.m_list_vip_content.fill(privilegesOf(level), (row, text) => {
      row.m_lab_content.text = text;
    });
    this.drawGift(level);
  }

  private drawGift(level: number): void {
    const { m_lab_gift, m_list_vip_gift, m_offer, m_comp_pre_cost, m_btn_buy_gift, m_img_has_sell } = this.ui;
    const gift = ConfigProxy.instance.getVipWelFareData(level);
    if (!gift) return;
    const isBought = checkHasBuyVipGift(level);
    m_lab_gift.textContent = `VIP${level}`;
    fillRewards(m_list_vip_gift, gift.vipGift);
    m_offer.hidden = isBought;
    m_img_has_sell.hidden = !isBought;
    setCostItemInfo(m_comp_pre_cost, gift.cost[0]);
    showPrice(m_btn_buy_gift, gift.discount[0]);
    showDot(m_btn_buy_gift, hasOneRewardCanBuy(level));
    // Each draw replaces the handler, which keeps the level drawn; the player's own level is read
    // at the click, so a rise in between counts.
    m_btn_buy_gift.onclick = () => {
      if (ownLevel() >= level) return SQBUY_VIP_AWARD_C.SendInfo(level);
      showSingleInfoConfirm('VIP等级不足');
    };
  }
}
