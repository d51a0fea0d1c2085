import type { ShopItemInfo } from '../../../generated/protocol/Shop_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQSHOP_C, SQSHOP_INFO_C } from '../../net/requests/shop.ts';
import { waiting } from '../../net/sender.ts';
import { showPrice } from '../../parts/costs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { canPay } from '../../state/items.ts';
import { ShopManager } from '../../state/ShopManager.ts';
import { Shops } from '../../state/shops.ts';
import { ConvertSeconds } from '../../state/time.ts';
import { GoodsClock } from './GoodsClock.ts';

const { ID_OPENPANELSHOPCOIN, REFRESHDATA } = screenNotes.PanelShopCoinMediator;

const FREE = 0;
const TAKEN = 1;
const PAID = 2;

/** Coins three times a day: some for nothing, more for diamonds. */
export class PanelShopCoinMediator extends BaseMediator<'Com_Shop_Win_Coin'> {
  static readonly NAME = 'PanelShopCoinMediator';
  settings = { resGroupName: 'Panel_Shop', window: 'Com_Shop_Win_Coin' } as const;
  on = { [ID_OPENPANELSHOPCOIN]: () => this.open() };
  drawOn = [REFRESHDATA, NotificationIDs.ID_UpdateHPPlayerInfoSync];
  private clock!: GoodsClock;

  InitUI(): void {
    super.InitUI();
    this.clock = new GoodsClock(this.ui.m_lab_pro);
  }

  askServer(): void {
    SQSHOP_INFO_C.SendInfo(Shops.COINS);
  }

  draw(): void {
    const { m_GetCoin_1, m_GetCoin_2, m_GetCoin_3, m_pro } = this.ui;
    const offers = ShopManager.Instance.shops[Shops.COINS]?.ShopItems ?? [];
    [m_GetCoin_1, m_GetCoin_2, m_GetCoin_3].forEach((slot, i) => {
      slot.m_loader_bg.url = `ui://Panel_Shop/coinbg_${i + 1}`;
      slot.el.toggleAttribute('data-untold', !offers[i]);
      if (offers[i]) this.drawOffer(slot, offers[i]);
    });
    showDot(m_GetCoin_1.m_btn_get_1, true);
    this.clock.show(ConfigProxy.instance.getExchangeTypeDataByID(Shops.COINS)!, (left, whole) => {
      Object.assign(m_pro, { max: whole, value: whole - left });
      return `刷新时间：${ConvertSeconds(left)}`;
    });
  }

  private drawOffer(slot: Ui<'Com_Shop_Coin'>, { Id, ItemInfo, LeftTimes }: ShopItemInfo): void {
    const row = ConfigProxy.instance.getExchangeDataByID(Id);
    const price = row?.price[0];
    slot.m_lab_desc.textContent = row?.name ?? '';
    slot.m_lab_coin.textContent = String(ItemInfo?.ItemCount ?? 0);
    slot.m_lab_rest.textContent = `剩余：${Math.abs(LeftTimes)}`;
    slot.c1.selectedIndex = LeftTimes ? (price ? PAID : FREE) : TAKEN;
    const take = () => waiting(SQSHOP_C).SendInfo(GlobalVas.ShopInfoType.TYPE_BUY_SINGLE, Shops.COINS, Id);
    slot.m_btn_get_1.onclick = take;
    if (!price) return;
    showPrice(slot.m_btn_get_3, price);
    slot.m_btn_get_3.onclick = () => (canPay([price]) ? take() : showSingleInfoConfirm('元宝不足'));
  }
}
