import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../../generated/protocol/Const_pb.ts';
import {
  HPGetGuildFightDataRetSchema,
  HPGetGuildFightFightDataRetSchema,
  HPGetGuildFightPlayerInfoRetSchema,
  HPGetGuildFightRecordRetSchema,
  HPGetGuildIntegralRankRetSchema,
  HPGuildFightFightRetSchema,
  HPGuildFightFightSchema,
  HPGuildGetBoxAwardRetSchema,
  HPGuildGetBoxAwardSchema,
  PushPlayerInfoDataSchema,
} from '../../../generated/protocol/Guild_pb.ts';
import { code } from '../../../src/net/code.ts';
import { leaguePrizes, leagueSecondsLeft } from '../../../src/state/league.ts';
import { desc } from '../../../src/state/order.ts';
import { challenge } from '../../battle/challenge.ts';
import { type Feature, rule } from '../../feature.ts';
import { frame } from '../../frame.ts';
import { now } from '../../now.ts';
import type { Player } from '../../player.ts';
import { give } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { isResident, soon } from '../../residents.ts';
import { later, whole } from '../../told.ts';
import { did } from '../task.ts';
import { guildOf, idOf, infoOf, needGuild } from './guilds.ts';
import { leagueTable, standingOf } from './leagueTable.ts';
import {
  BOXES,
  catchUp,
  type Front,
  frontOf,
  garrison,
  holdersOf,
  holdOf,
  openBox,
  participant,
  raid,
  starsOf,
  strike,
} from './war.ts';

const RAIDS_A_DAY = 2;
const PAGE = 20;
const LAST_PAGE = 1;
const LATEST = 100;
const DIFFICULTIES = 3;
const OWN_DEED = 1;
const THEIR_DEED = 2;

function summary(player: Player) {
  const guild = needGuild(player);
  const { points: integralValue, joined: joinNum, won: winNum, longest: winingStreak } = standingOf(guild);
  const { boxes: boxInfo } = frontOf(guild);
  const record = { integralValue, joinNum, winNum, winingStreak };
  return frame(code.GUILD_FIGHT_DATA_S, HPGetGuildFightDataRetSchema, {
    state: Number(leagueSecondsLeft(now()) > 0),
    ...record,
    boxInfo,
    boxNum: BOXES,
  });
}

const side = (front: Front) => ({
  guildId: front.guild.id,
  name: front.guild.name,
  integral: standingOf(front.guild).points,
  star: starsOf(front),
  guildFightRankInfo: holdersOf(front)
    .sort(desc(({ points }) => points))
    .map(({ player, points: integral, stars: star }, i) => {
      const { PlayerId: playerId, name: playerName } = player.info;
      return { rankId: i + 1, playerId, playerName, integral, star };
    }),
});

function war(player: Player) {
  const front = frontOf(needGuild(player));
  return frame(code.GUILD_FIGHT_FIGHT_DATA_S, HPGetGuildFightFightDataRetSchema, {
    fightNum: RAIDS_A_DAY - holdOf(front, idOf(player))!.raids,
    oneselfInfo: side(front),
    objInfo: side(front.foe),
  });
}

/** His own stronghold, when he has changed its heroes. */
const ownStronghold = later(
  whole(code.GUILD_FIGHT_PUSH_PLAYER_INFO_S, PushPlayerInfoDataSchema, player => ({
    playerInfo: participant(holdOf(frontOf(guildOf(player)!), idOf(player))!),
  })),
);

