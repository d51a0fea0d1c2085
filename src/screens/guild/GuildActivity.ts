import { ConfigProxy } from '../../config/ConfigProxy.ts';
import type { RowOf } from '../../config/store.ts';
import { textOf } from '../../config/texts.ts';
import { SQTASK_GET_AWARD_C } from '../../net/requests/events.ts';
import { SQACTIVE_UP, SQGUILD_GET_INFO_C } from '../../net/requests/guild.ts';
import { attributeValue } from '../../parts/attributes.ts';
import { showGoal } from '../../parts/goals.ts';
import { RES } from '../../parts/itemBox.ts';
import { GoToFinishTask } from '../../parts/jumps.ts';
import { fillRewards } from '../../parts/rewards.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { canRise, GUILD_TASKS } from '../../state/guild.ts';
import { isBelow } from '../../state/locks.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { CLAIMABLE, taskProgress, tasksOf } from '../../state/tasks.ts';
import { showGuildExp } from './GuildPeople.ts';

const SHOWN_ATTRIBUTES = 2;
const { instance: config } = ConfigProxy;

/** How active the player is for his guild: what it gives his heroes, and what to do for more. */
export class GuildActivity extends WindowComponent<'Com_guildhuoyue'> {
  constructor(ui: Ui<'Com_guildhuoyue'>) {
    super(ui);
    ui.m_btn_rewards.onclick = () => sendNotification(NotificationIDs.ID_OpenPanelHYReward);
  }

  askServer(): void {
    SQGUILD_GET_INFO_C.SendInfo();
  }

  draw(): void {
    const { ui } = this;
    const { activeId = 0, dayActiveValue = 0, allActiveValue = 0 } = MainPlayerData.NewGuildPlayerInfo ?? {};
    const { NewGuildInfo: guild } = MainPlayerData;
    ui.m_level.textContent = `LV.${activeId}`;
    ui.m_today.textContent = `今日已获活跃:${dayActiveValue}`;
    for (const part of [ui.m_guild_level, ui.m_guild_exp]) part.toggleAttribute('data-untold', !guild);
    ui.m_guild_level.textContent = `${textOf('@Guild')} Lv.${guild?.level}`;
    if (guild) showGuildExp(ui.m_guild_exp, guild.level, guild.exp);
    const row = config.getGuildMemActiveByLv(activeId);
    if (row) this.drawLevel(row, allActiveValue);
    this.drawTasks();
  }

  private drawLevel(row: RowOf<'guildMemberActive'>, points: number): void {
    const { ui } = this;
    const next = config.getAllGuildMemActive().find(({ id }) => id === row.nextId);
    ui.m_attributes.fill(row.attr.slice(0, SHOWN_ATTRIBUTES), (line, { attrType, attrAbs, attrValue }, i) => {
      const later = next?.attr[i];
      line.icon.url = `${RES}Attr${attrType}`;
      line.title.textContent = textOf(`@Attr_${attrType}`);
      line.before.textContent = `+${attributeValue(attrType, attrValue, attrAbs)}`;
      line.after.textContent = later
        ? `+${attributeValue(attrType, later.attrValue, later.attrAbs)}`
        : '满级';
    });
    const isReached = canRise();
    Object.assign(ui.m_exp, next ? { max: row.exp, value: points } : { max: 100, value: 100 });
    ui.m_exp.titleText = next ? `${points}/${row.exp}` : '满级';
    ui.m_btn_up.hidden = !isReached;
    ui.m_btn_up.onclick = () => SQACTIVE_UP.SendInfo();
    ui.m_hint.hidden = isReached;
    ui.m_hint.textContent = next ? next.desc2 : '您的升级奖励已全部领取';
    ui.m_hint.classList.toggle('done', !next);
    fillRewards(ui.m_rewards, (next ?? row).award);
  }

  private drawTasks(): void {
    const tasks = GUILD_TASKS.flatMap(tasksOf);
    this.ui.m_list.fill(
      tasks.filter(({ row }) => !isBelow(row.limitLv)),
      (goal, { row, schedule, state, taskId }) => {
        const { value, max } = taskProgress(row, schedule);
        const title = `${row.desc}(${value}/${max})`;
        showGoal(goal, { title, value, max, rewards: row.reward, state }, () => {
          if (state === CLAIMABLE) SQTASK_GET_AWARD_C.SendInfo(row.type, taskId);
          else GoToFinishTask(row.condition);
        });
      },
    );
  }
}
