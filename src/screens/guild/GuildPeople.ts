import type { GuildMemberInfo } from '../../../generated/protocol/Guild_pb.ts';
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { SQGUILD_GET_INFO_C } from '../../net/requests/guild.ts';
import { openPlayerCard, SetUserInfoData, type UserEntry } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import type { Bar } from '../../platform/ui/elements.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { toast } from '../../shell/toast.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { BASE, baseText, DEPUTY, guildText, LEADER, ownPos } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { Shops } from '../../state/shops.ts';
import { DAY } from '../../state/time.ts';
import { showFlag } from './guildRow.ts';
import { awaySeconds, inOrder, isOnline, MINUTE, presence } from './guildTexts.ts';

export const entryOf = ({ name, lv: level, vipLevel: vip, combat: power }: GuildMemberInfo): UserEntry => ({
  name,
  level,
  vip,
  power,
});

/** How far the guild is on the way to its next level. */
export function showGuildExp(bar: Bar, level: number, exp: number): void {
  const row = ConfigProxy.instance.getGuildLvDataByLv(level);
  if (row?.nextId) Object.assign(bar, { max: row.exp, value: exp, titleText: `${exp}/${row.exp}` });
  else Object.assign(bar, { max: 100, value: 100, titleText: '已满级' });
}

/** Whether the player may take the place of a leader who has long been away. */
function canImpeach(member: GuildMemberInfo): boolean {
  if (member.pos !== LEADER || isOnline(member) || ownPos() === LEADER) return false;
  const days = baseText(ownPos() === DEPUTY ? BASE.DEPUTY_IMPEACHES : BASE.MEMBER_IMPEACHES);
  return awaySeconds(member) >= Number(days) * DAY;
}

function showMember(row: Ui<'Com_guild_member'>, member: GuildMemberInfo): void {
  SetUserInfoData(row.m_user, entryOf(member));
  row.m_away.selectedIndex = isOnline(member) ? 0 : 1;
  row.m_position.textContent = GlobalVas.guildposStr[member.pos] ?? '';
  row.m_presence.textContent = presence(member);
  row.m_total.textContent = `总贡献:${member.totalContribute}`;
  row.m_today.textContent = `今日贡献:${member.dayContribute}`;
  row.m_active.textContent = `活跃等级:${member.activeId}`;
  row.m_active_today.textContent = `今日活跃:${member.dayActiveValue}`;
  row.m_btn_opr.hidden = ownPos() < DEPUTY || member.pos >= ownPos();
  row.m_btn_impeach.hidden = !canImpeach(member);
  row.m_btn_opr.onclick = () => sendNotification(IDs.ID_OpenCYOprPanel, member);
  row.m_btn_impeach.onclick = () => sendNotification(IDs.ID_OpenInfoConfirmPanel, GlobalVas.Confirm_Type204);
}

/** The guild's hall: what it is, who belongs to it, and the ways to all that it has besides. */
export class GuildPeople extends WindowComponent<'Com_guildinfo'> {
  constructor(ui: Ui<'Com_guildinfo'>) {
    super(ui);
    ui.m_btn_apply.onclick = () => sendNotification(IDs.ID_OpenGuildApplyListPanel);
    ui.m_btn_log.onclick = () => sendNotification(IDs.ID_OpenGuildRiZhiPanel);
    ui.m_btn_shop.onclick = () =>
      sendNotification(screenNotes.PanelShopMainMediator.GOTOGROUPSHOP, Shops.GUILD);
    ui.m_btn_rank.onclick = () => sendNotification(IDs.ID_OpenGuildNewRankPanel);
    ui.m_btn_settings.onclick = () => {
      if (ownPos() >= DEPUTY) sendNotification(IDs.ID_OpenGuildNewOprPanel);
      else toast(`副门主和门主才能修改${guildText()}设置！`);
    };
    ui.m_btn_leave.onclick = () =>
      sendNotification(
        IDs.ID_OpenInfoConfirmPanel,
        ownPos() === LEADER ? GlobalVas.Confirm_Type200 : GlobalVas.Confirm_Type201,
      );
    ui.m_list.onTap = ({ data }) => {
      const member = data as GuildMemberInfo;
      openPlayerCard(member.name, entryOf(member));
    };
  }

  addEvent(): void {
    // it says how long ago each was here
    TimerManager.getInstance().doTimer(MINUTE, 0, this.drawMembers, this);
  }

  askServer(): void {
    SQGUILD_GET_INFO_C.SendInfo();
  }

  removeEvent(): void {
    TimerManager.getInstance().remove(this.drawMembers, this);
  }

  draw(): void {
    const { ui } = this;
    const guild = MainPlayerData.NewGuildInfo;
    ui.m_pos.selectedIndex = ownPos();
    ui.m_btn_settings.classList.toggle('grayed', ownPos() < DEPUTY);
    ui.m_leave.textContent = ownPos() === LEADER ? `解散${guildText()}` : '退出军团';
    if (guild) {
      const { name, level, presidentName, memberNum, memberMax, rank, active, notice, exp } = guild;
      showFlag(ui.m_flag, name);
      ui.m_name.textContent = `${name} Lv.${level}`;
      ui.m_leader.textContent = `军团长:${presidentName}`;
      ui.m_members.textContent = `人数:${memberNum}/${memberMax}`;
      ui.m_rank.textContent = `排名:${rank}`;
      ui.m_active.textContent = `活跃:${active}`;
      ui.m_notice.textContent = notice || '军团长尚未发布公告';
      showGuildExp(ui.m_exp, level, exp);
    }
    this.drawMembers();
  }

  private drawMembers(): void {
    this.ui.m_list.fill(inOrder(MainPlayerData.GuildMembers), showMember);
  }
}
