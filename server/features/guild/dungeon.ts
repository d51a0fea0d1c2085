/*
 * Runs the guild's dungeon, where one lord after the other is worn down by all members together.
 * The dungeon belongs to the guild, so harm, blows and zeal are shared, and the life of a lord
 * isn't stored but follows from the harm done. Battles, repeated blows and the daily blows of
 * residents all end in strike, which counts the harm and brings the next lord. The callers hand
 * out the prizes that it returns.
 */
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { TaskConditionType as Goal } from '../../../generated/protocol/Const_pb.ts';
import { HPGuildFbFightRetSchema, HPGuildGetFbInfoRetSchema } from '../../../generated/protocol/Guild_pb.ts';
import { getItemArrFromCostOrDrop } from '../../../src/config/parse.ts';
import { find } from '../../../src/config/store.ts';
import { code } from '../../../src/net/code.ts';
import { NumDataType } from '../../../src/shell/GlobalVas.ts';
import { Attr } from '../../../src/state/attributes.ts';
import { BASE, baseItems, ZEAL } from '../../../src/state/guild.ts';
import { desc } from '../../../src/state/order.ts';
import { RIGHTS } from '../../../src/state/today.ts';
import { playerWith } from '../../accounts.ts';
import { challenge } from '../../battle/challenge.ts';
import { enemies, raise } from '../../battle/entrants.ts';
import { type Feature, rule } from '../../feature.ts';
import { frame } from '../../frame.ts';
import { HOUR, now, today } from '../../now.ts';
import type { Player } from '../../player.ts';
import { give, pay, reward } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { isResident } from '../../residents.ts';
import { useToday } from '../../today.ts';
import { tellGuild } from '../chat.ts';
import { sendMail } from '../mail.ts';
import { did } from '../task.ts';
import { type Dungeon, type Guild, guildOf, idOf, memberOf, membersOf, needGuild } from './guilds.ts';

const PRIZE_FOR_HARM = 42;
/**
 * Also bounds who is paid when a lord falls, since payRanks goes by the same ranking.
 */
const LISTED = 50;
/** a side of a battle */
const FOES = 2;

const lordOf = ({ chapter }: Dungeon) => find('guildFb', chapter)!;
/**
 * Never below 0: 1000 points of life and 1200 of harm leave 0, which means fallen.
 */
const lifeOf = (dungeon: Dungeon) => Math.max(0, lordOf(dungeon).hp - dungeon.harm);
/**
 * Zeal isn't cleared when it ends, so it must be read through here and not from the dungeon.
 */
const zealOf = ({ zeal, zealEnd }: Dungeon) => (now() < zealEnd ? zeal : 0);

const ranked = ({ blows }: Dungeon) =>
  [...blows]
    .map(([id, { all }]) => ({ member: playerWith(id), all }))
    .sort(desc(({ all }) => all))
    .slice(0, LISTED);

/**
 * The end of the zeal is kept in seconds and sent in milliseconds.
 */
const told = ({ dungeon }: Guild) =>
  frame(code.GUILD_GET_FB_INFO_S, HPGuildGetFbInfoRetSchema, {
    guildFbInfo: {
      fbId: dungeon.chapter,
      hp: BigInt(lifeOf(dungeon)),
      addBuffValue: zealOf(dungeon),
      addbuffTime: BigInt(dungeon.zealEnd) * 1000n,
      rankData: ranked(dungeon).map(({ member, all }, i) => ({
        guildMemberInfo: memberOf(member),
        rankId: i + 1,
        hurt: all,
      })),
    },
  });

/** What the first, the second and all others get who have harmed a lord that falls. */
function payRanks(dungeon: Dungeon): void {
  const prizes = lordOf(dungeon)
    .rankAward.split(';')
    .map(entry => entry.split('|'));
  for (const [i, { member }] of ranked(dungeon).entries()) {
    // Only the upper end of a range is compared, so the entries must be in rising order: with 1,1
    // then 2,2 then 3,50 the rank 2 fails the first and stops at the second.
    const prize = prizes.find(([places]) => i + 1 <= Number(places.split(',')[1]));
    if (prize)
      sendMail(member, PRIZE_FOR_HARM, { params: [i + 1], gifts: getItemArrFromCostOrDrop(prize[1]) });
  }
}

/** Counts a blow. Who deals the last one gets a prize, and the next lord comes. */
function strike(player: Player, { dungeon }: Guild, harm: number) {
  // Read first, since the chapter may change below and the prizes are those of the lord who was
  // struck.
  const { nextId, hurtAward, killAward } = lordOf(dungeon);
  const { all } = dungeon.blows.get(idOf(player)) ?? { all: 0 };
  // Blows of 300 and then 200 give 500 for the ranking and 200 as the latest, which the request
  // without a battle repeats.
  dungeon.blows.set(idOf(player), { all: all + harm, latest: harm });
  dungeon.harm += harm;
  did(player, Goal.GUILD_FIGHT_BOSS);
  did(player, Goal.GUILD_FIGHT_BOSS1);
  if (lifeOf(dungeon)) return hurtAward;
  did(player, Goal.GUILD_KILL_BOSS);
  // Must come before the reset below, which empties the blows that the ranking is made from.
  payRanks(dungeon);
  tellGuild(player.guild.guildId, player, `${player.info.name}斩落了军团副本的守将！`);
  // After the last lord nothing is reset: his life stays 0, and needLord refuses from then on.
  if (nextId) Object.assign(dungeon, { chapter: nextId, harm: 0, blows: new Map() });
  return [...hurtAward, ...killAward];
}

