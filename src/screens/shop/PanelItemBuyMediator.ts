import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQSHOP_C } from '../../net/requests/shop.ts';
import { waiting } from '../../net/sender.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { showHead } from '../../parts/heads.ts';
import { setItemIconUrl } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { held } from '../../state/held.ts';
import { GetItemCountByItemId, getOwnedCount } from '../../state/items.ts';
import { type Goods, priceOf } from '../../state/shops.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelShopItemBuy]: Goods;
  }
}

/** Asks how many of something a player wants to buy. */
export class PanelItemBuyMediator extends BaseMediator<'Com_BuyItem_win', Goods> {
  static readonly NAME = 'PanelItemBuyMediator';
  settings = { resGroupName: 'Panel_Shop', window: 'Com_BuyItem_win' } as const;
  on = { [NotificationIDs.ID_OpenPanelShopItemBuy]: (goods: Goods) => this.openOn(goods) };
  whileShown = { [NotificationIDs.ID_OnLeaderToBuyShopItem]: () => this.buy() };
  private count = 1;

  InitUI(): void {
    super.InitUI();
    this.ui.maskAlpha = 0;
    const { m_btn_add, m_btn_decrease, m_progress, m_btn_buy, m_btn_cancel } = this.ui;
    m_btn_add.onclick = () => this.setCount(this.count + 1);
    m_btn_decrease.onclick = () => this.setCount(this.count - 1);
    m_progress.oninput = () => this.setCount(Number(m_progress.value));
    m_btn_buy.onclick = () => this.buy();
    m_btn_cancel.onclick = () => this.UIBtnClose();
  }

  private openOn(goods: Goods): void {
    this.count = 1;
    void this.open(goods);
  }

  private setCount(count: number): void {
    const { lefttimes } = this.body;
    this.count = Math.max(1, lefttimes < 0 ? count : Math.min(count, lefttimes));
    this.draw();
  }

  /** What so many cost. */
  private costOf(count: number): ItemEntry {
    const price = priceOf(this.body) ?? { itemType: GlobalVas.ItemType_1, itemId: 0, itemCount: 0 };
    return { ...price, itemCount: count * price.itemCount };
  }

  private buy(): void {
    const { id, type, refreshcost } = this.body;
    const cost = this.costOf(this.count);
    const owned = refreshcost ? GetItemCountByItemId(refreshcost) : getOwnedCount(cost);
    // what the client can't count the server does
    if ((owned ?? Infinity) < cost.itemCount) return showSingleInfoConfirm(textOf('@ResourceNotEnough'));
    sayDone(
      '购买成功',
      waiting(SQSHOP_C).SendInfo(GlobalVas.ShopInfoType.TYPE_BUY_SINGLE, type, id, this.count),
    );
    this.Show(false);
  }

  draw(): void {
    const {
      comp_item,
      lab_owned,
      m_lab_cost,
      m_lab_totalcost,
      m_lab_num,
      m_lab_limit,
      m_progress,
      m_btn_add,
      m_btn_decrease,
    } = this.ui;
    const { itemId, num, name, lefttimes } = this.body;
    const [item] = itemId;
    // pieces of heroes are kept apart
    const owned = held.itemRoles[item.itemId]?.Count ?? getOwnedCount(item);
    setItemIconUrl(comp_item, { ...item, itemCount: num });
    showHead(this.ui, name, owned ?? 0);
    lab_owned.hidden = owned === undefined;
    setCostItemInfo(m_lab_cost, this.costOf(1));
    setCostItemInfo(m_lab_totalcost, this.costOf(this.count));
    m_lab_num.textContent = String(this.count);
    const isLimited = lefttimes > 0;
    m_lab_limit.textContent = isLimited ? `限购${lefttimes}个` : '';
    m_progress.hidden = !isLimited || lefttimes === 1;
    Object.assign(m_progress, { max: lefttimes, value: this.count });
    m_btn_decrease.disabled = this.count === 1;
    m_btn_add.disabled = this.count === lefttimes;
  }
}
