import { create } from '@bufbuild/protobuf';
import { TaskConditionType as Goal } from '../../generated/protocol/Const_pb.ts';
import {
  DrawInfo_DailyDrawNumSchema,
  DrawInfoSchema,
  HPDrawInfoSyncSchema,
} from '../../generated/protocol/Draw_pb.ts';
import { HPDrawRetSchema, HPDrawSchema } from '../../generated/protocol/DrawOpr_pb.ts';
import { type ItemEntry, shownItems } from '../../src/config/parse.ts';
import { find, type RowOf, rowsOf } from '../../src/config/store.ts';
import { code } from '../../src/net/code.ts';
import { GlobalVas } from '../../src/shell/GlobalVas.ts';
import { RedType } from '../../src/shell/RedType.ts';
import { DRAW } from '../../src/state/draws.ts';
import { type Feature, needUnlocked, rule } from '../feature.ts';
import { frame } from '../frame.ts';
import { draw } from '../luck.ts';
import type { Player } from '../player.ts';
import { buy, give, goods, holds, pay, times } from '../purse.ts';
import { Refusal } from '../refusal.ts';
import { enterBook, heroOf } from '../things.ts';
import { whole } from '../told.ts';
import { GREAT, proclaim } from './chat.ts';
import { isInLineUp } from './lineUps.ts';
import { did } from './task.ts';

class State {
  draws = create(DrawInfoSchema);
  /** how often he drew in all, by kind of draw */
  drawn: Record<number, number> = {};
}
declare module '../player.ts' {
  interface Player extends State {}
}

const KINDS = [1, 2, 3, 4, 5, 6];
const { ADVANCED, CAMP, TRANSFER, VERDICT } = DRAW;
/** Whose souls can change their bodies. */
const SOUL_STARS = [4, 5];
const SOUL_CAMPS = 3;
/** The VIP levels that some kinds of draw need. */
const VIP: Record<number, number> = { 4: 3, 6: 5 };
/** What tells that one may draw without paying. */
const FREE: Record<number, 'ordinaryFree' | 'advancedFree'> = { 1: 'ordinaryFree', 2: 'advancedFree' };
/** Tasks count these apart, too. */
const COUNTED: Record<number, Goal[]> = { 2: [Goal.DRAW_HIGH], 5: [Goal.DRAW], 6: [Goal.DRAW] };
/** Each camp has its own price there. */
const BY_CAMP = 6;

/**
 * The first price that pays for all. If none does, or his client has asked the player whether he adds money to his
 * tokens, each pays for as many draws as it can and the next for the rest.
 */
function priceOf(player: Player, prices: ItemEntry[], count: number, isAsked: boolean): ItemEntry[] {
  const whole = prices.find(price => holds(player, price) >= price.itemCount * count);
  if (whole && !isAsked) return times(count, [whole]);
  let left = count;
  const costs = prices.flatMap(price => {
    const paid = Math.min(left, Math.floor(holds(player, price) / price.itemCount));
    left -= paid;
    return paid ? times(paid, [price]) : [];
  });
  if (left) throw new Refusal('resourceNotEnough');
  return costs;
}

/** One prize of a kind of draw. Every so many draws it comes from a better pool. */
function prize(
  { id, willBeValue, willBeDrawType }: RowOf<'drawBase'>,
  camp: number,
  place: number,
): ItemEntry[] {
  const pool = willBeDrawType && place % Number(willBeValue) === 0 ? willBeDrawType : id;
  const prizes = rowsOf('draw').filter(({ type, group }) => type === pool && (!camp || group === camp));
  if (!prizes.length) throw new Refusal('failed');
  return draw(prizes, ({ rate }) => Number(rate)).awards;
}

/** Proposes another hero of the same stars, whom the player may take or leave. */
function propose(player: Player, id: string) {
  const { draws } = player;
  const { DefId, StarDefId } = heroOf(player, id);
  const hero = find('card', DefId)!;
  const isFit = SOUL_STARS.includes(hero.initStar) && hero.type && hero.camp <= SOUL_CAMPS;
  if (player.heroes[draws.convertBaseId] || !isFit || find('cardStar', StarDefId)!.star !== hero.initStar)
    throw new Refusal('failed');
  if (isInLineUp(player, id)) throw new Refusal('heroInLineUp');
  pay(player, find('drawBase', TRANSFER)!.costOrder);
  const others = rowsOf('card').filter(
    ({ id, type, camp, initStar }) =>
      id !== DefId && type && camp <= SOUL_CAMPS && initStar === hero.initStar,
  );
  Object.assign(draws, { convertBaseId: id, convertId: draw(others, () => 1).id });
  return frame(code.DRAW_S, HPDrawRetSchema, { RewardInfo: {} });
}

