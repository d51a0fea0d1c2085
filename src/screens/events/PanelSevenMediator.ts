import { textOf } from '../../config/texts.ts';
import {
  SQACTIVITY_SEVEN_GET_AWARD_C,
  SQACTIVITY_SEVEN_INFO_C,
  SQTASK_GET_ACTIVE_AWARD_C,
  SQTASK_GET_AWARD_C,
} from '../../net/requests/events.ts';
import { claim } from '../../parts/claim.ts';
import { showChests, showGoal } from '../../parts/goals.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { showPack } from '../../parts/packs.ts';
import { portraitOf } from '../../parts/portrait.ts';
import { showTimeLeft } from '../../parts/timeLeft.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showSingleInfoConfirm } from '../../shell/confirms.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { ItemService } from '../../state/ItemService.ts';
import { canPay } from '../../state/items.ts';
import { isBelow, isVipBelow } from '../../state/locks.ts';
import { asc } from '../../state/order.ts';
import {
  canTakeOnDay,
  canTakeOnPage,
  daysOf,
  entriesOf,
  openDays,
  SEVEN_DAY,
  sevenDayBoxes,
} from '../../state/sevenDays.ts';
import { CLAIMABLE, OPEN, taskProgress } from '../../state/tasks.ts';

const { TASKBASE, TASKINFO } = screenNotes.PanelTaskMediator;

/** By the event: what is over its window, and who is in it. */
const EVENTS: Record<number, { title: string; activity: number; hero: number }> = {
  1: { title: '七日目标', activity: 102, hero: 10501 },
  2: { title: '七日仙履', activity: 210, hero: 50503 },
};

type Entry = ReturnType<typeof entriesOf>[number];

declare module '../../shell/brings.ts' {
  interface Brings {
    /** which of the two events */
    [IDs.ID_OpenPanelSevenPanel]: { type: number };
  }
}

/** Both events of seven days: goals and packs for each day, and boxes for all of them. */
export class PanelSevenMediator extends BaseMediator<'Com_Seven_Main_Win', { type: number }> {
  static readonly NAME = 'PanelSevenMediator';
  settings = { resGroupName: 'Panel_Seven', window: 'Com_Seven_Main_Win' } as const;
  on = { [IDs.ID_OpenPanelSevenPanel]: (event: { type: number }) => this.open(event) };
  drawOn = [IDs.ID_HPSevenDayInfo, TASKBASE, TASKINFO, IDs.ID_UpdateHPPlayerInfoSync];
  private chosenDay = 1;
  /** the place of its tab */
  private chosenPage = 0;
  /** The packs as they stand: until the page is opened anew none slides under the finger that has just bought another. */
  private shelf: number[] = [];

  /** The other event may not have come to the day that was chosen last. */
  private get day(): number {
    return Math.min(this.chosenDay, Math.max(1, openDays(this.body.type)));
  }

  InitUI(): void {
    super.InitUI();
    const { m_list_days, m_list_tags } = this.ui;
    m_list_days.onChoose = (_, place) => {
      const open = openDays(this.body.type);
      if (open && place >= open) showSingleInfoConfirm(textOf('@NotYetActivityDay'));
      else this.chosenDay = place + 1;
      this.show();
    };
    m_list_tags.onChoose = (_, place) => {
      this.chosenPage = place;
      this.show();
    };
  }

  askServer(): void {
    SQACTIVITY_SEVEN_INFO_C.SendInfo(this.body.type);
  }

