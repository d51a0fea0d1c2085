import type { HPGetTaskAwardRet } from '../../../generated/protocol/TaskOpr_pb.ts';
import { getNumberStr } from '../../config/format.ts';
import type { RowOf } from '../../config/store.ts';
import { SQTASK_GET_ACTIVE_AWARD_C, SQTASK_GET_AWARD_C } from '../../net/requests/events.ts';
import { showChests, showGoal } from '../../parts/goals.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { ItemService } from '../../state/ItemService.ts';
import { isBelow } from '../../state/locks.ts';
import {
  ACHIEVEMENT,
  boxesOf,
  CLAIMABLE,
  DAILY,
  getTaskBaseInfoByType,
  pointsOf,
  taskProgress,
  tasksOf,
  WEEKLY,
} from '../../state/tasks.ts';

const { ID_OPENPANELTASKMEDIATOR, TASKBASE, TASKINFO, TASKGETREWARD } = screenNotes.PanelTaskMediator;
const { ID_OpenPanelTaskReward } = screenNotes.PanelTaskRewardMediator;

/** Where tasks of a `condition` are done in a page of the bag, which is missing while it would be empty. */
const BAG_PAGES: Record<number, number> = { 10: 3, 40: 1 };

function lockOf(task: RowOf<'task'>): string | undefined {
  if (isBelow(task.limitLv)) return `${task.limitLv}级解锁`;
  const page = BAG_PAGES[task.condition];
  return page && !ItemService.instance.CheckBagTagShow(page) ? '' : undefined;
}

/** The tasks of one type. All types share their part of the window. */
class Tasks extends WindowComponent<'Com_Task_Page'> {
  fromTop = this.ui.m_list_task;

  constructor(
    ui: Ui<'Com_Task_Page'>,
    private readonly type: number,
    private readonly screen: PanelTaskMediator,
  ) {
    super(ui);
  }

  draw(): void {
    const { ui, type, screen } = this;
    const boxes = boxesOf(type);
    ui.m_progress.visible = boxes.length > 0;
    ui.m_tiptxt.hidden = type !== DAILY;
    showChests(
      ui.m_progress,
      getTaskBaseInfoByType(type)?.activeValue ?? 0,
      boxes,
      ({ id, state, awards }) => {
        if (state === CLAIMABLE) SQTASK_GET_ACTIVE_AWARD_C.SendInfo(type, id);
        else sendNotification(ID_OpenPanelTaskReward, awards);
      },
    );
    ui.m_list_task.fill(tasksOf(type), (goal, { row, schedule, state }) => {
      const { value, max } = taskProgress(row, schedule);
      const title = `${row.desc}(${getNumberStr(value)}/${getNumberStr(max)})`;
      const rewards = [...row.reward, ...pointsOf(row)];
      showGoal(goal, { title, value, max, rewards, state, lock: lockOf(row) }, () => {
        if (state === CLAIMABLE) screen.claim(row);
        else screen.follow(row);
      });
    });
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [TASKGETREWARD]: HPGetTaskAwardRet;
  }
}

/** What to do today, this week and ever, and what it pays. */
export class PanelTaskMediator extends TabbedMediator<'Com_Task_Win_Main'> {
  static readonly NAME = 'PanelTaskMediator';
  settings = { resGroupName: 'Panel_Task', window: 'Com_Task_Win_Main' } as const;
  on = {
    [ID_OPENPANELTASKMEDIATOR]: () => this.open(),
    [TASKGETREWARD]: (reply: HPGetTaskAwardRet) => this.thank(reply),
  };
  drawOn = [TASKBASE, TASKINFO];
  /** The tasks whose replies are still to come, the oldest first. Other screens claim some, too. */
  private claimed: RowOf<'task'>[] = [];

  InitUI(): void {
    super.InitUI();
    const page = (type: number) => new Tasks(this.ui.m_page, type, this);
    this.tabs = new Tabs(this.ui.m_tabs, [
      { title: '每日', dots: [RedType.RED_DAILYTASK], page: page(DAILY) },
      { title: '每周', dots: [RedType.RED_WEEKLYTASK], page: page(WEEKLY) },
      { title: '成就', dots: [RedType.RED_ACHIEVETASK], page: page(ACHIEVEMENT) },
    ]);
  }

  async claim(task: RowOf<'task'>): Promise<void> {
    // a copy, for he may tap for the same again
    const claim = { ...task };
    this.claimed.push(claim);
    const outcome = await SQTASK_GET_AWARD_C.SendInfo(task.type, task.id);
    if (outcome !== 'answered') this.claimed = this.claimed.filter(other => other !== claim);
  }

  follow({ condition }: RowOf<'task'>): void {
    this.Show(false);
    GoToFinishTask(condition);
  }

  /** A week's task may bring nothing but its points, of which the reply doesn't tell. */
  private thank({ RewardInfo }: HPGetTaskAwardRet): void {
    const task = this.claimed.shift();
    if (task?.type === WEEKLY && !RewardInfo?.ShowItems.length)
      sendNotification(NotificationIDs.ID_OpenPanelGetRewards, pointsOf(task));
  }
}
