import type { GuildMemberInfo } from '../../../generated/protocol/Guild_pb.ts';
import { SQGUILD_GET_INFO_C, SQGUILD_MEMBER_OPR_C } from '../../net/requests/guild.ts';
import { SetUserInfoData } from '../../parts/users.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { thenAsk } from '../../shell/underWay.ts';
import { DEPUTY, LEADER, ownPos } from '../../state/guild.ts';
import { entryOf } from './GuildPeople.ts';

const DEMOTE = 0;
const PROMOTE = 2;
const EXPEL = 4;
/** Pages: what the leader can do with a deputy and with a member, and what a deputy can. */
const [OF_DEPUTY, OF_MEMBER, BY_DEPUTY] = [0, 1, 2];

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_OpenCYOprPanel]: GuildMemberInfo;
  }
}

/** What an officer can do with a member. */
export class PanelCYOPRMediator extends BaseMediator<'Com_guildcyopr_win', GuildMemberInfo> {
  static readonly NAME = 'PanelCYOPRMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildcyopr_win', forMembers: true } as const;
  on = {
    [IDs.ID_OpenCYOprPanel]: (member: GuildMemberInfo) => this.open(member),
    // he has handed the guild over
    [IDs.ID_CloseCYOprPanel]: () => this.Show(false),
  };

  InitUI(): void {
    super.InitUI();
    this.ui.m_n5.onclick = () =>
      sendNotification(IDs.ID_OpenInfoConfirmPanel, [GlobalVas.Confirm_Type202, this.body.id]);
    this.ui.m_n6.onclick = () => this.move(this.body.pos === DEPUTY ? DEMOTE : PROMOTE);
    this.ui.m_n7.onclick = () => this.move(EXPEL);
  }

  draw(): void {
    const { ui, body: member } = this;
    const isDeputy = member.pos === DEPUTY;
    SetUserInfoData(ui.m_user, entryOf(member));
    if (ownPos() === LEADER) ui.m_c1.selectedIndex = isDeputy ? OF_DEPUTY : OF_MEMBER;
    else ui.m_c1.selectedIndex = BY_DEPUTY;
    ui.m_n6.textContent = isDeputy ? '降为成员' : '升副团长';
  }

  private move(how: number): void {
    // how many they are now
    thenAsk(SQGUILD_MEMBER_OPR_C.SendInfo(this.body.id, how), SQGUILD_GET_INFO_C.SendInfo);
    this.Show(false);
  }
}
