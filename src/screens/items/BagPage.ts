import { showHead } from '../../parts/heads.ts';
import { lookOf, setFrameItemBoxData } from '../../parts/itemBox.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import type { BagEntry } from '../../state/ItemService.ts';

type Page = `Com_Bag_Comp_${'Item' | 'Equip' | 'Role' | 'Rune' | 'BloodEquip'}_Page`;

/** What is known of the thing that is chosen in the bag, and what can be done with it. */
export abstract class BagPage<N extends Page> extends WindowComponent<N, BagEntry | undefined> {
  /** what it told of last */
  private told?: BagEntry['itemId'];
  /** the part of it, by `m_c1`, that is about all such things and not about the chosen one */
  protected forAll?: number;

  onShow(): void {
    this.ui.m_c1.selectedIndex = 0;
    super.onShow();
  }

  draw(): void {
    const { ui, data: entry } = this;
    ui.el.hidden = !entry;
    if (!entry) return;
    // what the player has begun with it goes on while other things come and go; with all of them, also when it is used up
    if (entry.itemId !== this.told && ui.m_c1.selectedIndex !== this.forAll) ui.m_c1.selectedIndex = 0;
    this.told = entry.itemId;
    setFrameItemBoxData(ui.m_comp_item, entry.itemType, entry.itemId, 0);
    const { m_comp_item: comp_item, lab_name, lab_owned, cQuality } = ui;
    showHead({ comp_item, lab_name, lab_owned, cQuality }, lookOf(entry)?.name ?? '', entry.itemCount);
    this.tell(entry);
  }

  /** Shows the thing itself again, and nothing that was begun with it. */
  goBack(): void {
    this.ui.m_c1.selectedIndex = 0;
    this.draw();
  }

  protected abstract tell(entry: BagEntry): void;
}
