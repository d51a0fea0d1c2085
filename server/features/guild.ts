import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  GuildMemberInfoSchema,
  HPGuildFbFightRetSchema,
  HPGuildFightFightRetSchema,
  HPGuildFightFightSchema,
  HPGuildMemberInfoSyncSchema,
} from '../../generated/protocol/Guild_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { lord, match } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { Refusal } from '../refusal.ts';
import { RIGHTS, useToday } from '../today.ts';
import { whole } from '../told.ts';
import { did } from './task.ts';

class State {
  /** what he is and has as a member; with the guild 0 he is in none */
  guild = create(GuildMemberInfoSchema);
}
declare module '../player.ts' {
  interface Player extends State {}
}

const LEAGUE_PRIZE = 34;
const LEAGUE_POINTS = 35;

export default {
  state: State,

  begin({ guild, info }) {
    guild.id = info.PlayerId;
  },

  news: [
    whole(code.GUILD_MEMBER_SYNC_S, HPGuildMemberInfoSyncSchema, ({ guild }) => ({ guildMemberInfo: guild })),
  ],

  goals: { [Goal.JOIN_GUILD]: ({ guild }) => Number(guild.guildId > 0) },

  requests: [
    rule(code.GUILD_FB_FIGHT_C, EmptySchema, player => {
      useToday(player, NumDataType.GUILD_FB, RIGHTS.guildDungeon);
      did(player, Goal.GUILD_FIGHT_BOSS);
      const { id, unitId, hurtAward, killAward } = match(player, 'guildFb', rowsOf('guildFb'));
      const award = [...hurtAward, ...killAward];
      const { battleInfo } = challenge(player, 'guildFb', enemies(unitId), { id, award });
      return frame(code.GUILD_FB_FIGHT_S, HPGuildFbFightRetSchema, { battleInfo });
    }),

    rule(code.GUILD_FIGHT_FIGHT_C, HPGuildFightFightSchema, (player, { difficulty }) => {
      const points = find('guildBase', LEAGUE_POINTS)!.value.split(/[_,]/).map(Number)[difficulty - 1];
      if (!points) throw new Refusal('notFound');
      const award = getItemArrFromCostOrDrop(find('guildBase', LEAGUE_PRIZE)!.value);
      const rival = enemies(lord(player, 'guildFight'));
      const { isWon, battleInfo } = challenge(player, 'guildFight', rival, { award });
      const gains = isWon ? { addStar: difficulty, addIntegral: points } : {};
      return frame(code.GUILD_FIGHT_FIGHT_S, HPGuildFightFightRetSchema, { battleInfo, ...gains });
    }),
  ],
} satisfies Feature;
