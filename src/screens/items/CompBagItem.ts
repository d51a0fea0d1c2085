/*
 * Draws the page of an ordinary item in the bag and sends the request when the player uses it.
 * What a tap on the use button does hangs on the item's `type`: some are used at once or after the
 * player has said how many, while a box first lays out its contents and is opened by a second tap.
 * The page state `m_c1` tells the first tap from the second.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { replaceStr } from '../../config/format.ts';
import type { ItemEntry } from '../../config/parse.ts';
import { textOf } from '../../config/texts.ts';
import { SQHPItemUse } from '../../net/requests/items.ts';
import { lookOf } from '../../parts/itemBox.ts';
import { showReward } from '../../parts/rewards.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { BagEntry } from '../../state/ItemService.ts';
import { BagPage } from './BagPage.ts';
import { USE } from './PanelBagUseCountMediator.ts';

const config = ConfigProxy.instance;

const USABLE = [2, 6];
const CHOICE = 3;

/** What a thing is, in a line, by its `itemType`. */
const TELLS: Record<number, (id: number) => string | undefined> = {
  [GlobalVas.ItemType_1]: id => config.getUserProperty(id)?.desc,
  [GlobalVas.ItemType_2]: id => config.getItemDataByID(id)?.desc,
  [GlobalVas.ItemType_3]: id => config.getEquNewDataByID(id)?.desc,
  [GlobalVas.ItemType_4]: id => replaceStr(textOf('@CanSummonCard'), config.getCardDataByID(id)?.name),
};

/** An ordinary item. Some are boxes, out of which the player takes one thing. */
export class CompBagItem extends BagPage<'Com_Bag_Comp_Item_Page'> {
  onShow(): void {
    this.ui.m_btn_use.onclick = () => this.use();
    this.ui.m_btn_back.onclick = () => this.goBack();
    super.onShow();
  }

  protected tell({ itemId }: BagEntry): void {
    const { ui } = this;
    // An item without a row falls back to '0' and type 0, so both the short text's label and the
    // use button are hidden for it.
    const { desc = '', shortDesc = '0', type = 0 } = config.getItemDataByID(itemId) ?? {};
    ui.m_lab_desc.textContent = desc;
    ui.m_lab_function.textContent = shortDesc;
    ui.m_lab_n2.hidden = shortDesc === '0';
    ui.m_btn_use.hidden = type === 0;
  }

  private use(): void {
    const entry = this.data!;
    const id = Number(entry.itemId);
    const { type = 0, containItem = 0 } = config.getItemDataByID(id) ?? {};
    if (USABLE.includes(type)) {
      // With one piece there is nothing to ask, so it is sent straight away; with 5, the count
      // dialog opens and the request is left to it.
      if (entry.itemCount === 1) SQHPItemUse.SendInfo(id, 1);
      else sendNotification(NotificationIDs.ID_OpenPanelBagUseCount, { type: USE, itemInfo: entry });
    } else if (type === CHOICE && !this.ui.m_c1.selectedIndex) {
      this.offer(config.getDropDataById(containItem)?.dropAward ?? []);
    } else if (type === CHOICE) {
      // The index sent is the row's place in `dropAward`, so `offer` has to fill the list in that
      // order. Below 0 nothing is chosen yet.
      const { selectedIndex } = this.ui.m_list_reward;
      if (selectedIndex < 0) showSingleInfoConfirm(textOf('@Bag_Label_ChooseOneReward'));
      else SQHPItemUse.SendInfo(id, 1, selectedIndex);
    }
  }

  private offer(things: ItemEntry[]): void {
    const list = this.ui.m_list_reward;
    // From here on a tap on the use button reads the choice instead of laying out the box again.
    this.ui.m_c1.selectedIndex = 1;
    list.clear();
    // a tap chooses
    list.onChoose = () => {};
    list.fill(things, (row, thing) => {
      showReward(row.m_comp_item, thing);
      row.m_lab_name.textContent = lookOf(thing)?.name ?? '';
      // A kind that `TELLS` has no entry for gets an empty line.
      row.m_lab_desc.textContent = TELLS[thing.itemType]?.(thing.itemId) ?? '';
    });
  }
}