  draw(): void {
    const { ui, day } = this;
    const { type } = this.body;
    const { title, activity, hero } = EVENTS[type];
    this.title = title;
    ui.m_img_hero.url = portraitOf(hero);
    showTimeLeft(ui.m_lab_time, activity);

    ui.m_list_days.fill(Object.entries(daysOf(type)), (tab, [number, { name }]) => {
      tab.m_cOpen.selectedIndex = Number(Number(number) <= openDays(type));
      tab.m_lab_day.textContent = `第${number}天`;
      tab.m_lab_name.textContent = name;
      showDot(tab, canTakeOnDay(type, Number(number)));
    });
    ui.m_list_days.selectedIndex = day - 1;

    const pages = Object.entries(daysOf(type)[day]?.page ?? {});
    const place = Math.min(this.chosenPage, pages.length - 1);
    ui.m_list_tags.fill(pages, (tab, [page, { name }]) => {
      tab.title.textContent = name;
      showDot(tab, openDays(type) > 0 && canTakeOnPage(type, day, Number(page)));
    });
    ui.m_list_tags.selectedIndex = place;
    this.drawBoxes();
    this.drawEntries(openDays(type) ? entriesOf(type, day, Number(pages[place]?.[0])) : []);
  }

  OnDisable(): void {
    this.shelf = [];
  }

  private show(): void {
    this.shelf = [];
    this.draw();
    this.ui.m_list_task.scrollTo(0);
    this.ui.m_list_gift.scrollTo(0);
  }

  private drawBoxes(): void {
    const { points, boxes } = sevenDayBoxes();
    showChests(this.ui.m_comp_task_progress, points, boxes, ({ id, state, awards }) => {
      if (state === CLAIMABLE) SQTASK_GET_ACTIVE_AWARD_C.SendInfo(SEVEN_DAY, id);
      else if (state === OPEN) sendNotification(IDs.ID_OpenPanelShowRewards, awards);
    });
  }

  private drawEntries(entries: Entry[]): void {
    const { m_list_task, m_list_gift } = this.ui;
    const keyOf = ({ row }: Entry) => row.id;
    const isTold = openDays(this.body.type) > 0;
    const goals = entries.filter(({ isPack }) => !isPack);
    m_list_task.el.toggleAttribute('data-untold', !isTold);
    m_list_task.el.hidden = isTold && !goals.length;
    m_list_task.fill(
      goals,
      (goal, entry) => {
        const { row, task, state } = entry;
        const { value, max } = taskProgress(row, task?.schedule ?? 0);
        const title = task ? `${row.desc}(${value}/${max})` : row.desc;
        const lock = task ? undefined : '';
        showGoal(goal, { title, value, max, rewards: row.reward, state, lock }, () => this.act(entry));
      },
      keyOf,
    );
    const packs = entries.filter(({ isPack }) => isPack);
    if (!this.shelf.length) this.shelf = packs.map(keyOf);
    packs.sort(asc(pack => this.shelf.indexOf(keyOf(pack))));
    m_list_gift.el.hidden = !packs.length;
    m_list_gift.fill(
      packs,
      (pack, entry) => {
        const { desc, reward, cost, showCost } = entry.row;
        const [price] = cost;
        const isFree = !price?.itemCount;
        const look = {
          title: desc,
          rewards: reward,
          price: `${price?.itemCount ?? 0}${ItemService.instance.GetItemIDName(price?.itemId) ?? ''}`,
          isFree,
          lacks: !canPay(cost),
          before: showCost[0],
          // a free one has its price on the button, too
          state: entry.state === CLAIMABLE ? OPEN : entry.state,
          gone: textOf('@Button_Title_Has_Buy'),
        };
        showPack(pack, look, () => this.act(entry));
      },
      keyOf,
    );
  }

  private act({ row, isPack, state }: Entry): void {
    const { type } = this.body;
    if (!isPack && state === OPEN) {
      this.Show(false);
      return GoToFinishTask(row.condition);
    }
    if (isBelow(row.limitLv)) return showSingleInfoConfirm(textOf('@NotReachLevel'));
    if (isVipBelow(row.limitVip)) return showSingleInfoConfirm(textOf('@VIPLevel'));
    if (!isPack) claim(SQTASK_GET_AWARD_C.SendInfo(row.type, row.id, type));
    else if (canPay(row.cost, true))
      claim(SQACTIVITY_SEVEN_GET_AWARD_C.SendInfo(type, row.id), () => this.askServer());
  }
}
