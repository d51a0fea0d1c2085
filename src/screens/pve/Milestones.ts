import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { MILESTONE } from '../../state/milestones.ts';
import type { Milestone } from '../info/PanelReachedMediator.ts';

/** The rewards for the floors of a tower. `kind` is that of the window which shows those to come. */
export class Milestones<Row extends Milestone & { floor: number; state: number }> {
  /** what the player can take, and has not yet asked for */
  private due: Row[] = [];

  constructor(
    private readonly rows: () => Row[],
    private readonly kind: number,
    private readonly claim: (floor: number) => void,
  ) {}

  private of(state: number): Row[] {
    return this.rows().filter(row => row.state === state);
  }

  /** For each drawing: the server tells what has been taken. */
  refresh(): void {
    this.due = this.of(MILESTONE.CLAIMABLE);
  }

  get isDue(): boolean {
    return this.due.length > 0;
  }

  /** Takes the next one, also several before the server has answered. */
  take(): void {
    const next = this.due.shift();
    if (next) this.claim(next.floor);
  }

  showAhead(): void {
    const ahead = this.of(MILESTONE.AHEAD);
    if (ahead.length) sendNotification(NotificationIDs.ID_OpenPanelReachedReward, [this.kind, ahead]);
  }
}
