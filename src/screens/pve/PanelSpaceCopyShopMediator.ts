import type { OPShopInfoRet, ShopItemInfo } from '../../../generated/protocol/Shop_pb.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import { SQSHOP_C, SQSHOP_INFO_C } from '../../net/requests/shop.ts';
import { waiting } from '../../net/sender.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { showReward } from '../../parts/rewards.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { hasFailed } from '../../shell/underWay.ts';
import { checkEnough } from '../../state/items.ts';
import { Shops } from '../../state/shops.ts';

const { TYPE_BUY_SINGLE } = GlobalVas.ShopInfoType;

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_SpaceCopyDataShopRes]: OPShopInfoRet;
  }
}

/** A merchant who comes along once, with one thing to sell. */
export class PanelSpaceCopyShopMediator extends BaseMediator<'Com_SpaceCopy_Win_Shop'> {
  static readonly NAME = 'PanelSpaceCopyShopMediator';
  settings = { resGroupName: 'Panel_SpaceCopy', window: 'Com_SpaceCopy_Win_Shop' } as const;
  on = { [IDs.ID_OpenPanelSpaceCopyShopView]: () => this.open() };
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

  /** Closed without a purchase, he would be gone. */
  private async buy(): Promise<void> {
    if (!this.offer || (this.price && !checkEnough(this.price, true))) return;
    // behind the wait panel, or he might come back over another page
    const over = waiting(SQSHOP_C).SendInfo(TYPE_BUY_SINGLE, Shops.WANDERER, this.offer.Id, 1);
    this.Show(false);
    sayDone('购买成功', over);
    if (hasFailed(await over)) this.open();
  }
}
