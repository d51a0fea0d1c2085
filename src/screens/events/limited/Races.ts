/*
 * Draws one row for each race of an activity: its title, its leader with the value reached, and
 * the first of its prizes. The activity's id is fixed on construction and serves both the request
 * and the drawing. A tap on a row opens the window of that ranking.
 */
import { ConfigProxy } from '../../../config/ConfigProxy.ts';
import { SQACTIVITY_TIME_RANK_FRIST } from '../../../net/requests/events.ts';
import { fillRewards } from '../../../parts/rewards.ts';
import { SetUserInfoData } from '../../../parts/users.ts';
import type { Ui } from '../../../platform/ui/component.ts';
import { sendNotification } from '../../../shell/myFacade.ts';
import { NotificationIDs } from '../../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../../shell/WindowComponent.ts';
import { races } from '../../../state/limited.ts';
import { GUILD_POWER } from '../../../state/rankings.ts';
import { valueText } from '../../pvp/rankTexts.ts';

/** Rankings that pay their best players when the activity ends, each with who leads it. */
export class Races extends WindowComponent<'Com_TimeAct_Races'> {
  fromTop = this.ui.m_list;

  constructor(
    ui: Ui<'Com_TimeAct_Races'>,
    private readonly activity: number,
  ) {
    super(ui);
  }

  askServer(): void {
    SQACTIVITY_TIME_RANK_FRIST.SendInfo(this.activity);
  }

  draw(): void {
    const { instance: config } = ConfigProxy;
    this.ui.m_list.fill(races(this.activity), (row, { type, name, awardBaseType, leader }) => {
      row.m_lab_title.textContent = config.getRankListDataByType(type)?.name ?? name;
      const { Name, Level, vipLevel, FightValue } = leader;
      // The leader's fields get the names that SetUserInfoData takes; FightValue goes in as power,
      // whatever the ranking measures.
      const user = { name: Name, level: Level, vip: vipLevel, power: FightValue };
      SetUserInfoData(row.m_comp_user, user, false, type !== GUILD_POWER);
      // it isn't always a power
      row.m_lab_value.textContent = valueText(type, FightValue);
      // Only the first entry of the awards is shown here; a type without awards leaves the list
      // empty.
      fillRewards(row.m_list_prize, config.getAwardBaseDataByType(awardBaseType)[0]?.awards ?? []);
      row.onclick = () =>
        sendNotification(NotificationIDs.ID_OpenPanelTimeActivityRank, { type, awardBaseType });
    });
  }
}
