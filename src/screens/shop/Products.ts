/*
 * Fills the page where diamonds are bought with money. The request and the drawing meet in the
 * shared player data: askServer only sends, and draw shows the list stored there at that moment. A
 * buy button passes the product's id and price on to the payment step.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { textOf } from '../../config/texts.ts';
import { SQFETCH_SHOP_LIST_C } from '../../net/requests/shop.ts';
import { buyForMoney } from '../../parts/buyForMoney.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { goldName } from '../../state/recharge.ts';

/** sold in an event, not here */
const HIDDEN = 1;
const PICTURES = 7;

/** Diamonds for money. */
export class Products extends WindowComponent<'Com_Recharge_Products'> {
  askServer(): void {
    SQFETCH_SHOP_LIST_C.SendInfo();
  }

  draw(): void {
    const rate = Number(ConfigProxy.instance.getValue('RechargeRate'));
    const listed = MainPlayerData.rechargeItems.filter(
      ({ ProductType, Gold }) => ProductType !== HIDDEN && Gold,
    );
    this.ui.m_list.fill(
      listed,
      (cell, { ProductId, ProductPrice, Ratio }, i) => {
        const gold = goldName() + ProductPrice * rate;
        // A Ratio of 0 picks the look without a gift count, 1 shows the count, and above 1 the
        // mark m_g_first joins it.
        cell.m_c1.selectedIndex = Ratio ? 0 : 1;
        cell.m_lab_count.textContent = gold;
        cell.m_lab_gift_count.textContent = gold;
        cell.m_g_first.hidden = Ratio <= 1;
        // Places count from 1, and from the seventh on they share picture 7.
        cell.m_loader_item.url = `ui://Panel_Recharge/Diamond_${Math.min(i + 1, PICTURES)}`;
        cell.m_btn_buy.textContent = ProductPrice + textOf('@chongzhiText2');
        cell.m_btn_buy.onclick = () => buyForMoney({ goodsId: ProductId, price: ProductPrice });
      },
      ({ ProductId }) => ProductId,
    );
  }
}
