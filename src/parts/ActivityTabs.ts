import type { LayoutName, Ui } from '../platform/ui/component.ts';
import type { List } from '../platform/ui/list.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { activityTabsOf, isActivityOpen, mayEnter } from '../state/activities.ts';
import { RES } from './itemBox.ts';
import { TabbedMediator } from './TabbedMediator.ts';
import { type Tab, Tabs } from './Tabs.ts';
import { showTimeLeft } from './timeLeft.ts';

interface ActivityTab extends Tab {
  /** of its row in the table `activity` */
  id: number;
  activityId: number;
  /** names its pictures, if its activity doesn't */
  icon?: string;
  /** it closes so many seconds before its activity */
  early?: number;
}

/** What the tabs of a window open, by their ids; others don't show. */
type ActivityPages = Record<number, Pick<ActivityTab, 'page' | 'dots' | 'icon' | 'early'>>;

/**
 * The tabs of a window of activities, as its row in the table `activity` names them: those that are open show. The
 * one that was chosen last comes back when the window opens again, and keeps its page when its activity closes.
 */
export class ActivityTabs extends Tabs {
  declare protected readonly tabs: ActivityTab[];
  protected override readonly least = 1;
  /** none has been chosen */
  override index = -1;

  constructor(
    bar: List<Ui<'Comp_Activity_Tab'>>,
    private readonly window: number,
    pages: ActivityPages,
    private readonly banner?: Ui<'Comp_Activity_Banner'>,
  ) {
    const rows = activityTabsOf(window).filter(({ id }) => id in pages);
    super(
      // their rows have all that those of other bars have
      bar as unknown as List<Ui<'Comp_Tab'>>,
      rows.map(row => ({
        id: row.id,
        activityId: row.activityId,
        title: row.name,
        when: () => mayEnter(window) && isActivityOpen(row),
        ...pages[row.id],
      })),
    );
  }

  /** By the place in the table, where those count too that don't show; without one it is the last again. */
  openAt(place?: number): void {
    const id = place === undefined ? this.tabs[this.index]?.id : activityTabsOf(this.window)[place]?.id;
    this.open(this.tabs.findIndex(tab => tab.id === id));
  }

  /** Without one it is the first that shows. */
  override open(index = -1): void {
    super.open(index);
    this.drawBanner();
  }

  override draw(): void {
    super.draw();
    this.drawBanner();
  }

  protected override choose(index: number, shown: readonly number[]): number {
    return index in this.tabs ? index : (shown[0] ?? -1);
  }

  protected override drawTab(row: Ui<'Comp_Activity_Tab'>, tab: ActivityTab): void {
    super.drawTab(row, tab);
    const icon = `${RES}ACTitle_${tab.icon ?? tab.activityId}`;
    row.m_icon_close.url = `${icon}_0`;
    row.m_icon_open.url = `${icon}_1`;
  }

  /** Says what the page is about, and for how long. */
  private drawBanner(): void {
    const tab = this.tabs[this.index];
    if (!this.banner || !tab) return;
    const { m_loader_title, m_lab_time } = this.banner;
    m_loader_title.url = `${RES}banner_${tab.activityId}`;
    showTimeLeft(m_lab_time, tab.activityId, tab.early);
  }
}

/** A window of activities, over the city. What opens it may name a tab by its place in the table. */
export abstract class ActivityMediator<N extends LayoutName> extends TabbedMediator<N, number | undefined> {
  declare protected tabs: ActivityTabs;
  OnEnable(): void {
    sendNotification(NotificationIDs.ID_ClosePanelActivityBarPanel);
    this.tabs.openAt(this.body);
  }
}
