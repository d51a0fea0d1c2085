import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import { type ItemEntry, itemsOf } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQSHOP_C, SQSHOP_INFO_C } from '../../net/requests/shop.ts';
import { waiting } from '../../net/sender.ts';
import { fillCamps } from '../../parts/camps.ts';
import { showPrice } from '../../parts/costs.ts';
import { RES, setItemIconUrl } from '../../parts/itemBox.ts';
import { showItemTips } from '../../parts/itemTips.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { type Dots, isLit, showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { canPay, getOwnedCount } from '../../state/items.ts';
import { isVipBelow } from '../../state/locks.ts';
import {
  campOf,
  entranceOf,
  firstShop,
  type Goods,
  goodsOf,
  isShut,
  limitOf,
  mainShopOf,
  mainShops,
  type OneShop,
  priceOf,
  type Shop,
  Shops,
  shopsIn,
} from '../../state/shops.ts';
import { ConvertSeconds } from '../../state/time.ts';
import { GoodsClock } from './GoodsClock.ts';

const notes = screenNotes.PanelShopMainMediator;

/** The city's houses where the main shops sell. */
const HOUSES: Record<number, number> = { [Shops.SOULS]: 3, 3: 6, [Shops.CAMPS]: 2 };
const MARKET = 7;

/** The shops that can be refreshed for nothing. */
const DOTS: Record<number, Dots> = {
  [Shops.SOULS]: [RedType.RED_SHOP_1],
  [Shops.RARE]: [RedType.RED_SHOP_16],
};
const hasDot = (shop: Shop): boolean =>
  !isShut(shop) && (isLit(DOTS[shop.id] ?? []) || shopsIn(shop).some(inner => hasDot(inner)));

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 1 for the limited exchange, which asks for its goods itself */
    [notes.GETINIT]: 1 | undefined;
    [notes.INITRANDOMLIST]: OneShop;
    /** the ways to one of the shops */
    [notes.GOTOCOMPITITIONSHOP]: number;
    [notes.GOTOINNERBATTLESHOP]: number;
    [notes.GOTOSPRITESHOP]: number;
    [notes.GOTOGROUPSHOP]: number;
    [notes.GOTOCHUANHUNSHOP]: number;
    [NotificationIDs.ID_OpenPanelShop]: OneShop | undefined;
  }
}

/** The market: all shops in one window. It opens when the server lists the goods of one, and shows where that stands. */
export class PanelShopMainMediator extends BaseMediator<'Com_Shop_Win_Main', OneShop> {
  static readonly NAME = 'PanelShopMainMediator';
  settings = { resGroupName: 'Panel_Shop', window: 'Com_Shop_Win_Main' } as const;
  on = {
    [notes.GETINIT]: (exchange?: 1) => {
      this.NoTap = false;
      if (exchange) this.awaited = Shops.EXCHANGE;
      else this.enter(firstShop());
    },
    [notes.INITRANDOMLIST]: (list: OneShop) => this.receive(list),
    [NotificationIDs.ID_OpenPanelShop]: (list = this.body) => this.open(list),
    [notes.GOTOCOMPITITIONSHOP]: (id: number) => this.goTo(id),
    [notes.GOTOSPRITESHOP]: (id: number) => this.goTo(id),
    [notes.GOTOGROUPSHOP]: (id: number) => this.goTo(id),
    [notes.GOTOCHUANHUNSHOP]: (id: number) => this.goTo(id),
    [notes.GOTOINNERBATTLESHOP]: (id: number) => {
      this.goTo(id);
      this.NoTap = true;
    },
  };
  whileShown = {
    [NotificationIDs.ID_OnLeaderToShopItem]: () => this.choose(this.goods[0]),
    [NotificationIDs.ID_ClosePanelShopPanel]: () => this.Show(false),
  };
  drawOn = [
    NotificationIDs.ID_UpdateHPPlayerInfoSync,
    NotificationIDs.ID_GetUpdateValue,
    NotificationIDs.ID_InitNewGuildPlayerInfo,
    NotificationIDs.ID_UpdateItemInfo,
  ];
  opensWithAnswer = true;
  /** from a battle there is no way to the other shops */
  private NoTap = false;
  /** the shop that opens the window, or turns it, when its goods come */
  private awaited?: number;
  private goods: Goods[] = [];
  private clock!: GoodsClock;

