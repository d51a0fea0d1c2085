import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { HPFundSchema, HPMonthCardInfoRetSchema } from '../../generated/protocol/Activity_pb.ts';
import { BloodDungeonDataSchema } from '../../generated/protocol/BloodDungeon_pb.ts';
import { CardInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { EndlessTowerInfoSchema } from '../../generated/protocol/EndlessTower_pb.ts';
import { MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import { LineUpInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { OPShopInfoRetSchema } from '../../generated/protocol/Shop_pb.ts';
import { VoyageItemSchema } from '../../generated/protocol/Voyage_pb.ts';
import { giveTables } from '../config/testing.ts';
import { clock } from '../platform/clock.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { ActivityService } from '../state/ActivityService.ts';
import { setBloodDungeon } from '../state/bloodDungeon.ts';
import { CardService } from '../state/CardService.ts';
import { EquipService } from '../state/EquipService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { give, newPlayer, points, task } from '../state/testing.ts';
import { RedDots } from './RedDots.ts';

const { instance: dots } = RedPointMgr;
const RUNNING = [101, 102, 103, 201, 202, 203, 208, 210, 302, 304, 305, 307, 309, 311, 312, 314];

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
    activity302: [
      { id: 1, level: 10 },
      { id: 2, level: 99 },
    ],
    activity208: [{ id: 1, param: '5' }],
    activity102: pack,
    activity210: pack,
    exchange: [{ id: 61011, price: '' }],
    exchangeType: [{ id: 4, refreshTimes: 2 }],
    card: [{ id: 101, type: 2 }],
    dailyFb: [{ id: 101, type: 1 }],
    equipment: [{ id: 40103, type: 1 }],
    mainFbReachReward: [{ id: 1, reached: 5 }],
    task: [{ id: 11 }],
    awardBase: [{ id: 10_001, type: 1, params: 25 }],
    endlessTowerReachReward: [{ id: 1, floor: 5 }],
    bloodDungeon: [{ id: 10_001, group: 1 }],
    bloodDungeonGroup: [{ id: 1, star: '2', drop: '10000_1001_5' }],
    planesBase: [{ id: 3009 }],
    expedition: [{ id: 101, cost: '10000_1015_5', cardNum: 1, star: 3 }],
  });
  newPlayer({ level: 10 });
  MainPlayerData.activityInfo = Object.fromEntries(RUNNING.map(id => [id, {} as never]));
  ActivityService.instance.onStart();
  ShopManager.Instance.Init();
  dots.clear();
  dots.rules = RedDots;
  look();
});

/** What stands in the player's data now has just been told. */
function look(): void {
  dots.renew();
  clock.step();
}
const isLit = (name: keyof typeof RedType) => {
  look();
  return dots.isRedPoint(RedType[name]);
};

const know = (told: Partial<Record<keyof typeof MainPlayerData, unknown>>) => void Object.assign(MainPlayerData, told);
const packs = (kind: number, left: number) => {
  MainPlayerData.giftPacks[kind] = { leftIdTimes: `1_${left}`, hasRewardId: [] } as never;
};
const wheels = (freeRefresh: number) => {
  for (const type of [1, 2]) ActivityService.instance.data201[type] = { freeRefresh, awardIds: [] } as never;
};
const days = (event: number, gotAwards: number[]) => {
  ActivityService.instance.dataSeven[event] = { days: 1, gotAwards } as never;
};
const shop = (ShopId: number, RefreshCount: number, LeftTimes = 1, Id = 0) =>
  ShopManager.Instance.onReceiveDropsInfo(create(OPShopInfoRetSchema, { ShopId, RefreshCount, ShopItems: [{ Id, LeftTimes }] }));
const goal = (state: number) => {
  MainPlayerData.eventGoals[1] = { taskId: 1, schedule: 5, state } as never;
};
const cards = (IsTodayRewardGot: boolean) => {
  for (const [kind, isGot] of [
    [1, true],
    [2, IsTodayRewardGot],
  ] as const)
    MainPlayerData.monthCards[kind] = create(HPMonthCardInfoRetSchema, { LeftDays: 3, IsTodayRewardGot: isGot });
};
const taken = (isTaken: boolean) => (isTaken ? [1] : []);

