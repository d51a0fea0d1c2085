import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import type { Outcome } from '../../shell/underWay.ts';
import { MILESTONE } from '../../state/milestones.ts';
import { takeReward } from '../../state/takeReward.ts';
import type { Milestone } from '../info/PanelReachedMediator.ts';

/** The rewards for the floors of a tower. `kind` is that of the window which shows those to come. */
export class Milestones<Row extends Milestone & { floor: number; state: number }> {
  constructor(
    private readonly rows: () => Row[],
    private readonly kind: number,
    private readonly claim: (floor: number) => Promise<Outcome>,
  ) {}

  private of(state: number): Row[] {
    return this.rows().filter(row => row.state === state);
  }

  get isDue(): boolean {
    return this.of(MILESTONE.CLAIMABLE).length > 0;
  }

  /** Takes the next one, also several before the server has answered. */
  take(): void {
    const [next] = this.of(MILESTONE.CLAIMABLE);
    if (next) takeReward(next, () => this.claim(next.floor));
  }

  showAhead(): void {
    const ahead = this.of(MILESTONE.AHEAD);
    if (ahead.length) sendNotification(NotificationIDs.ID_OpenPanelReachedReward, [this.kind, ahead]);
  }
}
