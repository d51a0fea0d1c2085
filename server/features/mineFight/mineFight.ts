import type { MessageInitShape } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { battleType } from '../../../generated/protocol/Battle_pb.ts';
import {
  type HPGetMineFightRecordRet_MineFightRecordInfoSchema,
  HPGetMineFightRecordRetSchema,
  HPMineFightDataRetSchema,
  HPMineFightFightRetSchema,
  HPMineFightFightSchema,
  HPMineFightOneDataRetSchema,
  HPMineFightOneDataSchema,
  HPPlayerMineDataSchema,
} from '../../../generated/protocol/MineFight_pb.ts';
import type { ItemEntry } from '../../../src/config/parse.ts';
import { find, rowsOf } from '../../../src/config/store.ts';
import { code } from '../../../src/net/code.ts';
import { desc } from '../../../src/state/order.ts';
import { playerWith } from '../../accounts.ts';
import { challenge, teamFor } from '../../battle/challenge.ts';
import { enemies } from '../../battle/entrants.ts';
import { fight } from '../../battle/fight.ts';
import { lord } from '../../battle/lords.ts';
import { type Feature, rule } from '../../feature.ts';
import { done, frame } from '../../frame.ts';
import { pick } from '../../luck.ts';
import { HOUR, now } from '../../now.ts';
import type { Player } from '../../player.ts';
import { goods, pay, reward } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { isResident, soon } from '../../residents.ts';
import { whole } from '../../told.ts';
import { proclaim } from '../chat.ts';
import { sendMail } from '../mail.ts';
import {
  type City,
  FROM_LEVEL,
  letTimePass,
  membersOf,
  move,
  settingOf,
  settle,
  spend,
  stateOf,
} from './cities.ts';

type Deed = MessageInitShape<typeof HPGetMineFightRecordRet_MineFightRecordInfoSchema>;

class State {
  war = {
    troops: 100,
    energy: 100,
    /** since when they grow */
    troopsAt: 0,
    energyAt: 0,
    /** how often he has bought morale today */
    bought: 0,
    /** where he stands; 0: nowhere */
    city: 0,
    /** what the city has paid, in how many units, and until when */
    income: [] as ItemEntry[],
    units: 0,
    paidAt: 0,
    /** when others have attacked him there, or he has come */
    raidedAt: 0,
    records: [] as Deed[],
  };
}
declare module '../../player.ts' {
  interface Player extends State {}
}

const CAMP = 1;
const [TROOPS_PRICE, MORALE_PRICE, NEEDED] = [3, 4, 7];
const SPOILS = '铜钱20000 武将经验10000';
/** what a battle takes of the troops: of the one who loses it, and of the one who wins */
const [LOSS, SCRATCH] = [25, 5];
const CITY_LOST = 36;
const LONGEST = 50;
/** Who stays away for long finds so many attacks at most. */
const [RAIDS, RAID_EVERY] = [3, 4 * HOUR];

const ACTED = 1;
const SUFFERED = 2;

function deed(player: Player, type: number, city: number, isWon: boolean, other?: Player): Deed {
  return {
    type,
    isWin: Number(isWon),
    playerId: player.info.PlayerId,
    playerName: player.info.name,
    myGuildName: player.info.guildName,
    objId: other?.info.PlayerId ?? 0,
    objName: other?.info.name ?? '',
    objGuildName: other?.info.guildName ?? '',
    mineFightId: city,
    time: BigInt(now()) * 1000n,
    troops: player.war.troops,
  };
}

function write({ war }: Player, record: Deed): void {
  war.records = [...war.records, record].slice(-LONGEST);
}

const areAllied = ({ info }: Player, other: Player) =>
  info.guildID > 0 && info.guildID === other.info.guildID;

