import {
  HPArenaDefenderListSchema,
  HPChallengeDefenderSchema,
  HPGetArenaNumAwardSchema,
  HPReplaceDefenderListSchema,
} from '../../../generated/protocol/Arena_pb.ts';
import {
  CSSkyLadderChallengeDefenderSchema,
  CSSkyLadderDefenderListSchema,
  CSSkyLadderRankingListSchema,
  EnterCrossServerSchema,
  FetchCSPlayerInfoSchema,
} from '../../../generated/protocol/CsBattle_pb.ts';
import { HPMineFightFightSchema, HPMineFightOneDataSchema } from '../../../generated/protocol/MineFight_pb.ts';
import { GetFirstRankFirstAwardSchema, GetFirstRankFirstDataSchema } from '../../../generated/protocol/Player_pb.ts';
import { HPProfRankingListSchema } from '../../../generated/protocol/ProfRank_pb.ts';
import { HPSeeOtherPlayerInfoByNameSchema } from '../../../generated/protocol/Snapshot_pb.ts';
import { HPWorshipAndGetAwardSchema, HPWorshipInfoSchema } from '../../../generated/protocol/Worship_pb.ts';
import { code } from '../code.ts';
import { act, ask, say, waiting } from '../sender.ts';

// Arena, player look-up and rankings
export const SQARENA_DEFENDER_LIST_C = ask(code.ARENA_DEFENDER_LIST_C, HPArenaDefenderListSchema, 'PlayerId').answeredBy(
  code.ARENA_DEFENDER_LIST_SYNC_S,
);
export const SQREPLACE_DEFENDER_LIST_C = act(code.REPLACE_DEFENDER_LIST_C, HPReplaceDefenderListSchema, 'PlayerId');
export const SQBUY_CHALLENGE_TIMES_C = act(code.BUY_CHALLENGE_TIMES_C);
export const SQARENA_RANKING_LIST_C = ask(code.ARENA_RANKING_LIST_C);
export const SQCHALLENGE_DEFENDER_C = waiting(
  act(code.CHALLENGE_DEFENDER_C, HPChallengeDefenderSchema, (DefendeRank: number, MonsterId: number, DefPlayerId?: number) => ({
    DefendeRank,
    MonsterId,
    DefPlayerId: DefPlayerId || undefined,
  })),
);
export const SQSEARCH_PLAYER_INFO_C = waiting(ask(code.SEARCH_PLAYER_INFO_C, HPSeeOtherPlayerInfoByNameSchema, 'PlayerName'));
export const SQSEE_ARENA_INFO_C = ask(code.SEE_ARENA_INFO_C);
export const SQGET_RANK_FIRST_DATA_C = ask(code.GET_RANK_FIRST_DATA_C);
export const SQGET_ARENA_NUM_AWARD_C = act(code.GET_ARENA_NUM_AWARD_C, HPGetArenaNumAwardSchema, 'awardId');
export const SQHONOR_SHOP_REFRESH_C = act(code.HONOR_SHOP_REFRESH_C);
export const SQPUSH_WORSHIP = ask(code.PUSH_WORSHIP, HPWorshipInfoSchema, 'RankId');
export const SQWORSHIP_RANK_AND_GET_AWARD = act(code.WORSHIP_RANK_AND_GET_AWARD, HPWorshipAndGetAwardSchema, 'beWorshipPlayerId', 'RankId');
export const SQGET_FIRST_RANK_FIRST_DATA_C = ask(code.GET_FIRST_RANK_FIRST_DATA_C, GetFirstRankFirstDataSchema, 'rankType');
export const SQGET_FIRST_RANK_FIRST_AWARD_C = act(code.GET_FIRST_RANK_FIRST_AWARD_C, GetFirstRankFirstAwardSchema, 'rankType', 'awardId');
export const SQPROF_RANK_LIST_C = ask(code.PROF_RANK_LIST_C, HPProfRankingListSchema, 'ProfType');

// Cross-server ladder
export const SQOPCODE_CS_BATTLEARRAY_INFO_C = ask(
  code.OPCODE_CS_BATTLEARRAY_INFO_C,
  FetchCSPlayerInfoSchema,
  (type: number, ViewIdentify: string) => ({ type, ViewIdentify, Version: 1 }),
);
export const SQZELQA_CS_ENTER_C = say(code.ZELQA_CS_ENTER_C, EnterCrossServerSchema);
export const SQZELQA_CS_SKYLADDER_RANKING_LIST_C = ask(code.ZELQA_CS_SKYLADDER_RANKING_LIST_C, CSSkyLadderRankingListSchema);
export const SQZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C = waiting(
  act(code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C, CSSkyLadderChallengeDefenderSchema, 'DefendeRank', 'MonsterId'),
);
export const SQZELQA_CS_DEFENT_DATA_C = ask(code.ZELQA_CS_DEFENT_DATA_C, CSSkyLadderDefenderListSchema);
export const SQZELQA_CS_ONE_KEY_FIGHT_C = act(code.ZELQA_CS_ONE_KEY_FIGHT_C);

// City war
export const SQMINE_FIGHT_DATA_C = ask(code.MINE_FIGHT_DATA_C);
export const SQMINE_FIGHT_ONE_DATA_C = ask(code.MINE_FIGHT_ONE_DATA_C, HPMineFightOneDataSchema, 'mineId');
export const SQMINE_FIGHT_FIGHT_C = waiting(act(code.MINE_FIGHT_FIGHT_C, HPMineFightFightSchema, 'mineId', 'playerId'));
export const SQMINE_FIGHT_GET_AWARD_C = act(code.MINE_FIGHT_GET_AWARD_C);
export const SQMINE_FIGHT_RECORD_C = ask(code.MINE_FIGHT_RECORD_C);
export const SQMINE_FIGHT_BUY_TROOPS_C = act(code.MINE_FIGHT_BUY_TROOPS_C);
export const SQMINE_FIGHT_BUY_ENERGY_C = act(code.MINE_FIGHT_BUY_ENERGY_C);
export const SQMINE_FIGHT_EXIT_C = act(code.MINE_FIGHT_EXIT_C);
