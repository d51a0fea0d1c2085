import { SQGUILD_MEMBER_LIST_C } from '../../net/requests/guild.ts';
import { TabbedMediator } from '../../parts/TabbedMediator.ts';
import { Tabs } from '../../parts/Tabs.ts';
import { type Dots, isLit, showDot } from '../../shell/dots.ts';
import { showHelp } from '../../shell/help.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { RedType } from '../../shell/RedType.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { WindowEnumType } from '../../shell/WindowType.ts';
import { closeMembersWindows } from '../../shell/windows.ts';
import { canAdmit, canRise, donationBoxes, GUILD_TASKS, inGuild } from '../../state/guild.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { CLAIMABLE, canClaim } from '../../state/tasks.ts';
import { GuildActivity } from './GuildActivity.ts';
import { GuildDonation } from './GuildDonation.ts';
import { GuildDungeon } from './GuildDungeon.ts';
import { GuildLeague } from './GuildLeague.ts';
import { GuildPeople } from './GuildPeople.ts';
import { GuildSkills } from './GuildSkills.ts';
import { NoGuild } from './NoGuild.ts';

/** the tabs with the guild's hall, and with its league */
const PEOPLE = 1;
const LEAGUE = 6;

/** The server lights their dot, and doesn't put it out for who is no officer any more. */
const APPLICATIONS: Dots = [[() => !canAdmit(), RedType.RED_GUILD_APPLY]];

declare module '../../shell/brings.ts' {
  interface Brings {
    /** a tab by its number */
    [IDs.ID_OpenPanelGuildMain]: number | undefined;
    [IDs.ID_GetNewGuildApplyOPRRet]: number;
  }
}

const standing = () => {
  const { guildId, pos } = MainPlayerData.NewGuildPlayerInfo ?? {};
  return `${guildId} ${pos}`;
};

/** The guild: for its members what they do there together, for everybody else the way into one. */
export class PanelGuildMainMediator extends TabbedMediator<'Com_Guild_win', number | undefined> {
  static readonly NAME = 'PanelGuildMainMediator';
  settings = { resGroupName: 'Panel_Guild', window: 'Com_Guild_win', type: WindowEnumType.FULL } as const;
  on = { [IDs.ID_OpenPanelGuildMain]: (tab?: number) => this.open(tab) };
  whileShown = {
    // its people may have changed with it
    [IDs.ID_GetNewGuildInfo]: () => this.tabs.index === PEOPLE && SQGUILD_MEMBER_LIST_C.SendInfo(),
    // an officer hears what he has done, the applicant what has become of him
    [IDs.ID_GetNewGuildApplyOPRRet]: () => this.tabs.index <= PEOPLE && this.askServer(),
    [IDs.ID_InitNewGuildPlayerInfo]: () => {
      if (!inGuild()) closeMembersWindows();
      this.draw();
      // he may have come to a guild, lost his or got another rank there: his page shows others, too
      if (this.tabs.index <= PEOPLE && this.asked !== standing()) this.askAnew();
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
    IDs.ID_GetGuildFightInfoRet,
    IDs.ID_UpdateHPPlayerInfoSync,
    IDs.ID_GetUpdateValue,
    screenNotes.PanelTaskMediator.TASKINFO,
  ];

  /** his standing when the page was asked for */
  private asked = '';

  askServer(): void {
    this.asked = standing();
    super.askServer();
  }

  InitUI(): void {
    super.InitUI();
    const { ui } = this;
    this.frame.btnHelp.onclick = () => showHelp(this.tabs.index === LEAGUE ? 'HelpGuildWar' : 'HelpGuild');
    const members = { when: inGuild };
    // by the numbers that other screens ask for
    this.tabs = new Tabs(ui.btnXZ, [
      { title: '@Guild', when: () => !inGuild(), page: new NoGuild(ui.com_noguild) },
      {
        ...members,
        title: '信息',
        dots: APPLICATIONS,
        page: new GuildPeople(ui.com_guildinfo),
      },
      {
        ...members,
        title: '活跃',
        dots: [canRise, () => GUILD_TASKS.some(canClaim)],
        page: new GuildActivity(ui.com_guildhuoyue),
      },
      {
        ...members,
        title: '捐献',
        dots: [RedType.RED_GUILD_DONATE, () => donationBoxes().some(({ state }) => state === CLAIMABLE)],
        page: new GuildDonation(ui.com_guildjuanxian),
      },
      { ...members, title: '副本', dots: [RedType.RED_GUILD_FB], page: new GuildDungeon(ui.com_guildfuben) },
      {
        ...members,
        title: '技能',
        dots: [RedType.RED_GUILD_SKILL],
        page: new GuildSkills(ui.com_guildskill),
      },
      { ...members, title: '联赛', page: new GuildLeague(ui.com_guildLianSai) },
    ]);
  }

  AddRed(): void {
    super.AddRed();
    showDot(this.ui.com_guildinfo.m_btn_apply, isLit(APPLICATIONS));
  }

  OnEnable(): void {
    this.tabs.open(this.body);
  }
}
