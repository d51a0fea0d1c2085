import { create } from '@bufbuild/protobuf';
import { EmptySchema } from '@bufbuild/protobuf/wkt';
import { type CardInfo, HPCardInfoSyncSchema } from '../../../generated/protocol/Card_pb.ts';
import {
  HPCardAwardGetSchema,
  HPCardExchangeSchema,
  HPCardLvUpRetSchema,
  HPCardLvUpSchema,
  HPCardResolveSchema,
  HPCardStarUpRetSchema,
  HPCardStarUpSchema,
  HPCardStepsUpRetSchema,
  HPCardStepsUpSchema,
} from '../../../generated/protocol/CardOpr_pb.ts';
import { TaskConditionType as Goal } from '../../../generated/protocol/Const_pb.ts';
import { CardAwardInfoSchema, LineUpInfoSchema } from '../../../generated/protocol/Player_pb.ts';
import type { ItemEntry } from '../../../src/config/parse.ts';
import { find } from '../../../src/config/store.ts';
import { code } from '../../../src/net/code.ts';
import { RedType } from '../../../src/shell/RedType.ts';
import { byId } from '../../../src/state/byId.ts';
import { HERO_ROOM } from '../../../src/state/heroRoom.ts';
import { vipPrice } from '../../../src/state/items.ts';
import { mergeItems } from '../../../src/state/mergeItems.ts';
import { slots } from '../../../src/state/starUp.ts';
import { type Feature, rule } from '../../feature.ts';
import { done, frame } from '../../frame.ts';
import type { Player } from '../../player.ts';
import { combat } from '../../power.ts';
import { give, goods, pay, reward } from '../../purse.ts';
import { Refusal } from '../../refusal.ts';
import { enterBook, heroOf } from '../../things.ts';
import { each, whole } from '../../told.ts';
import { wearBloodEquip } from '../bloodEquip.ts';
import { GREAT, proclaim } from '../chat.ts';
import { PARTS, wear } from '../equip.ts';
import { privileges } from '../info.ts';
import { isInLineUp, setLineUp } from '../lineUps.ts';
import { isInCell } from '../resonanceCell.ts';
import { wearRune } from '../rune.ts';
import { lineUpTeams } from './demo.ts';

class State {
  heroes = byId<CardInfo>();
  /** whom he has ever had, and for whom he took the reward */
  book = create(CardAwardInfoSchema);
}
declare module '../../player.ts' {
  interface Player extends State {}
}

/** of a new player's line-up */
const PLACES = [2, 4, 7, 9];

const count = ({ heroes }: Player, fits: (star: number, level: number) => boolean) =>
  Object.values(heroes).filter(({ StarDefId, LvDefId }) => fits(StarDefId % 100, LvDefId)).length;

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
  const wanted = slots(cost).flatMap(([kind, star, count]) =>
    Array<[number, number]>(count).fill([kind, star]),
  );
  const fits = wanted.every(([kind, star], i) => {
    return given[i] && starOf(given[i]).star === star && (!kind || kindOf(given[i]) === kind);
  });
  if (!fits || given.length > wanted.length) throw new Refusal('wrongMaterial');
  return given;
}

function undress(player: Player, hero: CardInfo): void {
  for (const part of PARTS) {
    wear(player, hero, part);
    wearRune(hero, part);
    wearBloodEquip(player, hero, part);
  }
}

/** Takes a hero away. What he wore comes back, and the answer is what his levels and steps have cost. */
function dismiss(player: Player, hero: CardInfo): ItemEntry[] {
  undress(player, hero);
  delete player.heroes[hero.Id];
  return [...stepOf(hero).rebirthItem, ...find('cardLv', hero.LvDefId)!.rebirthItem];
}

/** Who stands in a line-up or a cell can't be given away. */
function needIdle(player: Player, heroes: CardInfo[]): void {
  if (heroes.some(({ Id }) => isInLineUp(player, Id))) throw new Refusal('heroInLineUp');
  if (heroes.some(({ Id }) => isInCell(player, Id))) throw new Refusal('failed');
}

/** of heroes who are given up at once */
const MOST = 15;
/** of heroes who are given for another's change */
const GIVEN_STAR = 5;

