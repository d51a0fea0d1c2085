/** What a player may do so many times a day: some for nothing, some more for a price. */
import { create } from '@bufbuild/protobuf';
import { NumDataSchema } from '../../generated/protocol/Player_pb.ts';
import { sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { toast } from '../shell/toast.ts';
import { hasFailed, type Outcome } from '../shell/underWay.ts';
import { vipPrice } from './items.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** The rights that a VIP level gives: free times, times to buy, and what these cost, the later the more. */
export const RIGHTS = {
  daily: [105, 106, 516],
  trialSweep: [107, 108, 522],
  quick: [109, 110, 528],
  guildDungeon: [111, 112, 534],
};

/**
 * The times that are left today, and what the next one costs once none is free. `type` is a `NumDataType`, and the one
 * after it counts what is bought.
 */
export function leftToday(type: number, [freeRight, buyRight, priceRight]: number[]) {
  const free = MainPlayerData.getPrivilege(freeRight) - MainPlayerData.getNumCount(type);
  const bought = MainPlayerData.getNumCount(type + 1) - Math.min(0, free);
  return {
    free: Math.max(0, free),
    toBuy: Math.max(0, MainPlayerData.getPrivilege(buyRight) - bought),
    bought,
    price: free > 0 ? undefined : vipPrice(priceRight, bought),
  };
}

/** What is being done just now, by the `type` that counts it. */
const begun = new Map<number, unknown>();

/**
 * Does something that uses one of today's times, `what` of those that `type` counts. The server may count it only after
 * the reply: the client does until then, and begins nothing else meanwhile, which might cost what nobody was asked for.
 */
export async function useToday(type: number, what: unknown, act: () => Promise<Outcome>): Promise<Outcome> {
  if (begun.has(type) && begun.get(type) === what) return act();
  if (begun.has(type)) {
    toast('上一次还未完成，请稍候');
    return 'refused';
  }
  begun.set(type, what);
  // a time that is bought counts with the next number
  const used = () => MainPlayerData.getNumCount(type) + MainPlayerData.getNumCount(type + 1);
  const former = used();
  const outcome = await act();
  begun.delete(type);
  const { PlayerInfo } = MainPlayerData;
  const isUntold = PlayerInfo && used() === former;
  if (hasFailed(outcome) || outcome === 'repeated' || !isUntold) return outcome;
  const count = PlayerInfo.NumData.find(count => count.type === type);
  if (count) count.num++;
  else PlayerInfo.NumData.push(create(NumDataSchema, { type, num: 1 }));
  sendNotification(NotificationIDs.ID_UpdateHPPlayerInfoSync);
  return outcome;
}
