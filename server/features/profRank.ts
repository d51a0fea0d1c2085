/*
 * Builds the rankings of players, heroes, guilds and races, and gives prizes for goals that
 * somebody has reached first. Rankings are not stored: for each request a scoring function rates
 * everybody, `ranked` sorts them and `row` shapes the result for the client. The first to reach a
 * goal, however, is remembered in `firsts`, which `count` fills from the same rankings. A prize
 * can be shown or taken only once `count` has found its holder.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { Activity112RankFirstDataRetSchema } from '../../generated/protocol/Activity_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  GetFirstRankFirstAwardRetSchema,
  GetFirstRankFirstAwardSchema,
  GetFirstRankFirstDataRetSchema,
  GetFirstRankFirstDataSchema,
} from '../../generated/protocol/Player_pb.ts';
import {
  HPProfRankingListRetSchema,
  HPProfRankingListSchema,
  RankFirstDataSchema,
} from '../../generated/protocol/ProfRank_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { LEADER } from '../../src/state/guild.ts';
import { desc } from '../../src/state/order.ts';
import {
  ENDLESS_TOWER,
  firstsOf,
  firstsRed,
  GUILD_POWER,
  GUILDS,
  HEROES,
  MAIN_LINE,
  POWER,
  POWER_LIKES,
  rankingsWithFirsts,
  TRIAL_TOWER,
} from '../../src/state/rankings.ts';
import { everybody } from '../accounts.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { MINUTE, now } from '../now.ts';
import type { Player } from '../player.ts';
import { powerOfHero } from '../power.ts';
import { reward, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { greetResident, isResident, residents } from '../residents.ts';
import { dayOf } from './activity.ts';
import { type Guild, guildOf, membersOf } from './guild/guilds.ts';
import { leagueTable } from './guild/leagueTable.ts';

/** What a player is compared by, and the hero who has brought him there, or the guild that he leads. */
type Score = { score: number; param?: string; guild?: Guild };
/**
 * A score of 0 leaves the player out of the ranking.
 */
type Scoring = (player: Player) => Score;

const by =
  (score: (player: Player) => number): Scoring =>
  player => ({ score: score(player) });

const byHero =
  (camp: number): Scoring =>
  player => {
    // A player is compared by his strongest hero of the camp alone, not by their sum. Who has none
    // scores 0.
    const scores = Object.values(player.heroes)
      .filter(({ DefId }) => find('card', DefId)!.camp === camp)
      .map(hero => ({ hero, score: powerOfHero(player, hero) }));
    const [best] = scores.sort(desc(({ score }) => score));
    if (!best) return { score: 0 };
    const { Id, DefId, LvDefId, StarDefId } = best.hero;
    // The client gets the hero as one string with underscores between its parts. Of the star's id
    // only the last two digits are sent, so 30512 would give 12.
    return { score: best.score, param: [Id, DefId, LvDefId, StarDefId % 100].join('_') };
  };

/** A guild stands where its leader would. */
const byGuild: Scoring = player => {
  // Only the leader brings the guild in, so it appears once however many members it has.
  const guild = player.guild.pos === LEADER ? guildOf(player) : undefined;
  if (!guild) return { score: 0 };
  return { score: membersOf(guild).reduce((sum, { info }) => sum + Number(info.combat), 0), guild };
};

/**
 * The five camps take five types in a row, from `HEROES` for camp 1 to `HEROES + 4` for camp 5.
 * `GUILDS` is not here, because its table is made by `leagueRanking`.
 */
const SCORINGS: Record<number, Scoring> = {
  [GUILD_POWER]: byGuild,
  [POWER]: by(({ info }) => Number(info.combat)),
  [MAIN_LINE]: by(({ mainFb }) => mainFb.highFbId),
  [TRIAL_TOWER]: by(({ trialTower }) => trialTower.highFbId),
  [ENDLESS_TOWER]: by(({ endlessTower }) => endlessTower.highTowerId),
  ...Object.fromEntries([1, 2, 3, 4, 5].map(camp => [HEROES + camp - 1, byHero(camp)])),
};

const RACES = 112;
/**
 * Residents are given this many days when `dayOf` yields 0, which keeps their full score standing.
 */
