import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../../generated/protocol/Const_pb.ts';
import {
  HPGetGuildAwardSchema,
  HPGuildDonateSchema,
  HPGuildSkillUpSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { find, rowsOf } from '../../../src/config/store.ts';
import { code } from '../../../src/net/code.ts';
import { baseItems } from '../../../src/state/guild.ts';
import { type Feature, rule } from '../../feature.ts';
import { give, pay, reward, show } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { did } from '../task.ts';
import { EVENT, log, needGuild, raiseGuild } from './guilds.ts';

/** What the guild as a whole gets. */
const GUILD_EXPERIENCE = 1008;
/** Donations are the first rows of `guildBase`, what they bring the next ones. */
const TIERS = 3;
const GOALS = [Goal.GUILD_DONATE_GOLD, Goal.GUILD_DONATE_DIAMOND, Goal.GUILD_DONATE_DIAMOND2];
const BOXES = 7;

/** What a member does for his guild, and what he learns there. */
export default {
  lock: 'guild',
  requests: [
    rule(code.GUILD_DONATE_C, HPGuildDonateSchema, (player, { type }) => {
      const guild = needGuild(player);
      if (type < 1 || type > TIERS) throw new Refusal('notFound');
      if (player.guild.donateState) throw new Refusal('donated');
      pay(player, baseItems(type));
      player.guild.donateState = type;
      const gains = baseItems(type + TIERS);
      const isShared = ({ itemId }: (typeof gains)[number]) => itemId === GUILD_EXPERIENCE;
      give(
        player,
        gains.filter(gain => !isShared(gain)),
      );
      for (const { itemCount } of gains.filter(isShared)) raiseGuild(guild, itemCount);
      log(guild, EVENT.DONATED, player, type);
      did(player, Goal.GUILD_DONATE);
      did(player, GOALS[type - 1]);
      show(player, gains);
    }),

    rule(code.GUILD_GET_AWARD, HPGetGuildAwardSchema, (player, { awardId }) => {
      const { dayExp } = needGuild(player);
      const { getGuildAwardId: taken } = player.guild;
      const box = find('awardBase', awardId);
      if (!box || Math.floor(awardId / 10_000) !== BOXES) throw new Refusal('notFound');
      if (taken.includes(awardId)) throw new Refusal('alreadyTaken');
      if (dayExp < box.params) throw new Refusal('notReached');
      taken.push(awardId);
      reward(player, box.awards);
    }),

    rule(code.ACTIVE_UP, EmptySchema, player => {
      needGuild(player);
      const { guild } = player;
      const { nextId, exp } = rowsOf('guildMemberActive').find(({ lv }) => lv === guild.activeId)!;
      const next = find('guildMemberActive', nextId);
      if (!next || guild.allActiveValue < exp) throw new Refusal('notReached');
      guild.allActiveValue -= exp;
      guild.activeId = next.lv;
      reward(player, next.award);
    }),

    rule(code.GUILD_SKILL_UP, HPGuildSkillUpSchema, (player, { type }) => {
      needGuild(player);
      const { guildSkillIds: ids } = player.guild;
      const branch = ids.findIndex(id => find('guildSkill', id)?.type === type);
      const next = find('guildSkill', find('guildSkill', ids[branch])?.nextId ?? 0);
      if (!next) throw new Refusal('notFound');
      pay(player, next.cost);
      ids[branch] = next.id;
      did(player, Goal.GUILD_SKILL_UP);
    }),
  ],
} satisfies Feature;
