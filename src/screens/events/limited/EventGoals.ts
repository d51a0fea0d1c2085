import {
  SQACTIVITY_TASK_ACTIVITY_AWARD_C,
  SQACTIVITY_TASK_ACTIVITY_INFO_C,
} from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { showGoal } from '../../../parts/goals.ts';
import { GoToFinishTask } from '../../../parts/jumps.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { eventGoals } from '../../../state/limited.ts';
import { CLAIMABLE } from '../../../state/tasks.ts';

/** An event that rewards one kind of goal, reached ever more often. */
export class EventGoals extends WindowComponent<'Com_TimeAct_Goals'> {
  fromTop = this.ui.m_list;

  constructor(
    ui: Ui<'Com_TimeAct_Goals'>,
    private readonly activity: number,
  ) {
    super(ui);
  }

  askServer(): void {
    SQACTIVITY_TASK_ACTIVITY_INFO_C.SendInfo(this.activity);
  }

  draw(): void {
    this.ui.m_list.fill(eventGoals(this.activity), (goal, { row, state, value, max }) => {
      const title = `${row.desc}(${value}/${max})`;
      showGoal(goal, { title, value, max, rewards: row.reward, state }, () => {
        // the row follows the news of the task
        if (state === CLAIMABLE)
          return claim(SQACTIVITY_TASK_ACTIVITY_AWARD_C.SendInfo(this.activity, row.id));
        // another page closes this window, and a refusal leaves it open
        GoToFinishTask(row.condition);
      });
    });
  }
}
