/*
 * Shows the guild's pages, its dungeon, its league and war, and what a player without a guild
 * sees. The looks are built as chains: a page is opened by its tab, a row of it is awaited, and
 * the next window is opened or tapped from there. Each look plays its chain from the start, since
 * `take` closes all windows before it. The later steps read state that the earlier ones have
 * waited for, so their order matters.
 */
import { create } from '@bufbuild/protobuf';
import { GuildMemberInfoSchema } from '../../../generated/protocol/Guild_pb.ts';
import { battleOf } from '../../battle/replay/FightDataManager.ts';
import { SQGUILD_FIGHT_FIGHT_C } from '../../net/requests/guild.ts';
import { stage } from '../../platform/stage.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import {
  afterwards,
  endBattles,
  inTurn,
  type Looks,
  open,
  type Show,
  send,
  tap,
  tapTab,
  until,
} from './how.ts';

const GUILD_WAR = 23;
const { OPENGUILDPAGE } = screenNotes.PanelMainTogglePageMediator;

/** Until something stands in the list. */
const filled = (row: string) => () => until(() => stage.el.querySelector(`.${row}`));

/**
 * `row` is a class name without its dot. The page counts as open once one such row stands, not
 * merely its frame.
 */
const guild = (tab: number, row: string) => inTurn(open(OPENGUILDPAGE, tab), filled(row));

/**
 * Waits for the dungeon's data as well as its row, before a look taps on from here.
 */
const dungeon = inTurn(guild(4, 'Com_guildfuben'), () => until(() => MainPlayerData.GuildFbInfo));

/** A window that stands over one of the guild's pages. */
const over = (tab: number, note: string, row = 'Comp_Frame') =>
  inTurn(inTurn(guild(tab, 'Com_Guild_win'), open(note)), filled(row));

/** As somebody without a guild sees it. */
const apart =
  (tab: number): Show =>
  async () => {
    const { NewGuildPlayerInfo } = MainPlayerData;
    // Put down before the change, so that the next `take` gives the player his guild back even if
    // this look fails halfway.
    afterwards.push(() => Object.assign(MainPlayerData, { NewGuildPlayerInfo }));
    MainPlayerData.NewGuildPlayerInfo = create(GuildMemberInfoSchema);
    // The page is opened after the swap, so that it finds the empty membership.
    await guild(0, 'Com_guild_item')();
    await tapTab(tab, '.Com_noguild')();
  };

const league = inTurn(guild(6, 'Com_guildLianSai'), () => until(() => MainPlayerData.NewGuildGraInfo));
const war = inTurn(inTurn(league, open(IDs.ID_OpenGuildFightPanel)), filled('Com_guild_hold'));
/**
 * `inWar('m_n11', 'Com_guild_box')` opens the league, then the war, taps the button and waits for
 * a box.
 */
const inWar = (name: string, row: string) => inTurn(inTurn(war, tap(name)), filled(row));
/**
 * The first player of another guild than one's own. The list must hold one by then, so this is
 * called after `war`.
 */
const enemy = () =>
  MainPlayerData.NewGuildGraPlayerInfo.find(
    ({ guildId }) => guildId !== MainPlayerData.NewGuildPlayerInfo?.guildId,
  )!;
const challenge: Show = () => send(IDs.ID_OpenGuildFightInfoPanel, [enemy(), MainPlayerData.GuildWar!]);
/** The log of a guild that has just come to the war is empty until somebody strikes. */
const strike: Show = async () => {
  SQGUILD_FIGHT_FIGHT_C.SendInfo(enemy().playerId, 1);
  await until(() => battleOf(GUILD_WAR));
  // Clears the battle once it has come, or its result would open over the log.
  endBattles();
};

export default {
  guild: guild(1, 'Com_guild_member'),
  guild_activity: guild(2, 'Comp_Goal'),
  guild_donation: guild(3, 'Com_guild_tier'),
  guild_dungeon: dungeon,
  guild_skills: guild(5, 'Com_guild_node'),
  guild_applications: over(1, IDs.ID_OpenGuildApplyListPanel, 'Com_guild_applicant'),
  guild_member: inTurn(guild(1, 'Com_guild_member'), () =>
    send(IDs.ID_OpenCYOprPanel, MainPlayerData.GuildMembers.find(({ pos }) => pos === 2)!),
  ),
  guild_settings: over(1, IDs.ID_OpenGuildNewOprPanel),
  guild_log: over(1, IDs.ID_OpenGuildRiZhiPanel, 'Com_guild_event'),
  guild_ranking: inTurn(inTurn(guild(1, 'Com_guild_member'), tap('m_btn_rank')), filled('Com_guild_ranked')),
  guild_dungeon_ranking: inTurn(dungeon, tap('m_btn_rank')),
  guild_dungeon_prizes: inTurn(inTurn(dungeon, tap('m_btn_rank')), tapTab(1, '.Com_guildFBrank_win')),
  guild_activity_rewards: over(2, IDs.ID_OpenPanelHYReward),
  league,
  league_grades: inTurn(league, open(IDs.ID_OpenGuildDuanWeiRewardPanel)),
  league_ranking: inTurn(inTurn(league, tap('m_btn_rank')), filled('Com_Rank_Row')),
  league_war: war,
  league_war_own: inWar('m_n17', 'Com_guild_hold'),
  league_boxes: inWar('m_n11', 'Com_guild_box'),
  league_rules: inWar('m_n10', 'Com_guild_prize'),
  league_log: inTurn(inTurn(war, strike), inWar('m_n9', 'Com_guild_report')),
  league_challenge: inTurn(war, challenge),
  guild_none: apart(0),
  guild_none_search: apart(1),
  guild_none_create: apart(2),
} satisfies Looks;
