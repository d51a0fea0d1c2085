import type {
  HPGetGuildFightRecordRet_GuildFightRecordInfo as Deed,
  HPGetGuildFightRecordRet,
} from '../../../generated/protocol/Guild_pb.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import type { Ui } from '../../platform/ui/component.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { WindowComponent } from '../../shell/WindowComponent.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { getUTCTime } from '../../state/time.ts';
import { ENEMY, OWN, warText, wentWell } from './warText.ts';

const isMine = ({ type, attackId }: Deed) => type === OWN && attackId === MainPlayerData.PlayerId;

class Reports extends WindowComponent<'Com_guild_reports', Deed[]> {
  fromTop = this.ui.m_n20;

  constructor(
    ui: Ui<'Com_guild_reports'>,
    private readonly onlyMine: boolean,
  ) {
    super(ui);
  }

  draw(): void {
    const deeds = this.onlyMine ? this.data.filter(isMine) : this.data;
    this.ui.m_n20.fill(deeds, (row, deed) => {
      row.m_n2.textContent = getUTCTime(Number(deed.time));
      row.m_n3.text = warText(deed, this.onlyMine ? '我' : undefined);
      row.m_c1.selectedIndex = deed.type === ENEMY ? 1 : 0;
      row.m_c2.selectedIndex = wentWell(deed) ? 0 : 1;
    });
  }
}

declare module '../../shell/brings.ts' {
  interface Brings {
    [IDs.ID_GetGuildFightRecordRet]: HPGetGuildFightRecordRet;
  }
}

/** What has happened in the war, or what the player has done there. */
export class PanelGuildGraRiZhiMediator extends TabbedMediator<
  'Com_guildzcrz_win',
  HPGetGuildFightRecordRet
> {
  static readonly NAME = 'PanelGuildGraRiZhiMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_guildzcrz_win', forMembers: true } as const;
  on = { [IDs.ID_GetGuildFightRecordRet]: (log: HPGetGuildFightRecordRet) => this.open(log) };

  InitUI(): void {
    super.InitUI();
    const { m_tabs, m_reports } = this.ui;
    this.tabs = new Tabs(m_tabs, [
      { title: '全部战报', page: new Reports(m_reports, false) },
      { title: '我的战报', page: new Reports(m_reports, true) },
    ]);
  }

  OnEnable(): void {
    this.tabs.data = this.body.guildFightRecordInfo;
    this.tabs.open();
  }
}
