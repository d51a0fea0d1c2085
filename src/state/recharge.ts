import type { HPPushRechargeRight_RechargeRightData } from '../../generated/protocol/Player_pb.ts';
import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { GOLD } from './amounts.ts';
import { isBelow } from './locks.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { CLAIMABLE, CLAIMED, OPEN, type State } from './tasks.ts';

/** What money buys is counted in it. */
export const goldName = (): string => ConfigProxy.instance.getUserProperty(GOLD)?.name ?? '';

/** The month cards, by their kind: the one that takes less money is the first. */
export function monthCardRows(): RowOf<'activity307'>[] {
  const [one, other] = ConfigProxy.instance.getMonthCardDataByWindowId(PLATFORM);
  return [one, other].filter(Boolean).sort((a, b) => a.needCharge - b.needCharge);
}
const PLATFORM = 108;

/** Whether today's reward of a month card waits. */
export function canTakeCard(kind: number): boolean {
  const card = MainPlayerData.monthCards[kind];
  return !!card && card.LeftDays > 0 && !card.IsTodayRewardGot;
}

/** How far the player is with a reward of the growth fund, whether he has it or not. */
export function fundState({ id, level }: RowOf<'activity302'>): State {
  if (isBelow(level)) return OPEN;
  return MainPlayerData.fund?.isGotRewardId.includes(id) ? CLAIMED : CLAIMABLE;
}

export const canTakeFund = (): boolean =>
  !!MainPlayerData.fund?.isBuyId &&
  ConfigProxy.instance.getActivityFundDataArr().some(row => fundState(row) === CLAIMABLE);

export function getRechargeRight(id: number): HPPushRechargeRight_RechargeRightData | undefined {
  return MainPlayerData.rechargeRightData[id];
}

// VIP gifts

export function checkHasBuyVipGift(id: number): boolean {
  return MainPlayerData.PlayerInfo?.getVipAwardIds.includes(id) ?? false;
}

/** Whether the gift of a VIP level can be bought now. */
export function hasOneRewardCanBuy(level: number): boolean {
  const row = ConfigProxy.instance.getVipWelFareData(level);
  const player = MainPlayerData.PlayerInfo;
  if (!row || !player) return false;
  return (
    player.VipLevel >= row.id &&
    player.Gold >= (row.discount[0]?.itemCount ?? 0) &&
    !checkHasBuyVipGift(row.id)
  );
}

export function hasRewardCanBuy(): boolean {
  const levels = ConfigProxy.instance.getAllvipWelfareLength();
  return Array.from({ length: levels }, (_, level) => level).some(hasOneRewardCanBuy);
}
