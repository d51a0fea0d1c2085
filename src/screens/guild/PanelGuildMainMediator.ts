import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { inGuild } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { askForRanking, GuildPeople } from './GuildPeople.ts';
import { NoGuild } from './NoGuild.ts';

/** The guild: for its members what they do there together, for everybody else the way into one. */
export class PanelGuildMainMediator extends TabbedMediator<'Com_Guild_win', number | undefined> {
  static readonly NAME = 'PanelGuildMainMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_Guild_win', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelGuildMain]: (tab?: number) => this.open(tab) };
  whileShown = {
    [IDs.ID_GetNewGuildList]: () => {
      if (!this.awaitsRanking) return;
      this.awaitsRanking = false;
      sendNotification(IDs.ID_OpenGuildNewRankPanel, MainPlayerData.GuildList);
    },
  };
  drawOn = [
    IDs.ID_InitNewGuildPlayerInfo,
    IDs.ID_GetNewGuildInfo,
    IDs.ID_GetNewGuildMemberList,
    IDs.ID_GetNewGuildList,
    IDs.ID_FindNewGuildInfoRet,
    IDs.ID_GetNewGuildApplyRet,
    IDs.ID_GetNewGuildFbInfo,
    IDs.ID_UpdateHPPlayerInfoSync,
    screenNotes.PanelTaskMediator.TASKINFO,
  ];
  /** the list comes for other reasons, too */
  private awaitsRanking = false;

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    const openRanking = () => {
      this.awaitsRanking = true;
      askForRanking();
    };
    const members = { when: inGuild };
    // by the numbers that other screens ask for
    this.tabs = new Tabs(ui.btnXZ, [
      { title: '@Guild', when: () => !inGuild(), page: new NoGuild(ui.com_noguild) },
      {
        ...members,
        title: '信息',
        dots: [RedType.RED_GUILD_APPLY],
        page: new GuildPeople(ui.com_guildinfo, openRanking),
      },
    ]);
  }

  OnEnable(): void {
    this.awaitsRanking = false;
    this.tabs.open(this.body);
  }
}
