import { create, type MessageInitShape } from '@bufbuild/protobuf';
import { expect, test, vi } from 'vitest';
import {
  BraidAnswerResSchema,
  BraidDataSchema,
  BraidSetFormationResSchema,
  BraidSupplyUseResSchema,
} from '../../../generated/protocol/Braid_pb.ts';
import { code } from '../../net/code.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import type { LayoutName } from '../../platform/ui/component.ts';
import type { BaseMediator } from '../../shell/BaseMediator.ts';
import { GlobalVas } from '../../shell/GlobalVas.ts';
import { myFacade } from '../../shell/myFacade.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { TipManager } from '../../shell/TipManager.ts';
import { underWay } from '../../shell/underWay.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { SpaceCopyService } from '../../state/SpaceCopyService.ts';
import { prepare, tell } from '../testing.ts';
import { PanelSpaceCopyAnswerMediator } from './PanelSpaceCopyAnswerMediator.ts';
import { PanelSpaceCopyChooseMediator } from './PanelSpaceCopyChooseMediator.ts';
import { PanelSpaceCopyMainMediator } from './PanelSpaceCopyMainMediator.ts';
import { PanelSpaceCopyPassRewardMediator } from './PanelSpaceCopyPassRewardMediator.ts';
import { PanelSpaceCopyShopMediator } from './PanelSpaceCopyShopMediator.ts';
import { PanelSpaceCopyUseItemMediator } from './PanelSpaceCopyUseItemMediator.ts';

const GUARDS = [11, 12, 13, 14, 15];
const sent = prepare({
  layouts: ['Panel_SpaceCopy'],
  tables: {
    braidPass: [{ id: 1, monster: GUARDS.join() }],
    braidReward: [{ id: 1, monsterNum: 5 }],
    braidEvent: [2, 3, 4].map(id => ({ id, limitNum: 2 })),
    braidAnswer: [{ id: 7, question: '何处屯粮？', answer: '白马,乌巢', collection: 2 }],
    unit: GUARDS.map(id => ({ id, monster: `${id}00` })),
    monsters: GUARDS.map(id => ({ id: 100 * id, name: `守卫${id}`, level: 9, camp: 1, type: 1, star: 2 })),
    card: [{ id: 9, name: '赵云', camp: 2, type: 1 }],
  },
});

const soldier = (seqId: number, hp: number) => ({
  seqId,
  defId: 9,
  lv: 1,
  star: 1,
  hp,
  maxHp: 100,
  power: 0,
});

/** The climb as the server tells it; the window is open. */
async function climb(data: MessageInitShape<typeof BraidDataSchema>) {
  SpaceCopyService.instance.updateData(
    create(BraidDataSchema, {
      copyId: 1,
      monsterId: 13,
      monsters: [soldier(1, 40)],
      soldiers: [soldier(4, 0), soldier(2, 70), soldier(9, 100)],
      remainResetTime: 60,
      ...data,
    }),
  );
  const ui = await tell(new PanelSpaceCopyMainMediator(), IDs.ID_OpenPanelSpaceCopyView);
  sent.length = 0;
  return ui;
}

test('the first who lives fights; a fallen one cannot be chosen, and who was chosen stays so after a new squad', async () => {
  const ui = await climb({});
  const guard = (place: number) => {
    underWay.forget();
    ui.m_guards.row(place)!.el.click();
  };
  guard(2);
  ui.m_soldiers.row(0)!.el.click();
  guard(2);
  ui.m_soldiers.row(2)!.el.click();
  guard(2);
  SpaceCopyService.instance.soldiers = [soldier(9, 50), soldier(2, 70)] as never;
  guard(2);
  // one ahead, and a fallen one with whom nothing waits
  guard(3);
  guard(0);
  expect(sent).toEqual([2, 2, 9, 9].map(seqId => ['BRAID_CHALLENGE_C', { seqId }]));
});

