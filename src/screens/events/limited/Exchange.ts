/*
 * Draws the page of the exchange: the currency of the round and how much of it is owned, the
 * rules, and samples of what can be had. The round's id is read from MainPlayerData at each
 * drawing, and without a known round the page still draws, with its two buttons disabled. The shop
 * button asks for the goods, and sell hands them on together with the round's currency.
 */
import type { OPShopInfoRet } from '../../../../generated/protocol/Shop_pb.ts';
import { getItemArrFromCostOrDrop } from '../../../config/parse.ts';
import { find } from '../../../config/store.ts';
import { textOf } from '../../../config/texts.ts';
import { SQACTIVITY_203_INFO_C } from '../../../net/requests/events.ts';
import { SQSHOP_INFO_C } from '../../../net/requests/shop.ts';
import { waiting } from '../../../net/sender.ts';
import { itemPicture } from '../../../parts/itemBox.ts';
import { showItemTips } from '../../../parts/itemTips.ts';
import { fillRewards } from '../../../parts/rewards.ts';
import { isLit, showDot } from '../../../shell/dots.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { RedType } from '../../../shell/RedType.ts';
import { screenNotes } from '../../../shell/screenNotes.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { getLimitTimeExchangeCurrencyById, getLimitTimeExchangeData } from '../../../state/limited.ts';
import { MainPlayerData } from '../../../state/MainPlayerData.ts';
import { Shops } from '../../../state/shops.ts';

/** What every round offers, besides its own prize. */
const OFFERS = getItemArrFromCostOrDrop('30000_190500_1,30000_20009_1,30000_20005_1');
const RULES = [1, 2, 3, 4].map(line => `@ActiveLimitTimeExchangeDesc${line}`);

/** A currency that idle battles drop, and the shop that takes it. */
export class Exchange extends WindowComponent<'Com_TimeAct_Exchange'> {
  askServer(): void {
    SQACTIVITY_203_INFO_C.SendInfo();
  }

  /** The shop shows the goods with what they cost in this round. */
  sell(goods: OPShopInfoRet): void {
    // The pair is what the player owns and the id of the currency; the second goes with the goods.
    const currency = getLimitTimeExchangeCurrencyById(MainPlayerData.exchangeId);
    if (currency) getLimitTimeExchangeData(goods, currency[1]);
  }

  draw(): void {
    const { ui } = this;
    const round = find('activity203', MainPlayerData.exchangeId ?? 0);
    ui.m_lab_n1.textContent = textOf('@ActiveLimitTimeExchangeNotice');
    ui.m_lab_rule.text = RULES.map(textOf).join('\n');
    // Only the first thing in the exchange row counts as the round's prize; without a row the list
    // holds the fixed offers alone.
    const prize = find('exchange', round?.shopId ?? 0)?.itemId.slice(0, 1) ?? [];
    fillRewards(ui.m_list_exchange, [...OFFERS, ...prize]);
    // Must follow the fill, for it walks the boxes just filled: they show what can be had, not how
    // much.
    for (const box of ui.m_list_exchange.rows) box.lab_count.textContent = '';

    const [owned, currency] = (round && getLimitTimeExchangeCurrencyById(round.id)) ?? ['', 0];
    ui.m_icon_currency.url = itemPicture(currency);
    ui.m_lab_currency.textContent = find('item', currency)?.name ?? '';
    ui.m_lab_exchange_count.textContent = String(owned);
    // The ! on round holds because the next line disables the button while there is no round.
    ui.m_btn_currency.onclick = () => showItemTips(round!.award[0].itemType, currency);
    ui.m_btn_currency.disabled = !round;
    ui.m_btn_shop.disabled = !round;
    showDot(ui.m_btn_shop, isLit([RedType.RED_ACTIVITY_203]));
    ui.m_btn_shop.onclick = () => {
      sendNotification(screenNotes.PanelShopMainMediator.GETINIT, 1);
      waiting(SQSHOP_INFO_C).SendInfo(Shops.EXCHANGE);
    };
  }
}
