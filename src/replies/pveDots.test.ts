import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { BloodDungeonDataSchema } from '../../generated/protocol/BloodDungeon_pb.ts';
import { EndlessTowerInfoSchema } from '../../generated/protocol/EndlessTower_pb.ts';
import { VoyageItemSchema } from '../../generated/protocol/Voyage_pb.ts';
import { giveTables } from '../config/testing.ts';
import { clock } from '../platform/clock.ts';
import { myFacade, sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { setBloodDungeon } from '../state/bloodDungeon.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { newPlayer } from '../state/testing.ts';
import { RedDots } from './RedDots.ts';

const SERVERS = [RedType.RED_DAILY_FB, RedType.RED_TRIAL_TOWER_MOP, RedType.RED_ENDLESS_TOWER_AWARD, RedType.RED_VOYAGE];

beforeEach(() => {
  giveTables({
    dailyFb: [{ id: 101, type: 1 }],
    endlessTowerReachReward: [{ id: 1, floor: 5 }],
    bloodDungeon: [{ id: 10_001, group: 1 }],
    bloodDungeonGroup: [{ id: 1, star: '2', drop: '10000_1001_5' }],
    expedition: [{ id: 101, cost: '10000_1015_5' }],
  });
  newPlayer({ voyage: 5n });
  myFacade.instance.registerMediator(new RedDots());
  RedPointMgr.instance.point = new Set(SERVERS);
});

const lit = () => {
  clock.step();
  return SERVERS.filter(kind => RedPointMgr.instance.isRedPoint(kind));
};

test('free entries and sweeps keep their dots until the last is used', () => {
  const use = (used: number) => {
    MainPlayerData.json = { privilegeData: { 105: 2, 107: 2 } };
    MainPlayerData.PlayerInfo!.NumData = [1, 11].map(type => ({ type, num: used })) as never;
    sendNotification(NotificationIDs.ID_GetUpdateValue, { attrUpdateInfo: [] } as never);
    return lit().slice(0, 2);
  };
  expect(use(1)).toEqual(SERVERS.slice(0, 2));
  expect(use(2)).not.toContain(RedType.RED_DAILY_FB);
  expect(lit()).not.toContain(RedType.RED_TRIAL_TOWER_MOP);
});

test('a reward of the endless tower lights its dots until it is taken', () => {
  const take = (ingAwardId: number) => {
    MainPlayerData.endLessTowerInfo = create(EndlessTowerInfoSchema, { highTowerId: 7, ingAwardId });
    sendNotification(NotificationIDs.ID_InitEndlessTowerData);
    return [lit().includes(RedType.RED_ENDLESS_TOWER_AWARD), RedPointMgr.instance.isRedPoint(RedType.RED_ENDLESS_TOWER_FIGHT)];
  };
  expect([take(0), take(5)]).toEqual([
    [true, true],
    [false, false],
  ]);
});

test('errands light their dot as long as there is energy for one', () => {
  MainPlayerData.Bounties.ready = [create(VoyageItemSchema, { TaskId: 1, VoyageId: 101 })];
  const look = (energy: bigint) => {
    MainPlayerData.PlayerInfo!.voyage = energy;
    sendNotification(screenNotes.PanelExPeditionMediator.VOYAGELISTREADY, []);
    return lit().includes(RedType.RED_VOYAGE);
  };
  expect([look(5n), look(4n)]).toEqual([true, false]);
});

test.each([
  { remainTimes: 1, stars: [1], boxes: [], isLit: true },
  { remainTimes: 0, stars: [1, 2], boxes: [], isLit: true },
  { remainTimes: 0, stars: [1, 2], boxes: [2], isLit: false },
])('the bloodline road is lit by fights that are left, or by a box: %o', ({ remainTimes, stars, boxes, isLit }) => {
  const playerInfo = { remainTimes, nodes: [{ dupCid: 10_001, stars }], groups: [{ dupGroupCid: 1, boxes }] };
  setBloodDungeon(create(BloodDungeonDataSchema, { status: 1, playerInfo }));
  sendNotification(NotificationIDs.ID_BloodDungeoBOXUpdate);
  clock.step();
  expect(RedPointMgr.instance.isRedPoint(RedType.RED_BLOODFB)).toBe(isLit);
});
