import { expect, test, vi } from 'vitest';
import type { MainFbInfo } from '../../generated/protocol/MainFb_pb.ts';
import { giveTables } from '../config/testing.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { getMonsterResName } from './getMonsterResName.ts';

test('an enemy has a name of the chapter that the player is in', () => {
  giveTables({
    mainFb: [{ id: 12, chapterId: 2 }],
    MonsterRes: [
      { id: 101, type: 2, name: '黄巾兵' },
      { id: 201, type: 1, name: '西凉兵' },
      { id: 202, type: 2, name: '飞熊军' },
      { id: 203, type: 2, name: '铁骑' },
    ],
  });
  expect(getMonsterResName(2)).toBeUndefined();
  MainPlayerData.mainFBInfo = { ingFbId: 12 } as MainFbInfo;
  vi.spyOn(Math, 'random').mockReturnValueOnce(0).mockReturnValueOnce(0.99);
  expect([getMonsterResName(2), getMonsterResName(2)]).toEqual(['飞熊军', '铁骑']);
});
