/** Recruitment: what a draw costs, and what may stand against it. Whom it brings the server decides. */
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { ItemEntry } from '../config/parse.ts';
import { textOf } from '../config/texts.ts';
import { askWhether } from '../shell/confirms.ts';
import { GameConfig } from '../shell/GameConfig.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { toast } from '../shell/toast.ts';
import { CardService } from './CardService.ts';
import { getOwnedCount, getPlayerMaxCardCount } from './items.ts';

/** What a draw request asks for. */
export const DRAW = {
  ORDINARY: 1,
  ADVANCED: 2,
  FRIENDSHIP: 3,
  /** paid with what other draws have left */
  POINTS: 4,
  /** of a camp that the player names, and the same from VIP level 5 on for another price */
  CAMP: 5,
  CAMP_VIP: 6,
  /** turns a hero into another one */
  TRANSFER: 7,
  /** keeps the other one, or not */
  VERDICT: 8,
};
export const TEN = 10;

const FREE = { [DRAW.ORDINARY]: 'ordinaryFree', [DRAW.ADVANCED]: 'advancedFree' } as const;

/** Whether one draw of this type costs nothing now. */
export function isFreeDraw(type: number): boolean {
  const flag = FREE[type];
  return !!flag && !!GameConfig.DrawCardFreeArr?.[flag];
}

export const hasFreeDraw = () => isFreeDraw(DRAW.ORDINARY) || isFreeDraw(DRAW.ADVANCED);

const rowOf = (type: number) => ConfigProxy.instance.getDrawBaseDataByType(type);

/** Any one of them pays for a draw. */
export const drawPrices = (type: number): ItemEntry[] => rowOf(type)?.costOrder ?? [];

const drawLimit = (type: number): number => rowOf(type)?.dailyLimit ?? 0;

/** How many draws of this type the day still allows. */
export function drawsLeft(type: number): number {
  const today = GameConfig.DrawCardFreeArr?.dailyDrawNum.find(({ drawType }) => drawType === type);
  return drawLimit(type) - (today?.num ?? 0);
}

export const drawsLeftText = (type: number) => `今日剩余招募次数：${drawsLeft(type)}/${drawLimit(type)}`;

/** How many draws a price pays for, out of what the player has. */
const pays = (price?: ItemEntry) => (price ? (getOwnedCount(price) ?? 0) / price.itemCount : 0);

/** What one draw costs, or ten: the first price that the player can pay, or else the last. None for a free one. */
export function drawPrice(type: number, count = 1): ItemEntry | undefined {
  if (count === 1 && isFreeDraw(type)) return undefined;
  const prices = drawPrices(type);
  const price = prices.find(each => pays(each) >= count) ?? prices.at(-1);
  return price && { ...price, itemCount: price.itemCount * count };
}

/** Tokens and currency, which may pay for ten draws together. */
function means(type: number) {
  const ofKind = (kind: number) => drawPrices(type).findLast(({ itemType }) => itemType === kind);
  const [token, money] = [ofKind(GlobalVas.ItemType_2), ofKind(GlobalVas.ItemType_1)];
  return { token, money, byTokens: pays(token), byMoney: pays(money) };
}

export function canDraw(type: number, count = 1): boolean {
  if (count === 1 && isFreeDraw(type)) return true;
  if (drawPrices(type).some(price => pays(price) >= count)) return true;
  const { byTokens, byMoney } = means(type);
  return count === TEN && byTokens + byMoney >= TEN;
}

/**
 * What ten draws take in tokens and in currency when the tokens, of which there are some, do not pay for all. Only advanced ones take
 * the tokens first; others take both together if neither is enough alone.
 */
export function drawRest(type: number): { token: ItemEntry; money: ItemEntry } | undefined {
  if (type !== DRAW.ADVANCED && drawPrices(type).some(price => pays(price) >= TEN)) return undefined;
  const { token, money, byTokens, byMoney } = means(type);
  if (!token || !money || !byTokens || byTokens >= TEN || byTokens + byMoney < TEN) return undefined;
  return {
    token: { ...token, itemCount: byTokens * token.itemCount },
    money: { ...money, itemCount: (TEN - byTokens) * money.itemCount },
  };
}

/** The tab of the hero hall where heroes are given up. */
const SACRIFICE = 2;

/** Whether so many more heroes find room. If not, the player is told, and shown where he can make some. */
export function hasHeroRoom(count = 1, lack = `${textOf('@Hero')}背包空间不足`): boolean {
  if (getPlayerMaxCardCount() >= CardService.instance.getAllCardsCount() + count) return true;
  const question = `${lack}，\n是否前往武将殿献祭多余的${textOf('@Hero')}？`;
  askWhether(question, () => sendNotification(NotificationIDs.ID_OpenPanelRoleShrine, SACRIFICE));
  return false;
}

/** Whether the day allows so many draws. If not, the player is told. */
export function hasDrawsLeft(type: number, count = 1): boolean {
  const left = drawsLeft(type);
  if (count === 1 ? left !== 0 : left >= count) return true;
  toast('今日剩余招募次数不足');
  return false;
}
