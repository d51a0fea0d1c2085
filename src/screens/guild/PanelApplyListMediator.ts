import type { GuildMemberInfo } from '../../../generated/protocol/Guild_pb.ts';
import { SQGUILD_APPLY_LIST_C, SQGUILD_APPLY_OPR_C } from '../../net/requests/guild.ts';
import { isLeaving, takeOff } from '../../parts/leaving.ts';
import { SetUserInfoData } from '../../parts/users.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TimerManager } from '../../shell/TimerManager.ts';
import { hasFailed } from '../../shell/underWay.ts';
import { canAdmit } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { entryOf } from './GuildPeople.ts';
import { isOnline, MINUTE, presence } from './guildTexts.ts';

const ACCEPT = 1;
const REFUSE = 0;

/** Who asks to join the guild. */
export class PanelApplyListMediator extends BaseMediator<'Com_apply_win'> {
  static readonly NAME = 'PanelApplyListMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_apply_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildApplyListPanel]: () => this.open() };
  whileShown = { [IDs.ID_GetNewGuildApplyOPRRet]: SQGUILD_APPLY_LIST_C.SendInfo };
  drawOn = [IDs.ID_GetNewGuildApplyList, IDs.ID_InitNewGuildPlayerInfo];

  OnEnable(): void {
    // it says how long ago each was here
    TimerManager.getInstance().doTimer(MINUTE, 0, this.draw, this);
  }

  askServer(): void {
    SQGUILD_APPLY_LIST_C.SendInfo();
  }

  OnDisable(): void {
    TimerManager.getInstance().remove(this.draw, this);
  }

  draw(): void {
    const { GuildApplicants: applicants = [] } = MainPlayerData;
    this.ui.m_n2.fill(
      applicants.filter(({ id }) => !isLeaving(id)),
      (row, applicant) => this.drawRow(row, applicant),
    );
  }

  private drawRow(row: Ui<'Com_guild_applicant'>, applicant: GuildMemberInfo): void {
    SetUserInfoData(row.m_n1, entryOf(applicant));
    row.m_c1.selectedIndex = isOnline(applicant) ? 0 : 1;
    row.m_n13.textContent = presence(applicant);
    for (const [button, answer] of [
      [row.m_n14, ACCEPT],
      [row.m_n15, REFUSE],
    ] as const) {
      button.hidden = !canAdmit();
      button.onclick = () => {
        takeOff(applicant.id, this.answer(applicant, answer), () => this.draw());
      };
    }
  }

  private async answer({ id }: GuildMemberInfo, answer: number): Promise<void> {
    const outcome = await SQGUILD_APPLY_OPR_C.SendInfo(id, answer);
    // another officer has answered him: he stays away until the new list has come
    if (outcome === 'refused') await SQGUILD_APPLY_LIST_C.SendInfo();
    if (hasFailed(outcome)) return;
    // the new list comes later
    MainPlayerData.GuildApplicants = MainPlayerData.GuildApplicants?.filter(applicant => applicant.id !== id);
  }
}
