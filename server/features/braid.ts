/*
 * Runs a daily climb in which a squad of heroes fights guards one at a time, floor after floor,
 * and keeps its wounds in between. The round lives in player.braid, and the handlers get it
 * through camps, which puts the first guard in place if none stands there yet. A guard falls in a
 * fight or by a potion; either way his spoils are paid and fell counts him and draws what he
 * leaves behind. The client then asks for the next guard, and collects finds and rewards with
 * requests of their own.
 */
import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import * as Braid from '../../generated/protocol/Braid_pb.ts';
import { LineUpInfo_LineUpRoleSchema } from '../../generated/protocol/Player_pb.ts';
import type { ItemEntry } from '../../src/config/parse.ts';
import { find, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { Attr } from '../../src/state/attributes.ts';
import { MILESTONE } from '../../src/state/milestones.ts';
import { Shops } from '../../src/state/shops.ts';
import type { Team } from '../battle/Battle.ts';
import { challenge } from '../battle/challenge.ts';
import { enemies } from '../battle/entrants.ts';
import type { Entrant } from '../battle/fighter.ts';
import { teamOf } from '../battle/ownTeam.ts';
import { type Feature, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw, pick } from '../luck.ts';
import { untilTomorrow } from '../now.ts';
import type { Player } from '../player.ts';
import { give, needRoom } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { restock } from './shop.ts';

/**
 * newRound is a const declared further down, which works because the initializers run only when a
 * State is made. Making one while this module is still loading would throw.
 */
class State {
  /** as the client is told it, but for the time that is left */
  braid = newRound();
  /** who climbs, by the number of his soldier */
  climbers: Record<number, string> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const SQUAD = 5;
/** Supplies. */
const [LIFE, RAGE, DEATH, MERCHANT] = [1, 2, 3, 4];
const MOST_RAGE = 200;
const { TEAMMATE, ENEMY } = Braid.BraidTargetType;
/** What may be found where a guard fell; the row of a supply is one above its number. */
const [QUESTION, TREASURE] = [1, 6];

/** Each day the climb begins anew, with a new squad. */
const newRound = () => create(Braid.BraidDataSchema, { copyId: 1, killMonsterAmount: 0, fetchType: 2 });

/** One of either side of the camps. */
function soldier({ id, level, star, attributes }: Entrant, place: number): Braid.BraidSoldier {
  const maxHp = attributes[Attr.life].attrValue;
  // seqId counts from 1, so the first place gets 1. Soldiers and guards alike start with full hp.
  return create(Braid.BraidSoldierSchema, { seqId: place + 1, defId: id, lv: level, star, hp: maxHp, maxHp });
}

/** A hero who stands alone before a guard. */
const alone = (player: Player, hero: string): Team =>
  teamOf(player, { Type: 1, Roles: [create(LineUpInfo_LineUpRoleSchema, { RoleId: hero, Pos: 2 })] });

function meetGuard(braid: Braid.BraidData, copyId: number, monsterId: number): void {
  // Floor, guard and his hp change together. Meeting a guard always gives him full hp, so this
  // must not run again for one who is already wounded.
  Object.assign(braid, { copyId, monsterId, monsters: enemies(monsterId).entrants.map(soldier) });
}

/** Where the player stands among the camps. */
function camps({ braid }: Player): Braid.BraidData {
  // A new round has no monsterId, which protobuf reads as 0, so the first guard of the current
  // floor is placed on first need. Later calls change nothing.
  if (!braid.monsterId) meetGuard(braid, braid.copyId, find('braidPass', braid.copyId)!.monster[0]);
  return braid;
}

/**
 * Gives the entry from the list itself, so callers can change its count directly. A supply not
 * listed yet is added with a count of 0.
 */
const countOf = (supplies: Braid.BraidSupplyItem[], supplyId: number) => {
  const known = supplies.find(one => one.supplyId === supplyId);
  if (known) return known;
  const added = create(Braid.BraidSupplyItemSchema, { supplyId });
  supplies.push(added);
  return added;
};

/** A guard has fallen: counts him, and leaves something where he stood. */
function fell(braid: Braid.BraidData): Uint8Array[] {
  // Counted first, because the rewards are compared with the new number. It grows by one at a
  // time, so each threshold is met exactly once in a round: one at 13 is due when 12 becomes 13.
  braid.killMonsterAmount++;
  for (const { id, monsterNum } of rowsOf('braidReward'))
    if (monsterNum === braid.killMonsterAmount)
      braid.achieveRewardInfos.push(
        create(Braid.AchieveRewardInfoDataSchema, { rewardId: id, status: MILESTONE.CLAIMABLE }),
      );

  const { monsterId } = braid;
  // Each event's chance is in proportion to its weight.
  const { id: event } = draw(rowsOf('braidEvent'), ({ weight }) => weight);
  const found: Partial<Braid.BraidTriggerEventRes> = {};
  if (event === QUESTION) {
    const questionId = pick(rowsOf('braidAnswer'), 1)[0].id;
    found.answerEvent = create(Braid.QuestionItemSchema, { monsterId, questionId });
    braid.questionItems.push(found.answerEvent);
  } else if (event === TREASURE) {
    // The box goes by the number of the floor on which it was found.
    found.treasureEvent = create(Braid.TreasureItemSchema, { monsterId, treasureId: braid.copyId });
    braid.treasureItems.push(found.treasureEvent);
  } else {
    // Events between question and treasure are supplies: event 4 gives supply 3, a DEATH potion.
    const supply = countOf(braid.supplyStoreData, event - 1);
    // Whoever already holds the most of this supply finds nothing, and the client gets no event
    // message.
    if (supply.count >= find('braidEvent', event)!.maxNum) return [];
    supply.count++;
    found.braidObtainSupply = create(Braid.BraidSupplyItemSchema, { supplyId: event - 1, count: 1 });
  }
  return [frame(code.BRAID_TRIGGER_EVENT_S, Braid.BraidTriggerEventResSchema, found)];
}

/**
 * The last guard in a floor's list is its boss, and his fall pays dropBoss instead of drop.
 */
const isBoss = ({ copyId, monsterId }: Braid.BraidData) =>
  find('braidPass', copyId)!.monster.at(-1) === monsterId;

const spoils = (braid: Braid.BraidData): ItemEntry[] => {
  const { drop, dropBoss } = find('braidPass', braid.copyId)!;
  return isBoss(braid) ? dropBoss : drop;
};

/** Takes what waits where a guard fell. */
function take<E extends { monsterId: number }>(events: E[], monsterId: number): E {
  // Removes the event from the array it is given, so a list the caller sends back afterwards is
  // already without it. A second try for the same guard is refused.
  const place = events.findIndex(event => event.monsterId === monsterId);
  if (place < 0) throw new Refusal('notFound');
  return events.splice(place, 1)[0];
}

/** What a potion does, and to whom. */
function drink(
  player: Player,
  supplyId: number,
  seqId?: number,
): [effect: MessageInitShape<typeof Braid.BraidSupplyUseResSchema>, found: Uint8Array[]] {
  const braid = camps(player);
  // The table's value is a share of maxHp in percent for DEATH and LIFE, but plain points for
  // RAGE.
  const strength = Number(find('braidEvent', supplyId + 1)!.value);
  if (supplyId === DEATH) {
    const [guard] = braid.monsters;
    // Without this a guard who has already fallen would pay his spoils again.
    if (!guard.hp) throw new Refusal('notFound');
    // The share is taken from maxHp, not from what is left, and rounded up. With maxHp 1001 and a
    // strength of 50 each potion takes 501, so the first leaves 500 and the second 0.
    guard.hp = Math.max(0, guard.hp - Math.ceil((guard.maxHp * strength) / 100));
    const rewardInfo = guard.hp ? undefined : give(player, spoils(braid));
    const found = guard.hp ? [] : fell(braid);
    // Read after fell, so that the reply has the new count and any reward that just became due.
    const { soldiers, monsters, achieveRewardInfos, killMonsterAmount, monsterId } = braid;
    const data = { rewardInfo, soldiers, monsters, achieveRewardInfos, killMonsterAmount };
    return [{ poisonEffect: { targetType: ENEMY, data, monsterId } }, found];
  }
  const target = braid.soldiers.find(one => one.seqId === seqId);
  // A potion can't bring back the fallen, and an unknown seqId is refused in the same way.
  if (!target?.hp) throw new Refusal('notFound');
  // Healing stops at maxHp: 800 of 1000 with a strength of 50 would be 1300, and becomes 1000.
  if (supplyId === LIFE) target.hp = Math.min(target.maxHp, target.hp + (target.maxHp * strength) / 100);
  if (supplyId === RAGE) target.power = Math.min(MOST_RAGE, target.power + strength);
  return [{ supplyEffect: { targetType: TEAMMATE, target } }, []];
}

export default {
  lock: 'climb',
  state: State,

  newDay(player) {
    // Both are replaced together, as climbers is keyed by the seqId of this round's soldiers.
    player.braid = newRound();
    player.climbers = {};
  },

  demo({ braid }) {
    // No guard has been placed yet at this point, so camps will later choose the first one of this
    // floor. Once monsterId is set, changing copyId alone would leave the two at odds.
    braid.copyId = 18;
    braid.killMonsterAmount = 12;
    for (const supplyId of [LIFE, DEATH, MERCHANT]) countOf(braid.supplyStoreData, supplyId).count = 2;
    for (const rewardId of [1, 2])
      braid.achieveRewardInfos.push(create(Braid.AchieveRewardInfoDataSchema, { rewardId, status: 0 }));
  },

  // the client works them out, too, but only once the player has been there
  dots: {
    // Lit while there is something to do: a squad to choose, or somebody still able to fight.
    [RedType.Red_Space_Copy_Open]: ({ braid: { soldiers } }) =>
      !soldiers.length || soldiers.some(({ hp }) => hp > 0),
    [RedType.Red_Space_Copy_Reward]: ({ braid }) =>
      braid.achieveRewardInfos.some(({ status }) => status === MILESTONE.CLAIMABLE),
  },

  requests: [
    rule(code.BRAID_DATA_C, EmptySchema, player =>
      frame(code.BRAID_DATA_C, Braid.BraidDataSchema, { ...camps(player), remainResetTime: untilTomorrow() }),
    ),

    rule(code.BRAID_FORMATION_C, Braid.BraidSetFormationReqSchema, (player, { cardIds }) => {
      const braid = camps(player);
      // Ids the player doesn't own drop out here and show up as a difference in number below.
      const heroes = cardIds.flatMap(id => player.heroes[id] ?? []);
      const kinds = new Set(heroes.map(({ DefId }) => DefId));
      // Comparing kinds with the ids sent catches unknown heroes, repeated ids and two of one kind
      // at once: three ids with one unknown give two kinds. A squad that has been set stays for
      // the round.
      if (braid.soldiers.length || !heroes.length || kinds.size !== cardIds.length || kinds.size > SQUAD)
        throw new Refusal('failed');
      // Each is measured as a team of one, the way he will fight, so his maxHp fits his fights.
      braid.soldiers = heroes.map(({ Id }, place) => soldier(alone(player, Id).entrants[0], place));
      // Uses the same places as the soldiers above, so that a seqId leads to the right hero.
      player.climbers = Object.fromEntries(heroes.map(({ Id }, place) => [place + 1, Id]));
      const { soldiers } = braid;
      return frame(code.BRAID_FORMATION_C, Braid.BraidSetFormationResSchema, { soldiers });
    }),

    // one against one
    rule(code.BRAID_CHALLENGE_C, Braid.BraidChallengeReqSchema, (player, { seqId }) => {
      const braid = camps(player);
      const soldier = braid.soldiers.find(soldier => soldier.seqId === seqId);
      const hero = player.climbers[seqId];
      const [guard] = braid.monsters;
      // The hero may have left the player since the squad was set, so owning him is checked anew.
      if (!soldier?.hp || !guard.hp || !player.heroes[hero]) throw new Refusal('notFound');
      const team = enemies(braid.monsterId);
      // The guard enters with what earlier fights and potions left him, on copies of the entrants.
      const foes = { ...team, entrants: team.entrants.map(man => ({ ...man, life: guard.hp })) };
      // The hero's life goes into the fight through this object and is read back from it
      // afterwards, so challenge must be given this very one.
      const lives = { [hero]: soldier.hp };
      const { isWon, battleInfo, fighters } = challenge(player, 'braid', foes, {
        award: spoils(braid),
        lives,
        team: alone(player, hero),
      });
      soldier.hp = lives[hero];
      // Side 2 is the guard's. Both lives are written back whoever wins, so wounds last into the
      // next fight.
      guard.hp = fighters.find(({ side }) => side === 2)!.life;
      // Must come before the fields are read for the reply, as it changes the count and the
      // rewards.
      const found = isWon ? fell(braid) : [];
      const { soldiers, monsters, achieveRewardInfos, killMonsterAmount } = braid;
      const challengeRes = {
        rewardInfo: battleInfo.RewardInfo,
        soldiers,
        monsters,
        achieveRewardInfos,
        killMonsterAmount,
      };
      return [
        frame(code.BRAID_CHALLENGE_C, Braid.BraidChallengeResSchema, { battleInfo, challengeRes }),
        ...found,
      ];
    }),

    rule(code.BRAID_NEXT_MONSTER_C, EmptySchema, player => {
      const braid = camps(player);
      // A guard still standing bars the way.
      if (braid.monsters[0].hp) throw new Refusal('stageLocked');
      const { monster } = find('braidPass', braid.copyId)!;
      // Past the floor's last guard this is undefined: in a list of three, the third has index 2,
      // and place 3 is empty.
      const next = monster[monster.indexOf(braid.monsterId) + 1];
      // Adds 1 only when the floor has no further guard. Without a row for the floor above, the
      // climb is finished.
      const floor = find('braidPass', braid.copyId + Number(!next));
      if (!floor) throw new Refusal('allCleared');
      // what was left lying on a floor stays behind
      if (!next) Object.assign(braid, { questionItems: [], treasureItems: [] });
      meetGuard(braid, floor.id, next ?? floor.monster[0]);
      const { copyId, monsterId, monsters } = braid;
      return frame(code.BRAID_NEXT_MONSTER_C, Braid.BraidNextMonsterResSchema, {
        copyId,
        monsterId,
        monsters,
      });
    }),

    rule(code.BRAID_USE_SUPPLY_C, Braid.BraidSupplyUseReqSchema, (player, { supplyId, seqId }) => {
      const { supplyStoreData, supplyUseData } = camps(player);
      const held = countOf(supplyStoreData, supplyId);
      const used = countOf(supplyUseData, supplyId);
      // Undefined means there is no such supply, while 0 means it may be used without limit.
      const limit = find('braidEvent', supplyId + 1)?.limitNum;
      if (!held.count || limit === undefined) throw new Refusal('itemNotEnough');
      if (limit && used.count >= limit) throw new Refusal('buyLimit');
      let [effect, found]: ReturnType<typeof drink> = [{}, []];
      // The merchant needs no target: calling him fills the wanderer's shop.
      if (supplyId === MERCHANT) restock(player, Shops.WANDERER);
      else [effect, found] = drink(player, supplyId, seqId);
      // Paid only after the effect, so a refusal in drink costs no potion. The entry is the stored
      // one, so a potion found in the meantime counts too: 2 held, 1 found and 1 drunk leave 2.
      held.count--;
      used.count++;
      const reply = { supplyId, count: used.count, ...effect };
      return [frame(code.BRAID_USE_SUPPLY_C, Braid.BraidSupplyUseResSchema, reply), ...found];
    }),

    rule(code.BRAID_ANSWER_C, Braid.BraidAnswerReqSchema, (player, { monsterId, answerId }) => {
      const { questionItems, copyId } = camps(player);
      // The question is gone before the answer is checked, so a wrong answer uses it up as well.
      const { questionId } = take(questionItems, monsterId);
      const isRight = find('braidAnswer', questionId)!.collection === answerId;
      // The current floor is also the one where the question was found, since moving up clears the
      // list. A wrong answer gives an empty reward.
      const rewardInfo = give(player, isRight ? find('braidPass', copyId)!.correctDrop : []);
      return frame(code.BRAID_ANSWER_C, Braid.BraidAnswerResSchema, { questionItems, rewardInfo });
    }),

    rule(code.BRAID_DRAW_TREASURE_BOX_C, Braid.BraidDrawTreasureBoxReqSchema, (player, { monsterId }) => {
      const { treasureItems, copyId } = camps(player);
      take(treasureItems, monsterId);
      const rewardInfo = give(player, find('braidPass', copyId)!.treasureDrop);
      return frame(code.BRAID_DRAW_TREASURE_BOX_C, Braid.BraidDrawTreasureBoxResSchema, {
        treasureItems,
        rewardInfo,
      });
    }),

    rule(code.BRAID_DRAW_ACHIEVE_REWARD_C, Braid.BraidDrawAchieveRewardReqSchema, (player, { rewardId }) => {
      const due = camps(player).achieveRewardInfos.find(one => one.rewardId === rewardId);
      // Refuses rewards not yet reached, which aren't in the list, as well as those already
      // claimed.
      if (due?.status !== MILESTONE.CLAIMABLE) throw new Refusal('notFound');
      const { prize } = find('braidReward', rewardId)!;
      // Checked before the status changes, so a refusal for lack of room leaves the reward
      // claimable.
      needRoom(player, prize);
      due.status = MILESTONE.CLAIMED;
      const rewardInfo = give(player, prize);
      return frame(code.BRAID_DRAW_ACHIEVE_REWARD_C, Braid.BraidDrawAchieveRewardResSchema, {
        rewardId,
        rewardInfo,
      });
    }),
  ],
} satisfies Feature;
