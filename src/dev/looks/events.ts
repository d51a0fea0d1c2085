/*
 * Shows the tasks, the welfare window and the activities for a limited time. Most windows here
 * fill from the server's answer, so a look opens its window, taps a tab if need be, and then waits
 * with `until` for the state that the answer fills. Data still held from an earlier look ends that
 * wait at once. Looks whose contents are given in the body don't wait for any.
 */
import { ConfigProxy } from '../../config/ConfigProxy.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { screenNotes } from '../../shell/screenNotes.ts';
import { ActivityService } from '../../state/ActivityService.ts';
import { eventGoals } from '../../state/limited.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { inTurn, type Looks, open, openCity, prizes, tapNamed, tapTab, until } from './how.ts';

/**
 * Opens on the window's own choice of tab; the looks for the week and the achievements tap places
 * 1 and 2, counted from 0, after it.
 */
const openTasks = open(screenNotes.PanelTaskMediator.ID_OPENPANELTASKMEDIATOR);

/** A tab of the welfare window, by its place, once the server has told of it. */
const welfare = (tab: number, told: () => unknown) =>
  inTurn(open(IDs.ID_OpenPanelFuLi, tab), () => until(told));
/**
 * Returns a function, so that `until` reads the data afresh at each try. Read here once, it would
 * stay undefined for good if the answer came later.
 */
const turntable = (type: number) => () => ActivityService.instance.data201[type];
/** A tab of the window for a limited time, by what its activity is called. */
const limited = (name: string, told: () => unknown) =>
  inTurn(
    open(IDs.ID_OpenPanelTimeActivity),
    inTurn(tapNamed('.tabs > *', name), () => until(told)),
  );
/**
 * The number serves twice, as the type the window opens with and as the key of the data awaited:
 * `sevenDays(2)` isn't satisfied by the data of event 1.
 */
const sevenDays = (event: number) =>
  inTurn(open(IDs.ID_OpenPanelSevenPanel, { type: event }), () =>
    until(() => ActivityService.instance.dataSeven[event]),
  );

/**
 * `type` also picks the list to wait for, while `awardBaseType` is just passed on: `race(54, 32)`
 * waits for `RankLists[54]`.
 */
const race = (type: number, awardBaseType: number) =>
  inTurn(open(IDs.ID_OpenPanelTimeActivityRank, { type, awardBaseType }), () =>
    until(() => MainPlayerData.RankLists[type]),
  );

/**
 * The conditions count by truth, which is why the goals are asked for their `length`: an empty
 * array is itself truthy and would end the wait too early. The names given to `limited` must be
 * part of the tab's text as shown, or the tap gives up with an error.
 */
export default {
  tasks: inTurn(openCity, openTasks),
  tasks_week: inTurn(openTasks, tapTab(1)),
  tasks_achievements: inTurn(openTasks, tapTab(2)),
  task_box: open(
    screenNotes.PanelTaskRewardMediator.ID_OpenPanelTaskReward,
    ConfigProxy.instance.getAwardBaseDataById(10_004)?.awards,
  ),
  welfare: welfare(0, () => MainPlayerData.signIn),
  welfare_turntable: welfare(1, turntable(1)),
  welfare_turntable_high: welfare(1.5, turntable(2)),
  welfare_packs: welfare(2, () => MainPlayerData.giftPacks[1]),
  welfare_paid: welfare(7, () => MainPlayerData.paidInAll),
  welfare_everyone: welfare(8, () => MainPlayerData.everyone),
  welfare_bags: welfare(9, () => MainPlayerData.luckyBags),
  seven_target: sevenDays(1),
  seven_journey: sevenDays(2),
  eight_days: inTurn(open(IDs.ID_OpenPanelEightLoginPanel), () => until(() => MainPlayerData.eightDays)),
  online_time: inTurn(open(IDs.ID_OpenPanelOnlineTimePanel), () => until(() => MainPlayerData.online)),
  first_recharge: inTurn(open(IDs.ID_OpenPanelNewFirstRechargeActivity), () =>
    until(() => MainPlayerData.firstPayment),
  ),
  turntable_result: open(IDs.ID_OpenPanelFuLiRewards, { type: 1, amount: 10, rewards: prizes(0, 7) }),
  tickets: open(IDs.ID_OpenPanelMyLuckyBagsTicket, [88, 89, 90, 91]),
  limited: limited('升级奖励', () => eventGoals(104).length),
  limited_heroes: limited('武将召集', () => eventGoals(105).length),
  limited_packs: limited('限时礼包', () => MainPlayerData.giftPacks[4]),
  limited_paid: limited('每日充值', () => MainPlayerData.paidToday),
  limited_exchange: limited('限时兑换', () => MainPlayerData.exchangeId),
  limited_light: limited('仙人指路', () => MainPlayerData.lightChase),
  limited_wish: limited('心愿招募', () => MainPlayerData.wish),
  limited_races: limited('开服冲榜', () => MainPlayerData.RankFirstData),
  limited_races_joined: limited('合服冲榜', () => MainPlayerData.raceLeaders),
  limited_new_server: limited('新服专享礼包', () => MainPlayerData.newServerPacks),
  limited_ranking: race(54, 32),
  limited_ranking_prizes: inTurn(race(8, 20), tapTab(1, '.Com_TimeAct_Win_Rank')),
  limited_light_shop: inTurn(open(IDs.ID_OpenActivityTimeShop, { type: 1 }), () =>
    until(() => MainPlayerData.lightPacks),
  ),
  limited_wish_odds: open(IDs.ID_Activity404DrawInfo, { type: 1 }),
  limited_wish_choice: open(IDs.ID_Activity404DrawInfo, { type: 2 }),
} satisfies Looks;
