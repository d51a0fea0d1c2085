import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { showGoal } from '../../parts/goals.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { getWindowEx } from '../../shell/windows.ts';
import { IDLE } from '../../state/battleModes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { OPEN } from '../../state/tasks.ts';
import { InfoPopUp } from './InfoPopUp.ts';

export type Milestone = Partial<
  RowOf<'mainFbReachReward'> & RowOf<'trialTowerReachReward'> & RowOf<'endlessTowerReachReward'>
>;

const MAIN_LINE = 1;

const KINDS: Record<number, { name(): string; progress(): number | undefined }> = {
  [MAIN_LINE]: { name: () => '主线副本', progress: () => MainPlayerData.mainFBInfo?.highFbId },
  3: {
    name: () => textOf('@LineUpIndex_2'),
    progress: () => MainPlayerData.trailTowerInfo?.highFbId,
  },
  4: {
    name: () => textOf('@LineUpIndex_3'),
    progress: () => MainPlayerData.endLessTowerInfo?.dayHighTowerId,
  },
};

const toMainLine = () => sendNotification(NotificationIDs.ID_OpenFightPanelByFast, IDLE);

declare module '../../shell/brings.ts' {
  interface Brings {
    [NotificationIDs.ID_OpenPanelReachedReward]: [kind: number, milestones: Milestone[]];
  }
}

/** What the next stages of the main line or of a tower give to who clears them. */
export class PanelReachedMediator extends InfoPopUp<
  'Com_Info_Win_Reached_Reward',
  [kind: number, milestones: Milestone[]]
> {
  static readonly NAME = 'PanelReachedMediator';
  settings = { resGroupName: 'Panel_Info', window: 'Com_Info_Win_Reached_Reward' } as const;
  on = { [NotificationIDs.ID_OpenPanelReachedReward]: (body: [number, Milestone[]]) => this.open(body) };

  draw(): void {
    const [kind, milestones] = this.body;
    const { name, progress } = KINDS[kind];
    this.title = `${name()}通关奖励`;
    this.ui.list.clear();
    this.ui.list.fill(milestones, (row, { reached, floor = reached, award, items = award }) => {
      const value = progress() ?? 0;
      const title = `通关${floor}关(${value}/${floor})`;
      showGoal(row, { title, value, max: Number(floor), rewards: items ?? [], state: OPEN }, () => {
        this.Show(false);
        if (kind === MAIN_LINE) toMainLine();
      });
    });
  }

  OnDisable(): void {
    super.OnDisable();
    // not when all windows close, as at a logout: then the battle screen is gone before
    if (this.body[0] === MAIN_LINE && getWindowEx('DFightMediator')) toMainLine();
  }
}
