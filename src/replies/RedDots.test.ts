import { create } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import { giveTables } from '../config/testing.ts';
import { clock } from '../platform/clock.ts';
import { myFacade, sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { RedDots } from './RedDots.ts';

test('a reward of the main line lights its dot until it is taken, looked at once for many news', () => {
  giveTables({ mainFbReachReward: [{ id: 1, reached: 5 }] });
  myFacade.instance.registerMediator(new RedDots());
  const changed = vi.spyOn(RedPointMgr.instance, 'setRedPoint');
  const progress = (highFbId: number, ingAwardId: number) => {
    MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { highFbId, ingAwardId });
    MainPlayerData.setMainFBRewardData();
    sendNotification(NotificationIDs.ID_InitMainFbInfo);
  };
  const lit = () => {
    clock.step();
    return RedPointMgr.instance.isRedPoint(RedType.RED_MAIN_FB_AWARD);
  };
  progress(4, 0);
  expect(lit()).toBe(false);
  progress(5, 0);
  progress(6, 0);
  expect(lit()).toBe(true);
  expect(changed).toHaveBeenCalledOnce();
  progress(6, 5);
  expect(lit()).toBe(false);
});
