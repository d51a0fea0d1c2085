import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { showReward } from '../../parts/rewards.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { ConvertSeconds2 } from '../../state/time.ts';
import { showLeagueClock } from './leagueClock.ts';

/** types of awards */
const FIRST_TIME = 1;
const DAILY = 3;

const { instance: config } = ConfigProxy;

class Grades extends WindowComponent<'Com_guild_grades'> {
  constructor(
    ui: Ui<'Com_guild_grades'>,
    private readonly type: number,
  ) {
    super(ui);
  }

  draw(): void {
    const rows = config.getGuildGraRewardDataByType(this.type);
    const points = MainPlayerData.NewGuildGraInfo?.integralValue ?? -1;
    const current = config.getGuildIntergralDataByJiFen(points);
    showLeagueClock(this.ui.m_n19, seconds => `距离段位结算:${ConvertSeconds2(seconds)}`);
    // of those for the first time the last only closes the table
    this.ui.m_n20.fill(this.type === FIRST_TIME ? rows.slice(0, -1) : rows, (row, { grading, award }) => {
      const grade = config.getGuildIntergralData(grading);
      row.el.classList.toggle('current', !!grade && grade === current);
      row.m_n1.textContent = grade?.name ?? '';
      row.m_n10.textContent = String(grade?.minIntegral ?? '');
      for (const [i, box] of [row.m_n19, row.m_n20, row.m_n21].entries()) {
        box.visible = i < award.length;
        if (award[i]) showReward(box, award[i]);
      }
    });
  }
}

/** What each grade brings to the members of a guild. */
export class PanelGuildDWJLMediator extends TabbedMediator<'Com_guildjlyl_win'> {
  static readonly NAME = 'PanelGuildDWJLMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildjlyl_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildDuanWeiRewardPanel]: () => this.open() };

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_grades } = this.ui;
    this.tabs = new Tabs(m_tabs, [
      { title: '首达奖励', page: new Grades(m_grades, FIRST_TIME) },
      { title: '每日奖励', page: new Grades(m_grades, DAILY) },
    ]);
  }
}