/** The hero becomes the one who was proposed; his level, stars and gear stay. */
function become(player: Player): ItemEntry[] {
  const { convertBaseId, convertId } = player.draws;
  const hero = heroOf(player, convertBaseId);
  // he might stand there beside himself
  if (isInLineUp(player, hero.Id)) throw new Refusal('heroInLineUp');
  hero.StarDefId += find('card', convertId)!.starBaseDefId - find('card', hero.DefId)!.starBaseDefId;
  hero.DefId = convertId;
  enterBook(player, convertId);
  return [{ itemType: GlobalVas.ItemType_4, itemId: convertId, itemCount: 1 }];
}

/** The player's word on the hero who was proposed. Nothing is told of one whom he leaves: he gets nothing. */
function decide(player: Player, keeps: boolean) {
  const { draws } = player;
  if (!draws.convertId) throw new Refusal('failed');
  const brought = keeps && become(player);
  Object.assign(draws, { convertBaseId: '', convertId: 0 });
  if (!brought) return undefined;
  return frame(code.DRAW_S, HPDrawRetSchema, { RewardInfo: { ShowItems: shownItems(brought) } });
}

function beginDay({ draws }: Player): void {
  draws.ordinaryFree = 1;
  draws.advancedFree = 1;
  draws.dailyDrawNum = KINDS.map(drawType => create(DrawInfo_DailyDrawNumSchema, { drawType, num: 0 }));
}

export default {
  state: State,

  begin(player) {
    give(player, goods('招募令10 友情点100'));
    // the guide begins with an advanced recruitment: it brings one of the best, as every thirtieth does
    player.drawn = { 2: 29 };
    beginDay(player);
  },

  newDay: beginDay,

  news: [whole(code.DRAW_INFO_SYNC_S, HPDrawInfoSyncSchema, ({ draws }) => ({ DrawInfo: draws }))],

  dots: { [RedType.RED_DRAW]: ({ draws }) => draws.ordinaryFree + draws.advancedFree > 0 },

  requests: [
    rule(code.DRAW_C, HPDrawSchema, (player, { drawType, isFree, isTen, campId, cardId }) => {
      if (drawType >= CAMP) needUnlocked(player, 'campRecruits');
      if (drawType === TRANSFER) return propose(player, cardId);
      if (drawType === VERDICT) return decide(player, cardId === '1');
      const { draws, drawn, info } = player;
      const kind = find('drawBase', drawType);
      const today = draws.dailyDrawNum[drawType - 1];
      if (!kind || !today) throw new Refusal('closed');
      if (info.VipLevel < (VIP[drawType] ?? 0)) throw new Refusal('vipTooLow');
      const count = isTen ? 10 : 1;
      if (kind.dailyLimit && today.num + count > kind.dailyLimit) throw new Refusal('noTimesLeft');
      const free = FREE[drawType];
      if (isFree && (isTen || !free || !draws[free])) throw new Refusal('noTimesLeft');

      const prices = drawType === BY_CAMP ? kind.costOrder.slice(campId - 1, campId) : kind.costOrder;
      const before = drawn[drawType] ?? 0;
      const prizes = Array.from({ length: count }, (_, i) => prize(kind, campId, before + i + 1)).flat();
      const price = isFree ? [] : priceOf(player, prices, count, drawType === ADVANCED);
      const RewardInfo = buy(player, price, prizes);

      give(player, times(count, kind.extraAwards));
      if (isFree) draws[free] = 0;
      today.num += count;
      drawn[drawType] = before + count;
      const heroes = prizes.flatMap(({ itemId }) => find('card', itemId) ?? []);
      for (const { name } of heroes.filter(({ initStar }) => initStar === GREAT))
        proclaim('recruited', info.name, name);
      for (const goal of [Goal.DRAW1, ...(COUNTED[drawType] ?? [])]) did(player, goal, count);
      return frame(code.DRAW_S, HPDrawRetSchema, { RewardInfo });
    }),
  ],
} satisfies Feature;