  InitUI(): void {
    super.InitUI();
    const { m_list_btn, m_list_btn_item, m_list_camp, m_list_normal, m_n19, m_n42, m_n32 } = this.ui;
    this.clock = new GoodsClock(m_n32);
    m_list_btn.onTap = tab => this.turnTo(tab.data as Shop);
    m_list_btn_item.onTap = tab => this.turnToInner(tab.data as Shop);
    fillCamps(m_list_camp, () => {
      this.drawGoods();
      m_list_normal.scrollTo(0);
    });
    m_list_normal.onTap = cell => this.choose(cell.data as Goods);
    m_n19.onclick = () => this.refresh();
    m_n42.onclick = () => this.refresh();
  }

  OnDisable(): void {
    this.NoTap = false;
    this.goToTop();
    sendNotification(NotificationIDs.ID_OnLeaderToCloseRewardsPanel);
  }

  askServer(): void {
    SQSHOP_INFO_C.SendInfo(this.shop.id);
  }

  private get shop(): Shop {
    return ConfigProxy.instance.getExchangeTypeDataByID(this.body.ShopId)!;
  }

  /** Goods of another shop, or the same after a purchase. */
  private receive(list: OneShop): void {
    const isAwaited = list.ShopId === this.awaited;
    const isShown = this.isOpen && list.ShopId === this.body.ShopId;
    // he may have closed the window, or turned to another shop, while they were on their way
    if (!isAwaited && !isShown) return;
    if (isAwaited) this.awaited = undefined;
    if (!this.isOpen || !this.ui) return void this.open(list);
    if (!isShown) this.goToTop();
    this.body = list;
    this.draw();
    this.AddRed();
  }

  private goToTop(): void {
    this.ui.m_list_camp.selectedIndex = 0;
    this.ui.m_list_normal.scrollTo(0);
  }

  private goTo(id: number): void {
    this.NoTap = false;
    if (mainShopOf(id)) this.enter(ConfigProxy.instance.getExchangeTypeDataByID(id));
  }

  private enter(shop: Shop | undefined): void {
    if (!shop) return;
    this.awaited = shop.id;
    waiting(SQSHOP_INFO_C).SendInfo(shop.id);
  }

  private turnTo(shop: Shop): void {
    const { id, limitLv } = shop;
    if (!isShut(shop)) this.enter(entranceOf(shop));
    else if (id === Shops.CAMPS) showSingleInfoConfirm(`玩家等级达到${limitLv}级该功能尚未解锁`);
    else showSingleInfoConfirm(`当玩家打到${limitLv}级该功能解锁`);
  }

  private turnToInner(shop: Shop): void {
    if (isShut(shop)) showSingleInfoConfirm('该功能尚未解锁');
    else this.enter(shop);
  }

  /** What a refresh costs when no free one is left. */
  private get price(): ItemEntry | undefined {
    const { RefreshPrice } = this.body;
    return RefreshPrice ? itemsOf([RefreshPrice])[0] : this.shop.refreshCost[0];
  }

  private refresh(): void {
    const { RefreshCount } = this.body;
    const { refreshTimes } = this.shop;
    if (RefreshCount > refreshTimes) return;
    if (RefreshCount === refreshTimes && this.price && !canPay([this.price]))
      showSingleInfoConfirm(textOf('@ResourceNotEnough'));
    else waiting(SQSHOP_C).SendInfo(GlobalVas.ShopInfoType.TYPE_REFRESH, this.shop.id);
  }

  private choose(goods: Goods | undefined): void {
    if (!goods) return;
    if (goods.lefttimes === 0) showSingleInfoConfirm('该商品已无法购买更多');
    else if (isVipBelow(goods.limitVip)) showSingleInfoConfirm(textOf('@VIPLevel'));
    else sendNotification(NotificationIDs.ID_OpenPanelShopItemBuy, goods);
  }

