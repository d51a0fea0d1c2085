/*
 * Answers questions about the activities, mostly by reading one table for each. Where several
 * activities share a form, a kind or an activity's number picks the table first and the row is
 * sought in it afterwards. Some lookups fall back to common rows when there are none for the case
 * asked.
 */
import { find, type RowOf, rowsOf } from '../store.ts';
import { all, byId, firstWhere, type Id, where } from './lookup.ts';

/** The tables of the same form that a kind of activity chooses from. */
const sevenDays = (kind: number) => rowsOf(kind === 1 ? 'activity102' : 'activity210');
/**
 * Only 109 has its own branch; every other kind reads `activity112`.
 */
const timeRanks = (kind: number) => rowsOf(kind === 109 ? 'activity109' : 'activity112');
/** The activities that reward goals, each with a table of them. */
export const GOAL_EVENTS = [104, 105, 204, 205, 206, 207, 208, 209] as const;
/**
 * Builds the table names from the list above, so a number added there needs a table of that name
 * to pass the type check.
 */
export type Goals = `activity${(typeof GOAL_EVENTS)[number]}`;

/**
 * Shared by both steps of `getMonthCardDataByWindowId`: a platform's own offers and the common
 * ones under platform 0.
 */
const offersFor = where('activity307', 'platform');
const fundOf = firstWhere('activity302', 'type');

export const events = {
  getActivityDataByID: byId('activity'),
  getAllActivityData: all('activity'),

  getEightLoginDataById: byId('activity101'),
  getAllEightLoginData: all('activity101'),
  /** an id begins with its day */
  getActivitySevenTaskDataByDay: (kind: number, day: number) =>
    sevenDays(kind).filter(({ id }) => String(id).startsWith(String(day))),
  // Ids may come as texts and are turned into numbers for the comparison; the kind must match as a
  // number.
  getActivitySevenTaskDataById: (kind: number, id: Id) => sevenDays(kind).find(row => row.id === Number(id)),
  getOnLineTimeDataById: byId('activity103'),
  getAllonLineTimeData: all('activity103'),
  getActivityLevelUpRewardsData: all('activity104'),
  getActivitySummonRewardsData: all('activity105'),
  // The number is looked up in `GOAL_EVENTS` instead of being put straight into a table name. So
  // "104" and 104 both lead to `activity104`, while 999 gives an empty list and asks for no table.
  getActivityRewardByKey(activity: Id): RowOf<Goals>[] {
    const known = GOAL_EVENTS.find(id => id === Number(activity));
    return known ? rowsOf(`activity${known}`) : [];
  },
  getActivityLimitTimeGiftData: all('activity106'),
  getActivityTimeRankCfgs: timeRanks,
  // The first row of that type, or undefined when the chosen table has none.
  getActivityTimeRankCfg: (kind: number, type: number) => timeRanks(kind).find(row => row.type === type),
  getActivity111Data: all('activity111'),

  getActivityTurntableDataById: byId('activity201'),
  getActivitySignDataByMonth: where('activity202', 'month'),
  getActivityLimitedTimeExchangeDataById: byId('activity203'),
  getActivity212DataCfg: all('activity212'),

  getActivityFundDataArr: all('activity302'),
  // No type means type 0. If no row has the type, the row with id 1 stands in: type 9 in a table
  // of types 4 and 0 gives that row.
  getActivityFundDataByType: (type?: number) => fundOf(type || 0) ?? find('activity302', 1),
  getActivityDailyGiftDataArr: all('activity303'),
  getActivityWeeklyGiftDataArr: all('activity304'),
  getActivityMonthlyGiftDataArr: all('activity305'),
  getMonthCardDataById: where('activity307', 'id'),
  /** a platform without offers of its own has the common ones */
  getMonthCardDataByWindowId(platform: number): RowOf<'activity307'>[] {
    // With offers for the platforms 0 and 2, platform 2 gets only its own and platform 3 those of
    // platform 0; the two are never mixed.
    const own = offersFor(platform);
    return own.length ? own : offersFor(0);
  },
  getActivityCumulativeRechargeDataArr: all('activity309'),
  getActivityAccumulatedDaysGiftData: all('activity311'),
  getActivityAccumulatedRechargeGiftData: all('activity312'),
  // Reads the single row with id 1, so callers get a record and not a list.
  getActivityFristRechargeData: () => find('activityFirstRecharge', 1),
  getNewFirstRechargeByType: where('activity314', 'type'),
  getNewFirstRechargeByID: byId('activity314'),
  getActivity316BaseById: byId('activity316Base'),
  getActivity316Gift: all('activity316Gift'),
  getActivity316GiftById: byId('activity316Gift'),

  getActivity403Cfg: all('activity403'),
  getActivity403ById: byId('activity403'),
  // Here too the row with id 1 is the one that counts; further rows would not be seen.
  getActivity403Base: () => find('activity403Base', 1),
  getActivity403GiftById: byId('activity403Gift'),
  getActivity404BaseById: byId('activity404Base'),
  getActivity404Draw: all('activity404Draw'),
  getActivity404DrawById: byId('activity404Draw'),
  getActivity404GiftById: byId('activity404Gift'),
  getActivity404GiftByStageId: where('activity404Gift', 'stageId'),
  getActivity404Pick: all('activity404Pick'),
  getActivity404PickById: byId('activity404Pick'),
};
