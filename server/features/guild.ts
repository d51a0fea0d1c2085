/*
 * Gives each player his membership in a guild and keeps the client told about it, and runs the
 * guild fight. Membership lives on the player, while the guild itself is looked up through
 * guildOf, which may find none. For a fight the request reads its points and prize from the
 * guildBase table, then lets the player meet a rival drawn up from his own lord.
 */
import { create } from '@bufbuild/protobuf';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  GuildMemberInfoSchema,
  HPGetGuildInfoRetSchema,
  HPGuildFightFightRetSchema,
  HPGuildFightFightSchema,
  HPGuildMemberInfoSyncSchema,
} from '../../generated/protocol/Guild_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { lord } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { DEPUTY, foundRich, guildOf, infoOf, memberOf, seen } from '../guilds.ts';
import { now } from '../now.ts';
import { Refusal } from '../refusal.ts';
import { whole } from '../told.ts';

class State {
  /** what he is and has as a member; with the guild 0 he is in none */
  guild = create(GuildMemberInfoSchema, { activeId: 1, guildSkillIds: [10_001, 20_001, 30_001, 40_001] });
  /** when he has left one, in seconds */
  leftGuild = 0;
}
declare module '../player.ts' {
  interface Player extends State {}
}

const LEAGUE_PRIZE = 34;
const LEAGUE_POINTS = 35;

/**
 * Takes for granted that there is a guild; the news below call it only after checking that.
 */
const guildNews = whole(code.GUILD_GET_INFO_S, HPGetGuildInfoRetSchema, player => ({
  guildInfo: infoOf(guildOf(player)!, player),
}));

export default {
  state: State,

  demo: foundRich,

  // Changes the member's record in place: what counts per day starts anew, the membership and the
  // rest stay.
  newDay({ guild }) {
    Object.assign(guild, { donateState: 0, dayContribute: 0, dayActiveValue: 0, getGuildAwardId: [] });
  },

  settle(player) {
    seen.set(player, now());
  },

  news: [
    whole(code.GUILD_MEMBER_SYNC_S, HPGuildMemberInfoSyncSchema, player => ({
      guildMemberInfo: memberOf(player),
    })),
    (player, ...told) => (guildOf(player) ? guildNews(player, ...told) : []),
  ],

  dots: {
    // Lights only for those of at least a deputy's position; without a guild the number of
    // applicants counts as 0.
    [RedType.RED_GUILD_APPLY]: player =>
      player.guild.pos >= DEPUTY && (guildOf(player)?.applicants.size ?? 0) > 0,
  },

  goals: { [Goal.JOIN_GUILD]: ({ guild }) => Number(guild.guildId > 0) },

  requests: [
    rule(code.GUILD_FIGHT_FIGHT_C, HPGuildFightFightSchema, (player, { difficulty }) => {
      // Difficulties count from 1, places from 0: with a value such as 10,20,30 the difficulty 2
      // takes place 1, which is 20.
      const points = find('guildBase', LEAGUE_POINTS)!.value.split(/[_,]/).map(Number)[difficulty - 1];
      // A difficulty outside the list gives undefined and is refused here, before any battle.
      if (!points) throw new Refusal('notFound');
      const award = getItemArrFromCostOrDrop(find('guildBase', LEAGUE_PRIZE)!.value);
      const rival = enemies(lord(player, 'guildFight'));
      const { isWon, battleInfo } = challenge(player, 'guildFight', rival, { award });
      // After a defeat both fields are left out of the answer.
      const gains = isWon ? { addStar: difficulty, addIntegral: points } : {};
      return frame(code.GUILD_FIGHT_FIGHT_S, HPGuildFightFightRetSchema, { battleInfo, ...gains });
    }),
  ],
} satisfies Feature;