const DAYS = 7;
/**
 * In a race counts what is done while it runs, and at its end it stands. The residents of the server do their share
 * every day.
 */
const byDeeds = (goal: Goal, share: number): Scoring =>
  by(player => {
    const { done, rounds, info } = player;
    // Makes residents differ: level 60 and a remainder of 20 give 0.8. On the third day, with a
    // share of 24, that comes to 57.6, rounded to 58.
    const vigour = (info.level + (info.PlayerId % 40)) / 100;
    if (isResident(player)) return Math.round((dayOf(player, RACES) || DAYS) * share * vigour);
    // `done` counts over a player's whole time, so what he had before the race is taken off: 130
    // now and 100 before make 30.
    return (done[goal] ?? 0) - (rounds[RACES]?.doneBefore[goal] ?? 0);
  });
const RACE_SCORINGS: Record<number, Scoring> = {
  53: byDeeds(Goal.DRAW_HIGH, 24),
  54: byDeeds(Goal.QUICK_FIGHT, 11),
  55: byDeeds(Goal.YH_NUM, 17),
};

/**
 * Limits the rows sent, not the places: a player's own rank is found in the whole ranking and may
 * lie beyond it.
 */
const LONGEST = 200;

/** Everybody who has a place in a ranking, the best first. */
export function ranked(type: number) {
  // The races have types of their own, so one lookup after the other serves both tables. A type in
  // neither is refused.
  const scoring = SCORINGS[type] ?? RACE_SCORINGS[type];
  if (!scoring) throw new Refusal('closed');
  return everybody()
    .map(player => ({ player, ...scoring(player) }))
    .filter(({ score }) => score > 0)
    .sort(desc(({ score }) => score));
}

/** His place in a ranking, or his guild's; 0 for none. */
export const placeIn = (player: Player, places: ReturnType<typeof ranked>): number =>
  places.findIndex(({ player: other, guild }) => (guild ? guild === guildOf(player) : other === player)) + 1;

const row =
  (rankType: number) =>
  ({ player, score, param, guild }: ReturnType<typeof ranked>[number], i: number) => {
    const { PlayerId, name: Name, level: Level, VipLevel: vipLevel, combat: playerCombat } = player.info;
    // The likes shown are those for power, whatever the ranking.
    const values = { FightValue: BigInt(score), param, beWorshipNum: player.fans[POWER_LIKES] };
    const one = { rankType, PlayerId, Name, Level, vipLevel, playerCombat, Rank: i + 1, ...values };
    // The name and level become the guild's, while the id and the power remain those of its
    // leader.
    return guild ? { ...one, Name: guild.name, Level: guild.level } : one;
  };

/** The first of each ranking. */
const leaders = (scorings: typeof SCORINGS) =>
  Object.keys(scorings).flatMap(type =>
    ranked(Number(type))
      .slice(0, 1)
      .map(row(Number(type))),
  );

/** The guilds by their points in the league. */
function leagueRanking(player: Player) {
  // The order of the table is taken as it comes, and the ranks follow from it. A player whose
  // guild is not in it gets 0.
  const table = leagueTable();
  return frame(code.PROF_RANK_LIST_S, HPProfRankingListRetSchema, {
    SelfRank: table.findIndex(({ guild }) => guild === guildOf(player)) + 1,
    RankInfo: table.map(({ guild: { name: Name, level: Level }, points }, i) => {
      return { rankType: GUILDS, Name, Level, Rank: i + 1, FightValue: BigInt(points) };
    }),
    Version: 1,
  });
}

/** Who was the first on this server to reach each goal, by its award. */
const firsts = new Map<number, Player>();
/**
 * When `count` last ran. Starting from 0 makes the first question about a prize count at once.
 */
let counted = 0;

