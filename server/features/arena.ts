import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPArenaDefenderListSchema,
  HPArenaDefenderListSyncSSchema,
  HPArenaInfoRetSchema,
  HPArenaRankingListRetSchema,
  HPChallengeDefenderRetSchema,
  HPChallengeDefenderSchema,
  HPGetArenaNumAwardSchema,
  HPReplaceDefenderListRetSchema,
  HPReplaceDefenderListSchema,
} from '../../generated/protocol/Arena_pb.ts';
import { battleType } from '../../generated/protocol/Battle_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { desc } from '../../src/state/order.ts';
import { ARENA_LIKES } from '../../src/state/rankings.ts';
import { everybody, playerWith } from '../accounts.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { fight } from '../battle/fight.ts';
import { lord, lords } from '../battle/lords.ts';
import { ownTeam } from '../battle/ownTeam.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { today } from '../now.ts';
import type { Player } from '../player.ts';
import { powerOfTeam, strength } from '../power.ts';
import { goods, holds, pay, reward } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { isResident, residents, soon } from '../residents.ts';
import { proclaim } from './chat.ts';
import { sendMail } from './mail.ts';
import { did } from './task.ts';

/** The seasons begin on Saturdays. */
const seasonOf = (day: number) => Math.floor((day + 5) / 7);
const FIRST_SCORE = 1000;
/** the place of whoever has not fought yet */
const NOWHERE = 9999;

class State {
  arena = {
    score: FIRST_SCORE,
    hasFought: false,
    season: seasonOf(today()),
    /** challenges of the day and of the week */
    used: 0,
    times: 0,
    /** the boxes of the week that he has opened */
    boxes: [] as number[],
    /** whom he may challenge: players by their ids, lords of the tables by their negative ones */
    offer: [] as number[],
  };
}
declare module '../player.ts' {
  interface Player extends State {}
}

const FREE_A_DAY = 5;
const [TOKEN, GOLD] = ['挑战令1', '元宝20'];
/** the type of their awards */
const BOXES = 4;
const SPOILS = '荣誉20 铜钱3000';
const DEFENCE = 4;
const ATTACK = 5;
const OFFERED = 5;
/** On his way up a player meets those of the next places, and some who are behind him. */
const [AHEAD, BEHIND] = [20, 8];
const LONGEST = 100;
/** how many residents try the player's defence between two days */
const RAIDS = 2;

/** Letters, which the arena lists as its records. */
const RECORDS = { heldOut: 10, repelled: 11, overrun: 12, won: 35 };
const DAILY = { letter: 38, tiers: 1 };
const SEASON = { letter: 40, tiers: 2 };

const byScore = () => everybody().sort(desc(({ arena }) => arena.score));
const placeOf = (player: Player) => 1 + byScore().indexOf(player);

function entry(player: Player, Rank: number) {
  const { PlayerId, level: Level, VipLevel, name: Name, combat } = player.info;
  const { score, used } = player.arena;
  const SurplusChallengeTimes = Math.max(0, FREE_A_DAY - used);
  const beWorship = player.fans[ARENA_LIKES];
  const who = { IdentityType: 2, PlayerId, Level, VipLevel, Name, FightValue: Number(combat) };
  return { ...who, Rank, score, SurplusChallengeTimes, beWorship };
}

/** What lords of the tables have, by their line-ups: the stronger one is the more at first. */
const lordScores: Record<number, { score: number }> = {};
const lordOf = (unitId: number) => (lordScores[unitId] ??= { score: FIRST_SCORE + 10 * (unitId % 100) });

function lordEntry(CfgItemId: number) {
  const { name: Name, monster } = find('unit', CfgItemId)!;
  const { score } = lordOf(CfgItemId);
  // the ranking doesn't list him: he stands behind whoever has as much
  const Rank = 1 + everybody().filter(({ arena }) => arena.score >= score).length;
  const men = monster.flatMap(id => find('monsters', id) ?? []);
  return {
    IdentityType: 1,
    CfgItemId,
    Name,
    Level: men[0].level,
    Rank,
    score,
    FightValue: powerOfTeam(enemies(CfgItemId)),
  };
}

