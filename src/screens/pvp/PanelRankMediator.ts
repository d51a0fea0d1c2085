import { rowsOf } from '../../config/store.ts';
import { SQGET_FIRST_RANK_FIRST_DATA_C, SQGET_RANK_FIRST_DATA_C } from '../../net/requests/pvp.ts';
import { waiting } from '../../net/sender.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { isLit, showDot } from '../../shell/dots.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { asc } from '../../state/order.ts';
import { firstsRed } from '../../state/rankings.ts';
import { drawChampion } from './champion.ts';
import { rankName } from './rankTexts.ts';

const { ID_OPENPANELRANKMEDIATOR, RECIVEFIRSTDATA, REFRESH } = screenNotes.PanelRankMediator;
const { GETREWARDDATA, ID_OPENPANELRANKPOWERDETAILMEDIATOR, REFRESHBYQIEHUAN } =
  screenNotes.PanelRankPowerDetailMediator;

/** The red dots of the tabs go by their places. */
const DOTS = [
  [8, 9, 10],
  [12, 13, 14, 15, 16],
].map(types => types.map(type => firstsRed(type)!));

/** Some rankings, each with who stands first. All tabs share their part of the window. */
class Rankings extends WindowComponent<'Com_Rank_Page'> {
  constructor(
    ui: Ui<'Com_Rank_Page'>,
    private readonly rankstate: number,
    private readonly types: number[],
    private readonly screen: PanelRankMediator,
  ) {
    super(ui);
  }

  draw(): void {
    const leaders = MainPlayerData.RankFirstData?.RankItemInfo;
    this.ui.list.fill(this.types, (row, ranktype) => {
      const red = firstsRed(ranktype);
      drawChampion(
        row.first,
        ranktype,
        !!leaders,
        leaders?.findLast(({ rankType }) => rankType === ranktype),
      );
      row.title.textContent = rankName(ranktype);
      row.award.hidden = !red;
      row.award.onclick = () => this.screen.askForFirsts(ranktype);
      showDot(row.award, !!red && isLit([red]));
    });
    this.ui.list.onTap = (_, place) => {
      this.screen.asked = 0;
      sendNotification(ID_OPENPANELRANKPOWERDETAILMEDIATOR, {
        rankstate: this.rankstate,
        ranktype: this.types[place],
      });
    };
  }
}

/** All rankings of the server, with the first place of each. */
export class PanelRankMediator extends TabbedMediator<'Com_Rank_Win_Main'> {
  static readonly NAME = 'PANELRANMEDIATOR_NAME';
  settings = { resGroupName: 'Panel_Rank', window: 'Com_Rank_Win_Main' } as const;
  on = { [ID_OPENPANELRANKMEDIATOR]: () => this.open() };
  whileShown = { [GETREWARDDATA]: () => this.showFirsts() };
  drawOn = [RECIVEFIRSTDATA, REFRESH, NotificationIDs.ID_UpdateRedPoint];
  /** the ranking whose prizes open with the answer; 0: none */
  asked = 0;

  InitUI(): void {
    super.InitUI();
    const tabs = rowsOf('rankListBase').filter(({ sort }) => sort);
    this.tabs = new Tabs(
      this.ui.tabs,
      tabs.sort(asc(({ sort }) => sort)).map(({ name, subType }, place) => {
        const types = subType.map(({ itemType }) => itemType);
        return { title: name, dots: DOTS[place], page: new Rankings(this.ui.page, place, types, this) };
      }),
    );
  }

  OnEnable(): void {
    super.OnEnable();
    this.asked = 0;
  }

  askServer(): void {
    SQGET_RANK_FIRST_DATA_C.SendInfo();
  }

  askForFirsts(ranktype: number): void {
    this.asked = ranktype;
    sendNotification(REFRESHBYQIEHUAN, { rankstate: 0, ranktype });
    waiting(SQGET_FIRST_RANK_FIRST_DATA_C).SendInfo(ranktype);
  }

  private showFirsts(): void {
    const { asked: ranktype } = this;
    this.asked = 0;
    if (ranktype)
      sendNotification(screenNotes.PanelRankRewardMediator.ID_OPENPANELRANKREWARDMEDIATOR, { ranktype });
  }
}
