/*
 * Drives one dialog for four deeds, which share the count field and differ by their entry in
 * `DEEDS`: title, request, pieces taken and things gained. The caller gives the type and the item;
 * the number starts at the most possible, and a change to it redraws the expected gain. The stock
 * is looked up whenever it is needed, so a confirmed number is checked against what is held at
 * that moment.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { getNumberStr } from '../../config/format.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQEQUIP_NEW_SELL_C, SQHPItemUse, SQITEM_SELL_C } from '../../net/requests/items.ts';
import { fillCosts } from '../../parts/costs.ts';
import { setFrameItemBoxData } from '../../parts/itemBox.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import type { BodyOf } from '../../shell/brings.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { hasHeroRoom } from '../../state/draws.ts';
import { EquipService } from '../../state/EquipService.ts';
import { type BagEntry, ItemService } from '../../state/ItemService.ts';
import { FRAGMENT } from '../../state/kinds.ts';

/**
 * These numbers are also places in `DEEDS` and pages of `m_c1`, so a new deed or another order has
 * to be carried through all of them.
 */
export const USE = 0;
export const COMPOSE = 1;
export const RESOLVE = 2;
export const SELL = 3;

interface Deed {
  title: string;
  /** how many of a thing make one; one, unless it says so */
  takes?(id: number): number;
  send(id: number, count: number): void;
  /** what one brings, where that is certain */
  gain?(id: number): ItemEntry[] | undefined;
}

const { instance: config } = ConfigProxy;

/** It may have changed since the dialog opened. */
function countOf(id: number | string): number {
  // The first of the three stores that knows the id decides, in this order. An id that none of
  // them knows counts as 0.
  const { items, itemRoles } = ItemService.instance;
  const { equips } = EquipService.instance;
  return (items[Number(id)] ?? itemRoles[Number(id)] ?? equips[Number(id)])?.Count ?? 0;
}

/** By the dialog's type. */
const DEEDS: Deed[] = [
  {
    title: '@Button_Title_Use',
    send: SQHPItemUse.SendInfo,
    gain(id) {
      const content = config.getDropDataById(config.getItemDataByID(id)?.containItem ?? 0);
      // With a nonzero `dropAwardNum` the gain is not foretold, and the list stays empty.
      return content?.dropAwardNum ? undefined : content?.dropAward;
    },
  },
  {
    title: '@Button_Title_Compose',
    // `||` turns a `num` of 0 into 1 as well. `most` divides by it, and a stock of 30 over 0 would
    // allow an infinite number.
    takes: id => config.getItemDataByID(id)?.num || 1,
    send: SQHPItemUse.SendInfo,
  },
  {
    title: '@Button_Title_Resolve',
    send: SQITEM_SELL_C.SendInfo,
    gain: id => getItemArrFromCostOrDrop(config.getItemDataByID(id)?.sellItem),
  },
  {
    title: '@Button_Title_Sell',
    send: SQEQUIP_NEW_SELL_C.SendInfo,
    gain: id => config.getEquNewDataByID(id)?.coinValue,
  },
];

declare module '../../shell/brings.ts' {
  interface Brings {
    /** 0 to use it, 1 to make heroes of it, 2 to resolve it, 3 to sell it */
    [IDs.ID_OpenPanelBagUseCount]: { type: number; itemInfo: BagEntry };
  }
}

/** Asks how many of a thing the player wants to use, to make into heroes, to resolve or to sell. */
export class PanelBagUseCountMediator extends BaseMediator<
  'Com_Bag_Win_Use_Count',
  BodyOf<typeof IDs.ID_OpenPanelBagUseCount>
> {
  static readonly NAME = 'PanelBagUseCountMediator';
  settings = { resGroupName: 'Panel_Bag', window: 'Com_Bag_Win_Use_Count' } as const;
  on = { [IDs.ID_OpenPanelBagUseCount]: (body: typeof this.body) => this.open(body) };
  drawOn = [
    IDs.ID_UpdateItemInfo,
    IDs.ID_updateItemConsumeInfo,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_updateEquConsumeInfo,
  ];

  InitUI(): void {
    super.InitUI();
    const { m_btn_add, m_btn_sub, m_input_count: input } = this.ui.m_comp_input_count;
    m_btn_add.onclick = () => this.change(Math.min(this.most, this.count + 1));
    // The lower bound is 1, or 0 if the field already holds 0: 5 goes to 4, 1 stays 1 and 0 stays
    // 0.
    m_btn_sub.onclick = () => this.change(Math.max(Math.min(this.count, 1), this.count - 1));
    // What is typed is not corrected in the field; `showGain` bounds it for display only, and
    // `confirm` refuses it if it will not do.
    input.oninput = () => this.showGain();
    const { m_btn_use, m_btn_compose, m_btn_resolve, m_btn_sell } = this.ui;
    for (const button of [m_btn_use, m_btn_compose, m_btn_resolve, m_btn_sell])
      button.onclick = () => this.confirm();
  }

  private get deed(): Deed {
    return DEEDS[this.body.type];
  }
  private get id(): number {
    return Number(this.body.itemInfo.itemId);
  }
  /** how many there can be at most, now */
  private get most(): number {
    // With 125 fragments and 50 to a hero this is 2; the 25 left over do not count.
    return Math.floor(countOf(this.id) / (this.deed.takes?.(this.id) ?? 1));
  }
  /** as it was typed; nothing counts as 0 */
  private get count(): number {
    return Number(this.ui.m_comp_input_count.m_input_count.value);
  }

  draw(): void {
    const { ui, body, deed, id } = this;
    const count = countOf(id);
    const item = config.getItemDataByID(id);
    ui.m_c1.selectedIndex = body.type;
    this.title = textOf(deed.title);
    // Fragments read as held over needed, such as 30/50. For other things no text is passed and
    // the box gets the count alone.
    const ofNeeded = item?.type === FRAGMENT ? `${getNumberStr(count, 2)}/${item.num}` : undefined;
    setFrameItemBoxData(ui.m_com_item, body.itemInfo.itemType, id, count, ofNeeded);
    this.showGain();
  }

  OnEnable(): void {
    // Needs the body to be in place, since the most possible depends on both the deed and the
    // item.
    this.change(this.most);
  }

  private change(count: number): void {
    this.ui.m_comp_input_count.m_input_count.value = String(count);
    this.showGain();
  }

  private showGain(): void {
    const each = this.deed.gain?.(this.id) ?? [];
    // `|| 0` catches text that is no number. If 3 are possible and 10 is typed, the gain is shown
    // for 3, so a thing that brings 20 apiece reads 60.
    const count = Math.max(0, Math.min(this.count || 0, this.most));
    fillCosts(
      this.ui.m_list_gain,
      each.map(thing => ({ ...thing, itemCount: thing.itemCount * count })),
    );
  }

  private confirm(): void {
    const { count } = this;
    // Turns away 0, negative numbers, fractions such as 1.5 and text that is no number, because
    // NaN > 0 is false.
    if (!(count > 0 && Number.isInteger(count))) return showSingleInfoConfirm(textOf('@NumberError'));
    if (count > this.most) return showSingleInfoConfirm(textOf('@ExceedsMaxValue'));
    // Composing alone asks for room among the heroes, for as many as are to be made. Without it
    // the dialog stays open and nothing is sent.
    if (this.body.type === COMPOSE && !hasHeroRoom(count, textOf('@CardSpaceNotEnough'))) return;
    this.deed.send(this.id, count);
    this.UIBtnClose();
  }
}
