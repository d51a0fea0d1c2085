/** How far the player is with the activities of the welfare window. */
import type { HPSigninInfo } from '../../generated/protocol/Activity_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import { replaceStr } from '../config/format.ts';
import type { ItemEntry } from '../config/parse.ts';
import { find, type RowOf } from '../config/store.ts';
import { textOf } from '../config/texts.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { ActivityService } from './ActivityService.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { goldName } from './recharge.ts';
import { awardBoxes, CLAIMABLE, CLAIMED, OPEN, type State } from './tasks.ts';

const { instance: config } = ConfigProxy;

/** The days of a month on the player's own clock, and which of them he has signed. */
export function signDays(info: HPSigninInfo | undefined, today: Date) {
  const [year, month] = [today.getFullYear(), today.getMonth()];
  const length = new Date(year, month + 1, 0).getDate();
  const { canGetReward = false, lastSigninTime = 0n, monthTimes = 0 } = info ?? {};
  const last = new Date(Number(lastSigninTime) * 1000);
  // today may be counted before its reward is taken
  const isCounted = canGetReward && !!lastSigninTime && last.toDateString() === today.toDateString();
  const next = isCounted ? monthTimes - 1 : monthTimes;
  return config
    .getActivitySignDataByMonth(month + 1)
    .slice(0, length)
    .map((row, i) => {
      const state: State = i < next ? CLAIMED : i === next && canGetReward ? CLAIMABLE : OPEN;
      return { ...row, state };
    });
}

/** A pack that is sold for money, or given for nothing. */
export interface Sale {
  id: number;
  name: string;
  reward: ItemEntry[];
  /** in yuan */
  price: number;
  goodsId: number;
  limit: number;
  left: number;
  state: State;
}

/** The packs of a day, a week, a month or an event. Those that are paid for wait to be taken. */
export function giftPacks(kind: number): Sale[] {
  const packs = MainPlayerData.giftPacks[kind];
  if (!packs) return [];
  const told = new Map(
    packs.leftIdTimes.split(',').map(pair => pair.split('_').map(Number) as [number, number]),
  );
  const rows = [
    config.getActivityDailyGiftDataArr,
    config.getActivityWeeklyGiftDataArr,
    config.getActivityMonthlyGiftDataArr,
    () => config.getActivityLimitTimeGiftData().map(row => ({ ...row, goodsId: row.goodsid })),
  ][kind - 1]();
  return rows.map(row => {
    const left = told.get(row.id) ?? row.limit;
    const state: State = packs.hasRewardId.includes(row.id) ? CLAIMABLE : left > 0 ? OPEN : CLAIMED;
    return { ...row, left, state };
  });
}

export const canTakePack = (kind: number): boolean =>
  giftPacks(kind).some(({ price, state }) => state === CLAIMABLE || (state === OPEN && !price));

/** Rewards for having paid: on so many days (1), so much (2), or so much today (3), which counts in gold. */
export function paidGoals(kind: number) {
  const { paidDays, paidInAll, paidToday } = MainPlayerData;
  const ofToday = () =>
    config.getActivityCumulativeRechargeDataArr().map(({ id, sum, awards }) => {
      const name = replaceStr(textOf('@AccumulatedRechargeReaches'), sum) + goldName();
      return { id, name, param: sum, award: awards };
    });
  const [paid, taken = [], rows] = (
    [
      [paidDays?.rechargeDay, paidDays?.getAwardIds, config.getActivityAccumulatedDaysGiftData],
      [paidInAll?.rechargeValue, paidInAll?.getAwardIds, config.getActivityAccumulatedRechargeGiftData],
      [paidToday?.AccRechargeGold, paidToday?.GotAwardCfgId, ofToday],
    ] as const
  )[kind - 1];
  if (paid === undefined) return [];
  return rows().map(({ id, name, param, award }) => {
    const state: State = paid < param ? OPEN : taken.includes(id) ? CLAIMED : CLAIMABLE;
    return { id, name, param, award, value: Math.min(paid, param), state };
  });
}

/** Rewards for what all players have bought together: one for everybody, and one for those who bought too. */
export function everyonesGoals() {
  const { everyone } = MainPlayerData;
  if (!everyone) return [];
  const { buyNum, isBuy, freeAwardIds, highAwardIds } = everyone;
  return config.getActivity212DataCfg().map(row => {
    const isReached = buyNum >= row.param;
    const hasFree = freeAwardIds.includes(row.id);
    const hasHigh = highAwardIds.includes(row.id);
    const waits = isReached && (!hasFree || (!hasHigh && isBuy === 1));
    const state: State = waits ? CLAIMABLE : isReached ? CLAIMED : OPEN;
    return { ...row, state, isReached, hasFree, hasHigh };
  });
}

/** The two turntables. */
export const NORMAL = 1;
export const ADVANCED = 2;
/** the type of their boxes in the table `awardBase` */
const BOXES: Record<number, number> = { [NORMAL]: 5, [ADVANCED]: 6 };

export const turntable = (type: number) => ActivityService.instance.data201[type];

/** The boxes that luck opens. */
export function luckBoxes(type: number) {
  const { activeValue = 0, awardIds = [] } = turntable(type) ?? {};
  return awardBoxes(BOXES[type], activeValue, awardIds);
}

/** What stands on its eight places. */
export function turntableSlots(type: number): { row: RowOf<'activity201'>; isSoldOut: boolean }[] {
  const { items = [], itemData = [] } = turntable(type) ?? {};
  return items.flatMap(id => {
    const row = find('activity201', id);
    const drawn = itemData.find(entry => entry.id === id)?.num ?? 0;
    return row ? [{ row, isSoldOut: row.limitNum > 0 && drawn >= row.limitNum }] : [];
  });
}

/** Whether a turntable can be filled anew for nothing, or a box be opened. */
export function canTakeLuck(type: number): boolean {
  const told = turntable(type);
  return !!told && (!told.freeRefresh || luckBoxes(type).some(({ state }) => state === CLAIMABLE));
}

/** What so many draws take. */
export const keys = (type: number, itemCount: number): ItemEntry => ({
  itemType: GlobalVas.ItemType_2,
  itemId: type === ADVANCED ? 20_013 : 20_012,
  itemCount,
});