test.each([
  [2, ['BRAID_DATA_C']],
  // the server tells no time: there is no end
  [0, []],
])('a round of %i more seconds ends under the eyes of the player', async (remainResetTime, asked) => {
  await climb({ remainResetTime });
  const { Instance } = GamePrecedure;
  Instance.SetSetverTime(Instance.GetServerTime() + 3);
  clock.step(1000);
  expect(sent).toEqual(asked);
});

test('no question, potion, merchant or reward outlives its round', async () => {
  await climb({});
  const windows: [BaseMediator<LayoutName, unknown>, opens: string, body?: unknown][] = [
    [new PanelSpaceCopyMainMediator(), IDs.ID_OpenPanelSpaceCopyView],
    [new PanelSpaceCopyAnswerMediator(), IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: 7 }],
    [new PanelSpaceCopyUseItemMediator(), IDs.ID_OpenPanelSpaceCopyUseView, 1],
    [new PanelSpaceCopyShopMediator(), IDs.ID_OpenPanelSpaceCopyShopView],
    [new PanelSpaceCopyPassRewardMediator(), IDs.ID_OpenPanelSpaceCopyRewardView],
  ];
  const screens = windows.map(([screen]) => screen);
  vi.spyOn(myFacade.instance, 'retrieveMediator').mockImplementation(
    name => screens.find(({ uiName }) => uiName === name) as never,
  );
  const areOpen = () => screens.map(({ isOpen }) => isOpen);
  for (const [screen, opens, body] of windows) await tell(screen, opens, body);
  expect(areOpen()).toEqual(screens.map(() => true));
  await tell(new PanelSpaceCopyChooseMediator(), IDs.ID_OpenPanelSpaceCopyChooseView);
  expect(areOpen()).toEqual(screens.map(() => false));
});

test.each([
  ['past midnight hears when the new round ends', 0, ['BRAID_DATA_C']],
  ['in time knows that', 60, []],
])('who chooses his squad %s', async (_, remainResetTime, asked) => {
  await climb({ remainResetTime });
  SpaceCopyService.instance.onGetSquad(create(BraidSetFormationResSchema, {}));
  expect(sent).toEqual(['ID_OpenPanelSpaceCopyView', ...asked]);
});

test('what waits where a guard fell is taken by a tap; the way up opens behind the commander', async () => {
  const ui = await climb({
    questionItems: [{ monsterId: 11, questionId: 7 }],
    treasureItems: [{ monsterId: 12, treasureId: 1 }],
  });
  ui.m_guards.row(0)!.el.click();
  ui.m_guards.row(1)!.el.click();
  expect(sent.filter(one => !`${one}`.includes('DataUpdate'))).toEqual([
    ['ID_OpenPanelSpaceCopyAnswerView', { questionId: 7, monsterId: 11 }],
    ['BRAID_DRAW_TREASURE_BOX_C', { monsterId: 12 }],
  ]);
  expect([ui.m_boss.m_state.selectedIndex, ui.m_btn_next.hidden]).toEqual([2, true]);
  const after = await climb({ monsterId: 15, monsters: [soldier(1, 0)] });
  expect([after.m_boss.m_state.selectedIndex, after.m_btn_next.hidden]).toEqual([0, false]);
});

test.each([
  ['nobody is left', 1, { soldiers: [soldier(1, 0)] }, '选择你要操作的对象'],
  [
    'it was used as often as it may',
    1,
    { supplyUseData: [{ supplyId: 1, count: 2 }] },
    '本轮无法再使用该药剂',
  ],
  ['there is none', 1, { supplyStoreData: [{ supplyId: 1, count: 0 }] }, '药剂不足'],
  ['he is well', 1, { soldiers: [soldier(1, 100)] }, '当前生命已满'],
  ['the guard has fallen', 3, { monsterId: 15, monsters: [soldier(1, 0)] }, '当前目标已阵亡'],
  ['he needs it', 1, {}, undefined],
])('a potion, when %s', async (_, potion, data, refusal) => {
  await climb({ supplyStoreData: [1, 3].map(supplyId => ({ supplyId, count: 1 })), ...data });
  const ui = await tell(new PanelSpaceCopyUseItemMediator(), IDs.ID_OpenPanelSpaceCopyUseView, potion);
  sent.length = 0;
  const tip = vi.spyOn(TipManager.Instance, 'ShowFixTip').mockReturnValue();
  ui.m_btn_use.click();
  const frame = ['BRAID_USE_SUPPLY_C', { supplyId: 1, targetType: 1, seqId: 2 }];
  expect(sent).toEqual(refusal ? [] : [frame]);
  expect(tip.mock.calls).toEqual(refusal ? [[refusal]] : []);
});

