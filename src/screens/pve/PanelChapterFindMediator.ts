import { rowsOf } from '../../config/store.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowType } from '../../shell/WindowType.ts';
import {
  boxesOf,
  type Chapter,
  chaptersWithBoxes,
  isBoxDue,
  starsByChapter,
} from '../../state/bloodDungeon.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the chapter that the player has reached */
    [IDs.ID_OpenHeveanFindCPanel]: number;
  }
}

/** The chapters of the bloodline dungeon in which the player has stars, each with the way back to it. */
export class PanelChapterFindMediator extends BaseMediator<'Com_ChapterFind', number> {
  static readonly NAME = 'PanelChapterFindMediator';
  settings = {
    resGroupName: 'HeavenZone',
    window: 'Com_ChapterFind',
    winCloseType: WindowType.HideWindowType_1,
  } as const;
  on = {
    [IDs.ID_OpenHeveanFindCPanel]: (latest: number) => this.open(latest),
    [IDs.ID_CloseHeveanFindCPanel]: () => this.Show(false),
  };
  drawOn = [IDs.ID_BloodDungeonDATA, IDs.ID_BloodDungeoBOXUpdate];

  private get chapters(): Chapter[] {
    const sums = starsByChapter();
    return rowsOf('bloodDungeonGroup').filter(({ id }) => id <= this.body && sums[id]);
  }

  draw(): void {
    const sums = starsByChapter();
    this.ui.m_list.fill(this.chapters, (row, chapter) => {
      const { id, name } = chapter;
      const stars = sums[id];
      const max = boxesOf(chapter).at(-1)!.needStar;
      row.m_beast.url = `beast${id}`;
      row.m_name.textContent = name;
      Object.assign(row.m_bar, { max, value: stars });
      row.m_c1.selectedIndex = stars < max ? 0 : 1;
      showDot(row.m_btn_box, isBoxDue(chapter, stars));
      row.m_btn_box.onclick = () => sendNotification(IDs.ID_OpenHeveanStarPanel, [id, stars]);
      row.m_btn_go.onclick = () => {
        this.Show(false);
        sendNotification(IDs.ID_OpenHeveanPanelByFind, id);
      };
    });
  }

  /** With the first box that waits in view, or else the latest chapter. */
  OnEnable(): void {
    const [due] = chaptersWithBoxes();
    if (due) this.ui.m_list.scrollToRow(this.chapters.findIndex(({ id }) => id === due.id));
    else this.ui.m_list.scrollToEnd();
  }
}
