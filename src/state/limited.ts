/** How far the player is with the activities of the window for a limited time. */
import type { RankItemInfo } from '../../generated/protocol/ProfRank_pb.ts';
import type { OPShopInfoRet } from '../../generated/protocol/Shop_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { getItemArrFromCostOrDrop, type ItemEntry } from '../config/parse.ts';
import { find } from '../config/store.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { checkEnough, GetItemCountByItemId } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { ShopManager } from './ShopManager.ts';
import { Shops } from './shops.ts';
import { CLAIMED, OPEN, type State, taskProgress } from './tasks.ts';
import type { Sale } from './welfare.ts';

const { instance: config } = ConfigProxy;

/** The red dot of an activity; not all have one. */
export const eventRed = (event: number): number | undefined =>
  (RedType as Record<string, number>)[`RED_ACTIVITY_${event}`];

/** Dots that go by another name than the number of their activity. */
const OTHER_DOTS: Record<number, number> = {
  201: RedType.RED_ACTIVITY201_AWARD,
  302: RedType.RED_FUND,
  307: RedType.RED_MONTH_CARD,
  314: RedType.RED_ACTIVITY_313,
};

/** All red dots of an activity, which go out with it. */
export const eventDots = (event: number): number[] =>
  [eventRed(event), OTHER_DOTS[event]].flatMap(dot => dot ?? []);

/** The goals of an event, once the server has told how far he is with them. */
export function eventGoals(activity: number) {
  return config.getActivityRewardByKey(activity).flatMap(row => {
    const goal = MainPlayerData.eventGoals[row.id];
    return goal ? [{ row, state: goal.state as State, ...taskProgress(row, goal.schedule) }] : [];
  });
}

/** What a shop offers of each pack, of which so many were bought. */
function sale(
  row: { id: number; name: string; price: number; goodsId: number; limit: number },
  reward: ItemEntry[],
  bought = 0,
): Sale {
  const left = row.limit - bought;
  return { ...row, reward, left, state: left > 0 ? OPEN : CLAIMED };
}

export function newServerPacks(): Sale[] {
  const { newServerPacks: told } = MainPlayerData;
  if (!told) return [];
  const bought = new Map(told.activity111GiftInfo.map(({ giftId, num }) => [giftId, num]));
  return config.getActivity111Data().map(row => sale(row, row.award, bought.get(row.id)));
}

/** Packs that bring what the chase of the light takes. */
export const lightPacks = (): Sale[] =>
  (MainPlayerData.lightPacks?.items ?? []).flatMap(({ id, times }) => {
    const row = find('activity403Gift', id);
    return row ? [sale(row, row.award, times)] : [];
  });

/** Packs that bring what a wish takes; each stage has its own. */
export function wishPacks(): Sale[] {
  const { stageId = 0, buyRechargeData = [] } = MainPlayerData.wish ?? {};
  const bought = new Map(buyRechargeData.map(({ id, num }) => [id, num]));
  return config.getActivity404GiftByStageId(stageId).map(row => sale(row, row.awards, bought.get(row.id)));
}

// The limited exchange

/** What a limited-time exchange takes: how much of it the player owns, and its id. */
export function getLimitTimeExchangeCurrencyById(id?: number): [owned: number, itemId: number] | undefined {
  if (id === undefined) {
    console.error('限时兑换id不能识别，活动未开启', id);
    return undefined;
  }
  const itemId = config.getActivityLimitedTimeExchangeDataById(id)?.award[0]?.itemId;
  return itemId ? [GetItemCountByItemId(itemId), itemId] : undefined;
}

/** Shows a limited-time exchange in the shop, with the item that it takes. */
export function getLimitTimeExchangeData(shop: OPShopInfoRet, refreshcost: number): void {
  const { RefreshCount, ShopId, ShopItems, Type, RefreshPrice } = shop;
  const body = { RefreshCount, ShopId, ShopItems, Type, RefreshPrice, refreshcost };
  sendNotification(screenNotes.PanelShopMainMediator.INITRANDOMLIST, body);
}

/** Whether he can pay for any of the few good things there. */
export const canExchange = (): boolean =>
  (ShopManager.Instance.shops[Shops.EXCHANGE]?.ShopItems ?? []).some(({ Id, LeftTimes }) => {
    const price = find('exchange', Id)?.price ?? [];
    return LeftTimes > 0 && price.every(cost => checkEnough(cost));
  });

/** The races: new servers have others than joined ones. */
export const NEW_SERVER = 109;
export const JOINED_SERVERS = 112;

/** The races of an activity that have a leader, in the order in which the server tells them. */
export function races(activity: number) {
  const leaders: RankItemInfo[] =
    (activity === NEW_SERVER ? MainPlayerData.RankFirstData : MainPlayerData.raceLeaders)?.RankItemInfo ?? [];
  return leaders.flatMap(leader => {
    const race = config.getActivityTimeRankCfg(activity, leader.rankType ?? 0);
    return race ? [{ ...race, leader }] : [];
  });
}

/** The first of several costs that he can pay so many times, or else the last. */
export function payable(costs: readonly ItemEntry[], count = 1): ItemEntry | undefined {
  const all = costs.map(cost => ({ ...cost, itemCount: cost.itemCount * count }));
  return all.find(cost => checkEnough(cost)) ?? all.at(-1);
}

/** The cells of the light's chase, with what can be won there; some only once. */
export function lightCells() {
  const won = new Map(MainPlayerData.lightChase?.itemData.map(({ id, num }) => [id, num]));
  return config
    .getActivity403Cfg()
    .map(row => ({ ...row, isGone: row.limitNum === 1 && (won.get(row.id) ?? 0) > 0 }));
}

/** How likely the light stops on each cell now: never on one that is gone. */
export function lightOdds() {
  const cells = lightCells().map(({ reward: [item], weightValue, isGone }) => ({
    item,
    weight: isGone ? 0 : weightValue,
  }));
  const whole = cells.reduce((sum, { weight }) => sum + weight, 0);
  return cells.map(({ item, weight }) => ({ item, possibility: weight / whole }));
}

/** What a wish may bring, with its chance in percent: the chosen hero comes more often, all else less. */
export function wishOdds() {
  const prizes = config.getActivity404Draw();
  const chosen = config.getActivity404PickById(MainPlayerData.wish?.chooseId ?? 0);
  if (!chosen?.addPro) return prizes;
  const weight = ({ id, pro }: (typeof prizes)[number]) => pro + (id === chosen.drawId ? chosen.addPro : 0);
  const whole = prizes.reduce((sum, prize) => sum + weight(prize), 0);
  return prizes.map(prize => ({ ...prize, rate: Number(((100 * weight(prize)) / whole).toFixed(2)) }));
}

const wishSetting = (id: number) => config.getActivity404BaseById(id)?.value ?? '';
/** What a wish takes, how often gold may pay for it, and when the hero comes for sure. */
export const wishRules = () => ({
  one: getItemArrFromCostOrDrop(wishSetting(1001)),
  ten: getItemArrFromCostOrDrop(wishSetting(1002)),
  goldLimit: Number(wishSetting(1003)),
  sure: Number(wishSetting(1004)),
  rewards: getItemArrFromCostOrDrop(wishSetting(1005)),
});
