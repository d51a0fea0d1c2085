import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { sendNotification } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { inGuild } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { GuildActivity } from './GuildActivity.ts';
import { GuildDonation } from './GuildDonation.ts';
import { GuildDungeon } from './GuildDungeon.ts';
import { askForRanking, GuildPeople } from './GuildPeople.ts';
import { GuildSkills } from './GuildSkills.ts';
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
      { ...members, title: '活跃', page: new GuildActivity(ui.com_guildhuoyue) },
      {
        ...members,
        title: '捐献',
        dots: [RedType.RED_GUILD_DONATE],
        page: new GuildDonation(ui.com_guildjuanxian),
      },
      { ...members, title: '副本', dots: [RedType.RED_GUILD_FB], page: new GuildDungeon(ui.com_guildfuben) },
      {
        ...members,
        title: '技能',
        dots: [RedType.RED_GUILD_SKILL],
        page: new GuildSkills(ui.com_guildskill),
      },
    ]);
  }

  OnEnable(): void {
    this.awaitsRanking = false;
    this.tabs.open(this.body);
  }
}