export default {
  state: State,
  // the client must know what they wear, and in which line-ups they stand
  order: 1,

  begin(player) {
    // a shield, a blade, a healer and an adviser of one camp, who are stronger together, and what takes them
    // their first step; a place is left for the first who is recruited
    give(player, goods('严颜1 魏延1 费祎1 法正1 进阶丹20'));
    const Roles = Object.keys(player.heroes).map((RoleId, i) => ({ RoleId, Pos: PLACES[i] }));
    setLineUp(player, create(LineUpInfoSchema, { Index: 1, Type: 1, Roles }));
  },

  demo: lineUpTeams,

  settle(player) {
    const fighting = new Set(
      Object.values(player.lineUps).flatMap(({ Roles }) => Roles.map(({ RoleId }) => RoleId)),
    );
    for (const hero of Object.values(player.heroes)) hero.IsFight = Number(fighting.has(hero.Id));
    player.info.combat = BigInt(combat(player));
  },

  news: [
    each(code.CARD_INFO_SYNC_S, HPCardInfoSyncSchema, 'CardInfos', ({ heroes }) => heroes, {
      gone: { isDel: 1 },
    }),
    whole(code.CARD_AWARAD_S, CardAwardInfoSchema, ({ book }) => book),
  ],

  dots: { [RedType.RED_CARD_FIRST_AWARD]: ({ book }) => book.cardIds.length > book.getAwardIds.length },

  goals: {
    [Goal.COMBAT]: ({ info }) => Number(info.combat),
    [Goal.CARD_LV]: (player, of) => count(player, (_, level) => level >= of),
    [Goal.GET_CARD]: (player, of) => count(player, star => star >= of),
    [Goal.GET_5STAR_CARD]: (player, of) => count(player, star => star >= of),
  },

  requests: [
    rule(code.CARD_LV_UP_C, HPCardLvUpSchema, (player, { OprCardId, num }) => {
      const hero = heroOf(player, OprCardId);
      const next = find('cardLv', hero.LvDefId + num);
      if (num < 1 || isInCell(player, hero.Id)) throw new Refusal('failed');
      if (!next || next.needStepsNum > stepOf(hero).steps || next.needStarNum > starOf(hero).star) {
        throw new Refusal('heroMaxLevel');
      }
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

      const given = [
        ...material(player, CardCostIds, next.cardCost, ({ DefId }) => DefId),
        ...material(player, OtherCardCostSameIds, next.otherCostSame, campOf),
        ...material(player, OtherCardCostUnSameIds, next.otherCostUnSame, campOf),
      ];
      if (new Set([hero, ...given]).size <= given.length) throw new Refusal('wrongMaterial');
      needIdle(player, given);

      pay(player, next.itemCost);
      give(
        player,
        given.flatMap(each => dismiss(player, each)),
      );
      hero.StarDefId = next.id;
      if (next.star > GREAT)
        proclaim('raisedStar', player.info.name, find('card', hero.DefId)!.name, next.star);
      return frame(code.CARD_STAR_UP_S, HPCardStarUpRetSchema, { OprCardId });
    }),

    // one hero becomes another of his camp, and keeps his star and his level
    rule(code.CARD_EXCHANGE_C, HPCardExchangeSchema, (player, { oprCardId, objCardIds }) => {
      const hero = heroOf(player, oprCardId);
      const { star, exchangenNum, exchangeCost } = starOf(hero);
      const given = [...new Set(objCardIds)].map(id => heroOf(player, id));
      const [{ DefId } = hero] = given;
      const kind = find('card', DefId)!;
      const fits = given.every(each => each.DefId === DefId && starOf(each).star === GIVEN_STAR);
      if (!exchangenNum || given.length !== exchangenNum || !fits) throw new Refusal('wrongMaterial');
      if (DefId === hero.DefId || !kind.type || kind.camp !== campOf(hero) || kind.maxStar < star)
        throw new Refusal('wrongMaterial');
      if (isInLineUp(player, hero.Id)) throw new Refusal('heroInLineUp');
      needIdle(player, given);

      pay(player, exchangeCost);
      give(
        player,
        given.flatMap(each => dismiss(player, each)),
      );
      Object.assign(hero, { DefId, StarDefId: 100 * DefId + star });
      enterBook(player, DefId);
      return frame(code.CARD_EXCHANGE_S, HPCardExchangeSchema, { oprCardId });
    }),

    rule(code.CARD_RESOLVE_C, HPCardResolveSchema, (player, { cardIds }) => {
      const heroes = [...new Set(cardIds)].map(id => heroOf(player, id));
      if (!heroes.length || heroes.length > MOST) throw new Refusal('failed');
      needIdle(player, heroes);
      const back = heroes.flatMap(hero => [...starOf(hero).resolveAward, ...dismiss(player, hero)]);
      reward(player, mergeItems(back));
      return done(code.CARD_RESOLVE_S);
    }),

    rule(code.CARD_AWARD_GET_C, HPCardAwardGetSchema, (player, { cardId }) => {
      const { cardIds, getAwardIds } = player.book;
      if (!cardIds.includes(cardId)) throw new Refusal('notReached');
      if (getAwardIds.includes(cardId)) throw new Refusal('alreadyTaken');
      getAwardIds.push(cardId);
      reward(player, find('cardCollection', cardId)!.award);
    }),

    rule(code.CARD_GRID_BUY_C, EmptySchema, player => {
      const { info } = player;
      const { right, price, atOnce } = HERO_ROOM;
      if (info.buyCardGridNum >= privileges(info)[right] / atOnce) throw new Refusal('full');
      pay(player, [vipPrice(price, info.buyCardGridNum)!]);
      info.buyCardGridNum++;
      info.cardMaxCount += atOnce;
      return done(code.CARD_GRID_BUY_S);
    }),
  ],
} satisfies Feature;
