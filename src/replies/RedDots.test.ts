import { create } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import { HPFundSchema, HPMonthCardInfoRetSchema } from '../../generated/protocol/Activity_pb.ts';
import { CardInfoSchema } from '../../generated/protocol/Card_pb.ts';
import { MainFbInfoSchema } from '../../generated/protocol/MainFb_pb.ts';
import { LineUpInfoSchema } from '../../generated/protocol/Player_pb.ts';
import { OPShopInfoRetSchema } from '../../generated/protocol/Shop_pb.ts';
import { HPTaskDataInfoSyncSchema } from '../../generated/protocol/Task_pb.ts';
import { giveTables } from '../config/testing.ts';
import { clock } from '../platform/clock.ts';
import { GlobalVas } from '../shell/GlobalVas.ts';
import { myFacade, sendNotification } from '../shell/myFacade.ts';
import { NotificationIDs } from '../shell/NotificationIDs.ts';
import { RedPointMgr } from '../shell/RedPointMgr.ts';
import { RedType } from '../shell/RedType.ts';
import { screenNotes } from '../shell/screenNotes.ts';
import { CardService } from '../state/CardService.ts';
import { EquipService } from '../state/EquipService.ts';
import { MainPlayerData } from '../state/MainPlayerData.ts';
import { ShopManager } from '../state/ShopManager.ts';
import { setup } from '../state/services.ts';
import { newPlayer, points, task } from '../state/testing.ts';
import { RedDots } from './RedDots.ts';

const lit = (dot: number) => {
  clock.step();
  return RedPointMgr.instance.isRedPoint(dot);
};

test('a login lights the dot of heroes who can be improved, also when his line-up comes last', () => {
  giveTables({ card: [{ id: 101, type: 2 }], equipment: [{ id: 40103, type: 1 }] });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  setup();
  myFacade.instance.registerMediator(new RedDots());
  EquipService.instance.UpdateEquipData({ ItemId: 40103, Count: 1 });
  CardService.instance.updateCardServer(create(CardInfoSchema, { Id: 'h1', DefId: 101 }));
  expect(lit(RedType.Red_Card_Has_Red)).toBe(false);
  const Index = GlobalVas.BattleNewType.MAIN_FB;
  MainPlayerData.LineUpInfo[Index] = create(LineUpInfoSchema, { Index, Roles: [{ Pos: 1, RoleId: 'h1' }] });
  sendNotification(NotificationIDs.ID_LoadNexPreResource);
  expect(lit(RedType.Red_Card_Has_Red)).toBe(true);
});

test('a reward of the main line lights its dot until it is taken, looked at once for many news', () => {
  giveTables({ mainFbReachReward: [{ id: 1, reached: 5 }] });
  myFacade.instance.registerMediator(new RedDots());
  const changed = vi.spyOn(RedPointMgr.instance, 'setRedPoint');
  const progress = (highFbId: number, ingAwardId: number) => {
    MainPlayerData.mainFBInfo = create(MainFbInfoSchema, { highFbId, ingAwardId });
    MainPlayerData.setMainFBRewardData();
    sendNotification(NotificationIDs.ID_InitMainFbInfo);
  };
  progress(4, 0);
  expect(lit(RedType.RED_MAIN_FB_AWARD)).toBe(false);
  progress(5, 0);
  progress(6, 0);
  expect(lit(RedType.RED_MAIN_FB_AWARD)).toBe(true);
  expect(changed).toHaveBeenCalledOnce();
  progress(6, 5);
  expect(lit(RedType.RED_MAIN_FB_AWARD)).toBe(false);
});

test('tasks and their boxes light a dot until the last of both is taken', () => {
  giveTables({ task: [{ id: 11 }], awardBase: [{ id: 10_001, type: 1, params: 25 }] });
  newPlayer();
  myFacade.instance.registerMediator(new RedDots());
  const isLit = (state: number, activeValue: number, boxes: number[]) => {
    task(11, 1, state);
    points(1, activeValue, boxes);
    sendNotification(screenNotes.PanelTaskMediator.TASKINFO, create(HPTaskDataInfoSyncSchema));
    return lit(RedType.RED_DAILYTASK);
  };
  expect([isLit(0, 10, []), isLit(1, 10, []), isLit(2, 25, []), isLit(2, 25, [10_001])]).toEqual([false, true, true, false]);
});

test('what the server lights goes out when nothing is left to take', () => {
  giveTables({
    exchangeType: [{ id: 4, refreshTimes: 2 }],
    activity302: [
      { id: 1, level: 10 },
      { id: 2, level: 99 },
    ],
  });
  newPlayer({ level: 10 });
  myFacade.instance.registerMediator(new RedDots());
  const shop = (ShopId: number, RefreshCount: number, LeftTimes = 1) =>
    ShopManager.Instance.onReceiveDropsInfo(create(OPShopInfoRetSchema, { ShopId, RefreshCount, ShopItems: [{ LeftTimes }] }));
  const card = (kind: number, IsTodayRewardGot: boolean) => {
    MainPlayerData.monthCards[kind] = create(HPMonthCardInfoRetSchema, { LeftDays: 3, IsTodayRewardGot });
    sendNotification(NotificationIDs.ID_HPMonthCardInfoRet, MainPlayerData.monthCards[kind]);
  };
  const fund = (isGotRewardId: number[]) => {
    MainPlayerData.fund = create(HPFundSchema, { isBuyId: true, isGotRewardId });
    sendNotification(NotificationIDs.ID_HPFundRet, MainPlayerData.fund);
  };
  const { RED_SHOP_1, RED_GOLD_SHOP, RED_MONTH_CARD, RED_FUND } = RedType;
  const news: [dot: number, news: () => void, isLit: boolean][] = [
    [RED_SHOP_1, () => shop(4, 1), true],
    [RED_SHOP_1, () => shop(4, 2), false],
    [RED_GOLD_SHOP, () => shop(51, 0, 0), false],
    [RED_MONTH_CARD, () => card(1, true), true],
    [RED_MONTH_CARD, () => card(2, true), false],
    [RED_FUND, () => fund([]), true],
    [RED_FUND, () => fund([1]), false],
  ];
  for (const [dot] of news) RedPointMgr.instance.setRedPoint(dot);
  for (const [i, [dot, tell, isLit]] of news.entries()) {
    tell();
    expect([i, lit(dot)]).toEqual([i, isLit]);
  }
});
