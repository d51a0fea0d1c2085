import type { HelpTopic } from '../../../config/HelpProxy.ts';
import {
  SQACC_RECHARGE_INFO_C,
  SQACTIVITY_RECHARGE_DAY_AWARD_C,
  SQACTIVITY_RECHARGE_DAY_INFO_C,
  SQACTIVITY_RECHARGE_VALUE_AWARD_C,
  SQACTIVITY_RECHARGE_VALUE_INFO_C,
  SQGET_ACC_RECHARGE_AWARD_C,
} from '../../../net/requests/events.ts';
import { claim } from '../../../parts/claim.ts';
import { showGoal } from '../../../parts/goals.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { CLAIMABLE } from '../../../state/tasks.ts';
import { paidGoals } from '../../../state/welfare.ts';

/** By the kind of goal: on how many days one has paid, how much, or how much today. */
const KINDS = {
  1: {
    ask: SQACTIVITY_RECHARGE_DAY_INFO_C,
    take: SQACTIVITY_RECHARGE_DAY_AWARD_C,
    help: 'HelpActivity311',
  },
  2: {
    ask: SQACTIVITY_RECHARGE_VALUE_INFO_C,
    take: SQACTIVITY_RECHARGE_VALUE_AWARD_C,
    help: undefined,
  },
  3: { ask: SQACC_RECHARGE_INFO_C, take: SQGET_ACC_RECHARGE_AWARD_C, help: undefined },
} as const;

/** Rewards for those who have paid. */
export class PaidGoals extends WindowComponent<'Com_FuLi_Goals'> {
  fromTop = this.ui.m_list;

  constructor(
    ui: Ui<'Com_FuLi_Goals'>,
    private readonly kind: keyof typeof KINDS,
    private readonly help: (topic?: HelpTopic) => void = () => {},
  ) {
    super(ui);
  }

  onShow(): void {
    super.onShow();
    this.help(KINDS[this.kind].help);
  }

  askServer(): void {
    KINDS[this.kind].ask.SendInfo();
  }

  onHide(): void {
    super.onHide();
    this.help();
  }

  draw(): void {
    const { ask, take } = KINDS[this.kind];
    this.ui.m_list.fill(paidGoals(this.kind), (row, { id, name, param, award, value, state }) => {
      const goal = { title: `${name}(${value}/${param})`, value, max: param, rewards: award, state };
      showGoal(row, goal, () => {
        if (state === CLAIMABLE) claim(take.SendInfo(id), ask.SendInfo);
        else sendNotification(NotificationIDs.ID_OpenPanelRecharge, 0);
      });
    });
  }
}
