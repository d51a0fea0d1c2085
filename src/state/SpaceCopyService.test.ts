import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { beforeEach, expect, test, vi } from 'vitest';
import {
  BraidChallengeMonsterResSchema,
  BraidDataSchema,
  BraidSupplyUseResSchema,
  BraidTriggerEventResSchema,
} from '../../generated/protocol/Braid_pb.ts';
import { giveTables } from '../config/testing.ts';
import { GamePrecedure } from '../net/GamePrecedure.ts';
import { watch } from '../net/testing.ts';
import { TipManager } from '../shell/TipManager.ts';
import { ServiceManager } from './ServiceManager.ts';
import { SpaceCopyService } from './SpaceCopyService.ts';

let service: SpaceCopyService;
let sent: unknown[];

beforeEach(() => {
  giveTables({
    braidPass: [
      { id: 1, monster: '11,12,13,14,15' },
      { id: 2, monster: '21,22' },
    ],
    braidReward: [
      { id: 1, monsterNum: 5 },
      { id: 2, monsterNum: 10 },
    ],
  });
  ServiceManager.add([SpaceCopyService]);
  service = SpaceCopyService.instance;
  sent = watch();
  sent.push(vi.spyOn(TipManager.Instance, 'ShowFixTip').mockImplementation(text => void sent.push(text)));
  sent.length = 0;
});

const data = (more: MessageInitShape<typeof BraidDataSchema>) => create(BraidDataSchema, more);
const monster = (hp: number) => [{ defId: 9, hp, maxHp: 100 }];

test.each([
  ['one that lives', 1, 13, 50, [0, 0, 1, 2, 2], [], ['BRAID_NEXT_MONSTER_C']],
  // it is on its way already
  ['one that has fallen', 1, 13, 0, [0, 0, 0, 2, 2], ['BRAID_NEXT_MONSTER_C'], []],
  ["a floor's last", 1, 15, 0, [0, 0, 0, 0, 0], [], ['BRAID_NEXT_MONSTER_C']],
  ['the last of all', 2, 22, 0, [0, 0], [], ['您已打通所有关卡']],
])('before %s', (_, copyId, monsterId, hp, states, byItself, onTap) => {
  service.updateData(data({ copyId, monsterId, monsters: monster(hp) }));
  expect(service.getMonsterData(copyId).map(({ state }) => state)).toEqual(states);
  expect(sent.splice(0)).toEqual([...byItself, 'ID_SpaceCopyDataUpdate']);
  service.onSendNextData();
  expect(sent).toEqual(onTap);
});

test('what waits on a floor ends with it, not with a monster', () => {
  const questionItems = [{ monsterId: 11, questionId: 7 }];
  const treasureItems = [{ monsterId: 11, treasureId: 3 }];
  service.updateData(data({ copyId: 1, monsterId: 12, questionItems, treasureItems }));
  service.onSendNextData();
  expect(service.eventMap).toEqual({ 11: { treasure: 3 } });
  service.monsterId = 15;
  service.onSendNextData();
  expect(service.eventMap).toEqual({});
});

test('a gain is told at once, but after a fight only by the screen that comes back', () => {
  const gain = create(BraidTriggerEventResSchema, { braidObtainSupply: { supplyId: 2, count: 3 } });
  const result = create(BraidChallengeMonsterResSchema, { monsters: monster(5) });
  service.getChallengeData(result);
  service.onGetEventRes(gain);
  const poisonEffect = { targetType: 2, data: result };
  service.get_useItem(create(BraidSupplyUseResSchema, { supplyId: 2, count: 1, poisonEffect }));
  service.onGetEventRes(gain);
  expect(service.itemEvent).toEqual({ monsterId: 0, supplyId: 2, count: 3, total: 2 });
  expect(sent).toEqual(['ID_SpaceCopyDataUpdate', 'ID_SpaceCopyDataUpdate', 'ID_SpaceCopyDataSupplyUpdate']);
});

test('rewards and dots follow the kills and the team; a new dungeon forgets them', () => {
  vi.spyOn(GamePrecedure.Instance, 'GetServerTime').mockReturnValue(1000);
  const red = () => [service.checkOpen(), service.checekReward()];
  const told = { soldiers: monster(0), remainResetTime: 60 };
  service.updateData(data({ ...told, achieveRewardInfos: [{ rewardId: 1, status: 0 }] }));
  expect([service.getNextTarget(), ...red()]).toEqual([5, 1060, true]);
  service.updateData(data({ ...told, achieveRewardInfos: [{ rewardId: 1, status: 1 }] }));
  expect([service.getNextTarget(), ...red()]).toEqual([10, 1060, false]);
  service.onSendData();
  expect(service.getSoldiersData()).toHaveLength(1);
  vi.mocked(GamePrecedure.Instance.GetServerTime).mockReturnValue(1060);
  service.onSendData();
  expect([service.getNextTarget(), ...red()]).toEqual([5, true, false]);
});

test('a round that begins while he looks on keeps nothing of the former one', () => {
  const supplyStoreData = [{ supplyId: 1, count: 2 }];
  service.onGetData(data({ soldiers: monster(9), supplyStoreData }));
  expect(service.supplyStoreData).toEqual({ 1: 2 });
  service.onGetData(data({}));
  expect(service.supplyStoreData).toEqual({});
});
