import { getItemArrFromCostOrDrop } from '../../config/parse.ts';
import { type RowOf, rowsOf } from '../../config/store.ts';
import { setItemIconUrl } from '../../parts/itemBox.ts';
import { slideIn } from '../../parts/slideIn.ts';
import type { LayoutName, Ui } from '../../platform/ui/component.ts';
import type { List } from '../../platform/ui/list.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { type Dots, isLit, showDot } from '../../shell/dots.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { type Feature, isLocked, levelOf, mustWaitFor } from '../../state/locks.ts';

type Row = RowOf<'PvpConfig'>;

/** All that a row of the page shows. The guide finds it by its `id`. */
interface Look extends Row {
  time: string;
  isShut: boolean;
}

/** A way to fight that a hub leads to. */
export interface Mode {
  feature?: Feature;
  /** stands in place of what the table says of its times */
  note?: string;
  dots: Dots;
  /** some of what can be won there */
  prizes: string;
  enter(): void;
}

/** A row of the table that this client knows nothing of. */
const OTHER: Mode = {
  dots: [],
  prizes: '10000_1002_1,10000_1014_1,30000_190400_1,30000_20021_1',
  enter() {},
};

/** The pages of the two battle hubs: a row for each mode of their type, in the table's order. */
export abstract class ModeHub<N extends LayoutName> extends BaseMediator<N> {
  /** of the table's rows that belong here */
  protected abstract readonly type: number;
  protected abstract readonly modes: Record<number, Mode>;
  // a new level may open some, also while a window stands over the page
  drawOn = [NotificationIDs.ID_UpdatePlayerLevel];

  private get list(): List<Ui<'Comp_Mode'>> {
    return this.ui.child<List<Ui<'Comp_Mode'>>>('m_list')!;
  }

  private modeOf({ id }: Row): Mode {
    return this.modes[id] ?? OTHER;
  }

  InitUI(): void {
    super.InitUI();
    this.list.onTap = ({ data }) => this.enter(data as Look);
  }

  draw(): void {
    const rows = rowsOf('PvpConfig').filter(({ type }) => type === this.type);
    const looks = rows.map((record): Look => {
      const { feature, note = record.timeDesc } = this.modeOf(record);
      const isShut = isLocked(feature);
      return { ...record, time: isShut ? `${levelOf(feature)}级解锁` : note, isShut };
    });
    // most ways to a fight lead through here, and there is hardly ever anything new
    this.list.fillChanged(looks, (row, look) => {
      const { id, time, isShut } = look;
      row.m_picture.url = `lilian${id}`;
      row.m_time.textContent = time;
      row.grayed = isShut;
      row.m_items.fill(getItemArrFromCostOrDrop(this.modeOf(look).prizes), setItemIconUrl);
    });
  }

  OnEnable(): void {
    slideIn(this.list, 694);
  }

  AddRed(): void {
    for (const row of this.list.rows) showDot(row, isLit(this.modeOf(row.data as Look).dots));
  }

  /** The player has tapped a mode. */
  protected enter(record: Row): void {
    const mode = this.modeOf(record);
    if (!mustWaitFor(mode.feature)) mode.enter();
  }
}