/** Of those who had reached a goal before anybody counted, the last in the ranking counts as its first. */
function count(): void {
  counted = now();
  for (const type of rankingsWithFirsts) {
    // Goals that have their first are skipped, so a holder is never replaced by somebody who
    // overtakes him later.
    const goals = firstsOf(type).filter(({ id }) => !firsts.has(id));
    // Ranking everybody is costly, so it is left out when no goal of this type is open.
    const players = goals.length ? ranked(type) : [];
    for (const { id, params } of goals) {
      // The best come first, so the last who qualifies is the one who has just passed the goal: of
      // 90, 70 and 50, a goal of 60 goes to the player with 70.
      const first = players.findLast(({ score }) => score >= params);
      if (first) firsts.set(id, first.player);
    }
  }
}

/**
 * Counts again at most once a minute, so a dot may lag behind a goal just reached by that long.
 */
function hasPrize({ info }: Player, type: number): boolean {
  // it is asked for after every request
  if (now() > counted + MINUTE) count();
  // Any player can collect the prize once somebody has reached the goal, so his own score is not
  // asked for.
  return firstsOf(type).some(({ id }) => firsts.has(id) && !info.getFirstAwardIds.includes(id));
}

/** The rankings of the server, and its prizes for whatever somebody is the first to reach. */
export default {
  // nobody else looks after their days
  newDay: () => residents().forEach(greetResident),

  dots: Object.fromEntries(
    rankingsWithFirsts.map(type => [firstsRed(type)!, (player: Player) => hasPrize(player, type)]),
  ),

  requests: [
    rule(code.PROF_RANK_LIST_C, HPProfRankingListSchema, (player, { ProfType }) => {
      // This has to come before `ranked`, which has no scoring for the league and would refuse it.
      if (ProfType === GUILDS) return leagueRanking(player);
      // The whole ranking is kept until `placeIn` has searched it; only then is it cut.
      const places = ranked(ProfType);
      return frame(code.PROF_RANK_LIST_S, HPProfRankingListRetSchema, {
        SelfRank: placeIn(player, places),
        RankInfo: places.slice(0, LONGEST).map(row(ProfType)),
        Version: 1,
      });
    }),

    rule(code.GET_RANK_FIRST_DATA_C, EmptySchema, () =>
      frame(code.GET_RANK_FIRST_DATA_S, RankFirstDataSchema, {
        RankItemInfo: leaders(SCORINGS),
      }),
    ),
    rule(code.ACTIVITY_112_FRIST_DATA, EmptySchema, () =>
      frame(code.ACTIVITY_112_FRIST_DATA, Activity112RankFirstDataRetSchema, {
        RankItemInfo: leaders(RACE_SCORINGS),
      }),
    ),

    rule(code.GET_FIRST_RANK_FIRST_DATA_C, GetFirstRankFirstDataSchema, (_, { rankType }) => {
      // Counts without waiting for the minute to pass, so that the list shown is up to date.
      count();
      // Goals that nobody has reached are left out of the reply. The holder's name, level and
      // power are those of today, not of the day he got there.
      const playerData = firstsOf(rankType).flatMap(({ id: awardId }) => {
        const info = firsts.get(awardId)?.info;
        if (!info) return [];
        const { PlayerId, name, level, VipLevel, combat } = info;
        return [{ awardId, PlayerId, PlayerInfo: { PlayerId, name, level, VipLevel, combat } }];
      });
      return frame(code.GET_FIRST_RANK_FIRST_DATA_S, GetFirstRankFirstDataRetSchema, {
        playerData,
        value: rankType,
      });
    }),

    rule(code.GET_FIRST_RANK_FIRST_AWARD_C, GetFirstRankFirstAwardSchema, (player, { awardId }) => {
      const { getFirstAwardIds } = player.info;
      // Nothing is counted here, so a goal reached since the last count is still refused.
      const first = firsts.get(awardId);
      if (!first) throw new Refusal('notReached');
      if (getFirstAwardIds.includes(awardId)) throw new Refusal('alreadyTaken');
      // The array is the player's own, so the push is what bars a second claim and puts out the
      // dot.
      getFirstAwardIds.push(awardId);
      // With an award of 100, the first gets 200 and anyone else 100.
      reward(player, times(first === player ? 2 : 1, find('awardBase', awardId)!.awards));
      return frame(code.GET_FIRST_RANK_FIRST_AWARD_S, GetFirstRankFirstAwardRetSchema, { value: awardId });
    }),
  ],
} satisfies Feature;
