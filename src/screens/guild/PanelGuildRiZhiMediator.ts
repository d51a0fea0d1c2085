import type { GuildRecordInfo } from '../../../generated/protocol/Guild_pb.ts';
import { SQGUILD_RECORD_LIST_C } from '../../net/requests/guild.ts';
import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { byDay } from './eventText.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_GetNewGuildRecordInfo]: GuildRecordInfo[];
  }
}

/** What has happened in the guild. */
export class PanelGuildRiZhiMediator extends BaseMediator<'Com_guildrizhi_win'> {
  static readonly NAME = 'PanelGuildRiZhiMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildrizhi_win', forMembers: true } as const;
  on = { [IDs.ID_OpenGuildRiZhiPanel]: () => this.open() };
  whileShown = { [IDs.ID_GetNewGuildRecordInfo]: (events: GuildRecordInfo[]) => this.show(events) };

  OnEnable(): void {
    // it may have been another guild's
    this.ui.m_n2.fill([], () => {});
  }

  askServer(): void {
    SQGUILD_RECORD_LIST_C.SendInfo();
  }

  private show(events: GuildRecordInfo[]): void {
    this.ui.m_n2.fill(byDay(events), (block, { day, events }) => {
      block.m_n1.textContent = day;
      block.m_n4.fill(events, (line, { time, text }) => {
        line.m_n0.textContent = time;
        line.m_n1.text = text;
      });
    });
  }
}
