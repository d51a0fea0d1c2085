import { BaseMediator } from '../../shell/BaseMediator.ts';
import { NotificationIDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';

declare module '../../shell/brings.ts' {
  interface Brings {
    /** the numbers of the tickets */
    [NotificationIDs.ID_OpenPanelMyLuckyBagsTicket]: number[];
  }
}

/** The numbers with which the player may win. */
export class PanelMyLuckyBagsTicketMediator extends BaseMediator<'Com_FuLi_Win_My_Ticket', number[]> {
  static readonly NAME = 'PanelMyLuckyBagsTicketMediator';
  settings = { resGroupName: 'Panel_FuLi', window: 'Com_FuLi_Win_My_Ticket' } as const;
  on = { [NotificationIDs.ID_OpenPanelMyLuckyBagsTicket]: (tickets: number[] = []) => this.open(tickets) };

  draw(): void {
    this.ui.m_list.fill(this.body, (row, ticket) => {
      row.m_lab_id.textContent = String(ticket);
      row.m_lab_name.textContent = MainPlayerData.PlayerInfo?.name ?? '';
    });
  }
}