test('a question has one answer, whatever is tapped until the verdict', async () => {
  const screen = new PanelSpaceCopyAnswerMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: 7, monsterId: 11 });
  sent.length = 0;
  ui.m_answers.row(1)!.m_btn.click();
  ui.m_answers.row(0)!.m_btn.click();
  expect(sent.filter(one => `${one}`.startsWith('BRAID'))).toEqual([
    ['BRAID_ANSWER_C', { monsterId: 11, answerId: 2 }],
  ]);
  await tell(screen, IDs.ID_SpaceCopyDataAnswerRes, create(BraidAnswerResSchema, { rewardInfo: {} }));
  expect(ui.m_result.textContent).toBe('恭喜你，答对了！');
  // the verdict may come when he has gone on to the next question
  await tell(screen, IDs.ID_OpenPanelSpaceCopyAnswerView, { questionId: 7, monsterId: 12 });
  await tell(screen, IDs.ID_SpaceCopyDataAnswerRes, create(BraidAnswerResSchema, { rewardInfo: {} }));
  expect(ui.m_page.selectedIndex).toBe(0);
});

test('a merchant is there once the server says so', async () => {
  const ui = await climb({ supplyStoreData: [{ supplyId: 4, count: 1 }] });
  ui.m_supplies.row(2)!.el.click();
  expect(sent.splice(0)).toEqual([['BRAID_USE_SUPPLY_C', { supplyId: 4 }]]);
  SpaceCopyService.instance.get_useItem(create(BraidSupplyUseResSchema, { supplyId: 4, count: 1 }));
  expect(sent).toContain('ID_OpenPanelSpaceCopyShopView');
});

test('a merchant who could not sell is there for whoever comes back to the camps, and only there: he is paid for with a visit', async () => {
  let isInCamp = true;
  vi.spyOn(myFacade.instance, 'retrieveMediator').mockImplementation(() => ({ isOpen: isInCamp }) as never);
  const screen = new PanelSpaceCopyShopMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelSpaceCopyShopView);
  const bought = () => sent.filter(one => `${one}`.startsWith('SHOP_C')).length;
  const sell = (LeftTimes: number) => {
    const offer = { Id: 5, BuyPrice: { ItemType: 10_000, ItemId: 1001, ItemCount: 50 }, LeftTimes };
    return tell(screen, IDs.ID_SpaceCopyDataShopRes, { ShopItems: [offer] } as never);
  };
  const buy = () => {
    sent.length = 0;
    ui.m_btn_buy.click();
  };
  const refuse = () => screen.handleNotification({ name: IDs.ID_Refused, body: code.SHOP_C });

  await sell(1);
  buy();
  // without the money nobody asks him
  expect([screen.isOpen, bought()]).toEqual([true, 0]);
  MainPlayerData.PlayerInfo!.Gold = 50n;
  buy();
  expect([screen.isOpen, GlobalVas.isWaiting, bought()]).toEqual([false, true, 1]);
  refuse();
  expect(screen.isOpen).toBe(true);

  await sell(1);
  buy();
  isInCamp = false;
  refuse();
  expect(screen.isOpen).toBe(false);
  isInCamp = true;
  await tell(screen, IDs.ID_OpenPanelSpaceCopyView);
  expect(screen.isOpen).toBe(true);

  await sell(1);
  buy();
  await sell(0);
  await tell(screen, IDs.ID_OpenPanelSpaceCopyView);
  expect(screen.isOpen).toBe(false);
});