  draw(): void {
    this.drawTabs();
    this.drawHeader();
    this.drawGoods();
  }

  private drawTabs(): void {
    const { c2, m_list_btn, m_list_btn_item, m_list_camp } = this.ui;
    const { id } = this.shop;
    const main = mainShopOf(id);
    const inner = main ? shopsIn(main) : [];
    c2.selectedIndex = this.NoTap || !main ? 1 : 0;
    for (const [list, shops, chosen] of [
      [m_list_btn, mainShops(), main?.id],
      [m_list_btn_item, inner, id],
    ] as const) {
      list.fill(shops, (tab, shop) => {
        tab.title.textContent = shop.name;
        tab.el.classList.toggle('locked', isShut(shop));
      });
      list.selectedIndex = shops.findIndex(shop => shop.id === chosen);
    }
    m_list_btn_item.el.hidden = !inner.length;
    m_list_camp.el.hidden = id !== Shops.CAMPS;
  }

  /** What one pays with, and when the goods change. */
  private drawHeader(): void {
    const { m_loader_house, m_lab_name, m_list_currency, m_n33, m_n19, m_n42, c3 } = this.ui;
    const { shop, price, body } = this;
    const { refreshTimes, autoRefresh, refreshCost } = shop;
    const currency = body.refreshcost
      ? { itemType: GlobalVas.ItemType_2, itemId: body.refreshcost, itemCount: 0 }
      : refreshCost[0];
    m_loader_house.url = `${RES}build_${HOUSES[mainShopOf(shop.id)?.id ?? 0] ?? MARKET}`;
    m_lab_name.textContent = shop.name;
    m_list_currency.fill(currency ? [currency] : [], (slot, item) => {
      slot.m_loader_icon.url = `${RES}item${item.itemId}`;
      slot.m_lab_count.textContent = getNumberStr(getOwnedCount(item) ?? 0, 2);
      slot.onclick = () => showItemTips(item.itemType, item.itemId);
    });
    m_n33.hidden = shop.id === Shops.EXCHANGE || !(autoRefresh || refreshTimes);
    if (m_n33.hidden) this.clock.rest();
    else this.clock.show(shop, left => ConvertSeconds(left).replace(/^(00:)+/, ''));

    const canRefresh = shop.id !== Shops.EXCHANGE && !!price?.itemCount;
    const isPaid = body.RefreshCount >= refreshTimes;
    m_n19.hidden = !canRefresh;
    m_n42.visible = canRefresh;
    c3.selectedIndex = Number(isPaid);
    if (price) showPrice(m_n42, price);
  }

  private drawGoods(): void {
    const camp = this.ui.m_list_camp.selectedIndex;
    const camps = camp ? [camp] : [1, 2, 3, 4, 5];
    this.goods = goodsOf(this.body).filter(
      goods => goods.type !== Shops.CAMPS || camps.includes(campOf(goods)),
    );
    this.ui.m_list_normal.fill(this.goods, (cell, goods) => this.drawCell(cell, goods));
  }

  private drawCell(cell: Ui<'Comp_Goods'>, goods: Goods): void {
    const { name, num, label, itemId } = goods;
    const [item] = itemId;
    const { text, isSoldOut } = limitOf(goods);
    const price = priceOf(goods);
    cell.title.textContent = name;
    setItemIconUrl(cell.item, { ...item, itemCount: num });
    cell.item.onclick = () => showItemTips(item.itemType, item.itemId);
    cell.limit.textContent = text;
    cell.limit.toggleAttribute('data-lacks', isVipBelow(goods.limitVip));
    cell.state.selectedIndex = Number(isSoldOut);
    cell.off.hidden = !label;
    cell.off.textContent = `${label}折`;
    if (price) showPrice(cell.price, price);
    cell.price.onclick = () => this.choose(goods);
  }

  AddRed(): void {
    super.AddRed();
    for (const tab of [...this.ui.m_list_btn.rows, ...this.ui.m_list_btn_item.rows])
      showDot(tab, hasDot(tab.data as Shop));
    showDot(this.ui.m_n19, isLit(DOTS[this.shop.id] ?? []));
  }
}
