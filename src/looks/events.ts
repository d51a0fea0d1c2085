import { ConfigProxy } from '../config/ConfigProxy.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { ActivityService } from '../state/ActivityService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { inTurn, type Looks, open, openCity, prizes, tapTab, until } from './how.ts';

const openTasks = open(screenNotes.PanelTaskMediator.ID_OPENPANELTASKMEDIATOR);

/** A tab of the welfare window, by its place, once the server has told of it. */
const welfare = (tab: number, told: () => unknown) =>
  inTurn(open(IDs.ID_OpenPanelFuLi, tab), () => until(told));
const turntable = (type: number) => () => ActivityService.instance.data201[type];
const sevenDays = (event: number) =>
  inTurn(open(IDs.ID_OpenPanelSevenPanel, { type: event }), () =>
    until(() => ActivityService.instance.dataSeven[event]),
  );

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
} satisfies Looks;