/** What the server tells who asks: when there is something to take, and when it is taken. */
const ASKED: [name: keyof typeof RedType, tell: (isTaken: boolean) => void][] = [
  ['RED_ACTIVITY_202', is => know({ signIn: { canGetReward: !is } })],
  ['RED_ACTIVITY_201', is => wheels(Number(is))],
  ['RED_ACTIVITY201_AWARD', is => wheels(Number(is))],
  ['RED_ACTIVITY_304', is => packs(2, Number(!is))],
  ['RED_ACTIVITY_305', is => packs(3, Number(!is))],
  ['RED_ACTIVITY_311', is => know({ paidDays: { rechargeDay: 1, getAwardIds: taken(is) } })],
  ['RED_ACTIVITY_312', is => know({ paidInAll: { rechargeValue: 6, getAwardIds: taken(is) } })],
  ['RED_ACTIVITY_309', is => know({ paidToday: { AccRechargeGold: 60, GotAwardCfgId: taken(is) } })],
  ['RED_ACTIVITY_203', is => shop(61, 0, Number(!is), 61011)],
  ['RED_ACTIVITY_208', is => goal(is ? 2 : 1)],
  ['RED_ACTIVITY_102', is => days(1, is ? [10401] : [])],
  ['RED_ACTIVITY_210', is => days(2, is ? [10401] : [])],
  ['RED_ACTIVITY_101', is => know({ eightDays: { ingDays: 1, gotAwardDays: Number(is) } })],
  ['RED_ACTIVITY_103', is => know({ online: { since: -60, taken: Number(is) } })],
  ['RED_ACTIVITY_313', is => know({ firstPayment: { rechargeNum: 6, awardIds: is ? [101] : [], fristRechargeData: [{ type: 1, day: 1 }] } })],
  ['RED_SHOP_1', is => shop(4, is ? 2 : 1)],
  ['RED_GOLD_SHOP', is => shop(51, 0, Number(!is))],
  ['RED_MONTH_CARD', cards],
  ['RED_FUND', is => know({ fund: create(HPFundSchema, { isBuyId: true, isGotRewardId: taken(is) }) })],
  ['RED_RED_PVP', is => know({ ArenaInfo: { Self: { SurplusChallengeTimes: Number(!is) } } })],
  ['RED_FRIEND_APPLY', is => know({ ApplyList: taken(!is) })],
  ['RED_FRIEND_GIVE', is => know({ FriendList: [{ SendGift: is }] })],
  ['RED_PLANES', is => know({ planesInfo: { ingPlanesId: 3009, endBoxState: Number(is) }, planesEnd: 1 })],
];

test.each(ASKED)('%s is lit while something waits, and by the server until the client has asked anew', (name, tell) => {
  const push = () => dots.getRedPointPushRedInfo({ redType: RedType[name] });
  const after = (act: () => void) => {
    act();
    return isLit(name);
  };
  expect([after(push), after(() => tell(false)), after(() => tell(true))]).toEqual([true, true, false]);
  // a new day: all that the client knows is of the former one
  expect([after(push), after(() => tell(true))]).toEqual([true, false]);
});

test('what is over leads nowhere, though a reward was left there', () => {
  for (const [, tell] of ASKED) tell(false);
  const lit = () => {
    look();
    return ASKED.map(([name]) => name).filter(name => dots.isRedPoint(RedType[name]));
  };
  expect(lit()).toEqual(ASKED.map(([name]) => name));
  MainPlayerData.activityInfo = {};
  MainPlayerData.planesEnd = 0;
  expect(lit()).toEqual(['RED_SHOP_1', 'RED_GOLD_SHOP', 'RED_RED_PVP', 'RED_FRIEND_APPLY', 'RED_FRIEND_GIVE']);
});

test('the dot of two month cards waits for news of both', () => {
  dots.getRedPoint({ redType: [RedType.RED_MONTH_CARD] });
  MainPlayerData.monthCards[1] = create(HPMonthCardInfoRetSchema, { LeftDays: 3, IsTodayRewardGot: true });
  expect(isLit('RED_MONTH_CARD')).toBe(true);
});

test('who can be improved is seen once, until it is another', () => {
  EquipService.instance.UpdateEquipData({ ItemId: 40103, Count: 1 });
  for (const Id of ['h1', 'h2']) CardService.instance.updateCardServer(create(CardInfoSchema, { Id, DefId: 101 }));
  expect(isLit('Red_Card_Has_Red')).toBe(false);
  const Index = GlobalVas.BattleNewType.MAIN_FB;
  const lineUp = (...ids: string[]) => {
    const Roles = ids.map((RoleId, i) => ({ Pos: i + 1, RoleId }));
    MainPlayerData.LineUpInfo[Index] = create(LineUpInfoSchema, { Index, Roles });
    return isLit('Red_Card_Has_Red');
  };
  expect(lineUp('h1')).toBe(true);
  dots.onClearRedPointByRedType(RedType.Red_Card_Has_Red);
  expect([lineUp('h1'), lineUp('h1', 'h2')]).toEqual([false, true]);
});

