/*
 * Runs the bag's window, in which each tab is backed by a shelf. Tabs and shelves share one order,
 * so the index of the open tab also finds the shelf that gets the player's taps and the guide's
 * steps. Opening the bag settles the tab first, and a tab with nothing on it is left out unless
 * the player stands on it.
 */
import { SQHPItemUse } from '../../net/requests/items.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { ItemService } from '../../state/ItemService.ts';
import { type Shelf, shelves } from './shelves.ts';

/**
 * Counted from 0, so this is the third tab.
 */
const FRAGMENTS = 2;

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the tab */
    [IDs.ID_OpenPanelBag]: number | undefined;
  }
}

/** The bag: all that the player holds besides his heroes, a tab for each kind. */
export class PanelBagMainMediator extends TabbedMediator<'Com_Bag_Win_Main', number | undefined> {
  static readonly NAME = 'PanelBagMainMediator';
  settings = { resGroupName: 'Panel_Bag', window: 'Com_Bag_Win_Main', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelBag]: (tab?: number) => this.open(tab) };
  whileShown = {
    [IDs.ID_OnLeaderToClickSuiPian]: () => this.tabs.open(FRAGMENTS),
    [IDs.ID_OnLeaderToClickFirstItem]: () => this.shelf.choose(0),
    [IDs.ID_OnLeaderToClickHeChengSP]: () => {
      const { chosen } = this.shelf;
      // The guide's step uses a single piece and skips the count dialog.
      if (chosen) SQHPItemUse.SendInfo(Number(chosen.itemId), 1);
    },
  };
  drawOn = [
    IDs.ID_UpdateItemInfo,
    IDs.ID_updateItemConsumeInfo,
    IDs.ID_UpdateItemUseRet,
    IDs.ID_HPEquipNewInfoSync,
    IDs.ID_updateEquConsumeInfo,
    IDs.ID_UpdateRunesData,
    IDs.ID_UpdateRuneConsumeInfo,
    IDs.ID_HPBloodEquipRefineRet,
    screenNotes.PanelBagMainMediator.BLOODLINE,
    IDs.ID_UpdateHPPlayerInfoSync,
    // what failed compositions have taught comes with it alone
    IDs.ID_GetUpdateValue,
  ];
  private shelves!: Shelf[];

  private get shelf(): Shelf {
    return this.shelves[this.tabs.index];
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.shelves = shelves(ui);
    // The open tab stays listed even when its last thing is used up, so that it does not vanish
    // under the player.
    const isListed = (tab: number) => ItemService.instance.CheckBagTagShow(tab) || tab === this.tabs.index;
    this.tabs = new Tabs(
      ui.m_list_tags,
      this.shelves.map((page, tab) => ({
        title: `@Bag_Tap_${tab + 1}`,
        dots: page.kind.dots,
        when: () => isListed(tab),
        page,
      })),
    );
    ui.m_list_item.onChoose = (_, index) => this.shelf.choose(index);
  }

  /** On the tab that is asked for, or where the player was; if nothing is left there, on the first that has something. */
  OnEnable(): void {
    const has = (tab: number) => ItemService.instance.CheckBagTagShow(tab);
    const { index } = this.tabs;
    const first = this.shelves.findIndex((_, tab) => has(tab));
    // `??` lets a request for tab 0 through. Without a request, an index of 3 is kept if tab 3 has
    // something; otherwise `first` is taken, whose -1 for an empty bag becomes 0.
    this.tabs.index = this.body ?? (has(index) ? index : Math.max(first, 0));
    // The index is already set at this point, so `isListed` accepts the tab even if it is empty.
    this.tabs.open(this.tabs.index);
  }
}
