/** Battles against other lords. Their lists come with the screens that show them. */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import {
  HPArenaInfoRetSchema,
  HPChallengeDefenderRetSchema,
  HPChallengeDefenderSchema,
} from '../../generated/protocol/Arena_pb.ts';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  CSSkyLadderChallengeDefenderRetSchema,
  CSSkyLadderChallengeDefenderSchema,
} from '../../generated/protocol/CsBattle_pb.ts';
import {
  HPGuildFbFightRetSchema,
  HPGuildFightFightRetSchema,
  HPGuildFightFightSchema,
} from '../../generated/protocol/Guild_pb.ts';
import { HPMineFightFightRetSchema, HPMineFightFightSchema } from '../../generated/protocol/MineFight_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import type { Team } from '../battle/Battle.ts';
import { challenge, type Mode, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { Attr } from '../battle/fighter.ts';
import { frame } from '../frame.ts';
import { did } from '../goals.ts';
import { type Row, rule } from '../handler.ts';
import type { Player } from '../player.ts';
import { Refusal } from '../refusal.ts';
import { RIGHTS, useToday } from '../today.ts';

const attack = ({ entrants }: Team) =>
  entrants.reduce((sum, { attributes }) => sum + attributes[Attr.attack].attrValue, 0);

/** Of enemies who grow stronger row by row, the last who are no stronger than the player's team. */
function match<R extends { unitId: number }>(player: Player, mode: Mode, rows: R[]): R {
  const own = attack(teamFor(player, mode));
  return rows.findLast(({ unitId }) => attack(enemies(unitId)) <= own) ?? rows[0];
}

const lords = () =>
  rowsOf('unit').flatMap(({ id }) => (Math.floor(id / 10_000) === 9 ? [{ unitId: id }] : []));

/** The line-up of the lord who is named, or else of one who is a match. */
function lord(player: Player, mode: Mode, named = 0): number {
  if (!named) return match(player, mode, lords()).unitId;
  if (!lords().some(({ unitId }) => unitId === named)) throw new Refusal('notFound');
  return named;
}

const STAKE = 12;
/** The stronger a lord the more points he has. */
const scoreOf = (unitId: number) => 900 + 10 * (unitId % 100);
const rankOf = ({ arenaScore }: Player) =>
  1 + lords().filter(({ unitId }) => scoreOf(unitId) > arenaScore).length;

/** Prizes that the tables name as settings. */
const prize = (table: 'guildBase' | 'crossServerBase', id: number) =>
  getItemArrFromCostOrDrop(find(table, id)!.value);
const LEAGUE_PRIZE = 34;
const LEAGUE_POINTS = 35;
const LADDER_PRIZE = 4;

export const rivals: Row[] = [
  rule(code.CHALLENGE_DEFENDER_C, HPChallengeDefenderSchema, (player, { MonsterId }) => {
    const rival = lord(player, 'arena', MonsterId);
    const { isWon, battleInfo } = challenge(player, 'arena', enemies(rival));
    did(player, Goal.ARENA_FIGHT);
    const stake = isWon ? STAKE : -STAKE;
    player.arenaScore += stake;
    player.done[Goal.ARENA_RANK] = rankOf(player);
    return frame(code.CHALLENGE_DEFENDER_S, HPChallengeDefenderRetSchema, {
      battleInfo,
      ChallengeResult: Number(isWon),
      attackScore: player.arenaScore,
      defScore: scoreOf(rival) - stake,
      addScore: stake,
      deScore: stake,
    });
  }),

  rule(code.SEE_ARENA_INFO_C, EmptySchema, player => {
    const { PlayerId, level: Level, VipLevel, name: Name, combat } = player.info;
    const Self = {
      PlayerId,
      Level,
      VipLevel,
      Name,
      FightValue: Number(combat),
      Rank: rankOf(player),
      score: player.arenaScore,
    };
    return frame(code.SEE_ARENA_INFO_S, HPArenaInfoRetSchema, { Self });
  }),

  rule(code.GUILD_FB_FIGHT_C, EmptySchema, player => {
    useToday(player, NumDataType.GUILD_FB, RIGHTS.guildDungeon);
    did(player, Goal.GUILD_FIGHT_BOSS);
    const { id, unitId, hurtAward, killAward } = match(player, 'guildDungeon', rowsOf('guildFb'));
    const award = [...hurtAward, ...killAward];
    const { battleInfo } = challenge(player, 'guildDungeon', enemies(unitId), { id, award });
    return frame(code.GUILD_FB_FIGHT_S, HPGuildFbFightRetSchema, { battleInfo });
  }),

  rule(code.GUILD_FIGHT_FIGHT_C, HPGuildFightFightSchema, (player, { difficulty }) => {
    const points = find('guildBase', LEAGUE_POINTS)!.value.split(/[_,]/).map(Number)[difficulty - 1];
    if (!points) throw new Refusal('notFound');
    const award = prize('guildBase', LEAGUE_PRIZE);
    const rival = enemies(lord(player, 'guildWar'));
    const { isWon, battleInfo } = challenge(player, 'guildWar', rival, { award });
    const gains = isWon ? { addStar: difficulty, addIntegral: points } : {};
    return frame(code.GUILD_FIGHT_FIGHT_S, HPGuildFightFightRetSchema, { battleInfo, ...gains });
  }),

  rule(code.MINE_FIGHT_FIGHT_C, HPMineFightFightSchema, (player, { mineId }) => {
    if (!find('minefight', mineId)) throw new Refusal('notFound');
    const { battleInfo } = challenge(player, 'cityWar', enemies(lord(player, 'cityWar')));
    return frame(code.MINE_FIGHT_FIGHT_S, HPMineFightFightRetSchema, { battleInfo });
  }),

  rule(
    code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
    CSSkyLadderChallengeDefenderSchema,
    (player, { MonsterId }) => {
      const award = prize('crossServerBase', LADDER_PRIZE);
      const rival = enemies(lord(player, 'ladder', MonsterId));
      const { battleInfo } = challenge(player, 'ladder', rival, { award });
      return frame(code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_S, CSSkyLadderChallengeDefenderRetSchema, {
        ChallengeResult: battleInfo,
      });
    },
  ),
];