test('a reward of the main line lights its dot until it is taken', () => {
  const progress = (highFbId: number, ingAwardId: number) => {
    MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { highFbId, ingAwardId });
    MainPlayerData.setMainFBRewardData();
    return isLit('RED_MAIN_FB_AWARD');
  };
  expect([progress(4, 0), progress(5, 0), progress(6, 5)]).toEqual([false, true, false]);
});

test('tasks and their boxes light a dot until the last of both is taken', () => {
  const after = (state: number, activeValue: number, boxes: number[]) => {
    task(11, 1, state);
    points(1, activeValue, boxes);
    return isLit('RED_DAILYTASK');
  };
  expect([after(0, 10, []), after(1, 10, []), after(2, 25, []), after(2, 25, [10_001])]).toEqual([false, true, true, false]);
});

test('free entries and sweeps keep their dots until the last is used', () => {
  MainPlayerData.json = { privilegeData: { 105: 2, 107: 2 } };
  know({ trailTowerInfo: { highFbId: 3 } });
  const use = (num: number) => {
    MainPlayerData.PlayerInfo!.NumData = [1, 11].map(type => ({ type, num })) as never;
    return [isLit('RED_DAILY_FB'), isLit('RED_TRIAL_TOWER_MOP')];
  };
  expect([use(1), use(2)]).toEqual([
    [true, true],
    [false, false],
  ]);
});

const climb = (dayHighTowerId: number, ingAwardId: number) => {
  MainPlayerData.endLessTowerInfo = create(EndlessTowerInfoSchema, { dayHighTowerId, ingAwardId });
  MainPlayerData.setEndlessTowerRewardData();
};

test('a reward of the endless tower lights its dots until it is taken', () => {
  const take = (ingAwardId: number) => {
    climb(7, ingAwardId);
    return [isLit('RED_ENDLESS_TOWER_AWARD'), isLit('RED_ENDLESS_TOWER_FIGHT')];
  };
  expect([take(0), take(5)]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('what the server lights for the endless tower stays until the player has climbed or taken something', () => {
  const tell = (dayHighTowerId: number, ingAwardId: number) => {
    climb(dayHighTowerId, ingAwardId);
    return isLit('RED_ENDLESS_TOWER_AWARD');
  };
  const push = () => dots.getRedPointPushRedInfo({ redType: RedType.RED_ENDLESS_TOWER_AWARD });
  tell(2, 0);
  push();
  expect([tell(2, 0), tell(3, 0)]).toEqual([true, false]);
});

test('errands light a dot as long as there are energy and somebody for one, and another when a party is back', () => {
  const errand = (Endtime = 0) => create(VoyageItemSchema, { TaskId: 1, VoyageId: 101, Endtime });
  MainPlayerData.Bounties.ready = [errand()];
  const look = (energy: bigint) => {
    MainPlayerData.PlayerInfo!.voyage = energy;
    return isLit('RED_VOYAGE');
  };
  const nobody = look(5n);
  give({ heroes: { 7: { camp: 1, star: 3, type: 2 } } });
  expect([nobody, look(5n), look(4n)]).toEqual([false, true, false]);
  const leave = (Endtime: number) => {
    MainPlayerData.Bounties.running = [errand(Endtime)];
    return isLit('RED_VOYAGE_REWARD');
  };
  expect([leave(1e10), leave(-1)]).toEqual([false, true]);
});

test.each([
  { remainTimes: 1, stars: [1], boxes: [], lit: true },
  { remainTimes: 0, stars: [1, 2], boxes: [], lit: true },
  { remainTimes: 0, stars: [1, 2], boxes: [2], lit: false },
])('the bloodline road is lit by fights that are left, or by a box: %o', ({ remainTimes, stars, boxes, lit }) => {
  const playerInfo = { remainTimes, nodes: [{ dupCid: 10_001, stars }], groups: [{ dupGroupCid: 1, boxes }] };
  setBloodDungeon(create(BloodDungeonDataSchema, { status: 1, playerInfo }));
  expect(isLit('RED_BLOODFB')).toBe(lit);
});
