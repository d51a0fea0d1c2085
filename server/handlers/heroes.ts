/*
 * Stores line-ups and raises heroes by level, step and star. A hero holds ids of config rows, so
 * raising him means paying and pointing him to a later row, and those rows also tie the three
 * ranks to each other. A star costs other heroes too: they are checked first, and after the
 * payment they are dismissed with a refund. `heroOf` leads from a client's id to the hero, for
 * other groups of requests as well.
 */
import type { CardInfo } from '../../generated/protocol/Card_pb.ts';
import {
  HPCardLvUpRetSchema,
  HPCardLvUpSchema,
  HPCardStarUpRetSchema,
  HPCardStarUpSchema,
  HPCardStepsUpRetSchema,
  HPCardStepsUpSchema,
} from '../../generated/protocol/CardOpr_pb.ts';
import { LineUpInfoSchema, PlayerLineUpListSchema } from '../../generated/protocol/Player_pb.ts';
import { find } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { slots } from '../../src/state/starUp.ts';
import { isInCell } from '../cells.ts';
import { frame } from '../frame.ts';
import { undress } from '../gear.ts';
import { type Row, rule } from '../handler.ts';
import { isInLineUp, setLineUp } from '../lineups.ts';
import type { Player } from '../player.ts';
import { give, pay } from '../purse.ts';
import { Refusal } from '../refusal.ts';

export function heroOf(player: Player, id: string): CardInfo {
  const hero = player.heroes[id];
  if (!hero) throw new Refusal('heroNotFound');
  return hero;
}

const starOf = ({ StarDefId }: CardInfo) => find('cardStar', StarDefId)!;
const stepOf = ({ StepsDefId }: CardInfo) => find('cardSteps', StepsDefId)!;

const campOf = ({ DefId }: CardInfo) => find('card', DefId)!.camp;

/** The heroes who are given for another's star, if they are those whom it takes: of this kind, or any for 0. */
function material(
  player: Player,
  ids: string[],
  cost: string[],
  kindOf: (hero: CardInfo) => number,
): CardInfo[] {
  const given = ids.map(id => heroOf(player, id));
  // Spreads each cost into single places: kind 0, star 5, count 2 becomes [0, 5] twice.
  const wanted = slots(cost).flatMap(([kind, star, count]) =>
    Array<[number, number]>(count).fill([kind, star]),
  );
  // Heroes are matched to the places in the order given, the first to the first. One too few fails
  // here, one too many by the length below, and an empty cost takes only an empty list.
  const fits = wanted.every(([kind, star], i) => {
    return given[i] && starOf(given[i]).star === star && (!kind || kindOf(given[i]) === kind);
  });
  if (!fits || given.length > wanted.length) throw new Refusal('wrongMaterial');
  return given;
}

/** Takes a hero away. What he wore and what his levels and steps have cost comes back. */
function dismiss(player: Player, hero: CardInfo): void {
  undress(player, hero);
  delete player.heroes[hero.Id];
  // `hero` still has his ids after leaving the player. Just the rows of his present step and level
  // are read, so their `rebirthItem` has to stand for all that led up to them.
  give(player, [...stepOf(hero).rebirthItem, ...find('cardLv', hero.LvDefId)!.rebirthItem]);
}

export const heroes: Row[] = [
  rule(code.SET_LINE_UP_C, LineUpInfoSchema, (player, lineUp) => {
    setLineUp(player, lineUp);
    return frame(code.SET_LINE_UP_S, PlayerLineUpListSchema, { LineUp: Object.values(player.lineUps) });
  }),

  rule(code.CARD_LV_UP_C, HPCardLvUpSchema, (player, { OprCardId, num }) => {
    const hero = heroOf(player, OprCardId);
    const next = find('cardLv', hero.LvDefId + num);
    // Without the check on `num` a negative one would lower the level and cost nothing.
    if (num < 1 || isInCell(player, hero.Id)) throw new Refusal('failed');
    if (!next || next.needStepsNum > stepOf(hero).steps || next.needStarNum > starOf(hero).star) {
      throw new Refusal('heroMaxLevel');
    }
    // A level's cost stands in the row that is left, not in the one reached: from 10 with a `num`
    // of 3, rows 10, 11 and 12 are paid and 13 is stored.
    pay(player, Array.from({ length: num }, (_, i) => find('cardLv', hero.LvDefId + i)!.cost).flat());
    hero.LvDefId = next.id;
    return frame(code.CARD_LV_UP_S, HPCardLvUpRetSchema, { OprCardId });
  }),

  rule(code.CARD_STEPS_UP_C, HPCardStepsUpSchema, (player, { OprCardId }) => {
    const hero = heroOf(player, OprCardId);
    const step = stepOf(hero);
    const next = find('cardSteps', step.nextId);
    if (isInCell(player, hero.Id)) throw new Refusal('failed');
    if (!next) throw new Refusal('heroMaxStep');
    // The present step must be used up to its highest level before the next one opens.
    if (hero.LvDefId < step.maxLv || starOf(hero).star < next.needStarNum) throw new Refusal('notReached');
    pay(player, step.cost);
    hero.StepsDefId = next.id;
    return frame(code.CARD_STEPS_UP_S, HPCardStepsUpRetSchema, { OprCardId });
  }),

  rule(code.CARD_STAR_UP_C, HPCardStarUpSchema, (player, message) => {
    const { OprCardId, CardCostIds, OtherCardCostSameIds, OtherCardCostUnSameIds } = message;
    const hero = heroOf(player, OprCardId);
    const next = find('cardStar', starOf(hero).nextId);
    if (!next) throw new Refusal('heroMaxStar');
    if (next.needPlayerLv > player.info.level) throw new Refusal('levelTooLow');

    // Star costs stand in the row to be reached, unlike those of levels and steps. For the first
    // list a kind is the hero's `DefId`, for the other two it is his camp.
    const given = [
      ...material(player, CardCostIds, next.cardCost, ({ DefId }) => DefId),
      ...material(player, OtherCardCostSameIds, next.otherCostSame, campOf),
      ...material(player, OtherCardCostUnSameIds, next.otherCostUnSame, campOf),
    ];
    // A set drops repeats. With three given the size must be 4; less means that one was named
    // twice or that the hero himself is among them.
    if (new Set([hero, ...given]).size <= given.length) throw new Refusal('wrongMaterial');
    if (given.some(({ Id }) => isInLineUp(player, Id))) throw new Refusal('heroInLineUp');
    if (given.some(({ Id }) => isInCell(player, Id))) throw new Refusal('failed');

    pay(player, next.itemCost);
    // The checks and the payment come before this, since a refusal halfway would find some of the
    // heroes already gone.
    for (const each of given) dismiss(player, each);
    hero.StarDefId = next.id;
    return frame(code.CARD_STAR_UP_S, HPCardStarUpRetSchema, { OprCardId });
  }),
];
