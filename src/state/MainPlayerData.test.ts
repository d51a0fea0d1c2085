import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test } from 'vitest';
import { DailyFbInfoSchema } from '../../generated/protocol/DailyFb_pb.ts';
import { EndlessTowerInfoSchema } from '../../generated/protocol/EndlessTower_pb.ts';
import { MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { rowsOf } from '../config/store.ts';
import { giveTables } from '../config/testing.ts';
import { PlayerPool } from '../shell/PlayerPool.ts';
import { MainPlayerData } from './MainPlayerData.ts';

beforeEach(() => MainPlayerData.clear());

test('a logout leaves what belongs to the client and the device, and gives the fighters of every mode back', () => {
  const former = 'the former account';
  const store = MainPlayerData as Record<string, unknown>;
  const fields = Object.entries(Object.getOwnPropertyDescriptors(store))
    .filter(([, { get, value }]) => !get && typeof value !== 'function')
    .map(([name]) => name);
  const before = Object.fromEntries(fields.map(name => [name, store[name]]));
  let fighters = 0;
  for (const name of fields) {
    if (name.startsWith('fightPlayerArr')) {
      store[name] = [undefined, PlayerPool.pop('fighter', () => ({ init: () => fighters++ }))];
    } else store[name] = former;
  }
  MainPlayerData.clear();
  expect(fields.filter(name => store[name] === former)).toEqual([
    'VerVersion',
    'noticeVersion',
    'currentPlatform',
    'NoticeInfoList',
    'SerVerList',
    'Pvp_BattleRankInfo',
    'ArenaQuickBattle',
    'fightSpeed',
  ]);
  expect([fighters, PlayerPool._content.get('fighter')!.length]).toEqual([12, 12]);
  Object.assign(store, before);
});

test('rewards follow the progress: not reached 2, claimable 0, claimed 1', () => {
  const goals = [10, 20, 30, 31];
  giveTables({
    mainFbReachReward: goals.map((reached, id) => ({ id, reached })),
    endlessTowerReachReward: goals.map((floor, id) => ({ id, floor })),
  });
  const states = () =>
    [rowsOf('mainFbReachReward'), rowsOf('endlessTowerReachReward')].map(rows => rows.map(row => row.state));
  MainPlayerData.setMainFBRewardData();
  expect(states()[0]).toEqual([2, 2, 2, 2]);

  MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { highFbId: 30, ingAwardId: 20 });
  MainPlayerData.setMainFBRewardData();
  // a new day has begun: what was taken stays so, what was only reached must be reached again
  const day = { highTowerId: 31, dayHighTowerId: 20, ingAwardId: 10 };
  MainPlayerData.endLessTowerInfo = create(EndlessTowerInfoSchema, day);
  MainPlayerData.setEndlessTowerRewardData();
  expect(states()).toEqual([
    [1, 1, 0, 2],
    [1, 0, 2, 2],
  ]);
  MainPlayerData.clear();
  expect(states()).toEqual([Array(4).fill(2), Array(4).fill(2)]);
});

test('daily stages: cleared 2, to fight 1, locked 3; a dungeon never entered waits at its first', () => {
  giveTables({ dailyFb: [101, 102, 103, 104, 201, 202].map(id => ({ id, type: Math.floor(id / 100) })) });
  const at = { dailyFbType: 1, dailyFbId: 103, highFbId: 102 };
  MainPlayerData.DailyFbInfo = [create(DailyFbInfoSchema, at)];
  MainPlayerData.setDailyFBData();
  expect(rowsOf('dailyFb').map(row => row.state)).toEqual([2, 2, 1, 3, 1, 3]);
});

test.each(['{"privi', ''])(
  "a text %j in the player's record keeps the record, and what the text held before",
  json => {
    const texts = { json: '{"privilegeData":{"102":5}}', jsonExt: '{}' };
    MainPlayerData.setPlayerInfo(create(PlayerInfoSchema, { level: 3, ...texts }));
    MainPlayerData.setPlayerInfo(create(PlayerInfoSchema, { level: 4, json, jsonExt: '{"a":1}' }));
    expect(MainPlayerData).toMatchObject({
      PlayerInfo: { level: 4 },
      json: { privilegeData: { 102: 5 } },
      jsonExt: { a: 1 },
    });
  },
);
