import { ConfigProxy } from '../config/ConfigProxy.ts';
import type { RowOf } from '../config/store.ts';
import { isBelow } from './locks.ts';
import { MainPlayerData } from './MainPlayerData.ts';

/** The windows of activities, by their own rows in the table `activity`. */
export const RECHARGE = 1;
export const WELFARE = 7;
export const LIMITED = 8;

/** The tabs of a window in their order, also those of activities that are closed now. */
export function activityTabsOf(window: number): RowOf<'activity'>[] {
  const ids = ConfigProxy.instance.getActivityDataByID(window)?.subType.split(',') ?? [];
  return ids.flatMap(id => ConfigProxy.instance.getActivityDataByID(id) ?? []);
}

/** Whether an activity runs; those without a number on the server always do. */
export const isActivityOpen = ({ activityId }: RowOf<'activity'>): boolean =>
  !activityId || activityId in MainPlayerData.activityInfo;

/** Whether the player has the level for the activities of a window. Who wants to pay may always do so. */
export function mayEnter(window: number): boolean {
  return window === RECHARGE || !isBelow(ConfigProxy.instance.getActivityDataByID(window)?.levelLimit ?? 0);
}
