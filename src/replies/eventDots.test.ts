import { beforeEach, expect, test } from 'vitest';
import { giveTables } from '../config/testing.ts';
import { clock } from '../platform/clock.ts';
import { myFacade, sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { ActivityService } from '../state/ActivityService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { newPlayer } from '../state/testing.ts';
import { RedDots } from './RedDots.ts';

beforeEach(() => {
  const free = [{ id: 1, price: 0, limit: 1 }];
  const pack = [{ id: 10401, type: 0, cost: '10000_1001_0' }];
  giveTables({
    activity101: [{ id: 1 }, { id: 2 }],
    activity103: [{ id: 1, time: 60 }],
    activity304: free,
    activity305: free,
    activity311: [{ id: 1, param: 1 }],
    activity312: [{ id: 1, param: 6 }],
    activity314: [{ id: 101, type: 1, day: 1, minRmb: 6 }],
    activity309: [{ id: 1, sum: 60 }],
    exchange: [{ id: 61011, price: '' }],
    activity208: [{ id: 1, param: '5' }],
    activity102: pack,
    activity210: pack,
  });
  newPlayer();
  ActivityService.instance.onStart();
  myFacade.instance.registerMediator(new RedDots());
});

const packs = (kind: number, left: number) => {
  MainPlayerData.giftPacks[kind] = { leftIdTimes: `1_${left}`, hasRewardId: [] } as never;
};
const wheels = (freeRefresh: number) => {
  for (const type of [1, 2]) ActivityService.instance.data201[type] = { freeRefresh, awardIds: [] } as never;
};
const days = (event: number, gotAwards: number[]) => {
  ActivityService.instance.dataSeven[event] = { days: 1, gotAwards } as never;
};
const taken = (isTaken: boolean) => (isTaken ? [1] : []);

const exchange = (LeftTimes: number) => {
  ShopManager.Instance.shops[61] = { ShopItems: [{ Id: 61011, LeftTimes }] } as never;
};
const goal = (state: number) => {
  MainPlayerData.eventGoals[1] = { taskId: 1, schedule: 5, state } as never;
};

/** What the server has told when there is something to take, and when it is taken. */
const KINDS: [name: keyof typeof RedType, news: string, tell: (isTaken: boolean) => void][] = [
  ['RED_ACTIVITY_202', IDs.ID_InitSignData, is => Object.assign(MainPlayerData, { signIn: { canGetReward: !is } })],
  ['RED_ACTIVITY_201', IDs.ID_HPGetActivity201InfoRet, is => wheels(Number(is))],
  ['RED_ACTIVITY201_AWARD', IDs.ID_HPGetActivity201InfoRet, is => wheels(Number(is))],
  ['RED_ACTIVITY_304', IDs.ID_HPSuperGifts, is => packs(2, Number(!is))],
  ['RED_ACTIVITY_305', IDs.ID_HPSuperGifts, is => packs(3, Number(!is))],
  ['RED_ACTIVITY_311', IDs.ID_HPGetRechargeDayInfoRet, is => Object.assign(MainPlayerData, { paidDays: { rechargeDay: 1, getAwardIds: taken(is) } })],
  [
    'RED_ACTIVITY_312',
    IDs.ID_HPGetRechargeValueInfoRet,
    is => Object.assign(MainPlayerData, { paidInAll: { rechargeValue: 6, getAwardIds: taken(is) } }),
  ],
  [
    'RED_ACTIVITY_309',
    IDs.ID_HPAccRechargeInfoRet,
    is => Object.assign(MainPlayerData, { paidToday: { AccRechargeGold: 60, GotAwardCfgId: taken(is) } }),
  ],
  ['RED_ACTIVITY_203', IDs.ID_GetLimitTimeExchangeShopItem, is => exchange(Number(!is))],
  ['RED_ACTIVITY_208', screenNotes.PanelTaskMediator.TASKINFO, is => goal(is ? 2 : 1)],
  ['RED_ACTIVITY_102', IDs.ID_HPSevenDayInfo, is => days(1, is ? [10401] : [])],
  ['RED_ACTIVITY_210', IDs.ID_HPSevenDayInfo, is => days(2, is ? [10401] : [])],
  ['RED_ACTIVITY_101', IDs.ID_InitEightLoginData, is => Object.assign(MainPlayerData, { eightDays: { ingDays: 1, gotAwardDays: Number(is) } })],
  ['RED_ACTIVITY_103', IDs.ID_InitOnlineTimeData, is => Object.assign(MainPlayerData, { online: { since: -60, taken: Number(is) } })],
  [
    'RED_ACTIVITY_313',
    IDs.ID_Activity314Ret,
    is => {
      const fristRechargeData = [{ type: 1, day: 1 }];
      Object.assign(MainPlayerData, {
        firstPayment: { rechargeNum: 6, awardIds: is ? [101] : [], fristRechargeData },
      });
    },
  ],
];

test.each(KINDS)('%s stays lit until all is taken', (name, news, tell) => {
  RedPointMgr.instance.point = new Set([RedType[name]]);
  const lit = (isTaken: boolean) => {
    tell(isTaken);
    sendNotification(news);
    clock.step();
    return RedPointMgr.instance.isRedPoint(RedType[name]);
  };
  expect([lit(false), lit(true)]).toEqual([true, false]);
});