/** In the middle stands one of the lords, whom the player can beat. */
function renewOffer(player: Player): void {
  const others = byScore();
  const place = others.indexOf(player);
  const near = others.slice(Math.max(0, place - AHEAD), place + 1 + BEHIND).filter(other => other !== player);
  const rivals = pick(near, OFFERED - 1).sort(desc(({ arena }) => arena.score));
  const offer = rivals.map(({ info }) => info.PlayerId);
  offer.splice(2, 0, -lord(player, 'arena'));
  player.arena.offer = offer;
}

/** A rival is as strong as those who defend his place. */
function rivalEntry(rival: Player) {
  return { ...entry(rival, placeOf(rival)), FightValue: strength(rival, DEFENCE) };
}

const defenders = ({ arena }: Player) =>
  arena.offer.map(id => (id < 0 ? lordEntry(-id) : rivalEntry(playerWith(id))));

const lists = (player: Player) =>
  frame(code.ARENA_DEFENDER_LIST_SYNC_S, HPArenaDefenderListSyncSSchema, {
    Self: entry(player, placeOf(player)),
    Defender: defenders(player),
  });

/** What a victory moves: more against somebody who stood higher. */
const stakeOf = (winner: number, loser: number) =>
  Math.round(Math.min(30, Math.max(5, 12 + (loser - winner) / 20)));

/** Moves points from who has lost to who has won. */
function move(winner: Player, loser: { score: number }, stake: number): void {
  const former = placeOf(winner);
  winner.arena.score += stake;
  loser.score = Math.max(0, loser.score - stake);
  if (former > 1 && placeOf(winner) === 1) proclaim('ledArena', winner.info.name);
}

function record(player: Player, letter: number, rival: string, points = 0): void {
  sendMail(player, letter, { params: [`第${placeOf(player)}名`, rival, points], isRecord: true });
}

/** A resident tries the player's defence. */
function raid(rival: Player, player: Player): void {
  const { isWon } = fight(ownTeam(rival, ATTACK), ownTeam(player, DEFENCE), battleType.PVP);
  if (!isWon) return record(player, RECORDS.heldOut, rival.info.name);
  const stake = stakeOf(rival.arena.score, player.arena.score);
  move(rival, player.arena, stake);
  record(player, RECORDS.overrun, rival.info.name, stake);
}

/** Sends what a place pays. */
function award(player: Player, place: number, { letter, tiers }: typeof DAILY): void {
  const tier = rowsOf('rankAward').find(({ type, minRank }) => type === tiers && minRank >= place);
  if (tier) sendMail(player, letter, { params: [place], gifts: tier.awardStr, isPersonal: true });
}

const closer = (score: number) => Math.round((FIRST_SCORE + score) / 2);

/** All begin a season closer to each other, in the places that they have reached. */
function beginSeason(): void {
  const season = seasonOf(today());
  const late = byScore()
    .map((player, i) => ({ player, place: i + 1 }))
    .filter(({ player }) => player.arena.season !== season);
  // the lords, too, or they would soon stand above everybody
  if (late.length) for (const { unitId } of lords()) lordOf(unitId).score = closer(lordOf(unitId).score);
  for (const { player, place } of late) {
    const { arena } = player;
    if (arena.hasFought && !isResident(player)) award(player, place, SEASON);
    arena.season = season;
    arena.score = closer(arena.score);
  }
}

/** Free ones first, then tokens, then gold. */
function payFor(player: Player): void {
  if (player.arena.used < FREE_A_DAY) return;
  const [token] = goods(TOKEN);
  pay(player, holds(player, token) ? [token] : goods(GOLD));
}