/** Each day some of those who live here wear the lord down, too. */
function beginDay(guild: Guild): void {
  const { dungeon } = guild;
  // The first member to get here on a day does it for the whole guild; the day is noted before the
  // blows so that they fall once.
  if (dungeon.day === today()) return;
  dungeon.day = today();
  const men = membersOf(guild).filter(isResident);
  // A quarter of them each day: of eight men, those at 1 and 5 when the day leaves the remainder
  // 1. Each deals a fiftieth of the lord's full life, or what is left. The lord is looked up for
  // each man, so after a fall the rest strike the next one.
  for (const man of men.filter((_, i) => i % 4 === today() % 4))
    if (lifeOf(dungeon)) strike(man, guild, Math.min(lifeOf(dungeon), Math.round(lordOf(dungeon).hp / 50)));
}

function needLord({ dungeon }: Guild): void {
  if (!lifeOf(dungeon)) throw new Refusal('allCleared');
}

const useTime = (player: Player) => useToday(player, NumDataType.GUILD_FB, RIGHTS.guildDungeon);

/** One lord after the other, whom the whole guild wears down. */
export default {
  lock: 'guild',

  settle(player) {
    const guild = guildOf(player);
    // Residents don't start the day; it waits for a real member.
    if (guild && !isResident(player)) beginDay(guild);
  },

  requests: [
    rule(code.GUILD_GET_FB_INFO_C, EmptySchema, player => told(needGuild(player))),

    rule(code.GUILD_FB_FIGHT_C, EmptySchema, player => {
      const guild = needGuild(player);
      const { dungeon } = guild;
      // Before the day's try is used, so a dungeon that is already cleared doesn't cost one.
      needLord(guild);
      useTime(player);
      const { id, unitId, hp } = lordOf(dungeon);
      const team = enemies(unitId);
      // his life is that of the whole dungeon
      const left = lifeOf(dungeon);
      const lordId = find('unit', unitId)!.cardId;
      const entrants = team.entrants.map(man => {
        // Those who stand beside the lord keep their own life.
        if (man.id !== lordId) return man;
        // The full life remains the measure while he starts with what is left: with 1000 and 400
        // of harm done he begins at 600 of 1000. Copies are made, so the objects from enemies stay
        // as they are.
        const life = { ...man.attributes[Attr.life], attrValue: hp };
        return { ...man, life: left, attributes: { ...man.attributes, [Attr.life]: life } };
      });
      const { fighters, battleInfo } = challenge(
        player,
        'guildFb',
        { ...team, entrants },
        { id, strengthen: hero => raise(hero, [{ attrType: Attr.attack, attrValue: zealOf(dungeon) }]) },
      );
      // Starting at 600 and ending at 450 makes 150 of harm. The side is checked too, as the
      // player may field a hero with the same id.
      const harm = left - fighters.find(({ side, entrant }) => side === FOES && entrant.id === lordId)!.life;
      // Without harm there is no blow to count and no prize; the try is used all the same.
      if (!harm) return frame(code.GUILD_FB_FIGHT_S, HPGuildFbFightRetSchema, { battleInfo });
      // whoever has harmed him has won, also if he still stands
      const RewardInfo = give(player, strike(player, guild, harm));
      return frame(code.GUILD_FB_FIGHT_S, HPGuildFbFightRetSchema, {
        battleInfo: { ...battleInfo, fightResult: 1, RewardInfo },
      });
    }),

    // as hard a blow as his latest, without a battle
    rule(code.GUILD_FB_MOP, EmptySchema, player => {
      const guild = needGuild(player);
      needLord(guild);
      const blow = guild.dungeon.blows.get(idOf(player));
      // The blows are emptied when a new lord comes, so each member must fight him once before he
      // can repeat a blow.
      if (!blow) throw new Refusal('mopLocked');
      useTime(player);
      // With a latest blow of 500 and 120 left only 120 count, so the ranking gets no more than
      // the lord had.
      reward(player, strike(player, guild, Math.min(blow.latest, lifeOf(guild.dungeon))));
      return told(guild);
    }),

    rule(code.GUILD_FB_BUY_BUFF, EmptySchema, player => {
      const guild = needGuild(player);
      const { dungeon } = guild;
      pay(player, baseItems(BASE.ZEAL));
      // the highest lasts longer
      const zeal = Math.min(ZEAL.most, zealOf(dungeon) + ZEAL.step);
      // Every purchase starts the hour anew for the whole sum, even at the highest value. Zeal
      // that has run out counts as 0, so the next purchase begins with a single step.
      Object.assign(dungeon, { zeal, zealEnd: now() + HOUR });
      return told(guild);
    }),
  ],
} satisfies Feature;
