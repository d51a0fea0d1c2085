import type { OPShopInfoRet, ShopItemInfo } from '../../../generated/protocol/Shop_pb.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import { code } from '../../net/code.ts';
import { SQSHOP_C, SQSHOP_INFO_C } from '../../net/requests/shop.ts';
import { waiting } from '../../net/sender.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { showReward } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { findScreen } from '../../shell/screens.ts';
import { checkEnough } from '../../state/items.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { Shops } from '../../state/shops.ts';

const { TYPE_BUY_SINGLE } = GlobalVas.ShopInfoType;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_SpaceCopyDataShopRes]: OPShopInfoRet;
  }
}

const service = () => SpaceCopyService.instance;

/** A merchant who comes along once, with one thing to sell. */
export class PanelSpaceCopyShopMediator extends BaseMediator<'Com_SpaceCopy_Win_Shop'> {
  static readonly NAME = 'PanelSpaceCopyShopMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Shop' } as const;
  on = {
    [IDs.ID_OpenPanelSpaceCopyShopView]: () => this.open(),
    [IDs.ID_OpenPanelSpaceCopyView]: () => this.comeBack(),
    [IDs.ID_Refused]: (request: number) => {
      if (request === code.SHOP_C) this.comeBack();
    },
    // he has sold, or shows what he still has
    [IDs.ID_SpaceCopyDataShopRes]: () => {
      service().isMerchantSelling = false;
    },
  };
  whileShown = {
    [IDs.ID_SpaceCopyDataShopRes]: ({ ShopItems }: OPShopInfoRet) => {
      this.offer = ShopItems[0]?.LeftTimes === 0 ? undefined : ShopItems[0];
      this.draw();
    },
  };
  private offer?: ShopItemInfo;

  private get price(): ItemEntry | undefined {
    const price = this.offer?.BuyDiscount ?? this.offer?.BuyPrice;
    return price && itemsOf([price])[0];
  }

  InitUI(): void {
    super.InitUI();
    this.ui.m_btn_cancel.onclick = () => this.Show(false);
    this.ui.m_btn_buy.onclick = () => this.buy();
  }

  askServer(): void {
    SQSHOP_INFO_C.SendInfo(Shops.WANDERER);
  }

  OnDisable(): void {
    this.offer = undefined;
  }

  draw(): void {
    const { ui, offer, price } = this;
    const [item] = itemsOf(offer?.ItemInfo ? [offer.ItemInfo] : []);
    ui.m_c1.selectedIndex = item ? 1 : 0;
    if (item) showReward(ui.m_item, item);
    if (price) setCostItemInfo(ui.m_cost, price);
  }

  private buy(): void {
    if (!this.offer || (this.price && !checkEnough(this.price, true))) return;
    service().isMerchantSelling = true;
    sayDone('购买成功', waiting(SQSHOP_C).SendInfo(TYPE_BUY_SINGLE, Shops.WANDERER, this.offer.Id, 1));
    this.Show(false);
  }

  /** He is paid for with a visit: until he has sold, he is there for whoever comes back to the camps. */
  private comeBack(): void {
    const isAwaited = service().isMerchantSelling && findScreen('PanelSpaceCopyMainMediator')?.isOpen;
    if (isAwaited && !this.isOpen) this.open();
  }
}
