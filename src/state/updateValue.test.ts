import { create } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import { PlayerInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { giveTables } from '../config/testing.ts';
import { GuidLeaderManager } from '../shell/GuidLeaderManager.ts';
import { myFacade } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { SoundManager } from '../shell/SoundManager.ts';
import { MainPlayerData } from './MainPlayerData.ts';
import { UPDATETYPE } from './UPDATETYPE.ts';
import { updateValue } from './updateValue.ts';

const { ID_UpdateHPPlayerInfoSync, ID_UpdatePlayer, ID_UpdatePlayerLevel, ID_OpenPanelLevelUp } =
  NotificationIDs;
const mediator = new updateValue();
const sent = vi.spyOn(myFacade.instance, 'sendNotification');
const sound = vi.spyOn(SoundManager.Instance, 'playEffectByID').mockImplementation(() => {});

/** What is announced after these changes. */
function update(...changes: [kind: keyof typeof UPDATETYPE, value: string][]): string[] {
  sent.mockClear();
  const attrUpdateInfo = changes.map(([kind, value]) => ({ attrType: UPDATETYPE[kind], value }));
  myFacade.instance.sendNotification(NotificationIDs.ID_GetUpdateValue, { attrUpdateInfo });
  return sent.mock.calls.slice(1).map(([name]) => name);
}

myFacade.instance.registerMediator(mediator);
beforeEach(() => {
  giveTables({ playerLv: Array.from({ length: 200 }, (_, id) => ({ id })) });
  MainPlayerData.clear();
  MainPlayerData.PlayerInfo = create(PlayerInfoSchema, { level: 4, name: '甲', getVipAwardIds: [1] });
});

test('each change goes to its field and is announced, a broken one costs only itself', () => {
  const announced = update(
    ['COIN_UPDATE', '9007199254740'],
    ['VIPGIFTARR', '[1,2'],
    ['PLAYER_DATA', '{'],
    ['VIP_LEVEL_UPDATE', 'x'],
    ['KICK_TYPE', '1'],
    ['STARCOIN', '7'],
    ['UPDATENUMDATA', '[{"type":11,"num":2}]'],
    ['UPDATERIGHT', '{"102":10}'],
    ['PLAYER_DATA', '["A",1,120,3,"G",5000,0,0,42]'],
  );
  expect(announced).toEqual(Array(3).fill(ID_UpdateHPPlayerInfoSync));
  expect(MainPlayerData.PlayerInfo).toMatchObject({
    Coin: 9007199254740n,
    getVipAwardIds: [1],
    VipLevel: 0,
    expeditionBadge: 7,
    name: 'A',
    cardMaxCount: 120,
    buyCardGridNum: 3,
    guildName: 'G',
    combat: 5000n,
    guildID: 42,
  });
  expect(MainPlayerData.getNumCount(11)).toBe(2);
  expect(MainPlayerData.json!.privilegeData![102]).toBe(10);
});

test('a change before the first record of the player does nothing', () => {
  MainPlayerData.PlayerInfo = undefined;
  expect(update(['COIN_UPDATE', '5'], ['PALYER_LEVEL_UPDATE', '5'])).toEqual([]);
});

test.each([
  {
    to: 5,
    guided: false,
    announced: [ID_OpenPanelLevelUp, ID_UpdatePlayerLevel, ID_UpdatePlayer],
    sounds: 1,
  },
  { to: 5, guided: true, announced: [ID_UpdatePlayerLevel, ID_UpdatePlayer], sounds: 0 },
  { to: 6, guided: true, announced: [ID_OpenPanelLevelUp, ID_UpdatePlayerLevel, ID_UpdatePlayer], sounds: 1 },
  { to: 200, guided: false, announced: [ID_UpdatePlayerLevel, ID_UpdatePlayer], sounds: 1 },
  { to: 4, guided: false, announced: [ID_UpdatePlayer], sounds: 0 },
])('from level 4 to $to, guided: $guided', ({ to, guided, announced, sounds }) => {
  sound.mockClear();
  GuidLeaderManager.leading = guided;
  expect(update(['PALYER_LEVEL_UPDATE', String(to)])).toEqual(announced);
  expect([sound.mock.calls.length, MainPlayerData.oldLv, MainPlayerData.PlayerInfo!.level]).toEqual([
    sounds,
    4,
    to,
  ]);
});
