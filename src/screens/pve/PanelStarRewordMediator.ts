import { find } from '../../config/store.ts';
import { SQBLOOD_DUNGEON_DRAW_GROUP_C } from '../../net/requests/pve.ts';
import { showGoal } from '../../parts/goals.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowType } from '../../shell/WindowType.ts';
import { boxesOf } from '../../state/bloodDungeon.ts';
import { CLAIMABLE } from '../../state/tasks.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenHeveanStarPanel]: [chapter: number, stars: number];
  }
}

/** What a chapter of the bloodline dungeon gives for its stars. */
export class PanelStarRewordMediator extends BaseMediator<
  'Com_StarReword',
  [chapter: number, stars: number]
> {
  static readonly NAME = 'PanelStarRewordMediator';
  settings = {
    resGroupName: 'HeavenZone',
    window: 'Com_StarReword',
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = { [IDs.ID_OpenHeveanStarPanel]: (of: [chapter: number, stars: number]) => this.open(of) };
  drawOn = [IDs.ID_BloodDungeonDATA, IDs.ID_BloodDungeoBOXUpdate];

  draw(): void {
    const [id, stars] = this.body;
    const chapter = find('bloodDungeonGroup', id);
    if (!chapter) return;
    this.title = chapter.name;
    this.ui.m_list.fill(boxesOf(chapter, stars), (row, { needStar, drop, state }) => {
      const title = `本章达成${needStar}个星级目标（${stars}/${needStar}）`;
      const goal = { title, value: stars, max: needStar, rewards: drop, state };
      showGoal(row, goal, () => {
        if (state === CLAIMABLE) SQBLOOD_DUNGEON_DRAW_GROUP_C.SendInfo(id, needStar);
        else this.goTo(id);
      });
    });
  }

  private goTo(chapter: number): void {
    this.Show(false);
    sendNotification(IDs.ID_CloseHeveanFindCPanel);
    sendNotification(IDs.ID_OpenHeveanPanelByFind, chapter);
  }
}
