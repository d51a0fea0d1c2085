import { getNumberStr } from '../../config/format.ts';
import { textOf } from '../../config/texts.ts';
import { type ItemBox, setFrameItemBoxData } from '../../parts/itemBox.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import type { Dots } from '../../shell/dots.ts';
import { showDot } from '../../shell/dots.ts';
import { RedType } from '../../shell/RedType.ts';
import { BloodEquipService } from '../../state/BloodEquipService.ts';
import { EquipService } from '../../state/EquipService.ts';
import { type BagEntry, ItemService } from '../../state/ItemService.ts';
import { RuneService } from '../../state/RuneService.ts';
import type { BagPage } from './BagPage.ts';
import { CompBagBloodEquip } from './CompBagBloodEquip.ts';
import { CompBagEquip } from './CompBagEquip.ts';
import { CompBagItem } from './CompBagItem.ts';
import { CompBagRole } from './CompBagRole.ts';
import { CompBagRune } from './CompBagRune.ts';

type Bag = Ui<'Com_Bag_Win_Main'>;
type Page = Pick<BagPage<never>, 'data' | 'onVisible' | 'onHide' | 'draw' | 'goBack'>;

/** One of the bag's tabs, in the order in which `ItemService` numbers them. */
interface Kind {
  page(bag: Bag): Page;
  order(a: BagEntry, b: BagEntry): number;
  dots?: Dots;
  /** something can be done with it now */
  isReady?(id: number): boolean;
  /** stands in place of the count */
  count?(entry: BagEntry): string;
}

/** of the list, as its layout has it */
const COLUMNS = 6;

const items = () => ItemService.instance;
const byQuality = (a: BagEntry, b: BagEntry) => items().ItemBagSort(a, b);

const KINDS: Kind[] = [
  {
    page: ({ m_comp_item }) => new CompBagItem(m_comp_item),
    order: byQuality,
    dots: [RedType.Red_Item_Ues],
    isReady: id => items().CheckItemCanUse(id),
  },
  {
    page: ({ m_comp_equip }) => new CompBagEquip(m_comp_equip),
    order: byQuality,
    dots: [RedType.RED_EQUIP_COMPOUND],
    isReady: id => EquipService.instance.CheckHasCompose(id),
  },
  {
    page: ({ m_comp_role }) => new CompBagRole(m_comp_role),
    order: byQuality,
    dots: [RedType.RED_ITEM_COMPOUND],
    isReady: id => items().CheckItemRoleCanCompose(id),
    count: ({ itemId, itemCount }) =>
      `${getNumberStr(itemCount, 2)}/${items().GetConfig(Number(itemId))?.num ?? 0}`,
  },
  {
    page: ({ m_comp_rune }) => new CompBagRune(m_comp_rune),
    order: (a, b) => RuneService.instance.RuneBagSort(a, b),
    dots: [RedType.RED_RUNE_COMPOUND],
  },
  {
    page: ({ m_comp_bloodEquip }) => new CompBagBloodEquip(m_comp_bloodEquip),
    order: (a, b) => BloodEquipService.instance.ItemBagSort(a, b),
  },
];

/** What the player holds of one kind, and the page about the one that he has chosen. All tabs share the list. */
export class Shelf {
  data: unknown;
  chosen?: BagEntry;
  private entries: BagEntry[] = [];
  private readonly list: List<ItemBox>;
  private readonly page: Page;

  constructor(
    private readonly bag: Bag,
    private readonly tab: number,
    readonly kind: Kind,
  ) {
    this.list = bag.m_list_item;
    this.page = kind.page(bag);
  }

  onVisible(visible: boolean): void {
    if (visible) {
      this.fill();
      // the line above shows that there are more
      this.list.scrollToRow(Math.max(0, this.list.selectedIndex - COLUMNS));
    }
    this.page.onVisible(visible);
  }

  onHide(): void {
    this.page.onHide();
  }

  /** When the chosen one is used up, the next is chosen: the first of all, far out of view, is the best that he has. */
  draw(): void {
    const place = Math.max(0, this.list.selectedIndex);
    this.fill([...this.entries.slice(place), ...this.entries.slice(0, place).reverse()]);
    this.page.draw();
  }

  choose(index: number): void {
    this.chosen = this.entries[index];
    this.list.selectedIndex = this.chosen ? index : -1;
    this.page.data = this.chosen;
    this.page.goBack();
  }

  /** Chooses the first of `former` that is still there. */
  private fill(former = [this.chosen]): void {
    const { kind, list } = this;
    this.entries = items().GetBagData(this.tab)!.sort(kind.order);
    const places = new Map(this.entries.map(({ itemId }, i) => [itemId, i]));
    const index = former.flatMap(entry => places.get(entry?.itemId ?? '') ?? [])[0] ?? 0;
    this.chosen = this.entries[index];
    this.page.data = this.chosen;
    const looks = this.entries.map(entry => ({
      ...entry,
      text: kind.count?.(entry),
      isReady: kind.isReady?.(Number(entry.itemId)) ?? false,
    }));
    list.fillChanged(looks, (box, { itemType, itemId, itemCount, text, isReady }) => {
      setFrameItemBoxData(box, itemType, itemId, itemCount, text);
      showDot(box, isReady);
    });
    list.selectedIndex = this.chosen ? index : -1;
    this.bag.m_lab_empty.textContent = `暂无${textOf(`@Bag_Tap_${this.tab + 1}`)}`;
  }
}

export const shelves = (bag: Bag) => KINDS.map((kind, tab) => new Shelf(bag, tab, kind));
