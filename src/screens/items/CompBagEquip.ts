import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr, replaceStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQEQUIP_NEW_COMPOUND_C } from '../../net/requests/items.ts';
import { fillAttrs, setAttrSuitItem } from '../../parts/attributes.ts';
import { setCostItemInfo } from '../../parts/costs.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { fillRewards } from '../../parts/rewards.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { playSound } from '../../shell/SoundManager.ts';
import { sayDone } from '../../shell/sayDone.ts';
import { COINS } from '../../state/amounts.ts';
import { EquipService, PIECES } from '../../state/EquipService.ts';
import { checkEnough } from '../../state/items.ts';
import { BagPage } from './BagPage.ts';
import { fillChanges } from './compare.ts';
import { composePart } from './composing.ts';
import { SHORT } from './lines.ts';
import { SELL } from './PanelBagUseCountMediator.ts';

const COMPOSE = 1;
const QUICK = 3;
/** of a request: one piece */
const ONE = 1;

const PARTS = ['兵', '靴', '甲', '盔'];
const { instance: config } = ConfigProxy;
const service = () => EquipService.instance;

/** A kind of equipment: what it gives, and what can be made of three. */
export class CompBagEquip extends BagPage<'Com_Bag_Comp_Equip_Page'> {
  protected forAll = QUICK;

  onShow(): void {
    const { ui } = this;
    ui.m_btn_sell.onclick = () =>
      sendNotification(NotificationIDs.ID_OpenPanelBagUseCount, { type: SELL, itemInfo: this.data! });
    ui.m_btn_back.onclick = () => this.goBack();
    ui.m_btn_compose.onclick = () => this.showNext();
    ui.m_btn_quick_compose.onclick = () => this.showParts();
    ui.m_btn_make_all.onclick = () => this.makeAll();
    ui.m_list_btn_quicks.onChoose = () => this.showPlan();
    super.onShow();
  }

  private get equip(): RowOf<'equipment'> | undefined {
    return config.getEquNewDataByID(this.data!.itemId);
  }
  private get next(): RowOf<'equipment'> | undefined {
    return config.getEquNewDataByID(this.equip?.nextId ?? 0);
  }

  protected tell(): void {
    const { ui, equip } = this;
    if (!equip) return;
    ui.m_lab_desc.textContent = equip.desc;
    fillAttrs(ui.m_list_property, equip.attr, SHORT);
    this.showSuit(equip);
    ui.m_btn_compose.hidden = !equip.nextId;
    showDot(ui.m_btn_compose, service().CheckHasCompose(equip.id));
    showDot(ui.m_btn_quick_compose, service().checkHasQuickCompose());
    if (ui.m_c1.selectedIndex === COMPOSE) this.showNext();
    if (ui.m_c1.selectedIndex === QUICK) this.showParts();
  }

  private showSuit({ set }: RowOf<'equipment'>): void {
    const suit = config.getEquSuitDataByID(set);
    const counts = suit?.num.split(',') ?? [];
    this.ui.m_suit.hidden = !suit;
    this.ui.m_list_suit.fill(suit?.attr ?? [], (row, { attrType, attrValue }, i) => {
      const condition = replaceStr(textOf('@equipSuitActivate'), suit?.desc, counts[i]);
      setAttrSuitItem(row, attrType, attrValue / 10, condition);
    });
  }

  /** What three of them make, and what is better about it. */
  private showNext(): void {
    const { ui, equip, next } = this;
    if (!equip || !next) return console.log('已达到最高等级');
    ui.m_c1.selectedIndex = COMPOSE;
    const [material, coins] = next.expend;
    const count = `${service().getEquipCountById(equip.id)}/${getNumberStr(material.itemCount, 2)}`;
    setFrameItemBoxData(ui.m_com_current, GlobalVas.ItemType_3, equip.id, 0, count);
    setFrameItemBoxData(ui.m_com_next, GlobalVas.ItemType_3, next.id, 1);
    fillChanges(ui.m_list_change, equip.attr, next.attr);
    this.showSuit(next);
    setCostItemInfo(ui.m_comp_cost, coins);
    showDot(ui.m_btn_make, service().CheckHasCompose(equip.id));
    ui.m_btn_make.onclick = () => this.make();
  }

  private make(): void {
    const { equip, next } = this;
    if (!equip || !next) return;
    const isEnough = service().getEquipCountById(equip.id) >= PIECES;
    if (!isEnough) showSingleInfoConfirm(textOf('@EquipNotEnough'));
    if (!isEnough || !checkEnough(next.expend[1], true)) return;
    playSound('success');
    sayDone(`合成${next.name}成功`, SQEQUIP_NEW_COMPOUND_C.SendInfo(ONE, next.id));
  }

  private showParts(): void {
    const parts = this.ui.m_list_btn_quicks;
    this.ui.m_c1.selectedIndex = QUICK;
    const ready = PARTS.map((_, i) => service().checkHasQuickComposeByPart(i + 1));
    parts.fill(PARTS, (row, name, i) => {
      row.title.textContent = name;
      showDot(row, ready[i]);
    });
    if (parts.selectedIndex < 0) parts.selectedIndex = ready.indexOf(true);
    this.showPlan();
  }

  private get part(): number {
    return this.ui.m_list_btn_quicks.selectedIndex + 1;
  }

  private showPlan(): void {
    const { ui } = this;
    const { equips } = service().GetCanQuickComposeByPart(this.part);
    fillRewards(ui.m_list_compose, equips);
    // also for what is made of the pieces made on the way
    const { cost } = composePart(this.part);
    setCostItemInfo(ui.m_comp_cost_1, { itemType: GlobalVas.ItemType_1, itemId: COINS, itemCount: cost });
    showDot(ui.m_btn_make_all, equips.length > 0);
  }

  private makeAll(): void {
    const { part } = this;
    if (service().checkHasQuickComposeByPart(part))
      sendNotification(NotificationIDs.ID_OpenPanelBagEquipCompose, part);
    else showSingleInfoConfirm(textOf('@NoEquipmentCanBeQuickCompose'));
  }
}
