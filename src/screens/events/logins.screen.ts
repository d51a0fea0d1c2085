import { create } from '@bufbuild/protobuf';
import { expect, test } from 'vitest';
import * as Activity from '../../../generated/protocol/Activity_pb.ts';
import { GamePrecedure } from '../../net/GamePrecedure.ts';
import { clock } from '../../platform/clock.ts';
import { NotificationIDs as IDs } from '../../shell/NotificationIDs.ts';
import { MainPlayerData } from '../../state/MainPlayerData.ts';
import { prepare, tell } from '../testing.ts';
import { PanelEightMediator } from './PanelEightMediator.ts';
import { PanelNewFirstRechargeMediator } from './PanelNewFirstRechargeMediator.ts';
import { PanelOnLineTimeMediator } from './PanelOnLineTimeMediator.ts';

const coins = (count: number) => `10000_1002_${count}`;
const sent = prepare({
  layouts: ['Panel_Eight', 'Panel_OnLineTime', 'Panel_FirstRecharge'],
  tables: {
    UserProperty: [{ id: 1002, name: '铜钱' }],
    item: [{ id: 1002, name: '铜钱' }],
    activity101: [1, 2, 3, 4, 5, 6, 7, 8].map(id => ({
      id,
      name: `${id}`,
      reward: `${coins(id)},${coins(50_000)}`,
    })),
    activity103: [120, 360, 720].map((time, i) => ({
      id: i + 1,
      name: `${time}`,
      time,
      reward: coins(i + 1),
    })),
    activity314: [1, 2].flatMap(type =>
      [1, 2, 3].map(day => ({ id: type * 100 + day, type, day, minRmb: type * 6, award: coins(day) })),
    ),
  },
});

test('the days of the first eight are taken in their order, and as they come', async () => {
  const screen = new PanelEightMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelEightLoginPanel);
  expect(sent.splice(0)).toEqual(['FRESH_INFO_EIGHT_LOGIN_REWARDS_C']);
  MainPlayerData.eightDays = create(Activity.HPFreshEightLoginInfoSchema, { ingDays: 3, gotAwardDays: 1 });
  await tell(screen, IDs.ID_InitEightLoginData, MainPlayerData.eightDays);
  const { rows } = ui.m_list_days;
  expect(rows.map(({ m_c1 }) => m_c1.selectedIndex)).toEqual([2, 1, 1, 0, 0, 0, 0, 0]);
  // all that a day brings, not only its picture
  expect(rows[0].m_lab_more.textContent).toBe('铜钱5万');
  // anywhere on what glows
  for (const row of rows.slice(0, 4)) row.m_lab_name.click();
  expect(sent.splice(0)).toEqual([
    ['FRESH_GET_EIGHT_LOGIN_REWARDS_C', { awardId: 2 }],
    ['ID_ErrorCode', '前面的奖励还未领取哦！'],
    ['ID_ErrorCode', '登录天数不够，不能领取奖励'],
  ]);
  MainPlayerData.eightDays.gotAwardDays = 2;
  const reply = create(Activity.HPFreshEightLoginRewardSchema, { gotAwardCfgId: 2 });
  await tell(screen, IDs.ID_UpdateEightLoginReward, reply);
  expect(sent).toMatchObject([['ID_OpenPanelGetRewards', [{ itemCount: 2 }, { itemCount: 50_000 }]]]);
  expect(rows[1].m_c1.selectedIndex).toBe(2);
});

test('a gift for the time online comes due on time, also when the window was closed meanwhile', async () => {
  let now = 1000;
  GamePrecedure.Instance.GetServerTime = () => now;
  const wait = (seconds: number) => {
    now += seconds;
    clock.step(1000);
  };
  const screen = new PanelOnLineTimeMediator();
  MainPlayerData.online = { since: now - 300, taken: 1 };
  const ui = await tell(screen, IDs.ID_OpenPanelOnlineTimePanel);
  const state = () => [ui.m_lab_time.textContent, ui.m_list.rows.map(({ m_c1 }) => m_c1.selectedIndex)];
  expect(state()).toEqual(['下档奖励：00:01:00', [2, 0, 0]]);
  screen.Show(false);
  wait(50);
  await tell(screen, IDs.ID_OpenPanelOnlineTimePanel);
  expect(state()).toEqual(['下档奖励：00:00:10', [2, 0, 0]]);
  wait(10);
  expect(state()).toEqual(['下档奖励：00:06:00', [2, 1, 0]]);
  wait(360);
  expect([ui.m_lab_time.checkVisibility(), state()[1]]).toEqual([false, [2, 1, 1]]);
  sent.length = 0;
  for (const row of ui.m_list.rows) row.m_lab_name.click();
  expect(sent).toEqual(['ACTIVITY_103_REWARD_C', ['ID_ErrorCode', '前面的奖励还未领取哦！']]);
});

test('the gifts of the first payment come day by day', async () => {
  const screen = new PanelNewFirstRechargeMediator();
  const ui = await tell(screen, IDs.ID_OpenPanelNewFirstRechargeActivity);
  sent.length = 0;
  MainPlayerData.firstPayment = create(Activity.HPGetFirstRechargeInfoRetSchema, {
    rechargeNum: 6,
    awardIds: [101],
    fristRechargeData: [{ type: 1, day: 2 }],
  });
  await tell(screen, IDs.ID_Activity314Ret, MainPlayerData.firstPayment);
  const { rows } = ui.m_list_rewards;
  const states = () => rows.map(({ m_c1, m_btn_get }) => [m_c1.selectedIndex, m_btn_get.disabled]);
  expect(states()).toEqual([
    [3, true],
    [1, false],
    [2, true],
  ]);
  rows[1].m_btn_get.click();
  ui.m_list_tag.row(1)!.el.click();
  expect([ui.m_cBought.selectedIndex, states()]).toEqual([0, Array(3).fill([0, true])]);
  ui.m_btn_recharge.click();
  expect(sent).toEqual([
    ['ACTIVITY_314_GET_AWARD', { awardId: 102 }],
    ['ID_OpenPanelRecharge', 0],
  ]);
});

test('a new day, which begins while one of these windows is open, brings its gifts', async () => {
  for (const [screen, note] of [
    [new PanelEightMediator(), IDs.ID_OpenPanelEightLoginPanel],
    [new PanelOnLineTimeMediator(), IDs.ID_OpenPanelOnlineTimePanel],
    [new PanelNewFirstRechargeMediator(), IDs.ID_OpenPanelNewFirstRechargeActivity],
  ] as const) {
    await tell(screen as PanelEightMediator, note as typeof IDs.ID_OpenPanelEightLoginPanel);
    const [asked] = sent.splice(0);
    await tell(screen as PanelEightMediator, IDs.ID_Outdated);
    expect(sent.splice(0)).toEqual([asked]);
  }
});