export default {
  lock: 'arena',
  state: State,
  // after the heroes and the main line-up of whoever is attacked
  order: 2,

  demo(player) {
    player.arena.score = 1500;
    for (const rival of pick(residents(), 4)) raid(rival, player);
  },

  newDay(player, isNewWeek) {
    const { arena } = player;
    if (arena.hasFought) {
      award(player, placeOf(player), DAILY);
      // who has gone to sleep is attacked, too
      const place = placeOf(player);
      const near = byScore().slice(Math.max(0, place - BEHIND), place + BEHIND);
      for (const rival of pick(near.filter(isResident), RAIDS)) raid(rival, player);
    }
    Object.assign(arena, { used: 0, ...(isNewWeek && { times: 0, boxes: [] }) });
    beginSeason();
  },

  dots: { [RedType.RED_RED_PVP]: ({ arena }) => arena.used < FREE_A_DAY },

  goals: {
    [Goal.ARENA_RANK]: player => (player.arena.hasFought ? placeOf(player) : NOWHERE),
  },

  requests: [
    rule(code.ARENA_DEFENDER_LIST_C, HPArenaDefenderListSchema, player => {
      if (!player.arena.offer.length) renewOffer(player);
      return lists(player);
    }),

    rule(code.REPLACE_DEFENDER_LIST_C, HPReplaceDefenderListSchema, player => {
      renewOffer(player);
      return frame(code.REPLACE_DEFENDER_LIST_S, HPReplaceDefenderListRetSchema, {
        Defender: defenders(player),
      });
    }),

    rule(code.ARENA_RANKING_LIST_C, EmptySchema, player =>
      frame(code.ARENA_RANKING_LIST_S, HPArenaRankingListRetSchema, {
        Self: entry(player, placeOf(player)),
        RankInfo: byScore()
          .slice(0, LONGEST)
          .map((other, i) => entry(other, i + 1)),
      }),
    ),

    rule(code.SEE_ARENA_INFO_C, EmptySchema, player => {
      const { times, boxes: numAwardIds } = player.arena;
      return frame(code.SEE_ARENA_INFO_S, HPArenaInfoRetSchema, {
        Self: entry(player, placeOf(player)),
        numAwardIds,
        times,
      });
    }),

    // a player is named by his id, a lord by his line-up
    rule(code.CHALLENGE_DEFENDER_C, HPChallengeDefenderSchema, (player, { MonsterId, DefPlayerId }) => {
      const { arena } = player;
      const rival = DefPlayerId ? playerWith(DefPlayerId) : undefined;
      if (rival === player) throw new Refusal('notYourself');
      const unitId = rival ? 0 : lord(player, 'arena', MonsterId);
      payFor(player);
      const foes = rival ? ownTeam(rival, DEFENCE) : enemies(unitId);
      const { isWon, battleInfo } = challenge(player, 'arena', foes, { award: goods(SPOILS) });
      did(player, Goal.ARENA_FIGHT);
      arena.used++;
      arena.times++;
      arena.hasFought = true;
      const theirs = rival?.arena ?? lordOf(unitId);
      // who loses an attack keeps his points
      const stake = isWon ? stakeOf(arena.score, theirs.score) : 0;
      move(player, theirs, stake);
      record(player, isWon ? RECORDS.won : RECORDS.repelled, foes.name, stake);
      if (rival && !isResident(rival))
        record(rival, isWon ? RECORDS.overrun : RECORDS.heldOut, player.info.name, stake);
      // whoever was beaten may strike back
      if (rival && isWon && isResident(rival)) soon(() => raid(rival, player));
      renewOffer(player);
      const scores = { attackScore: arena.score, defScore: theirs.score, addScore: stake, deScore: stake };
      return [
        frame(code.CHALLENGE_DEFENDER_S, HPChallengeDefenderRetSchema, {
          battleInfo,
          ChallengeResult: Number(isWon),
          ...scores,
        }),
        lists(player),
      ];
    }),

    // it comes in a window of its own
    rule(code.GET_ARENA_NUM_AWARD_C, HPGetArenaNumAwardSchema, (player, { awardId }) => {
      const { boxes, times } = player.arena;
      const box = find('awardBase', awardId);
      if (box?.type !== BOXES) throw new Refusal('notFound');
      if (boxes.includes(awardId)) throw new Refusal('alreadyTaken');
      if (times < box.params) throw new Refusal('notReached');
      boxes.push(awardId);
      reward(player, box.awards);
      return undefined;
    }),
  ],
} satisfies Feature;