/** The league, as a member of a guild sees it. */
export default {
  lock: 'guild',
  // after the guilds have their members
  order: 3,

  settle(player) {
    // those who live here move in before there are guilds
    if (!isResident(player)) catchUp();
  },

  news: [(player, ...told) => (guildOf(player) ? ownStronghold(player, ...told) : [])],

  requests: [
    rule(code.GUILD_FIGHT_DATA_C, EmptySchema, summary),
    rule(code.GUILD_FIGHT_FIGHT_DATA_C, EmptySchema, war),

    rule(code.GUILD_INTEGRAL_RANK_C, EmptySchema, player =>
      frame(code.GUILD_INTEGRAL_RANK_S, HPGetGuildIntegralRankRetSchema, {
        rankInfo: leagueTable().map(({ guild, points: integral }, i) => {
          const { id: guildId, name, level, presidentName, memberNum, memberMax } = infoOf(guild, player);
          return { guildId, name, level, presidentName, memberNum, memberMax, integral, rankId: i + 1 };
        }),
        value: LAST_PAGE,
      }),
    ),

    rule(code.GUILD_FIGHT_PLAYER_INFO_C, EmptySchema, player => {
      const front = frontOf(needGuild(player));
      const all = [front, front.foe].flatMap(holdersOf).map(participant);
      const pages = Array.from({ length: Math.ceil(all.length / PAGE) }, (_, i) =>
        all.slice(i * PAGE, (i + 1) * PAGE),
      );
      return pages.map((playerInfo, i) =>
        frame(code.GUILD_FIGHT_PLAYER_INFO_S, HPGetGuildFightPlayerInfoRetSchema, {
          playerInfo,
          value: i === pages.length - 1 ? LAST_PAGE : 0,
        }),
      );
    }),

    rule(code.GUILD_FIGHT_RECORD_C, EmptySchema, player => {
      const own = frontOf(needGuild(player));
      return frame(code.GUILD_FIGHT_RECORD_S, HPGetGuildFightRecordRetSchema, {
        guildFightRecordInfo: own.deeds
          .toSorted(desc(({ time }) => time))
          .slice(0, LATEST)
          .map(({ front, attacker, defender, isWon, stars, points, held, time }) => ({
            type: front === own ? OWN_DEED : THEIR_DEED,
            attackId: idOf(attacker),
            attackName: attacker.info.name,
            defName: defender.info.name,
            winStar: stars,
            winIntegral: points,
            guildName: front.guild.name,
            guildStar: held,
            time: BigInt(time) * 1000n,
            isWin: Number(isWon),
          })),
        value: LAST_PAGE,
      });
    }),

    rule(code.GUILD_FIGHT_FIGHT_C, HPGuildFightFightSchema, (player, { objId, difficulty }) => {
      const front = frontOf(needGuild(player));
      const own = holdOf(front, idOf(player))!;
      const target = holdOf(front.foe, objId);
      if (!target || difficulty < 1 || difficulty > DIFFICULTIES) throw new Refusal('notFound');
      if (!leagueSecondsLeft(now())) throw new Refusal('leagueOver');
      if (own.raids >= RAIDS_A_DAY) throw new Refusal('noTimesLeft');
      const [award] = leaguePrizes();
      const { isWon, battleInfo } = challenge(player, 'guildFight', garrison(target, difficulty), { award });
      const gains = strike(front, own, target, { difficulty, isWon });
      did(player, Goal.GUILD_DZ_FIGHT);
      // whoever was beaten strikes back
      if (isWon && isResident(target.player)) soon(() => raid(front.foe, target, own));
      return [
        frame(code.GUILD_FIGHT_FIGHT_S, HPGuildFightFightRetSchema, { battleInfo, ...gains }),
        war(player),
      ];
    }),

    rule(code.GUILD_FIGHT_BOX_AWARD_C, HPGuildGetBoxAwardSchema, (player, { pos }) => {
      const front = frontOf(needGuild(player));
      if (pos < 0 || pos >= BOXES) throw new Refusal('notFound');
      const isTaken = front.boxes.some(box => box.pos === pos || box.playerName === player.info.name);
      if (isTaken) throw new Refusal('alreadyTaken');
      give(player, [openBox(front, player, pos)]);
      return frame(code.GUILD_FIGHT_BOX_AWARD_S, HPGuildGetBoxAwardRetSchema, {
        boxInfo: front.boxes.at(-1),
      });
    }),
  ],
} satisfies Feature;
