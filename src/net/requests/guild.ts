import {
  HPApplyGuildSchema,
  HPApplyListOprSchema,
  HPCreateGuildSchema,
  HPGetGuildAwardSchema,
  HPGetGuildListSchema,
  HPGuildDonateSchema,
  HPGuildFightFightSchema,
  HPGuildGetBoxAwardSchema,
  HPGuildMemberOprSchema,
  HPGuildSkillUpSchema,
  HPSearchGuildSchema,
  HPSetGuildNameSchema,
  HPSetGuildNoticeSchema,
  HPSetGuildSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { code } from '../code.ts';
import { act, ask, raise, set, waiting } from '../sender.ts';

export const SQGUILD_GET_LIST_C = ask(code.GUILD_GET_LIST_C, HPGetGuildListSchema, 'index', 'num');
export const SQGUILD_APPLY_C = act(code.GUILD_APPLY_C, HPApplyGuildSchema, 'guildId');
export const SQGUILD_CREATE_C = act(code.GUILD_CREATE_C, HPCreateGuildSchema, 'name', 'notice', 'isAutoJoin', 'joinLv', 'joinCombat');
export const SQGUILD_SEARCH_C = ask(code.GUILD_SEARCH_C, HPSearchGuildSchema, 'name');
export const SQGUILD_GET_INFO_C = ask(code.GUILD_GET_INFO_C);
export const SQGUILD_CHANGE_NOTICE_C = set(code.GUILD_CHANGE_NOTICE_C, HPSetGuildNoticeSchema, 'notice');
export const SQGUILD_CHANGE_NAME_C = set(code.GUILD_CHANGE_NAME_C, HPSetGuildNameSchema, 'name');
export const SQGUILD_CHANGE_SET_C = set(code.GUILD_CHANGE_SET_C, HPSetGuildSchema, 'autoJoin', 'joinLv', 'joinCombat');
export const SQGUILD_MEMBER_LIST_C = ask(code.GUILD_MEMBER_LIST_C);
export const SQGUILD_MEMBER_OPR_C = set(code.GUILD_MEMBER_OPR_C, HPGuildMemberOprSchema, 'playerId', 'opType');
export const SQGUILD_APPLY_LIST_C = ask(code.GUILD_APPLY_LIST_C);
export const SQGUILD_APPLY_OPR_C = act(code.GUILD_APPLY_OPR_C, HPApplyListOprSchema, 'playerId', 'OprType');
export const SQGUILD_DISSOLVE_C = act(code.GUILD_DISSOLVE_C);
export const SQGUILD_RECORD_LIST_C = ask(code.GUILD_RECORD_LIST_C);
export const SQGUILD_DONATE_C = act(code.GUILD_DONATE_C, HPGuildDonateSchema, 'type');
export const SQGUILD_EXIT_C = act(code.GUILD_EXIT_C);
export const SQACTIVE_UP = act(code.ACTIVE_UP);
export const SQGUILD_GET_AWARD = act(code.GUILD_GET_AWARD, HPGetGuildAwardSchema, 'awardId');
export const SQGUILD_SKILL_UP = raise(code.GUILD_SKILL_UP, HPGuildSkillUpSchema, 'type');
export const SQGUILD_GET_FB_INFO_C = ask(code.GUILD_GET_FB_INFO_C);
export const SQGUILD_FB_FIGHT_C = waiting(act(code.GUILD_FB_FIGHT_C));
export const SQGUILD_FB_MOP = act(code.GUILD_FB_MOP);
export const SQGUILD_FB_BUY_BUFF = act(code.GUILD_FB_BUY_BUFF);
export const SQGUILD_IMPEACH = act(code.GUILD_IMPEACH);
export const SQGUILD_FIGHT_DATA_C = ask(code.GUILD_FIGHT_DATA_C);
export const SQGUILD_INTEGRAL_RANK_C = waiting(ask(code.GUILD_INTEGRAL_RANK_C));
export const SQGUILD_FIGHT_FIGHT_DATA_C = ask(code.GUILD_FIGHT_FIGHT_DATA_C);
export const SQGUILD_FIGHT_RECORD_C = waiting(ask(code.GUILD_FIGHT_RECORD_C));
export const SQGUILD_FIGHT_FIGHT_C = waiting(act(code.GUILD_FIGHT_FIGHT_C, HPGuildFightFightSchema, 'objId', 'difficulty'));
export const SQGUILD_FIGHT_BOX_AWARD_C = act(code.GUILD_FIGHT_BOX_AWARD_C, HPGuildGetBoxAwardSchema, 'pos');
export const SQGUILD_FIGHT_PLAYER_INFO_C = ask(code.GUILD_FIGHT_PLAYER_INFO_C);
