import { create } from '@bufbuild/protobuf';
import { TaskConditionType as Goal } from '../../../generated/protocol/Const_pb.ts';
import {
  GuildMemberInfoSchema,
  HPGetGuildInfoRetSchema,
  HPGuildMemberInfoSyncSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { code } from '../../../src/net/code.ts';
import { RedType } from '../../../src/shell/RedType.ts';
import { DEPUTY } from '../../../src/state/guild.ts';
import type { Feature } from '../../feature.ts';
import { now } from '../../now.ts';
import { whole } from '../../told.ts';
import { guildOf, infoOf, memberOf, seen } from './guilds.ts';
import { foundRich } from './residentGuilds.ts';

class State {
  /** what he is and has as a member; with the guild 0 he is in none */
  guild = create(GuildMemberInfoSchema, { activeId: 1, guildSkillIds: [10_001, 20_001, 30_001, 40_001] });
  /** when he has left one, in seconds */
  leftGuild = 0;
}
declare module '../../player.ts' {
  interface Player extends State {}
}

const guildNews = whole(code.GUILD_GET_INFO_S, HPGetGuildInfoRetSchema, player => ({
  guildInfo: infoOf(guildOf(player)!, player),
}));

export default {
  state: State,

  demo: foundRich,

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
    [RedType.RED_GUILD_APPLY]: player =>
      player.guild.pos >= DEPUTY && (guildOf(player)?.applicants.size ?? 0) > 0,
  },

  goals: { [Goal.JOIN_GUILD]: ({ guild }) => Number(guild.guildId > 0) },
} satisfies Feature;