/** Both lose troops, the loser more; a defender who has none left loses the city. */
function settleBattle(attacker: Player, defender: Player, isWon: boolean): void {
  const { city } = defender.war;
  spend(attacker, 'troops', isWon ? SCRATCH : LOSS);
  spend(defender, 'troops', isWon ? LOSS : SCRATCH);
  write(attacker, deed(attacker, ACTED, city, isWon, defender));
  write(defender, deed(defender, SUFFERED, city, !isWon, attacker));
  if (defender.war.troops) return;
  move(defender, isResident(defender) ? CAMP : 0);
  if (isResident(defender)) return;
  sendMail(defender, CITY_LOST, { params: [attacker.info.name, find('minefight', city)!.name] });
}

/** Somebody in the player's city attacks him. */
function raid(rival: Player, player: Player): void {
  if (!player.war.city || rival.war.city !== player.war.city || areAllied(rival, player)) return;
  const { isWon } = fight(teamFor(rival, 'mineFight'), teamFor(player, 'mineFight'), battleType.MINE_FIGHT);
  settleBattle(rival, player, isWon);
}

/** A city's guard lets in who beats it. */
function moveIn(player: Player, city: City) {
  const { war } = player;
  const [[toMoveIn]] = settingOf(NEEDED);
  if (war.city === city.id) throw new Refusal('failed');
  if (war.energy < toMoveIn) throw new Refusal('noMorale');
  if (war.troops < city.joinTroops) throw new Refusal('noTroops');
  const guard = { ...enemies(lord(player, 'mineFight')), name: `${city.name}守军` };
  const { isWon, battleInfo } = challenge(player, 'mineFight', guard, { award: goods(SPOILS) });
  spend(player, 'energy', toMoveIn);
  if (isWon) {
    const former = stateOf(city).belongGuildId;
    move(player, city.id);
    const { belongGuildId, belongGuildName } = stateOf(city);
    if (belongGuildId !== former) proclaim('tookCity', belongGuildName, city.name);
    write(player, deed(player, ACTED, city.id, true));
  }
  return battleInfo;
}

function attack(player: Player, rival: Player, city: City) {
  const { war } = player;
  const [[, toAttack]] = settingOf(NEEDED);
  if (rival === player) throw new Refusal('notYourself');
  if (war.city !== city.id || areAllied(player, rival)) throw new Refusal('failed');
  if (rival.war.city !== city.id) throw new Refusal('notFound');
  if (war.energy < toAttack) throw new Refusal('noMorale');
  if (war.troops < city.fightTroops) throw new Refusal('noTroops');
  const { isWon, battleInfo } = challenge(player, 'mineFight', teamFor(rival, 'mineFight'), {
    award: goods(SPOILS),
  });
  spend(player, 'energy', toAttack);
  settleBattle(player, rival, isWon);
  // who was beaten, but not driven out, strikes back
  if (isWon && isResident(rival)) soon(() => raid(rival, player));
  return battleInfo;
}

const record = whole(code.MINE_FIGHT_PLAYER_DATA_S, HPPlayerMineDataSchema, ({ war }) => ({
  troops: war.troops,
  energy: war.energy,
  ingMineId: war.city,
  awardInfo: war.income,
  buyEnergtNum: war.bought,
  awardNum: war.units,
  lastRecoverTroopsTime: war.troopsAt,
  lastRecoverEnergtTime: war.energyAt,
}));

