import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { battleType } from '../../generated/protocol/Battle_pb.ts';
import { CardInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { LineUpType } from '../../generated/protocol/Const_pb.ts';
import {
  CSSkyLadderChallengeDefenderRetSchema,
  CSSkyLadderChallengeDefenderSchema,
  CSSkyLadderDefenderListRetSchema,
  CSSkyLadderDefenderListSchema,
  CSSkyLadderRankingListRetSchema,
  CSSkyLadderRankingListSchema,
  EnterCrossServerRetSchema,
  EnterCrossServerSchema,
  FetchCSPlayerInfoRetSchema,
  FetchCSPlayerInfoSchema,
} from '../../generated/protocol/CsBattle_pb.ts';
import { getItemArrFromCostOrDrop } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { NumDataType } from '../../src/shell/GlobalVas.ts';
import { isInSeason } from '../../src/state/ladder.ts';
import { asc, desc } from '../../src/state/order.ts';
import { playerWith } from '../accounts.ts';
import { challenge, teamFor } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import { fight } from '../battle/fight.ts';
import { lords } from '../battle/lords.ts';
import { type Feature, rule } from '../feature.ts';
import { done, frame } from '../frame.ts';
import { pick } from '../luck.ts';
import { now, today, weekOf } from '../now.ts';
import type { Player } from '../player.ts';
import { combat, powerOfTeam, strength } from '../power.ts';
import { goods, pay, reward, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { residents } from '../residents.ts';
import { counter } from '../today.ts';
import { sendMail } from './mail.ts';

const LINE_UP = LineUpType.LINE_UP_CS_BATTLE;
const SUNDAY = 3;
const END = 22;

/** The seasons that have ended: each on a Sunday evening. */
const seasons = () =>
  weekOf(today()) + Number(today() % 7 === SUNDAY && new Date(now() * 1000).getHours() >= END);

class State {
  ladder = {
    season: seasons(),
    hasFought: false,
    /** whom he may challenge, as they stand in `places` */
    offer: [] as number[],
  };
}
declare module '../player.ts' {
  interface Player extends State {}
}

/** Settings of the ladder. */
const [FREE, BUYABLE, PRIZE, PRICE] = [1, 2, 4, 6];
const setting = (id: number) => find('crossServerBase', id)!.value;
const prize = () => getItemArrFromCostOrDrop(setting(PRIZE));

const OFFERED = 5;
/** On his way up a player meets those of the next places, and some who are behind him. */
const [AHEAD, BEHIND] = [12, 3];
const LEADERS = 50;
/** the type of the awards for places, and the letter that brings them */
const PRIZES = 18;
const SEASON_LETTER = 50;

/** Who stands where, from the first on: players by their ids, lords of the tables by their negative ones. */
let places: number[] = [];

const powerOf = (id: number): number =>
  id < 0 ? Math.round(powerOfTeam(enemies(-id))) : strength(playerWith(id), LINE_UP);

function fill(): void {
  if (places.length) return;
  const ids = [...residents().map(({ info }) => info.PlayerId), ...lords().map(({ unitId }) => -unitId)];
  const powers = new Map(ids.map(id => [id, powerOf(id)]));
  places = ids.sort(desc(id => powers.get(id)!));
}

/** Who comes for the first time begins behind all others. */
function placeOf({ info }: Player): number {
  fill();
  if (!places.includes(info.PlayerId)) places.push(info.PlayerId);
  return places.indexOf(info.PlayerId);
}

const SERVERS = 8;
/** People of other servers are known by both. */
const named = ({ info }: Player, viewer: Player) =>
  info === viewer.info ? info.name : `S${2 + (info.PlayerId % SERVERS)}.${info.name}`;

function entry(id: number, viewer: Player) {
  const place = { Rank: places.indexOf(id) + 1, PlayerIdentify: String(id), Prof: 0 };
  if (id < 0) {
    const { name: Name, monster } = find('unit', -id)!;
    const { level: Level } = monster.flatMap(man => find('monsters', man) ?? [])[0];
    return {
      ...place,
      IdentityType: 1,
      CfgItemId: -id,
      Name,
      Level,
      VipLevel: 0,
      FightValue: powerOf(id),
    };
  }
  const player = playerWith(id);
  const { level: Level, VipLevel } = player.info;
  return {
    ...place,
    IdentityType: 2,
    CfgItemId: 0,
    Name: named(player, viewer),
    Level,
    VipLevel,
    FightValue: powerOf(id),
    sex: player.role,
  };
}

function renewOffer(player: Player): void {
  const place = placeOf(player);
  const near = places.slice(Math.max(0, place - AHEAD), place + 1 + BEHIND);
  player.ladder.offer = pick(
    near.filter(id => id !== player.info.PlayerId),
    OFFERED,
  );
}

const teamOf = (id: number, viewer: Player) =>
  id < 0 ? enemies(-id) : { ...teamFor(playerWith(id), 'csBattle'), name: named(playerWith(id), viewer) };

/** Who beats somebody above him takes his place. */
function climb(player: Player, rival: number): void {
  const [own, theirs] = [placeOf(player), places.indexOf(rival)];
  if (theirs < own) [places[own], places[theirs]] = [places[theirs], places[own]];
}

/** Meanwhile others fight, too. */
function stir(): void {
  for (let i = 0; i < 5; i++) {
    const place = 1 + Math.floor(Math.random() * (places.length - 1));
    [places[place - 1], places[place]] = [places[place], places[place - 1]];
  }
}

function count(player: Player): void {
  counter(player, NumDataType.CS_FIGHT).num++;
  player.ladder.hasFought = true;
}

function needSeason(): void {
  if (!isInSeason(now(), rowsOf('cstime').at(-1))) throw new Refusal('closed');
}

/** The heroes of a line-up, each with his place. */
function heroesOf(id: number): { formation: number; heroes: MessageInitShape<typeof CardInfoSchema>[] } {
  if (id < 0) {
    const { formation, entrants } = enemies(-id);
    const heroes = entrants.map(({ id: DefId, pos, level, star }) => {
      const { stepsDefId } = find('card', DefId)!;
      return { Id: '', DefId, LvDefId: level, StarDefId: 100 * DefId + star, StepsDefId: stepsDefId, pos };
    });
    return { formation, heroes };
  }
  const { heroes, lineUps } = playerWith(id);
  const { Type, Roles } = lineUps[LINE_UP] ?? lineUps[1];
  return {
    formation: Type,
    heroes: Roles.flatMap(({ RoleId, Pos: pos }) =>
      heroes[RoleId] ? Object.assign(create(CardInfoSchema), heroes[RoleId], { pos }) : [],
    ),
  };
}

/** The ladder on which the lords of all servers meet, at the end of each week. */
export default {
  lock: 'ladder',
  state: State,
  // the residents' heroes make their power
  order: 2,

  demo(player) {
    // not behind all others, but where he belongs
    const { PlayerId } = player.info;
    placeOf(player);
    const own = combat(player);
    const others = places.filter(id => id !== PlayerId);
    const place = others.findIndex(id => powerOf(id) < own);
    places = [...others.slice(0, place), PlayerId, ...others.slice(place)];
  },

  settle(player) {
    const { ladder } = player;
    if (ladder.season === seasons()) return;
    if (ladder.hasFought) {
      const place = placeOf(player) + 1;
      const tier = rowsOf('awardBase').find(({ type, params }) => type === PRIZES && params >= place);
      if (tier) sendMail(player, SEASON_LETTER, { params: [place], gifts: tier.awards, isPersonal: true });
    }
    Object.assign(ladder, { season: seasons(), hasFought: false });
  },

  requests: [
    rule(code.ZELQA_CS_ENTER_C, EnterCrossServerSchema, player => {
      placeOf(player);
      return frame(code.ZELQA_CS_ENTER_S, EnterCrossServerRetSchema, { value: 1 });
    }),

    rule(code.ZELQA_CS_SKYLADDER_RANKING_LIST_C, CSSkyLadderRankingListSchema, player => {
      placeOf(player);
      return frame(code.ZELQA_CS_SKYLADDER_RANKING_LIST_S, CSSkyLadderRankingListRetSchema, {
        Self: entry(player.info.PlayerId, player),
        RankInfo: places.slice(0, LEADERS).map(id => entry(id, player)),
      });
    }),

    rule(code.ZELQA_CS_DEFENT_DATA_C, CSSkyLadderDefenderListSchema, player => {
      renewOffer(player);
      return frame(code.ZELQA_CS_DEFENT_DATA_S, CSSkyLadderDefenderListRetSchema, {
        Defender: player.ladder.offer.map(id => entry(id, player)),
      });
    }),

    rule(code.OPCODE_CS_BATTLEARRAY_INFO_C, FetchCSPlayerInfoSchema, (_, { ViewIdentify = '', type = 1 }) => {
      const id = Number(ViewIdentify);
      if (!places.includes(id)) throw new Refusal('playerNotFound');
      const { formation: lineUpType, heroes: cardInfo } = heroesOf(id);
      const found = { PlayerIdentify: ViewIdentify, ResultOK: true, lineUpType, cardInfo, type };
      return frame(code.OPCODE_CS_BATTLEARRAY_INFO_S, FetchCSPlayerInfoRetSchema, {
        ...found,
        combat: powerOf(id),
      });
    }),

    rule(
      code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_C,
      CSSkyLadderChallengeDefenderSchema,
      (player, { DefendeRank, MonsterId }) => {
        needSeason();
        // somebody else may have reached that place since
        const id = MonsterId ? -MonsterId : places[DefendeRank - 1];
        if (!player.ladder.offer.includes(id)) throw new Refusal('opponentChanged');
        const used = counter(player, NumDataType.CS_FIGHT).num;
        const free = Number(setting(FREE));
        if (used >= free + Number(setting(BUYABLE))) throw new Refusal('noTimesLeft');
        if (used >= free) pay(player, goods(`元宝${setting(PRICE)}`));
        const { isWon, battleInfo } = challenge(player, 'csBattle', teamOf(id, player), { award: prize() });
        count(player);
        stir();
        if (isWon) climb(player, id);
        return frame(code.ZELQA_CS_SKYLADDER_CHALLENGE_DEFENDER_S, CSSkyLadderChallengeDefenderRetSchema, {
          ChallengeResult: battleInfo,
        });
      },
    ),

    // all free challenges at once; what they bring comes in a window of its own
    rule(code.ZELQA_CS_ONE_KEY_FIGHT_C, EmptySchema, player => {
      needSeason();
      const used = counter(player, NumDataType.CS_FIGHT);
      if (used.num >= Number(setting(FREE))) throw new Refusal('noTimesLeft');
      let victories = 0;
      while (used.num < Number(setting(FREE))) {
        renewOffer(player);
        // who doesn't choose takes the weakest
        const [id] = player.ladder.offer.sort(asc(powerOf));
        count(player);
        if (!fight(teamFor(player, 'csBattle'), teamOf(id, player), battleType.CS_BATTLE).isWon) continue;
        victories++;
        climb(player, id);
      }
      if (victories) reward(player, times(victories, prize()));
      return done(code.ZELQA_CS_ONE_KEY_FIGHT_S);
    }),
  ],
} satisfies Feature;