/** The war for the cities. */
export default {
  lock: 'cityWar',
  state: State,
  // the residents need their line-ups
  order: 2,

  demo(player) {
    letTimePass();
    const { war } = player;
    move(player, 6);
    write(player, deed(player, ACTED, war.city, true));
    const [victim, ...raiders] = pick(
      membersOf(war.city).filter(other => isResident(other) && !areAllied(player, other)),
      4,
    );
    if (victim) settleBattle(player, victim, true);
    for (const rival of raiders) raid(rival, player);
    for (const [i, record] of war.records.entries())
      record.time = BigInt(now() - (war.records.length - i) * 2 * HOUR) * 1000n;
    war.paidAt -= 15 * HOUR;
    Object.assign(war, { troops: 64, troopsAt: now(), energy: 85, energyAt: now() });
  },

  newDay({ war }) {
    war.bought = 0;
  },

  settle(player) {
    settle(player);
    const { war } = player;
    const raids = Math.min(RAIDS, Math.floor((now() - war.raidedAt) / RAID_EVERY));
    if (!war.city || isResident(player) || raids < 1) return;
    war.raidedAt = now();
    for (const rival of pick(membersOf(war.city).filter(isResident), raids)) raid(rival, player);
  },

  // a dot would call players who can't come yet
  news: [(player, ...told) => (player.info.level < FROM_LEVEL ? [] : record(player, ...told))],

  requests: [
    rule(code.MINE_FIGHT_DATA_C, EmptySchema, () => {
      letTimePass();
      return frame(code.MINE_FIGHT_DATA_S, HPMineFightDataRetSchema, {
        mineFightInfos: rowsOf('minefight').map(stateOf),
      });
    }),

    rule(code.MINE_FIGHT_ONE_DATA_C, HPMineFightOneDataSchema, (player, { mineId }) => {
      const city = find('minefight', mineId);
      if (!city) throw new Refusal('notFound');
      const members = membersOf(mineId).sort(desc(member => Number(member === player)));
      const playerInfo = members.map(({ info, war }) => ({
        playerId: info.PlayerId,
        name: info.name,
        combat: Number(info.combat),
        playerLv: info.level,
        troops: war.troops,
        energy: war.energy,
        guildId: info.guildID,
        guildName: info.guildName,
      }));
      return frame(code.MINE_FIGHT_ONE_DATA_S, HPMineFightOneDataRetSchema, {
        mineInfo: stateOf(city),
        playerInfo,
      });
    }),

    // without a player it is the city itself
    rule(code.MINE_FIGHT_FIGHT_C, HPMineFightFightSchema, (player, { mineId, playerId }) => {
      const city = find('minefight', mineId);
      if (!city) throw new Refusal('notFound');
      const battleInfo = playerId ? attack(player, playerWith(playerId), city) : moveIn(player, city);
      return frame(code.MINE_FIGHT_FIGHT_S, HPMineFightFightRetSchema, { battleInfo });
    }),

    rule(code.MINE_FIGHT_EXIT_C, EmptySchema, player => {
      move(player, 0);
      return done(code.MINE_FIGHT_EXIT_S);
    }),

    rule(code.MINE_FIGHT_GET_AWARD_C, EmptySchema, player => {
      const { war } = player;
      if (!war.income.length) throw new Refusal('notReached');
      reward(player, war.income);
      Object.assign(war, { income: [], units: 0 });
      return done(code.MINE_FIGHT_GET_AWARD_S);
    }),

    rule(code.MINE_FIGHT_RECORD_C, EmptySchema, ({ war }) =>
      frame(code.MINE_FIGHT_RECORD_S, HPGetMineFightRecordRetSchema, { records: war.records, value: 0 }),
    ),

    rule(code.MINE_FIGHT_BUY_TROOPS_C, EmptySchema, player => {
      const { war } = player;
      const [[whole], [target]] = settingOf(TROOPS_PRICE);
      if (war.city) throw new Refusal('failed');
      if (war.troops >= target) throw new Refusal('full');
      pay(player, goods(`元宝${Math.ceil((target - war.troops) * (whole / target))}`));
      war.troops = target;
      return done(code.MINE_FIGHT_BUY_TROOPS_S);
    }),

    rule(code.MINE_FIGHT_BUY_ENERGY_C, EmptySchema, player => {
      const { war } = player;
      const [prices, [more]] = settingOf(MORALE_PRICE);
      if (war.energy >= settingOf(6)[0][2]) throw new Refusal('full');
      pay(player, goods(`元宝${prices[Math.min(war.bought, prices.length - 1)]}`));
      war.bought++;
      war.energy += more;
      return done(code.MINE_FIGHT_BUY_ENERGY_S);
    }),
  ],
} satisfies Feature;
